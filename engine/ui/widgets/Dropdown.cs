/*
 * Shows the chosen entry in a closed box and, while open, a list of the entries to pick from. Open
 * puts a cover object with a DropdownList on the canvas; the list reads options and value from its
 * Owner and keeps only the hovered option and the first visible one. A click anywhere on the cover
 * closes the list, and one on a row then sets the Owner's Value. ListBox places the list for both
 * painting and hit testing.
 */
using System.Numerics;
using SkiaSharp;

namespace Turf;

/// <summary>Many choices in a list that opens below, or above where there is no room.</summary>
public class Dropdown : ChoiceControl, ITakesClick
{
    DropdownList? _list;

    public bool IsOpen => _list.IsPresent();

    protected override string DefaultStyle => "dropdown";

    void ITakesClick.Clicked(PointerEvent e)
    {
        if (e.Button != 0 || !TakesInput) return;
        Ui.Sound(Look.Sound);
        if (IsOpen) Close();
        else Open();
    }

    public void Open()
    {
        if (IsOpen || Options.Count == 0 || Canvas.Of(Object) is not { } canvas) return;

        // A cover over the whole canvas takes the click that closes the list.
        var cover = new SceneObject("DropdownCover", canvas.Object) { Layer = Object.Layer };
        cover.Add<UiRect>(static rect => rect.Put());
        // Owner is set in this callback because Created already reads it to choose the first row.
        _list = cover.Add<DropdownList>(list => list.Owner = this);
        Repaint();
    }

    public void Close()
    {
        _list?.Object.Remove();
        _list = null;
        Repaint();
    }

    /// <summary>
    /// The cover hangs on the canvas and not below this object, so it has to be taken away here.
    /// </summary>
    protected override void Disabled() => Close();

    protected override UiState StateNow(bool takesInput) => base.StateNow(takesInput) | (IsOpen ? UiState.Open : UiState.Normal);

    protected internal override void Paint(UiBrush brush)
    {
        var style = Look.In(StateNow(brush.IsInteractive));
        var box = brush.Piece(brush.Box, style);
        var ink = style.Ink.On(brush.On);
        brush.WriteRich(Caption, style.Type, ink, box.Left + 24, box.MidY, box.Width - 84);
        brush.Sign(IsOpen ? "fold" : "open", box.Right - 36, box.MidY, 27, ink);
    }
}

/// <summary>The open list of a dropdown, over everything else on its canvas.</summary>
sealed class DropdownList : UiElement, ITakesClick, ITakesMove, ITakesWheel
{
    const float Row = 57, Edge = 6;
    const int MostRows = 9;

    public Dropdown Owner = null!;

    int _hovered = -1, _first;

    int Rows => Math.Min(MostRows, Owner.Options.Count);

    /// <summary>
    /// Puts the chosen option near the middle. With 20 options, 9 rows and value 12, the first is
    /// 12 - 4 = 8; value 19 would give 15 and is held at 11, so that the last row is still filled.
    /// </summary>
    protected override void Created() => _first = Math.Clamp(Owner.Value - Rows / 2, 0, Owner.Options.Count - Rows);

    void ITakesClick.Clicked(PointerEvent e)
    {
        int option = OptionAt(e.Position);
        var owner = Owner;
        // The option is found before this, while the list still has its place, and the value is
        // set after it, so those told by Changed find the dropdown closed.
        owner.Close();
        if (option >= 0) owner.Value = option;
    }

    void ITakesMove.PointerMoved(PointerEvent e)
    {
        int option = OptionAt(e.Position);
        if (option == _hovered) return;
        _hovered = option;
        Repaint();
    }

    void ITakesWheel.Wheeled(PointerEvent e)
    {
        // One row for each event, however large the wheel's value; a positive one goes towards the
        // first option.
        _first = Math.Clamp(_first - (int)MathF.Sign(e.Wheel), 0, Owner.Options.Count - Rows);
        Repaint();
    }

    /// <summary>Below the dropdown, in the canvas's pixels from its top left corner.</summary>
    SKRect ListBox()
    {
        var (owner, own) = (Owner.Rect, Rect);
        own.FromScreen(owner.ToScreen(new(-owner.ShownSize.X * owner.Pivot.X, -owner.ShownSize.Y * owner.Pivot.Y)), out var corner);
        var size = own.ShownSize;
        // Corner is the dropdown's lower left, measured upwards from the pivot; bottom is measured
        // down from the canvas's top. With height 1080, pivot 0.5 and corner.Y of -300, it is 540
        // + 300 = 840.
        float left = corner.X + size.X * own.Pivot.X, bottom = size.Y * (1 - own.Pivot.Y) - corner.Y, height = Rows * Row + 2 * Edge;
        // With bottom at 840, three rows take 183 and end at 1032 of 1080, so they go below; nine
        // take 525 and would end at 1374, so they go above.
        float top = bottom + 9 + height <= size.Y ? bottom + 9 : bottom - owner.ShownSize.Y - 9 - height;
        return new(left, top, left + owner.ShownSize.X, top + height);
    }

    int OptionAt(Vector2 screen)
    {
        Rect.FromScreen(screen, out var own);
        var size = Rect.ShownSize;
        var (x, y) = (own.X + size.X * Rect.Pivot.X, size.Y * (1 - Rect.Pivot.Y) - own.Y);
        var box = ListBox();
        int row = (int)((y - box.Top - Edge) / Row);
        // The cast rounds towards zero, so a point just above the first row would also give row 0;
        // the test of y keeps it out.
        return x >= box.Left && x < box.Right && y >= box.Top + Edge && row < Rows ? _first + row : -1;
    }

    protected internal override void Paint(UiBrush brush)
    {
        var (box, on, type) = (ListBox(), brush.On.Ground.Surface("board"), UiLook.Type("label"));
        _first = Math.Min(_first, Owner.Options.Count - Rows); // options may go while the list is open
        brush.Fill(box, on.Fill, 12);
        for (int i = 0; i < Rows; i++)
        {
            int option = _first + i;
            var row = new SKRect(box.Left + Edge, box.Top + Edge + i * Row, box.Right - Edge, box.Top + Edge + (i + 1) * Row);
            if (option == Owner.Value) brush.Fill(row, on.Chosen, 9);
            else if (option == _hovered) brush.Fill(row, on.Well, 9);
            brush.WriteRich(Owner.Options[option], type, option == Owner.Value ? on.OnChosen : on.Text, row.Left + 18, row.MidY, row.Width - 36);
        }
        if (Rows == Owner.Options.Count) return;
        // The bar's length is the visible share of the options. With 9 of 18 it takes half the
        // room, and at the last _first, 9, it ends exactly 12 above the box's bottom.
        float share = (float)Rows / Owner.Options.Count, room = box.Height - 24, at = box.Top + 12 + room * _first / Owner.Options.Count;
        brush.Fill(new SKRect(box.Right - 9, at, box.Right - 3, at + room * share), on.Soft, 3);
    }
}
