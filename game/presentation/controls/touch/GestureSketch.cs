using Turf;

namespace Touchline;

/// <summary>Shows in the help what a gesture does: an arrow between two places of a small pitch.</summary>
public sealed class GestureSketch : Component
{
    public LineBetweenObjects line = null!;
    public SceneObject from = null!, to = null!;
    public bool isRun; // else a pass

    /// <summary>The places are known only once the help is laid out, and move with the window's size.</summary>
    protected override void LateInFrame()
    {
        if (Geometry.Same(line.IconStart.Place.Position, from.Place.Position) && Geometry.Same(line.Icon.Place.Position, to.Place.Position)) return;
        if (isRun) line.SetObjectsMove(from.Place.Position, to.Place.Position, null);
        else line.SetObjects(from, to, null);
    }
}
