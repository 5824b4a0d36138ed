using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A path drawn on the pitch, along which the ball's holder dribbles.</summary>
public sealed class DragPath : Component
{
    public static DragPath? Instance { get; private set; }

    public LineRenderer lineRenderer = null!;
    public float minDistance = 0.5f; // m between points

    /// <summary>Handed to the footballer as it is; who loses the ball empties it.</summary>
    readonly List<Vector3> pathPoints = [];

    public bool isDragging { get; private set; }

    protected override void Created() => Instance = this;

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    protected override void EachFrame()
    {
        if (Input.PointerDown()) Begin();
        else if (isDragging && Input.PointerHeld()) Extend();
        if (isDragging && Input.PointerUp()) End();
        ShowPath();
    }

    /// <summary>Only while somebody of the user's side can follow it: else a drag turns the camera. One that begins at the ball is a kick.</summary>
    void Begin()
    {
        var match = MatchManager.Current;
        isDragging = match.IsPresent() && !match.isReplay && Ball.Current.HolderPlayer is { IsGK: false } holder && holder.GameTeam == match.UserTeam
            && match.MatchFlags == MatchStatus.Playing && !Helper.IsPointerOverUIElement() && !match.IsSwipeStartNearBallOrPlayer();
        if (!isDragging || !TryPoint(out var first))
        {
            isDragging = false;
            return;
        }
        pathPoints.Clear();
        pathPoints.Add(first);
    }

    void Extend()
    {
        if (TryPoint(out var point) && Vector3.Distance(point, pathPoints[^1]) > minDistance) pathPoints.Add(point);
    }

    void End()
    {
        isDragging = false;
        if (pathPoints.Count < 2)
        {
            pathPoints.Clear(); // a tap
            return;
        }
        if (Ball.Current.HolderPlayer is not { } holder) return;
        if (Clock.Scale == 0) Neighbours.InputMobile?.ActionPass();
        holder.listPath.Clear();
        holder.listPath.AddRange(pathPoints);
        holder.currentPointIndex = 0;
    }

    static bool TryPoint(out Vector3 point)
    {
        point = default;
        if (Neighbours.Cameras?.PointerRay is not { } ray || !Physics.Ray(ray.From, ray.Direction, out var hit, layers: LayerMask.Of("Field"))) return false;
        point = hit.Point;
        return true;
    }

    void ShowPath()
    {
        var shown = isDragging ? pathPoints : Ball.Current is { } ball && ball.IsPresent() ? ball.HolderPlayer?.listPath : null;
        if (shown is not { Count: > 1 } && lineRenderer.Points.Count == 0) return;
        lineRenderer.Points.Clear();
        if (shown is not { Count: > 1 }) return;
        foreach (var point in shown) lineRenderer.Points.Add(point with { Y = 0.06f });
    }
}
