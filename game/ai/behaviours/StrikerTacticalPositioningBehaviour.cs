/*
 * Sends a forward without the ball to his tactical spot while his side attacks, first moving that
 * spot up if it trails the ball.
 */
namespace Touchline;

/// <summary>Forwards stay level with their side's attack.</summary>
public sealed class StrikerTacticalPositioningBehaviour : AbstractTacticalPositioning
{
    public override bool Behave(bool isAlreadyActive)
    {
        if (teamBehaviour != TeamBehaviour.Attacking || Player.IsHoldingBall || this.IsBallAtMyFeet()) return false;
        Player.CurrentAct = Acts.StrikerTacticalBehaviour;

        var spot = TacticalSpot(null);
        var ballPlace = ball.Place.Position;
        float attack = goalNet.Direction.X, behindBall = ballPlace.X - attack;
        // The sign of attack lets one test serve both directions. With attack 1 and the ball at
        // 60, a spot at 50 moves up to 59, while one at 70 stays.
        if ((behindBall - spot.X) * attack > 0) spot.X = behindBall;
        targetPosition = spot;

        var movement = Player.IsFrontOfMe(ballPlace, 0) ? MovementType.BestHeCanDo : RequiredMovementType(Player.Position, spot);
        if (Player.CaughtInOffside) return false;
        Player.AvoidMarkers(opponents, ref spot, 5);
        return GoTo(spot, movement);
    }
}
