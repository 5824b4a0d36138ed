/*
 * Places the side for penalties, corners, free kicks and kick-offs. The dead-ball methods share
 * PlaceForDeadBall, which matches men to authored spots by height, then places the keeper and the
 * taker. Kick-offs go through PlaceForKickOff, which matches by depth in the formation instead.
 * Both end in PutPlayerToFieldPosition for each man, and a taker is then set relative to the ball.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Where the side stands when a restart is taken.
public sealed partial class GameTeam
{
    const int TallMenForward = 5, TallMenAtFreeKick = 4; // the tallest take the most advanced spots
    const float KickerToBall = 1, KickOffTakerToBall = 0.5f; // m
    const int KickOffTakerIndex = 10; // in the line-up

    public void PutPlayerToFieldPosition(PlayerBase player, FieldPosition spot, GoalNet ownGoal, int fieldEndX, int fieldEndY, Vector3 ballPosition)
    {
        player.InstantStop();
        player.PlayerController.SetInstantPosition(FieldPositionUtility.PositionToVector3(ownGoal.Direction, fieldEndX, fieldEndY, spot));
        // Must follow the move, since the turn is worked out from the player's new position.
        lookToBall(ballPosition, player);
    }

    /// <summary>Turns at once, about the vertical axis only.</summary>
    public static void lookToBall(Vector3 point, PlayerBase player)
    {
        var way = (point - player.Position) with { Y = 0 };
        // A man right on the point has no direction to face and keeps his rotation.
        if (Geometry.Direction(way) != Vector3.Zero) player.PlayerController.SetInstantRotation(Geometry.Facing(way));
    }

    /// <summary>Everybody but the taker waits outside the stadium's limits before the goal that is shot at.</summary>
    public void PenaltyFoulPosition(PlayerBase? kicker, IFieldPositioning data, int fieldEndX, int fieldEndY, GameTeam kickingTeam, GoalNet ownGoal, Ball ball)
    {
        PlaceForDeadBall(kicker, data, fieldEndX, fieldEndY, ownGoal, ball, TallMenForward);
        bool isHome = kickingTeam == MatchManager.Current.GameTeam1;
        var stadium = StadiumManager.Instance!;
        foreach (var player in GamePlayers)
        {
            if (player.IsGK) continue;
            var at = player.Position;
            // The limit works one way only. When the home side kicks, a man whose X is above
            // XFieldAway is pulled back to it and one below stays; when the away side kicks,
            // XFieldHome is the lower bound.
            float x = isHome ? MathF.Min(at.X, stadium.XFieldAway) : MathF.Max(at.X, stadium.XFieldHome);
            if (x != at.X) player.PlayerController.SetInstantPosition(at with { X = x });
        }
    }

    public void CornerPrePosition(PlayerBase? kicker, IFieldPositioning data, int fieldEndX, int fieldEndY, GoalNet ownGoal, Ball ball) =>
        PlaceForDeadBall(kicker, data, fieldEndX, fieldEndY, ownGoal, ball, TallMenForward);

    public void FreeKickPrePosition(PlayerBase? kicker, IFieldPositioning data, int fieldEndX, int fieldEndY, GoalNet ownGoal, Ball ball) =>
        PlaceForDeadBall(kicker, data, fieldEndX, fieldEndY, ownGoal, ball, TallMenAtFreeKick);

    void PlaceForDeadBall(PlayerBase? kicker, IFieldPositioning data, int fieldEndX, int fieldEndY, GoalNet ownGoal, Ball ball, int tallMen)
    {
        var ballPosition = ball.Place.Position;
        // OrderByDescending is stable, so men of equal height keep their current order in
        // GamePlayers.
        var men = GamePlayers.Where(player => player != kicker && !player.IsGK).OrderByDescending(player => player.MatchPlayer.Player.height).ToArray();
        var spots = data.FieldPositions.Where(spot => spot.Position != Positions.GK).OrderByDescending(spot => spot.VerticalPlacement).ToArray();
        // Shuffling within each group varies the picture without mixing them. With tallMen 5, the
        // five tallest share the five most advanced spots at random, and the others share the
        // rest.
        FieldPosition[] arranged = [.. Chance.Shuffled(spots.Take(tallMen)), .. Chance.Shuffled(spots.Skip(tallMen))];
        // With a taker taken out, nine men may meet ten outfield spots; the last of the shuffled
        // spots then stays empty.
        for (int i = 0; i < Math.Min(men.Length, arranged.Length); i++)
            PutPlayerToFieldPosition(men[i], arranged[i], ownGoal, fieldEndX, fieldEndY, ballPosition);

        // The data must hold a GK spot, or First throws. A keeper who takes the kick himself is
        // placed below instead.
        if (Goalkeeper is { } keeper && keeper != kicker)
            PutPlayerToFieldPosition(keeper, data.FieldPositions.First(spot => spot.Position == Positions.GK), ownGoal, fieldEndX, fieldEndY, ballPosition);

        if (kicker == null) return;
        // Points from the ball to ownGoal. With that goal at x = 0 and the ball at x = 80 it is
        // (-1, 0, 0), so the kicker is put at x = 81, facing the goal.
        var home = Geometry.Direction(ownGoal.Position - ballPosition);
        kicker.InstantStop();
        // Y is set to 0 so that he stands on the ground whatever the height of the ball.
        kicker.PlayerController.SetInstantPosition((ballPosition - home * KickerToBall) with { Y = 0 });
        if (home != Vector3.Zero) kicker.PlayerController.SetInstantRotation(Geometry.Facing(home with { Y = 0 }));
    }

    public void PrePositionDefensiveKickOff(int fieldEndX, int fieldEndY, GoalNet ownGoal) =>
        PlaceForKickOff(KickOffPositioning.Current.FieldPositions, fieldEndX, fieldEndY, ownGoal);

    public void PrePositionForOffensiveKickOff(int fieldEndX, int fieldEndY, GoalNet ownGoal)
    {
        PlaceForKickOff(KickOffPositioning_Starter.Current.FieldPositions, fieldEndX, fieldEndY, ownGoal);
        // Comes after the placing, because it overrides the spot that the taker has just been
        // given.
        KickOffPlayer(ownGoal);
    }

    /// <summary>The deepest men by formation take the deepest spots.</summary>
    void PlaceForKickOff(FieldPosition[] data, int fieldEndX, int fieldEndY, GoalNet ownGoal)
    {
        var ballPosition = MatchManager.Current.ball.Place.Position;
        var spots = data.OrderBy(spot => spot.VerticalPlacement).ToArray();
        // Depth comes from the open-play spot of each man's position, so FormalPositioning needs a
        // spot for every position in the side; GetPosition throws otherwise. The keeper is sorted
        // along with the rest.
        var men = GamePlayers.OrderBy(player => FormalPositioning.Current.GetPosition(player.MatchPlayer.Position).VerticalPlacement).ToArray();
        for (int i = 0; i < Math.Min(men.Length, spots.Length); i++)
            PutPlayerToFieldPosition(men[i], spots[i], ownGoal, fieldEndX, fieldEndY, ballPosition);
    }

    /// <summary>The number 10 stands half a metre beyond the ball and looks home.</summary>
    void KickOffPlayer(GoalNet ownGoal)
    {
        var match = MatchManager.Current;
        // If nobody has that index, the last outfield man in the present order of GamePlayers
        // takes it; a side without outfield men makes Last throw.
        var taker = GamePlayers.FirstOrDefault(player => player.MatchPlayer.Player.playerData?.IndexTeam == KickOffTakerIndex)
            ?? GamePlayers.Last(player => !player.IsGK);

        match.ball.ResetBall(match.CentreSpot);
        var home = Geometry.Direction((ownGoal.Position - match.CentreSpot) with { Y = 0 });
        // With the centre at x = 50 and our goal at x = 0, home is (-1, 0, 0) and he stands at x =
        // 50.5.
        taker.PlayerController.SetInstantPosition(match.CentreSpot - home * KickOffTakerToBall);
        taker.PlayerController.SetInstantRotation(Geometry.Facing(home));
        taker.IsKickOffHolder = true;
        match.ball.Hold(taker);
        match.ball.IgnoreCollisionTemporary(taker, 2);
        match.ball.getRigidbody.IsKinematic = true;
        match.playerKickOff = taker;
    }
}
