/*
 * Carries a shot from the user's order to the kick, over several frames if the footballer must
 * turn first. Behave refuses or delays orders that cannot be played now, lets TakeAim fix the
 * target, turns him towards it, and then strikes with an item or plainly. Between frames
 * shootingTarget holds the state: a null Aim means that no shot has begun, and Drop returns to
 * that. Both kinds of kick end in Suspend, which holds back his other actions.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Shoots when the user asks for it, at the target he has picked. An equipped item makes it a special shot.</summary>
public sealed class InputShootBehaviour : BaseBehaviour, IInputBehaviour
{
    const float SpecialReach = 30, SpecialAngle = 45; // m and degrees from the goal

    (SceneObject? Aim, float FreeAngle) shootingTarget;
    /// <summary>
    /// Measured once, from where he stood when he took aim; later frames of the turn reuse it.
    /// </summary>
    Vector3 shootingDir;

    public bool isNetInput; // asked for by a remote user
    public bool IsTriggered { get; set; }
    public Vector3 InputDirection { get; set; }

    /// <summary>True only while he turns towards the goal.</summary>
    public override bool Behave(bool isAlreadyActive)
    {
        if (!isNetInput && !IsTriggered) return false;
        if (!isNetInput && !isInputControlled) return Drop();
        if (Player.IsThrowHolder || Player.IsCornerHolder || !Player.IsHoldingBall)
        {
            isNetInput = false;
            return Drop();
        }
        // The order is not dropped here, so a later call tries it again.
        if (Player.isAnimBlockMove() || Player.LogicDisable) return false;

        // Aiming once keeps the random miss from being rolled anew in each frame of the turn. An
        // aim kept from an earlier call counts only while isAlreadyActive is true.
        if (shootingTarget.Aim == null) TakeAim();
        else if (!isAlreadyActive) return Drop(); // nobody waits for a man who must turn around
        if (shootingTarget.Aim is not { } aim) return Drop();

        Player.GameTeam.KeepPlayerBehavioursForAShortTime();
        Player.CurrentAct = Acts.InputShoot;
        Player.Stop(deltaTime);
        if (!Player.LookTo(deltaTime, shootingDir, aim.Place.Position)) return true;

        // Away from the goal the items are not even tried. Drop must come after the kick, since
        // ShootPlainly still reads shootingTarget.FreeAngle.
        if (!IsNearGoal() || !ShootWithItem()) ShootPlainly(aim.Place.Position);
        return Drop();
    }

    bool Drop()
    {
        shootingTarget = default;
        return IsTriggered = ForceBehaviour = false;
    }

    void TakeAim()
    {
        // The better his shooting, the rarer a miss: with 60, a roll of 75 misses and a roll of 60
        // does not.
        bool misses = Player.MatchPlayer.GetShooting < Chance.Int(0, EngineSettings.Current.MaxShooting);
        shootingTarget = targetGoalNet.GetShootingVectorTarget(Player, opponents, misses, Neighbours.InputMobile?.indexTargetShooting ?? -1);
        if (shootingTarget.Aim is { } aim) shootingDir = aim.Place.Position - Player.Position;
        Turf.Log.Debug($"[SHOULD SHOOT] {shootingTarget}");
    }

    bool IsNearGoal() =>
        !MatchManager.Current.isDirectFreeKick && !Player.IsGoalKickHolder && !Player.IsCornerHolder && !Player.IsFreeKickHolder
        && Vector3.Distance(targetGoalNet.Position, Player.Position) < SpecialReach
        && Helper.AngleWithTarget(targetGoalNet.Position, Player.PlayerController.EngineObject.Place) < SpecialAngle;

    /// <summary>The item's own clip strikes the ball, harder than usual.</summary>
    bool ShootWithItem()
    {
        EquippedItem? last = null;
        float boost = 0;
        // The boosts of all usable slots add up, so 2 and 3 give 5, but the clip and the recorded
        // id come from the last of them.
        for (int slot = 0; slot < EquippedItem.Slots; slot++)
        {
            if (!EquippedItem.TryUse(Player, slot, eAtrribEquip.boostshotpower, lasts: false, out var item)) continue;
            boost += item.Value;
            last = item;
        }
        if (last is not { } used) return false;

        Player.multiShoot = boost;
        if (Enum.TryParse(used.Animation, ignoreCase: true, out PlayerAnimatorVariable clip)) Player.PlayerController.Animator.SetTrigger(clip, false, true);
        Suspend(logic: 1.5f, body: 3, next: 1.5f);
        SkillEffects.Show(Player, SkillEffects.Flash);
        SkillEffects.Record(Player, SkillEffects.Flash, used.Id);
        return true;
    }

    void ShootPlainly(Vector3 aim)
    {
        // An earlier shot with an item may have left its boost here.
        Player.multiShoot = 1;
        int skill = Player.MatchPlayer.ActualBallControl / EngineSettings.Current.MaxBallControl; // 0 below the best, 1 for them
        var target = Helper.GetRandomDeviationTarget(aim, 0.1f, 1, skill);
        var velocity = targetGoalNet.GetShootingVectorFromPoint(Player, target) * EngineOptions_ShootingSettings.Current.shootPowerModByAngleFree.At(shootingTarget.FreeAngle);
        Player.PlayerController.Animator.ExtraTimeDelayCheck = 0.25f;
        Player.Shoot(velocity, target, isPass: false);
        Suspend(logic: 0.5f, body: 2, next: 0.25f);
    }

    void Suspend(float logic, float body, float next)
    {
        Player.DisablePlayerLogicForAWhile(logic, checkByAnimDone: true);
        Player.DisablePlayerForAWhile(body, checkByAnimDone: true);
        Player.RunLogicInNextLoopTime(next, checkByAnimDone: true);
    }

    /// <summary>The farther, the harder: from the base force at 0 m to the greatest at 30 m.</summary>
    public static Vector3 CalculateDirectKickVelocity(Vector3 origin, Vector3 destination, float baseForce, float maxForce)
    {
        float distance = Vector3.Distance(origin, destination);
        if (distance < 0.1f)
        {
            Turf.Log.Warn("The distance of a kick is too small");
            return Vector3.Zero;
        }
        // With forces 10 and 30, a kick of 15 m gets 10 + 20 * 0.5 = 20, and one of 30 m or more
        // gets 30. baseForce must not exceed maxForce, or Math.Clamp throws.
        float force = baseForce + (maxForce - baseForce) * MathF.Min(distance / 30, 1);
        return Geometry.Direction(destination - origin) * Math.Clamp(force, baseForce, maxForce);
    }
}
