/*
 * Runs the goalkeeper: his fixed behaviours, his touches of the ball, and what happens once he has
 * it. Behave moves him, lets the base class act, then notes whether he stands in the area where
 * hands are allowed. OnBallTouch decides whether he gets the ball at all; OnBallHold then lets it
 * slip, ends a penalty, keeps it at his feet or takes it in his hands, using the area noted by
 * Behave. The shield behaviour's IsOnJump is shared state: it strengthens a touch and is cleared
 * by OnBallHold on most of its ways out.
 */
using System.Numerics;
using Turf;

namespace Touchline.Roles;

/// <summary>The goalkeeper: he guards his goal, may take the ball in his hands, and can fumble it.</summary>
public sealed class GK : PlayerBase
{
    const float SECURE_X_SIZE = 14, SECURE_Z_SIZE = 34.5f; // m
    /// <summary>
    /// Applied to the impulse itself, so strong touches gain and weak ones fade: 2 becomes 8, 0.5
    /// becomes 0.125.
    /// </summary>
    const int GK_BALL_CONTROL_IMPULSE_POW = 3;
    const float NEXT_BALL_TOUCH_OFFSET = 1;
    const float MIN_Y_FOR_REACT_BALL_MISS = 0.5f;
    const float BALL_HEIGHT_TO_IMPACT_MOD = 10;
    const float HighestLowSave = 1.5f;

    static readonly int[] FumbleAngles = [60, -60, 10, -10];
    /// <summary>
    /// Read by ball height and multiplied by BALL_HEIGHT_TO_IMPACT_MOD: the key at height 1 holds
    /// 25, which adds 250 to a jumping keeper's control.
    /// </summary>
    static readonly KeyedCurve ballHeightToImpactCurve = new(new CurveKey(0, 2), new(0.5f, 10), new(1, 25), new(1.5f, 60), new(2, 120));

    /// <summary>
    /// Made once for each keeper and kept, so behaviours can hold state between frames.
    /// GKShieldBehaviour must stay last, because Shield takes the last element and casts it.
    /// </summary>
    readonly BaseBehaviour[] m_behaviours =
    [
        new GKGoalKick(),
        new GKBallHoldStay(),
        new GKGoToPenaltyPoint(),
        new GKDegage(),
        new RunForwardWithBallBehaviour(0, RunForwardWithBallBehaviour.ForwardCurve.Wingman, RunForwardWithBallBehaviour.BewareMod.Normal, false, 0.8f, 0.65f, MovementType.BestHeCanDo),
        new GKSendAway(),
        new BallChasingWithoutCondition(),
        new TryToTackleBehaviour(),
        new GKShieldBehaviour()
    ];

    float nextBallTouch; // game time
    /// <summary>
    /// False until the first Behave has run; only Behave writes it.
    /// </summary>
    bool canWeSecureTheBall;

    public GK(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial) : base(gameTeam, matchPlayer, kitMaterial) { }

    public override IReadOnlyList<BaseBehaviour> Behaviours => m_behaviours;

    public GKShieldBehaviour Shield => (GKShieldBehaviour)m_behaviours[^1];

    /// <summary>He stands where he may use his hands.</summary>
    public bool CanWeSecureTheBall => canWeSecureTheBall;

    public override void Behave(
        bool isInputControlled, float time, float deltaTime, int fieldEndX, int fieldEndY, MatchStatus matchStatus, TeamBehaviour tactics,
        float offsideLine, Ball ball, GoalNet goalNet, GoalNet? targetGoalNet, PlayerBase[] teammates, PlayerBase[] opponents)
    {
        ProcessMovement(time, deltaTime);
        base.Behave(isInputControlled, time, deltaTime, fieldEndX, fieldEndY, matchStatus, tactics, offsideLine, ball, goalNet, targetGoalNet, teammates, opponents);
        // Comes last so that it fits the position after this frame's movement. Code that runs
        // inside base.Behave still sees the value of the call before.
        canWeSecureTheBall = IsInSecureArea(Position, goalNet.Position, goalNet.Direction.X);
    }

    internal static bool IsInSecureArea(Vector3 position, Vector3 goal, float goalDirectionX)
    {
        // The area reaches from the goal into the pitch, along the goal's direction, and is
        // centred on it in Z. For a goal at X 0, Z 0 facing positive X it covers X from 0 and Z
        // from -17.25, up to but without 14 and 17.25. Height doesn't count.
        float lowX = goalDirectionX > 0 ? goal.X : goal.X - SECURE_X_SIZE, lowZ = goal.Z - SECURE_Z_SIZE / 2;
        return position.X >= lowX && position.X < lowX + SECURE_X_SIZE && position.Z >= lowZ && position.Z < lowZ + SECURE_Z_SIZE;
    }

