/*
 * Runs once per frame for the ball holder and works through a fixed order: reasons not to run, a
 * pass to a scorer, markers, the user's drawn path, then a target of his own. That target is
 * refined step by step, each later step able to replace the earlier one, before a trick or MoveTo
 * uses it. Every exit that has kicked or started a trick returns false. _inTheWay is filled by
 * IsBlockedNear for StepsAside, and timeWait is shared with the tricks.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Carries the ball forward: runs, pushes it ahead, goes past opponents, and passes when somebody can score.</summary>
public partial class RunForwardWithBallBehaviour : BaseBehaviour
{
    /// <summary>
    /// The order matters: the value is the index into RunningForwardCurves of the engine settings.
    /// </summary>
    public enum ForwardCurve { EarlyToGoal, Wingman, MostlyStraight }

    /// <summary>
    /// The value is the index into ReachTimes, so a new member needs its entry there at the same
    /// position.
    /// </summary>
    public enum BewareMod { SuperCareful, Careful, Normal, Risky }

    static readonly float[] ReachTimes = [2.3f, 1.8f, 1.3f, 0.75f]; // s that a marker must need to reach him, by BewareMod

    /// <summary>
    /// Extra seconds for IsChased by progress up the field: a whole second at his own end, a tenth
    /// at the other.
    /// </summary>
    static readonly KeyedCurve carefulbyBallprogress = new(new(0, 1), new(0.25f, 0.9f), new(0.5f, 0.6f), new(0.75f, 0.3f), new(0.9f, 0.2f), new(1, 0.1f));
    static readonly KeyedCurve carefulByAngleToGoal = new(new(0, 0), new(20, 0.01f), new(30, 0.05f), new(50, 0.1f), new(90, 0.4f));

    const float Step = 4;
    const float TouchedPoint = 3; // a tapped point this near has been reached
    const float PassedPoint = 0.8f; // the same on a drawn path

    readonly float bewareVelocityMod, minBallProgress, maxBallProgress, minBallHeight;
    readonly ForwardCurve curve;
    readonly bool ignoreChasing;
    readonly MovementType movementType;

    readonly List<PlayerBase> _inTheWay = [];
    /// <summary>
    /// Array copy of _inTheWay for AvoidMarkers. It is replaced only when the count changes, so its
    /// length always fits and no man from an earlier frame is left in it.
    /// </summary>
    PlayerBase[] _avoided = [];
    float timeWait; // s until the next trick with the ball

    public RunForwardWithBallBehaviour(float minBallProgress, ForwardCurve forwardCurve, BewareMod bewareMod, bool ignoreChasing, float minBallHeight, float maxBallProgress, MovementType movementType)
    {
        this.minBallProgress = minBallProgress;
        this.maxBallProgress = maxBallProgress;
        this.minBallHeight = minBallHeight;
        this.ignoreChasing = ignoreChasing;
        this.movementType = movementType;
        curve = forwardCurve;
        bewareVelocityMod = ReachTimes[(int)bewareMod];
    }

    /// <summary>
    /// Takes the maximum first and the minimum last, the reverse of the constructor above. Both are
    /// floats, so the compiler won't notice a swap.
    /// </summary>
    public RunForwardWithBallBehaviour(float maxBallProgress, BewareMod bewareMod, ForwardCurve curve, float minBallProgress)
        : this(minBallProgress, curve, bewareMod, false, 0, maxBallProgress, MovementType.BestHeCanDo) { }

    /// <summary>True only while he runs with the ball; every kick and trick ends his part for this frame.</summary>
    public override bool Behave(bool isAlreadyActive)
    {
        if (Player.IsKickOffHolder || (matchStatus & MatchStatus.WaitingForKickOff) != 0) return false;
        if (Player.isWallPassReceiver)
        {
            Player.ActivateBehaviour(nameof(CenterBehave));
            return false;
        }
        // Counted before the check for the ball, so the pause also runs out while he is without
        // it.
        timeWait = MathF.Max(0, timeWait - deltaTime);
        if (!Player.IsHoldingBall || IsLeftToUser() || !CanRun()) return false;

        if (PassToScorer()) return false;
        if (!ignoreChasing && IsChased()) return false;
        if (FollowsDrawnPath()) return true;

        var tacticPoint = TacticPoint();
        var target = RunTarget(tacticPoint);
        // StepsAside always returns true and bends target in place, so only a started dribble
        // skill ends the frame here. IsBlockedNear must come first, as it collects the men to
        // avoid.
        if (IsBlockedNear(target) && (StartsDribbleSkill() || !StepsAside(ref target))) return false;
        target = DecidedTarget(target, tacticPoint);
        target = TappedTarget(target);

        if (PushesStraight(target)) return false;
        Player.CurrentAct = Acts.RunningForward;
        _isAlreadyActive = true;
        if (PlaysTrick(target)) return false;

        Player.runForwardBehaviourFinalPosition = target;
        if (!Player.MoveTo(deltaTime, target, false, movementType))
        {
            Player.LookTo(deltaTime, target - Player.Position, Vector3.Zero);
            return true;
        }
        ForgetTappedPoint();
        return false;
    }

    /// <summary>
    /// The ordered kick is applied first and may cost him the ball, which is why holding is checked
    /// again. For a side that isn't the local user's, only pass control in a network-driven match
    /// stops the run.
    /// </summary>
    bool IsLeftToUser()
    {
        UserChoice.ApplyOrderedKick();
        if (Clock.Scale == 0 || !Player.IsHoldingBall) return true;
        if (!UserChoice.IsLocal(Player.GameTeam)) return isPassControl && UserChoice.IsNetworkDriven;
        bool isAiming = Neighbours.DragShootPoint is { PowerPass: not 0 } && MatchManager.Current.PosTarget != Vector3.Zero;
        return isPassControl || isAiming;
    }

    /// <summary>
    /// Both progress limits are inclusive, and he must be at least 2 from either end of the pitch.
    /// It is not a pure test: close to goal it also switches isDribble off, even if a later line
    /// refuses the run.
    /// </summary>
    bool CanRun()
    {
        var place = Player.Position;
        float progress = Player.GameTeam.BallProgress;
        if (Player.IsFreeKickHolder || Player.LogicDisable || Player.isAnimBlockMove() || progress > maxBallProgress) return false;
        if (Vector3.Distance(place, targetGoalNet.Position) < 5) Player.isDribble = false;
        if (progress < minBallProgress || ball.Place.Position.Y < minBallHeight || HasHeldLongEnough()) return false;
        if (Player.PlayerController.skillAction != eSkillPlayer.None || (Player.IsGK && Player.isCatchingGK())) return false;
        if (opponents.Keeper() is { } keeper && Vector3.Distance(keeper.Position, place) < 3) return false;
        return place.X >= 2 && place.X <= fieldEndX - 2;
    }

    /// <summary>
    /// A MaxTimeHoldBall of 0 means no limit, and inside the opponents' penalty area the limit
    /// doesn't count.
    /// </summary>
    bool HasHeldLongEnough() =>
        Player.GetCurTactic() is { MaxTimeHoldBall: > 0 } tactic && Player.timeHoldBall > tactic.MaxTimeHoldBall && !Player.isInPenaltyAreaOpponent();

    bool PassToScorer()
    {
        if (PassKick.Brain(Player).GetBestPassToScore(Player, Player.GameTeam.GamePlayers, opponents, targetGoalNet.Position, goalNet.Position) is not { } pass) return false;
        PassKick.Strike(Player, ball, pass);
        return true;
    }

    /// <summary>A marker would catch him too soon; he is more careful near his own goal and when he runs across the pitch.</summary>
    bool IsChased()
    {
        // The limits add up. With Normal (1.3) at half field progress (0.6) and 20 degrees off the
        // goal direction (0.01), a marker must need more than about 1.91 s.
        float angle = Geometry.Angle(Player.GoalDirection, targetGoalNet.Position - Player.Position);
        return Player.CanMyMarkersChaseMe(bewareVelocityMod + carefulbyBallprogress.At(Player.PlayerFieldProgress) + carefulByAngleToGoal.At(angle));
    }

    /// <summary>The user has drawn his way.</summary>
    bool FollowsDrawnPath()
    {
        var path = Player.listPath;
        if (path.Count == 0 || !UserChoice.IsLocal(Player.GameTeam)) return false;
        var point = path[Player.currentPointIndex];
        // The index moves on only when the point is near. The point was read before that, so this
        // frame still heads for the old one, even when the path has just been cleared. The index
        // goes back to 0 so that the next path starts at its beginning.
        if (Vector3.Distance(Player.Position, point) < PassedPoint && ++Player.currentPointIndex >= path.Count)
        {
            path.Clear();
            Player.currentPointIndex = 0;
        }
        if (!Player.MoveTo(deltaTime, point, false, MovementType.BestHeCanDo)) Player.LookTo(deltaTime, point - Player.Position, Vector3.Zero);
        return true;
    }

    /// <summary>Where the user's tactic sends him with the ball, if it lies ahead and nearer to goal.</summary>
    Vector3? TacticPoint()
    {
        if (Player.GetCurTactic() is not { } tactic
            || Sides.CustomSpot(Player, tactic.movetoTargetWithBall, tactic.horizalMoveWithBall, tactic.verticalMoveWithBall) is not { } spot) return null;

        var goal = targetGoalNet.Position;
        bool isUseful = Vector3.Distance(goal, Player.Position) > Vector3.Distance(goal, spot) && Player.IsFrontOfMe(spot, 0);
        // The marker on the pitch follows the result: shown while the spot is useful, hidden once
        // he has passed it or it is no nearer to goal.
        if (isUseful) StadiumManager.Instance?.SHowEffectClick(spot, 2);
        else StadiumManager.Instance?.HideEffectClick();
        return isUseful ? spot : null;
    }

    /// <summary>Straight up the pitch early on, then more and more towards goal.</summary>
    Vector3 RunTarget(Vector3? tacticPoint)
    {
        var place = Player.Position;
        // At 0 he goes 4 along the direction of his own goal net; at 1 the tactic point, or the
        // goal without one, sets the direction alone.
        float toGoal = FieldUtils.Clamp01(EngineSettings.Current.RunningForwardCurves[(int)curve].At(Player.GameTeam.BallProgress));
        return place + Step * Vector3.Lerp(goalNet.Direction, (tacticPoint ?? targetGoalNet.Position) - place, toGoal);
    }

    /// <summary>
    /// Nearness is measured from the target but the angle from him, so a man beside the target yet
    /// outside his 70 degrees doesn't block.
    /// </summary>
    bool IsBlockedNear(Vector3 target)
    {
        _inTheWay.Clear();
        foreach (var opponent in opponents)
            if (Vector3.Distance(opponent.Position, target) < 4 && AngleTo(opponent.Position) < 70) _inTheWay.Add(opponent);
        return _inTheWay.Count > 0;
    }

    /// <summary>One of his side's dribble skills that is ready, three times in ten.</summary>
    bool StartsDribbleSkill()
    {
        var coolDowns = Player.GameTeam.Team.counddownskills;
        if (coolDowns.Count == 0) return false;
        // A skill missing from the dictionary counts as 0, which is ready.
        var ready = Player.CheckAttribSkill(eSkillPlayerAtrib.Dribble).FindAll(skill => coolDowns.GetValueOrDefault((int)skill.idSkill) == 0);
        if (ready.Count == 0 || Chance.Int(1, 11) > 3) return false;

        var chosen = Chance.Pick(ready).idSkill;
        Player.PlayerController.skillAction = chosen;
        // The dictionary belongs to the team, so the wait holds for every team-mate with this
        // skill.
        coolDowns[(int)chosen] = 15;
        return true;
    }

    bool StepsAside(ref Vector3 target)
    {
        if (_avoided.Length != _inTheWay.Count) _avoided = new PlayerBase[_inTheWay.Count];
        _inTheWay.CopyTo(_avoided);
        var aside = target;
        Player.AvoidMarkers(_avoided, ref aside, 7);
        // A detour that leaves the field is dropped and the blocked target stays.
        if (IsPositionInField(aside, 0)) target = aside;
        return true;
    }

    Vector3 DecidedTarget(Vector3 target, Vector3? tacticPoint)
    {
        if (Player.speedMoveBoost != 1) return target;
        var decided = MatchManager.Current.PlayerDecisionSystem.UpdateDecision(Player, teammates, opponents, tacticPoint ?? targetGoalNet.Position, goalNet.Position).TargetMove;
        // Zero stands for no decision, so the target worked out so far is kept.
        return decided == Vector3.Zero ? target : decided;
    }

    /// <summary>The point that a user, here or on a client, has tapped goes before everything else.</summary>
    Vector3 TappedTarget(Vector3 target)
    {
        // This is a ref local: assigning zero below clears the match's own field, not a copy.
        ref var tapped = ref TappedPoint(out bool isOurs);
        if (!isOurs || tapped == Vector3.Zero) return target;
        if (Helper.DistanceXZ(tapped, Player.Position) >= TouchedPoint) return tapped;
        tapped = Vector3.Zero;
        return target;
    }

    void ForgetTappedPoint()
    {
        ref var tapped = ref TappedPoint(out bool isOurs);
        if (isOurs) tapped = Vector3.Zero;
    }

    /// <summary>
    /// In a network-driven match each team has its own point; otherwise there is one, for the local
    /// user. When isOurs is false the reference still points at that user's tap, so callers must
    /// leave it alone.
    /// </summary>
    ref Vector3 TappedPoint(out bool isOurs)
    {
        var match = MatchManager.Current;
        isOurs = UserChoice.IsNetworkDriven || UserChoice.IsLocal(Player.GameTeam);
        if (!UserChoice.IsNetworkDriven) return ref match.MoveToClick;
        if (Player.GameTeam == match.GameTeam1) return ref match.MoveToTeam1;
        return ref match.MoveToTeam2;
    }

    float AngleTo(Vector3 point) => Geometry.Angle(Player.PlayerController.Forward, (point - Player.Position).Flat());
}
