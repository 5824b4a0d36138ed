using System.Numerics;

namespace Turf;

/// <summary>Finds what lies under the pointer and tells it what happens, once a frame.</summary>
static class UiPointer
{
    const float DragFrom = 12; // design pixels that a press may wander before it is a drag

    static readonly List<SceneObject> Over = [], OverBefore = []; // the element hit and everything above it
    static readonly Press[] Presses = [new(0), new(1), new(2)];
    static UiElement? _hit;

    sealed class Press(int button)
    {
        public readonly int Button = button;
        public PointerEvent? Event;
        public SceneObject? Down, Click, Drag;
        public bool IsDragging;
    }

    /// <summary>Whether the pointer is over the object or something in it.</summary>
    public static bool IsOver(SceneObject o) => Over.Contains(o);

    public static bool IsPressed(SceneObject o) => Presses[0] is { Event: not null, IsDragging: false } press && press.Click == o && Over.Contains(o);

    public static void Deliver()
    {
        _hit = Ui.TopAt(Input.Pointer);
        DropRefused();
        Hover();
        var moved = Input.PointerMove;
        if (moved != default && Taker<ITakesMove>(_hit?.Object) is { } under) TellOne<ITakesMove>(under, static (taker, e) => taker.PointerMoved(e), EventFor(0));
        if (Input.Wheel != 0) Tell<ITakesWheel>(_hit?.Object, static (taker, e) => taker.Wheeled(e), EventFor(0));
        foreach (var press in Presses)
        {
            if (Input.PointerDown(press.Button)) Begin(press);
            if (press.Event != null && moved != default) Move(press);
            if (press.Event != null && Input.PointerUp(press.Button)) End(press);
        }
    }

    public static void Reset()
    {
        Over.Clear();
        OverBefore.Clear();
        _hit = null;
        foreach (var press in Presses) (press.Event, press.Down, press.Click, press.Drag, press.IsDragging) = (null, null, null, null, false);
    }

    static PointerEvent EventFor(int button) => new()
    {
        Position = Input.Pointer, Movement = Input.PointerMove, Wheel = Input.Wheel, Button = button,
        PressedAt = Presses[button].Event?.PressedAt ?? Input.Pointer, IsDragging = Presses[button].IsDragging,
        Target = _hit, Camera = _hit == null ? null : Canvas.Of(_hit.Object)?.Camera
    };

    /// <summary>A group that stops taking input ends a press inside it, without a click.</summary>
    static void DropRefused()
    {
        foreach (var press in Presses)
        {
            var target = press.Down ?? press.Click ?? press.Drag;
            if (press.Event == null || target == null || (target.IsPresent() && target.IsOnInTree && Ui.TakesInput(target))) continue;
            if (target.IsPresent() && press.Down != null) TellOne<ITakesUp>(target, static (taker, e) => taker.PointerUp(e), EventFor(press.Button));
            if (press.IsDragging && press.Drag.IsPresent()) TellOne<ITakesDragEnd>(press.Drag, static (taker, e) => taker.DragEnded(e), EventFor(press.Button));
            (press.Event, press.Down, press.Click, press.Drag, press.IsDragging) = (null, null, null, null, false);
            RepaintLooks(target);
        }
    }

    static void Hover()
    {
        OverBefore.Clear();
        OverBefore.AddRange(Over);
        Over.Clear();
        for (var at = _hit?.Object; at != null; at = at.Parent) Over.Add(at);
        if (Same(Over, OverBefore)) return;

        foreach (var o in OverBefore)
        {
            if (Over.Contains(o)) continue;
            RepaintLooks(o);
            if (o.IsPresent()) TellOne<ITakesExit>(o, static (taker, e) => taker.Left(e), EventFor(0));
        }
        foreach (var o in Over.ToArray())
        {
            if (OverBefore.Contains(o)) continue;
            RepaintLooks(o);
            TellOne<ITakesEnter>(o, static (taker, e) => taker.Entered(e), EventFor(0));
        }
    }

