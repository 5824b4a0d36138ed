/*
 * Plays out the time after a whistle. FinalWhistle starts the scene and a 5 s timer, and either
 * that timer or a kick-off ends it. While it runs, Update sends the footballers along the
 * dressing-room points, or has them celebrate and mourn once if the match is over with a winner.
 * On a gameplay server it also reports the final result. Dispose must be called to end the event
 * subscriptions.
 */
using Turf;

namespace Touchline;

/// <summary>After each half's whistle: the walk to the dressing room, or joy and sorrow when the match is over.</summary>
public sealed class GoToDressingRoomScene : IMatchScene
{
    const float Seconds = 5;

    bool isMatchCompleted; // a half has ended and the scene runs
    bool PlayAnimEndMatch; // once a match
    bool _isEndReported;

    public GoToDressingRoomScene()
    {
        EventManager.Subscribe<FinalWhistleEvent>(FinalWhistle);
        EventManager.Subscribe<KickOffEvent>(Kickoff);
    }

    public void Dispose()
    {
        EventManager.UnSubscribe<FinalWhistleEvent>(FinalWhistle);
        EventManager.UnSubscribe<KickOffEvent>(Kickoff);
    }

    void FinalWhistle(FinalWhistleEvent whistle)
    {
        isMatchCompleted = true;
        Clock.Scale = 1;
        // Every walk starts at the first point again.
        foreach (var player in MatchManager.AllPlayers) player.pointCount = 0;
        Ball.Current.Release(0);
        ShowWalk(true);
        MatchManager.Current.WaitForMoment(Seconds, () =>
        {
            isMatchCompleted = false;
            ShowWalk(false);
        });
    }

    void Kickoff(KickOffEvent kickOff) => isMatchCompleted = false;

    static void ShowWalk(bool walks)
    {
        if (Neighbours.BallShow is { } copy) copy.NetworkGoToDressRoom = walks;
    }

    public ESceneResult Update()
    {
        if (!isMatchCompleted) return ESceneResult.Failed;
        var match = MatchManager.Current;
        foreach (var player in MatchManager.AllPlayers) player.ResetCheckAnim();

        if (match.IsEndMatch) ReportEnd(match);
        // A finished match whose two team scores are level has no winner here, so the men walk off
        // instead of celebrating.
        bool isDecided = match.IsEndMatch && match.homeTeamScore != match.awayTeamScore;
        if (!isDecided) GoToDressingRoom();
        else if (!PlayAnimEndMatch) CelebrateEnd(match);

        foreach (var player in MatchManager.AllPlayers) player.PlayerController.UI?.ShowName(false);
        return ESceneResult.BlockLogic;
    }

    /// <summary>A gameplay server tells the result and ends its process.</summary>
    void ReportEnd(MatchManager match)
    {
        // Update comes here again and again while the scene runs, so the flag keeps the result
        // from being sent twice.
        if (_isEndReported || Neighbours.GameplayServer is not { } server) return;
        _isEndReported = true;
        // The result goes out before the process ends; keep this delay shorter than the one for
        // Quit.
        Later.Call(3, () => server.SendEndGame(match.homeTeamScore, match.awayTeamScore));
        Later.Call(5, () => Loop.Quit());
    }

    void CelebrateEnd(MatchManager match)
    {
        // Set at once, since another trigger at the next Update would restart the clips.
        PlayAnimEndMatch = true;
        bool isHomeWinner = match.homeTeamScore > match.awayTeamScore;
        var (winner, loser) = isHomeWinner ? (match.GameTeam1, match.GameTeam2) : (match.GameTeam2, match.GameTeam1);
        Play(loser, PlayerAnimatorVariable.sadlose, PlayerAnimatorVariable.stand_sad1);
        Play(winner, PlayerAnimatorVariable.walkandclap, PlayerAnimatorVariable.wincele);
        match.WaitForMoment(Seconds, ShowFirstGoal);

        static void Play(GameTeam team, PlayerAnimatorVariable one, PlayerAnimatorVariable other)
        {
            // Each man draws for himself, so a side shows a mixture of both clips.
            foreach (var player in team.GamePlayers) player.PlayerController.Animator.SetTrigger(Chance.Int(0, 2) == 0 ? one : other, false, false);
        }
    }

    static void ShowFirstGoal()
    {
        if (Neighbours.Recorder is not { } recorder) return;
        recorder.StopRecord();
        recorder.ShowControls(false);
        // The big score gives way only if there is a first goal to loop.
        if (recorder.LoopFirstGoal()) Neighbours.Screens?.HideBigScore();
    }

    /// <summary>From point to point; whoever is at the last one stays.</summary>
    static void GoToDressingRoom()
    {
        // Without a stadium the list is empty and everybody simply stops.
        var points = StadiumManager.Instance?.DressRoomPoint ?? [];
        foreach (var player in MatchManager.AllPlayers)
        {
            player.PlayerController.IsPhysicsEnabled = true;
            // The count is the index of the next point and rises when MoveTo returns true. With
            // three points it goes 0, 1, 2, and at 3 he stops.
            if (player.pointCount >= points.Length) player.Stop(Clock.FrameTime);
            else if (player.MoveTo(Clock.FrameTime, points[player.pointCount].Place.Position, true, MovementType.Relax)) player.pointCount++;
            player.PlayerController.ProcessMovementWalk(Clock.GameTime, Clock.FrameTime);
        }
    }
}
