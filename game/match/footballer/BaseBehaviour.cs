using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>One thing a footballer can do. His side hands it the state of play each frame; when chosen, it gives the orders.</summary>
public abstract class BaseBehaviour
{
    const float OutwardSpeed = 5; // m/s; a slower ball stays in
    const float OutwardSeconds = 3;
    const float ReachBeforeOut = 12;

    /// <summary>What he sees of the match; all his behaviours share it.</summary>
    internal StateOfPlay Play = new();

    public PlayerBase Player => Play.Player;
    public bool isInputControlled => Play.isInputControlled;
    public float time => Play.time;
    public float deltaTime => Play.deltaTime;
    public int fieldEndX => Play.fieldEndX;
    public int fieldEndY => Play.fieldEndY;
    public MatchStatus matchStatus => Play.matchStatus;
    public TeamBehaviour teamBehaviour => Play.teamBehaviour;
    public float offsideLine => Play.offsideLine;
    public float ourOffsideLine => Play.ourOffsideLine;
    public Ball ball => Play.ball;
    public GoalNet goalNet => Play.goalNet;
    public GoalNet targetGoalNet => Play.targetGoalNet;
    public PlayerBase[] teammates => Play.teammates;
    public PlayerBase[] opponents => Play.opponents;

    public bool _isAlreadyActive;
    public bool isStopping;
    public bool IsBallChasingWithoutCondition;

    /// <summary>Runs before every other behaviour, for two seconds at most.</summary>
    public bool ForceBehaviour;

    public float TimeForceBehave; // game time when the force ends, 0: not running yet
    public bool isPassControl; // the user has ordered a pass

    /// <summary>True when it takes charge of the footballer this frame.</summary>
    public abstract bool Behave(bool isAlreadyActive);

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
