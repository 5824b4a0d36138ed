using System.Numerics;

namespace Turf;

/// <summary>Places its children that are on. A subclass measures and arranges one axis at a time.</summary>
public abstract class LayoutGroup : Component, IArranges, IHasSize
{
    readonly List<UiRect> _items = [];
    readonly float[] _minimum = new float[2], _preferred = new float[2], _flexible = new float[2];

    /// <summary>Space inside the edges: left, top, right, bottom.</summary>
    public Vector4 Padding;

    /// <summary>In order, without those that are off or ignore layout.</summary>
    protected IReadOnlyList<UiRect> Items => _items;

    protected UiRect Rect => Get<UiRect>() ?? Object.Add<UiRect>();

    public float Minimum(Axis axis) => _minimum[(int)axis];
    public float Preferred(Axis axis) => _preferred[(int)axis];
    public float Flexible(Axis axis) => _flexible[(int)axis];

    protected abstract void Measure(Axis axis);
    protected abstract void Arrange(Axis axis);

    /// <summary>What a subclass found out in <see cref="Measure"/>, padding included.</summary>
    protected void Report(Axis axis, float minimum, float preferred, float flexible = 0)
    {
        _minimum[(int)axis] = minimum;
        _preferred[(int)axis] = MathF.Max(minimum, preferred);
        _flexible[(int)axis] = flexible;
    }

    /// <summary>Puts an item at a distance from the top left corner.</summary>
    protected static void Put(UiRect item, Axis axis, float fromStart, float size) => item.PlaceInGroup(axis, fromStart, size);

    protected float Start(Axis axis) => axis == Axis.X ? Padding.X : Padding.Y;
    protected float Around(Axis axis) => axis == Axis.X ? Padding.X + Padding.Z : Padding.Y + Padding.W;

    /// <summary>The size given in content or code, else what the item's content asks for. What grows starts at nothing, so that equal shares are equal.</summary>
    protected static float Wanted(UiRect item, Axis axis)
    {
        float own = item.OwnSize[(int)axis];
        if (item.Get<ItemSize>() is { } size && size.Wanted(axis) is >= 0 and var wanted) return wanted;
        if (own > 0) return own;
        if (Grows(item, axis) > 0) return 0;
        float largest = 0;
        foreach (var component in item.Object.ComponentList)
            if (component is IHasSize content) largest = MathF.Max(largest, content.Preferred(axis));
        return largest;
    }

    protected static float Least(UiRect item, Axis axis) => item.Get<ItemSize>() is { } size ? size.Least(axis) : 0;

    protected static float Grows(UiRect item, Axis axis) => item.Get<ItemSize>() is { } size ? size.Grow[(int)axis] : 0;

    protected static bool HasOwnSize(UiRect item, Axis axis) => item.OwnSize[(int)axis] > 0 || item.Get<ItemSize>()?.Wanted(axis) >= 0;

    void IArranges.Measure(Axis axis)
    {
        if (axis == Axis.X) CollectItems();
        Measure(axis);
    }

    void IArranges.Arrange(Axis axis) => Arrange(axis);

    protected override void Enabled() => UiLayout.Join(this);
    protected override void Disabled() => UiLayout.Leave(this);

    void CollectItems()
    {
        _items.Clear();
        var (children, count) = (Object.ChildArray, Object.ChildCount);
        for (int i = 0; i < count; i++)
            if (children[i].IsOn && children[i].Get<UiRect>() is { } rect && rect.Get<ItemSize>() is not { IgnoresLayout: true }) _items.Add(rect);
    }
}

/// <summary>What an item wants from the layout group around it.</summary>
public sealed class ItemSize : Component
{
    /// <summary>Negative: as the content asks.</summary>
    public Vector2 Preferred = new(-1), Minimum;

    /// <summary>Shares of the room that is left over.</summary>
    public Vector2 Grow;

    public bool IgnoresLayout;

    internal float Wanted(Axis axis) => Preferred[(int)axis];
    internal float Least(Axis axis) => Minimum[(int)axis];
}