    /// <summary>
    /// Ignores tactics, ball and offside line: his place is in front of his own goal, by the length
    /// of its direction.
    /// </summary>
    public override Vector3 GetFieldPosition(
        bool teammateHasTheBall, TeamBehaviour teamBehaviour, int fieldEndX, int fieldEndY, Vector3 ballPosition, PlayerBase? markingTarget,
        PlayerBase playerTeam, float offsideLine, GoalNet goalNet, GoalNet targetGoalNet) => goalNet.Position + goalNet.Direction;

    public override bool OnBallTouch(float touchHeight, float impulse, Ball ball)
    {
        if (Clock.GameTime < nextBallTouch) return false;
        // Set before the outcome is known, so a failed touch also blocks the next ones for a
        // second of game time.
        nextBallTouch = Clock.GameTime + NEXT_BALL_TOUCH_OFFSET;

        float ballHeight = ball.Place.Position.Y, control = MathF.Pow(impulse, GK_BALL_CONTROL_IMPULSE_POW);
        // A jump adds to the cubed impulse: impulse 3 with the ball at height 1 gives 27 + 250 =
        // 277, which the base class gets in place of the impulse.
        if (Shield.IsOnJump) control += ballHeightToImpactCurve.At(ballHeight) * BALL_HEIGHT_TO_IMPACT_MOD;
        if (base.OnBallTouch(touchHeight, control, ball)) return true;

        // Only a standing keeper shows a miss, and only for a ball at half a metre or higher;
        // lower ones pass without the animation.
        if (!Shield.IsOnJump && ballHeight >= MIN_Y_FOR_REACT_BALL_MISS)
        {
            DisablePlayerLogicForAWhile(1, checkByAnimDone: true);
            DoTopAnimBlocler(PlayerAnimatorVariable.GKMiss, ballAnim: false);
        }
        return false;
    }

    public override void OnBallHold()
    {
        base.OnBallHold();
        var ball = Ball.Current;
        var match = MatchManager.Current;
        if (Fumbles())
        {
            ball.Release(1.5f);
            ball.AddForceAtAngle(PlayerController.EngineObject.Place, ball.getRigidbody, 2 * ball.LastPower, Chance.Pick(FumbleAngles));
            Shield.IsOnJump = false;
            ResetBehaviours();
            // Must follow ResetBehaviours, so that the shield is the behaviour left active after
            // the ball has slipped away. Without a result from the activation nothing is forced.
            if (ActivateBehaviour(nameof(GKShieldBehaviour)) is { } shield) shield.ForceBehaviour = true;
            if (match.isPenaltyMode) CelebrateSoon(ball, match);
            return;
        }
        if (match.isPenaltyMode)
        {
            ball.Release(0);
            DisablePlayerForAWhile(2, checkByAnimDone: true);
            CelebrateSoon(ball, match);
            return;
        }
        // Reads as "a teammate held it last, or he is outside his area": either is enough to keep
        // it out of his hands. Without a last holder only the area decides.
        if (ball.LastHolder is { } last && last.GameTeam == GameTeam || !canWeSecureTheBall)
        {
            Shield.IsOnJump = false;
            return;
        }

        IsGKUntouchable = true;
        // TakeInHands reads Shield.IsOnJump to choose the animation, so the flag may be cleared
        // only after it.
        if (!IsGoalKickHolder) TakeInHands(ball);
        Shield.IsOnJump = false;
    }

    bool Fumbles()
    {
        // Only a catch that is neither the standing nor the high one can slip, and a goal kick
        // can't.
        if (!isCatchingGK() || IsGoalKickHolder || IsAnim(PlayerAnimatorVariable.GKCatchStand) || IsAnim(PlayerAnimatorVariable.GKCatchHight)) return false;
        // Better keeping means fewer fumbles: with 80, and a MaxBallKeeping of 100, the bar is 24
        // and draws of 25 or more fumble.
        return 0.3f * MatchPlayer.ActualBallKeeping < Chance.Int(0, EngineSettings.Current.MaxBallKeeping);
    }

    void TakeInHands(Ball ball)
    {
        PlayerController.Animator.ReachWithHands(1);
        Neighbours.Sounds?.Play("AudienceMissGoal", 0.2f);
        // The low save is played only for a ball below 1.5 when no catch or jump is under way, so
        // it doesn't cut into their animation.
        if (ball.Place.Position.Y >= HighestLowSave || isCatchingGK() || Shield.IsOnJump) return;
        DisablePlayerLogicForAWhile(0.25f, checkByAnimDone: true);
        DoTopAnimBlocler(PlayerAnimatorVariable.GKBallSave_Low, ballAnim: false);
    }

    /// <summary>A saved penalty: he is happy, the taker is not.</summary>
    void CelebrateSoon(Ball ball, MatchManager match) => match.WaitForMoment(1, () =>
    {
        DoTopAnimBlocler(PlayerAnimatorVariable.goal_celebration_1, ballAnim: false);
        ball.playerKick?.DoTopAnimBlocler(PlayerAnimatorVariable.stand_sad1, ballAnim: false);
        match.timeCeleGK = 2;
    });

    public override void OnBallRelease()
    {
        base.OnBallRelease();
        PlayerController.Animator.ReachWithHands(0);
    }
}
