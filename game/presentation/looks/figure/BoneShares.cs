/*
 * Cuts a list of weights, one for each bone, down to the four largest and scales those to a sum of
 * 1. Blend mixes two such sets by spreading both over a full list of bones, where AddTo adds up
 * the shares of the same bone, and passing the result through Of.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Up to four bones that move a corner, and their shares.</summary>
readonly record struct BoneShares((byte A, byte B, byte C, byte D) Bones, Vector4 Weights)
{
    public static BoneShares Of(ReadOnlySpan<float> weights)
    {
        Span<int> best = stackalloc int[4];
        Span<float> share = stackalloc float[4];
        for (int i = 0; i < weights.Length; i++)
        {
            float w = weights[i];
            if (w <= 0.004f) continue;
            int at = 3;
            if (w <= share[at]) continue;
            // Slides smaller shares down to keep the largest first; of equal ones the lower bone
            // stays in front.
            for (; at > 0 && share[at - 1] < w; at--) (share[at], best[at]) = (share[at - 1], best[at - 1]);
            (share[at], best[at]) = (w, i);
        }
        var all = new Vector4(share[0], share[1], share[2], share[3]);
        return new(((byte)best[0], (byte)best[1], (byte)best[2], (byte)best[3]), all / MathF.Max(Vector4.Dot(all, Vector4.One), 1e-6f));
    }

    public static BoneShares Blend(BoneShares a, BoneShares b, float t)
    {
        Span<float> weights = stackalloc float[Human.Bones];
        a.AddTo(weights, 1 - t);
        b.AddTo(weights, t);
        return Of(weights);
    }

    void AddTo(Span<float> weights, float times)
    {
        weights[Bones.A] += Weights.X * times;
        weights[Bones.B] += Weights.Y * times;
        weights[Bones.C] += Weights.Z * times;
        weights[Bones.D] += Weights.W * times;
    }
}
