using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A ball on which the user marks where the boot meets it: the lower, the higher it flies. Beside it is the power.</summary>
public sealed class DragShootPoint : Component, IDragShootPoint, ITakesDown, ITakesDrag
{
    public static DragShootPoint? Instance { get; private set; }

    const float InsidePosts = 3.2f; // m from the middle of the goal

    public UiRect ballUI = null!, dragIcon = null!;
    public Slider slider = null!;
    public float shootArcFactor = 5;

    float ballRadius;
    Vector2 ballCenter;
    float _aside; // -1 to 1

    public float heightBall { get; private set; }
    public float PowerPass { get; set; }

    protected override void Created()
    {
        Instance = this;
        Neighbours.DragShootPoint = this;
    }

    protected override void Started() => (ballRadius, ballCenter) = (ballUI.ShownSize.X / 2, ballUI.AnchoredPosition);

    protected override void Enabled() => PowerPass = 0;

    protected override void Destroyed()
    {
        if (Instance != this) return;
        (Instance, Neighbours.DragShootPoint) = (null, null);
    }

    // The panel carries no line.
    public void HideLine() { }

    public void PointerDown(PointerEvent e) => Dragged(e);

    public void Dragged(PointerEvent e)
    {
        ballUI.FromScreen(e.Position, out var offset);
        if (offset.Length() > ballRadius) offset = Geometry.Direction(offset) * ballRadius;
        dragIcon.AnchoredPosition = ballCenter + offset;
        float low = offset.Y / ballRadius;
        heightBall = low < 0 ? -low * shootArcFactor : 0;
        _aside = offset.X / ballRadius;
    }

    /// <summary>At the goal as it is set, to the kicker's right when the marker is right of the middle. That is the user's choice.</summary>
    public void Kick()
    {
        if (MatchManager.Current is not { UserTeam: { } side } match || !match.IsPresent()) return;
        bool isHome = side == match.GameTeam1;
        match.PosTarget = (isHome ? match.goalNet2 : match.goalNet1).Position + new Vector3(0, 0, (isHome ? -_aside : _aside) * InsidePosts);
        if (Clock.Scale == 0) Neighbours.InputMobile?.ActionPass();
    }
}
