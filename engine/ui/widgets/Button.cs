namespace Turf;

/// <summary>Something to press. Clicks wired by content and those added by code are kept apart.</summary>
public class Button : Plate, ITakesClick
{
    bool _interactive = true;

    [Authored] public bool Interactive { get => _interactive; set => Change(ref _interactive, value); }

    /// <summary>Tints the picture on the same object; white leaves it alone.</summary>
    public StateColors Colors = new();

    public SceneEvent Clicked { get; } = new();

    /// <summary>As if the user had pressed it.</summary>
    public void Click()
    {
        if (!_interactive || !Ui.TakesInput(Object)) return;
        Ui.Sound(Look.Sound);
        Clicked.Raise();
    }

    void ITakesClick.Clicked(PointerEvent e) => PointerClicked(e);

    /// <summary>A subclass may run this and add its own.</summary>
    protected virtual void PointerClicked(PointerEvent e)
    {
        if (e.Button == 0) Click();
    }

    protected override bool IsRefused => !_interactive;

    /// <summary>For a sign that lies on it; fading it when refused is left to its own colour.</summary>
    internal Tone InkNow => Look.In(StateNow(takesInput: true) & ~UiState.Disabled).Ink;

    internal Color TintNow => !_interactive ? Colors.Disabled
        : UiPointer.IsPressed(Object) ? Colors.Pressed
        : UiPointer.IsOver(Object) ? Colors.Hover
        : Ui.Selected == this ? Colors.Selected : Colors.Normal;
}

/// <summary>One colour for each state of a button.</summary>
public sealed class StateColors
{
    public Color Normal = Color.White, Hover = Color.White, Pressed = Color.White, Selected = Color.White, Disabled = Color.White;
}
