/*
 * Flattens a canvas's tree of scene objects into items, clips and bounds, and paints them with a
 * UiBrush. Fill walks the tree with parents before children, handing alpha, interactivity, surface
 * and clip down in an Around, and puts the focus ring last. Items and Bounds share their indices;
 * an item's Clip is an index into Clips, or -1 for none. Paint can run several times after one
 * Fill, once for each area.
 */
using System.Numerics;
using SkiaSharp;

namespace Turf;

/// <summary>One element as it is to be painted. Two equal ones look the same.</summary>
readonly record struct PaintItem(
    UiElement Element, int Version, int Content, SKMatrix Matrix, float Width, float Height,
    float Alpha, bool IsInteractive, Surface Surface, int Clip, bool IsRing)
{
    public SKRect Box => new(0, 0, Width, Height);
}

/// <summary>A rectangle, or a picture's shape, that everything painted inside stays within.</summary>
readonly record struct PaintClip(int Around, SKMatrix Matrix, SKRect Box, float Radius, SKImage? Shape);

/// <summary>What a canvas shows, in the order of painting. The list is kept and refilled each frame.</summary>
sealed class PaintList
{
    public readonly List<PaintItem> Items = [];
    /// <summary>
    /// A clip is added after the one around it, so Around is lower than the clip's own index and
    /// walks outwards come to an end at -1.
    /// </summary>
    public readonly List<PaintClip> Clips = [];
    public readonly List<SKRect> Bounds = []; // of each item on the screen
    readonly SKRoundRect _round = new();
    float _screenHeight;

    public void Fill(Canvas canvas)
    {
        Items.Clear();
        Clips.Clear();
        Bounds.Clear();
        _screenHeight = Screen.Size.Y;
        Add(canvas.Object, new(1, true, UiLook.Ground.Surface("ground"), -1));
        // Added last, so that the ring is painted over everything else on the canvas.
        if (Ui.ShownFocus is { } focused && Canvas.Of(focused.Object) == canvas) AddRing(focused);
    }

    readonly record struct Around(float Alpha, bool IsInteractive, Surface Surface, int Clip);

    void Add(SceneObject o, Around around)
    {
        if (!o.IsOn) return;
        var components = o.ComponentList;
        UiRect? rect = null;
        // Groups and colours are gathered in a pass of their own, so they count for the object's
        // elements wherever they stand among the components.
        for (int i = 0; i < components.Count; i++)
            switch (components[i])
            {
                case UiRect found:
                    rect = found;
                    break;
                case UiGroup { IsEnabled: true } group:
                    // Nested groups multiply: 0.5 inside 0.5 gives 0.25. One that ignores its
                    // parents starts anew with its own values.
                    around = group.IgnoresParents ? around with { Alpha = group.Alpha, IsInteractive = group.Interactive }
                        : around with { Alpha = around.Alpha * group.Alpha, IsInteractive = around.IsInteractive && group.Interactive };
                    break;
                case GroundColors { IsEnabled: true } colors:
                    around = around with { Surface = colors.Ground.Surface(around.Surface.Name) };
                    break;
            }
        // Ends the whole branch, so a group further down that ignores its parents is not reached
        // either.
        if (around.Alpha <= 0) return;

        if (rect != null)
        {
            var size = rect.ShownSize;
            var matrix = MatrixOf(o.Place, rect.Pivot, size);
            var below = around;
            for (int i = 0; i < components.Count; i++)
                switch (components[i])
                {
                    case UiElement { IsEnabled: true } element:
                        // The element gets around and not below: a mask or a surface set on this
                        // object holds for its children only.
                        Add(element, matrix, size, around);
                        if (element.SurfaceBelow is { } surface) below = below with { Surface = around.Surface.Ground.Surface(surface) };
                        break;
                    case Mask { IsEnabled: true } mask:
                        Clips.Add(new(around.Clip, matrix, new(0, 0, size.X, size.Y), mask.Corner, mask.Shape is { } shape ? UiImages.Of(shape) : null));
                        below = below with { Clip = Clips.Count - 1 };
                        break;
                }
            around = below;
        }

        var (children, count) = (o.ChildArray, o.ChildCount);
        for (int i = 0; i < count; i++) Add(children[i], around);
    }

    void Add(UiElement element, in SKMatrix matrix, Vector2 size, in Around around, bool isRing = false)
    {
        var item = new PaintItem(element, element.LookVersion, element.ContentVersion, matrix, size.X, size.Y, around.Alpha, around.IsInteractive, around.Surface, around.Clip, isRing);
        // The ring reaches 15 pixels beyond the box, so 24 leaves it room. Bounds that are too
        // small would leave old pixels behind when the item moves.
        var bounds = matrix.MapRect(isRing ? SKRect.Inflate(item.Box, 24, 24) : element.Painted(item.Box));
        if (around.Clip >= 0)
        {
            // Only the nearest clip narrows the bounds; those further out take effect while
            // painting.
            var clip = Clips[around.Clip];
            var visible = clip.Matrix.MapRect(clip.Box);
            if (!bounds.IntersectsWith(visible)) return; // scrolled away
            bounds = SKRect.Intersect(bounds, visible);
        }
        Items.Add(item);
        Bounds.Add(bounds);
    }

