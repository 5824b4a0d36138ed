using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>One side of the match: its footballers, its coach and what they do each frame.</summary>
public sealed partial class GameTeam : Component
{
    const float NAME_TIMER_DELAYER = 1; // s between two updates of labels and markings

    public ushort TeamId; // 0 home, 1 away

    /// <summary>Sorted once a second, nearest to the ball first: an index is no formation slot.</summary>
    public PlayerBase[] GamePlayers = [];

    public IManager? tacticManager;
    public MatchTeam Team = null!;
    public readonly ITeamInputListener?[] inputListeners = new ITeamInputListener?[4]; // by local input player
    public Material? mainKit, gkKit;
    public int TacticSel; // index into each footballer's TacticDatas
    public PlayerBase? Passer, Reciever; // of the last pass, until somebody holds the ball
    public float timeSkill; // real time of the last skill move, 0: available
    public GoalNet goalNet = null!; // our own

    public float TeamDensity { get; private set; } // x around which the side stands

    /// <summary>How far the ball is from our goal, as a share of the pitch length.</summary>
    public float BallProgress { get; private set; }

    public void SetTeam(MatchTeam team) => throw new NotImplementedException();
    public void Clear() => throw new NotImplementedException();
    public void AddInputListener(int playerIndex) => throw new NotImplementedException();
    public void RemoveInputListener(int playerIndex) => throw new NotImplementedException();
    public void ClearAllInputListeners() => throw new NotImplementedException();
    public bool IsPlayerInputControlled(PlayerBase player) => throw new NotImplementedException();

    public void Behave(float time, float deltaTime, int fieldEndX, int fieldEndY, MatchStatus matchStatus, TeamBehaviour teamBehaviour, float density, float offsideLine, float ourOffsideLine, Ball ball, GoalNet goalNet, GoalNet targetGoalNet, PlayerBase[] opponents) => throw new NotImplementedException();
    public void UpdateMarkings(PlayerBase[] opponents) => throw new NotImplementedException();
    public void ResetMakings() => throw new NotImplementedException();

    /// <summary>Nobody of the side chooses a new behaviour for 0.1 s.</summary>
    public void KeepPlayerBehavioursForAShortTime() => throw new NotImplementedException();
}

/// <summary>Lets one local user steer a side's footballers.</summary>
public interface ITeamInputListener
{
    PlayerBase? m_ActivePlayer { get; }
    void Update(float deltaTime);
    void Clear();
}
