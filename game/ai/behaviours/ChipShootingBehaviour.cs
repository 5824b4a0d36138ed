/*
 * Turns the man on the ball towards the goal and lofts a shot over the opponents' last man. The
 * first call checks the angle and, through IsGoalNetAvailableForChipShoot, the room, then aims
 * once; later calls only stop and turn him until LookTo succeeds and the kick goes out.
 * _isAlreadyActive marks that an aim stands, and both the kick and the opening guard clear it.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Lifts the ball over a goalkeeper who has come out.</summary>
public sealed class ChipShootingBehaviour : AbstractShootingBehaviour
{
    const float MAX_CHIP_ANGLE = 45, CHIP_DISTANCE_MOD = 1.4f, CHIP_SHOT_POWER_DIVIDER = 2.7f, MIN_CHIP_SHO0T_DISTANCE = 18;

    static readonly KeyedCurve POWER_BY_BALL_PROGRESS_CURVE = new(new(0, 0.8f), new(0.7f, 0.6f), new(0.8f, 0.45f), new(0.9f, 0.25f), new(1, 0.15f));

    public override bool Behave(bool isAlreadyActive)
    {
        if (!Player.IsHoldingBall || Player.LogicDisable || Player.isDribble || Clock.Scale == 0 || Player.IsFreeKickHolder || Player.isAnimBlockMove() || !CanShoot()) return _isAlreadyActive = false;
        if (!isAlreadyActive)
        {
            if (Geometry.Angle(targetGoalNet.Position - Player.Position, goalNet.Direction) > MAX_CHIP_ANGLE || !IsGoalNetAvailableForChipShoot()) return false;
            Aim(isOffTarget: Player.MatchPlayer.GetCrossing < Chance.Int(0, EngineSettings.Current.MaxCrossing));
            _isAlreadyActive = true; // the aim stays while he turns
        }

        Player.GameTeam.KeepPlayerBehavioursForAShortTime();
        Player.CurrentAct = Acts.Shoot;
        Player.Stop(deltaTime);
        if (!Player.LookTo(deltaTime, shootingDir, AimPoint)) return true;

        var shot = PowerByRoom * targetGoalNet.GetShootingVectorFromPoint(Player, AimPoint);
        // Length is read before Y changes, so the lift depends on the unlifted shot. At progress
        // 0.8 a shot of length 20 gains 20 * 1.5 * 0.45 = 13.5 upwards; nearer the goal the curve
        // gives less.
        shot.Y += shot.Length() * 1.5f * POWER_BY_BALL_PROGRESS_CURVE.At(Player.PlayerFieldProgress);
        Player.multiShoot = 1;
        _isAlreadyActive = false; // the next chip is another decision
        if (!PassKick.TryKick(Player, shot / CHIP_SHOT_POWER_DIVIDER, Vector3.Zero, isPass: false, settle: 0.1f)) return false;
        EventManager.Trigger(new PlayerChipShootEvent(Player));
        return true;
    }

    /// <summary>The last defender, normally the keeper, is much nearer to the shooter than to his goal.</summary>
    public bool IsGoalNetAvailableForChipShoot()
    {
        Vector3 place = Player.Position, goal = targetGoalNet.Position;
        if (Vector3.Distance(place, goal) < MIN_CHIP_SHO0T_DISTANCE) return false;

        PlayerBase? last = null;
        float least = float.PositiveInfinity;
        foreach (var opponent in opponents)
        {
            float depth = opponent.XPower(fieldEndX, opponent.Position);
            if (depth < least) (last, least) = (opponent, depth);
        }
        // The last man may be up to 1.4 times as far from the shooter as from the goal: with 8 m
        // behind him, 10 m passes (limit 11.2) and 12 m does not. Without opponents there is no
        // chip.
        return last != null && Vector3.Distance(place, last.Position) < CHIP_DISTANCE_MOD * Vector3.Distance(last.Position, goal);
    }
}
