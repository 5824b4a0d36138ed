using System.Numerics;

namespace Turf;

/// <summary>What the pointer did to an element. Game code may make one itself.</summary>
public sealed class PointerEvent
{
    /// <summary>Screen pixels from the bottom left.</summary>
    public Vector2 Position, Movement, PressedAt;
    public float Wheel;
    public int Button;

    /// <summary>The element under the pointer, also when something above it handles the event.</summary>
    public UiElement? Target;
    public Camera? Camera;
    public bool IsDragging;
}

// An event goes to the element hit, else to the nearest object above it that has a component taking it.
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

/// <summary>Told when the element becomes the selected one, or no longer is.</summary>
public interface ITakesSelection { void SelectionChanged(bool isSelected); }
