using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>One thing a footballer can do. His side hands it the state of play each frame; when chosen, it gives the orders.</summary>
public abstract class BaseBehaviour
{
    const float OutwardSpeed = 5; // m/s; a slower ball stays in
    const float OutwardSeconds = 3;
    const float ReachBeforeOut = 12;

    public PlayerBase Player { get; set; } = null!;
    public bool isInputControlled;
    public float time;
    public float deltaTime;
    public int fieldEndX;
    public int fieldEndY;
    public MatchStatus matchStatus;
    public TeamBehaviour teamBehaviour;
    public float offsideLine; // the one our attackers must respect
    public float ourOffsideLine;
    public Ball ball = null!;
    public GoalNet goalNet = null!;
    public GoalNet targetGoalNet = null!;
    public PlayerBase[] teammates = []; // he himself included
    public PlayerBase[] opponents = [];

    public bool _isAlreadyActive;
    public bool isStopping;
    public bool IsBallChasingWithoutCondition;

    /// <summary>Runs before every other behaviour, for two seconds at most.</summary>
    public bool ForceBehaviour;

    public float TimeForceBehave; // game time when the force ends, 0: not running yet
    public bool isPassControl; // the user has ordered a pass

    /// <summary>True when it takes charge of the footballer this frame.</summary>
    public abstract bool Behave(bool isAlreadyActive);

    public void SetBehaviour(
        PlayerBase player, bool isInputControlled, float time, float deltaTime, int fieldEndX, int fieldEndY,
        MatchStatus matchStatus, TeamBehaviour teamBehaviour, float offsideLine, float ourOffsideLine,
        Ball ball, GoalNet goalNet, GoalNet targetGoalNet, PlayerBase[] teammates, PlayerBase[] opponents)
    {
        Player = player;
        this.isInputControlled = isInputControlled;
        this.time = time;
        this.deltaTime = deltaTime;
        this.fieldEndX = fieldEndX;
        this.fieldEndY = fieldEndY;
        this.matchStatus = matchStatus;
        this.teamBehaviour = teamBehaviour;
        this.offsideLine = offsideLine;
        this.ourOffsideLine = ourOffsideLine;
        this.ball = ball;
        this.goalNet = goalNet;
        this.targetGoalNet = targetGoalNet;
        this.teammates = teammates;
        this.opponents = opponents;
    }

    /// <summary>Open play: no restart is waited for.</summary>
    public bool IsRoughValidated() => teamBehaviour is TeamBehaviour.Defending or TeamBehaviour.Attacking or TeamBehaviour.BallChasing;

    public bool IsPositionInField(Vector3 position, float offset) =>
        position.X >= -offset && position.X <= fieldEndX + offset && position.Z >= -offset && position.Z <= fieldEndY + offset;

    public void KeepInField(ref Vector3 position)
    {
        position.X = Math.Clamp(position.X, 1, fieldEndX - 1);
        position.Z = Math.Clamp(position.Z, 1, fieldEndY - 1);
    }

    public bool IsTheBallGoingOutside()
    {
        var velocity = ball.Velocity;
        if (velocity.Length() < OutwardSpeed) return false;
        var way = velocity * OutwardSeconds;
        var end = ball.Place.Position + way;
        return !IsPositionInField(end, 0) && Vector3.Distance(Player.Position, end) > way.Length() + ReachBeforeOut;
    }

    public bool ShouldIAttackWhenNotHoldingTheBall()
    {
        if (ball.HolderPlayer is { } holder) return holder != Player && holder.GameTeam == Player.GameTeam;
        return ball.LastHolder is not { } last || last.GameTeam == Player.GameTeam;
    }

    public bool IsOurGoalKeeperHasTheBallWithProtection() =>
        ball.HolderPlayer is { IsGK: true, IsGKUntouchable: true } keeper && keeper.GameTeam == Player.GameTeam;

    public bool IsOpponentGoalKeeperHasTheBallWithProtection() =>
        ball.HolderPlayer is { IsGK: true, IsGKUntouchable: true } keeper && keeper.GameTeam != Player.GameTeam;

    public void Log<T>(T behaviour, string message) where T : BaseBehaviour
    {
        if (Player.PlayerController.IsDebuggerEnabled) Turf.Log.Debug($"[{behaviour}] -> {message}");
    }
}
