/*
 * Hides a cut between two views: StartTransition draws the main camera once into a texture, lays
 * that still over the screen at alpha 1 and runs the alpha down to 0 while the camera itself shows
 * the new view. The still is of the old view only if the caller changes the view after this call.
 */
using Turf;

namespace Touchline;

/// <summary>Fades from the picture of now to whatever the camera shows next.</summary>
public sealed class CameraTransition : SceneObjectSingleton<CameraTransition>, IDynamicFloat
{
    public TextureView rawImage = null!;
    public UiGroup canvasGroup = null!;
    public KeyedCurve fadeOutCurve = KeyedCurve.EaseInOut(0, 0, 1, 1);
    public float fadeOutSpeed = 2; // 1/s

    RenderTexture? _picture;
    AnimationQuery? _fading;

    public float GetFloat() => canvasGroup.Alpha;
    public void SetFloat(float value) => canvasGroup.Alpha = value;

    public void StartTransition(Action? onCompleted)
    {
        TakePicture();
        // A fade still running is stopped first, or two would write the alpha.
        _fading?.Stop();
        SetFloat(1);
        _fading = new DynamicFloatAction(this, 1, 0, fadeOutSpeed, fadeOutCurve).GetQuery();
        _fading.Start(this, () =>
        {
            rawImage.Texture = null;
            onCompleted?.Invoke();
        });
    }

    void TakePicture()
    {
        if (!Screen.HasWindow || !MainCamera.Current.IsPresent()) return;
        var camera = MainCamera.Current.Camera;
        var (width, height) = ((int)Screen.Size.X, (int)Screen.Size.Y);
        if (_picture == null || _picture.Width != width || _picture.Height != height) _picture = new(width, height);
        camera.Target = _picture;
        camera.DrawNow();
        // Without this the camera would go on drawing into the texture.
        camera.Target = null;
        rawImage.Texture = _picture;
    }
}
