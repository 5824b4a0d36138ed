using Turf;

namespace Touchline;

/// <summary>Something that can be drawn; the higher its rate, the more often.</summary>
public interface IDroppable
{
    int Rate { get; }
}

/// <summary>Draws one of several items by their rates, which count as they were at the start.</summary>
public sealed class Dropper<T>(T[] randomizables) where T : class, IDroppable
{
    readonly int _total = randomizables.Sum(item => item.Rate);

    public T? Select()
    {
        int draw = Chance.Int(0, _total), sum = 0;
        foreach (var item in randomizables)
        {
            sum += item.Rate;
            if (sum >= draw) return item;
        }
        return null;
    }
}
