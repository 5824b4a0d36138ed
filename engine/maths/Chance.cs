using System.Numerics;

namespace Turf;

/// <summary>The one random source of match and menus, for the main thread; workers have <see cref="ForWorkers"/>.</summary>
public static class Chance
{
    static Random _random = new();

    /// <summary>Safe from any thread, not seeded.</summary>
    public static Random ForWorkers => Random.Shared;

    public static void Seed(int seed) => _random = new(seed);

    /// <summary>From <paramref name="from"/> up to but without <paramref name="below"/>; the first when both are equal.</summary>
    public static int Int(int from, int below) => from == below ? from : from < below ? _random.Next(from, below) : _random.Next(below + 1, from + 1);

    /// <summary>Both ends can come.</summary>
    public static float Float(float from, float to) => from + (to - from) * (float)(_random.Next(0, 1 << 24) / (double)((1 << 24) - 1));

    public static float Share() => Float(0, 1);

    public static Vector3 OnSphere()
    {
        float y = Float(-1, 1), turn = Float(0, MathF.Tau), r = MathF.Sqrt(MathF.Max(0, 1 - y * y));
        return new(r * MathF.Cos(turn), y, r * MathF.Sin(turn));
    }

    public static Vector3 InSphere() => OnSphere() * MathF.Cbrt(Share());

    public static T Pick<T>(IReadOnlyList<T> items) => items[Int(0, items.Count)];

    /// <summary>A new list in random order: each item gets a fresh random key.</summary>
    public static List<T> Shuffled<T>(IEnumerable<T> items) => [.. items.Select(item => (Key: _random.NextInt64(), Item: item)).OrderBy(pair => pair.Key).Select(pair => pair.Item)];
}
