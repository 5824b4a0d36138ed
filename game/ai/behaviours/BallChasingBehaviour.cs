using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Sends the men who are best placed after a loose ball. Everything that moves with an eye on the ball builds on it.</summary>
public class BallChasingBehaviour : BaseBehaviour, IBallChasing
{
    public enum BallChasingResult { None, SecondaryChaser, ChaserTrue, ChaserTrueButCaution }

    const float MAX_CHASERS_DISTANCE_TOEACHOTHER = 10;
    const float MAX_BALL_HEIGHT_FOR_CAUTION = 0.3f;
    const float MAX_PROGRESS_FOR_CAUTION = 0.5f;
    const int LIMIT_CHASERS_BY_DISTANCE = 10;

    const float LookAhead = 0.5f; // s
    const float StraightToBall = 1.6f; // m; from here he goes for the ball itself
    protected const float PickUpReach = 0.6f, PickUpHeight = 0.3f;
    const float StretchedReach = 1; // m; who expects the ball stretches a leg
    const float FollowAfterPickUp = 1.5f; // s that the ball stays with his feet while he takes it along

    static readonly KeyedCurve DISTANCE_TO_EACHOTHER_SUBTRACT_BY_BALLPROGRESS = new(new(0, 7), new(0.25f, 3), new(0.5f, 1), new(1, 0));
    static readonly KeyedCurve CAUTION_CURVE_FIELD_PROGRESS = new(new(0, 0.05f), new(0.4f, 0.09f), new(0.6f, 0.06f), new(1, 0.03f));

    (BallChasingResult Result, float Advantage) chasingAct;
    float timeCheckMin; // real time

    public float ChasingDistance { get; set; }
    public PlayerBase ActivePlayer => Player;

    /// <summary>BestHeCanDo orders a short sprint to the ball.</summary>
    public MovementType isInitSpeed;

    public override bool Behave(bool isAlreadyActive)
    {
        if (Player.isAnimBlockMove() || Player.IsThrowHolder || Player.IsCornerHolder || Player.IsGoalKickHolder || Player.IsFreeKickHolder) return false;
        if (ball.HolderPlayer != null)
        {
            isInitSpeed = MovementType.Relax;
            Player.isReciever = false;
            return false;
        }
        if (!IsRoughValidated() || Player.CaughtInOffside || LeavesWall()) return false;
        if (!Player.IsGK && Player.GetBehaviour(nameof(BallChasingWithoutCondition)) is { ForceBehaviour: true }) return false;
        if (!Player.IsGK && (!IsItMine() || !IsItForMe())) return false;
        if (Player.IsGK && (MatchManager.Current.isPenalty || Shield is { IsOnJump: true })) return false;

        if (isInitSpeed == MovementType.BestHeCanDo) return Sprint();
        if (TryPickUp()) return false;

        if (!isAlreadyActive) chasingAct = AmITheChaser();
        if (chasingAct.Result == BallChasingResult.None || !EnvironmentCheckForChasing() || IsTheBallGoingOutside()) return false;

        bool isSure = chasingAct.Result == BallChasingResult.ChaserTrue;
        Player.CurrentAct = isSure ? Acts.GoingToGetTheBall_BallChasing : Acts.GoingToGetTheBall_WithCaution;
        var target = isSure ? BallAhead() : Vector3.Lerp(BallAhead(), goalNet.Position, FieldUtils.Clamp01(CAUTION_CURVE_FIELD_PROGRESS.At(Player.PlayerFieldProgress)));
        KeepInField(ref target);
        if (IsCloseToBall() || Player.IsAnim(PlayerAnimatorVariable.TakeBallChest)) target = BallPlace; // be it on the line

        if (isSure) Player.TimeCheckEquip = Clock.RealTime + 0.5f;
        if ((isSure || Vector3.Distance(BallPlace, Player.Position) < 7) && Chance.Int(0, 3) == 2) SpeedBoost.TryStart(Player, ref timeCheckMin);

        if (Player.MoveTo(deltaTime, target, false, MovementType.BestHeCanDo)) return false;
        Player.LookTo(deltaTime, BallPlace - Player.Position, Vector3.Zero);
        return true;
    }

