using System.Numerics;

namespace Turf;

/// <summary>How long things take, in seconds. They move like a pass: fast away, rolling out (<see cref="Ease.CubicOut"/>).</summary>
public static class Motion
{
    public const float Touch = 0.08f; // a press, the focus ring
    public const float Pass = 0.18f; // tabs, toggles, chosen rows
    public const float Run = 0.30f; // screens, sheets, dialogs
    public const float Goal = 0.60f; // rewards and results; only these overshoot (Ease.BackOut)
    public const float Step = 0.04f; // between the rows of a list
    public const int MostSteps = 8; // the rest comes at once

    /// <summary>Fades an object in or out and moves it from or to a distance. Its group is made when it has none.</summary>
    internal static Tweening Slide(UiRect rect, bool isIn, Vector2 distance, float seconds, float delay = 0)
    {
        var group = GroupOf(rect);
        if (isIn) Show(rect, group, 0, distance);
        return Tween.Value(isIn ? 0 : group.Alpha, isIn ? 1 : 0, seconds, share => Show(rect, group, share, distance), isIn ? Ease.CubicOut : Ease.CubicIn, delay, rect);
    }

    internal static void Rest(UiRect rect) => Show(rect, GroupOf(rect), 1, default);

    static UiGroup GroupOf(UiRect rect) => rect.Get<UiGroup>() ?? rect.Object.Add<UiGroup>();

    static void Show(UiRect rect, UiGroup group, float share, Vector2 distance)
    {
        group.Alpha = share;
        rect.Shift = distance * (1 - share);
    }
}
