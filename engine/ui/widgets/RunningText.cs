using SkiaSharp;

namespace Turf;

/// <summary>Messages that run through a narrow board, like those around the pitch. Rich text; new ones join at the end.</summary>
public sealed class RunningText : UiElement
{
    /// <summary>Design pixels a second.</summary>
    public float Speed = 90;
    public float Gap = 54;

    readonly List<(string Text, TextBlock Block)> _messages = [];
    float _shift;

    /// <summary>Times round: 0 runs for ever.</summary>
    public int Rounds;

    public bool IsEmpty => _messages.Count == 0;

    /// <summary>The first message to show, for content.</summary>
    [Authored]
    public string Text
    {
        get => _messages.Count > 0 ? _messages[0].Text : "";
        set
        {
            Clear();
            if (value != "") Add(value);
            _shift = 0;
        }
    }

    /// <param name="isLiteral">Typed by a user: tags are shown as written.</param>
    public void Add(string message, bool isLiteral = false)
    {
        if (IsEmpty && Object != null) _shift = -Rect.ShownSize.X; // comes in from the right
        _messages.Add((message, new(message, isLiteral, Look.Type)));
        Repaint();
    }

    public void Clear()
    {
        _messages.Clear();
        Repaint();
    }

    protected override string DefaultStyle => "text";

    protected override void EachFrame()
    {
        if (IsEmpty || Speed == 0) return;
        _shift += Speed * Clock.RealFrameTime;
        float first = _messages[0].Block.Width + Gap;
        if (_shift >= first)
        {
            // Gone on the left: to the end of the line, or away.
            var message = _messages[0];
            _messages.RemoveAt(0);
            _shift -= first;
            if (Rounds == 0) _messages.Add(message);
        }
        Repaint();
    }

    protected internal override SKRect Painted(SKRect box) => box;

    protected internal override void Paint(UiBrush brush)
    {
        var box = brush.Box;
        var ink = Ink(brush, Look);
        brush.Within(box);
        float x = box.Left - _shift;
        foreach (var (_, block) in _messages)
        {
            if (x > box.Right) break;
            foreach (var placed in block.Lines[0])
                brush.Write(placed.Run.Text, placed.Type, placed.Run.Color?.ToSkia() ?? (placed.Run.IsBold ? brush.On.Text : ink), x + placed.X, box.MidY);
            x += block.Width + Gap;
        }
        brush.EndWithin();
    }
}
