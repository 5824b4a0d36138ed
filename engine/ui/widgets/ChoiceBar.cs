/*
 * Lets the user pick one entry of a list, with Value as its index. ChoiceControl holds the entries
 * and limits the index to them; ChoiceBar shows them side by side, Stepper one at a time. A click
 * is turned from a screen position into a new Value, and the setter in Control then calls Shown
 * and raises Changed if the index differs. In ChoiceBar, painting and hit testing both take cell
 * widths from WidthOf, so that a click lands on the cell that is seen.
 */
using SkiaSharp;

namespace Turf;

/// <summary>A value that is the place of an option in a list.</summary>
public abstract class ChoiceControl : Control<int>
{
    public List<string> Options = [];

    /// <summary>The option chosen; empty without one.</summary>
    public string Caption => Value >= 0 && Value < Options.Count ? Options[Value] : "";

    /// <summary>
    /// Without options the upper bound is held at 0, as Math.Clamp throws when the maximum is below
    /// the minimum.
    /// </summary>
    protected override int Limit(int value) => Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));

    /// <summary>Chooses the first and tells nobody.</summary>
    public void ClearOptions()
    {
        Options.Clear();
        SetQuietly(0);
    }

    /// <summary>Tells nobody.</summary>
    public void AddOptions(IEnumerable<string> options)
    {
        Options.AddRange(options);
        Repaint();
    }

    /// <summary>Options are changed in place, too.</summary>
    protected internal override int ContentVersion
    {
        get
        {
            // Options is a public list that can change without a call to this class, so its
            // entries are hashed anew, in order, at each read.
            var hash = new HashCode();
            foreach (string option in Options) hash.Add(option);
            return hash.ToHashCode();
        }
    }
}

/// <summary>A few choices next to each other, all in view. Styles: "choice", and "tabs" for those standing on the touchline.</summary>
public sealed class ChoiceBar : ChoiceControl, ITakesClick, ITakesMove, ITakesExit
{
    readonly Glide _chosen = new();
    /// <summary>
    /// The index of the cell under the pointer, -1 for none.
    /// </summary>
    int _hovered = -1;

    protected override string DefaultStyle => "choice";

    protected override void Shown(bool isQuiet)
    {
        base.Shown(isQuiet);
        _chosen.MoveTo(this, Value);
    }

    void ITakesClick.Clicked(PointerEvent e)
    {
        if (e.Button != 0 || !TakesInput || CellAt(e) is not (>= 0 and var cell)) return;
        Ui.Sound(Look.Sound);
        // A click on the cell already chosen plays the sound but raises no Changed, since the
        // setter returns early on an equal value.
        Value = cell;
    }

    void ITakesMove.PointerMoved(PointerEvent e) => Change(ref _hovered, CellAt(e));
    void ITakesExit.Left(PointerEvent e) => Change(ref _hovered, -1);

    public override float Preferred(Axis axis)
    {
        if (axis == Axis.Y) return 72;
        float width = 0;
        // Room 0 makes WidthOf measure the words, for choices as well as for tabs.
        for (int i = 0; i < Options.Count; i++) width += WidthOf(i, 0);
        return width;
    }

    int CellAt(PointerEvent e)
    {
        Rect.FromScreen(e.Position, out var own);
        // Moves x from the pivot to the left edge. With three choices in 300 pixels and the pivot
        // at 0.5, own.X of 20 becomes 170, which is past the first cell's end at 100 and before
        // the second's at 200, so the cell is 1.
        float x = own.X + Rect.ShownSize.X * Rect.Pivot.X, at = 0;
        for (int i = 0; i < Options.Count; i++)
        {
            at += WidthOf(i, Rect.ShownSize.X);
            // A point left of the bar is also below the first cell's end, so it has to be sorted
            // out here.
            if (x < at) return x >= 0 ? i : -1;
        }
        return -1;
    }

    bool IsTabs => Look.Part == "tabs";

