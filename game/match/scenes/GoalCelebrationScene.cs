/*
 * Carries a goal from the event to the next kick-off. OnGoal counts and reports it, picks the man
 * who celebrates and the team-mates who join him, and sets timers. Half a second later
 * StartCelebration raises isCelebrating, and Update then drives the run, the clip and the
 * team-mates frame by frame. Near the clip's end EndCelebration hands over to timers again:
 * coaches, replay, then RestoreCelebration, which lowers isCelebrating. The fields describe one
 * goal at a time, so the steps depend on this order.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A goal: score, celebration, coaches, replay, and the way back to the kick-off.</summary>
public sealed class GoalCelebrationScene : IMatchScene
{
    const float CELEBRATION_TIME = 3; // s the scorer may run before he celebrates anyway
    const float NearScorer = 3; // m
    const int HatTrick = 3, HatTrickTask = 6;

    readonly List<PlayerBase> celebrators = [];
    SceneObject? celebrationPoint;
    GameTeam scorerTeam = null!, concedeTeam = null!;
    PlayerBase celebrator = null!;
    /// <summary>
    /// taskDone ends only the run and the clip; isCelebrating stays true through coaches and replay
    /// until RestoreCelebration.
    /// </summary>
    bool isCelebrating, taskDone;
    float celebrationStartTime; // game time
    bool end; // the scorer's clip has begun
    bool checkActionEnd; // and its end is watched

    public GoalCelebrationScene() => EventManager.Subscribe<GoalEvent>(OnGoal);
    public void Dispose() => EventManager.UnSubscribe<GoalEvent>(OnGoal);

    static MatchManager Match => MatchManager.Current;
    static bool IsGameplayServer => DataManager.Instance is { isServerGamePlay: true };

    public ESceneResult Update()
    {
        // Failed tells MatchSceneManager that this scene is idle, which holds also for the 0.5 s
        // between the goal and StartCelebration.
        if (!isCelebrating) return ESceneResult.Failed;
        // Asked each frame, so the clip is triggered only when it isn't playing yet, and not over
        // an animation that blocks his movement.
        if (concedeTeam.Goalkeeper is { } keeper && !keeper.isAnimBlockMove() && !keeper.IsAnim(PlayerAnimatorVariable.goalsad)) Play(keeper, PlayerAnimatorVariable.goalsad);
        UpdateCelebration();
        return ESceneResult.FreeLogic;
    }

    void OnGoal(GoalEvent goal)
    {
        var match = Match;
        bool isAway = goal.HomeOrAway;
        // EndCelebration left it true at the goal before; unless it is lowered, UpdateCelebration
        // would return at once and the scorer would never run.
        taskDone = false;
        if (Neighbours.SwipePass is { } swipe)
        {
            swipe.PassSwipe = false;
            swipe.DrawReset();
        }
        if (HasReplayControls) Neighbours.Recorder?.ShowControls(false);
        Neighbours.Sounds?.Play("Goal");

        match.isGoalCelebration = true;
        (scorerTeam, concedeTeam) = isAway ? (match.GameTeam2, match.GameTeam1) : (match.GameTeam1, match.GameTeam2);
        CountGoal(match, isAway);
        if (match.GoalScorer(scorerTeam.TeamId) is not { } scorer)
        {
            Log.Error("[GoalCelebration] No scorer.");
            return;
        }

        match.SetGoalColliders(true);
        // The last kicker celebrates if the goal is his team's. After an own goal he is of the
        // other side, so the man of the scoring team nearest to the ball takes his place, and
        // ReportGoal credits that man.
        celebrator = match.ball.HitballPlayer is { } kicker && kicker.GameTeam == scorerTeam ? kicker : scorerTeam.NearestTo(match.ball.Place.Position)!;
        match.celebrater = celebrator;
        ReportGoal(match, isAway);

        match.MatchFlags = MatchStatus.Freeze | MatchStatus.Special;
        GatherCelebrators(match);
        (end, checkActionEnd) = (false, false);
        // Counted from the goal, not from the start of the run: with the 0.5 s before
        // StartCelebration, about 2.5 of the 3 s are left for running at normal time scale.
        celebrationStartTime = Clock.GameTime;
        match.WaitForMoment(0.5f, StartCelebration);
        match.WaitForMoment(match.isPenalty || match.isPenaltyMode ? 3 : 2, ShowCelebrationCamera);
        // The minute is rounded up: a goal at 44.2 is announced as 45, whereas ReportGoal cuts it
        // to 44.
        EventManager.Trigger(new GoalScoredEvent(isAway, scorer.MatchPlayer.Player, (int)MathF.Ceiling(match.minutes)));
    }

    void CountGoal(MatchManager match, bool isAway)
    {
        int score = isAway ? ++match.awayTeamScore : ++match.homeTeamScore;
        if (match.isPenaltyMode)
        {
            if (isAway) match.ScorePenaltyAway++;
            else match.ScorePenaltyHome++;
        }
        // The team's third goal counts, whoever scored the others. Testing for equality lets the
        // task advance at 3 and not again at 4 or 5.
        if (score == HatTrick && match.GetMYTeamAuto() == scorerTeam) Neighbours.GoalReports?.UpdateTaskProgress(HatTrickTask, 1);
    }

    /// <summary>Into the scorer's record, the league's lists, the ranking, the recording and to everybody who follows the match.</summary>
    void ReportGoal(MatchManager match, bool isAway)
    {
        var (team, entry) = (scorerTeam.Team.Team, celebrator.MatchPlayer.Player);
        int number = isAway ? 2 : 1;
        foreach (var player in scorerTeam.GamePlayers) player.PlayerController.SetOffside(false);

        if (DataManager.Instance?.CurrentMatch is { CupType: eCupType.League } fixture)
        {
            fixture.Scorers.Add(entry.playerID);
            fixture.TimeScore.Add((int)match.minutes);
            fixture.guidID_scores.Add(celebrator.GuidID);
            if (entry.playerData != null) entry.playerData.Goals++;
        }
        if (DataManager.Instance?.CurrentMatch?.CupType == eCupType.PvpHomeAway)
            Neighbours.RoomTable?.SendUpdateScore(match.homeTeamScore, match.awayTeamScore, (int)match.minutes, entry.Name, team.userData?.username ?? "");
        // Without playerData none of the steps below apply; the league lists and the score update
        // above don't need it.
        if (entry.playerData is not { } record) return;

        record.allTypegoals++;
        if (DataManager.Instance is { isServer: false } && match.GetMYTeamAuto() == scorerTeam)
            Neighbours.GoalReports?.SendPlayerGoalRanking(team.userID ?? "", team.userData?.username ?? "", 1, record);
        if (Neighbours.GameplayServer != null) Neighbours.BallShow?.PlayerScorer(team.userID ?? "", record.GuidID, celebrator.MatchPlayer.Position);
        if (DataManager.Instance is { AutoPlay: true, isServer: true }) Neighbours.Stream?.SendPlayerGoal(number, record.GuidID);
        if (!IsGameplayServer && Neighbours.Recorder is { } recorder)
            recorder.AddGoalEvent(recorder.IdOf(celebrator), record.GuidID, entry.Name, number, match.homeTeamScore, match.awayTeamScore);
    }

    void GatherCelebrators(MatchManager match)
    {
        var at = celebrator.Position;
        // MinBy gives null for an empty list, and the scorer's own place then serves as the
        // meeting point.
        celebrationPoint = match.celebrationPoints.MinBy(point => Vector3.DistanceSquared(point.Place.Position, at));
        var meeting = celebrationPoint?.Place.Position ?? at;
        // In penalty mode the count is the whole team, one more than are left without the scorer;
        // Take simply stops at the end, so all the others are chosen.
        int count = match.isPenaltyMode ? scorerTeam.GamePlayers.Length : Chance.Int(3, 6);
        celebrators.Clear();
        celebrators.AddRange(scorerTeam.GamePlayers.Where(player => player != celebrator).OrderBy(player => Vector3.DistanceSquared(player.Position, meeting)).Take(count));
        // Zero marks a man who is still on his way; JoinScorer overwrites it once he has arrived.
        foreach (var player in celebrators) player.targetCelebration = Vector3.Zero;
        // Opponents and the team-mates left out go without physics until RestoreCelebration
        // switches it on again for everybody.
        foreach (var player in MatchManager.AllPlayers)
            if (player != celebrator && !celebrators.Contains(player)) player.PlayerController.IsPhysicsEnabled = false;
    }

    void StartCelebration()
    {
        isCelebrating = true;
        Neighbours.Sounds?.Play("AudienceGoal", 0.7f);
        Neighbours.Screens?.ShowGoalCard(celebrator);
        Show(StadiumManager.Instance?.UI3dCamera, true);
        Show(StadiumManager.Instance?.GoalPanel, true);
        if (Neighbours.Cameras is { } cameras) cameras.CameraRotationSpeed = 0.2f;
        foreach (var player in concedeTeam.GamePlayers)
            if (!player.IsGK) Play(player, PlayerAnimatorVariable.stand_sad1);
    }

    void ShowCelebrationCamera()
    {
        if (Neighbours.Cameras is not { } cameras) return;
        var (body, at) = (celebrator.PlayerController, celebrator.Position);
        if (StadiumManager.Instance?.CameraCelebration.MinBy(camera => Vector3.DistanceSquared(camera.Place.Position, at)) is { } nearest)
            cameras.ShowCelebration(nearest, body.Animator.CamCeleFollow);
        if (!IsGameplayServer && Neighbours.Recorder is { } recorder)
            recorder.AddEvent("CameraCele", $"{{\"playerID\":{recorder.IdOf(celebrator)},\"team\":{(scorerTeam == Match.GameTeam1 ? 1 : 2)}}}");
        cameras.ZoomMultiplier = 1;
        cameras.SetTarget(body.EngineObject);
    }

    void UpdateCelebration()
    {
        if (taskDone) return;
        if (!end) RunToCelebrationPoint();
        // Past three quarters counts as the end: a clip of 4 s is left after 3 s.
        if (checkActionEnd && celebrator.PlayerController.Animator.animator.Current().NormalisedTime > 0.75f)
        {
            checkActionEnd = false;
            EndCelebration();
            return;
        }
        foreach (var mate in celebrators) JoinScorer(mate);
    }

    void RunToCelebrationPoint()
    {
        celebrator.targetCelebration = celebrator.Position;
        var target = celebrationPoint?.Place.Position ?? celebrator.Position;
        // MoveTo both moves him and tells when he has arrived, so it has to stand first in the
        // test. He stops on arrival or when time is up: after a goal at 100 s, on the first frame
        // past 103 s.
        if (!celebrator.MoveTo(Clock.FrameTime, target, true, MovementType.BestHeCanDo) && Clock.GameTime <= celebrationStartTime + CELEBRATION_TIME) return;

        end = true;
        Clock.Scale = 1;
        celebrator.InstantStop();
        Play(celebrator, CelebrationClip());
        // Waiting keeps the animator's earlier state, whose time may be past 0.75 already, from
        // being taken for the end of the clip.
        Match.WaitForMoment(1.25f, () => checkActionEnd = true);
    }

    static PlayerAnimatorVariable CelebrationClip()
    {
        var list = DataManager.Instance?.listCelebration;
        // An empty or missing list, or a name that is no PlayerAnimatorVariable, falls back to
        // goal_celebration_1.
        return list is { Count: > 0 } && Enum.TryParse(Chance.Pick(list).Name, out PlayerAnimatorVariable clip) ? clip : PlayerAnimatorVariable.goal_celebration_1;
    }

    void JoinScorer(PlayerBase mate)
    {
        var at = celebrator.Position;
        // He runs only until he first comes within 3 m: from 5 m he sets off, at exactly 3 m he
        // stops. After that his target isn't zero any more, so he stays even if the scorer moves
        // away. In penalty mode the team-mates clap where they stand.
        if (!Match.isPenaltyMode && mate.targetCelebration == Vector3.Zero && Vector3.Distance(mate.Position, at) > NearScorer)
        {
            mate.MoveTo(Clock.FrameTime, at, true, MovementType.BestHeCanDo);
            return;
        }
        mate.targetCelebration = at;
        mate.InstantStop();
        if (!mate.IsAnim(PlayerAnimatorVariable.walkandclap)) Play(mate, PlayerAnimatorVariable.walkandclap);
    }

    void EndCelebration()
    {
        taskDone = true;
        Show(StadiumManager.Instance?.GoalPanel, false);
        celebrator.InstantStop();
        ShowReferees(false);
        Neighbours.Recorder?.PauseRecord();

        float pause = 0.5f;
        if (DataManager.Instance is { isServer: true }) Neighbours.Stream?.SendShowLogo();
        else if (Neighbours.Cameras != null)
        {
            ShowCoaches();
            pause = 3;
        }
        Match.WaitForMoment(pause, () =>
        {
            foreach (var camera in StadiumManager.Instance?.CameraCoach ?? []) camera.IsOn = false;
            ShowReferees(true);
            ShowReplay();
        });
    }

    void ShowCoaches()
    {
        var match = Match;
        bool followsScorer = DataManager.Instance?.CurrentMatch?.CupType is eCupType.Ranking or eCupType.Friendly or eCupType.PvpHomeAway;
        // In the listed cups the scoring team's coach is shown. Elsewhere it is the own team's,
        // even when it conceded: a league goal against the home side, if that is the own team,
        // shows the home coach grieving.
        bool isHomeCoach = (followsScorer ? scorerTeam : match.GetMYTeam() ?? scorerTeam) == match.GameTeam1;
        string joy = Chance.Pick(EngineOptions_BallHitAnimations.Current.CoachWin), grief = Chance.Pick(EngineOptions_BallHitAnimations.Current.CoachLose);
        var (home, away) = scorerTeam == match.GameTeam1 ? (joy, grief) : (grief, joy);
        Neighbours.Coaches?.Play(home, away);
        if (Neighbours.GameplayServer != null) Neighbours.BallShow?.PlayCamCoach(true, 3, home, away);

        // Camera 0 is for the home coach and 1 for the away coach, so with fewer than two there is
        // no cut. Neighbours.Cameras can't be null here, as EndCelebration asks before calling.
        if (StadiumManager.Instance is { CameraCoach: { Length: > 1 } cameras } && (isHomeCoach ? Neighbours.Coaches?.HomeLookPoint : Neighbours.Coaches?.AwayLookPoint) is { } look)
            Neighbours.Cameras!.ShowCelebration(cameras[isHomeCoach ? 0 : 1], look);
        Neighbours.Screens?.HideGoalCard();
        Show(StadiumManager.Instance?.UI3dCamera, false);
    }

    /// <summary>The logo wipes in, then the goal is shown once more. Without a recorder the match goes on at once.</summary>
    void ShowReplay()
    {
        var (match, stadium) = (Match, StadiumManager.Instance);
        foreach (var camera in stadium?.CameraCelebration ?? []) camera.IsOn = false;
        if (stadium is { CameraGoals: { Length: > 1 } goals }) match.CameraGoalNext = goals[scorerTeam == match.GameTeam1 ? 1 : 0];
        if (IsGameplayServer || Neighbours.Recorder is not { } recorder)
        {
            RestoreCelebration();
            return;
        }

        PlayLogo("replayshow");
        match.WaitForMoment(6, () => Show(stadium?.LogoCamera?.Object, false));
        match.WaitForMoment(4.5f, () =>
        {
            PlayLogo("replayhide");
            if (match.isPenaltyMode) match.JustGoalReplayed = true;
            if (DataManager.Instance is { AutoPlay: true, isServer: true }) Neighbours.Stream?.SendReplay();
            // RestoreCelebration goes along as a callback. With a length of 0 or less it is called
            // directly, or the celebration would have no end. A replay of 10 s loses its goal
            // camera after 6 s, if it is still running.
            float length = recorder.PlayLastGoal(RestoreCelebration);
            if (length <= 0) RestoreCelebration();
            else match.WaitForMoment(length * 0.6f, () => { if (match.isReplay) Neighbours.Cameras?.HideGoalCamera(); });
        });

        void PlayLogo(string state)
        {
            if (stadium?.LogoCamera is not { } logo) return;
            logo.Object.IsOn = true;
            logo.Play(Animator.Hash(state));
        }
    }

    void RestoreCelebration()
    {
        var match = Match;
        if (HasReplayControls && DataManager.Instance?.userData.accountInfoPacket is { IsAdmin: true }) Neighbours.Recorder?.ShowControls(true);
        match.RestoreTimeScale();
        foreach (var player in celebrators) player.targetCelebration = Vector3.Zero;
        EventManager.Trigger(new RefereeShortWhistleEvent());
        EventManager.Trigger(new InfoboardEvent());
        match.WaitForMoment(4, () => EventManager.Trigger<InfoboardEvent>(null));

        match.MatchFlags &= ~MatchStatus.Special;
        match.isGoalCelebration = false;
        match.whichTeamStarted = concedeTeam == match.GameTeam1 ? 2 : 1;
        match.SetGoalColliders(false);
        foreach (var player in MatchManager.AllPlayers) player.PlayerController.IsPhysicsEnabled = true;
        if (Neighbours.Cameras is { } cameras)
        {
            if (!match.isPenaltyMode) cameras.FocusToBall();
            cameras.ZoomMultiplier = 0;
            cameras.CameraRotationSpeed = 1;
        }
        match.PrePositionTeamsForKickOff();
        MatchManager.Statistics?.ResetPositions();
        // Last, because from here on Update answers Failed and the manager drops the scene.
        isCelebrating = false;
    }

    static bool HasReplayControls => DataManager.Instance?.CurrentMatch?.CupType is eCupType.League or eCupType.Friendly or eCupType.Endless;

    static void ShowReferees(bool show)
    {
        foreach (var referee in Match.Referees ?? []) referee.PlayerController.EngineObject.IsOn = show;
    }

    static void Play(PlayerBase player, PlayerAnimatorVariable clip) => player.PlayerController.Animator.SetTrigger(clip, false, false);

    static void Show(SceneObject? o, bool show)
    {
        if (o.IsPresent()) o.IsOn = show;
    }
}
