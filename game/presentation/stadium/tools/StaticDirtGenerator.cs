/*
 * Fills the pitch area with poolSize random decals through the inherited Put, then draws them into
 * a texture and saves it as a PNG under a random number.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Developer tool: scatters dirt over a pitch and saves the picture, once, when its scene starts.</summary>
public sealed class StaticDirtGenerator : AbstractEventRenderer<StaticDirtGenerator>
{
    public Camera camera = null!;
    public RenderTexture renderTexture = new(2048, 2048);
    public Vector3 fieldSize = new(84.5f, 0, 60);

    protected override void Started()
    {
        base.Started();
        for (int i = 0; i < poolSize; i++)
        {
            // Places run from the corner at 0, 0 to fieldSize, not around a centre.
            var place = new Vector3(Chance.Float(0, fieldSize.X), 0, Chance.Float(0, fieldSize.Z));
            Put(Chance.Int(0, decals.Length), place, Geometry.FromEuler(0, Chance.Int(0, 360), 0));
        }
        camera.Target = renderTexture;
        // Drawn at once, because the next line reads the texture back.
        camera.DrawNow();
        AppData.Write($"Arts/Textures/StaticDirtTextures/staticDirtTexture_{Chance.Int(0, 65535)}.png", renderTexture.ReadBack().ToPng());
    }
}