    void AddRing(UiElement element)
    {
        var size = element.Rect.ShownSize;
        var matrix = MatrixOf(element.Place, element.Rect.Pivot, size);
        FocusRing.Slide(element, ref matrix, ref size);
        // The ring has full alpha and no clip, so masks around the focused element do not cut it.
        Add(element, matrix, size, new(1, true, UiLook.Ground.Surface("ground"), -1), isRing: true);
    }

    /// <summary>From the element's pixels (top left corner, y down) to the screen's.</summary>
    SKMatrix MatrixOf(Placement place, Vector2 pivot, Vector2 size)
    {
        // Positions count y upwards and the canvas counts it downwards, hence the turned angle and
        // the screen height. A box of 200 x 100 with its pivot in the middle, at (400, 300) on a
        // screen 1080 high and unscaled, gets its top left corner at (300, 730).
        var (position, rotation, scale) = (place.Position, place.Rotation, place.Scale);
        float cos = 1, sin = 0;
        if (rotation.Z != 0)
        {
            float angle = -2 * MathF.Atan2(rotation.Z, rotation.W);
            (sin, cos) = MathF.SinCos(angle);
        }
        float left = -pivot.X * size.X, top = -(1 - pivot.Y) * size.Y;
        float a = cos * scale.X, b = -sin * scale.Y, c = sin * scale.X, d = cos * scale.Y;
        return new(a, b, position.X + a * left + b * top, c, d, _screenHeight - position.Y + c * left + d * top, 0, 0, 1);
    }

    /// <summary>Everything that touches an area.</summary>
    public void Paint(SKCanvas canvas, UiBrush brush, SKRect? area = null)
    {
        brush.Begin(canvas);
        // Holds the clip now in force, so neighbours in the same clip share it without leaving and
        // entering again.
        int clip = -1, unclipped = canvas.Save();
        var root = canvas.TotalMatrix;
        for (int i = 0; i < Items.Count; i++)
        {
            if (area is { } changed && !Bounds[i].IntersectsWith(changed)) continue;
            var item = Items[i];
            if (item.Clip != clip)
            {
                Leave(canvas, clip, root);
                clip = item.Clip;
                Enter(canvas, clip, root);
            }
            Paint(canvas, brush, item, root);
        }
        // The last clip must be left properly, because a shape is cut out only on leaving.
        Leave(canvas, clip, root);
        canvas.RestoreToCount(unclipped);
    }

    static void Paint(SKCanvas canvas, UiBrush brush, in PaintItem item, in SKMatrix root)
    {
        canvas.SetMatrix(root.PreConcat(item.Matrix));
        (brush.Box, brush.On, brush.Alpha, brush.IsInteractive) = (item.Box, item.Surface, item.Alpha, item.IsInteractive);
        // An element that throws is logged, and the items after it are still painted.
        try
        {
            if (item.IsRing) brush.Ring(item.Box, item.Element.CornerOf(item.Box));
            else item.Element.Paint(brush);
        }
        catch (Exception e)
        {
            Log.Error($"{item.Element}: painting failed", e);
        }
    }

    void Enter(SKCanvas canvas, int index, in SKMatrix root)
    {
        if (index < 0) return;
        var clip = Clips[index];
        // The outer clips go first, each with exactly one save, which Leave undoes with one
        // restore.
        Enter(canvas, clip.Around, root);
        // A shape needs a layer, so that cutting it out later touches only what was painted
        // inside.
        if (clip.Shape != null) canvas.SaveLayer();
        else canvas.Save();
        canvas.SetMatrix(root.PreConcat(clip.Matrix));
        if (clip.Radius <= 0) canvas.ClipRect(clip.Box, antialias: true);
        else
        {
            _round.SetRect(clip.Box, clip.Radius, clip.Radius);
            canvas.ClipRoundRect(_round, antialias: true);
        }
    }

    void Leave(SKCanvas canvas, int index, in SKMatrix root)
    {
        for (; index >= 0; index = Clips[index].Around)
        {
            if (Clips[index].Shape is { } shape)
            {
                // DstIn keeps the layer's pixels in proportion to the shape's alpha. This has to
                // happen before the restore, which merges the layer into what lies below.
                using var cut = new SKPaint { BlendMode = SKBlendMode.DstIn };
                canvas.SetMatrix(root.PreConcat(Clips[index].Matrix));
                canvas.DrawImage(shape, Clips[index].Box, new SKSamplingOptions(SKFilterMode.Linear), cut);
            }
            canvas.Restore();
        }
    }
}
