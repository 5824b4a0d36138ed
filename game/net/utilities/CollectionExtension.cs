namespace Touchline;

/// <summary>Chance on lists, from any thread.</summary>
public static class CollectionExtension
{
    public static T RandomElement<T>(this IReadOnlyList<T> list) => list[Random.Shared.Next(list.Count)];

    public static void Shuffle<T>(this IList<T> list) => Helper.Shuffle(list);
}
