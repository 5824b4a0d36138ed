using System.Numerics;

namespace Turf;

/// <summary>Something that a clip calls on its way: a public operation of a component on the animator's object.</summary>
public sealed record ClipEvent(float Time, string Operation, string? Text);

/// <summary>A motion with a length: poses of the human figure, or changing values of any object. What it needs is worked out when somebody first looks.</summary>
public sealed class Clip
{
    Lazy<MovePoses>? _poses;
    Lazy<Vector3[]>? _root;

    public string Name { get; init; } = "";
    public float Seconds { get; init; }
    public bool Loops { get; init; }
    public float BlendIn { get; init; } = 0.12f;
    public float BlendOut { get; init; } = 0.25f;

    /// <summary>In time order.</summary>
    public IReadOnlyList<ClipEvent> Events { get; init; } = [];

    internal ValueTrack[] Values = [];

    internal bool HasPoses => _poses != null;
    internal MovePoses Poses => _poses!.Value;

    /// <summary>It carries the whole figure along.</summary>
    internal bool Travels => _root != null;

    /// <summary>The first moment at which the figure meets the ball (a contact, or the event "Start"), and where it sees it then; null where a move has none.</summary>
    public (float Seconds, Vector3 Ball)? FirstContact
    {
        get
        {
            for (int i = 0; i < Events.Count; i++)
                if (Events[i] is { Text: null or "Start" } e && Poses.BallAt(e.Time / Seconds) is { } ball) return (e.Time, ball);
            return null;
        }
    }

    internal static Clip Of(Move move)
    {
        var clip = new Clip
        {
            Name = move.Name,
            Seconds = move.Seconds,
            Loops = move.Loops,
            BlendIn = move.BlendIn,
            BlendOut = move.BlendOut,
            Events = [.. move.Events.OrderBy(e => e.Time).Select(e => new ClipEvent(e.Time, "", e.Text == "" ? null : e.Text))]
        };
        clip._poses = new(() => MoveBaker.Bake(move));
        if (move.Root.Keys.Count > 1) clip._root = new(() => PathOf(move));
        return clip;
    }

    internal Clip Renamed(string name) => Copy(name, Events, _poses, _root);

    /// <summary>The same move with left and right exchanged, in its events as well.</summary>
    internal Clip Mirrored(string name) => Copy(name, [.. Events.Select(e => e with { Text = e.Text == null ? null : OtherSide(e.Text) })],
        new(() => Poses.Mirrored()),
        _root == null ? null : new(() => [.. _root.Value.Select(r => new Vector3(-r.X, -r.Y, r.Z))]));

    Clip Copy(string name, IReadOnlyList<ClipEvent> events, Lazy<MovePoses>? poses, Lazy<Vector3[]>? root) =>
        new() { Name = name, Seconds = Seconds, Loops = Loops, BlendIn = BlendIn, BlendOut = BlendOut, Events = events, _poses = poses, _root = root };

    static string OtherSide(string text) => text
        .Replace("Right", "*").Replace("Left", "Right").Replace("*", "Left")
        .Replace("FootR", "*").Replace("FootL", "FootR").Replace("*", "FootL");

    /// <summary>Where the figure itself is at each step of the move: x, turn in degrees, z.</summary>
    static Vector3[] PathOf(Move move)
    {
        var path = new Vector3[(int)MathF.Ceiling(move.Seconds * 50) + 1];
        for (int i = 0; i < path.Length; i++) path[i] = Moment.RootAt(move, MathF.Min(i / 50f, move.Seconds));
        return path;
    }

    /// <summary>How far the figure itself moves and turns between two moments, as it sees it at the first.</summary>
    internal (Vector3 Way, float Turn) TravelBetween(float from, float to)
    {
        if (!Loops) return Step(MathF.Min(from, Seconds), MathF.Min(to, Seconds));

        float cycle = MathF.Floor(from / Seconds) * Seconds;
        (from, to) = (from - cycle, to - cycle);
        if (to <= Seconds) return Step(from, to);
        var (way, turn) = Step(from, Seconds);
        var (more, turnMore) = Step(0, MathF.Min(to - Seconds, Seconds));
        return (way + more, turn + turnMore);

        (Vector3, float) Step(float a, float b)
        {
            Vector3 start = At(a), end = At(b);
            return (Vector3.Transform((end - start).Flat(), Joints.Turn(0, -start.Y, 0)), end.Y - start.Y);
        }

        Vector3 At(float time)
        {
            var path = _root!.Value;
            float at = Math.Clamp(time * 50, 0, path.Length - 1);
            int i = Math.Min((int)at, path.Length - 2);
            return Vector3.Lerp(path[i], path[i + 1], at - i);
        }
    }

    public override string ToString() => Name;
}
