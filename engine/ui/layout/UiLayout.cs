namespace Turf;

/// <summary>
/// Arranges everything before drawing: widths first, then heights, because a text's height follows from its width.
/// Sizes are measured from the inside out, places given from the outside in.
/// </summary>
static class UiLayout
{
    static readonly List<IArranges> Active = [];
    static readonly List<(int Rank, IArranges Item)> Turn = [];

    public static void Join(IArranges item) => Active.Add(item);
    public static void Leave(IArranges item) => Active.Remove(item);

    public static void Run()
    {
        foreach (var canvas in Canvas.InOrder) canvas.FollowScreen();
        Run(null);
    }

    /// <summary>Only what lies at or below an object.</summary>
    public static void Run(SceneObject? below)
    {
        Turn.Clear();
        foreach (var item in Active)
        {
            int depth = 0;
            bool isBelow = below == null;
            for (var at = item.Object; at != null; at = at.Parent)
            {
                depth++;
                isBelow |= at == below;
            }
            if (isBelow) Turn.Add((depth * 3 + item switch { FitContent => 0, KeepAspect => 1, _ => 2 }, item)); // a group needs its own size first
        }
        if (Turn.Count == 0) return;
        Turn.Sort(static (a, b) => a.Rank.CompareTo(b.Rank));
        Arrange(Axis.X);
        Arrange(Axis.Y);
    }

    static void Arrange(Axis axis)
    {
        for (int i = Turn.Count - 1; i >= 0; i--) Turn[i].Item.Measure(axis);
        for (int i = 0; i < Turn.Count; i++) Turn[i].Item.Arrange(axis);
    }
}

/// <summary>Gives sizes or places to itself or to what lies below.</summary>
interface IArranges
{
    SceneObject Object { get; }
    void Measure(Axis axis);
    void Arrange(Axis axis);
}

/// <summary>Knows how large it would like to be.</summary>
public interface IHasSize
{
    float Preferred(Axis axis);
}
