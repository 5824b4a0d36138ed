using Turf;

namespace Touchline;

/// <summary>Carries the effects that ride on the ball; some of them knock over the opponents that the ball meets.</summary>
[FrameOrder(late: -10)]
public sealed class BallEffect : Component
{
    static readonly int PlayerLayer = Layers.Number("Player");

    protected override void LateInFrame()
    {
        if (Ball.Current.IsPresent()) Follow(Ball.Current.getRigidbody.SmoothPosition);
    }

    /// <summary>Turns to where the ball is now, then goes there, so it faces the way the ball flies.</summary>
    void Follow(System.Numerics.Vector3 ball)
    {
        Place.LookAt(ball);
        Place.Position = ball;
    }

    protected override void Touched(Contact contact)
    {
        if (contact.OtherRoot.Layer != PlayerLayer) return;
        if (contact.OtherRoot.FirstBelow<CodeBasedController>()?.BasePlayer is { } hit) Meet(hit);
    }

    internal void Meet(PlayerBase hit)
    {
        var kicker = Ball.Current.PlayerHitBall;
        if (kicker == null || hit.GameTeam == kicker.GameTeam) return;
        foreach (var effect in Object.Below<PoolObjectDeactive>())
        {
            if (effect.buff != eBUff.Strugge) continue;
            hit.Struggle(isvangra: true, checkFoul: false);
            return;
        }
    }
}
