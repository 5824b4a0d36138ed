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
    const float WrongSide = 4; // m that a man counts as further away when the holder is past him
    const float CoverDepth = 5; // m behind the first man
    const float InTheWay = 3, LeastGap = 0.6f, GapByDistance = 0.3f, LookAhead = 0.25f;

    static readonly KeyedCurve dotCurve = new(new(-0.8f, 0), new(-0.5f, 0.05f), new(0, 0.1f), new(1, 0.3f));

    readonly PlayerBase?[] bestOptions = new PlayerBase?[4];
    float timeLast, timeCheckMin; // real time

    const float ComesOut = 0.35f, FurthestOut = 6, SmotherReach = 2.5f; // share of the way to the holder; m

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
        int rank = Player.IsGK ? 0 : Rank(Player, holder);
        if (rank >= Closers(Player.GameTeam)) return false;

        var way = Geometry.Direction(holder.Direction);
        float away = Vector3.Dot(way, Geometry.Direction(holderPlace - place)); // 1: he runs away from me, -1: at me
        Player.CurrentAct = Acts.GoingToTackle;
        SpeedBoost.TryStart(Player, ref timeCheckMin);

        if (Player.MoveTo(deltaTime, MeetingPoint(holder, way, away, rank), true, MovementType.BestHeCanDo)) return false;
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

    /// <summary>How many of his side are better placed to stop the holder.</summary>
    static int Rank(PlayerBase man, PlayerBase holder)
    {
        float own = Way(man, holder);
        int rank = 0;
        foreach (var mate in man.GameTeam.GamePlayers)
            if (mate != man && !mate.IsGK && mate.PlayerController.IsPhysicsEnabled && !mate.LogicDisable && Way(mate, holder) < own) rank++;
        return rank;
    }

    static float Way(PlayerBase man, PlayerBase holder)
    {
        bool isPast = (holder.Position.X - man.Position.X) * holder.toGoalXDirection > 0;
        return Vector3.Distance(man.Position, holder.Position) + (isPast ? WrongSide : 0);
    }

    /// <summary>Few go for the man with the ball, as many as for a loose one; the others keep their places.</summary>
    public static bool IsWanted(PlayerBase man, PlayerBase holder) => man.IsGK || Rank(man, holder) < Closers(man.GameTeam);

    static int Closers(GameTeam side) =>
        side.Team.TeamTactics.GetTacticSettings(side.Team.TacticPresetType, TeamBehaviour.Defending).HowManyPlayersWillChaseTheBall(side.BallProgress);

    /// <summary>A keeper comes out as far as narrows the goal, and throws himself at the ball when the holder is on him.</summary>
    Vector3 NarrowAngle(PlayerBase holder)
    {
        Vector3 place = holder.Position, goal = goalNet.Position;
        if (Vector3.Distance(place, Player.Position) < SmotherReach) return ball.Place.Position.Flat();
        return goal + Geometry.Direction(place - goal) * Math.Clamp(ComesOut * Vector3.Distance(place, goal), 2, FurthestOut);
    }

    /// <summary>Goal-side of the holder, nearer and nearer, so that he can't just run past; one who is past already is run down.</summary>
    Vector3 MeetingPoint(PlayerBase holder, Vector3 way, float away, int rank)
    {
        if (Player.IsGK) return NarrowAngle(holder);
        var place = holder.Position;
        var toGoal = Geometry.Direction(goalNet.Position - place);
        if (away > 0.2f) return place + way * 2.5f;
        if (rank > 0) return place + holder.Velocity * LookAhead + toGoal * CoverDepth;

        float goalwards = Vector3.Dot(way, toGoal);
        var meeting = Vector3.Lerp(PlayerBase.Predicter(Player, holder), goalNet.Position, FieldUtils.Clamp01(dotCurve.At(goalwards) * dotCurve.At(away)));
        float apart = Vector3.Distance(place, Player.Position);
        if (apart < InTheWay) return place + way * LeastGap;
        float gap = GapByDistance * apart;
        return meeting + holder.Velocity * LookAhead * MathF.Max(0, goalwards) + toGoal * gap;
    }
}
