using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Keeps goal: stands between ball and goal, comes for slow balls, and dives for shots.</summary>
public sealed class GKShieldBehaviour : BallChasingBehaviour
{
    const float GOAL_KEEPING_X_DISTANCE = 2;
    const float MIN_VEL_TO_CHASE_INSTEAD_OF_KEEP = 10; // m/s
    const float MIN_Z_DISTANCE_TO_JUMP = 0.25f, MAX_Z_DISTANCE_TO_JUMP = 5; // m along the pitch, in spite of the names
    const float JUMP_EXPIRE_TIME = 3, JUMPING_SPEED = 1.5f;
    const float ReadsPenalty = 0.4f; // share of his reaction that helps against a penalty

    /// <summary>He is in the air, or throws himself down.</summary>
    public bool IsOnJump { get; set; }

    /// <summary>A dive has been started and its clip plays.</summary>
    public bool WaitingJump;

    /// <summary>The dive that the user has chosen, by name.</summary>
    public string jumpDirChoose = "";

    Vector3 jumpTarget, prevBallPos, prevKeeperPos;
    float expireJump; // game time, 0: none

    public void SelectDir(string dir) => jumpDirChoose = dir;

    public void ResetJump() => IsOnJump = ForceBehaviour = false;

    public override bool Behave(bool isAlreadyActive)
    {
        if (Player.IsGoalKickHolder) return false;
        if (Player.IsHoldingBall)
        {
            ResetJump();
            return false;
        }
        if (expireJump != 0 && expireJump < time) ResetJump();
        if (!IsOnJump) return Guard(isAlreadyActive);
        Dive();
        return true;
    }

    /// <summary>The clip shows the dive, this carries him to the ball. He never moves back towards his line.</summary>
    void Dive()
    {
        Vector3 place = Player.Position, target = jumpTarget;
        if ((BallPlace.Z - prevBallPos.Z) * (place.Z - prevKeeperPos.Z) < 0) ResetJump(); // he went the wrong way
        (prevBallPos, prevKeeperPos) = (BallPlace, place);

        jumpTarget.X = Math.Clamp(jumpTarget.X, 0, fieldEndX);
        PassKick.ShowTarget(jumpTarget);
        var next = Vector3.Lerp(place, target, FieldUtils.Clamp01(Player.MatchPlayer.ActualJump / 100f * deltaTime * JUMPING_SPEED));
        KeepInField(ref next);
        if (!Player.IsFrontOfMe(next, 0)) return;
        Player.PlayerController.SetInstantPosition(next);
        Player.LookTo(deltaTime, Player.GoalDirection, Vector3.Zero);
    }

    bool Guard(bool isAlreadyActive)
    {
        if (Player.isCatchingGK()) return false;
        if (!isAlreadyActive) WaitingJump = false;

        bool isPenalty = MatchManager.Current.isPenalty;
        if (!isPenalty && (ball.Velocity.Length() < MIN_VEL_TO_CHASE_INSTEAD_OF_KEEP || IsLastHeldByUs()) && base.Behave(isAlreadyActive)) return true;

        if (MustDive(isPenalty, out var target) && !Player.IsHoldingBall && !IsLastHeldByUs()) return !WaitingJump ? StartDive(isPenalty) : true;
        if (IsOnJump) return true;

        Player.FocusToBall(deltaTime, ball);
        if (isPenalty) return true; // he holds his line
        KeepInField(ref target);
        Player.MoveTo(deltaTime, target, false, MatchManager.Current.isDirectFreeKick ? MovementType.Normal : MovementType.BestHeCanDo);
        return true;
    }

    bool IsLastHeldByUs() => ball.LastHolder?.GameTeam == Player.GameTeam;

    /// <summary>Also gives the place to guard when there is nothing to dive for.</summary>
    bool MustDive(bool isPenalty, out Vector3 target)
    {
        Vector3 place = BallPlace, velocity = ball.Velocity, keeper = Player.Position;
        float distance = Helper.DistanceXZ(place, keeper);
        bool isShot = ball.HolderPlayer == null && ball.LastTouchedPlayer is { } toucher && toucher.GameTeam != Player.GameTeam;
        float line = goalNet.Position.X + GOAL_KEEPING_X_DISTANCE * goalNet.Direction.X;
        target = ExpectedBall(isPenalty, distance);

        float aim = 0;
        if (!isPenalty && isShot)
        {
            float seconds = (line - place.X) / velocity.X;
            aim = Vector3.Dot(Geometry.Direction(velocity), Geometry.Direction(new Vector3(line, keeper.Y, keeper.Z) - place));
            if (seconds is > 0 and <= 0.25f && aim >= 0.8f && distance < 3) return true;
        }

        var path = new LineSegment2f(place, target);
        if (path.TryIntersect(new(new(line, 0, 0), new(line, 0, fieldEndY)), out var crossing, out _, out _))
        {
            target = crossing;
            if (isShot && ShouldIJump(crossing) && Player.IsFrontOfMe(place, 0) && IsComingAtGoal(velocity)) return true;
        }
        else if (AmITheChaser().Result == BallChasingResult.None)
        {
            var (forward, side) = GKSettings.Current.GKPosition(target, Player.GameTeam.BallProgress, fieldEndY);
            target = new(goalNet.Position.X + forward * goalNet.Direction.X, 0, side);
        }

        if (!isPenalty && aim >= 0.8f && ball.HolderPlayer == null && distance is > 15 and < 30) target = Helper.PredictBallPositioTime(place, velocity, 0.55f);
        return isPenalty && ball.HolderPlayer == null && distance < 11 && Player.IsFrontOfMe(place, 0) && IsComingAtGoal(velocity);
    }

