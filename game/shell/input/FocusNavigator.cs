using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Lets gamepad and keyboard use the screens: directions move the focus to the next button, "Submit" presses it.</summary>
public sealed class FocusNavigator : Component
{
    const float Pushed = 0.5f; // of a stick's way
    const float Ahead = 0.4f; // cosine; what lies farther aside is not meant

    InputListener? _listener;
    bool _isHeld;

    protected override void EachFrame()
    {
        if (_listener?.BoundInput.IsPresent() != true) Listen();
        if (Input.PointerMove != default) Ui.ShowsFocus = false;
    }

    protected override void Disabled()
    {
        _listener?.Clear();
        _listener = null;
    }

    void Listen()
    {
        if (PlayerInput.Of(0) == null) return;
        _listener = new("UI", 0);
        _listener.RegisterAction("Navigate", Navigate);
        _listener.RegisterAction("Submit", Submit);
    }

    bool Navigate(ActionEvent action)
    {
        bool wasHeld = _isHeld;
        _isHeld = action.Direction.Length() >= Pushed;
        if (!_isHeld || wasHeld || Ui.Selected is TextInput) return false;
        Ui.Selected = Next(Vector2.Normalize(action.Direction)) ?? Ui.Selected;
        Ui.ShowsFocus = true;
        return true;
    }

    bool Submit(ActionEvent action)
    {
        if (!action.IsPressed || Ui.Selected is TextInput) return false;
        if (Ui.Selected is Button button && CanBePressed(button)) button.Click();
        else Ui.Selected = Next(default);
        Ui.ShowsFocus = true;
        return true;
    }

    /// <summary>The nearest button that way; the ball, the next thing to press, when nothing has the focus.</summary>
    static Button? Next(Vector2 way)
    {
        var buttons = World.All<Button>().FindAll(CanBePressed);
        if (way == default || Ui.Selected is not Button from || !buttons.Contains(from)) return buttons.Find(button => button.Style is "ball" or "bigBall") ?? buttons.FirstOrDefault();

        var start = MiddleOf(from);
        Button? best = null;
        float least = float.MaxValue;
        foreach (var button in buttons)
        {
            var to = MiddleOf(button) - start;
            float length = to.Length(), straight = length > 0 ? Vector2.Dot(to / length, way) : 0;
            if (straight < Ahead || length / (straight * straight) >= least) continue;
            (best, least) = (button, length / (straight * straight));
        }
        return best;
    }

    /// <summary>It takes input, and no other screen lies on it.</summary>
    static bool CanBePressed(Button button) =>
        button.IsActive && button.Interactive && Ui.TakesInput(button.Object) && Ui.At(MiddleOf(button)).FirstOrDefault() is { } top && top.Object.Above<Button>() == button;

    static Vector2 MiddleOf(UiElement element)
    {
        var rect = element.Rect;
        return rect.ToScreen(rect.ShownSize * (new Vector2(0.5f) - rect.Pivot));
    }
}
