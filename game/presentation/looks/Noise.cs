/*
 * Makes square grey textures from several layers of random heights laid over one another. Make
 * lets AddLayer add each layer into one array of floats, then turns the sums into opaque grey
 * pixels. Both textures are lazy, so each is made once, when first asked for.
 */
using Turf;

namespace Touchline;

/// <summary>Grey clouds that repeat without a seam: grass, folds, hair and sky are made from them.</summary>
public static class Noise
{
    const int Size = 256;

    /// <summary>Fine grain over broad patches.</summary>
    public static readonly Lazy<Texture> Grain = new(() => Make(5, (2, 0.5f), (4, 0.7f), (8, 0.5f), (32, 0.45f), (64, 0.4f)));

    /// <summary>Soft and billowing.</summary>
    public static readonly Lazy<Texture> Clouds = new(() => Make(9, (8, 0.12f), (16, 0.25f), (32, 0.5f), (64, 0.8f)));

    static Texture Make(int seed, params (int Cell, float Weight)[] layers)
    {
        var random = new Random(seed); // the same pictures in every run
        float[] sum = new float[Size * Size];
        foreach (var (cell, weight) in layers) AddLayer(sum, random, cell, weight);

        byte[] pixels = new byte[Size * Size * 4];
        for (int i = 0; i < sum.Length; i++)
        {
            // A sum of 0 is mid grey. Grain's weights add up to 2.55, so a sum can come near
            // 1.275, and 1.275 × 150 = 191 leaves the range of a byte without the clamp.
            byte grey = (byte)Math.Clamp(127.5f + sum[i] * 150, 0, 255);
            (pixels[4 * i], pixels[4 * i + 1], pixels[4 * i + 2], pixels[4 * i + 3]) = (grey, grey, grey, 255);
        }
        return new(Size, Size, pixels) { Name = "noise", Repeats = true };
    }

    static void AddLayer(float[] sum, Random random, int cell, float weight)
    {
        int count = Size / cell;
        float[] heights = new float[count * count];
        for (int i = 0; i < heights.Length; i++) heights[i] = random.NextSingle() - 0.5f;
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                int column = x / cell, row = y / cell;
                float u = Soft((float)(x % cell) / cell), v = Soft((float)(y % cell) / cell);
                sum[y * Size + x] += weight * float.Lerp(float.Lerp(At(column, row), At(column + 1, row), u), float.Lerp(At(column, row + 1), At(column + 1, row + 1), u), v);
            }

        // Wraps past the last column and row to the first, which hides the seam: with cell 64,
        // count is 4 and column 4 reads column 0. This needs cells that divide 256.
        float At(int column, int row) => heights[row % count * count + column % count];
        static float Soft(float t) => t * t * (3 - 2 * t);
    }
}
