/*
 * Rates how dangerous a way is from the places and runs of opponents, and turns a straight run
 * aside from danger. Side checks and the ray check use places extrapolated by a prediction time,
 * while the two lane estimates use present places and measure how far each opponent stands from a
 * limited stretch. The avoiding direction compares the danger at right angles on both sides and
 * leans to the lower one. All input comes through arguments, so none of these calls depends on an
 * earlier one.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Estimates of how dangerous a way is, 0 to 1.
partial class SmartPassSystem
{
    const int ManyOnTheWay = 3; // as dangerous as it gets

    /// <summary>The nearest point between two ends.</summary>
    public Vector3 ProjectPointOnLine1(Vector3 lineStart, Vector3 lineEnd, Vector3 point)
    {
        // The foot of the perpendicular is clamped to the stretch: a point behind the start gives
        // the start, one past the end gives the end. The lane estimates rely on this, as an
        // opponent behind the ball is then measured from the ball itself.
        var way = Geometry.Direction(lineEnd - lineStart);
        return lineStart + way * Math.Clamp(Vector3.Dot(point - lineStart, way), 0, Vector3.Distance(lineStart, lineEnd));
    }

    /// <summary>
    /// Straight-line extrapolation, so it holds for short times; a man at 6 m/s moves 1.8 m in 0.3
    /// s.
    /// </summary>
    static Vector3 Later(IFootballer man, float seconds) => man.Position + man.Velocity * seconds;

    /// <summary>Whether somebody will stand on a ray.</summary>
    public RaycastResult CheckDirection(Vector3 origin, Vector3 dir, IFootballer[] opponents, float scanRadius, float blockDistanceThreshold, float predictionTime)
    {
        foreach (var opponent in opponents)
        {
            var place = Later(opponent, predictionTime);
            // This is a distance along the ray because dir has unit length; a longer dir would
            // distort both the range test and the foot point.
            float along = Vector3.Dot(dir, place - origin);
            if (along >= 0 && along <= scanRadius && Vector3.Distance(place, origin + dir * along) < blockDistanceThreshold) return new() { isBlocked = true };
        }
        return default;
    }

    /// <summary>
    /// The mean over opponents within reach and less than 60° from sideDir, not their sum. With a
    /// reach of 6, men at 1.5 and 4.5 m give 0.75 and 0.25, so 0.5; a further distant man lowers
    /// the result.
    /// </summary>
    public float CalculateSideDanger(Vector3 playerPos, Vector3 sideDir, IFootballer[] opponents, float predictionTime, float detectDistance)
    {
        float sum = 0;
        int count = 0;
        foreach (var opponent in opponents)
        {
            var way = Later(opponent, predictionTime) - playerPos;
            float distance = way.Length();
            if (distance > detectDistance || Vector3.Dot(sideDir, Geometry.Direction(way)) <= 0.5f) continue;
            sum += detectDistance == 0 ? 0 : 1 - FieldUtils.Clamp01(distance / detectDistance);
            count++;
        }
        return count == 0 ? 0 : sum / count;
    }

    /// <summary>Towards the target, bent to the nearest opponent's blind side and away from the more crowded side.</summary>
    public Vector3 CalculateBestAvoidDirection_PredictOpponentMovement(Vector3 playerPos, Vector3 targetPos, IFootballer[] opponents, float predictionTime = 0.3f,
        float avoidDistance = 2, float detectDistance = 6, float forwardThreshold = 0.2f, float minForwardness = 0.4f, float blendFactor = 0.5f)
    {
        var straight = Geometry.Direction(targetPos - playerPos);
        // With null or no opponents there is nothing to avoid, and the loops below would fail on
        // null.
        if (opponents is not { Length: > 0 }) return straight;

        var best = NearestSpace(playerPos, targetPos, straight, opponents, predictionTime, detectDistance) is { } space
            ? Geometry.Direction(space - playerPos) : straight;
        var way = Geometry.Direction(Geometry.BlendOnArc(straight, best, blendFactor));
        Vector3 left = straight.Turned(-90), right = straight.Turned(90);
        float onLeft = CalculateSideDanger(playerPos, left, opponents, predictionTime, detectDistance);
        float onRight = CalculateSideDanger(playerPos, right, opponents, predictionTime, detectDistance);
        // Differences up to 0.05 leave the way as it is, so near-equal sides cause no lean. Beyond
        // that it moves a fifth of the arc to the side with less danger.
        return MathF.Abs(onLeft - onRight) <= 0.05f ? way : Geometry.Direction(Geometry.BlendOnArc(way, onLeft < onRight ? left : right, 0.2f));
    }

    /// <summary>Level with an opponent on the way, on the line through the target.</summary>
    static Vector3? NearestSpace(Vector3 from, Vector3 target, Vector3 straight, IFootballer[] opponents, float predictionTime, float reach)
    {
        Vector3? nearest = null;
        foreach (var opponent in opponents)
        {
            var place = Later(opponent, predictionTime);
            // Both the present and the predicted place must be within reach, so a man just
            // arriving or just leaving is passed over.
            if (Vector3.Distance(from, opponent.Position) > reach || Vector3.Distance(from, place) >= reach) continue;
            if (Vector3.Distance(place, target) >= Vector3.Distance(from, target)) continue;
            var space = target + straight * Vector3.Dot(straight, place - target);
            if (nearest is not { } other || Vector3.Distance(space, from) < Vector3.Distance(other, from)) nearest = space;
        }
        return nearest;
    }

    /// <summary>
    /// An opponent adds 1 on the lane, falling to 0 at 1.5 m from it. Men 0.3 and 0.75 m aside add
    /// 0.8 and 0.5, and 1.3 / 3 is about 0.43. Null opponents give 0.
    /// </summary>
    public float EstimateDanger(Vector3 startPos, IFootballer[] opponents, Vector3 scanDir, float scanDistance)
    {
        float sum = 0;
        var end = startPos + Geometry.Direction(scanDir) * scanDistance;
        foreach (var opponent in opponents ?? [])
            sum += FieldUtils.Clamp01(1 - Vector3.Distance(ProjectPointOnLine1(startPos, end, opponent.Position), opponent.Position) / 1.5f);
        return FieldUtils.Clamp01(sum / ManyOnTheWay);
    }

    /// <summary>Opponents who run at the ball count for more.</summary>
    public float EstimateDangerAlongForce(Vector3 ballPos, Vector3 forceDir, IFootballer[] opponents)
    {
        const float Reach = 4, Width = 2;
        float sum = 0;
        var end = ballPos + Geometry.Direction(forceDir) * Reach;
        foreach (var opponent in opponents ?? [])
        {
            var place = opponent.Position;
            float aside = Vector3.Distance(ProjectPointOnLine1(ballPos, end, place), place);
            if (aside >= Width) continue;
            float closeness = FieldUtils.Clamp01(1 - aside / Width);
            float approach = FieldUtils.Clamp01(Vector3.Dot(Geometry.Direction(ballPos - place), Geometry.Direction(opponent.Velocity)));
            // The approach fills part of what closeness leaves up to 1, so one man can't count for
            // more than 1. At 1 m aside closeness is 0.5; running straight at the ball makes it 1,
            // running away leaves it at 0.5.
            sum += closeness + (1 - closeness) * approach;
        }
        return FieldUtils.Clamp01(sum / ManyOnTheWay);
    }
}
