/*
 * Spends charges of chase items to raise a man's speed, shows and records the effect, and starts
 * the routine that is handed the boost's duration and the action that hides the glow.
 */
using Turf;

namespace Touchline;

/// <summary>A short sprint from equipped items, for chasers and tacklers.</summary>
static class SpeedBoost
{
    const float Pause = 1; // s of real time between two attempts

    public static void TryStart(PlayerBase man, ref float nextAttempt)
    {
        // A boost other than 1 means one is already running. The caller keeps nextAttempt between
        // calls; it moves on only when an item was used, so a fruitless try doesn't delay the
        // next.
        if (man.speedMoveBoost != 1 || Clock.RealTime <= nextAttempt) return;

        float sum = 0;
        for (int slot = 0; slot < EquippedItem.Slots; slot++)
        {
            if (!EquippedItem.TryUse(man, slot, eAtrribEquip.boostChaseBall, lasts: true, out var item)) continue;
            sum += item.Value;
            man.speedMoveBoost *= sum;
            nextAttempt = Clock.RealTime + Pause;

            SkillEffects.Show(man, SkillEffects.Flash);
            var hide = SkillEffects.Show(man, SkillEffects.Glow);
            SkillEffects.Record(man, SkillEffects.Glow, item.Id, item.Seconds);
            MatchManager.Current.Run(man.ResetMoveSpeed(item.Seconds, hide));
        }
    }
}
