using System.Numerics;
using Turf;

namespace Touchline;

// Play freezes, and the user has ten seconds to say what the ball holder does.
public sealed partial class InputMobile
{
    const int TIMEACTIBE_CONTROL = 10; // s
    const float BetweenStops = 2, ResumesAfter = 0.1f; // s of real time
    const float SafeAfterChoice = 2; // s in which nobody can take the ball from him
    const string Stop = "Stop To\nAction", Waiting = "Waiting To\nAction", Perform = "Perform\nAction";

    float timeActionControl; // s left; 0: no choice is open
    float LasttimeAction = -BetweenStops; // real time
    bool _isChoosing, _isResuming;

    void Say(string text) => StopActionBtn.Text = Actionlbl.Text = text;

    bool CanAct => Match is { MatchFlags: MatchStatus.Playing, isWaitingFoul: false };

    public void TimeStop()
    {
        if (!CanAct || Clock.Scale == 0 || Clock.RealTime - LasttimeAction <= BetweenStops) return;
        LasttimeAction = Clock.RealTime;
        Freeze();
    }

    public void ActionPass()
    {
        if (!CanAct && !_isChoosing || _isResuming || Match is not { } match) return;
        if (DataManager.Instance is { isServer: true, CurrentMatch.ControlType: 1 })
        {
            Clock.Scale = Clock.Scale == 0 ? match.timescale : 0;
            return;
        }
        if (OwnHolder(match) is not { } holder)
        {
            if (_isChoosing) DropChoice();
            else WaitForBall(match);
        }
        else if (Clock.Scale == 0) Resume(match, holder); // whatever he is doing: no move ends while play is frozen
        else if (!holder.IsGK && !holder.isAnimBlockMove()) Freeze();
    }

    static PlayerBase? OwnHolder(MatchManager match) => match.ball.HolderPlayer is { } holder && holder.GameTeam == match.GetMYTeam() ? holder : null;

    /// <summary>The choice opens as soon as the user's side has the ball; pressed again, it doesn't.</summary>
    void WaitForBall(MatchManager match)
    {
        match.RestoreTimeScale();
        WaitActionPass = !WaitActionPass;
        Show(autoImg.Parent!, true);
        Show(ControlShoot, true);
        Say(WaitActionPass ? Waiting : Stop);
        Show(StopActionBtn.Object, true);
    }

    void Freeze()
    {
        var (match, stadium) = (Match!, StadiumManager.Instance);
        timeActionControl = TIMEACTIBE_CONTROL;
        _isChoosing = true;
        Show(autoImg.Parent!, false);
        Say(Perform);
        Show(ControlShoot, true);
        Show(StopActionBtn.Object, false);
        WaitActionPass = false;
        match.MoveToClick = Vector3.Zero;
        if (stadium?.CircleSwipe is { } circle)
        {
            circle.Place.Position = match.ball.Place.Position.Flat();
            Show(circle, true);
        }
        if (stadium != null && match.ball.HolderPlayer is { } holder)
        {
            stadium.playerActionUI = actionCard.Object;
            actionCard.SetPlayer(holder);
        }
        Clock.Scale = 0;
    }

    void Resume(MatchManager match, PlayerBase holder)
    {
        CloseChoice();
        if (DragShootPoint.Instance is { } point) point.PowerPass = point.slider.Value;
        holder.ResetAction();
        _isResuming = true;
        Later.Call(ResumesAfter, () =>
        {
            _isResuming = false;
            Match?.RestoreTimeScale();
        }, this);

        LasttimeAction = Clock.RealTime;
        Show(ControlShoot, true);
        holder.delayLockHitPlayer = 2;
        match.WaitForMoment(SafeAfterChoice, () =>
        {
            foreach (var mate in holder.GameTeam.GamePlayers)
                if (mate.GuidID == holder.GuidID) mate.delayLockHitPlayer = 0;
        });
    }

    /// <summary>A tackle under way has won the ball, or a foul is seen late: nothing is left to choose.</summary>
    void DropChoice()
    {
        CloseChoice();
        if (!MatchPause.IsPaused) Match?.RestoreTimeScale();
    }

    void CloseChoice()
    {
        (_isChoosing, timeActionControl) = (false, 0);
        Say(Stop);
        Show(StopActionBtn.Object, true);
        Show(autoImg.Parent!, true);
        Show(TimeAction, false);
        Show(nobodyFree, false);
        if (StadiumManager.Instance is not { } stadium) return;
        if (stadium.playerActionUI is { } card) Show(card, false);
        if (stadium.CircleSwipe is { } circle) Show(circle, false);
    }

    /// <summary>Until the choice ends.</summary>
    public void ShowNobodyFree() => Show(nobodyFree, true);

    /// <summary>The pause menu takes the help's place. When it closes over an open choice, play stays frozen.</summary>
    void OnPause(MatchPauseEvent? pause)
    {
        if (pause != null) Show(HelpPanel, false);
        else if (_isChoosing) Clock.Scale = 0;
    }

    /// <summary>Who doesn't choose in time loses the ball.</summary>
    void CountDownAction()
    {
        if (_isChoosing && Match is { } match && OwnHolder(match) == null) DropChoice();
        if (timeActionControl <= 0 || MatchPause.IsPaused) return;
        timeActionControl -= Clock.RealFrameTime;
        TimeSlider.Share = timeActionControl / TIMEACTIBE_CONTROL;
        if (timeActionControl > 0)
        {
            Show(TimeAction, true);
            return;
        }
        ActionPass();
        timeActionControl = 0;
        Match?.ball.HolderPlayer?.Struggle(false, checkFoul: false);
    }

    /// <summary>Whether the user chooses, or the computer plays for him.</summary>
    public void ShowAction(bool show)
    {
        Show(TacticPanel, !show);
        Show(ControlShoot, show);
        if (!show) return;
        Show(StopActionBtn.Object, true);
        ShowInTele();
        Say(Stop);
        WaitActionPass = false;
    }

    /// <summary>The view in which passes are aimed best, unless the user has picked his own.</summary>
    static void ShowInTele()
    {
        const string Tele = "Tele";
        if (CameraSystem.Instance is { } view && view.cameraType != Tele && MatchPausePanel.ChosenCamera == Tele) _ = view.SwitchCamera(Tele);
    }

    public void TabAuto()
    {
        isAuto = !isAuto;
        Show(autoImg, isAuto);
        ShowAction(!isAuto);
    }

    public void ShowToPass()
    {
        if (!ControlShoot.IsOn)
        {
            Show(ControlShoot, true);
            Show(StopActionBtn.Object, false);
            Show(autoImg.Parent!, false);
            ShowInTele();
            Say(Stop);
            return;
        }
        Show(autoImg.Parent!, true);
        Match?.RestoreTimeScale();
        _isChoosing = false;
        Show(ControlShoot, false);
        Show(TimeAction, false);
        timeActionControl = 0;
    }
}