    bool IsComingAtGoal(Vector3 velocity) => Vector3.Dot(goalNet.Direction, Geometry.Direction(velocity)) < 0;

    Vector3 ExpectedBall(bool isPenalty, float distance)
    {
        if (!isPenalty && ball.HolderPlayer == null && Player.isInKeeperArea(BallPlace))
            return distance > 5 ? Helper.PredictBallPositioTime(BallPlace, ball.Velocity, 0.7f) : Helper.PredictLandingPoint(ball.getRigidbody);
        return distance < 7 ? Helper.PredictLandingPoint(ball.getRigidbody) : Helper.PredictionPos(ball.getRigidbody, 0.4f);
    }

    /// <summary>A shot that crosses his line near the goal, soon, while he stands before that line.</summary>
    public bool ShouldIJump(Vector3 intersectPoint)
    {
        if (MathF.Abs(intersectPoint.Z - fieldEndY / 2) > 6 || BallPlace.Y > 5) return false;
        if (Helper.DistanceXZ(BallPlace, intersectPoint) / (ball.Velocity.Length() + 1) >= 0.5f) return false;
        return MathF.Abs(intersectPoint.X - Player.Position.X) is >= MIN_Z_DISTANCE_TO_JUMP and < MAX_Z_DISTANCE_TO_JUMP;
    }

    bool StartDive(bool isPenalty)
    {
        Player.InstantStop();
        IsOnJump = ForceBehaviour = WaitingJump = true;
        (prevBallPos, prevKeeperPos) = (BallPlace, Player.Position);
        jumpTarget = Helper.PredictBallPositioTime(BallPlace, ball.Velocity, isPenalty ? 0.5f : 0.3f);
        expireJump = time + JUMP_EXPIRE_TIME / (Player.MatchPlayer.ActualJump / 100f);

        var direction = SmartPassSystem.GetSmartSaveDirection(BallPlace, jumpTarget, Player.Position, Player.PlayerController.EngineObject.Place);
        var clip = ClipFor(direction);
        if (isPenalty && WrongWay(direction) is { } wrong && Player.MatchPlayer.ActualReaction * ReadsPenalty < Chance.Int(0, 100))
        {
            IsOnJump = false;
            clip = wrong;
        }
        if (ChosenClip() is { } chosen)
        {
            IsOnJump = true;
            clip = chosen;
        }
        jumpDirChoose = "";
        Neighbours.InputMobile?.ShowKeeperWay(false);
        Player.DisablePlayerLogicForAWhile(0.75f, true);
        Player.PlayerController.Animator.SetTrigger(clip, false, true);
        return false;
    }

    static PlayerAnimatorVariable ClipFor(GKSaveDirection direction) => direction switch
    {
        GKSaveDirection.JumpVertical => PlayerAnimatorVariable.GKCatchHight,
        GKSaveDirection.DiveLeftLow => PlayerAnimatorVariable.catchLowLeft,
        GKSaveDirection.DiveLeftMiddle => PlayerAnimatorVariable.GKJumpLeft,
        GKSaveDirection.DiveLeftHigh => PlayerAnimatorVariable.catchHighLeft,
        GKSaveDirection.DiveRightLow => PlayerAnimatorVariable.catchLowRight,
        GKSaveDirection.DiveRightMiddle => PlayerAnimatorVariable.GKJumpRight,
        GKSaveDirection.DiveRightHigh => PlayerAnimatorVariable.catchHighRight,
        _ => PlayerAnimatorVariable.GKCatchStand
    };

    static PlayerAnimatorVariable? WrongWay(GKSaveDirection direction) => direction switch
    {
        GKSaveDirection.DiveRightLow or GKSaveDirection.DiveRightMiddle or GKSaveDirection.DiveRightHigh => PlayerAnimatorVariable.catchLowLeft,
        GKSaveDirection.JumpVertical or GKSaveDirection.NoReaction => null,
        _ => PlayerAnimatorVariable.catchLowRight
    };

    PlayerAnimatorVariable? ChosenClip() => jumpDirChoose switch
    {
        "Up" => PlayerAnimatorVariable.GKCatchHight,
        "Center" => PlayerAnimatorVariable.GKCatchStand,
        "LeftCenter" => PlayerAnimatorVariable.GKJumpLeft,
        "LeftLow" => PlayerAnimatorVariable.catchLowLeft,
        "LeftUp" => PlayerAnimatorVariable.catchHighLeft,
        "RightCenter" => PlayerAnimatorVariable.GKJumpRight,
        "RightLow" => PlayerAnimatorVariable.catchLowRight,
        "RightUp" => PlayerAnimatorVariable.catchHighRight,
        _ => null
    };
}
