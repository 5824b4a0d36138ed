/*
 * Finds which colliders overlap a zone and tells the components on both sides. Look tests each
 * watcher against what Solids.Find brings and notes the pairs in Found; Tell delivers them
 * afterwards, so game code runs only when the search is over. Inside keeps the pairs from step to
 * step, which is how an entry is told apart from a stay.
 */
using System.Reflection;

namespace Turf;

/// <summary>Who is inside a zone. Told to both sides, on every step, however they are moved.</summary>
static class Zones
{
    static readonly Dictionary<Type, bool> Watching = [];
    static readonly Dictionary<(Collider, Collider), int> Inside = []; // the step that saw it last
    static readonly List<(Collider, Collider)> Over = [];
    static readonly List<(Collider A, Collider B, bool IsNew)> Found = [];
    static int _step;

    /// <summary>Colliders with somebody who wants to know; the others need no look.</summary>
    public static readonly List<Collider> Watchers = [];

    public static bool IsWatchedBy(SceneObject o)
    {
        foreach (var component in o.ComponentList)
            if (Watches(component.GetType())) return true;
        return false;
    }

    public static bool Watches(Type type)
    {
        if (Watching.TryGetValue(type, out bool known)) return known;
        return Watching[type] = Overrides("InZone") || Overrides("ZoneEntered");

        // An override shows by its declaring type, also when a class between this one and
        // Component made it. Component itself must declare both hooks, or the lookup gives null.
        bool Overrides(string hook) =>
            type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, [typeof(ZoneContact)])!.DeclaringType != typeof(Component);
    }

    public static void Look()
    {
        // Sorting must be up to date before this loop: a stale Solids.Find sorts again and clears
        // Watchers while they are being read.
        foreach (var own in Watchers)
        {
            ref readonly var shape = ref own.Shape;
            Solids.Find(shape.Centre, default, shape.Reach.Length(), LayerMask.All, zones: true, except: own.Body);
            foreach (var other in Solids.Near)
            {
                if (other == own || !own.IsZone && !other.IsZone || own.Body == null && other.Body == null) continue;
                // Two watchers find each other; only the lower number notes the pair, so 3 and 8
                // are told once and keep the same key on each step.
                if (other.WatchesZones && other.Number < own.Number) continue; // has been looked at from the other side
                if (!Solids.MayMeet(own, other) || own.Shape.GapTo(other.Shape, out _) > 0) continue;

                // Whether the pair is new must be asked before the next line enters it.
                Found.Add((own, other, !Inside.ContainsKey((own, other))));
                Inside[(own, other)] = _step;
            }
        }

        // A pair without this step's stamp has parted; once it is dropped, its next meeting counts
        // as an entry again.
        foreach (var (pair, step) in Inside)
            if (step != _step) Over.Add(pair);
        foreach (var pair in Over) Inside.Remove(pair);
        Over.Clear();
        _step++;
    }

    public static void Tell()
    {
        for (int i = 0; i < Found.Count; i++)
        {
            var (a, b, isNew) = Found[i];
            if (!a.IsActive || !b.IsActive) continue;
            Tell(a, new(a, b), isNew);
            Tell(b, new(b, a), isNew);
        }
        Found.Clear();
    }

    static void Tell(Collider own, in ZoneContact zone, bool isNew)
    {
        Tell(own.Object, zone, isNew);
        // When the body sits on the collider's own object, a second call would tell the same
        // components twice.
        if (own.Body is { } body && body.Object != own.Object) Tell(body.Object, zone, isNew);
    }

    static void Tell(SceneObject o, in ZoneContact zone, bool isNew)
    {
        var components = o.ComponentList;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!Watches(component.GetType())) continue;
            try
            {
                // On entry a component gets both calls, the entry first. If that one throws, its
                // second call is skipped, but the other components are still told.
                if (isNew) component.CallZoneEntered(zone);
                component.CallInZone(zone);
            }
            catch (Exception e) { Log.Error($"{component}: its zone call failed", e); }
        }
    }

    public static void Reset()
    {
        Inside.Clear();
        Found.Clear();
    }
}
