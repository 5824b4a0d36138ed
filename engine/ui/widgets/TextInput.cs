/*
 * Edits a single line of text at a caret while Ui.Selected is this field. In each frame EachFrame
 * reads the keys and passes them to Insert, Erase or Move; the first two end in Edit, which raises
 * Edited, while the Text setter does not. Paint scrolls the text so that the caret stays in view
 * and leaves the distance in _shift, which PointerDown needs to turn a press into a caret place.
 */
using SkiaSharp;

namespace Turf;

/// <summary>A field to write in. Writing the text from code tells nobody.</summary>
public class TextInput : UiElement, ITakesDown, ITakesSelection
{
    const float Pad = 24, RepeatAfter = 0.4f, RepeatEvery = 0.035f;

    string _text = "", _placeholder = "", _title = "", _fault = "", _icon = "";
    bool _isPassword, _interactive = true;
    /// <summary>
    /// Places in _text in UTF-16 units, from 0 to its length. When they are equal nothing is
    /// selected; the caret is the end that moves.
    /// </summary>
    int _caret, _anchor; // the selection lies between them
    /// <summary>
    /// _shift is how far the text is scrolled to the left, in pixels. _blink counts seconds, and
    /// setting it to 0 makes the caret visible at once.
    /// </summary>
    float _shift, _untilRepeat, _blink;
    Key _repeating;

    [Authored]
    public string Text
    {
        get => _text;
        set
        {
            Change(ref _text, value ?? "");
            // The old places could lie beyond the end of a shorter text, so both go to the new
            // end.
            _caret = _anchor = _text.Length;
        }
    }

    /// <summary>Shown while the field is empty.</summary>
    [Authored] public string Placeholder { get => _placeholder; set => Change(ref _placeholder, value ?? ""); }

    /// <summary>The field's name, above it.</summary>
    [Authored] public string Title { get => _title; set => Change(ref _title, value ?? ""); }

    /// <summary>What is wrong with the text, in red below; empty when nothing is.</summary>
    [Authored] public string Fault { get => _fault; set => Change(ref _fault, value ?? ""); }
    [Authored] public string Icon { get => _icon; set => Change(ref _icon, value ?? ""); }
    [Authored] public bool IsPassword { get => _isPassword; set => Change(ref _isPassword, value); }
    [Authored] public bool Interactive { get => _interactive; set => Change(ref _interactive, value); }

    /// <summary>In UTF-16 units; 0 has no limit.</summary>
    public int MaxLength;

    public SceneEvent<string> Selected { get; } = new();
    public SceneEvent<string> Edited { get; } = new();
    public SceneEvent<string> EditEnded { get; } = new();

    /// <summary>Enter was pressed while writing.</summary>
    public SceneEvent<string> Submitted { get; } = new();

    public bool IsFocused => Ui.Selected == this;

    public void Focus() => Ui.Selected = this;

    protected override string DefaultStyle => "field";

    void ITakesSelection.SelectionChanged(bool isSelected)
    {
        (isSelected ? Selected : EditEnded).Raise(_text);
        _blink = 0;
    }

    void ITakesDown.PointerDown(PointerEvent e)
    {
        if (!_interactive) return;
        Rect.FromScreen(e.Position, out var own);
        float x = own.X + Rect.ShownSize.X * Rect.Pivot.X - Pad + _shift;
        // Steps over characters until the next one's right edge, less 6 pixels, is no longer left
        // of the press. With characters 20 wide, x = 30 puts the caret after the first and x = 35
        // after the second. Step reads _caret, so the loop has to move the field itself.
        _caret = _anchor = 0;
        while (_caret < _text.Length && Lettering.Width(Seen[..(_caret + Step(1))], Look.Type) - 6 < x) _caret += Step(1);
        _anchor = _caret;
        Repaint();
    }

    /// <summary>A field that nobody sees must not keep the keys.</summary>
    protected override void Disabled()
    {
        if (IsFocused) Ui.Selected = null;
    }

