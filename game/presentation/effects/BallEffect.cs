using Turf;

namespace Touchline;

/// <summary>Rides on the ball with effects that knock over opponents whom it hits.</summary>
public sealed class BallEffect : Component
{
    protected override void EachFrame()
    {
        if (!Ball.Current.IsPresent()) return;
        var ball = Ball.Current.Place.Position;
        Place.LookAt(ball); // so it faces along the ball's last way
        Place.Position = ball;
    }

    protected override void Touched(Contact contact)
    {
        if (contact.OtherRoot.Layer != Layers.Number(Tags.PLAYER_LAYER) || contact.OtherRoot.Get<IPlayerController>() is not { BasePlayer: { } hit }) return;
        if (Ball.Current.PlayerHitBall is not { } kicker) return;
        foreach (var child in Object.Children)
        {
            if (child.Get<PoolObjectDeactive>() is not { buff: eBUff.Strugge } || hit.GameTeam == kicker.GameTeam) continue;
            Log.Debug($"The ball of {kicker.GuidID} knocks {hit.GuidID} over");
            hit.Struggle(true, checkFoul: false);
            return;
        }
    }
}
