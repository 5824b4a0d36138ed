/*
 * Fills a MatchReport while one match is played and records the first thing in it that can't be
 * right. Events from EventManager raise the counters, while Look, called after each frame, runs
 * the clocks for stalls and sleepers and sums the crowd near the ball. A finding goes through
 * Fault into the report, where the loop that drives the match can see it and stop. Finish belongs
 * after the last frame: it moves the sums and the match's own statistics into the report. Dispose
 * ends the listening.
 */
using System.Numerics;

namespace Touchline.Soak;

/// <summary>Watches one match through its events and frame by frame, and notices when it stands still or can't be true.</summary>
sealed class MatchWatch : IDisposable
{
    const float StallLimit = 60; // s of play
    const float BallRests = 1; // m that a live ball moves at least
    const float SleepLimit = 30; // s of play that a footballer may be out of it
    const float CrowdRange = 5; // m

    readonly MatchReport _report;
    readonly MatchManager _match;
    readonly Sleepers _sleepers = new();
    double _still, _resting, _longest, _crowd;
    Vector3 _rest; // where the ball was when it last moved on
    long _crowdFrames;
    /// <summary>
    /// -1 while no goal waits for its kick-off.
    /// </summary>
    int _concededBy = -1; // side that must kick off next
    bool _isOver;

    public MatchWatch(MatchReport report, MatchManager match)
    {
        (_report, _match) = (report, match);
        EventManager.Subscribe<KickOffEvent>(OnKickOff);
        EventManager.Subscribe<CornerEvent>(OnCorner);
        EventManager.Subscribe<ThrowInEvent>(OnThrowIn);
        EventManager.Subscribe<ShootWentOutEvent>(OnGoalKick);
        EventManager.Subscribe<FreeKickEvent>(OnFreeKick);
        EventManager.Subscribe<GoalScoredEvent>(OnGoal);
        EventManager.Subscribe<FinalWhistleEvent>(OnWhistle);
        EventManager.Subscribe<PlayerSlideTackleEvent>(OnTackle);
    }

    /// <summary>
    /// Each subscription in the constructor needs its partner here. A run plays several matches in
    /// one process, and a handler left behind could go on writing into a finished report.
    /// </summary>
    public void Dispose()
    {
        EventManager.UnSubscribe<KickOffEvent>(OnKickOff);
        EventManager.UnSubscribe<CornerEvent>(OnCorner);
        EventManager.UnSubscribe<ThrowInEvent>(OnThrowIn);
        EventManager.UnSubscribe<ShootWentOutEvent>(OnGoalKick);
        EventManager.UnSubscribe<FreeKickEvent>(OnFreeKick);
        EventManager.UnSubscribe<GoalScoredEvent>(OnGoal);
        EventManager.UnSubscribe<FinalWhistleEvent>(OnWhistle);
        EventManager.UnSubscribe<PlayerSlideTackleEvent>(OnTackle);
    }

    public bool IsOver => _isOver;

    void OnKickOff(KickOffEvent kickOff)
    {
        _report.Restarts.KickOff++;
        // A missing kicker is a fault too, because null differs from either side's number.
        if (_concededBy >= 0 && _match.playerKickOff?.GameTeam.TeamId != _concededBy) Fault($"side {_concededBy + 1} conceded, but the other one kicks off");
        _concededBy = -1;
    }

    void OnCorner(CornerEvent corner) => _report.Restarts.Corner++;
    void OnThrowIn(ThrowInEvent throwIn) => _report.Restarts.ThrowIn++;
    void OnGoalKick(ShootWentOutEvent goalKick) => _report.Restarts.GoalKick++;
    void OnTackle(PlayerSlideTackleEvent tackle) => _report.Tackles[tackle.Player.GameTeam.TeamId]++;

    void OnFreeKick(FreeKickEvent freeKick)
    {
        // In penalty mode the event still counts as a restart below, but not as a foul.
        if (!_match.isPenaltyMode) _report.Fouls++;
        if (freeKick.IsPenalty) _report.Restarts.Penalty++;
        else _report.Restarts.FreeKick++;
    }

    void OnGoal(GoalScoredEvent goal)
    {
        // Side true is a goal for side 1: Goals[1] goes up and side 0 has to kick off, which a
        // fault would call "side 1", as messages count from one. Goals in penalty mode are counted
        // but lead to no kick-off.
        _report.Goals[goal.Side ? 1 : 0]++;
        if (!_match.isPenaltyMode) _concededBy = goal.Side ? 0 : 1;
    }

    void OnWhistle(FinalWhistleEvent whistle)
    {
        // After a whistle the next kick-off no longer depends on who conceded last.
        _concededBy = -1;
        // Whistles that don't end the match come here as well, and once set the flag stays set.
        _isOver |= whistle.EndMatch;
    }

