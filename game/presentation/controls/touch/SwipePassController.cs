using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Records and draws a swipe that starts at the ball, and turns it into a kick when the match asks for one.</summary>
public sealed partial class SwipePassController : Component, ISwipePass
{
    const float Lasts = 3; // s of real time
    const float AboveGrass = 0.06f;

    public static SwipePassController? Instance { get; private set; }

    public LineRenderer lineRenderer = null!;

    readonly List<Vector2> swipePoints = []; // px
    float swipeStartTime; // real time of the last release; 0: none

    public bool isSwipePass { get; private set; } // one is being drawn
    public bool PassSwipe { get; set; }
    public Vector3 Force { get; set; }
    public float spinY { get; set; }
    public Vector3 startpoint { get; private set; }

    static Camera? View => CameraSystem.Instance?.camera;

    protected override void Created()
    {
        Instance = this;
        Neighbours.SwipePass = this;
    }

    protected override void Destroyed()
    {
        if (Instance != this) return;
        (Instance, Neighbours.SwipePass) = (null, null);
    }

    /// <summary>The match calls it each frame.</summary>
    public void UpdateAction()
    {
        if (Input.PointerDown())
        {
            swipePoints.Clear();
            isSwipePass = !Helper.IsPointerOverUIElement() && MatchManager.Current.IsSwipeStartNearBallOrPlayer();
        }
        if (swipeStartTime != 0 && Clock.RealTime - swipeStartTime > Lasts)
        {
            PassSwipe = false;
            DrawReset();
            swipeStartTime = 0;
        }
        if (!isSwipePass) return;

        if (Input.PointerHeld()) Record(Input.Pointer);
        if (Input.PointerUp()) End();
    }

    void Record(Vector2 point)
    {
        swipePoints.Add(point);
        var last = lineRenderer.Points.Count > 0 ? lineRenderer.Points[^1] : Vector3.Zero;
        if (View?.PointToRay(point).OnGround() is { } ground) last = ground + new Vector3(0, AboveGrass, 0);
        lineRenderer.Points.Add(last);
    }

    /// <summary>A tap on the ball is no swipe.</summary>
    void End()
    {
        if (swipePoints.Count > 1 && IsKick())
        {
            PassSwipe = true;
            if (Clock.Scale == 0) Neighbours.InputMobile?.ActionPass();
        }
        DrawReset();
        isSwipePass = false;
        swipeStartTime = Clock.RealTime;
    }

    bool IsKick() =>
        View is { } view && view.PointToRay(swipePoints[0]).OnGround() is { } from && view.PointToRay(swipePoints[^1]).OnGround() is { } to
        && Vector3.Distance(from, to) >= minSwipeDistance;

    public void DrawReset() => lineRenderer.Points.Clear();
}
