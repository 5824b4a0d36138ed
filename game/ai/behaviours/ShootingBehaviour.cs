/*
 * Decides whether the ball holder shoots and carries it out. A fresh attempt must pass
 * IsTimeToShoot, which rolls the dice and also aims; then Behave stops him and tries a pass to a
 * better placed man, a shot with an equipped item and a plain shot, in that order. Behave returns
 * false on every path, even after a kick. The CanShoot overload with out parameters uses the same
 * roll and aim for a ball still on its way, and only reports the shot.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Shoots at goal, unless a team-mate turns out to be better placed at the last moment.</summary>
public sealed class ShootingBehaviour(float minBallProgress, float toleranceMulti) : AbstractShootingBehaviour
{
    const float ONEONONE_GK_TO_GOALNET_X_DIST = 5, TO_GK_DIST = 10, ONEONEONE_TOLERANCE_BONUS = 20;
    const float HalfGoal = 3; // m, as passers see it
    const float NarrowAngle = 30; // degrees

    /// <summary>
    /// Input is the shooter's skill as a share of 100, output a factor: 0.6 is neutral, weaker men
    /// are damped and better ones get up to double.
    /// </summary>
    static readonly Curve shootingSkillToleranceMultiplierCurve = new(new(0, 0.5f), new(0.5f, 0.9f), new(0.6f, 1), new(0.7f, 1.3f), new(0.75f, 1.5f), new(0.8f, 1.6f), new(0.85f, 1.8f), new(0.9f, 1.9f), new(1, 2));
    static readonly Curve keepingToleranceCurve = new(new(0, 0), new(0.5f, 0.25f), new(0.6f, 0.5f), new(0.7f, 0.75f), new(0.75f, 1), new(0.8f, 1.25f), new(0.85f, 1.5f), new(0.9f, 1.75f), new(1, 2));
    static readonly Curve ballHeightToToleranceCurve = new(new(-10, 0), new(0, 0), new(0.4f, 15), new(1, 40), new(2, 80), new(20, 100));
    /// <summary>
    /// Scales the height bonus by ball progress. A ball 1 high gives 40, which at progress 0.85
    /// counts as 0.7 * 40 = 28 and at 0 as nothing.
    /// </summary>
    static readonly Curve ballHeightToToleranceByBallProgressCurve = new(new(0, 0), new(0.75f, 0.2f), new(0.85f, 0.7f), new(0.9f, 1), new(1, 100));

    /// <summary>
    /// Kept between calls; toleranceMod looks the keeper up again when there is none or his physics
    /// are off.
    /// </summary>
    PlayerBase? opponentGK;

    public ShootingBehaviour() : this(0, 1) { }

    public override bool Behave(bool isAlreadyActive)
    {
        if (!Player.IsHoldingBall || Clock.Scale == 0 || Player.LogicDisable || (matchStatus & MatchStatus.WaitingForKickOff) != 0 || Player.isAnimBlockMove()) return false;
        // An active shot skips the roll and also the aiming inside it, so the AimPoint set earlier
        // stays in force.
        if (!isAlreadyActive && !IsTimeToShoot()) return false;

        Player.GameTeam.KeepPlayerBehavioursForAShortTime();
        Player.CurrentAct = Acts.Shoot;
        Player.Stop(deltaTime);
        if (BetterPlaced() is { } pass) PassKick.Strike(Player, ball, pass);
        else if (!ShootsWithItem()) Shoot();
        return false;
    }

    bool IsTimeToShoot()
    {
        if (Player.GameTeam.BallProgress < minBallProgress || Player.isDribble || Player.IsFreeKickHolder || PassingBehaviour.HoldsLonger(Player)) return false;
        // CanShoot without arguments is the inherited check, not the overload at the end of this
        // class. The roll comes last, so it is made only when nothing else forbids the shot.
        if (!CanShoot() || Player.IsAnim(PlayerAnimatorVariable.RightToLeft45) || Player.IsAnim(PlayerAnimatorVariable.LeftToRight45) || !ShotRoll()) return false;
        // Shooting of 70 against a draw of 85 aims off target, against 60 on target.
        Aim(isOffTarget: Player.MatchPlayer.GetShooting < Chance.Int(0, EngineSettings.Current.MaxShooting));
        return true;
    }

    bool ShotRoll()
    {
        float tolerance = toleranceMod + (IsOneOnOneWithTheGoalKeeper() ? ONEONEONE_TOLERANCE_BONUS : 0);
        return EngineSettings.Current.ShootRoll(AngleToGoal(targetGoalNet), Vector3.Distance(targetGoalNet.Position, Player.Position), tolerance);
    }

    /// <summary>
    /// The keeper must have come more than 5 off his line, measured along the pitch only, and be
    /// less than 10 from the shooter.
    /// </summary>
    public bool IsOneOnOneWithTheGoalKeeper() =>
        opponents.Keeper() is { } keeper
        && MathF.Abs(targetGoalNet.Position.X - keeper.Position.X) > ONEONONE_GK_TO_GOALNET_X_DIST
        && Vector3.Distance(keeper.Position, Player.Position) < TO_GK_DIST;

    /// <summary>How ready he is to try: good shooters and high balls raise it, a good keeper lowers it. 1 at least.</summary>
    public float toleranceMod
    {
        get
        {
            if (opponentGK is not { PlayerController.IsPhysicsEnabled: true }) opponentGK = opponents.Keeper();
            float keeping = opponentGK == null ? 0 : keepingToleranceCurve.Evaluate(Keeping(opponentGK.MatchPlayer));
            float shooting = shootingSkillToleranceMultiplierCurve.Evaluate((0.75f * Player.MatchPlayer.ActualShooting + 0.25f * Player.MatchPlayer.ActualShootPower) / 100);
            float height = ballHeightToToleranceByBallProgressCurve.Evaluate(Player.GameTeam.BallProgress) * ballHeightToToleranceCurve.Evaluate(ball.Place.Position.Y);
            // With a multiplier of 1, a shooter at 0.7 (1.3), a keeper at 0.75 (1) and a ball on
            // the ground, this is 1.3 + 1 - 1 + 0 = 1.3. A shooter at 0.5 against a keeper at 1
            // would get 0.9 + 1 - 2 = -0.1, which the floor lifts to 1.
            return MathF.Max(1, toleranceMulti * shooting + 1 - keeping + height);
        }
    }

    /// <summary>
    /// The weights add up to 1 (three quarters and two eighths), so a keeper with 80 in all five
    /// gives 0.8, in the range of the curve.
    /// </summary>
    static float Keeping(MatchPlayer keeper) =>
        (0.25f * (keeper.ActualPositioning + keeper.ActualReaction + keeper.ActualTopSpeed) + 0.125f * (keeper.ActualAcceleration + keeper.ActualBallControl)) / 100;

    /// <summary>From a narrow angle a man close by who sees more of the goal, else anybody in the box with a better chance.</summary>
    SmartPassSystem.PassResult? BetterPlaced()
    {
        var brain = PassKick.Brain(Player);
        Vector3 goal = targetGoalNet.Position, left = goal - new Vector3(0, 0, HalfGoal), right = goal + new Vector3(0, 0, HalfGoal);
        if (brain.CalculateShootingAngle(Player.Position, left, right) < NarrowAngle
            && brain.FindBetterShootingTeammateAdvanced(Player, teammates, opponents, left, right, 12, 8, 3, 1.5f) is { } mate)
        {
            // PassTo is told neither the sides nor the passer, so both have to be set on the brain
            // first. GetBestPassToScore gets them as arguments.
            brain.Setup(Player.GameTeam.GamePlayers, opponents, goal, goalNet.Position);
            brain.passer = Player;
            return brain.PassTo(mate, Vector3.Zero);
        }
        return brain.GetBestPassToScore(Player, Player.GameTeam.GamePlayers, opponents, goal, goalNet.Position);
    }

    void Shoot()
    {
        // The cast makes this a float division, so control is a share and not cut to a whole
        // number.
        float control = Player.MatchPlayer.ActualBallControl / (float)EngineSettings.Current.MaxBallControl;
        var aim = Helper.GetRandomDeviationTarget(AimPoint, 0.1f, 1, control);
        ball.TargetShoot = aim;
        // Resets the factor that an earlier shot with an item may have left on him.
        Player.multiShoot = 1;
        PassKick.TryKick(Player, PowerByRoom * targetGoalNet.GetShootingVectorFromPoint(Player, aim), aim, isPass: false, settle: 0.25f);
    }

    /// <summary>A clip of its own strikes this shot at its "shoot" event.</summary>
    bool ShootsWithItem()
    {
        // Set pieces never use up an item; false sends Behave on to the plain Shoot.
        if (MatchManager.Current.isDirectFreeKick || Player.IsGoalKickHolder || Player.IsCornerHolder || Player.IsFreeKickHolder) return false;
        if (!TryApplyBoostWithCondition(Player, eAtrribEquip.boostshotpower, IsInPowerRange, out var item)) return false;

        Player.multiShoot = item.Value;
        var animator = Player.PlayerController.Animator;
        animator.ExtraTimeDelayCheck = 0.25f;
        animator.SetTrigger(Helper.ParseEnum<PlayerAnimatorVariable>(item.Animation), false, true);
        Player.DisablePlayerLogicForAWhile(1.5f, true);
        Player.DisablePlayerForAWhile(3, true);
        Player.RunLogicInNextLoopTime(1.5f, true);
        SkillEffects.Show(Player, SkillEffects.Flash);
        SkillEffects.Record(Player, SkillEffects.Flash, item.Id);
        return true;
    }

    bool IsInPowerRange()
    {
        // A draw of 2 refuses even in a good position, so the item isn't used at every chance.
        if (Chance.Int(0, 3) == 2) return false;
        var toGoal = targetGoalNet.Position - Player.Position;
        return toGoal.Length() < 30 && Geometry.Angle(Player.PlayerController.Forward, toGoal.Flat()) < 45;
    }

    public bool TryApplyBoostWithCondition(PlayerBase man, eAtrribEquip boost, Func<bool> condition, out EquippedItem item)
    {
        item = default;
        // The condition is asked first because TryApplyBoost uses the item up. If it fails, item
        // stays at its default.
        return condition() && RunForwardWithBallBehaviour.TryApplyBoost(man, boost, out item);
    }

    /// <summary>Asked while a ball comes to him: does he shoot first time? Both are zero when he doesn't.</summary>
    public void CanShoot(out Vector3 posTarget, out Vector3 velocityTarget)
    {
        posTarget = velocityTarget = Vector3.Zero;
        if (!ShotRoll()) return;
        Aim(isOffTarget: EngineSettings.Current.MaxShooting * Chance.Share() > Player.MatchPlayer.GetShooting);
        // AimPoint is only valid for this shot after Aim above, and the velocity must be worked
        // out for the same point.
        posTarget = AimPoint;
        velocityTarget = PowerByRoom * targetGoalNet.GetShootingVectorFromPoint(Player, posTarget);
    }
}