    protected Vector3 BallPlace => ball.Place.Position;

    protected GKShieldBehaviour? Shield => Player.GetBehaviour(nameof(GKShieldBehaviour)) as GKShieldBehaviour;

    /// <summary>The wall jumps as soon as the free kick has been struck.</summary>
    bool LeavesWall()
    {
        if (!Player.IsWaller) return false;
        Player.IsWaller = false;
        Player.PlayerController.Animator.SetTrigger(PlayerAnimatorVariable.WallJump, false, true);
        return true;
    }

    /// <summary>He is the nearest of his side, or the pass was meant for him.</summary>
    protected bool IsItMine() => Player.GameTeam.Reciever == Player || teammates.NearestTo(BallPlace) == Player;

    /// <summary>While a receiver is on his way, only he and whoever is nearest may go.</summary>
    bool IsItForMe()
    {
        if (Player.isReciever) return true;
        foreach (var mate in teammates)
            if (mate.isReciever) return teammates.NearestTo(BallPlace) == Player;
        return true;
    }

    bool Sprint()
    {
        Player.CurrentAct = Acts.GoingToGetTheBall_BallChasing;
        var target = BallAhead();
        KeepInField(ref target);
        if (IsCloseToBall()) target = BallPlace;
        if (Player.MoveTo(deltaTime, target, true, MovementType.BestHeCanDo))
        {
            isInitSpeed = MovementType.Relax;
            return false;
        }
        Player.LookTo(deltaTime, target - Player.Position, Vector3.Zero);
        return true;
    }

    /// <summary>Where the ball will be when he gets there.</summary>
    protected Vector3 BallAhead() => BallPath.MeetingPoint(Player);

    protected bool IsCloseToBall() => !Player.IsGK && Helper.DistanceXZ(BallPlace, Player.Position) < StraightToBall;

    /// <summary>Takes a low ball that lies at his feet; not his own kick, which he has just sent away.</summary>
    /// <returns>The ball was in reach, taken or left.</returns>
    protected bool TryPickUp()
    {
        if (ball.PlayerHitBall is not { } kicker || kicker == Player || Player.LogicDisable || !IsBallInReach()) return false;
        if (BallPlace.Y >= PickUpHeight || !Player.PlayerController.IsPhysicsEnabled) return false;
        TakeBall();
        return true;
    }

    protected bool IsBallInReach() =>
        ball.HolderPlayer == null && Player.ballHitAnimationEvent == BallHitAnimationEvent.None && Vector3.Distance(BallPlace, Player.Position) < (Player.isReciever ? StretchedReach : PickUpReach);

    protected void TakeBall()
    {
        if (!Player.IsGK)
        {
            ball.TakeLoose(Player);
            ball.timefollow = FollowAfterPickUp;
            return;
        }
        if (Shield is { IsOnJump: true } || Player.IsAnim(PlayerAnimatorVariable.GKBallSave_Low)) return;
        bool isFree = Player.GetBehaviour(nameof(GKDegage)) is GKDegage { hitter: true } || !Player.isCatchingGK() || Player.IsGoalKickHolder;
        if (isFree) ball.Hold(Player);
    }

