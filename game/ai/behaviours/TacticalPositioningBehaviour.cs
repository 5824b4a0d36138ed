/*
 * Moves a man to his tactical spot, or straight at the ball when he is the one chosen to press.
 * Behave first refreshes targetPosition, then drops out for men who can't or shouldn't move, then
 * asks MustPress. MustPress relies on Presser, which names one man per side, so that the rest keep
 * their shape.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Midfielders and forwards keep their place, and one of them presses a dangerous man with the ball.</summary>
public sealed class TacticalPositioningBehaviour : AbstractTacticalPositioning
{
    public override bool Behave(bool isAlreadyActive)
    {
        Player.CurrentAct = Acts.TacticalPositioning;
        targetPosition = TacticalSpot(Player.MarkingTarget);
        if (Player.isAnimBlockMove() || Player.LogicDisable) return false;
        if (!Player.m_isInOffside) targetPosition = OrCustomSpot(targetPosition);
        if (Player.IsWaller || Player.IsHoldingBall || Player.CaughtInOffside) return false;

        if (MustPress()) return GoTo(ball.Place.Position, MovementType.BestHeCanDo);

        // Steering round other men works on a copy, so targetPosition keeps the spot itself.
        var target = targetPosition;
        Player.AvoidMarkers(teammates, ref target, 10);
        Player.AvoidMarkers(opponents, ref target, 5);
        return GoTo(target, MovementType.Normal);
    }

    bool MustPress()
    {
        // Presser may return null, for instance when the second man is wanted and there is none;
        // that never equals Player, so he stays in place.
        if (Player.IsGK || ball.HolderPlayer is not { } holder || holder.GameTeam == Player.GameTeam || Presser(holder) != Player) return false;
        if (opponents.NearestTo(goalNet.Position) == holder) return true;
        if (StadiumManager.Instance is not { } stadium) return false;

        float x = ball.ballAssetPoint.Place.Position.X;
        return Player.GameTeam == MatchManager.Current.GameTeam1 ? x < stadium.LineDirectHome : x > stadium.LineDirectAway;
    }

    /// <summary>The nearest man, or the second when the first already runs beside the holder.</summary>
    PlayerBase? Presser(PlayerBase holder)
    {
        var place = ball.Place.Position;
        PlayerBase? first = null, second = null;
        float nearest = float.PositiveInfinity, next = float.PositiveInfinity;
        foreach (var mate in teammates)
        {
            float distance = Vector3.DistanceSquared(mate.Position, place);
            // The right side is read before anything is assigned, so the old first man becomes
            // second. Squared distances 9, 4, 6 end with 4 first and 6 second.
            if (distance < nearest) (second, next, first, nearest) = (first, nearest, mate, distance);
            else if (distance < next) (second, next) = (mate, distance);
        }
        // A dot product of zero or more means that the two directions are at most 90 degrees
        // apart.
        bool runsAlong = first != null && Vector3.Dot(Geometry.Direction(first.Direction), Geometry.Direction(holder.Direction)) >= 0;
        return runsAlong ? second : first;
    }
}
