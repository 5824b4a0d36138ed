/*
 * Decides each frame what the match camera looks at, where it stands and how it gets there.
 * LateInFrame runs FindTarget, which sets targetPos, then ApplyView, which sets desiredPosition
 * and desiredFOV for the current cameraType, then Follow, which applies the viewer's drag, avoids
 * walls and moves the camera. EachFrame turns drags into yawAngle and pitchAngle. The order
 * matters because each step reads what the one before has written, and a shake suspends them all.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Where the camera stands in each view, and how it gets there.
public sealed partial class CameraSystem
{
    const float Widens = 1.2f; // field of view where the stands are in the way
    const float Body = 0.5f, FromWall = 1.5f, LowestPlace = 6, Jump = 20, PenaltySpot = 11; // m
    const int NamesShown = 4;

    static readonly LayerMask Walls = LayerMask.Of("Stadium");

    public float PenaltyXMod { get; private set; }
    Vector3 playerView, TargetView; // a set piece: from whom, towards what
    float farCam, UpCam;
    Vector3 desiredPosition, targetPos;
    float desiredFOV;
    bool isDragging;
    Vector2 lastMousePosition;
    int currentHighlightCamIndex;
    float nextCameraSwitchTime; // real time

    readonly PlayerBase?[] _nearest = new PlayerBase?[NamesShown];

    protected override void EachFrame()
    {
        if (MatchManager.Current.IsPresent() && shakeDuration == 0) ReadDrag(MatchManager.Current);
    }

    void ReadDrag(MatchManager match)
    {
        if (Input.PointerDown()) isDragging = match.isReplay || !IsPressForOthers(match);
        else if (Input.PointerUp()) isDragging = false;
        // Set on the press itself, so the first movement is measured from there and the view
        // doesn't leap.
        if (Input.PointerDown()) lastMousePosition = Input.Pointer;
        if (!isDragging || !match.isReplay && IsHeldByOthers()) return;

        var move = Input.Pointer - lastMousePosition;
        yawAngle += move.X * dragYawSpeed;
        pitchAngle = Math.Clamp(pitchAngle - move.Y * dragPitchSpeed, minPitch, maxPitch);
        lastMousePosition = Input.Pointer;
    }

    /// <summary>The press belongs to a button or to the ball.</summary>
    static bool IsPressForOthers(MatchManager match) => Helper.IsPointerOverUIElement() || match.IsSwipeStartNearBallOrPlayer();

    /// <summary>A button, a swipe or a path is being drawn, or the view can't be turned.</summary>
    bool IsHeldByOthers() =>
        UIButtonAction.IsHolding || cameraType == "FreeKick" || SwipePassController.Instance is { isSwipePass: true } || DragPath.Instance is { isDragging: true };

    protected override void LateInFrame()
    {
        if (!MatchManager.Current.IsPresent()) return;
        var match = MatchManager.Current;
        TextSkillManager.Instance?.OnLateUpdate();
        if (checkReset)
        {
            checkReset = false;
            ResetToCamSel();
        }
        if (match.isPenaltyMode && Ball.Current.HolderPlayer is { } shooter && target != shooter.PlayerController.EngineObject) SetTarget(shooter.PlayerController.EngineObject);
        if (CurrentCamera == null) return;
        if (shakeDuration > 0)
        {
            Place.LocalPosition = originalPosition + Chance.InSphere() * shakeMagnitude;
            // Max stops at exactly 0, the value EachFrame waits for before it reads drags again.
            shakeDuration = MathF.Max(0, shakeDuration - Clock.RealFrameTime);
            return;
        }

        FindTarget(match);
        ApplyView();
        // Must follow ApplyView, whose result it replaces: once the half or the match has ended,
        // the Stadium view of the last holder wins, except in a reel.
        if (!IsReel && (match.IsEndMatch || match.WaitEndHalf == 1) && Ball.Current.LastHolder is { } last)
        {
            targetPos = last.Position;
            ApplyStadium();
        }
        Follow();
        ShowNamesToViewers(match);
    }

    static bool IsReel => Neighbours.Recorder is { IsHighlightLoop: true };

    void FindTarget(MatchManager match)
    {
        // A fixed TargetPosition wins over everything below and also holds back the reel's changes
        // of view.
        if (TargetPosition is { } point)
        {
            targetPos = point;
            return;
        }
        var ball = StadiumManager.Instance?.BallReplay;
        // Outside a reel both are set to 0, so the next reel changes its view on its first frame.
        if (IsReel) ChangeViewOfReel(ball);
        else (currentHighlightCamIndex, nextCameraSwitchTime) = (0, 0);

        // While the ball is outside, targetPos keeps its last value, whatever the target does.
        if (target.IsPresent() && !IsOutside(match, ball)) targetPos = target.Place.Position;
        if (cameraType is "FreeKick" or "Corner" && !match.isReplay) targetPos = TargetView;
    }

    /// <summary>A ball that leaves the pitch doesn't take the camera along.</summary>
    static bool IsOutside(MatchManager match, SceneObject? ball) =>
        ball != null && ball.Place.Position is var at && (at.X < 0 || at.X > match.fieldEndX || at.Z < 0 || at.Z > match.fieldEndY);

    void ChangeViewOfReel(SceneObject? ball)
    {
        if (Clock.RealTime >= nextCameraSwitchTime)
        {
            // Wraps round to 0 after the last view; highlightCameras must hold at least one, or
            // the remainder divides by zero.
            currentHighlightCamIndex = (currentHighlightCamIndex + 1) % highlightCameras.Length;
            string view = highlightCameras[currentHighlightCamIndex];
            if (cameraType != view) _ = SwitchCamera(view);
            nextCameraSwitchTime = Clock.RealTime + cameraSwitchInterval;
        }
        if (ball != null && target != ball) SetTarget(ball);
    }

    void ApplyView()
    {
        switch (cameraType)
        {
            case "Stadium":
                ApplyStadium();
                break;
            case "Broadcast":
                // A zoomFactor of 0 gives 25 m, 0.5 gives 35 and 1 gives 45.
                float distance = 25 + 20 * Math.Clamp(zoomFactor, 0, 1);
                Look(42, targetPos + Vector3.Transform(new(0, 0, -distance), Geometry.FromEuler(25, 0, 0)));
                break;
            case "Tele":
                Look(20, targetPos + new Vector3(0, 30, -60));
                break;
            case "StadiumHigh":
                Look(30, targetPos + new Vector3(0, 50, 0));
                break;
            case "FreeKick" or "Corner":
                // Stands farCam behind playerView on the line that leads to TargetView, and UpCam
                // higher.
                Look(cameraType == "Corner" ? 30 : 25, playerView - Geometry.Direction(TargetView - playerView) * farCam + new Vector3(0, UpCam, 0));
                break;
        }
    }

    void ApplyStadium() => Look(35, targetPos + new Vector3(20 + PenaltyXMod, 10, 0));

    void Look(float fieldOfView, Vector3 from) => (desiredFOV, desiredPosition) = (fieldOfView, from);

    void Follow()
    {
        // Turns the view's offset around targetPos by the dragged angles; with both at 0 the goal
        // is desiredPosition itself.
        var goal = targetPos + Vector3.Transform(desiredPosition - targetPos, Geometry.FromEuler(pitchAngle, yawAngle, 0));
        var way = goal - targetPos;
        // Sweeps a sphere of radius 0.5 m from the target to the goal; if it meets a wall, the
        // camera stops 1.5 m short of it and sees wider, 42 instead of 35 in the Stadium view.
        if (Physics.SphereCast(targetPos, Body, way, way.Length(), Walls, out var wall))
        {
            desiredFOV *= Widens;
            goal = wall.Point - Geometry.Direction(way) * FromWall;
        }
        if (cameraType != "Stadium") goal.Y = MathF.Max(goal.Y, LowestPlace);

        float share = Math.Clamp(Clock.RealFrameTime * smoothSpeed, 0, 1);
        var now = Place.Position;
        // Beyond 20 m the camera cuts instead of gliding. The rotation is worked out from goal and
        // set at once; only place and field of view are blended.
        bool jumps = Vector3.Distance(now, goal) > Jump;
        var look = (cameraType == "Corner" ? BesideCorner() : targetPos) - goal;
        // Looking straight down, the usual up vector would be parallel to the view and couldn't
        // settle the rotation.
        bool isSteep = look.Flat().LengthSquared() < 0.01f; // from right above, the far touchline stays on top
        Place.Set(jumps ? goal : Geometry.Blend(now, goal, share), Geometry.Facing(look, isSteep ? Vector3.UnitZ : Vector3.UnitY));
        camera.FieldOfView = Geometry.Blend(camera.FieldOfView, desiredFOV, share);
    }

    /// <summary>The men who wait in the box are seen beside the taker, as far as the screen is wide enough for both.</summary>
    Vector3 BesideCorner()
    {
        if (MatchManager.Current is not { isReplay: false } match) return targetPos;
        var screen = camera.PixelSize;
        // The goal in the target's half counts: with a fieldEndX of 105, a target at X 0 gives X
        // 11 and one at 105 gives 94.
        var spot = new Vector3(targetPos.X < match.fieldEndX / 2f ? PenaltySpot : match.fieldEndX - PenaltySpot, 0, match.fieldEndY / 2f);
        // A 16:9 screen gives about 0.604, cut to 0.6; a square one gives 0.34 and stays closer to
        // the taker.
        return Geometry.Blend(targetPos, spot, MathF.Min(0.6f, 0.34f * screen.X / screen.Y));
    }

    /// <summary>Who watches a stream reads the names of the men around the ball.</summary>
    void ShowNamesToViewers(MatchManager match)
    {
        if (DataManager.Instance is not { AutoPlay: true, isServer: false } || Neighbours.Stream is not { StartFrame: true } || StadiumManager.Instance is not { } stadium) return;
        Array.Clear(_nearest);
        var ball = stadium.BallReplay.Place.Position;
        bool isReplay = Neighbours.Recorder is { IsPlaying: true };
        foreach (var player in MatchManager.AllPlayers)
        {
            var (man, distance) = (player, Vector3.DistanceSquared(player.Position, ball));
            // Keeps the slots sorted, nearest first: a nearer player takes the slot and the man he
            // displaces tries the next ones, until an empty slot ends it or the farthest is
            // dropped. In a replay the loop is skipped, so the list stays empty and the names are
            // hidden.
            for (int i = 0; i < NamesShown && !isReplay; i++)
            {
                if (_nearest[i] is { } other && Vector3.DistanceSquared(other.Position, ball) <= distance) continue;
                (_nearest[i], man) = (man, _nearest[i]!);
                if (man == null) break;
                distance = Vector3.DistanceSquared(man.Position, ball);
            }
        }
        // Needs its own pass, because a later player may still push an earlier one out of the
        // list.
        foreach (var player in MatchManager.AllPlayers)
        {
            bool isNear = Array.IndexOf(_nearest, player) >= 0;
            player.PlayerController.UI?.ShowName(isNear);
            if (isNear) player.PlayerController.UI?.LookCam(Object);
        }
    }
}
