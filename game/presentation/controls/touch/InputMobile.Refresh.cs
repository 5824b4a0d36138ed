/*
 * Decides late in each frame which controls are on the screen. LateInFrame first deals with the
 * cases that have no ordinary controls, such as no data, a match only watched or no side of the
 * user's, and leaves early; otherwise Refresh runs the countdown of the open choice and shows
 * either the set piece or open play. The timers and the choice it reads are shared with the aiming
 * and pausing code of the class, so the order of the steps matters.
 */
using Turf;

namespace Touchline;

// What is shown when.
public sealed partial class InputMobile
{
    /// <summary>
    /// True for as long as the pause lasts. FollowPause sets it, and Refresh then leaves the left
    /// group alone.
    /// </summary>
    bool leftGroupplayingIn; // withdrawn because the match is paused
    bool leftGroupplayingOut; // on its way out

    public void ResetPlaying() => leftGroupplayingIn = leftGroupplayingOut = false;

    public void ShowCancelButton() => Show(cancelButton, true);

    public void ShowControl(bool show)
    {
        if (show) ShowLeftGroup();
        else HideLeftGroup();
    }

    void ShowLeftGroup()
    {
        // A group on its way out doesn't count as shown, so it is called back by playing the entry
        // again.
        if (canvas.IsOn && LeftGroup.IsOn && !leftGroupplayingOut) return;
        Show(canvas, true);
        Show(LeftGroup, true);
        leftGroupplayingOut = false;
        ShowLines(true);
        LeftbtnsAnim.PlayIn();
    }

    void HideLeftGroup()
    {
        // Refresh asks for this each frame; without the check the exit would start anew each time.
        if (!canvas.IsOn || leftGroupplayingOut || !LeftGroup.IsOn) return;
        leftGroupplayingOut = true;
        ShowLines(true);
        LeftbtnsAnim.PlayOut();
    }

    void ShowLines(bool show)
    {
        foreach (var line in LineAnims) Show(line, show);
    }

    void HideLines() => ShowLines(false);

    void HideCanvas()
    {
        // Completes the exit begun by HideLeftGroup. Until the flag is cleared and the group is
        // off, it still counts as leaving.
        leftGroupplayingOut = false;
        Show(LeftGroup, false);
        if (timeAction <= 0) Show(canvas, false); // else the user is aiming
    }

    protected override void LateInFrame()
    {
        if (DataManager.Instance == null)
        {
            Show(LeftGroup, false);
            Show(GoalShootPanel, false);
            Show(cancelCanvss, false);
            return;
        }
        if (HelpPanel.IsOn)
        {
            Show(LeftGroup, false);
            Show(GoalShootPanel, false);
        }
        var match = Match;
        if (match == null) Show(HelpPanel, false); // it was left with the help open
        bool isWatching = DataManager.Instance.AutoPlay && match != null && !match.isMyPlaying();
        Show(MatchPauseBtn, isWatching);
        if (isWatching) return;

        if (Neighbours.LiveOrders != null)
        {
            Show(cancelCanvss, true);
            Show(GoalShootPanel, true);
        }
        // The && binds first: either there is no match, or there is one with no user's side, no
        // live orders and no AutoPlay.
        if (match == null || match.UserTeam == null && Neighbours.LiveOrders == null && !DataManager.Instance.AutoPlay)
        {
            Show(canvas, false);
            Show(cancelButton, match != null && match.MatchFlags == MatchStatus.Playing); // a match of the computer can be left too
            Show(LeftGroup, false);
            Show(cancelCanvss, cancelButton.IsOn);
            return;
        }
        // Repeated each frame, so play set going elsewhere is frozen again while the help is open.
        if (HelpPanel.IsOn && !PlaysLive) Clock.Scale = 0;
        Refresh(match);
    }

    void Refresh(MatchManager match)
    {
        // Must come before the countdown: outside play it sets the time left to 0, so
        // CountDownAction can't run out and make the holder struggle.
        var (userControls, showControls) = WhatIsFree(match);
        CountDownAction();
        if (match.isPenalty || match.isDirectFreeKick)
        {
            RefreshSetPiece(match);
            return;
        }

        // After aiming, timeAction stays at -1 for 4 s, and the controls stay away as long.
        if (timeAction == Used || match.isReplay) showControls = false;
        if (Clock.Scale == 0) Show(GoalShootPanel, false);
        if (!leftGroupplayingIn) ShowControl(showControls);
        RefreshCancelButton(match, userControls && !match.isReplay && !match.IsEndMatch);
        FollowPause();
        if (IsLogoShown)
        {
            Show(MatchPauseBtn, false);
            Show(cancelButton, false);
        }
        Show(cancelCanvss, Clock.Scale != 0);
    }

    static bool IsLogoShown => StadiumManager.Instance?.LogoCamera is { Object.IsOnInTree: true };

    /// <summary>A client that follows the network may give orders whenever the live picture is on the screen.</summary>
    static bool FollowsLivePicture(MatchManager match) =>
        DataManager.Instance is { AutoPlay: true, isServer: false } && match.GetMYTeamAuto() != null
        && Neighbours.Recorder is not { IsPlaying: true } && Neighbours.Stream is { StartFrame: true } && !IsLogoShown;

    (bool UserControls, bool ShowControls) WhatIsFree(MatchManager match)
    {
        // Normally the match status decides. For a client following the live picture it doesn't
        // count: both answers depend on whether the goal picture is showing.
        bool userControls = true, showControls = match.MatchFlags == MatchStatus.Playing;
        if (!showControls)
        {
            // In a direct free kick the same display shows the time left to aim, so it stays.
            if (!match.isDirectFreeKick) Show(TimeAction, false);
            if (_isChoosing) DropChoice();
            timeActionControl = 0;
        }
        if (FollowsLivePicture(match)) userControls = showControls = StadiumManager.Instance?.playerGoalUI is not { IsOnInTree: true };
        if (BigScorePanel.Instance is { IsShow: true }) showControls = false;
        return (userControls, showControls);
    }

    void RefreshCancelButton(MatchManager match, bool isVisible)
    {
        // Running play overrides the caller's wish; outside it, only a client following the live
        // picture keeps that wish. The logo, a replay and the final statistics hide the button in
        // either case.
        if (match.MatchFlags == MatchStatus.Playing) isVisible = true;
        else if (!FollowsLivePicture(match)) isVisible = false;
        bool isOver = MatchStatistics.Instance is { IsActive: true, canvasGroup.Object.IsOnInTree: true };
        Show(cancelButton, isVisible && !IsLogoShown && !match.isReplay && !isOver);
    }

    void FollowPause()
    {
        // Acts only when the pause begins or ends: the group goes once and comes back once.
        if (MatchPause.IsPaused == leftGroupplayingIn) return;
        leftGroupplayingIn = MatchPause.IsPaused;
        ShowControl(!leftGroupplayingIn);
    }
}
