using System.Numerics;

namespace Turf;

/// <summary>What the whole user interface shares.</summary>
public static class Ui
{
    static UiElement? _selected;
    static bool _showsFocus;

    /// <summary>The one element that a gamepad or the keyboard means; a selected text input takes the keys.</summary>
    public static UiElement? Selected
    {
        get => _selected.IsPresent() ? _selected : null;
        set
        {
            if (_selected == value) return;
            var before = _selected;
            _selected = value;
            if (before.IsPresent())
            {
                before.Repaint();
                (before as ITakesSelection)?.SelectionChanged(false);
            }
            value?.Repaint();
            (value as ITakesSelection)?.SelectionChanged(true);
        }
    }

    /// <summary>The ring around the selected element: while a gamepad steers, or when code asks for it.</summary>
    public static bool ShowsFocus { get => _showsFocus || Input.UsesGamepad; set => _showsFocus = value; }

    internal static UiElement? ShownFocus => ShowsFocus && Selected is { IsActive: true } focused ? focused : null;

    /// <summary>A style's sound ("kick", "stud"), told when its piece is pressed.</summary>
    public static event Action<string>? Sounded;

    /// <summary>Text that other programs share; the window connects it.</summary>
    public static Func<string>? ReadClipboard { get; set; }
    public static Action<string>? WriteClipboard { get; set; }

    /// <summary>All elements under a point, the top one first.</summary>
    public static List<UiElement> At(Vector2 screen)
    {
        var found = new List<UiElement>();
        var canvases = Canvas.InOrder;
        for (int i = canvases.Count - 1; i >= 0; i--) Collect(canvases[i].Object, screen, found, onlyTop: false);
        return found;
    }

    /// <summary>Whether anything on the layer "UI" lies under a point.</summary>
    public static bool Covers(Vector2 screen)
    {
        int layer = Layers.Number("UI");
        Top.Clear();
        foreach (var canvas in Canvas.InOrder) Collect(canvas.Object, screen, Top, onlyTop: false);
        foreach (var element in Top)
            if (element.Object.Layer == layer) return true;
        return false;
    }

    /// <summary>Whether the groups around an object let input through.</summary>
    public static bool TakesInput(SceneObject o)
    {
        for (var at = o; at != null; at = at.Parent)
            if (at.Get<UiGroup>() is { IsEnabled: true } group)
            {
                if (!group.Interactive || !group.CatchesPointer) return false;
                if (group.IgnoresParents) return true;
            }
        return true;
    }

    internal static void Sound(string name)
    {
        if (name != "") Sounded?.Invoke(name);
    }

    internal static UiElement? TopAt(Vector2 screen)
    {
        Top.Clear();
        var canvases = Canvas.InOrder;
        for (int i = canvases.Count - 1; i >= 0 && Top.Count == 0; i--) Collect(canvases[i].Object, screen, Top, onlyTop: true);
        return Top.Count > 0 ? Top[0] : null;
    }

    internal static void Reset()
    {
        (_selected, _showsFocus) = (null, false);
        UiPointer.Reset();
    }

    static readonly List<UiElement> Top = [];

    /// <summary>Hit in reverse order of painting: the last child first, and children before what they lie on.</summary>
    static void Collect(SceneObject o, Vector2 screen, List<UiElement> found, bool onlyTop)
    {
        if (!o.IsOn || o.Get<UiGroup>() is { IsEnabled: true, CatchesPointer: false }) return;
        var rect = o.Get<UiRect>();
        bool isInside = rect != null && rect.FromScreen(screen, out _);
        if (!isInside && o.Get<Mask>() is { IsEnabled: true }) return;

        var children = o.ChildArray;
        for (int i = o.ChildCount - 1; i >= 0; i--)
        {
            Collect(children[i], screen, found, onlyTop);
            if (onlyTop && found.Count > 0) return;
        }
        if (!isInside) return;
        for (int i = o.ComponentList.Count - 1; i >= 0; i--)
            if (o.ComponentList[i] is UiElement { TakesPointer: true, IsEnabled: true } element)
            {
                found.Add(element);
                if (onlyTop) return;
            }
    }
}
