/*
 * Turns bindings that share a key into one Vector2 per read. The "composite" prefix that KeyOf
 * writes decides where Add puts a binding: in the single composite slot, where a later one
 * replaces it, or among the plain sources. Read then combines the composite's parts into a
 * direction, or picks the strongest plain source.
 */
using System.Numerics;

namespace Turf;

/// <summary>One control of an action, or a composite of several, with the bindings that lead to it.</summary>
sealed class ActionControl(string key)
{
    const float DeadBelow = 0.125f, FullFrom = 0.925f; // sticks never rest exactly at zero

    readonly List<(InputBinding Binding, DeviceControl Control)> _sources = [];
    readonly List<(InputBinding Binding, DeviceControl Control, Vector2 Way)> _parts = [];

    public Vector2 Last;

    public string Key => key;

    public static string KeyOf(InputBinding binding) => binding.IsComposite || binding.Path is "Dpad" or "2DVector" ? "composite " + binding.Id + binding.Name : DeviceControl.Of(binding.Path).Key;

    public void Add(InputBinding binding)
    {
        if (key.StartsWith("composite", StringComparison.Ordinal)) _composite = binding;
        else _sources.Add((binding, DeviceControl.Of(binding.Path)));
    }

    InputBinding? _composite;

    public Vector2 Read(InputAsset asset, PlayerInput? player, bool hasDeadZone)
    {
        // A composite returns here, so hasDeadZone has no effect on it.
        if (_composite != null) return ReadComposite(asset, player);

        var strongest = Vector2.Zero;
        // Strictly greater, so on a tie the earlier binding wins.
        foreach (var (binding, control) in _sources)
            if (binding.Counts(asset) && control.Read(player) is var value && value.LengthSquared() > strongest.LengthSquared()) strongest = value;
        return hasDeadZone ? OutOfDeadZone(strongest) : strongest;
    }

    /// <summary>Up, down, left and right together, never longer than 1.</summary>
    Vector2 ReadComposite(InputAsset asset, PlayerInput? player)
    {
        // Resolved on the first read that finds parts, then kept: parts added to the binding later
        // go unseen.
        if (_parts.Count == 0)
            foreach (var part in _composite!.Parts) _parts.Add((part, DeviceControl.Of(part.Path), WayOf(part.Name)));

        float up = 0, down = 0, left = 0, right = 0;
        foreach (var (binding, control, way) in _parts)
        {
            if (!binding.Counts(asset)) continue;
            // Length drops the sign; only the part's way gives direction.
            float value = control.Read(player).Length();
            if (way.Y > 0) up = MathF.Max(up, value);
            else if (way.Y < 0) down = MathF.Max(down, value);
            else if (way.X < 0) left = MathF.Max(left, value);
            else right = MathF.Max(right, value);
        }
        // Opposites cancel; up and right at 1 give (1, 1), shortened to about (0.71, 0.71).
        var direction = new Vector2(right - left, up - down);
        return direction.LengthSquared() > 1 ? Vector2.Normalize(direction) : direction;
    }

    static Vector2 WayOf(string part) => part.ToLowerInvariant() switch { "up" => Vector2.UnitY, "down" => -Vector2.UnitY, "left" => -Vector2.UnitX, _ => Vector2.UnitX };

    public static Vector2 OutOfDeadZone(Vector2 stick)
    {
        float length = stick.Length();
        // Rescales so that output starts from 0 at the edge: length 0.525 gives 0.4 / 0.8 = 0.5.
        // The early return also keeps zero length out of the division.
        return length <= DeadBelow ? default : stick / length * MathF.Min(1, (length - DeadBelow) / (FullFrom - DeadBelow));
    }
}
