/*
 * Keeps the register of colliders and bodies and answers which of them lie near a path or a shape.
 * Join, Leave and TreeChanged only mark the grouping as stale; the next Find sorts the colliders
 * into fixed ones, those of a body and its limbs, and refills Zones.Watchers on the way. Find and
 * FindFixed write into the shared Near, so a caller must be done with it before the next search.
 * FindFixed compares with what MeasureFixed noted from the last Sort.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Turf;

/// <summary>All colliders and bodies that are on, sorted so that a step or a query looks only at what is near.</summary>
static class Solids
{
    /// <summary>How far a limb can be from its body's place: a leaping keeper with his arms up. Until something is that near, nobody asks the bones.</summary>
    const float LimbReach = 2.9f;

    static readonly List<Collider> All = [];
    static readonly List<Collider> Fixed = []; // without a body
    static readonly List<(Vector3 Centre, Vector3 Reach, Collider Collider)> FixedReach = [];
    static readonly HashSet<(int, int)> IgnoredPairs = [];
    static readonly uint[] IgnoredLayers = new uint[32];
    static bool _isSorted;
    static int _sortedTree;

    public static readonly List<RigidBody> Bodies = [];

    /// <summary>Changes whenever a collider's body may have changed.</summary>
    public static int TreeVersion { get; private set; }

    /// <summary>What the last <see cref="Find"/> found.</summary>
    public static readonly List<Collider> Near = [];

    public static void TreeChanged() => TreeVersion++;

    public static void Join(Collider collider)
    {
        All.Add(collider);
        _isSorted = false;
    }

    public static void Leave(Collider collider)
    {
        All.Remove(collider);
        _isSorted = false;
    }

    public static void Join(RigidBody body)
    {
        Bodies.Add(body);
        TreeChanged();
    }

    public static void Leave(RigidBody body)
    {
        Bodies.Remove(body);
        TreeChanged();
    }

    public static void Ignore(Collider a, Collider b, bool ignore)
    {
        if (ignore) IgnoredPairs.Add(Pair(a, b));
        else IgnoredPairs.Remove(Pair(a, b));
    }

    public static void IgnoreLayers(int a, int b, bool ignore)
    {
        if (ignore)
        {
            // Both entries change, so MayMeet may ask from either side: for layers 3 and 5, entry
            // 3 gets bit 5 and entry 5 gets bit 3.
            IgnoredLayers[a] |= 1u << b;
            IgnoredLayers[b] |= 1u << a;
        }
        else
        {
            IgnoredLayers[a] &= ~(1u << b);
            IgnoredLayers[b] &= ~(1u << a);
        }
    }

    public static void ForgetIgnored(Collider gone)
    {
        if (IgnoredPairs.Count > 0) IgnoredPairs.RemoveWhere(pair => pair.Item1 == gone.Number || pair.Item2 == gone.Number);
    }

    public static bool MayMeet(Collider a, Collider b) =>
        (IgnoredLayers[a.Object.Layer] >> b.Object.Layer & 1) == 0 && (IgnoredPairs.Count == 0 || !IgnoredPairs.Contains(Pair(a, b)));

    /// <summary>
    /// The smaller number goes first, so 7 with 4 and 4 with 7 both give (4, 7) and one entry
    /// serves both orders.
    /// </summary>
    static (int, int) Pair(Collider a, Collider b) => a.Number < b.Number ? (a.Number, b.Number) : (b.Number, a.Number);

    /// <summary>Every collider to its body. Limbs that an animator moves are kept apart from the rest.</summary>
    public static void Sort()
    {
        // Two things make the groups stale: a collider that came or went, and a tree version other
        // than the one sorted last.
        if (_isSorted && _sortedTree == TreeVersion) return;
        _isSorted = true;
        _sortedTree = TreeVersion;
        Fixed.Clear();
        foreach (var body in Bodies)
        {
            body.Colliders.Clear();
            body.Limbs.Clear();
        }
        Zones.Watchers.Clear();
        foreach (var collider in All)
        {
            var body = collider.Body;
            // A collider whose body is switched off counts as fixed, just like one without a body.
            if (body is not { IsActive: true }) Fixed.Add(collider);
            else if (IsLimb(collider, body)) body.Limbs.Add(collider);
            else body.Colliders.Add(collider);

            // Zones.Tell calls the collider's own object and its body's, so a watching component
            // on either is enough.
            collider.WatchesZones = Zones.IsWatchedBy(collider.Object) || body != null && body.Object != collider.Object && Zones.IsWatchedBy(body.Object);
            if (collider.WatchesZones) Zones.Watchers.Add(collider);
        }
    }

    static bool IsLimb(Collider collider, RigidBody body)
    {
        for (var at = collider.Object; at != null && at != body.Object; at = at.Parent)
            if (at.Place.Pose != null) return true;
        return false;
    }

    /// <summary>Collects the colliders that a ball of this radius may touch on its way.</summary>
    public static void Find(Vector3 from, Vector3 way, float radius, LayerMask layers, bool zones, RigidBody? except = null)
    {
        Sort();
        Near.Clear();
        // The box holds the whole way with the ball around it, whichever direction it takes: from
        // x 0 along 3 with radius 0.5 it spans -0.5 to 3.5.
        Vector3 reach = new(radius), low = Vector3.Min(from, from + way) - reach, high = Vector3.Max(from, from + way) + reach;
        AddNear(Fixed, low, high, layers, zones);
        foreach (var body in Bodies)
        {
            if (body == except) continue;
            AddNear(body.Colliders, low, high, layers, zones);
            // The body's distance from the way decides first, so limb shapes are read only when it
            // is small: with radius 0.5, under 3.4 m.
            if (body.Limbs.Count > 0 && IsWithin(LimbReach + radius, body.Place.Position, from, way)) AddNear(body.Limbs, low, high, layers, zones);
        }
    }

    /// <summary>Once a step: where solid colliders without a body reach, for <see cref="FindFixed"/>.</summary>
    public static void MeasureFixed()
    {
        FixedReach.Clear();
        foreach (var collider in Fixed)
        {
            if (collider.IsZone) continue;
            ref readonly var shape = ref collider.Shape;
            FixedReach.Add((shape.Centre, shape.Reach, collider));
        }
    }

    public static void FindFixed(in Shape near)
    {
        Near.Clear();
        foreach (ref readonly var other in CollectionsMarshal.AsSpan(FixedReach))
        {
            // Zero or less on each axis means that the boxes touch or overlap: centres 2 apart
            // with reaches 1.5 and 0.6 give -0.1. Layers and ignored pairs are left to the caller.
            var apart = Vector3.Abs(other.Centre - near.Centre) - other.Reach - near.Reach;
            if (apart is { X: <= 0, Y: <= 0, Z: <= 0 }) Near.Add(other.Collider);
        }
    }

    static void AddNear(List<Collider> colliders, Vector3 low, Vector3 high, LayerMask layers, bool zones)
    {
        foreach (var collider in colliders)
        {
            if (collider.IsZone && !zones || !layers.Has(collider.Object.Layer)) continue;
            ref readonly var shape = ref collider.Shape;
            Vector3 half = shape.Reach, from = shape.Centre - half, to = shape.Centre + half;
            if (from.X <= high.X && from.Y <= high.Y && from.Z <= high.Z && to.X >= low.X && to.Y >= low.Y && to.Z >= low.Z) Near.Add(collider);
        }
    }

    static bool IsWithin(float distance, Vector3 point, Vector3 from, Vector3 way)
    {
        // Finds the nearest point of the way, kept between its ends: 6 m ahead on a way of 4 m
        // gives 24 / 16, cut to 1. Without a way the share is 0, as there is nothing to divide by.
        float length = way.LengthSquared(), share = length == 0 ? 0 : Math.Clamp(Vector3.Dot(point - from, way) / length, 0, 1);
        return Vector3.DistanceSquared(point, from + way * share) < distance * distance;
    }

    /// <summary>
    /// Only the rules of who ignores whom go; colliders and bodies stay until they leave.
    /// </summary>
    public static void Reset()
    {
        IgnoredPairs.Clear();
        Array.Clear(IgnoredLayers);
    }
}
