/*
 * Awards and sets up the restart when the ball has left the pitch, judged by which side touched it
 * last. Throw-ins and goal kicks are passed on to Foul. A corner runs in two steps: Corner freezes
 * the match, and SetUpCorner, 2 s later, places ball, teams and taker. The out index is carried
 * through unchanged and selects the spot, the attacking side and the side line.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Balls that leave the pitch: throw-ins, goal kicks and corners. An out index is 0 or 1 at team 1's goal line, 2 or 3 at team 2's; the odd ones lie at the far side line.
public sealed partial class MatchManager
{
    const float CornerSetUp = 2; // s from the award to the line-up
    const float CornerTakerBehindLine = 1; // m beyond the side line

    void OnThrowIn(ThrowInEvent throwIn)
    {
        // Only Z is brought back onto the pitch; X stays where the ball went out. If nobody has
        // touched the ball, GameTeam1 gets the throw.
        var position = throwIn.Position with { Z = Math.Clamp(throwIn.Position.Z, 0, fieldEndY) };
        Foul(FoulType.ThrowIn, position, ball.LastTouchedPlayer?.GameTeam == GameTeam1 ? GameTeam2 : GameTeam1, Positions.GK);
    }

    void OnCorner(OutEvent outEvent)
    {
        if (isPenaltyMode) return;
        var attackers = outEvent.Part <= 1 ? GameTeam2 : GameTeam1;
        // With Part 0, a last touch by team 2 gives team 1 a goal kick; any other last touch, or
        // none, gives team 2 the corner.
        if (ball.LastTouchedPlayer?.GameTeam == attackers) GoalKick(outEvent.Part);
        else Corner(outEvent.Part);
    }

    public void GoalKick(int goalKickIndex)
    {
        EventManager.Trigger(new ShootWentOutEvent(ball.Velocity.Length()));
        foreach (var player in AllPlayers) player.ResetActionKickPass();
        Foul(FoulType.GoalKick, goalKickSpots[goalKickIndex].Place.Position, goalKickIndex < 2 ? GameTeam1 : GameTeam2, Positions.ParametersCount);
    }

    public void Corner(int cornerIndex)
    {
        DropUserOrders();
        if (MatchFlags == MatchStatus.Special || isDirectFreeKick) return;
        foreach (var player in AllPlayers)
        {
            player.isDribble = false;
            player.ResetAction();
        }
        EventManager.Trigger(new CornerEvent(cornerIndex));
        MatchFlags = MatchStatus.Freeze;
        ResetOffsides();
        SetOutColliders(true);
        FoulAction = true;
        isWaitingFoul = false; // the corner settles whatever was under review
        MatchFoul = eMatchFoul.None;
        WaitForMoment(CornerSetUp, () => SetUpCorner(cornerIndex));
    }

    void SetUpCorner(int cornerIndex)
    {
        EventManager.Trigger(new RefereeShortWhistleEvent());
        // In this state CheckShootDrag ignores the user's drag, while CanIMove lets the men
        // without the ball act.
        MatchFlags = MatchStatus.WaitingForKickOff;
        SetOutColliders(false);
        bool isHomeAttacking = cornerIndex > 1;
        var attackers = isHomeAttacking ? GameTeam1 : GameTeam2;
        var spot = cornerSpots[cornerIndex].Place.Position;
        ball.ResetBall(spot);

        var taker = CornerTaker(attackers);
        IFieldPositioning attack = AttackerCornerPositioning.Current, defence = DefenderCornerPositioning.Current;
        GameTeam1.CornerPrePosition(isHomeAttacking ? taker : null, isHomeAttacking ? attack : defence, fieldEndX, fieldEndY, goalNet1, ball);
        GameTeam2.CornerPrePosition(isHomeAttacking ? null : taker, isHomeAttacking ? defence : attack, fieldEndX, fieldEndY, goalNet2, ball);

        // Odd corners lie at the far side line, so the taker steps outwards to +Z; even ones to
        // -Z. This follows CornerPrePosition so that his place here is the final one.
        float beyond = cornerIndex % 2 == 1 ? CornerTakerBehindLine : -CornerTakerBehindLine;
        taker.PlayerController.SetInstantPosition(spot + new Vector3(0, 0, beyond));
        GameTeam.lookToBall(spot, taker);
        taker.IsCornerHolder = true;
        ball.Hold(taker);

        Neighbours.Cameras?.SetCameraCorner(CentreSpot, taker.Position, 0, 15);
        if (Neighbours.GameplayServer != null) Neighbours.BallShow?.SendUpdateNow();
        Neighbours.Stream?.SendFreeKick("Conner", 2);
    }

    /// <summary>The side's chosen taker, else its best long passer.</summary>
    static PlayerBase CornerTaker(GameTeam attackers)
    {
        // The chosen taker is returned at once, even a goalkeeper. The fallback skips goalkeepers
        // and keeps the first of equals, so the side needs at least one outfield man.
        PlayerBase? best = null;
        foreach (var player in attackers.GamePlayers)
        {
            if (player.MatchPlayer.Player.IndexTeam == attackers.Team.Team.ConnerIndexTeam) return player;
            if (!player.IsGK && (best == null || player.MatchPlayer.GetLongBall > best.MatchPlayer.GetLongBall)) best = player;
        }
        return best!;
    }
}
