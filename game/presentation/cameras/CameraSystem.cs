using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>The camera through which a match is seen: follows a target in one of six named views, and lets the user turn the view by dragging.</summary>
[FrameOrder(late: 10)]
public sealed partial class CameraSystem : SceneObjectSingleton<CameraSystem>, IMatchCameras
{
    public static CameraSystem? Instance { get; private set; }

    public Camera camera = null!;
    public SerializableAssetCollection<string, MatchCamera> matchCameras = new();
    public float smoothSpeed = 2.5f; // share of the way in a second
    public float zoomFactor = 0.5f;
    public float dragYawSpeed = 0.2f, dragPitchSpeed = 0.05f; // degrees a pixel
    public float minPitch = -40, maxPitch = 40;
    public string[] highlightCameras = ["Stadium", "Tele"];
    public float cameraSwitchInterval = 5.5f;

    float shakeDuration, shakeMagnitude = 0.1f, yawAngle, pitchAngle = 15;
    float saveyawAngle, savepitchAngle;
    string saveCamType = ""; // empty: nothing is saved
    Vector3 originalPosition;

    public MatchCamera? CurrentCamera { get; private set; } // without one the camera stands still
    public string? CurrentCameraType { get; private set; }
    public string? LastCamera { get; private set; } // but "Corner"

    /// <summary>The view whose rule is in force.</summary>
    public string? cameraType { get; private set; }

    public SceneObject? target { get; set; }
    public Vector3? TargetPosition; // looked at instead of the target
    public bool checkReset { get; set; }
    public float ZoomMultiplier { get; set; }
    public float CameraRotationSpeed { get; set; } = 1;

    /// <summary>How far the user has turned the view.</summary>
    public (float Yaw, float Pitch) Orbit => (yawAngle, pitchAngle);

    protected override void Created()
    {
        Instance = this;
        Neighbours.Cameras = this;
    }

    protected override void Destroyed()
    {
        if (Neighbours.Cameras == this) Neighbours.Cameras = null;
        if (Instance == this) Instance = null;
    }

    protected override async void Started() => await SwitchCamera("Stadium");

    public async Task SwitchCamera(string view)
    {
        Log.Debug("[CameraSystem] Switch Camera: " + view);
        var found = await matchCameras.FindAsync(view);
        if (!this.IsPresent()) return;
        CurrentCamera = found;
        CurrentCameraType = cameraType = view;
        yawAngle = pitchAngle = 0;
        if (view != "Corner") LastCamera = view;
        ActiveCameraChanged();
    }

    /// <summary>Back from a corner.</summary>
    public void ResetCam()
    {
        if (LastCamera is { } last && CurrentCameraType != last) _ = SwitchCamera(last);
    }

    public void SetTarget(SceneObject target)
    {
        this.target = target;
        ActiveCameraChanged();
    }

    public void FocusToBall()
    {
        SetTarget(Ball.Current.Object);
        TargetPosition = null;
    }

    public void SetZoomFactor(float factor) => zoomFactor = Math.Clamp(factor, 0, 1);

    public void Shake(float duration, float magnitude)
    {
        (shakeDuration, shakeMagnitude, originalPosition) = (duration, magnitude, Place.Position);
        if (DataManager.Instance is { AutoPlay: true, isServer: true }) Neighbours.Stream?.SendShakeCam(duration, magnitude);
    }

    void SaveView() => (saveCamType, saveyawAngle, savepitchAngle) = (cameraType ?? "", yawAngle, pitchAngle);

    public void SetCameraReplay()
    {
        SaveView();
        _ = SwitchCamera("Tele");
    }

    /// <summary>After a replay or a set piece: the saved view, on the ball.</summary>
    public void ResetToCamSel()
    {
        Log.Debug("ResetToCamSel " + saveCamType);
        if (saveCamType == "") return;
        if (StadiumManager.Instance is { } stadium) SetTarget(stadium.BallReplay);
        (cameraType, yawAngle, pitchAngle, PenaltyXMod) = (saveCamType, saveyawAngle, savepitchAngle, 0);
        saveCamType = "";
    }

    public void SetCameraFreeKick(Vector3 player, Vector3 target, float farCam, float upCam)
    {
        SaveView();
        ShowSetPiece("FreeKick", player, target, farCam, upCam);
    }

    /// <summary>A second corner in a row keeps the view that the first one saved.</summary>
    public void SetCameraCorner(Vector3 player, Vector3 target, float farCam, float upCam)
    {
        if (cameraType != "Corner") SaveView();
        ShowSetPiece("Corner", player, target, farCam, upCam);
    }

    void ShowSetPiece(string view, Vector3 player, Vector3 target, float farCam, float upCam)
    {
        yawAngle = pitchAngle = 0;
        cameraType = view;
        (playerView, TargetView, this.farCam, UpCam) = (player, target, farCam, upCam);
        ApplyView();
    }

    /// <summary>A penalty from behind the side that takes it.</summary>
    public void CameraFreeKickPenalty(bool isKeeper)
    {
        SaveView();
        cameraType = "Stadium";
        Log.Debug("saveCamType " + saveCamType);
        pitchAngle = 0;
        yawAngle = MatchManager.Current is { } match && match.GameTeam1 == match.UserTeam ? 180 : 0;
        if (isKeeper) PenaltyXMod = 10;
    }

    void ActiveCameraChanged() => EventManager.Trigger(target == null ? null : new MatchCameraActiveEvent());

    public void HideGoalCamera()
    {
        if (CameraGoal.Instance is { } second) second.camera.IsEnabled = false;
    }

    public Ray? PointerRay => camera.PointToRay(Input.Pointer);

    public void ShowCelebration(SceneObject camera, SceneObject lookAt)
    {
        if (camera.Get<SmoothLookAt>() is not { } closeUp) return;
        if (closeUp is CameratCele scorer) scorer.CamCeleFollow = lookAt;
        closeUp.targetObj = lookAt;
        closeUp.Show();
    }

    public void PlayIntro()
    {
        if (MatchManager.Current.cameraIntro is not { } intro) return;
        if (TeamPreviewMatch.Instance is { } lineUps) lineUps.CamIntro = intro;
        intro.IsOn = false; // from its first shot
        intro.IsOn = true;
    }

    public void NextCamIntro() => CamIntro.Instance?.NextCam();
}
