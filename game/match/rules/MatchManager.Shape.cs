/*
 * Moves footballers and referees at once to the places a restart needs. PrePositionTeamsForKickOff
 * resets ball and orders, then lines up both sides and starts the count-down, or passes control to
 * CHeckPenaltyMode in the shoot-out. For free kicks, PushPlayersAwayFromShooterInField clears the
 * space round the taker and LineUpBeforeTaker spreads both sides in depth ahead of him. Places for
 * free kicks are held within 0 to fieldEndX and 0 to fieldEndY, and keep each man's height.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Puts footballers and referees where a restart needs them.
public sealed partial class MatchManager
{
    const float PushRadius = 8, PushDistance = 7; // m around the taker
    const float InFront = 0.3f; // cosine
    const float RefereeFromSpot = 10;
    const int LineTries = 8;
    const float LineSpacing = 5;

    /// <summary>Lines both sides up for a kick-off and starts its count-down. In the shoot-out it checks the last kick instead.</summary>
    public void PrePositionTeamsForKickOff()
    {
        Neighbours.InputMobile?.ResetSkillMove();
        ShowBallModel();
        if (!isPenaltyMode) ball.ResetBall(CentreSpot);
        ball.getRigidbody.IsKinematic = true;
        DropUserOrders();
        foreach (var player in AllPlayers) player.PlayerController.Animator.SetTrigger(PlayerAnimatorVariable.empty, false, true);
        ActionPlayer = MatchFoul = eMatchFoul.None;
        // Ball, animations and user orders are already reset by now; a finished match gets no new
        // line-up.
        if (IsEndMatch) return;
        if (isPenaltyMode)
        {
            CHeckPenaltyMode();
            return;
        }

        Neighbours.InputMobile?.ShowCancelButton();
        PlaceReferees();
        foreach (var player in AllPlayers)
        {
            player.isDribble = false;
            player.PlayerController.Animator.SetTrigger(PlayerAnimatorVariable.Idle, false, true);
        }
        // The value 1 gives team 1 the defensive line-up, so team 2 takes this kick-off; any other
        // value gives it to team 1.
        if (whichTeamStarted == 1)
        {
            GameTeam1.PrePositionDefensiveKickOff(fieldEndX, fieldEndY, goalNet1);
            GameTeam2.PrePositionForOffensiveKickOff(fieldEndX, fieldEndY, goalNet2);
        }
        else
        {
            GameTeam1.PrePositionForOffensiveKickOff(fieldEndX, fieldEndY, goalNet1);
            GameTeam2.PrePositionDefensiveKickOff(fieldEndX, fieldEndY, goalNet2);
        }
        foreach (var player in AllPlayers) player.PlayerController.IsPhysicsEnabled = false; // the kick-off switches it on again

        if (Neighbours.GameplayServer != null)
        {
            Neighbours.BallShow?.SendUpdateNow();
            Neighbours.BallShow?.ShowLogo();
        }
        kickOffDone = FirstTimeMatch = false;
        StadiumManager.Instance?.ShowLogo(GameTeam1.Team.Team, GameTeam2.Team.Team, homeTeamScore, awayTeamScore, 3, false);
        UpdateLogicReplay();
        StartKickoffCounter();
    }

    /// <summary>
    /// Expects at least three referees: 0 on the near side line, 1 beside the centre spot, 2 on the
    /// far side line, each facing across the pitch. A null list is skipped.
    /// </summary>
    void PlaceReferees()
    {
        if (Referees is not { } referees) return;
        foreach (var referee in referees) referee.InstantStop();
        int half = fieldEndX / 2; // whole metres for the linesmen
        Stand(referees[0], new(half, 0, 0), Vector3.UnitZ);
        Stand(referees[1], CentreSpot + new Vector3(0, 0, RefereeFromSpot), -Vector3.UnitZ);
        Stand(referees[2], new(half, 0, fieldEndY), -Vector3.UnitZ);
    }

    static void Stand(PlayerBase man, Vector3 position, Vector3 facing)
    {
        man.PlayerController.SetInstantPosition(position);
        man.PlayerController.SetInstantRotation(Geometry.Facing(facing));
    }

    /// <summary>Footballers and referees in one row, until the match has been created.</summary>
    void OriginateAll()
    {
        int count = AllPlayers.Count, place = 0;
        foreach (var player in AllPlayers) Line(player);
        foreach (var referee in Referees ?? []) Line(referee);

        void Line(PlayerBase man)
        {
            // Men stand 0.75 m apart and 0.375 is half of that, which centres the footballers:
            // with 22 of them the first stands 7.5 m before the middle and the last 8.25 m past
            // it. Referees continue the row.
            Stand(man, new(fieldEndX / 2 - count * 0.375f + 0.75f * ++place, 0, fieldEndY / 3f), -Vector3.UnitZ);
            man.InstantStop();
        }
    }

    /// <summary>Nobody but the wall stays near the taker.</summary>
    void PushPlayersAwayFromShooterInField(PlayerBase shooter, float radius, float pushDistance)
    {
        foreach (var player in AllPlayers)
            if (!player.IsWaller) ProcessPush(player, shooter, radius, pushDistance);
        foreach (var referee in Referees ?? []) ProcessPush(referee, shooter, radius, pushDistance);
    }

    /// <summary>
    /// Moves a man standing inside the radius by pushDistance, straight away from the shooter or,
    /// if he is in front, to one side. A man 3 m behind ends 10 m away, if the pitch has room.
    /// </summary>
    void ProcessPush(PlayerBase other, PlayerBase shooter, float radius, float pushDistance)
    {
        var (from, at) = (shooter.Position, other.Position);
        var offset = at - from;
        float distance = offset.Length();
        if (other == shooter || distance >= radius) return;

        var forward = Geometry.Direction(shooter.PlayerController.Forward);
        var away = Geometry.Direction(offset);
        var push = away;
        // A cosine above 0.3 means within about 72 degrees of the kicking direction. A man 4 m
        // straight ahead goes 7 m aside and ends about 8.1 m from the shooter.
        if (Vector3.Dot(forward, away) > InFront)
        {
            push = Geometry.Direction(Vector3.Cross(Vector3.UnitY, forward)); // aside, not along the kick
            if (Chance.Share() <= 0.5f) push = -push;
        }
        var target = at + push * pushDistance;
        // The random side may lead across the front and closer to the shooter; then the opposite
        // side is taken.
        if (Vector3.Distance(target, from) < distance) target = at - push * pushDistance;
        target = new(Math.Clamp(target.X, 0, fieldEndX), at.Y, Math.Clamp(target.Z, 0, fieldEndY));
        // Clamping to the pitch can eat up the push, so he is moved only if he gains more than 5
        // cm.
        if (Vector3.Distance(target, from) > distance + 0.05f) other.PlayerController.SetInstantPosition(target);
    }

    /// <summary>An indirect free kick: both sides wait in depth before the taker.</summary>
    void LineUpBeforeTaker(PlayerBase taker, GameTeam defenders)
    {
        // Shared by both sides, so defenders also avoid places taken by attackers. Team-mates
        // stand 12, 18, 24 m ahead and so on, defenders 20, 25, 30 m; skipped men do not use up a
        // step.
        var used = new List<Vector3>(20);
        int i = 0;
        foreach (var player in taker.GameTeam.GamePlayers)
            if (!player.IsGK && player != taker) SetTacticalLinedPosition(player, used, taker, 12 + 6 * i++, 15);
        i = 0;
        foreach (var player in defenders.GamePlayers)
            if (!player.IsGK) SetTacticalLinedPosition(player, used, taker, 20 + 5 * i++, 10);
    }

    /// <summary>Keeps his sideways offset and moves to a distance ahead of the taker, not too near to the goal and to others.</summary>
    void SetTacticalLinedPosition(PlayerBase player, List<Vector3> usedPositions, PlayerBase taker, float targetDistance, float minGoalDistance)
    {
        var from = taker.Position;
        var forward = Geometry.Direction(taker.PlayerController.Forward);
        var lateral = player.Position - from;
        // Taking out the part along the taker's direction leaves only the sideways offset.
        lateral -= forward * Vector3.Dot(lateral, forward);

        var place = from + forward * targetDistance + lateral;
        // Measures how far the goal still lies ahead of the place. With 5 m left and a minimum of
        // 15, he is drawn back 10 m.
        float ahead = Vector3.Dot(taker.TargetGoalNet - place, forward);
        if (ahead < minGoalDistance) place -= forward * (minGoalDistance - ahead);
        var side = Vector3.Cross(Vector3.UnitY, forward) * (0.6f * LineSpacing);
        for (int i = 0; i < LineTries && usedPositions.Exists(used => Vector3.DistanceSquared(used, place) < LineSpacing * LineSpacing); i++)
            place += i % 2 == 0 ? side : -side;

        place = new(Math.Clamp(place.X, 0, fieldEndX), player.Position.Y, Math.Clamp(place.Z, 0, fieldEndY));
        player.PlayerController.SetInstantPosition(place);
        // The clamped place is stored, so later men are compared with where he really stands.
        usedPositions.Add(place);
    }

    /// <summary>True: bodies only stand where they are put, until the free kick is struck.</summary>
    public void SetKinematicPlayers(bool isEnable)
    {
        foreach (var player in AllPlayers) player.PlayerController.GetRigidbody.IsKinematic = isEnable;
    }
}
