/*
 * Takes the match from setup into play and through the break after each half. StartGame prepares
 * pitch, controls and recorder and lines the sides up. StartKickoffCounter leads through two timed
 * waits, the whistle and LetPlayBegin, to KickOffEvent, whose handler KickOff gives the
 * footballers their logic back and leaves the match in WaitingForKickOff. EndHalf resets ball,
 * flags and clock for the next line-up. In a shoot-out isPenaltyMode sends LetPlayBegin, KickOff
 * and EndHalf along shorter paths.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// From the first whistle to the restart after each half.
public sealed partial class MatchManager
{
    int _countDown; // a newer count-down replaces the one under way

    void StartGame()
    {
        var stadium = StadiumManager.Instance;
        ShowBallModel();
        RecordTactic(1, GameTeam1, 0);
        RecordTactic(2, GameTeam2, 0.1f);
        if (FollowsNetwork) Neighbours.Stream?.Follow(CentreSpot);

        // AutoPlay is wider than FollowsNetwork: it also holds when isServer is set, so there too
        // no contract loses a match.
        bool playsItself = DataManager.Instance is { AutoPlay: true };
        if (Neighbours.InputMobile is { } controls)
        {
            if (!playsItself) controls.isAuto = false;
            controls.ShowAction(!playsItself);
        }
        if (Neighbours.Recorder is { } recorder)
        {
            // Taking the handler off first keeps it attached only once if StartGame runs again.
            recorder.UpdateLogicReplayEvent -= UpdateLogicReplay;
            recorder.UpdateLogicReplayEvent += UpdateLogicReplay;
        }
        ShowAttackDirections(stadium);
        if (!playsItself) UpdateMatchToData();

        if (FieldGO?.FirstBelow<Collider>() is { } field && stadium?.fieldPhysicMat is { } grass) field.Material = grass;
        if (stadium?.ballPhysicMat is { } leather) ball.Collider.Material = leather;
        EventManager.Trigger(new MatchInitializationCompletedEvent());

        PrePositionTeamsForKickOff();
        Neighbours.Cameras?.FocusToBall();
        // With the clock at 45 from the start, LetPlayBegin, which tests for minute 0, raises no
        // FirstWhistleEvent in an endless match.
        if (CupType == eCupType.Endless) minutes = timeCheck = 45;
        Keepers = [.. AllPlayers.Where(player => player.IsGK)];
        StartRecording();
        Neighbours.InputMobile?.LoadTacticName();
        Neighbours.InputMobile?.TabTactic(0);
        WaitForMoment(3, ShowFirstHelp);
    }

    /// <summary>
    /// Builds the JSON by hand; both values are integers and need no quoting. Team 1 with preset 3
    /// gives {"gameTeam":1,"teamTactic":3}.
    /// </summary>
    static void RecordTactic(int number, GameTeam team, float timestamp) =>
        Neighbours.Recorder?.AddEvent("TeamChangedTactic", $"{{\"gameTeam\":{number},\"teamTactic\":{(int)team.Team.TacticPresetType}}}", timestamp, latest: true);

    void ShowAttackDirections(StadiumManager? stadium)
    {
        // GetMYTeam gives none on a gameplay server, and team 1 when neither side is the user's,
        // so a neutral viewer sees the home side's directions.
        if (stadium == null || GetMYTeam() is not { } mine) return;
        bool isHome = mine == GameTeam1;
        for (int i = 0; i < stadium.DirAtk.Length; i++)
        {
            stadium.DirAtk[i].IsOn = true;
            if (isHome && i < 2) stadium.DirAtk[i].Place.Angles = new(0, 180, 0);
        }
    }

    void StartRecording()
    {
        if (IsGameplayServer || Neighbours.Recorder is not { } recorder) return;
        // A stored match is played back instead of being recorded again, and a viewer of a
        // server's match does neither. The delay runs through After, so a match cleared within
        // that second starts no recording.
        if (DataManager.Instance?.CurrentMatch is { isRecord: true }) recorder.PlayStoredMatch();
        else if (!FollowsNetwork) After(1, recorder.StartRecord);
        if (DataManager.Instance?.userData.accountInfoPacket is { IsAdmin: true } && HasReplayControls) recorder.ShowControls(true);
    }

    static void ShowFirstHelp()
    {
        // Both the user's data and the local preferences must still hold 0. Both are then set to
        // 1, so either mark alone keeps the help from coming back.
        if (Neighbours.InputMobile is not { } controls || DataManager.Instance is not { userData.TutorialStep: 0 } data || Preferences.Int("TutorialStep") != 0) return;
        data.userData.TutorialStep = 1;
        controls.ShowHelp();
        Preferences.Set("TutorialStep", 1);
    }

    void RandomizeKickOff()
    {
        // Nothing is drawn by lot: 0 in whichTeamStarted gives team 1 the kick-off.
        isPenaltyMode = false;
        whichTeamStarted = 0;
        halfIndex = 1;
    }

    /// <summary>Whistle, a moment, kick-off.</summary>
    void StartKickoffCounter()
    {
        foreach (var player in AllPlayers) player.LogicDisable = true;
        if (Neighbours.SwipePass is { } swipe) swipe.PassSwipe = false;

        // Each waiting step keeps its own number and gives up once the field has moved on, so two
        // overlapping count-downs cannot both start play.
        int countDown = ++_countDown;
        // With the default 1000 ms and a delayStartMatch of 2000, the whistle comes after 3 s and
        // play begins 1 s later. The extra delay is cleared at the whistle and so serves one
        // kick-off only.
        After((refereeWhistleForKickOffDelay + delayStartMatch) / 1000f, () =>
        {
            if (countDown != _countDown) return;
            delayStartMatch = 0;
            GiveBallToKickOffTaker();
            EventManager.Trigger(new RefereeShortWhistleEvent());
            EventManager.Trigger(new ShowScoreboardEvent());
            After(kickOffAfterMilliSecs / 1000f, () => { if (countDown == _countDown) LetPlayBegin(); });
        });
    }

    void LetPlayBegin()
    {
        // A viewer raises no kick-off events, since the server's match decides; only the camera
        // and the shown ball are made ready.
        if (FollowsNetwork)
        {
            if (StadiumManager.Instance is { } stadium) Neighbours.Cameras?.SetTarget(stadium.BallReplay);
            ShowBallModel();
            return;
        }
        // KickOff returns early in a shoot-out without touching MatchFlags, so Playing has to be
        // set here.
        if (isPenaltyMode) MatchFlags = MatchStatus.Playing;
        if (minutes == 0) EventManager.Trigger(new FirstWhistleEvent());
        EventManager.Trigger(new KickOffEvent());
        RestoreTimeScale();
    }

    void GiveBallToKickOffTaker()
    {
        // Runs at the whistle and again in KickOff. Without a taker the ball simply lies on the
        // centre spot; being kinematic, it is not moved by forces.
        ball.ResetBall(CentreSpot);
        if (playerKickOff is { } taker) ball.Hold(taker);
        ball.getRigidbody.IsKinematic = true;
    }

    /// <summary>The taker's own behaviour then plays the ball, and that starts play.</summary>
    void KickOff(KickOffEvent kickOff)
    {
        ball.getRigidbody.Velocity = ball.getRigidbody.Spin = Vector3.Zero;
        if (Neighbours.InputMobile is { } controls) controls.isWaitAction = false;
        Neighbours.Coaches?.PlayAnimDef();
        MatchFoul = eMatchFoul.None;
        if (isPenaltyMode)
        {
            // The celebration flag is read when the 2 s are over, so a goal celebrated by then
            // holds the check back.
            WaitForMoment(2, () => { if (!isGoalCelebration) CHeckPenaltyMode(); });
            return;
        }

        foreach (var player in AllPlayers)
        {
            player.PlayerController.IsPhysicsEnabled = true;
            player.ballHitAnimationEvent = BallHitAnimationEvent.None;
            // Undoes what StartKickoffCounter set; without this the footballers would keep their
            // logic disabled after the kick-off.
            player.LogicDisable = false;
            player.ResetAction();
            player.PlayerController.Animator.SetTrigger(PlayerAnimatorVariable.Idle, false, false);
        }
        GiveBallToKickOffTaker();
        MatchFlags = MatchStatus.WaitingForKickOff;
        WatchLines(true);
        Neighbours.Recorder?.AddEvent("CameraBall", "");
        isPenalty = false;
        WaitEndHalf = 0;
    }

    /// <summary>Five seconds after a half's whistle.</summary>
    void EndHalf()
    {
        isWaitingFoul = false;
        foreach (var player in AllPlayers) player.PlayerController.Animator.SetTrigger(PlayerAnimatorVariable.empty, false, true);
        if (Neighbours.Cameras is { } cameras)
        {
            cameras.FocusToBall();
            cameras.ZoomMultiplier = 0;
        }
        // The shoot-out needs no line-up, change of sides at kick-off or clock setting, so it
        // leaves before all of them.
        if (isPenaltyMode)
        {
            MatchFlags = MatchStatus.Playing;
            Statistics?.ResetPositions();
            PenaltyModeInit();
            return;
        }

        kickOffDone = false;
        SetGoalColliders(false);
        ball.ResetBall(CentreSpot);
        WatchLines(false);
        MatchFlags = MatchStatus.Special;
        // halfIndex 2 gives 1, so team 2 kicks off the second half; 3 gives 2, so team 1 opens
        // extra time; 4 gives 1 again.
        whichTeamStarted = halfIndex % 2 == 1 ? 2 : 1; // the whistle has raised the half already
        foreach (var player in AllPlayers)
        {
            player.ResetCheckAnim();
            player.ResetAction();
        }
        PrePositionTeamsForKickOff();
        Statistics?.ResetPositions();
        // Each new half starts on its nominal minute, whatever the clock showed at the whistle.
        // Any other halfIndex keeps the present value.
        minutes = halfIndex switch { 2 => 45, 3 => 90, 4 => 105, _ => minutes };
    }

    /// <summary>Barriers in the goal mouths, off in play.</summary>
    public void SetGoalColliders(bool value) => goalNet1.GoalColliders.IsOn = goalNet2.GoalColliders.IsOn = value;

    /// <summary>Barriers behind the goal lines, off in play.</summary>
    public void SetOutColliders(bool value) => goalNet1.OutColliders.IsOn = goalNet2.OutColliders.IsOn = value;

    static void WatchLines(bool watch)
    {
        if (BallVirtualDetect.Instance?.Get<SphereCollider>() is { } detector) detector.IsEnabled = watch;
    }

    static void ShowBallModel()
    {
        // The count is tested first because indexing an empty list of children would throw.
        if (StadiumManager.Instance?.BallReplay is { } shown && shown.Children.Count > 0) shown.Children[0].IsOn = true;
    }
}
