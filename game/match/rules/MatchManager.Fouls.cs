/*
 * Stops play and, after a delay, lines up both teams and gives the ball to the taker. SetFoul
 * raises an event, OnFreeKick stores the kind of kick in isPenalty and isDirectFreeKick, and Foul
 * freezes the match and schedules SetUpRestart. That step places the defenders before the
 * attackers and the taker. The kind is held in shared fields that are read only when the delayed
 * step runs, so changing them in between changes the restart. MatchFlags goes from Freeze to one
 * of two waiting states on the way.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// The one way to every restart but corners and kick-offs: free kicks, penalties, throw-ins and goal kicks.
public sealed partial class MatchManager
{
    const float FoulSetUp = 1; // s from the whistle to the line-up
    const float InsideField = 2, TakerInsideField = 0.25f; // m from the lines
    const float GoalKickRun = 1.2f, FreeKickRun = 0.2f; // m behind the ball
    const float WallShare = 0.4f; // of the way from the ball to the goal

    /// <summary>A direct free kick or a penalty for team 1 or 2.</summary>
    public void SetFoul(Vector3 position, int team, bool isPenalty)
    {
        // A penalty ignores the place of the foul.
        if (isPenalty) position = PenaltySpotFor(team);
        EventManager.Trigger(new FreeKickEvent(position, isPenalty, true, team));
    }

    /// <summary>
    /// Team 1 attacks the away goal, so its penalties are taken from the away spot.
    /// </summary>
    static Vector3 PenaltySpotFor(int team) =>
        (team == 1 ? StadiumManager.Instance!.PenaltyAway : StadiumManager.Instance!.PenaltyHome).Place.Position;

    void OnFreeKick(FreeKickEvent freeKick)
    {
        // A penalty counts as direct whatever the event says, so later tests for an indirect kick
        // need not ask about penalties.
        isDirectFreeKick = freeKick.IsDirect || freeKick.IsPenalty;
        isPenalty = freeKick.IsPenalty;
        // The goalkeeper is excluded so that the search for the nearest man does not pick him as
        // taker.
        Foul(FoulType.FreeKick, freeKick.Position, freeKick.Team == 1 ? GameTeam1 : GameTeam2, Positions.GK);
    }

    /// <summary>Stops play and prepares a restart, which stands a second later. Refused while another one is prepared.</summary>
    public void Foul(FoulType foulType, Vector3 position, GameTeam gameTeam, Positions excludeKickerPosition, Action? onCameraTransition = null)
    {
        // Comes before the refusals below, so the user's aims are dropped even when the restart
        // itself is refused.
        DropUserOrders();
        // Freeze is set further down, so a second whistle during the delay ends here. Penalty mode
        // skips this test.
        if (!isPenaltyMode && (MatchFlags & (MatchStatus.WaitingForKickOff | MatchStatus.Freeze | MatchStatus.Special)) != 0) return;
        // Matters only in penalty mode; otherwise the test above has already returned.
        if (foulType == FoulType.ThrowIn && (MatchFlags & MatchStatus.WaitingForKickOff) != 0) return;

        // Clears dribbles, actions and speed for both teams, so that nobody carries a move from
        // open play into the line-up.
        foreach (var player in AllPlayers)
        {
            player.isDribble = false;
            player.ResetAction();
            player.InstantStop();
            player.Stop(0);
        }
        ball.timefollow = 0;
        MatchFlags = MatchStatus.Freeze;
        // The colliders stay on only for the delay; SetUpRestart switches them off before it puts
        // the ball down.
        if (foulType == FoulType.GoalKick) SetOutColliders(true);
        EventManager.Trigger(new RefereeShortWhistleEvent());
        ResetOffsides();
        FoulAction = true;
        if (foulType == FoulType.FreeKick) SetKinematicPlayers(true);
        WaitForMoment(FoulSetUp, () => SetUpRestart(foulType, position, gameTeam, excludeKickerPosition, onCameraTransition));
        if (Neighbours.GameplayServer != null) Neighbours.BallShow?.SendUpdateNow();
    }

    /// <summary>A kick ends the restart, but not one that is whistled meanwhile.</summary>
    internal void EndFoulActionSoon() => WaitForMoment(0.1f, () => FoulAction &= MatchFlags == MatchStatus.Freeze);

    /// <summary>Whatever the user has aimed at is void at a stoppage.</summary>
    void DropUserOrders()
    {
        PosTarget = MoveToClick = MoveToTeam1 = MoveToTeam2 = ForcePassShootTeam1 = ForcePassShootTeam2 = Vector3.Zero;
        Show(StadiumManager.Instance?.CircleSwipe, false);
        Neighbours.InputMobile?.ResetPlaying();
        Neighbours.GameplayServer?.ResetPassTargets();
        Clock.Scale = timescale;
    }

    void SetUpRestart(FoulType foulType, Vector3 spot, GameTeam awarded, Positions exclude, Action? onCameraTransition)
    {
        // Tested again because time has passed since the whistle: if the match has come to wait
        // for a kick-off meanwhile, the throw-in is dropped.
        if (foulType == FoulType.ThrowIn && MatchFlags == MatchStatus.WaitingForKickOff) return;

        bool isFreeKick = foulType == FoulType.FreeKick;
        // Throw-ins and goal kicks normally wait as WaitingForKickOff, a state in which Foul
        // refuses another restart outside penalty mode.
        MatchFlags = isFreeKick || isPenalty || isPenaltyMode ? MatchStatus.WaitingForFreeKick : MatchStatus.WaitingForKickOff;
        MatchFoul = eMatchFoul.None;
        onCameraTransition?.Invoke();
        if (foulType == FoulType.GoalKick) SetOutColliders(false);
        ball.ResetBall(spot);
        BallPutPosition = spot;
        Neighbours.Cameras?.SetTarget(ball.Object);
        isWaitingFoul = false;

        bool isHome = awarded == GameTeam1;
        var defenders = isHome ? GameTeam2 : GameTeam1;
        // The order matters: the wall and the nearest taker are both chosen by where the men
        // stand, so the pre-positions must come first.
        if (isFreeKick) PrePositionForFreeKick(awarded, isHome, spot);
        ArrangeDefenders(foulType, spot, defenders, exclude);
        var taker = ArrangeAttackers(foulType, spot, awarded, exclude);

        if (isDirectFreeKick) AimFreeKickCamera(taker);
        if (foulType == FoulType.ThrowIn) PushPlayersAwayFromShooterInField(taker, PushRadius, PushDistance);
        if (isFreeKick)
        {
            // Must be copied to the taker before the field is overwritten below, or an indirect
            // kick would reach him as a direct one.
            taker.isDirectFreeKick = isDirectFreeKick;
            if (!isPenalty)
            {
                // Only for indirect kicks; against a direct one ArrangeDefenders has already built
                // the wall.
                if (!isDirectFreeKick) LineUpBeforeTaker(taker, defenders);
                PushPlayersAwayFromShooterInField(taker, PushRadius, PushDistance);
                isDirectFreeKick = true; // from here on: a free kick is pending; its kind is the taker's
            }
        }
        Statistics?.ResetPositions();
    }

    void PrePositionForFreeKick(GameTeam awarded, bool isHome, Vector3 spot)
    {
        if (isPenalty)
        {
            IFieldPositioning attack = AttackerPenaltyPositioning.Current, defence = DefenderPenaltyPositioning.Current;
            GameTeam1.PenaltyFoulPosition(null, isHome ? attack : defence, fieldEndX, fieldEndY, awarded, goalNet1, ball);
            GameTeam2.PenaltyFoulPosition(null, isHome ? defence : attack, fieldEndX, fieldEndY, awarded, goalNet2, ball);
        }
        else if (isDirectFreeKick)
        {
            // The comparison with isHome mirrors the side for team 2. With the penalty spot at z
            // 32, a kick from z 50 is on the right for team 1 and on the left for team 2.
            bool isRight = spot.Z > PenaltySpotFor(isHome ? 1 : 2).Z == isHome; // as the attackers see it
            IFieldPositioning attack = isRight ? AttackerFreeKickRight.Current : AttackerFreeKickLeft.Current;
            IFieldPositioning defence = isRight ? DefenderFreeKickRight.Current : DefenderFreeKickLeft.Current;
            GameTeam1.FreeKickPrePosition(null, isHome ? attack : defence, fieldEndX, fieldEndY, goalNet1, ball);
            GameTeam2.FreeKickPrePosition(null, isHome ? defence : attack, fieldEndX, fieldEndY, goalNet2, ball);
        }
        GameTeam1.ResetMakings();
        GameTeam2.ResetMakings();
    }

    void ArrangeDefenders(FoulType foulType, Vector3 spot, GameTeam team, Positions exclude)
    {
        // Free kicks skip the tactical places because PrePositionForFreeKick has already arranged
        // both teams.
        if (foulType != FoulType.FreeKick)
        {
            TakeTacticalPlaces(team, spot, foulType switch
            {
                FoulType.ThrowIn => TeamBehaviour.OpponentThrowIn,
                FoulType.GoalKick => TeamBehaviour.WaitingForOpponentGK,
                _ => TeamBehaviour.Defending
            });
            return;
        }
        if (isDirectFreeKick && !isPenalty) BuildWall(team, spot, exclude);
        team.Goalkeeper?.PlayerController.Animator.SetTrigger(PlayerAnimatorVariable.KeeperDef, false, false);
    }

    /// <summary>Gives the ball to the one who restarts play.</summary>
    PlayerBase ArrangeAttackers(FoulType foulType, Vector3 spot, GameTeam team, Positions exclude)
    {
        if (DataManager.Instance is { AutoPlay: true, isServer: true }) Neighbours.Stream?.SendFreeKick(NameForStream(foulType), team == GameTeam1 ? 1 : 2);
        if (foulType != FoulType.FreeKick)
            TakeTacticalPlaces(team, spot, foulType switch
            {
                FoulType.ThrowIn => TeamBehaviour.TeamThrowIn,
                FoulType.GoalKick => TeamBehaviour.WaitingForTeamGK,
                _ => TeamBehaviour.Defending
            });

        // Chosen by the spot as given, before it is clamped for his own position.
        var taker = Taker(foulType, spot, team, exclude);
        // Keeps the taker just within the lines: with fieldEndX 100, a spot at x 100.4 puts him at
        // 99.75, before any run-up is taken off.
        spot = new(Math.Clamp(spot.X, TakerInsideField, fieldEndX - TakerInsideField), spot.Y, Math.Clamp(spot.Z, TakerInsideField, fieldEndY - TakerInsideField));
        var goal = (team == GameTeam1 ? goalNet2 : goalNet1).Position;
        // Height is dropped so that he turns level and his run-up stays on the ground.
        var toGoal = Geometry.Direction((goal - spot) with { Y = 0 });
        var (body, animator) = (taker.PlayerController, taker.PlayerController.Animator);

        body.SetInstantRotation(Geometry.Facing(toGoal)); // before he takes the ball, so that it comes to his feet
        switch (foulType)
        {
            case FoulType.ThrowIn:
                taker.IsThrowHolder = true;
                animator.SetBool(PlayerAnimatorVariable.ThrowInIdle, true);
                body.SetInstantPosition(spot);
                break;
            case FoulType.GoalKick:
                if (HasReplayControls) Neighbours.Recorder?.ShowControls(false);
                // He starts behind the ball on the line to the goal, leaving room for the run: if
                // that line is the x axis, a spot at x 5 puts him at 3.8.
                body.SetInstantPosition(spot - GoalKickRun * toGoal);
                taker.IsGoalKickHolder = true;
                ball.Hold(taker);
                animator.SetTrigger(PlayerAnimatorVariable.Goal_Ball_Kick, false, false);
                ball.GoalKickHolderBall = Ball._BallPlayerState.Hold;
                // Null when he has no such behaviour, as may be the case for an outfield man who
                // takes the kick for want of a goalkeeper.
                if (taker.ActivateBehaviour(nameof(GKGoalKick)) is { } goalKick) goalKick.ForceBehaviour = true;
                // Returns ahead of the common Hold below, so the ball is not taken a second time
                // after its goal-kick state is set.
                return taker;
            case FoulType.FreeKick:
                body.SetInstantPosition(spot - FreeKickRun * toGoal);
                ball.Hold(taker);
                if (taker.GetBehaviour(nameof(FreeKickBehaviour)) is { } freeKick) freeKick.ForceBehaviour = true;
                if (Neighbours.InputMobile is { } controls) controls.isWaitAction = true;
                taker.IsFreeKickHolder = true;
                animator.SetTrigger(PlayerAnimatorVariable.freekickputball, false, true);
                break;
            default:
                body.SetInstantPosition(spot);
                break;
        }
        ball.Hold(taker);
        if (Neighbours.GameplayServer != null) Neighbours.BallShow?.SendUpdateNow();
        return taker;
    }

    /// <summary>
    /// Penalty is asked first because a penalty also has isDirectFreeKick set.
    /// </summary>
    string NameForStream(FoulType foulType) =>
        foulType != FoulType.FreeKick ? foulType.ToString() : isPenalty ? "Penalty" : isDirectFreeKick ? "DirectFreeKick" : "FreeKick";

    /// <summary>
    /// Tries the goalkeeper for a goal kick, then the next shooter in penalty mode, then the team's
    /// appointed man for a free kick or penalty, and last the nearest man.
    /// </summary>
    PlayerBase Taker(FoulType foulType, Vector3 spot, GameTeam team, Positions exclude)
    {
        if (foulType == FoulType.GoalKick && team.Goalkeeper is { } keeper) return keeper;
        if (isPenaltyMode) return NextShooter(team, spot);
        if (foulType == FoulType.FreeKick)
        {
            // The appointed man is taken without regard to exclude. If nobody in GamePlayers has
            // his index, the search by distance decides.
            int index = isPenalty ? team.Team.Team.PenaltyIndexTeam : team.Team.Team.FreeKickIndexTeam;
            foreach (var player in team.GamePlayers)
                if (player.MatchPlayer.Player.IndexTeam == index) return player;
        }

        PlayerBase? nearest = null;
        // A man is passed over when his position has all the bits of exclude, so an exclude of 0
        // would pass over everyone. On equal distance the earlier man stays.
        foreach (var player in team.GamePlayers)
            if ((player.MatchPlayer.Position & exclude) != exclude && (nearest == null || IsNearer(player, nearest, spot))) nearest = player;
        // Reached with nobody found when all are excluded; the team must have at least one man.
        return nearest ?? team.GamePlayers[0];
    }

    static bool IsNearer(PlayerBase player, PlayerBase than, Vector3 point) =>
        Vector3.DistanceSquared(player.Position, point) < Vector3.DistanceSquared(than.Position, point);

    void TakeTacticalPlaces(GameTeam team, Vector3 spot, TeamBehaviour situation)
    {
        bool isHome = team == GameTeam1;
        var (own, target) = isHome ? (goalNet1, goalNet2) : (goalNet2, goalNet1);
        float line = (isHome ? offsideLine2 : offsideLine1).Place.Position.X;
        bool hasBall = ball.HolderPlayer?.GameTeam == team;
        foreach (var player in team.GamePlayers)
        {
            var place = player.GetFieldPosition(hasBall, situation, fieldEndX, fieldEndY, spot, null, player, line, own, target);
            // Formation places may lie outside the field; with this margin an x of -3 becomes 2.
            place = new(Math.Clamp(place.X, InsideField, fieldEndX - InsideField), place.Y, Math.Clamp(place.Z, InsideField, fieldEndY - InsideField));
            player.PlayerController.SetInstantPosition(place);
            GameTeam.lookToBall(spot, player);
            // Stops him after the jump, so that no leftover speed carries him off his place.
            player.InstantStop();
        }
    }

    /// <summary>The three men farthest from their goalkeeper stand between ball and goal.</summary>
    static void BuildWall(GameTeam team, Vector3 spot, Positions exclude)
    {
        var stadium = StadiumManager.Instance!;
        var goal = (team == MatchManager.Current.GameTeam1 ? stadium.CenterPotHome : stadium.CenterPotAway).Place.Position;
        var wall = stadium.Wall.Place;
        // From a spot at (70, 0, 20) to a goal at (100, 0, 32) the wall stands at (82, 0, 24.8).
        // It is placed and turned before its children are read, because they are the men's slots.
        wall.Position = new(spot.X + (goal.X - spot.X) * WallShare, goal.Y * WallShare, spot.Z + (goal.Z - spot.Z) * WallShare);
        wall.LookAt(spot with { Y = 0 });

        // Without a goalkeeper, distances are measured from the goal instead.
        var keeper = team.Goalkeeper?.Position ?? goal;
        var men = team.GamePlayers
            .Where(player => (player.MatchPlayer.Position & exclude) != exclude)
            .OrderByDescending(player => Vector3.DistanceSquared(player.Position, keeper))
            .Take(3).ToArray();
        // The smaller count rules: two available men fill two slots and leave the third empty.
        for (int i = 0; i < Math.Min(men.Length, stadium.Wall.Children.Count); i++)
        {
            var slot = stadium.Wall.Children[i].Place;
            men[i].ReleaseAfterAnimation(); // whatever he was busy with; a wall's clip has no end that would wake him
            men[i].IsWaller = true;
            men[i].PlayerController.Animator.SetTrigger(PlayerAnimatorVariable.Wall, false, true);
            men[i].PlayerController.SetInstantPosition(slot.Position with { Y = 0 });
            men[i].PlayerController.SetInstantRotation(slot.Rotation);
        }
    }

    /// <summary>The user either aims the kick or sends his keeper.</summary>
    void AimFreeKickCamera(PlayerBase taker)
    {
        // Does nothing without cameras or a team of the user's own, since the view depends on
        // which side he is on.
        if (Neighbours.Cameras is not { } cameras || GetMYTeam() is not { } mine) return;
        var ballPosition = ball.Place.Position;
        // When the other side kicks, the user gets the goalkeeper controls and a view from his
        // keeper to the ball; otherwise he looks from the ball to the goal.
        if (mine != taker.GameTeam)
        {
            Neighbours.InputMobile?.ShowKeeperWay(true);
            cameras.SetCameraFreeKick(mine.Goalkeeper?.Position ?? ballPosition, ballPosition, 19, 7);
        }
        else cameras.SetCameraFreeKick(ballPosition, taker.TargetGoalNet, isPenalty ? 25 : 30, 7);
    }
}
