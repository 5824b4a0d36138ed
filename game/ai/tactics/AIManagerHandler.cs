using Turf;

namespace Touchline;

/// <summary>The coach of a computer-run side. He watches the match and leaves the tactic as it was chosen.</summary>
public sealed class AIManagerHandler : IManager
{
    const float UPDATE_TIME_OFFSET = 5;

    public readonly GameTeam gameTeam, opponent;
    public readonly bool homeOrAway; // true: home
    readonly IManagerBehaviour[] managerBehaviours;

    float nextChange; // game time

    /// <summary>How boldly the side should play, by the latest look at the match.</summary>
    public float Offensiveness { get; private set; }

    public AIManagerHandler(bool homeOrAway, GameTeam gameTeam, GameTeam opponent)
    {
        this.homeOrAway = homeOrAway;
        this.gameTeam = gameTeam;
        this.opponent = opponent;
        managerBehaviours = [new ConsiderPossessioning(this), new OverallCheck(this), new ScoreCheck(this)];
    }

    public void Run()
    {
        if (Clock.GameTime < nextChange) return;
        nextChange = Clock.GameTime + UPDATE_TIME_OFFSET;

        Offensiveness = 0;
        foreach (var measure in managerBehaviours) Offensiveness += measure.GetOffensiveness();
    }
}

/// <summary>A tactic that a coach might choose, and how much speaks for it.</summary>
public sealed class ManagerDecision
{
    public TacticPresetTypes tactic;

    public int Rate { get; set; }
}
