namespace Touchline;

/// <summary>One side of a match.</summary>
public sealed class MatchTeam
{
    public TeamEntry Team = null!;
    public Formations Formation;
    public MatchPlayer[] Players = null!; // the i-th plays the formation's i-th position
    public TeamTactics TeamTactics = null!;
    public TacticPresetTypes TacticPresetType = TacticPresetTypes.ParameterCount;
    public bool Kit; // wears the away kit
    public AILevel AILevel;
    public Dictionary<int, float> counddownskills = []; // seconds until a team skill can be used again, by its id
}
