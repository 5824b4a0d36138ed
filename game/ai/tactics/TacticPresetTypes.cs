namespace Touchline;

/// <summary>How boldly a side plays. The numbers are stored with clubs.</summary>
public enum TacticPresetTypes
{
    Balanced = 3,
    Offensive = 5,
    CounterAttack = 2,
    ParkTheBus = 0,
    HighPressure = 4,
    Defensive = 1,
    ParameterCount = 6 // also: none chosen
}
