/*
 * Turns a chosen receiver into a pass with a kind, a target and a launch velocity. PassTo settles
 * the kind, predicts a target if none is given, and has the force worked out from distance,
 * height, skill and pressure. It reads the stored passer, teams and goal, so these must be set
 * first, as GetBestPass does. CalculateSmartVelocity and CalculateAppliedForce split the work
 * instead: one gives a speed along the ground, the other joins a speed and a height into a
 * velocity.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// How a pass is struck: its kind, its height and the ball's first velocity.
partial class SmartPassSystem
{
    /// <summary>
    /// The root in the launch speed needs a positive number, whichever sign the physics uses for
    /// down.
    /// </summary>
    static float Gravity => MathF.Abs(Physics.Gravity.Y);

    /// <summary>A pass of the stored passer. Without a target it goes where the receiver is expected to run.</summary>
    public PassResult PassTo(IFootballer receiver, Vector3 target)
    {
        // Null here would fail at the first read of the passer, so he must be stored before the
        // call.
        var from = passer!;
        var type = DeterminePassType(from, receiver);
        // The zero vector means "no target", so a target at the world's origin is replaced by a
        // prediction too.
        if (Geometry.Same(target, Vector3.Zero)) target = PredictTargetPoint(from, receiver, type);
        return new(receiver, target, CalculateSmartPassForce(from.Position, target, from, receiver), type);
    }

    /// <summary>
    /// The first match wins: flank and two-against-one situations go before distance. By distance
    /// alone, exactly 20 m is still Short and exactly 30 m still Through.
    /// </summary>
    public ePassType DeterminePassType(IFootballer passer, IFootballer receiver)
    {
        if (IsNearOppositeFlank(passer, receiver)) return ePassType.Switch;
        if (HasSupportIn2v1(receiver)) return ePassType.Combo;
        return Vector3.Distance(passer.Position, receiver.Position) switch
        {
            > 30 => ePassType.Lob,
            > 20 => ePassType.Through,
            _ => ePassType.Short
        };
    }

    /// <summary>
    /// Depends on the receiver and the stored teams and goal. The 5 widens the blocking radius from
    /// its default of 2, and with no valid candidate the result is the receiver's own place.
    /// </summary>
    public Vector3 PredictTargetPoint(IFootballer passer, IFootballer receiver, ePassType passType) =>
        EvaluateBestDribblePoint(GenerateDribbleTargets(receiver, targetGoal), receiver, allyTeam, opponentTeam, targetGoal, 5);

    /// <summary>Flat for near receivers, higher with distance, and over an opponent in the lane.</summary>
    public float CalculateSmartHeight(Vector3 from, Vector3 to, IFootballer passer, IFootballer receiver)
    {
        float distance = Vector3.Distance(from, to), height = GroundPassHeight(distance);
        if (distance > 30) height = MathF.Max(height, 1.8f);
        // An opponent in the lane lifts the ball to 3; without one a pass of 35 m gets 1.8, since
        // the ground formula gives just 1.06.
        if (height <= 3 && FindIntercepterBetweenPasserAndTarget(passer, to, opponentTeam) != null) height = 3;
        return Math.Clamp(height, 0.02f, 5);
    }

    /// <summary>
    /// Runs from 0.1 at no distance to 1.2 at 40 m and beyond.
    /// </summary>
    static float GroundPassHeight(float distance) => FieldUtils.Clamp01(distance / 40) * 1.1f + 0.1f;

    public Vector3 CalculateSmartPassForce(Vector3 from, Vector3 to, IFootballer passer, IFootballer receiver)
    {
        float distance = Vector3.Distance(from, to);
        // Below 10 m the check for an opponent in the lane is skipped, so short passes stay low.
        float height = distance < 10 ? GroundPassHeight(distance) : CalculateSmartHeight(from, to, passer, receiver);
        // The cap grows with distance: 2.32 at 10 m, 4 from 25 m on. A ball lifted to 3 therefore
        // reaches that height only from about 16 m.
        height = MathF.Min(height, FieldUtils.Clamp01(distance / 25) * 2.8f + 1.2f);

        // Short passing counts alone up to 10 m, long passing alone from 35 m, and a mix between
        // them.
        float skill = float.Lerp(ShortSkill(passer), LongSkill(passer), FieldUtils.Clamp01((distance - 10) / 25));
        float speed = (FieldUtils.Clamp01(distance / 40) * 15.5f + 4.5f)
            * (0.7f + 0.4f * skill)
            * (1 + 0.1f * MathF.Min(receiver.Velocity.Length() / 7, 1));
        if (IsUnderPressure(passer)) speed *= 1.05f;
        if (!IsUnmarked(receiver)) speed *= 1.05f;
        if (IsInCrowdedBox(to)) speed *= 1.08f;
        if (height > 2) speed *= 1 - 0.15f * FieldUtils.Clamp01((height - 2) / 3);
        speed *= 1.25f;
        // Takes up to half the speed off near passes and joins smoothly at 10 m: the factor is
        // 0.75 at 5 m and 1 at 10 m.
        if (distance < 10) speed *= 0.5f + 0.5f * distance / 10;
        if (distance > 30) speed *= 1 - 0.08f * FieldUtils.Clamp01((distance - 30) / 20);

        float flat = 1 - 0.45f * FieldUtils.Clamp01(height / 4);
        // The upward part is the speed that just rises to the height without drag: v = √(2gh),
        // about 4.95 m/s for 1.25 m at g = 9.8. A higher ball gives up speed along the way through
        // flat.
        return Geometry.Direction(to - from) * speed * flat + Vector3.UnitY * MathF.Sqrt(2 * Gravity * height);
    }

    /// <summary>Speed of an indirect free kick, worked out from the time the ball should take.</summary>
    public float CalculateSmartVelocity(Vector3 from, Vector3 to, float height, IFootballer passer, IFootballer receiver, ePassType passType)
    {
        float skill = passType is ePassType.Short or ePassType.Through or ePassType.Combo ? ShortSkill(passer) : LongSkill(passer);
        float distance = Vector3.Distance(from, to);
        // An open lane gives at most 2 and a blocked one 5, so the test for more than 2 further
        // down means a blocked lane.
        float risk = IsPassBlocked(from, to, LaneWidth) ? 5 : FieldUtils.Clamp01(distance / 35) * 2;

        var run = receiver.Velocity;
        float time = (FieldUtils.Clamp01(distance / 40) * 1.05f + 0.55f) * (1 + 0.4f * FieldUtils.Clamp01(risk / 5)) * (1 - 0.12f * MathF.Min(run.Length() / 6, 1));
        if (Vector3.Dot(Geometry.Direction(to - from), Geometry.Direction(run)) < 0.5f) time *= 1.12f;
        if (IsCrowdedArea(to, 3.5f, 2)) time *= 1.15f;
        if (IsUnderPressure(passer)) time *= 0.85f;

        float flight = Math.Clamp(0.12f * (1 - skill) + (0.65f + 0.35f * skill) * time, 0.35f, 2.5f) / Clock.Scale;
        float speed = distance / flight;
        if (risk > 2 && distance < 20) speed *= 0.9f;
        speed *= globalPassPowerFactor;
        if (distance < 8) speed *= 0.7f + 0.3f * FieldUtils.Clamp01((distance - 1.5f) / 6.5f);
        // The upper limit falls with height, to 19 at 2.5 and 14 from 5 on, and the lower limit of
        // 4 keeps very short passes moving.
        return Math.Clamp(speed, 4, GetMaxVelocityBasedOnHeight(height));
    }

    /// <summary>24 m/s along the ground, 14 for the highest balls.</summary>
    public float GetMaxVelocityBasedOnHeight(float height) => 24 - 10 * FieldUtils.Clamp01(height / 5);

    /// <summary>
    /// Velocity is the speed along the ground and isn't reduced for height, unlike in
    /// CalculateSmartPassForce.
    /// </summary>
    public Vector3 CalculateAppliedForce(Vector3 from, Vector3 to, float velocity, float height, ePassType passType) =>
        Geometry.Direction(Geometry.Direction(to - from).Flat()) * velocity + Vector3.UnitY * MathF.Sqrt(2 * Gravity * height);

    /// <summary>
    /// A maximum of 0 gives no skill instead of a division by zero.
    /// </summary>
    float ShortSkill(IFootballer man) => maxShortPass == 0 ? 0 : FieldUtils.Clamp01(man.PassingSkill / maxShortPass);

    float LongSkill(IFootballer man) => maxLongPass == 0 ? 0 : FieldUtils.Clamp01(man.LongBallSkill / maxLongPass);
}
