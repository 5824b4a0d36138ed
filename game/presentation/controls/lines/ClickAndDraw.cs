/*
 * Gathers the pointer's places on the screen into a path while a press lasts, and moves
 * playerTransform along that path when asked. EachFrame only draws: a new press empties the path,
 * Hold lengthens it and Redraw copies it to the line. The walk is in MovePlayer, which ChalkTrace
 * calls in frames when this component is disabled, so drawing and walking take turns on the same
 * pathPoints. Apart from the path, it places a panel over a point of the pitch and finds the
 * slider in it.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A path drawn on a canvas after the press has been held for a moment, and somebody who walks along it.</summary>
public sealed class ClickAndDraw : Component
{
    public static ClickAndDraw? Instance { get; private set; }

    public UiRect canvasRect = null!;
    public UiLine lineRenderer = null!;
    public float lineWidth = 5;
    public float holdTimeThreshold = 0.2f; // s
    public float moveDistanceThreshold = 10; // px
    public SceneObject? playerTransform;
    public float playerSpeed = 5, pointReachedDistance = 0.5f;
    public SceneObject? uiPrefab; // a panel with a power slider

    readonly List<Vector3> pathPoints = []; // places on the screen
    Vector2 startTouchPosition;
    float holdTime;
    int currentPointIndex;
    public bool isDrawing { get; private set; }
    public SceneObject? currentUI { get; private set; }
    public Slider? powerSlider { get; private set; }

    protected override void Created()
    {
        Instance = this;
        lineRenderer.Thickness = lineWidth;
    }

    protected override void Destroyed()
    {
        // A newer instance may have taken the place already, and must not be lost with this one.
        if (Instance == this) Instance = null;
    }

    protected override void EachFrame()
    {
        if (!MatchManager.Current.IsPresent() || MatchManager.Current.MatchFlags != MatchStatus.Playing)
        {
            if (currentUI.IsPresent()) currentUI.IsOn = false;
            return;
        }
        if (Helper.IsPointerOverUIElement()) return;
        if (Input.PointerDown())
        {
            (holdTime, startTouchPosition, isDrawing) = (0, Input.Pointer, false);
            pathPoints.Clear();
            Redraw();
        }
        if (Input.PointerHeld()) Hold();
        if (Input.PointerUp()) isDrawing = false;
    }

    void Hold()
    {
        // Real time, because ChalkTrace enables this component only while the clock's scale is 0.
        holdTime += Clock.RealFrameTime;
        // Both limits must be passed: after 0.25 s, a pointer 8 px from its start adds nothing,
        // and one 12 px away adds a point in each held frame.
        if (holdTime <= holdTimeThreshold || Vector2.Distance(Input.Pointer, startTouchPosition) <= moveDistanceThreshold) return;
        isDrawing = true;
        pathPoints.Add(new(Input.Pointer, 0));
        Redraw();
    }

    void Redraw()
    {
        lineRenderer.Clear();
        foreach (var point in pathPoints) lineRenderer.AddOnScreen(point);
    }

    public void StartPlayerMovement() => currentPointIndex = 0;

    /// <summary>One frame's way along the path.</summary>
    public void MovePlayer()
    {
        if (!playerTransform.IsPresent() || pathPoints.Count == 0) return;
        var place = playerTransform.Place;
        var next = pathPoints[currentPointIndex];
        // At speed 5 and a frame of 0.02 s one call goes 0.1 at most, so ChalkTrace's ten calls go
        // up to 1.
        place.Position = Geometry.MoveTowards(place.Position, next, playerSpeed * Clock.FrameTime);
        if (Vector3.Distance(place.Position, next) < pointReachedDistance)
        {
            // The following point slides into the same index, so the index itself need not grow.
            pathPoints.RemoveAt(currentPointIndex);
            Redraw();
        }
        if (currentPointIndex < pathPoints.Count) return;
        pathPoints.Clear();
        currentPointIndex = 0;
    }

    /// <summary>The panel itself, at a point of the pitch.</summary>
    public void ShowUI(Vector3 worldPoint) => PlacePanel(uiPrefab, worldPoint);

    /// <summary>A new copy of it.</summary>
    public void ShowPowerUI(Vector3 worldPoint) => PlacePanel(uiPrefab?.Copy(canvasRect.Object), worldPoint);

    void PlacePanel(SceneObject? panel, Vector3 worldPoint)
    {
        // Without a panel or a camera, currentUI and powerSlider keep what they had.
        if (panel == null || Camera.Main is not { } camera) return;
        currentUI = panel;
        panel.IsOn = true;
        panel.Place.Position = camera.ToScreen(worldPoint) with { Z = 0 };
        powerSlider = panel.FirstBelow<Slider>();
    }

    /// <summary>Where the pointer's ray meets the pitch; the zero vector beside it.</summary>
    public Vector3 GetObjectPosition()
    {
        if (Camera.Main is not { } camera) return Vector3.Zero;
        var ray = camera.PointToRay(Input.Pointer);
        if (!Physics.Ray(ray.From, ray.Direction, out var hit, layers: LayerMask.Of("Field"))) return Vector3.Zero;
        Log.Debug(" wantedPos " + hit.Collider!.Object.Name);
        return hit.Point;
    }
}
