/*
 * Lines up items along one axis, which RowGroup and ColumnGroup choose, and aligns or stretches
 * them across the other. Measure adds sizes up along the line and takes the largest across it,
 * then reports them to the base class. Arrange works from the size the rectangle really got, so it
 * computes the wanted sizes again and shares out the difference.
 */
namespace Turf;

public enum Align { Start, Middle, End }

/// <summary>
/// Items one after another. Across the line they take the whole room unless they have a size of their own.
/// </summary>
public abstract class LineGroup(Axis along) : LayoutGroup
{
    public float Spacing;

    /// <summary>Where the items stand when there is room left: along the line, and across it.</summary>
    public Align Align = Align.Start, Across = Align.Start;

    protected override void Measure(Axis axis)
    {
        float minimum = 0, preferred = 0, flexible = 0;
        for (int i = 0; i < Items.Count; i++)
        {
            var item = Items[i];
            float least = Least(item, axis), wanted = MathF.Max(least, Wanted(item, axis));
            if (axis == along)
            {
                minimum += least;
                preferred += wanted;
                flexible += Grows(item, axis);
            }
            else (minimum, preferred) = (MathF.Max(minimum, least), MathF.Max(preferred, wanted));
        }
        // Gaps count along the line only, one fewer than the items; an empty group reports just
        // its padding.
        float fixedPart = Around(axis) + (axis == along ? Spacing * Math.Max(0, Items.Count - 1) : 0);
        Report(axis, minimum + fixedPart, preferred + fixedPart, flexible);
    }

    protected override void Arrange(Axis axis)
    {
        float room = Rect.ShownSize[(int)axis] - Around(axis);
        if (axis == along) ArrangeAlong(axis, room);
        else
            for (int i = 0; i < Items.Count; i++)
            {
                var item = Items[i];
                // An item that fills the room leaves nothing to shift, so Across moves only those
                // with a size of their own.
                float size = HasOwnSize(item, axis) ? Wanted(item, axis) : room;
                Put(item, axis, Start(axis) + (room - size) * Share(Across), size);
            }
    }

    void ArrangeAlong(Axis axis, float room)
    {
        float wanted = Spacing * Math.Max(0, Items.Count - 1), growing = 0;
        for (int i = 0; i < Items.Count; i++)
        {
            var item = Items[i];
            wanted += MathF.Max(Least(item, axis), Wanted(item, axis));
            growing += Grows(item, axis);
        }

        // Growing items use up the difference, so Align matters only when none grows. When the
        // items want more than the room, left is negative.
        float left = room - wanted, at = Start(axis) + (growing > 0 ? 0 : left * Share(Align));
        for (int i = 0; i < Items.Count; i++)
        {
            var item = Items[i];
            float size = MathF.Max(Least(item, axis), Wanted(item, axis));
            // Room 500, spacing 10 and two items of 100 that grow by 1 and 3: left is 290, so they
            // become 172.5 and 317.5. A negative left shrinks growing items the same way, but not
            // below their least size.
            if (growing > 0) size = MathF.Max(Least(item, axis), size + left * Grows(item, axis) / growing);
            Put(item, axis, at, size);
            at += size + Spacing;
        }
    }

    static float Share(Align align) => align switch { Align.Start => 0, Align.Middle => 0.5f, _ => 1 };
}

/// <summary>Items from left to right.</summary>
public sealed class RowGroup() : LineGroup(Axis.X);

/// <summary>Items from top to bottom.</summary>
public sealed class ColumnGroup() : LineGroup(Axis.Y);
