using System.Numerics;

namespace Turf;

/// <summary>Who touches whom. A touch is told once, when it begins, to both sides.</summary>
static class Touches
{
    static readonly Dictionary<(object, object), int> Lasting = []; // by body, or by collider where there is none; the step that saw it last
    static readonly List<(object, object)> Over = [];
    static readonly List<(Collider A, Collider B, Vector3 Impulse, Vector3 Normal, Vector3 Point)> New = [];
    static int _step;

    /// <param name="impulse">What the first collider's body got.</param>
    /// <param name="normal">Out of the second collider.</param>
    public static void Add(Collider a, Collider b, Vector3 impulse, Vector3 normal, Vector3 point)
    {
        var pair = Pair(a, b);
        if (!Lasting.ContainsKey(pair)) New.Add((a, b, impulse, normal, point));
        Lasting[pair] = _step;
    }

    /// <summary>Goes on with a touch, but begins none.</summary>
    public static void Keep(Collider a, Collider b)
    {
        var pair = Pair(a, b);
        if (Lasting.ContainsKey(pair)) Lasting[pair] = _step;
    }

    static (object, object) Pair(Collider a, Collider b)
    {
        object one = a.Body ?? (object)a, other = b.Body ?? (object)b;
        return Lasting.ContainsKey((other, one)) ? (other, one) : (one, other);
    }

    public static void Tell()
    {
        foreach (var (pair, step) in Lasting)
            if (step != _step) Over.Add(pair);
        foreach (var pair in Over) Lasting.Remove(pair);
        Over.Clear();
        _step++;

        for (int i = 0; i < New.Count; i++)
        {
            var (a, b, impulse, normal, point) = New[i];
            if (!a.IsActive || !b.IsActive) continue; // an earlier touch has switched it off
            Tell(a, new(a, b, Root(b), impulse, normal, point));
            Tell(b, new(b, a, Root(a), -impulse, -normal, point));
        }
        New.Clear();
    }

    static SceneObject Root(Collider collider)
    {
        var at = collider.Object;
        while (at.Parent != null) at = at.Parent;
        return at;
    }

    static void Tell(Collider own, in Contact contact)
    {
        Tell(own.Object, contact);
        if (own.Body is { } body && body.Object != own.Object) Tell(body.Object, contact);
    }

    static void Tell(SceneObject o, in Contact contact)
    {
        var components = o.ComponentList;
        for (int i = 0; i < components.Count; i++)
        {
            try { components[i].CallTouched(contact); }
            catch (Exception e) { Log.Error($"{components[i]}: Touched failed", e); }
        }
    }

    public static void Reset()
    {
        Lasting.Clear();
        New.Clear();
    }
}
