using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>An arrow between two icons on a canvas: a pass that ends at its head, or a run that ends at its icon. A user may also draw a line by hand.</summary>
public sealed class LineBetweenObjects : Component
{
    const float HeadFromEnd = 0.2f; // share of the way

    public SceneObject Icon = null!, IconStart = null!; // end and start
    public SceneObject arrow = null!; // the head
    public Color color = Color.White;
    public UiLine splineContainer = null!;
    public Vector2 bend, bendAtEnd; // the ways in which the line leaves its two ends; zero: straight
    public Canvas? parentCanvas;
    public float lineThickness = 3;

    UiLine? currentLine;
    Vector2 startPosition;

    public void SetObjects(SceneObject one, SceneObject two, Canvas? canvas) => Draw(one.Place.Position, two.Place.Position, endsAtArrow: true);

    public void SetObjectsMove(Vector3 one, Vector3 two, Canvas? canvas) => Draw(one, two, endsAtArrow: false);

    void Draw(Vector3 one, Vector3 two, bool endsAtArrow)
    {
        var way = two - one;
        Icon.Place.Position = two;
        IconStart.Place.Position = one;
        arrow.Place.Position = two - way * HeadFromEnd;
        arrow.Place.Angles = new(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)) - 90); // its own up points along the way
        if (arrow.Get<UiElement>() is { } head) head.Color = color;

        splineContainer.Color = color;
        splineContainer.Curve(PlaceOn(splineContainer, IconStart), PlaceOn(splineContainer, endsAtArrow ? arrow : Icon), bend, bendAtEnd);
    }

    static Vector2 PlaceOn(UiLine line, SceneObject o)
    {
        var own = line.Place.ToLocal(o.Place.Position);
        return new(own.X, own.Y);
    }

    public void StartDrawingLine()
    {
        currentLine = new SceneObject("Line", parentCanvas?.Object ?? Object).Add<UiLine>(line => line.Thickness = lineThickness);
        startPosition = PointerOn(currentLine);
        currentLine.Curve(startPosition, startPosition);
    }

    public void PreviewLine()
    {
        if (currentLine != null) currentLine.Curve(startPosition, PointerOn(currentLine));
    }

    /// <summary>The line stays.</summary>
    public void EndDrawingLine() => (currentLine, startPosition) = (null, Vector2.Zero);

    static Vector2 PointerOn(UiLine line)
    {
        var own = line.Place.ToLocal(new(Input.Pointer, 0));
        return new(own.X, own.Y);
    }
}