    /// <summary>Whether he is one of the men whom his side's tactic sends, and how many metres he is ahead of the opponents' first.</summary>
    public (BallChasingResult Result, float Advantage) AmITheChaser()
    {
        var side = Player.GameTeam;
        int wanted = side.Team.TeamTactics.GetTacticSettings(side.Team.TacticPresetType, teamBehaviour).HowManyPlayersWillChaseTheBall(side.BallProgress);
        if (!IsChosen(wanted, out float distance))
        {
            ChasingDistance = -1;
            return (BallChasingResult.None, 0);
        }
        ChasingDistance = distance;

        float first = float.PositiveInfinity;
        bool isSomebodyCloser = false;
        foreach (var opponent in opponents)
        {
            if (opponent.ActiveBehaviour is not IBallChasing rival) continue;
            first = MathF.Min(first, rival.ChasingDistance);
            if (rival.ChasingDistance > 0 && rival.ChasingDistance < distance) isSomebodyCloser = true;
        }
        float advantage = float.IsInfinity(first) ? 0 : MathF.Max(0, first - distance);

        bool isCareful = isSomebodyCloser && Player.PlayerFieldProgress < MAX_PROGRESS_FOR_CAUTION && !ball.IsOnCrossMode && BallPlace.Y < MAX_BALL_HEIGHT_FOR_CAUTION;
        return (isCareful ? BallChasingResult.ChaserTrueButCaution : BallChasingResult.ChaserTrue, advantage);
    }

    /// <summary>
    /// One man more than wanted is looked at; those far behind the others drop out; then the keeper gives up his place,
    /// unless he is the very first.
    /// </summary>
    bool IsChosen(int wanted, out float distance)
    {
        Span<float> distances = stackalloc float[teammates.Length];
        Span<int> order = stackalloc int[teammates.Length];
        int count = 0;
        for (int i = 0; i < teammates.Length; i++)
        {
            var mate = teammates[i];
            if (!mate.PlayerController.IsPhysicsEnabled || mate.CaughtInOffside) continue;
            float his = distances[i] = BallChasingDistance(mate);
            int place = count++;
            for (; place > 0 && distances[order[place - 1]] > his; place--) order[place] = order[place - 1];
            order[place] = i;
        }

        count = Math.Min(count, Math.Max(wanted + 1, 0));
        for (int i = 1; i < count; i++)
            if (distances[order[i]] / LIMIT_CHASERS_BY_DISTANCE > i + 1) count = i;

        distance = 0;
        int fieldMen = 0;
        for (int i = 0; i < count; i++)
        {
            var mate = teammates[order[i]];
            bool isChaser = mate.IsGK ? i == 0 : ++fieldMen <= wanted;
            if (mate != Player) continue;
            distance = distances[order[i]];
            return isChaser;
        }
        return false;
    }

    /// <summary>False when a team-mate close by is nearer to the ball and on his way already.</summary>
    public bool EnvironmentCheckForChasing()
    {
        float room = MAX_CHASERS_DISTANCE_TOEACHOTHER - DISTANCE_TO_EACHOTHER_SUBTRACT_BY_BALLPROGRESS.At(Player.GameTeam.BallProgress);
        float own = -1;
        foreach (var mate in teammates)
        {
            if (mate == Player || mate.ActiveBehaviour is not BallChasingBehaviour || Vector3.Distance(mate.Position, Player.Position) >= room) continue;
            if (own < 0) own = BallChasingDistance(Player);
            if (BallChasingDistance(mate) < own) return false;
        }
        return true;
    }

    /// <summary>Roughly how many metres a footballer is from having the ball.</summary>
    public static float BallChasingDistance(PlayerBase man)
    {
        var ball = Ball.Current;
        var settings = EngineSettings.Current;
        Vector3 place = ball.Place.Position, own = man.Position;
        var ahead = man.IsGK ? Helper.PredictLandingPoint(ball.getRigidbody) : Helper.PredictBallPositioTime(place, ball.Velocity, LookAhead);
        float distance = Vector3.Distance(ahead, place.Flat()) + Vector3.Distance(ahead, own)
            + settings.BallChasingChaserToBallDistanceAdditionCurve.At(Vector3.Distance(place.Flat(), own));
        return man.IsGK ? distance + settings.BallChasingDistanceGKAddition : distance;
    }
}