    static void Begin(Press press)
    {
        press.IsDragging = false;
        press.Event = null;
        press.Event = EventFor(press.Button);
        press.Down = Taker<ITakesDown>(_hit?.Object);
        press.Click = Taker<ITakesClick>(_hit?.Object);
        press.Drag = Taker<ITakesDrag>(_hit?.Object) ?? Taker<ITakesDragBegin>(_hit?.Object);
        if (press.Button == 0) Ui.Selected = Taker<ITakesSelection>(_hit?.Object)?.Get<ITakesSelection>() is UiElement element and not TextInput { Interactive: false } ? element : null;
        if (press.Click != null) RepaintLooks(press.Click);
        if (press.Down != null) TellOne<ITakesDown>(press.Down, static (taker, e) => taker.PointerDown(e), EventFor(press.Button));
    }

    static void Move(Press press)
    {
        if (press.Drag == null || !press.Drag.IsPresent()) return;
        if (!press.IsDragging)
        {
            float factor = Canvas.Of(press.Drag)?.Factor ?? 1;
            if (Vector2.Distance(Input.Pointer, press.Event!.PressedAt) < DragFrom * factor) return;
            press.IsDragging = true;
            if (press.Click != null) RepaintLooks(press.Click);
            TellOne<ITakesDragBegin>(press.Drag, static (taker, e) => taker.DragBegan(e), EventFor(press.Button));
        }
        TellOne<ITakesDrag>(press.Drag, static (taker, e) => taker.Dragged(e), EventFor(press.Button));
    }

    static void End(Press press)
    {
        var (down, click, drag) = (press.Down, press.Click, press.Drag);
        var e = EventFor(press.Button);
        bool isClick = click.IsPresent() && Over.Contains(click) && (!press.IsDragging || drag == click);
        bool dragged = press.IsDragging;
        (press.Event, press.Down, press.Click, press.Drag, press.IsDragging) = (null, null, null, null, false);

        if (click != null) RepaintLooks(click);
        if (down.IsPresent()) TellOne<ITakesUp>(down, static (taker, e) => taker.PointerUp(e), e);
        else if (down == null) Tell<ITakesUp>(_hit?.Object, static (taker, e) => taker.PointerUp(e), e);
        if (dragged && drag.IsPresent()) TellOne<ITakesDragEnd>(drag, static (taker, e) => taker.DragEnded(e), e);
        if (isClick && click.IsPresent()) TellOne<ITakesClick>(click, static (taker, e) => taker.Clicked(e), e);
    }

    /// <summary>The nearest object with a component that takes an event; none when its group refuses input.</summary>
    static SceneObject? Taker<T>(SceneObject? at) where T : class
    {
        for (; at != null; at = at.Parent)
            foreach (var component in at.ComponentList)
                if (component is T && component.IsActive) return Ui.TakesInput(at) ? at : null;
        return null;
    }

    static void Tell<T>(SceneObject? from, Action<T, PointerEvent> tell, PointerEvent e) where T : class
    {
        if (Taker<T>(from) is { } taker) TellOne(taker, tell, e);
    }

    static void TellOne<T>(SceneObject o, Action<T, PointerEvent> tell, PointerEvent e) where T : class
    {
        foreach (var component in o.Components.ToArray())
        {
            if (component is not T taker || !component.IsActive) continue;
            try { tell(taker, e); }
            catch (Exception error) { Log.Error($"{component}: {typeof(T).Name} failed", error); }
        }
    }

    static void RepaintLooks(SceneObject o)
    {
        foreach (var component in o.ComponentList) (component as UiElement)?.Repaint();
    }

    static bool Same(List<SceneObject> a, List<SceneObject> b)
    {
        if (a.Count != b.Count) return false;
        for (int i = 0; i < a.Count; i++)
            if (a[i] != b[i]) return false;
        return true;
    }
}
