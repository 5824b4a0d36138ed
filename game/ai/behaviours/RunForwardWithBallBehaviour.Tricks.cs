/*
 * Decides what the runner does with the ball while the run in Behave goes on; true from
 * PushesStraight or PlaysTrick ends that frame's run. The tricks share timeWait, which is set here
 * and counted down in Behave. A push has two stages: StartPush plays the clip and hangs Push on
 * its event, then the caller works out velociyPush, which Push reads when the foot meets the ball.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// What he does with the ball on his run: pushes, stops, skill moves.
partial class RunForwardWithBallBehaviour
{
    const float PauseAfterTrick = 3, PauseAfterPush = 3.5f;
    const float FollowPush = 2; // s that he keeps steering towards his own push

    /// <summary>
    /// TurnsWithPush hands this over by ref, so the velocity of the previous push goes into that
    /// calculation; PushesStraight overwrites it through an out parameter.
    /// </summary>
    Vector3 velociyPush; // of the next push

    /// <summary>Knocks the ball into free space straight ahead and runs after it.</summary>
    bool PushesStraight(Vector3 target)
    {
        if (timeWait > 0 || Player.IsGK || Player.timeHoldBall <= 1 || !IsAtFullRun() || AngleTo(target) >= 30) return false;
        // With unit vectors, 0.25 means that the target lies within about 75 degrees of the way he
        // is already moving.
        if (Vector3.Dot(Geometry.Direction(target - Player.Position), Geometry.Direction(Player.Velocity)) < 0.25f) return false;
        if (!Helper.CanMoveForward(90, 4, 7, Player, opponents)) return false;

        StartPush(target, pause: 1);
        // This may follow StartPush because the callback reads the field only when it runs. A
        // velocity captured inside StartPush would be the one of the push before.
        Helper.UpdateDribbleBallTime(ball.getRigidbody, Player.Position, Player.PlayerController.Forward, target, Player.Velocity, out velociyPush, 0.5f, 2);
        return true;
    }

    /// <summary>
    /// The boost must be exactly 1, so a man sped up by StartsDribbleBoost makes no pushes until it
    /// is back at 1.
    /// </summary>
    bool IsAtFullRun() => movementType == MovementType.BestHeCanDo && Player.speedMoveBoost == 1 && Player.Velocity.Length() > 1;

    bool PlaysTrick(Vector3 target)
    {
        // Comparing with exactly 0 works because Behave clamps the countdown at 0. During a pause
        // TurnsWithPush refuses as well, which leaves only the dribble boost.
        if (timeWait == 0)
        {
            LookAround(out bool isSomebodyAhead, out bool isPressed);
            // Thirty percent of his ball keeping must beat the draw: a value of 80 gives 24, so a
            // draw of 23 stops the ball and 24 does not.
            if (isSomebodyAhead && Player.MatchPlayer.ActualBallKeeping * 0.3f > Chance.Int(0, EngineSettings.Current.MaxBallKeeping)) return StopBall();
            if (!Player.IsGK && ball.Place.Position.Y > 0.25f) return KnockOn();
            if (isPressed && StartsSkillMove(target)) return true;
        }
        return TurnsWithPush(target) || StartsDribbleBoost();
    }

    /// <summary>
    /// Ahead is a narrower and shorter zone than pressed. An opponent at distance 3 and 20 degrees
    /// sets both flags, one at 6 and 20 degrees sets only isPressed, and one nearer than 0.5 counts
    /// for neither.
    /// </summary>
    void LookAround(out bool isSomebodyAhead, out bool isPressed)
    {
        isSomebodyAhead = isPressed = false;
        foreach (var opponent in opponents)
        {
            float distance = Vector3.Distance(opponent.Position, Player.Position);
            if (distance is < 0.5f or >= 7) continue;
            float angle = AngleTo(opponent.Position);
            isSomebodyAhead |= angle < 35 && distance is >= 1 and < 5;
            isPressed |= angle < 80;
        }
    }

    /// <summary>Foot on the ball, and the defender runs past.</summary>
    bool StopBall()
    {
        Player.DoTopAnimBlocler(PlayerAnimatorVariable.StopBall, false);
        Player.DisablePlayerLogicForAWhile(Chance.Int(1, 3) * 0.5f, true);
        Player.DisablePlayerForAWhile(1, true);
        return EndTrick();
    }

    /// <summary>A bouncing ball goes ahead of him, and he sprints after it.</summary>
    bool KnockOn()
    {
        var body = ball.getRigidbody;
        ball.Release(0.5f);
        // Old speed and spin are wiped first, so that the force below alone decides where the ball
        // goes.
        body.Velocity = body.Spin = Vector3.Zero;
        ball.AddForceAtAngle(Player.PlayerController.EngineObject.Place, body, 5, 0);

        if (Player.ActivateBehaviour(nameof(BallChasingBehaviour)) is BallChasingBehaviour chase)
        {
            chase.ForceBehaviour = true;
            chase.isInitSpeed = MovementType.BestHeCanDo;
            // The chase is forced for 0.7 s only; without this call the flag set above would stay
            // on.
            Later.Call(0.7f, () => chase.ForceBehaviour = false);
        }
        return EndTrick();
    }

    /// <summary>
    /// Behave sets _isAlreadyActive just before it asks for tricks, so it has to be cleared here.
    /// The constant true lets callers return this directly.
    /// </summary>
    bool EndTrick()
    {
        _isAlreadyActive = false;
        timeWait = PauseAfterTrick;
        return true;
    }

    /// <summary>
    /// Needs a side whose timeSkill is 0 and a man with at least one selected skill move. It sets
    /// the pause itself and, unlike EndTrick, leaves _isAlreadyActive on.
    /// </summary>
    bool StartsSkillMove(Vector3 target)
    {
        if (Player.isDribble || Player.GameTeam.timeSkill != 0 || Player.MatchPlayer.Player.playerData is not { SelMoveSkills.Count: > 0 }) return false;
        if (Player.IsAnim("Back180") || AngleTo(target) > 130) return false;
        // Ball control of 50 gives 40, so a draw of 40 or more refuses the move.
        if (Player.MatchPlayer.ActualBallControl * 0.8f <= Chance.Int(0, EngineSettings.Current.MaxBallControl)) return false;

        Player.PlayerController.Animator.PlaySkillMove(opponents, true);
        Player.RunLogicInNextLoopTime(0.25f, true);
        Player.DisablePlayerLogicForAWhile(1, true);
        timeWait = PauseAfterTrick;
        return true;
    }

    /// <summary>Takes the ball round a corner with one longer touch.</summary>
    bool TurnsWithPush(Vector3 target)
    {
        if (Player.IsGK || timeWait > 0 || !IsAtFullRun() || AngleTo(target) <= 30) return false;

        StartPush(target, pause: 1.5f);
        var facing = Player.PlayerController.Forward;
        float turn = Geometry.SignedAngle(facing, (target - Player.Position).Flat(), Vector3.UnitY);
        // A target 120 degrees to one side still gives a touch at 80 degrees, so the ball is never
        // aimed behind him.
        var way = Geometry.Direction(facing.Turned(Math.Clamp(turn, -80, 80)));
        PassKick.Brain(Player).UpdateDribbleBallWithOpponentAvoidance(ball.getRigidbody, Player.Position, facing, Player.Velocity, Player.Position + way * 5, opponents, ref velociyPush);
        return true;
    }

    /// <summary>
    /// The pause is not used here but travels in the callback to Push. Setting the action replaces
    /// whatever callback the receiver had.
    /// </summary>
    void StartPush(Vector3 target, float pause)
    {
        bool isRight = Helper.IsLeftOrRIght(target, Player.PlayerController.EngineObject.Place) == "Right";
        Player.PlayerController.Animator.SetTrigger(isRight ? PlayerAnimatorVariable.dribblefrontfar : PlayerAnimatorVariable.dribblefrontfar_L, false, true);
        if (Player.PlayerController.EngineObject.FirstBelow<PlayerEventReceiver>(alsoHidden: true) is { } events) events.action = () => Push(pause);
        Player.DisablePlayerLogicForAWhile(0.03f, false);
        Player.RunLogicInNextLoopTime(0.25f, false);
    }

    /// <summary>The foot meets the ball.</summary>
    void Push(float pause)
    {
        // He can lose the ball between the start of the clip and its event. Then nothing is pushed
        // and timeWait stays as it was.
        if (!Player.IsHoldingBall) return;
        var body = ball.getRigidbody;
        ball.Release(2.5f);
        body.Velocity = body.Spin = Vector3.Zero;
        body.AddVelocity(velociyPush);
        timeWait = PauseAfterPush;

        Player.RunLogicInNextLoopTime(0.25f, false);
        Player.DisablePlayerForAWhile(pause, false);
        Player.isFollowing = true;
        Player.timeCheckFollow = Clock.RealTime + FollowPush;
        Player.ActionNext = () => BallChasingWithoutCondition.Force(Player);
    }

    bool StartsDribbleBoost()
    {
        // Asking for a boost of 1 first keeps boosts from multiplying each other, and keeps
        // TryApplyBoost from using an item when one is already running.
        if (Player.speedMoveBoost != 1 || !TryApplyBoost(Player, eAtrribEquip.boostChaseDribble, out var item)) return false;
        var controller = Player.PlayerController;
        controller.skillAction = eSkillPlayer.None;
        PlaceBallAnchor(Player);
        controller.Animator.SetTrigger(Helper.ParseEnum<PlayerAnimatorVariable>(item.Animation), false, true);
        Player.speedMoveBoost *= item.Value;
        Player.DisablePlayerLogicForAWhile(1.5f, true);
        Player.DisablePlayerForAWhile(1.5f, true);
        Player.RunLogicInNextLoopTime(1, true);
        SkillEffects.Show(Player, SkillEffects.Flash);
        SkillEffects.Record(Player, SkillEffects.Flash, item.Id);
        return true;
    }

    /// <summary>Uses the first equipped item that gives this boost.</summary>
    public static bool TryApplyBoost(PlayerBase man, eAtrribEquip boost, out EquippedItem item)
    {
        // Slots are tried in order and the search ends at the first success, so one call uses one
        // item at most. When it returns false, item is only a default and must not be read.
        for (int slot = 0; slot < EquippedItem.Slots; slot++)
            if (EquippedItem.TryUse(man, slot, boost, lasts: false, out item)) return true;
        item = default;
        return false;
    }

    /// <summary>Clips that carry the ball move it about this point.</summary>
    internal static void PlaceBallAnchor(PlayerBase man)
    {
        if (StadiumManager.Instance?.BallOffsetAnim is { } anchor) anchor.Place.Set(man.Position + new Vector3(0, 0.54f, 0), man.Rotation);
    }
}
