/*
 * Turns a target into a height, a speed or a full launch velocity. The height methods and
 * CalculateVelocityForTarget use tuned factors for distance, kind of pass, skill and opponents in
 * the way, and depend on the stored opponents, the latter also on the stored passer. The lob and
 * wall methods use plain ballistics from their arguments: time up, time down, then the level speed
 * that covers the distance in that time.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Kicks for anybody who knows where the ball must go: by the kind of pass, by height, over a wall.
partial class SmartPassSystem
{
    /// <summary>
    /// A lower bound for passes over opponents; a kick that is already higher keeps its height.
    /// </summary>
    const float OverMen = 2.3f; // m

    // By ePassType; the last value is for any other.
    static readonly float[] BaseHeights = [0.2f, 1.2f, 2.5f, 0.6f, 0.4f, 0.3f, 4.5f, 0.2f, 0.5f];
    /// <summary>
    /// Multiplies the flight time, so a larger value means a slower ball. Both tables follow the
    /// order of ePassType; a new kind of pass needs its entry in each, before the last one.
    /// </summary>
    static readonly float[] FlightFactors = [0.9f, 1.2f, 1.2f, 1.05f, 1.05f, 0.85f, 1.4f, 0.75f, 1];

    /// <summary>
    /// The cast to uint turns a negative value into a huge one, so it gets the last entry like any
    /// value past the table.
    /// </summary>
    static float ByType(float[] table, ePassType type) => table[(uint)type < table.Length - 1 ? (int)type : table.Length - 1];

    public float CalculateDynamicHeight(Vector3 from, Vector3 to, bool isBlocked)
    {
        float far = FieldUtils.Clamp01(Vector3.Distance(from, to) / 40);
        // At 20 m this gives 0.65 m when free and 2.3 m when blocked; from 40 m on, 1.2 m and 4.5
        // m.
        return Math.Clamp(isBlocked ? MathF.Max(far * 4.4f + 0.1f, OverMen) : far * 1.1f + 0.1f, 0.05f, 5.5f);
    }

    /// <summary>Skilled passers keep the ball lower.</summary>
    public float GetApexHeight(IFootballer passer, IFootballer receiver, ePassType passType)
    {
        float height = passType switch { ePassType.Short or ePassType.Through => 2, ePassType.Cross => 3.5f, _ => 3 };
        float skill = passType is ePassType.Short or ePassType.Through or ePassType.Combo ? ShortSkill(passer) : LongSkill(passer);
        // The skill factor falls from 1.2 at skill 0 to 0.8 at skill 1. A cross at skill 0.5 peaks
        // at 4.2 m into a crowd and 3.15 m otherwise.
        return Math.Clamp((1.2f - 0.4f * skill) * height * (IsCrowded(receiver.Position) ? 1.2f : 0.9f), 1, 5);
    }

    public float CalculatePassHeight(ePassType passType, bool isBlocked, float distance, Vector3 from, Vector3 to)
    {
        float height = ByType(BaseHeights, passType);
        // The distance is to the endless line, so a man behind the passer can raise the ball too.
        if (isBlocked && Array.Exists(opponentTeam, man => Vector3.Distance(man.Position, ProjectPointOnLine(from, to, man.Position)) < 2.5f)) height = MathF.Max(height, OverMen);
        // Distance adds up to 40 percent after the raise: a long pass of 20 m gets 1.44 m, or 2.76
        // m over men. A switch of 40 m would get 6.3 m and is held at 5.5 m.
        return Math.Clamp(height * (1 + 0.4f * FieldUtils.Clamp01(distance / 40)), 0.2f, 5.5f);
    }

    /// <summary>The speed at which a pass of the stored passer should leave.</summary>
    public float CalculateVelocityForTarget(Vector3 from, Vector3 to, float height, ePassType passType)
    {
        float distance = Vector3.Distance(from, to), far = FieldUtils.Clamp01(distance / 40);
        // The stored passer must be set before this call.
        float skill = passType is ePassType.Short or ePassType.Through or ePassType.Combo or ePassType.BackPass ? ShortSkill(passer!) : LongSkill(passer!);
        // A blocked lane shortens the flight, so the ball goes faster. A short pass of 20 m at
        // height 2.5, skill 0 and scale 1 takes 1.18 when free, which gives about 5.5 m/s.
        float flight = (1 + 0.5f * FieldUtils.Clamp01(height / 5)) * (1.2f * far + 0.4f) * ByType(FlightFactors, passType)
            * (1 - 0.1f * skill) * (IsPassBlocked(from, to, LaneWidth) ? 0.85f : 1.05f) / Clock.Scale;
        return Math.Clamp(globalPassPowerFactor * (0.75f + 0.25f * far) * distance / flight, 4, 18);
    }

    /// <summary>Rises by the apex height above the higher end and comes down at the other.</summary>
    public Vector3 CalculateLobVelocity(Vector3 start, Vector3 end, float apexHeight, float gravity)
    {
        // Measured from the higher end, so that neither root below gets a negative number. With
        // level ends apexHeight must be above zero, or the flight time is zero.
        float peak = MathF.Max(start.Y, end.Y) + apexHeight;
        float up = MathF.Sqrt(2 * (peak - start.Y) / gravity), down = MathF.Sqrt(2 * (peak - end.Y) / gravity);
        // With gravity 10, an apex of 5 and level ends 20 m apart, the ball rises for 1 s and
        // falls for 1 s: 10 m/s along and 10 m/s up.
        return (end - start).Flat() / (up + down) + Vector3.UnitY * (gravity * up);
    }

    public Vector3 CalculateDirectKickVelocity(Vector3 origin, Vector3 destination, float initialForce, float gravity) =>
        Helper.CalculateDirectKickVelocity(origin, destination, initialForce, gravity);

    /// <summary>None when the ball wouldn't clear the wall.</summary>
    public Vector3 CalculateVelocityWall(Vector3 origin, Vector3 target, float fenceDistance, float fenceHeight, float arcHeight, float forceMultiplier)
    {
        // The arc is measured from the origin. For a target above the arc, the zero keeps the root
        // valid and the time down becomes 0.
        float up = MathF.Sqrt(2 * arcHeight / Gravity), down = MathF.Sqrt(2 * MathF.Max(0, arcHeight - (target.Y - origin.Y)) / Gravity);
        float along = Helper.DistanceXZ(origin, target) / (up + down), atFence = fenceDistance / along;
        // The right side is the ball's height above the origin when it reaches the wall. With
        // gravity 10, an arc of 5 and a level target 20 m away, a wall at 9 m is reached after 0.9
        // s at 4.95 m.
        if (fenceHeight > Gravity * up * atFence - 0.5f * Gravity * atFence * atFence)
        {
            Log.Warn("The ball doesn't clear the wall.");
            return Vector3.Zero;
        }
        // The multiplier scales the finished velocity, so the wall test describes the path for a
        // multiplier of 1.
        return (Geometry.Direction((target - origin).Flat()) * along + Vector3.UnitY * (Gravity * up)) * forceMultiplier;
    }
}
