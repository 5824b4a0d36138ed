using System.Collections;
using Turf;

namespace Touchline;

/// <summary>Saves a picture of the game, larger than the screen, when its key is pressed, and shows it.</summary>
public sealed class ScreenshotMaker : SingletonBehaviour<ScreenshotMaker>
{
    public int resolutionMultiplier = 2;
    public Key screenshoKey = Key.K;

    public void TakeScreenshot() => Run(AtFrameEnd());

    public string ScreenShotName(int width, int height)
    {
        string folder = Path.Combine(Environment.CurrentDirectory, "Screenshots");
        Directory.CreateDirectory(folder);
        return Path.Combine(folder, $"screen_{width}x{height}_{Clock.UtcNow.ToLocalTime():yyyy-MM-dd_HH-mm-ss}.png");
    }

    protected override void LateInFrame()
    {
        if (Input.Down(screenshoKey)) TakeScreenshot();
    }

    IEnumerator AtFrameEnd()
    {
        yield return Wait.FrameEnd;
        if (Screen.Shot(resolutionMultiplier) is not { } picture) yield break; // there is no window

        string path = ScreenShotName(picture.Width, picture.Height);
        File.WriteAllBytes(path, picture.ToPng());
        Log.Debug($"Took screenshot to: {path}");
        Device.OpenFile(path);
    }
}
