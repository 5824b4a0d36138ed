using Turf;

namespace Touchline;

/// <summary>Shows the match ball; where the match follows the network, something else moves it.</summary>
[FrameOrder(late: -10)]
public sealed class BallCopy : Component
{
    protected override void LateInFrame()
    {
        if (DataManager.Instance is { AutoPlay: true, isServer: false } || !Ball.Current.IsPresent()) return;
        var body = Ball.Current.getRigidbody;
        Place.Set(body.SmoothPosition, body.Rotation);
    }
}

/// <summary>Lets a clip of the ball's own animator free the ball.</summary>
public sealed class BallEvent : Component
{
    public void BallUpdateEvent(string eventname)
    {
        if (eventname != "Release") return;
        var ball = Ball.Current;
        ball.Release(0);
        ball.getRigidbody.Velocity *= 0.5f;
        ball.getRigidbody.Spin = System.Numerics.Vector3.Zero;
    }
}
