/*
 * Shows a name and an offside sign through an animator, and keeps a static list of the labels that
 * are enabled. UpdateUI runs each frame: it hides the name when the match calls for it, then turns
 * a visible one to the camera that Viewer picks and sizes it for the distance. It never shows a
 * name again; that takes a call of ShowName(true).
 */
using System.Numerics;
using Turf;

namespace Touchline.Players;

/// <summary>The name and the offside sign above a footballer's head. It faces the camera.</summary>
public sealed class PlayerUI : Component
{
    public enum UIAnimatorVariable { ShowName = 0, ShowOffside = 1, ParameterCount = 2 }

    const float NameShare = 0.013f; // height of its capitals, of the screen's shorter side

    /// <summary>
    /// Members hands out this very list, so enabling or disabling a label during a foreach over it
    /// makes the loop throw.
    /// </summary>
    static readonly List<PlayerUI> list = [];
    /// <summary>
    /// Indexed by the enum's value, so the order must match it. ParameterCount has no entry.
    /// </summary>
    static readonly int[] Hashes = [Turf.Animator.Hash(nameof(UIAnimatorVariable.ShowName)), Turf.Animator.Hash(nameof(UIAnimatorVariable.ShowOffside))];

    public Animator animator = null!;
    public WorldText nameText = null!;

    /// <summary>All that are on, in order of appearance.</summary>
    public static IReadOnlyList<PlayerUI> Members => list;

    protected override void Created() => ShowName(false);
    protected override void Enabled() => list.Add(this);
    protected override void Disabled() => list.Remove(this);

    public void SetName(string name) => nameText.Text = name;

    public void ShowName(bool value)
    {
        // Repeated calls with the same value stop here, so UpdateUI can call it each frame.
        if (value == nameText.Object.IsOnInTree) return;
        nameText.Object.IsOn = value;
        SetBool(UIAnimatorVariable.ShowName, value);
    }

    public void ShowOffside(bool value) => SetBool(UIAnimatorVariable.ShowOffside, value);

    public void SetBool(UIAnimatorVariable prop, bool value)
    {
        // For an inactive animator the value is dropped, not kept for later.
        if (animator.IsActive) animator.Set(Hashes[(int)prop], value);
    }

    /// <summary>Called each frame of a match.</summary>
    public void UpdateUI()
    {
        var match = MatchManager.Current;
        // The intro hides names in a replay too; the follow camera hides them only outside one.
        if (match.IntroStart || !match.isReplay && StadiumManager.Instance?.CamfollowPlayer is { IsOnInTree: true }) ShowName(false);
        if (nameText.Object.IsOnInTree && Viewer(match.isReplay) is { } camera) LookCam(camera);
    }

    static SceneObject? Viewer(bool isReplay)
    {
        if (!isReplay) return Camera.Main?.Object;
        if (CameraGoal.Instance is { IsActive: true } goal) return goal.Object;
        if (StadiumManager.Instance is not { BallCopyRender: { } ball } stadium) return Camera.Main?.Object;

        // Of two equally near cameras the earlier stays. With no cameras the result is null and
        // the label is not turned.
        SceneObject? nearest = null;
        foreach (var camera in stadium.CameraGoals)
            if (nearest == null || SquaredDistance(camera, ball) < SquaredDistance(nearest, ball)) nearest = camera;
        return nearest;
    }

    static float SquaredDistance(SceneObject one, SceneObject other) => Vector3.DistanceSquared(one.Place.Position, other.Place.Position);

    public void UpdateNameReplayMode() { }

    public void LookCam(SceneObject cam)
    {
        // The direction runs from the camera to the label, so both look the same way. Z is zeroed
        // to keep the text level.
        var turn = Geometry.ToEuler(Geometry.Facing(Place.Position - cam.Place.Position));
        Place.Angles = turn with { Z = 0 };
        // At 20 m and a 60 degree view on a wide screen, 2 * 20 * tan 30 is 23.1 m, which gives a
        // size of 0.3.
        if (cam.Get<Camera>() is { } camera) nameText.Size = NameShare * MetresSeen(camera);
    }

    /// <summary>Across the picture's shorter side, as far away as he stands: names are as large from near as from afar.</summary>
    float MetresSeen(Camera camera) =>
        2 * Vector3.Distance(Place.Position, camera.Place.Position) * MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2)) * MathF.Min(1, Screen.Size.X / Screen.Size.Y);
}
