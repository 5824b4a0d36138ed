using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Looks from the main stand and follows the ball, for as long as nobody else leads the cameras.</summary>
public sealed class StandCamera : Component
{
    const float Height = 17.5f, Back = -28, Smooth = 0.5f; // m, m, s

    Vector3 _at, _speed;

    protected override void LateInFrame()
    {
        if (Neighbours.Cameras != null || MatchManager.Current is not { } match || !match.IsPresent()) return;
        var ball = match.ball.Place.Position;
        _at = Geometry.DampTowards(_at, ball, ref _speed, Smooth, 60, Clock.RealFrameTime);
        Place.Position = new(Math.Clamp(_at.X, 20, match.fieldEndX - 20), Height, Back);
        Place.LookAt(new Vector3(_at.X, 0, _at.Z * 0.6f + 12));
    }
}
