/*
 * Places items in equal cells, filling one row before the next. UiLayout finishes X before it
 * measures Y, and the row count relies on that, because the column count may come from the width
 * just arranged.
 */
using System.Numerics;

namespace Turf;

/// <summary>Cells of one size, row by row.</summary>
public sealed class GridGroup : LayoutGroup
{
    public Vector2 Cell = new(100), Spacing;

    /// <summary>0: as many as fit.</summary>
    public int Columns;

    /// <summary>Rows begin at the right edge.</summary>
    public bool FromRight;

    protected override void Measure(Axis axis)
    {
        if (axis == Axis.X)
        {
            int across = Columns > 0 ? Columns : Math.Max(1, Items.Count);
            Report(axis, Around(axis) + Cell.X, Around(axis) + Length(across, Cell.X, Spacing.X));
            return;
        }
        // Division rounded up: 7 items in 3 columns give 9 / 3 = 3 rows.
        int rows = (Items.Count + ColumnsNow - 1) / ColumnsNow;
        float height = Around(axis) + Length(rows, Cell.Y, Spacing.Y);
        Report(axis, height, height);
    }

    protected override void Arrange(Axis axis)
    {
        int columns = ColumnsNow;
        for (int i = 0; i < Items.Count; i++)
        {
            int place = axis == Axis.X ? i % columns : i / columns;
            float start = Start(axis) + place * (Cell[(int)axis] + Spacing[(int)axis]);
            if (FromRight && axis == Axis.X) start = Rect.ShownSize.X - start - Cell.X;
            Put(Items[i], axis, start, Cell[(int)axis]);
        }
    }

    /// <summary>
    /// One spacing is added because the last cell has no gap after it: width 320, cells of 100 and
    /// spacing 10 give 330.01 / 110, so 3 columns. The 0.01 keeps rounding from losing a column
    /// that fits exactly.
    /// </summary>
    int ColumnsNow => Columns > 0 ? Columns : Math.Max(1, (int)((Rect.ShownSize.X - Around(Axis.X) + Spacing.X + 0.01f) / (Cell.X + Spacing.X)));

    static float Length(int count, float size, float spacing) => count * size + Math.Max(0, count - 1) * spacing;
}