    // Tabs are as wide as their words, choices share the room.
    float WidthOf(int option, float room) => IsTabs || room == 0 ? MathF.Round(Lettering.Width(Options[option], Look.Type)) + 66 : room / Options.Count;

    protected internal override void Paint(UiBrush brush)
    {
        if (!IsTabs) brush.Piece(brush.Box, Look);
        var (box, on) = (brush.Box, brush.On);
        if (!IsTabs && Options.Count > 0)
        {
            // the chosen cell glides to its place
            float width = box.Width / Options.Count, left = box.Left + width * _chosen.At(Value);
            // Filled before the words are written, so that they lie on top of it.
            brush.Fill(new SKRect(left + 6, box.Top + 6, left + width - 6, box.Bottom - 6), on.Chosen, 9);
        }
        float x = box.Left;
        for (int i = 0; i < Options.Count; i++)
        {
            float width = WidthOf(i, box.Width);
            if (IsTabs) PaintTab(brush, new(x, box.Bottom - 72, x + width - 6, box.Bottom), i);
            else
            {
                var cell = new SKRect(x + 6, box.Top + 6, x + width - 6, box.Bottom - 6);
                if (i == _hovered && i != Value) brush.Fill(cell, Tone.Mix(on.Well, on.Text, 0.08f), 9);
                brush.Write(Lettering.Fit(Options[i], Look.Type, cell.Width - 6), Look.Type, i == Value ? on.OnChosen : IsRefused ? on.Soft : on.Text, cell.MidX, cell.MidY, TextSide.Middle);
            }
            x += width;
        }
    }

    // The chosen one is one shape with the touchline below it.
    void PaintTab(UiBrush brush, SKRect box, int option)
    {
        var line = UiLook.Color("line");
        if (option == Value)
        {
            brush.Fill(box, line, 12);
            // Squares the lower corners that the fill above has rounded, and goes one pixel past
            // the box to meet the line below.
            brush.Fill(new SKRect(box.Left, box.MidY, box.Right, box.Bottom + 1), line);
        }
        else if (option == _hovered) brush.Fill(new SKRect(box.Left + 6, box.Top + 9, box.Right - 6, box.Bottom - 9), brush.On.Well, 6);
        brush.Write(Options[option], Look.Type, option == Value ? UiLook.Color("ink") : brush.On.Text, box.MidX, box.MidY, TextSide.Middle);
    }
}

/// <summary>Many choices, one in view; the arrows go round.</summary>
public sealed class Stepper : ChoiceControl, ITakesClick
{
    protected override string DefaultStyle => "stepper";

    public void Next() => Value = Options.Count == 0 ? 0 : (Value + 1) % Options.Count;
    /// <summary>
    /// Adding Count - 1 steps back without going below zero: with 4 options, 0 becomes 3 % 4 = 3.
    /// </summary>
    public void Previous() => Value = Options.Count == 0 ? 0 : (Value + Options.Count - 1) % Options.Count;

    void ITakesClick.Clicked(PointerEvent e)
    {
        if (e.Button != 0 || !TakesInput) return;
        Ui.Sound(Look.Sound);
        Rect.FromScreen(e.Position, out var own);
        // Measures from the middle whatever the pivot is: with pivot 0 and width 200, own.X of 80
        // gives -20 and steps back.
        if (own.X + Rect.ShownSize.X * (Rect.Pivot.X - 0.5f) < 0) Previous();
        else Next();
    }

    protected internal override void Paint(UiBrush brush)
    {
        var box = brush.Piece(brush.Box, Look.In(StateNow(brush.IsInteractive)));
        var ink = IsRefused ? brush.On.Soft : brush.On.Text;
        brush.Sign("previous", box.Left + 36, box.MidY, 30, ink);
        brush.Sign("next", box.Right - 36, box.MidY, 30, ink);
        brush.Write(Lettering.Fit(Caption, Look.Type, box.Width - 132), Look.Type, ink, box.MidX, box.MidY, TextSide.Middle);
    }
}
