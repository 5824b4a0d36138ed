namespace Touchline;

/// <summary>All tactic presets that a formation offers.</summary>
public sealed class ManagerTactics
{
    public SerializableCollection<TacticPresetTypes, TacticPreset> Presets = new();
}

/// <summary>One way to play, through all situations of a match.</summary>
public sealed class TacticPreset
{
    public SerializableCollection<TeamBehaviour, BehaviourPreset> behaviours = new();
}