    /// <summary>After every frame.</summary>
    public void Look(double seconds)
    {
        bool isPlaying = (_match.MatchFlags & MatchStatus.Playing) != 0;
        bool isBreak = _match.isGoalCelebration || _match.WaitEndHalf == 1 || (_match.MatchFlags & MatchStatus.Special) != 0;
        // In penalty mode the Playing flag isn't enough: frames with PenaltyProcesing set don't
        // count as play, so they feed the stall clock unless there is a break, and skip the checks
        // of the players.
        if (isPlaying && _match.isPenaltyMode) isPlaying = _match.PenaltyProcesing == false;
        _still = isPlaying || isBreak ? 0 : _still + seconds;
        var ball = _match.ball.Place.Position;
        // Distance is measured from where the ball last came to rest, not from the last frame, so
        // a slow roll adds up: at 0.1 m a frame the clock starts again about every tenth frame.
        // Unlike _still, this clock also runs through breaks.
        _resting = Vector3.DistanceSquared(ball, _rest) < BallRests * BallRests ? _resting + seconds : 0;
        if (_resting == 0) _rest = ball;
        _longest = Math.Max(_longest, Math.Max(_still, _resting));
        if (Math.Max(_still, _resting) > StallLimit) Fault($"no play for {StallLimit} s at minute {_match.minutes:0.0}: {Describe()}");

        // One sum tests all three, since a NaN or an infinity in any of them makes it non-finite.
        // The clock above can't notice this: a comparison with NaN is false and keeps _resting at
        // zero.
        if (!float.IsFinite(ball.X + ball.Y + ball.Z)) Fault("the ball is nowhere");
        if (!isPlaying) return;
        foreach (var player in MatchManager.AllPlayers)
        {
            var at = player.Position;
            if (!float.IsFinite(at.X + at.Z)) Fault($"{player.MatchPlayer.Player.Name} is nowhere");
            if (Vector3.DistanceSquared(at, ball) < CrowdRange * CrowdRange) _crowd++;
            // Sleep is only measured in frames of play outside penalty mode. A break neither adds
            // to it nor clears it: 20 s before and 11 s after make 31 s, which is over the limit.
            if (!_match.isPenaltyMode && _sleepers.Watch(player, seconds) > SleepLimit) Fault($"{player.MatchPlayer.Player.Name} sleeps at minute {_match.minutes:0.0}: logic off {player.LogicDisable}, waits {player.RunInNextLoop}, untouchable {!player.PlayerController.IsPhysicsEnabled}, clip {player.PlayerController.Animator.animator.Current().Name}");
        }
        _crowdFrames++;
    }

    public void Finish()
    {
        _report.LongestStall = _longest;
        _report.LongestSleep = _sleepers.Longest;
        // The average number of players near the ball in a frame of play: 30 sightings over 10
        // frames give 3. Max avoids dividing by zero if play never began.
        _report.Crowd = _crowd / Math.Max(1, _crowdFrames);
        _report.Offsides = _match.OffsidesMarked;
        // Without statistics these fields of the report stay as they were.
        if (MatchManager.Statistics is { } statistics)
        {
            _report.Shots = [.. statistics.shooting.Attempts];
            _report.OnTarget = [.. statistics.shooting.AttemptsOnTarget];
            _report.Passes = [.. statistics.passing.Passes];
            _report.Completed = [.. statistics.passing.SuccesfulPasses];
            _report.Possession = [.. statistics.possesioning.TeamPositioning];
            _report.Saves = [.. statistics.saves.BallSaves];
        }
        // The goals counted from events must agree with the match's own score, or one of the two
        // has missed something.
        if (_match.homeTeamScore != _report.Goals[0] || _match.awayTeamScore != _report.Goals[1]) Fault($"the score says {_match.homeTeamScore}:{_match.awayTeamScore}");
    }

    /// <summary>
    /// Only the first finding is kept, as later ones are often just its consequences.
    /// </summary>
    void Fault(string what) => _report.Fault ??= what;

    public string Describe()
    {
        var (ball, holder) = (_match.ball, _match.ball.HolderPlayer);
        return $"{_match.MatchFlags}, foul {_match.MatchFoul}, action {_match.ActionPlayer}, foul action {_match.FoulAction}, waiting foul {_match.isWaitingFoul}, penalty {_match.isPenalty}, free kick {_match.isDirectFreeKick}, " +
            $"ball {ball.Place.Position:0.0} moving {ball.Velocity:0.0}, held by {(holder == null ? "nobody" : $"{holder.MatchPlayer.Player.Name} ({holder.MatchPlayer.Position} of side {holder.GameTeam.TeamId + 1}, {holder.ActiveBehaviour?.GetType().Name ?? "idle"}, clip {holder.PlayerController.Animator.animator.Current().Name}, logic off {holder.LogicDisable}, next loop {holder.RunInNextLoop}, pending {holder.ballHitAnimationEvent})")}";
    }
}
