namespace Touchline;

/// <summary>What the user wants of his next matches.</summary>
public sealed partial class MatchSettingsPanel
{
    public static DayTimes DAYTIMES = DayTimes.Afternoon;
}