    protected override void EachFrame()
    {
        if (!IsFocused || !_interactive || !Ui.TakesInput(Object)) return;
        // The caret is visible for the first 0.6 of each second; a repaint is asked for when that
        // changes, not in every frame.
        bool isShown = _blink % 1 < 0.6f;
        _blink += Clock.RealFrameTime;
        if (isShown != _blink % 1 < 0.6f) Repaint();

        if (Input.Typed != "") Insert(Input.Typed); // some layouts type signs with what counts as Control and Alt
        else if (IsControlHeld) Shortcuts();
        if (Repeats(Key.Backspace)) Erase(-1);
        if (Repeats(Key.Delete)) Erase(1);
        if (Repeats(Key.Left)) Move(_caret - Step(-1));
        if (Repeats(Key.Right)) Move(_caret + Step(1));
        if (Input.Down(Key.Home)) Move(0);
        if (Input.Down(Key.End)) Move(_text.Length);
        if (Input.Down(Key.Enter) || Input.Down(Key.NumpadEnter))
        {
            Submitted.Raise(_text);
            // A listener of Submitted may have moved the focus to another field, which must keep
            // it.
            if (IsFocused) Ui.Selected = null;
        }
        else if (Input.Down(Key.Escape)) Ui.Selected = null;
    }

    static bool IsControlHeld => Input.Held(Key.LeftControl) || Input.Held(Key.RightControl);

    void Shortcuts()
    {
        var (from, to) = Selection;
        if (Input.Down(Key.A)) (_anchor, _caret) = (0, _text.Length);
        if (Input.Down(Key.C) && !_isPassword) Ui.WriteClipboard?.Invoke(_text[from..to]);
        if (Input.Down(Key.X) && !_isPassword && to > from)
        {
            Ui.WriteClipboard?.Invoke(_text[from..to]);
            // Inserting nothing removes the selection and still raises Edited.
            Insert("");
        }
        if (Input.Down(Key.V) && Ui.ReadClipboard?.Invoke() is { } pasted) Insert(pasted);
        Repaint();
    }

    (int From, int To) Selection => (Math.Min(_caret, _anchor), Math.Max(_caret, _anchor));

    /// <summary>In place of the selection, as far as there is room.</summary>
    void Insert(string typed)
    {
        // Control characters go, line breaks and tabs among them, so pasted lines become one.
        typed = string.Concat(typed.Where(static c => !char.IsControl(c)));
        var (from, to) = Selection;
        // The selection is about to be replaced, so its length counts as room: a limit of 10, a
        // text of 9 and 3 selected leave 4.
        int room = MaxLength > 0 ? Math.Max(0, MaxLength - _text.Length + to - from) : int.MaxValue;
        // A cut must not split a surrogate pair. If room is 3 and the third unit is the first half
        // of a pair, only 2 units are kept.
        if (typed.Length > room) typed = typed[..(room > 0 && char.IsHighSurrogate(typed[room - 1]) ? room - 1 : room)];
        if (typed == "" && from == to) return;
        Edit(_text[..from] + typed + _text[to..], from + typed.Length);
    }

    void Erase(int way)
    {
        var (from, to) = Selection;
        // Without a selection the character beside the caret goes. At either end of the text Step
        // gives 0, the range stays empty and nothing is raised.
        if (from == to) (from, to) = way < 0 ? (from - Step(-1), to) : (from, to + Step(1));
        if (from < to) Edit(_text[..from] + _text[to..], from);
    }

    /// <summary>
    /// Raises the event last, when text and caret agree, so a listener may write Text and its value
    /// stays.
    /// </summary>
    void Edit(string text, int caret)
    {
        _text = text;
        _caret = _anchor = caret;
        _blink = 0;
        Repaint();
        Edited.Raise(_text);
    }

    /// <summary>
    /// With Shift held the anchor stays behind, which starts or extends a selection; otherwise it
    /// comes along and the selection ends.
    /// </summary>
    void Move(int caret)
    {
        _caret = Math.Clamp(caret, 0, _text.Length);
        if (!Input.Held(Key.LeftShift) && !Input.Held(Key.RightShift)) _anchor = _caret;
        _blink = 0;
        Repaint();
    }

