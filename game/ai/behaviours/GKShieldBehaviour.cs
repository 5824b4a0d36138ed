/*
 * Runs in two states, told apart by IsOnJump. While it is false, Guard chooses between saving a
 * ball bound for goal, chasing a loose one, diving and walking to a guarding place. StartDive sets
 * the flag, jumpTarget and expireJump and plays the clip; from then on Dive moves him a little
 * each frame. ResetJump ends this when he holds the ball, the ball has passed him or the time is
 * up. Depth is measured along goalNet.Direction, which points from his goal into the field, so the
 * same sums serve both ends.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Keeps goal: stands between ball and goal, cuts off what comes at it, and dives for what he can't walk to.</summary>
public sealed class GKShieldBehaviour : BallChasingBehaviour
{
    const float GOAL_KEEPING_X_DISTANCE = 2;
    const float MIN_VEL_TO_CHASE_INSTEAD_OF_KEEP = 10; // m/s
    const float MIN_Z_DISTANCE_TO_JUMP = 0.25f, MAX_Z_DISTANCE_TO_JUMP = 5; // m along the pitch, in spite of the names
    const float JUMP_EXPIRE_TIME = 3;
    const float HalfGoal = 4.2f, BarHeight = 2.7f; // m, with some to spare
    const float RunningSpeed = 5; // m/s he counts on
    const float HighestSave = 2.3f; // m; what flies higher he meets further back
    const float ArmsLength = 0.45f; // m to the side that he covers standing
    const float JumpBefore = 0.55f; // s before the ball passes him
    const float DiveShare = 0.34f; // of his longest jump, within the time before the ball passes
    const float ReadsPenalty = 0.4f; // share of his reaction that helps against a penalty

    /// <summary>He is in the air, or throws himself down.</summary>
    public bool IsOnJump { get; set; }

    /// <summary>A dive has been started and its clip plays.</summary>
    public bool WaitingJump;

    /// <summary>The dive that the user has chosen, by name.</summary>
    public string jumpDirChoose = "";

    /// <summary>How far a dive carries him, by his jump.</summary>
    static readonly KeyedCurve JUMPING_DISTANCE_BY_SKILL = new(new(0, 0.25f), new(100, 5));

    Vector3 jumpTarget;
    float expireJump; // game time, 0: none

    public void SelectDir(string dir) => jumpDirChoose = dir;

    /// <summary>
    /// WaitingJump stays set, so no second dive starts until Guard clears it when the behaviour
    /// becomes active anew.
    /// </summary>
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

    /// <summary>The clip shows the dive, this carries him to where the ball passes him.</summary>
    void Dive()
    {
        var place = Player.Position;
        var way = (jumpTarget - place).Flat();
        // The speed that covers DiveShare of his longest jump in JumpBefore seconds: with a jump
        // of 100 that is 0.34 * 5 = 1.7 m in 0.55 s, about 3.1 m/s.
        float step = DiveShare * JUMPING_DISTANCE_BY_SKILL.At(Player.MatchPlayer.ActualJump) / JumpBefore * deltaTime;
        var next = way.Length() > step ? place + Geometry.Direction(way) * step : place + way;
        KeepInField(ref next);
        Player.PlayerController.SetInstantPosition(next);
        Player.LookTo(deltaTime, Player.GoalDirection, Vector3.Zero);
        PassKick.ShowTarget(jumpTarget);
        if (Vector3.Dot(BallPlace - place, goalNet.Direction) < 0) ResetJump(); // it is past him
    }

    /// <summary>
    /// Goes from the most urgent case to the least. A penalty skips the save and the chase, so
    /// there only MustDive can take him off his line.
    /// </summary>
    bool Guard(bool isAlreadyActive)
    {
        if (Player.isCatchingGK()) return false;
        if (!isAlreadyActive) WaitingJump = false;

        bool isPenalty = MatchManager.Current.isPenalty;
        if (!isPenalty && IsBoundForGoal(out float seconds)) return Save(seconds);
        if (!isPenalty && (ball.Velocity.Length() < MIN_VEL_TO_CHASE_INSTEAD_OF_KEEP || IsLastHeldByUs()) && base.Behave(isAlreadyActive)) return true;

        // MustDive stands first in the condition because the walk below needs its target even when
        // he does not dive. The dive itself goes to a separate prediction, and WaitingJump keeps a
        // running clip from being started again.
        if (MustDive(isPenalty, out var target) && !Player.IsHoldingBall && !IsLastHeldByUs()) return WaitingJump || StartDive(isPenalty, Helper.PredictBallPositioTime(BallPlace, ball.Velocity, isPenalty ? 0.5f : 0.3f));
        if (IsOnJump) return true;

        Player.FocusToBall(deltaTime, ball);
        if (isPenalty) return true; // he holds his line
        KeepInField(ref target);
        Player.MoveTo(deltaTime, target, false, MatchManager.Current.isDirectFreeKick ? MovementType.Normal : MovementType.BestHeCanDo);
        return true;
    }

    /// <summary>A loose ball that will be in the goal unless somebody stops it, and when.</summary>
    bool IsBoundForGoal(out float seconds)
    {
        seconds = 0;
        Vector3 place = BallPlace, velocity = ball.Velocity, goal = goalNet.Position;
        // Past this test velocity.X can't be zero, so the divisions by it here and in Save hold.
        if (ball.HolderPlayer != null || velocity.X * goalNet.Direction.X > -0.3f) return false;

        // With the goal at X 0, the ball at 12 and a speed of -8 along X this gives 1.5 s. A
        // negative result means the ball is already behind the line.
        seconds = (goal.X - place.X) / velocity.X;
        if (seconds is < 0 or > 3) return false;
        var end = Helper.PredictBallPositioTime(place, velocity, seconds);
        return MathF.Abs(end.Z - goal.Z) < HalfGoal && end.Y < BarHeight;
    }

    /// <summary>He runs to where he can meet it. What passes him too soon and too far to the side he dives for.</summary>
    bool Save(float secondsToGoal)
    {
        Vector3 place = BallPlace, velocity = ball.Velocity, keeper = Player.Position;
        float passes = (keeper.X - place.X) / velocity.X;
        if (passes > 0)
        {
            var crossing = Helper.PredictBallPositioTime(place, velocity, passes);
            float aside = MathF.Abs(crossing.Z - keeper.Z);
            // Only half his running speed is counted. With the ball 1.5 m aside and 0.4 s away,
            // 1.05 m is more than 0.4 * 5 * 0.5 = 1 m and he dives; with 0.5 s the limit is 1.25 m
            // and he runs.
            if (passes < JumpBefore && aside > ArmsLength && aside - ArmsLength > passes * RunningSpeed * 0.5f && !WaitingJump && !IsLastHeldByUs())
            {
                return StartDive(isPenalty: false, crossing);
            }
        }

        var meeting = Helper.PredictBallPositioTime(place, velocity, secondsToGoal);
        // Takes the earliest point, in steps of 0.1 s, that is low enough and that he reaches no
        // later than the ball: 3 m less the 0.45 m of his arms takes him 0.51 s. If none will do,
        // he goes to where the ball meets the goal line. Here time counts from now and hides the
        // game clock.
        for (float time = 0; time < secondsToGoal; time += 0.1f)
        {
            var there = Helper.PredictBallPositioTime(place, velocity, time);
            if (there.Y > HighestSave) continue;
            if (Helper.DistanceXZ(there, keeper) - ArmsLength > time * RunningSpeed) continue;
            meeting = there;
            break;
        }
        if (TryPickUp()) return true;
        KeepInField(ref meeting);
        Player.FocusToBall(deltaTime, ball);
        Player.MoveTo(deltaTime, meeting, false, MovementType.BestHeCanDo);
        return true;
    }

    bool IsLastHeldByUs() => ball.LastHolder?.GameTeam == Player.GameTeam;

    /// <summary>Also gives the place to guard when there is nothing to dive for.</summary>
    bool MustDive(bool isPenalty, out Vector3 target)
    {
        // Three cases say yes: a shot about to cross the guarding line close to him, a shot whose
        // expected path crosses it and passes ShouldIJump, and a free penalty ball within 11 m
        // that comes at goal. The target is set whatever the answer.
        Vector3 place = BallPlace, velocity = ball.Velocity, keeper = Player.Position;
        float distance = Helper.DistanceXZ(place, keeper);
        bool isShot = ball.HolderPlayer == null && ball.LastTouchedPlayer is { } toucher && toucher.GameTeam != Player.GameTeam;
        float line = goalNet.Position.X + GOAL_KEEPING_X_DISTANCE * goalNet.Direction.X;
        target = ExpectedBall(isPenalty, distance);

        float aim = 0;
        if (!isPenalty && isShot)
        {
            // No speed along X gives infinity or NaN, and both fail the range test below.
            float seconds = (line - place.X) / velocity.X;
            // Cosine between the ball's flight and the way to the point of the line level with
            // him; 0.8 is about 37 degrees off. On a penalty or without a shot it stays 0, which
            // also switches off the prediction for 15 to 30 m below.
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
            // Reached when the ball isn't expected to cross the line and he isn't a chaser; a
            // chaser keeps the expected ball as his target.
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
        // The 1 added keeps a resting ball from dividing by zero and shortens the time a little:
        // 10 m at 24 m/s gives 0.4 and passes, at 19 m/s it gives 0.5 and fails.
        if (Helper.DistanceXZ(BallPlace, intersectPoint) / (ball.Velocity.Length() + 1) >= 0.5f) return false;
        return MathF.Abs(intersectPoint.X - Player.Position.X) is >= MIN_Z_DISTANCE_TO_JUMP and < MAX_Z_DISTANCE_TO_JUMP;
    }

    public static Vector3 PredictBallPosition(Vector3 ballPos, Vector3 ballVelocity, float futureTime) => Helper.PredictBallPositioTime(ballPos, ballVelocity, futureTime);

    /// <summary>Whether a dive that starts now meets the ball, and where.</summary>
    public static bool ShouldKeeperDive(Vector3 ballPos, Vector3 ballVelocity, Vector3 keeperPos, float timeSinceBallKicked, out Vector3 predictedCatchPoint)
    {
        const float ReflexTime = 0.25f, AnimationDuration = 0.6f;
        predictedCatchPoint = Vector3.Zero;
        float speed = ballVelocity.Length();
        if (speed < 0.01f) return false;
        // The time left once the clip's 0.6 s are taken off: 20 m at 20 m/s leaves 0.4 s. The dive
        // is on if that is at least 0.25 s and no more than the time since the kick.
        float time = Vector3.Distance(ballPos, keeperPos) / speed - AnimationDuration;
        if (time < ReflexTime || time > timeSinceBallKicked) return false;
        predictedCatchPoint = PredictBallPosition(ballPos, ballVelocity, time);
        return true;
    }

    bool StartDive(bool isPenalty, Vector3 target)
    {
        Player.InstantStop();
        IsOnJump = ForceBehaviour = WaitingJump = true;
        // Only Y and Z come from the ball; his own X is kept, so Dive carries him sideways and not
        // off his line.
        jumpTarget = target with { X = Player.Position.X };
        // A jump of 100 gives 3 s and 50 gives 6 s; 0 gives infinity, and then the clock never
        // ends the dive.
        expireJump = time + JUMP_EXPIRE_TIME / (Player.MatchPlayer.ActualJump / 100f);

        var direction = SmartPassSystem.GetSmartSaveDirection(BallPlace, jumpTarget, Player.Position, Player.PlayerController.EngineObject.Place);
        var clip = ClipFor(direction);
        // A reaction of 100 counts as 40, so a roll above 40 sends him the wrong way. IsOnJump is
        // then cleared: the clip plays, but Dive doesn't carry him.
        if (isPenalty && WrongWay(direction) is { } wrong && Player.MatchPlayer.ActualReaction * ReadsPenalty < Chance.Int(0, 100))
        {
            IsOnJump = false;
            clip = wrong;
        }
        // The user's choice overrules both the worked-out clip and a wrong guess, and sets the
        // flag again so that Dive carries him to the predicted place.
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

    /// <summary>
    /// Null means there is no side to mistake, so the worked-out clip stays. A wrong dive is a low
    /// one, whatever the height of the ball.
    /// </summary>
    static PlayerAnimatorVariable? WrongWay(GKSaveDirection direction) => direction switch
    {
        GKSaveDirection.DiveRightLow or GKSaveDirection.DiveRightMiddle or GKSaveDirection.DiveRightHigh => PlayerAnimatorVariable.catchLowLeft,
        GKSaveDirection.JumpVertical or GKSaveDirection.NoReaction => null,
        _ => PlayerAnimatorVariable.catchLowRight
    };

    /// <summary>
    /// A name not listed gives null, and StartDive keeps its own clip.
    /// </summary>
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
