/*
 * Tests lanes for opponents and builds pass options and dribbling on those tests. IsBlocking
 * judges one point against one stretch, and the wider checks repeat it over a team. The pass
 * options filter and rank team-mates from any origin without stored state, while EvaluateBestPass
 * also needs the stored goal. For a dribble, a direction is found first, then the push is sized
 * from it, and the ball's spin may be stopped on the way.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>
/// Scales how far ahead the ball is pushed: 0.85 for Close, 1 for Normal and 1.15 for Long.
/// </summary>
public enum DribbleStyle { Close, Normal, Long }

// Lanes past opponents, and the pass options from any point.
partial class SmartPassSystem
{
    const float LaneWidth = 2;
    const float MostPush = 7.2f;

    /// <summary>
    /// CheckDirection and CheckBlocking set isBlocked alone and leave Direction at zero.
    /// </summary>
    public struct RaycastResult
    {
        public bool isBlocked;
        public Vector3 Direction;
    }

    /// <summary>A point beside the way blocks it, one before its start or beyond its end doesn't.</summary>
    public static bool IsBlocking(Vector3 startPoint, Vector3 endPoint, Vector3 checkpoint, float maxProjectionDistance = LaneWidth)
    {
        var way = endPoint - startPoint;
        // Dividing by the squared length gives a fraction of the way, 0 at the start and 1 at the
        // end. From (0,0,0) to (10,0,0), a man at (4,0,1.5) has t = 0.4 and is 1.5 m aside, so he
        // blocks at a reach of 2. With equal ends t is NaN, the comparisons fail and nothing
        // blocks.
        float t = Vector3.Dot(checkpoint - startPoint, way) / way.LengthSquared();
        return t >= 0 && t <= 1 && Vector3.Distance(checkpoint, startPoint + way * t) < maxProjectionDistance;
    }

    internal static bool IsAnyBlocking(Vector3 from, Vector3 to, IFootballer[] men, float reach = LaneWidth)
    {
        foreach (var man in men)
            if (IsBlocking(from, to, man.Position, reach)) return true;
        return false;
    }

    /// <summary>Team-mates nearer to goal with some room, best first; equal scores keep the team's order.</summary>
    public static List<PassOption> EvaluatePassOptionsFromPoint(Vector3 origin, IFootballer[] team, IFootballer[] opponentTeam, Vector3 goalPosition, IFootballer? excludePlayer = null, float minOpponentDistance = PassScores.LeastRoom)
    {
        var options = new List<PassOption>();
        float toGoal = Vector3.Distance(origin, goalPosition);
        foreach (var mate in team)
        {
            var place = mate.Position;
            if (mate == excludePlayer || Geometry.Same(place, origin) || !FieldUtils.IsValidFieldPosition(place)) continue;
            float room = FieldUtils.DistanceToClosestOpponent(place, opponentTeam);
            // A mate level with the origin in distance to goal is left out too, so an option is a
            // real gain of ground.
            if (room < minOpponentDistance || Vector3.Distance(place, goalPosition) >= toGoal) continue;

            // The same parts as in RunPointScorer, which scores receivers without building a list;
            // a change of weights belongs in PassScores so that both agree. A mate with his
            // closest opponent at 3.5 m and one man near gets 0.14 + 0.08 = 0.22 for room.
            float score = PassScores.Room(room, FieldUtils.CountOpponentsNearby(place, opponentTeam, PassScores.CrowdRadius))
                + PassScores.Alignment * FieldUtils.GoalAlignmentScore(origin, place, goalPosition);
            options.Add(new() { receiver = mate, passTarget = place, score = score });
        }
        return [.. options.OrderByDescending(option => option.score)];
    }

    /// <summary>
    /// The passer drops out because he stands at the origin. Test the result for null rather than
    /// the score, which is 0 when there is no option.
    /// </summary>
    public PassOption? EvaluateBestPass(IFootballer passer, IFootballer[] teammates, IFootballer[] opponents, out float bestScore)
    {
        var best = EvaluatePassOptionsFromPoint(passer.Position, teammates, opponents, targetGoal).FirstOrDefault();
        bestScore = best?.score ?? 0;
        return best;
    }

    public RaycastResult CheckBlocking(Vector3 startpoint, Vector3 endpoint, IFootballer[] opponents, float blockDistanceThreshold) =>
        new() { isBlocked = IsAnyBlocking(startpoint, endpoint, opponents) }; // the lane is always as wide as a man needs

    /// <summary>The way round opponents: through a gap on the line to the target, else the free ray that leads there best.</summary>
    public Vector3 FindBestDribbleDirection_V2(Vector3 playerPos, Vector3 targetPoint, IFootballer[] opponents, bool debug = false,
        float scanRadius = 6, float blockDistanceThreshold = 2, float predictionTime = 0.2f, float stepAngle = 20, float gapThreshold = 1.5f)
    {
        var straight = Geometry.Direction(targetPoint - playerPos);
        if (HasGapAhead(playerPos, straight, opponents, scanRadius, predictionTime, gapThreshold)) return straight;

        Vector3? free = null;
        float best = float.MinValue;
        // The default step visits -90, -70 and so on through -10 and 10 to 90.
        for (float angle = -90; angle <= 90; angle += stepAngle)
        {
            var way = straight.Turned(angle);
            float alignment = Vector3.Dot(straight, way);
            // Alignment is checked first, which spares the lane test for rays that can't win. The
            // small margin stops rounding from letting a mirrored ray replace an equal one, so -10
            // is kept over 10.
            if (alignment <= best + 1e-6f || CheckBlocking(playerPos, playerPos + way * scanRadius, opponents, blockDistanceThreshold).isBlocked) continue;
            best = alignment;
            free = Geometry.Direction(way);
        }
        // With all rays blocked he goes square, at -90° to the target.
        return free ?? Geometry.Direction(straight.Turned(-90));
    }

    /// <summary>
    /// Looks at distances along the way and ignores how far aside a man is. Men at 1, 2 and 4.5 m
    /// leave a gap of 2.5, enough for 1.5. Fewer than two men within reach give false, as the room
    /// before the first and after the last isn't counted.
    /// </summary>
    static bool HasGapAhead(Vector3 from, Vector3 way, IFootballer[] opponents, float reach, float predictionTime, float gap)
    {
        Span<float> along = stackalloc float[opponents.Length];
        int count = 0;
        foreach (var opponent in opponents)
        {
            float distance = Vector3.Dot(opponent.Position + opponent.Velocity * predictionTime - from, way);
            if (distance >= 0 && distance <= reach) along[count++] = distance;
        }
        // Unused slots must be cut off before sorting, or their values would mix with the real
        // distances.
        along = along[..count];
        along.Sort();
        for (int i = 1; i < count; i++)
            if (along[i] - along[i - 1] > gap) return true;
        return false;
    }

    /// <summary>How a turning dribbler pushes the ball ahead of him; his own speed sets how far. Returns the way he will go.</summary>
    public Vector3 UpdateDribbleBallWithOpponentAvoidance(RigidBody ballRb, Vector3 playerPos, Vector3 playerForward, Vector3 playerVelocity, Vector3 targetPosition,
        IFootballer[] opponents, ref Vector3 velociyPush, DribbleStyle dribbleStyle = DribbleStyle.Normal, float _timeToReach = 0.5f, float _desiredDistance = 2)
    {
        var way = FindBestDribbleDirection_V2(playerPos, targetPosition, opponents);
        velociyPush = DribblePush(way, playerForward, playerVelocity.Length(), dribbleStyle, out float distance);
        // The spin is stopped while the ball is less than the push distance, minus 0.2 m, ahead of
        // the player, measured along the new way.
        if (Vector3.Dot(way, ballRb.Position - playerPos) < distance - 0.2f) ballRb.Spin = Vector3.Zero;
        // The result is 4 long, not a unit vector.
        return way * 4;
    }

    internal static Vector3 DribblePush(Vector3 way, Vector3 facing, float speed, DribbleStyle style, out float distance)
    {
        // Stays 0 up to a speed of 3 and reaches 1 at 8, so pace beyond that changes neither
        // distance nor time.
        float t = speed < 3 ? 0 : FieldUtils.Clamp01((MathF.Min(speed, 8) - 3) / 5);
        distance = float.Lerp(1.6f, 1.8f, t) * (style switch { DribbleStyle.Close => 0.85f, DribbleStyle.Long => 1.15f, _ => 1 });
        float time = float.Lerp(0.7f, 0.6f, t);

        float bend = FieldUtils.Clamp01(Geometry.Angle(facing, way) / 60);
        float pushSpeed = speed * float.Lerp(0.6f, 0.7f, t) + distance / time;
        // At a speed of 5.5 in Normal style, distance 1.7 and time 0.65 give a push speed of 6.19.
        // Straight on, the factor 1.25 makes 7.74, which is cut to MostPush; a turn of 60° or more
        // has the factor 1.1 and gives 6.81.
        var push = way * pushSpeed * (1.25f - 0.15f * bend * bend);
        return push.Length() > MostPush ? Geometry.Direction(push) * MostPush : push;
    }
}