    /// <summary>Units to the next character; two for those outside the first plane.</summary>
    int Step(int way)
    {
        // Going back, the unit before the caret decides. The result is a positive count in both
        // directions, so callers subtract it to go left.
        int next = way < 0 ? _caret - 1 : _caret;
        if (next < 0 || next >= _text.Length) return 0;
        return char.IsSurrogate(_text[next]) ? 2 : 1;
    }

    /// <summary>
    /// True in the frame of the press, again after RepeatAfter, then about every RepeatEvery while
    /// the key is held. The keys share one timer, so a newly pressed key takes the repeating over
    /// from the one before.
    /// </summary>
    bool Repeats(Key key)
    {
        if (Input.Down(key))
        {
            (_repeating, _untilRepeat) = (key, RepeatAfter);
            return true;
        }
        if (_repeating != key || !Input.Held(key)) return false;
        _untilRepeat -= Clock.RealFrameTime;
        if (_untilRepeat > 0) return false;
        // Adding instead of setting carries over the time by which the frame came late, so the
        // pace holds on average.
        _untilRepeat += RepeatEvery;
        return true;
    }

    /// <summary>
    /// One dot for each UTF-16 unit, so places in _text fit this string too.
    /// </summary>
    string Seen => _isPassword ? new('•', _text.Length) : _text;

    /// <summary>
    /// The title and the fault are written outside the box, so the painted area has to reach beyond
    /// it.
    /// </summary>
    protected internal override SKRect Painted(SKRect box) => new(box.Left - 24, box.Top - 48, box.Right + 24, box.Bottom + 48);

    protected internal override void Paint(UiBrush brush)
    {
        bool isWriting = IsFocused;
        var state = (!_interactive || !brush.IsInteractive ? UiState.Disabled : UiState.Normal) | (isWriting ? UiState.Open : UiState.Normal) | (_fault != "" ? UiState.Fault : UiState.Normal);
        var (style, on) = (Look.In(state), brush.On);
        var box = brush.Piece(brush.Box, style);
        var small = UiLook.Type("small");
        if (_title != "") brush.Write(_title, small, on.Soft, box.Left, box.Top - 30);
        if (_fault != "") brush.Write(_fault, small, UiLook.Color("bad"), box.Left, box.Bottom + 24);
        if (_icon != "") brush.Sign(_icon, box.Right - 36, box.MidY, 33, on.Soft);

        var room = new SKRect(box.Left + Pad, box.Top, box.Right - (_icon == "" ? Pad : 66), box.Bottom);
        float caret = Lettering.Width(Seen[..Math.Min(_caret, _text.Length)], style.Type);
        // Scrolls no further than needed to show the caret with 6 pixels to spare. In a room 200
        // wide with the caret at 250, the shift is kept between 56 and 250. Without focus the text
        // is shown from its start.
        _shift = isWriting ? Math.Clamp(_shift, Math.Max(0, caret + 6 - room.Width), caret) : 0;
        brush.Within(new(room.Left - 3, room.Top, room.Right + 6, room.Bottom));
        if (isWriting && _caret != _anchor)
        {
            // Painted before the text, so the letters stand on top of the marking.
            var (from, to) = Selection;
            brush.Fill(new SKRect(room.Left - _shift + Lettering.Width(Seen[..from], style.Type), box.MidY - 21, room.Left - _shift + Lettering.Width(Seen[..to], style.Type), box.MidY + 21), Tone.Mix(on.Well, on.Text, 0.2f));
        }
        if (_text == "") brush.Write(isWriting ? "" : _placeholder, style.Type, on.Soft, room.Left, box.MidY);
        else brush.Write(Seen, style.Type, style.Ink.On(on), room.Left - _shift, box.MidY);
        if (isWriting && _blink % 1 < 0.6f) brush.Fill(new SKRect(room.Left - _shift + caret, box.MidY - 18, room.Left - _shift + caret + 3, box.MidY + 18), on.Text);
        brush.EndWithin();
    }
}
