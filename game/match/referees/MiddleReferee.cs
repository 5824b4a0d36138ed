/*
 * Sends the referee to a point set off from the ball towards the centre and then sideways, and
 * keeps him facing the ball.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Keeps his distance from the ball on the side of the centre spot.</summary>
public sealed class MiddleReferee(MatchPlayer matchPlayer, GameTeam? gameTeam, Material? kitMaterial) : AbstractReferee(matchPlayer, gameTeam, kitMaterial)
{
    const float REFEREE_BALL_DISTANCE = 20, HORIZONTAL_DISTANCE_BY_BALL_Z_POSITION = 10; // m

    protected override void Follow(int fieldEndX, int fieldEndY, float deltaTime, float homeTeamOffSideLine, float awayTeamOffSideLine, Ball ball)
    {
        var at = ball.Place.Position;
        var toCentre = Geometry.Direction(new Vector3(fieldEndX / 2, 0, fieldEndY / 2) - at);
        // The shift points away from the middle, off the direct line from ball to centre. With
        // fieldEndY 64, a ball at z 20 gives -10, one at z 32 or 40 gives 10.
        float aside = at.Z < fieldEndY / 2 ? -HORIZONTAL_DISTANCE_BY_BALL_Z_POSITION : HORIZONTAL_DISTANCE_BY_BALL_Z_POSITION;
        MoveTo(deltaTime, at + toCentre * REFEREE_BALL_DISTANCE + new Vector3(0, 0, aside), false, MovementType.Normal);
        FocusToBall(deltaTime, ball);
    }
}
