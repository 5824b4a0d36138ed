using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Closes down an opponent with the ball on the way to goal, and tackles him when he comes near.</summary>
public sealed class TryToTackleBehaviour : BaseBehaviour
{
    const float MAX_BALL_HEIGHT = 0.5f;
    const float AttemptPause = 3; // s of real time
    const float TackleReach = 2;
    const float LeastReach = 9, ReachBySkill = 3; // m from which he closes down

    static readonly KeyedCurve dotCurve = new(new(-0.8f, 0), new(-0.5f, 0.05f), new(0, 0.1f), new(1, 0.3f));

    readonly PlayerBase?[] bestOptions = new PlayerBase?[4];
    float timeLast, timeCheckMin; // real time

    /// <summary>How hard he is at it; the controls pick the user's next footballer by this.</summary>
    public MovementType MovementType { get; set; }

    public override bool Behave(bool isAlreadyActive)
    {
        if (ball.HolderPlayer is not { } holder || holder.GameTeam == Player.GameTeam || holder.ActiveBehaviour is ChipShootingBehaviour) return false;
        Vector3 place = Player.Position, holderPlace = holder.Position;
        float distance = Vector3.Distance(place, holderPlace);
        if (distance < 0.5f || !IsRoughValidated() || ball.Place.Position.Y > MAX_BALL_HEIGHT) return false;
        if (Player.IsWaller) return false;
        if (!Player.IsGK && IsOutOfReach(holder, distance))
        {
            Player.ActivateBehaviour(nameof(CenterBehave));
            return false;
        }
        if (MatchManager.Current.isPenalty || (!isAlreadyActive && !IsUpToMe(holder, distance))) return false;

        var way = Geometry.Direction(holder.Direction);
        float away = Vector3.Dot(way, Geometry.Direction(holderPlace - place)); // 1: he runs away from me, -1: at me
        Player.CurrentAct = Acts.GoingToTackle;
        SpeedBoost.TryStart(Player, ref timeCheckMin);

        if (Player.MoveTo(deltaTime, MeetingPoint(holder, way, away), true, MovementType.BestHeCanDo)) return false;
        if (Clock.RealTime - timeLast <= AttemptPause || away >= -0.25f || distance >= TackleReach) return true;
        timeLast = Clock.RealTime;
        Player.Tackle(ball);
        return false;
    }

    bool IsOutOfReach(PlayerBase holder, float distance)
    {
        float reach = LeastReach + ReachBySkill * FieldUtils.Clamp01(Player.MatchPlayer.Player.Making / 199f);
        return distance > reach || holder.LogicDisable || holder.isAnimBlockMove() || (distance < 5 && holder.IsAnim(PlayerAnimatorVariable.StopBall));
    }

    /// <summary>Field men always go; a keeper only when he is the first, or the holder is right in front of his goal.</summary>
    bool IsUpToMe(PlayerBase holder, float distance)
    {
        if (Player.IsGK)
        {
            PlayerBase.BestOptionsToTargetPlayer(holder, teammates, Player.GameTeam.BallProgress, bestOptions.Length, bestOptions, true);
            if (bestOptions[0] != Player && (distance >= 17 || Vector3.Distance(Player.Position, goalNet.Position) >= 9)) return false;
        }
        MovementType = MovementType.BestHeCanDo;
        return true;
    }

    Vector3 MeetingPoint(PlayerBase holder, Vector3 way, float away)
    {
        var place = holder.Position;
        if (away > 0.2f) return place + way * 2.5f;
        float toGoal = Vector3.Dot(way, Geometry.Direction(goalNet.Position - place));
        return Vector3.Lerp(PlayerBase.Predicter(Player, holder), goalNet.Position, FieldUtils.Clamp01(dotCurve.At(toGoal) * dotCurve.At(away)));
    }
}
