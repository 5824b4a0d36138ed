using Turf;

namespace Touchline;

// The user aims free kicks and penalties, and sends his keeper to a corner.
public sealed partial class InputMobile
{
    const int TIMEACTIBE_DEF = 3; // s
    const float Used = -1, ReadyAgainAfter = 4; // s

    public Button[] aims = []; // by goal target

    float timeAction; // s left to aim; 0: not begun, -1: used

    /// <summary>The shoot key with a direction does what the panel's buttons do. False when there is nothing to aim.</summary>
    public bool TakeAim((int Column, int Row) aim)
    {
        if (GoalShootPanel.IsOnInTree && timeAction > 0) ShootWay(TargetAt(aim));
        else if (SelKeeperPanel.IsOnInTree) HandKeeper(DiveTo(aim));
        else return false;
        return true;
    }

    /// <summary>Targets count from the lower right corner, as the shooter sees it.</summary>
    static int TargetAt((int Column, int Row) aim) => (aim.Row + 1) * 3 + 1 - aim.Column;

    static string DiveTo((int Column, int Row) aim) => aim switch
    {
        (0, 1) => "Up",
        (0, _) => "Center",
        (var side, var height) => (side < 0 ? "Left" : "Right") + (height > 0 ? "Up" : height < 0 ? "Low" : "Center")
    };

    void ShowAim()
    {
        var aim = TeamInputListener.Instance?.Aim ?? default;
        for (int i = 0; i < aims.Length; i++) aims[i].IsChosen = aim != default && i == TargetAt(aim);
    }

    public void ShootWay(int target)
    {
        if (Match is not { } match) return;
        if (match.ball.HolderPlayer is { } holder && holder.GameTeam == match.GetMYTeam()) indexTargetShooting = target;
        if (DataManager.Instance is { isServerGamePlay: true })
        {
            Neighbours.LiveOrders?.ShootWay(target);
            EndAiming();
            return;
        }
        if (!match.isDirectFreeKick && !match.isPenalty)
        {
            if (match.MatchFlags == MatchStatus.Playing) TeamInputListener.Instance?.Shoot();
            return;
        }
        if (TakerOfMine(match)?.GetBehaviour(nameof(FreeKickBehaviour)) is FreeKickBehaviour kick) kick.FreeKickActionStart = true;
        EndAiming();
        Show(canvas, false);
    }

    void EndAiming()
    {
        Show(TimeAction, false);
        Show(GoalShootPanel, false);
        timeAction = Used;
        Match?.WaitForMoment(ReadyAgainAfter, () => timeAction = 0);
    }

    public void ResetShoot()
    {
        EndAiming();
        Show(canvas, false);
    }

    static PlayerBase? TakerOfMine(MatchManager match)
    {
        foreach (var player in match.GetMYTeam()?.GamePlayers ?? [])
            if (player.IsFreeKickHolder) return player;
        return null;
    }

    /// <summary>While a free kick is prepared and aimed.</summary>
    void RefreshSetPiece(MatchManager match)
    {
        HideLeftGroup();
        if (isWaitAction) return;
        var taker = TakerOfMine(match);
        if (taker == null) (timeAction, TimeAction.IsOn, GoalShootPanel.IsOn) = (0, false, false);
        else if (!TimeAction.IsOn && timeAction == 0)
        {
            timeAction = TIMEACTIBE_DEF;
            Show(TimeAction, true);
            Show(GoalShootPanel, true);
            Show(canvas, true);
            Show(LeftGroup, false);
        }
        if (timeAction > 0) ShowAim();
        if (timeAction > 0 && !MatchPause.IsPaused) CountDownAiming(taker);
        if (timeAction == Used) Show(canvas, false);
        if (Clock.Scale == 0) Show(cancelCanvss, false);
    }

    /// <summary>In the end the taker aims for himself.</summary>
    void CountDownAiming(PlayerBase? taker)
    {
        timeAction -= Clock.RealFrameTime;
        TimeSlider.Share = timeAction / TIMEACTIBE_DEF;
        if (timeAction > 0) return;
        ResetShoot();
        if (taker?.GetBehaviour(nameof(FreeKickBehaviour)) is FreeKickBehaviour kick) (kick.timeDelay, kick.AutoFreeKickActionStart) = (0, true);
    }

    public void ShowKeeperWay(bool show) => Show(SelKeeperPanel, show);

    /// <summary>"Up", "Center", "LeftLow" and so on, as the keeper sees it.</summary>
    public void HandKeeper(string direction)
    {
        if (Match?.GetMYTeam()?.Goalkeeper?.GetBehaviour(nameof(GKShieldBehaviour)) is GKShieldBehaviour shield) shield.jumpDirChoose = direction;
        Show(SelKeeperPanel, false);
    }
}
