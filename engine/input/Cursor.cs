using System.Numerics;

namespace Turf;

/// <summary>The pointer's picture; the system's own without one.</summary>
public static class Cursor
{
    public static Texture? Picture { get; private set; }

    /// <summary>The pixel that points, from the picture's top left corner.</summary>
    public static Vector2 HotSpot { get; private set; }

    public static void Set(Texture? picture, Vector2 hotSpot = default) => (Picture, HotSpot) = (picture, hotSpot);
}
