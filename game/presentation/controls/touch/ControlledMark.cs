/*
 * Takes the active player late in each frame and moves to his position. Outside running play, in a
 * close-up or without such a player the mark is off and stays put.
 */
using Turf;

namespace Touchline;

/// <summary>Lies under the footballer who gets the user's orders.</summary>
[FrameOrder(late: -5)]
public sealed class ControlledMark : Component
{
    public SceneObject mark = null!;

    protected override void LateInFrame()
    {
        var man = MatchManager.Current.IsPresent() && MatchManager.Current.MatchFlags == MatchStatus.Playing && !TeamInputListener.IsCloseUp ? TeamInputListener.Instance?.ActivePlayer : null;
        if (mark.IsOn != (man != null)) mark.IsOn = man != null;
        if (man != null) Place.Position = man.Position;
    }
}
