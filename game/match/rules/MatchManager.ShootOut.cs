/*
 * Runs the shoot-out as a loop of kick, check and next kick. PenaltyModeInit sets up the first
 * penalty; CHeckPenaltyMode then waits 2 s, ShowKickAgain replays the kick if it can, and
 * NextPenalty counts it and either sets up the other side's kick or blows the final whistle. The
 * flags JustShoot, PenaltyProcesing and isCheckingPenaltyMode keep a kick from being counted
 * twice.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// The penalty shoot-out: series of five kicks a side, team 1 first, without sudden death.
public sealed partial class MatchManager
{
    const int KicksInSeries = 5;
    const float BeforeCheck = 2; // s

    void PenaltyModeInit()
    {
        WaitEndHalf = 0;
        foreach (var player in AllPlayers) player.ResetAction();
        Neighbours.Screens?.ShowLiveScoreboard();
        Neighbours.Screens?.HideBigScore();
        PenaltyTeam = 1;
        SetFoul(default, PenaltyTeam, isPenalty: true);
        if (!IsGameplayServer) Neighbours.Recorder?.ResumeRecord();
    }

    /// <summary>After every kick: notes it, then sets up the next one or ends the match.</summary>
    public void CHeckPenaltyMode()
    {
        foreach (var player in AllPlayers) player.PlayerController.Animator.SetTrigger(PlayerAnimatorVariable.empty, false, true);
        // A check already under way, or a penalty still in process, ends the call here; otherwise
        // two timers could run for one kick.
        if (!FirstShootPenaltyMode || PenaltyProcesing || isCheckingPenaltyMode) return;

        isCheckingPenaltyMode = true;
        if (StadiumManager.Instance is { CameraGoals: { Length: > 1 } cameras }) CameraGoalNext = cameras[PenaltyTeam == 1 ? 1 : 0];
        After(BeforeCheck, ShowKickAgain);
    }

    void ShowKickAgain()
    {
        bool isShown = JustGoalReplayed; // the goal scene has done it
        JustGoalReplayed = false;
        // A positive result leaves it to the replay to call NextPenalty at its end. In every other
        // case it is called directly, or the shoot-out would stand still.
        if (IsGameplayServer || isShown || Neighbours.Recorder is not { } recorder || recorder.PlayLastNSeconds(10, NextPenalty) <= 0) NextPenalty();
        Neighbours.SwipePass?.DrawReset();
        Neighbours.Cameras?.HideGoalCamera();
    }

    void NextPenalty()
    {
        isCheckingPenaltyMode = false;
        if (JustShoot) NoteKick();
        if (IsEndMatch)
        {
            MatchFlags = MatchStatus.Special;
            EventManager.Trigger(new RefereeLastWhistleEvent());
            EventManager.Trigger(new FinalWhistleEvent(GameTeam1.Team.Team, GameTeam2.Team.Team, true));
            StandStill();
            return;
        }
        JustShoot = false;
        PenaltyProcesing = true;
        if (!IsGameplayServer) After(1, () => Neighbours.Recorder?.ResumeRecord());
    }

    void NoteKick()
    {
        bool isHome = PenaltyTeam == 1;
        // A goal shows as a score that differs from the one noted after the previous kick, so this
        // must come before the old scores are updated.
        bool isGoal = isHome ? oldScorePenaltyHome != ScorePenaltyHome : oldScorePenaltyAway != ScorePenaltyAway;
        Neighbours.Screens?.SetPenalty(PenaltyTeam, isGoal);
        if (Neighbours.GameplayServer != null) Neighbours.BallShow?.AddPenalty(PenaltyTeam, isGoal);
        (oldScorePenaltyHome, oldScorePenaltyAway) = (ScorePenaltyHome, ScorePenaltyAway);
        if (isHome) shootCountTeamHome++;
        else shootCountTeamAway++;

        // Decided before the counts are reset: at five kicks each and 4-3, 0 kicks left < 1 goal
        // behind ends the match, but with counts back at 0 it would go on.
        IsEndMatch = IsShootOutDecided(shootCountTeamHome, shootCountTeamAway, ScorePenaltyHome, ScorePenaltyAway);
        if (shootCountTeamHome == KicksInSeries && shootCountTeamAway == KicksInSeries) shootCountTeamHome = shootCountTeamAway = 0;
        if (IsEndMatch) return;
        PenaltyTeam = isHome ? 2 : 1;
        SetFoul(default, PenaltyTeam, isPenalty: true);
    }

    /// <summary>One side can no longer draw level within this series.</summary>
    internal static bool IsShootOutDecided(int homeKicks, int awayKicks, int home, int away) =>
        KicksInSeries - homeKicks < away - home || KicksInSeries - awayKicks < home - away;

    /// <summary>Everybody but the keeper kicks once before anybody kicks again.</summary>
    PlayerBase NextShooter(GameTeam team, Vector3 spot)
    {
        var done = team == GameTeam1 ? List_shooters_Home : List_shooters_Away;
        var next = Nearest();
        // Null means that all outfield men have kicked, so the list is emptied and a new round
        // begins. The side needs at least one outfield man.
        if (next == null)
        {
            done.Clear();
            next = Nearest()!;
        }
        done.Add(next);
        return next;

        PlayerBase? Nearest()
        {
            PlayerBase? nearest = null;
            foreach (var player in team.GamePlayers)
                if (!player.IsGK && !done.Contains(player) && (nearest == null || IsNearer(player, nearest, spot))) nearest = player;
            return nearest;
        }
    }
}
