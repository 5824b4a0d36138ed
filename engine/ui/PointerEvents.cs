/*
 * Describes a pointer action and the ways an element can receive it. Each interface has a single
 * method that is handed the PointerEvent, so a class implements just those for the actions it
 * wants.
 */
using System.Numerics;

namespace Turf;

/// <summary>What the pointer did to an element. Game code may make one itself.</summary>
public sealed class PointerEvent
{
    /// <summary>
    /// Plain fields without checks: whoever makes an event fills in what its receivers read, and
    /// the rest stays zero, null or false.
    /// </summary>
    public Vector2 Position, Movement, PressedAt;
    public float Wheel;
    public int Button;
    public UiElement? Target;
    public Camera? Camera;
    public bool IsDragging;
}

public interface ITakesEnter { void Entered(PointerEvent e); }
public interface ITakesExit { void Left(PointerEvent e); }
public interface ITakesDown { void PointerDown(PointerEvent e); }
public interface ITakesUp { void PointerUp(PointerEvent e); }
public interface ITakesClick { void Clicked(PointerEvent e); }
public interface ITakesDragBegin { void DragBegan(PointerEvent e); }
public interface ITakesDrag { void Dragged(PointerEvent e); }
public interface ITakesDragEnd { void DragEnded(PointerEvent e); }
public interface ITakesMove { void PointerMoved(PointerEvent e); }
public interface ITakesWheel { void Wheeled(PointerEvent e); }
