using System.Collections;
using Turf;

namespace Touchline;

/// <summary>Developer tool: saves what its scene shows as a picture of grass, finer than the screen.</summary>
public sealed class StadiumGrassBaker : Component
{
    const float Settles = 0.1f; // s

    public string savePath = "Arts/";
    public int textureQuality = 2;

    protected override void Started() => Run(Bake());

    IEnumerator Bake()
    {
        yield return Wait.Real(Settles);
        yield return Wait.FrameEnd;
        if (Screen.Shot(textureQuality) is { } picture) AppData.Write(savePath + "screen.png", picture.ToPng());
    }
}
