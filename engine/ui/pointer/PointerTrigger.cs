namespace Turf;

/// <summary>Turns pointer events on its object into events that content can wire and code can listen to.</summary>
public sealed class PointerTrigger : Component,
    ITakesEnter, ITakesExit, ITakesDown, ITakesUp, ITakesClick, ITakesDragBegin, ITakesDrag, ITakesDragEnd, ITakesMove, ITakesWheel
{
    public SceneEvent<PointerEvent> Enter { get; } = new();
    public SceneEvent<PointerEvent> Exit { get; } = new();
    public SceneEvent<PointerEvent> Down { get; } = new();
    public SceneEvent<PointerEvent> Up { get; } = new();
    public SceneEvent<PointerEvent> Click { get; } = new();
    public SceneEvent<PointerEvent> DragBegin { get; } = new();
    public SceneEvent<PointerEvent> Drag { get; } = new();
    public SceneEvent<PointerEvent> DragEnd { get; } = new();
    public SceneEvent<PointerEvent> Move { get; } = new();
    public SceneEvent<PointerEvent> Wheel { get; } = new();

    void ITakesEnter.Entered(PointerEvent e) => Enter.Raise(e);
    void ITakesExit.Left(PointerEvent e) => Exit.Raise(e);
    void ITakesDown.PointerDown(PointerEvent e) => Down.Raise(e);
    void ITakesUp.PointerUp(PointerEvent e) => Up.Raise(e);
    void ITakesClick.Clicked(PointerEvent e) => Click.Raise(e);
    void ITakesDragBegin.DragBegan(PointerEvent e) => DragBegin.Raise(e);
    void ITakesDrag.Dragged(PointerEvent e) => Drag.Raise(e);
    void ITakesDragEnd.DragEnded(PointerEvent e) => DragEnd.Raise(e);
    void ITakesMove.PointerMoved(PointerEvent e) => Move.Raise(e);
    void ITakesWheel.Wheeled(PointerEvent e) => Wheel.Raise(e);
}
