/*
 * Turns edge distances and sizes into the anchors, pivot, size and position of a UiRect. Read
 * stores one value by name and Apply then writes everything stored so far, each axis on its own.
 * UiRect.Wire applies after each value, so Apply must give a sound result from a partial set and
 * again when more arrive.
 */
using System.Globalization;
using System.Numerics;

namespace Turf;

/// <summary>
/// How content places a rectangle: by its distances to the parent's edges, in pixels, as a share ("50%") or both
/// ("50%+12"), and by its size.
/// </summary>
sealed class Distances
{
    public (float Share, float Pixels)? Left, Right, Top, Bottom;
    public float? Width, Height;

    /// <summary>Written onto a copy of a template: what is not written stays as the template has it.</summary>
    public bool ChangesTemplate;

    /// <summary>
    /// An unknown name is ignored, while a malformed number throws.
    /// </summary>
    public void Read(string name, string value)
    {
        switch (name)
        {
            case "left": Left = Distance(value); break;
            case "right": Right = Distance(value); break;
            case "top": Top = Distance(value); break;
            case "bottom": Bottom = Distance(value); break;
            case "width": Width = Number(value); break;
            case "height": Height = Number(value); break;
        }
    }

    public void Apply(UiRect rect)
    {
        Apply(rect, 0, Left, Right, Width);
        // Y runs up, so bottom is the low edge.
        Apply(rect, 1, Bottom, Top, Height);
    }

    void Apply(UiRect rect, int axis, (float Share, float Pixels)? low, (float Share, float Pixels)? high, float? size)
    {
        if (ChangesTemplate)
        {
            bool hasSize = rect.AnchorMin[axis] == rect.AnchorMax[axis];
            if (low == null && high == null)
            {
                if (size == null) return;
                // A lone size keeps a fixed template's anchors and position; a stretched one falls
                // through and is centred.
                if (hasSize)
                {
                    // With one edge written, the template's fixed size is kept, since a missing
                    // size would stretch the rectangle.
                    rect.Size = With(rect.Size, axis, size.Value);
                    return;
                }
            }
            else if ((low == null || high == null) && hasSize && rect.Size[axis] > 0) size ??= rect.Size[axis];
        }

        var (from, to) = (low ?? (0, 0), high ?? (0, 0));
        // Two edges outrank a size. Left 10 and right 30 in a parent 200 wide give position -10
        // and size -40: 160 wide, from 10 to 170.
        if (size == null || (low != null && high != null)) // stretches
            Set(rect, axis, from.Item1, 1 - to.Item1, 0.5f, (from.Item2 - to.Item2) / 2, -from.Item2 - to.Item2);
        else if (low != null) Set(rect, axis, from.Item1, from.Item1, 0, from.Item2, size.Value);
        else if (high != null) Set(rect, axis, 1 - to.Item1, 1 - to.Item1, 1, -to.Item2, size.Value);
        else Set(rect, axis, 0.5f, 0.5f, 0.5f, 0, size.Value);
    }

    static void Set(UiRect rect, int axis, float anchorMin, float anchorMax, float pivot, float position, float size)
    {
        rect.AnchorMin = With(rect.AnchorMin, axis, anchorMin);
        rect.AnchorMax = With(rect.AnchorMax, axis, anchorMax);
        rect.Pivot = With(rect.Pivot, axis, pivot);
        rect.Size = With(rect.Size, axis, size);
        rect.AnchoredPosition = With(rect.AnchoredPosition, axis, position);
    }

    static Vector2 With(Vector2 v, int axis, float value) => axis == 0 ? v with { X = value } : v with { Y = value };

    static (float, float) Distance(string value)
    {
        int percent = value.IndexOf('%');
        if (percent < 0) return (0, Number(value));
        // "50%+12" gives (0.5, 12); the sign stays with the pixels, so "50%-12" works too.
        return (Number(value[..percent]) / 100, percent == value.Length - 1 ? 0 : Number(value[(percent + 1)..]));
    }

    static float Number(string value) => float.Parse(value, CultureInfo.InvariantCulture);
}
