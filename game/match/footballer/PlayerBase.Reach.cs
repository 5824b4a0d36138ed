/*
 * Estimates meeting points and reach times between players, and uses them to pick the best placed,
 * to judge whether markers are a danger and to bend runs. The two BestOptions searches rank
 * through Insert, which keeps the static candidates and reachTimes sorted in step; their contents
 * hold only until the next search, so each copies its picks out. CanMyMarkersChaseMe applies
 * CanChaseMe to each active marker and leaves the quickest in chaserTarget, which the head look
 * reads.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Who can reach whom, and where they would meet.
public abstract partial class PlayerBase
{
    const float AVOIDANCE_MIN_ANGLE = -50, AVOIDANCE_MAX_ANGLE = 50;

    /// <summary>
    /// Insert does not check for space, so one search can take at most 22 eligible players.
    /// </summary>
    static readonly PlayerBase[] candidates = new PlayerBase[22];
    static readonly float[] reachTimes = new float[22];

    /// <summary>Where a source meets a running target: the further away and the more the target runs off, the further ahead.</summary>
    public static Vector3 Predicter(PlayerBase sourcePlayer, PlayerBase targetPlayer) => Predicter(sourcePlayer, targetPlayer.Position, targetPlayer.Velocity);

    public static Vector3 Predicter(PlayerBase source, Vector3 target, Vector3 targetVelocity)
    {
        float speed = targetVelocity.Length();
        // A standing target is met where he is; this also keeps the division by speed below from
        // blowing up.
        if (speed <= 1e-5f) return target;

        var settings = EngineSettings.Current;
        var apart = source.Position - target;
        // The angle is 0 when the target runs straight at the source and 180 when he runs straight
        // away, so a run at the source adds nothing here.
        float away = MathF.Pow(apart.Length(), settings.Angle_Distance_Power) * speed * Geometry.Angle(apart, targetVelocity);
        float lead = MathF.Pow(away, settings.Angle_Power) * settings.Angle_Multi * settings.Angle_PlayerProgress.At(source.PlayerFieldProgress);
        return target + targetVelocity / speed * lead;
    }

    /// <summary>Whether a marker can catch him in time: easier in front of him and on his way to goal.</summary>
    public (bool CanChase, float ReachTime) CanChaseMe(PlayerBase player, float carefulness)
    {
        var apart = player.Position - Position;
        var towards = Geometry.Direction(apart);
        float ahead = Vector3.Dot(Direction, towards), goalwards = Vector3.Dot(Geometry.Direction(TargetGoalNet - Position), towards);
        // The bracket runs from 1.25, for a marker dead ahead on the line to goal, to 3.75 for one
        // directly opposite. At 10 m and a target speed of 5 that gives 3.125 or 9.375, to be
        // compared with carefulness.
        float time = apart.Length() * 0.3f * (2.5f - ahead - 0.25f * goalwards) / (1 + 0.04f * player.TargetMoveSpeed);
        return (time < carefulness, time);
    }

    /// <summary>Fills the list with those who meet the target first; the rest of the picks stay empty.</summary>
    public static void BestOptionsToTargetPlayer(PlayerBase target, PlayerBase[] players, float ballProgress, int howManyPlayersToPick, PlayerBase?[] outputList, bool considerOffside)
    {
        var settings = EngineSettings.Current;
        float furthest = settings.BestOptionToTargetMaxDistanceByBallProgressCurve.At(ballProgress);
        Vector3 targetPosition = target.Position, targetVelocity = target.Velocity;
        int count = 0;
        foreach (var player in players)
        {
            if (player == null || !player.PlayerController.IsPhysicsEnabled || considerOffside && player._caughtInOffside) continue;
            float distance = Vector3.Distance(Predicter(player, targetPosition, targetVelocity), player.Position);
            if (player.IsGK) distance += settings.BestOptionToTargetGKAddition;
            // The distance, with the goalkeeper's addition, decides who is eligible, but distance
            // over pace decides the order: 15 m at pace 6 gives 2.5 and goes ahead of 12 m at pace
            // 4, which gives 3.
            if (distance < furthest) Insert(player, distance / player.Pace, ref count);
        }
        Fill(outputList, howManyPlayersToPick, count);
    }

    public static IReadOnlyList<PlayerBase> BestOptionsToTargetPlayer(PlayerBase target, PlayerBase[] players, float ballProgress, int howManyPlayersToPick, bool considerOffside)
    {
        var picked = new PlayerBase?[howManyPlayersToPick];
        BestOptionsToTargetPlayer(target, players, ballProgress, howManyPlayersToPick, picked, considerOffside);
        return [.. picked.OfType<PlayerBase>()];
    }

    /// <summary>Who reaches a point first, however far they are.</summary>
    public static IReadOnlyList<PlayerBase> BestOptionsToTargetPosition(Vector3 position, PlayerBase[] players, int howManyPlayersToPick, bool considerOffside)
    {
        // Measures to the fixed point, without prediction, distance limit or goalkeeper's
        // addition.
        int count = 0;
        foreach (var player in players)
            if (player.PlayerController.IsPhysicsEnabled && !(considerOffside && player._caughtInOffside))
                Insert(player, Vector3.Distance(position, player.Position) / player.Pace, ref count);
        return [.. candidates.AsSpan(0, Math.Min(howManyPlayersToPick, count))];
    }

    /// <summary>
    /// A product used for ranking only, so the times made from it are not seconds.
    /// </summary>
    float Pace => MatchPlayer.GetAcceleration * MatchPlayer.GetTopSpeed;

    static void Insert(PlayerBase player, float time, ref int count)
    {
        int i = count++;
        // Shifts slower players up one slot until the new one fits: 3 put into 2, 4, 5 lands in
        // the second slot. Equal times keep their order of arrival.
        for (; i > 0 && reachTimes[i - 1] > time; i--) (candidates[i], reachTimes[i]) = (candidates[i - 1], reachTimes[i - 1]);
        (candidates[i], reachTimes[i]) = (player, time);
    }

    static void Fill(PlayerBase?[] outputList, int wanted, int count)
    {
        for (int i = 0; i < wanted; i++) outputList[i] = i < count ? candidates[i] : null;
    }

    /// <summary>Bends a run away from opponents nearby.</summary>
    public void AvoidMarkers(PlayerBase[] targets, ref Vector3 targetPosition, float avoidanceDistance)
    {
        var curve = EngineSettings.Current.AvoidanceCurve;
        var own = Position;
        var push = Vector3.Zero;
        bool isPressed = false;
        foreach (var target in targets)
        {
            if (target.IsGK || !target.PlayerController.IsPhysicsEnabled) continue;
            var away = own - target.Position;
            float distance = away.Length();
            if (distance >= avoidanceDistance) continue;
            isPressed = true;
            // Nearness runs from 0 at the edge to 1 at contact: 1 m away with a 4 m limit reads
            // the curve at 0.75.
            push += Geometry.Direction(away) * curve.At((avoidanceDistance - distance) / avoidanceDistance);
        }
        if (!isPressed) return;

        var way = targetPosition - own;
        float turn = Math.Clamp(Geometry.SignedAngle(way, push, Vector3.UnitY), AVOIDANCE_MIN_ANGLE, AVOIDANCE_MAX_ANGLE);
        // The new target lies 2 m ahead in the bent direction, so the original distance is lost.
        // With no opponent near, the target stays untouched.
        targetPosition = own + 2 * Geometry.Direction(way).Turned(turn);
    }

    /// <summary>Notes the quickest of his markers and tells whether any of them can catch him.</summary>
    public bool CanMyMarkersChaseMe(float carefulness)
    {
        bool isInReach = false;
        float soonest = float.MaxValue;
        chaserTarget = null;
        for (int i = 0; i < Markers.Limit; i++)
        {
            if (Markers[i] is not { } marker || !marker.PlayerController.IsPhysicsEnabled) continue;
            var (canChase, time) = CanChaseMe(marker, carefulness);
            isInReach |= canChase;
            // Noted even when he is too slow to catch him, which is why the loop does not stop at
            // the first marker in reach.
            if (time < soonest) (chaserTarget, soonest) = (marker, time);
        }
        return isInReach;
    }
}
