/*
 * Builds and keeps one chain of three meshes for each hair name asked for. For works from the
 * coarsest level to the finest, adding hair to a copy of the shared bald body from Body, and hangs
 * each finished mesh on the next finer one.
 */
using Turf;

namespace Touchline;

/// <summary>The footballer's mesh for each way to wear hair, built when first asked for. Coarser ones hang on it.</summary>
static class FigureMeshes
{
    static readonly float[] CoarserBelow = [110, 26]; // pixels a metre
    static readonly FigureSketch?[] Bodies = new FigureSketch?[3];
    static readonly Dictionary<string, Mesh> Known = [];

    public static Mesh For(string hair)
    {
        if (Known.TryGetValue(hair, out var known)) return known;
        // An unknown name gets Hair_Crop, and the result is kept under the name that was asked
        // for.
        var style = Array.Find(FigureHair.Styles, s => s.Name == hair) ?? FigureHair.Styles[2];
        Mesh? mesh = null;
        for (int level = 2; level >= 0; level--)
        {
            // The copy keeps one style's hair out of the body that the others start from.
            var sketch = Body(level).Copy();
            style.AddTo(sketch, level);
            var finer = sketch.ToMesh($"Footballer {style.Name} {level}");
            if (level < 2)
            {
                FaceShapes.AddTo(finer);
                (finer.Coarser, finer.CoarserBelow) = (mesh, CoarserBelow[level]);
            }
            mesh = finer;
        }
        return Known[hair] = mesh!;
    }

    static FigureSketch Body(int level)
    {
        if (Bodies[level] is { } known) return known;
        var body = FigureBuilder.Build(level);
        // Baked once for each level, before there is hair; FigureHair sets its own sky shares.
        SkyShade.Bake(body);
        return Bodies[level] = body;
    }
}
