/*
 * Tests the course of a whole match: ends of halves, restarts, goals, shoot-out, offside line,
 * failed loading and statistics. A typical test sets half, score or minute by hand, puts the ball
 * somewhere with a side as its last toucher, and then steps or waits until the match reacts. Heard
 * lists collect the events meanwhile and must exist before the ball is put. GameTeam1 attacks
 * towards larger x, GameTeam2 towards 0.
 */
using System.Numerics;

namespace Touchline.Tests;

public sealed class MatchFlowTests
{
    [Theory]
    [InlineData(1, 45, false, "0:0", false, false)] // a little more than 45
    [InlineData(1, 45.1f, false, "0:0", true, false)]
    [InlineData(2, 90, false, "1:1", true, true)]
    [InlineData(2, 90, true, "1:1", true, false)] // extra time follows
    [InlineData(2, 90, true, "2:1", true, true)]
    [InlineData(3, 105, true, "1:1", true, false)]
    [InlineData(4, 120, true, "2:2", true, false)] // the shoot-out follows
    [InlineData(4, 120, true, "2:3", true, true)]
    public void A_half_ends_with_the_ball_in_midfield(int half, float minute, bool extraTime, string score, bool ends, bool isOver)
    {
        var whole = new WholeMatch(extraTime);
        using var whistles = new Heard<FinalWhistleEvent>();
        // The score is read by character, so '2' - '0' is 2 and each side can have one digit only.
        var match = whole.Match;
        (match.halfIndex, match.homeTeamScore, match.awayTeamScore) = (half, score[0] - '0', score[2] - '0');
        match.FoulAction = false;

        // At x = 5 the ball is close to a goal, so no half may end here even when its time is up.
        whole.PutBall(new(5, 0.11f, 20), match.GameTeam1);
        match.minutes = minute;
        whole.Scene.Step();
        Assert.Empty(whistles);

        whole.PutBall(new(58, 0.11f, 38), match.GameTeam1);
        // Set again so that the step in midfield starts from the row's minute too.
        match.minutes = minute;
        whole.Scene.Step();
        Assert.Equal(ends ? 1 : 0, whistles.Count);
        // A level score ends a match without extra time after half 2. With extra time it goes on,
        // and 2:2 after half 4 still leaves EndMatch false.
        if (ends) Assert.Equal(isOver, whistles[0].EndMatch);
    }

    [Fact]
    public void The_other_side_kicks_the_second_half_off()
    {
        var whole = new WholeMatch();
        using var kickOffs = new Heard<KickOffEvent>();
        whole.Match.FoulAction = false;
        whole.Match.minutes = 46;
        whole.PutBall(new(58, 0.11f, 38), whole.Match.GameTeam1);
        whole.Wait(() => kickOffs.Count == 1, 10);
        // The clock goes back from 46 to 45, so time played over in the first half isn't taken
        // from the second.
        Assert.Equal((2, 45), (whole.Match.halfIndex, whole.Match.minutes));
        Assert.Same(whole.Match.GameTeam2, whole.Match.playerKickOff!.GameTeam);
        whole.WaitForPlay();
    }

    /// <summary>
    /// The last side to touch the ball loses it. Behind the line at x = 0, a touch by side 2 gives
    /// side 1 a goal kick, and a touch by side 1 gives side 2 a corner.
    /// </summary>
    [Theory]
    [InlineData(40, -0.6f, 1, "throw-in", 2)]
    [InlineData(40, 76.6f, 2, "throw-in", 1)]
    [InlineData(-0.6f, 20, 2, "goal kick", 1)]
    [InlineData(117.6f, 60, 2, "corner", 1)]
    [InlineData(-0.6f, 60, 1, "corner", 2)]
    public void A_ball_that_leaves_the_pitch_is_brought_back(float x, float z, int lastTouch, string restart, int takenBy)
    {
        var whole = new WholeMatch();
        var match = whole.Match;
        using var corners = new Heard<CornerEvent>();
        using var goalKicks = new Heard<ShootWentOutEvent>();
        whole.PutBall(new(x, 0.11f, z), lastTouch == 1 ? match.GameTeam1 : match.GameTeam2);
        whole.Wait(() => match.MatchFlags == MatchStatus.WaitingForKickOff, 8);

        var taker = match.ball.HolderPlayer!;
        Assert.Same(takenBy == 1 ? match.GameTeam1 : match.GameTeam2, taker.GameTeam);
        // Turns the flags of the holder into the row's word. A goal kick counts only if the keeper
        // takes it, and a holder without a flag becomes "nothing", which matches no row.
        Assert.Equal(restart, taker.IsThrowHolder ? "throw-in" : taker.IsCornerHolder ? "corner" : taker is { IsGoalKickHolder: true, IsGK: true } ? "goal kick" : "nothing");
        Assert.Equal((restart == "corner" ? 1 : 0, restart == "goal kick" ? 1 : 0), (corners.Count, goalKicks.Count));
        // Reaching the restart isn't enough; it must also be taken, or the match would hang there.
        whole.WaitForPlay(15);
    }

    [Theory]
    [InlineData(60, false, false)]
    [InlineData(92, true, false)]
    [InlineData(0, true, true)]
    public void A_free_kick_is_taken(float x, bool isDirect, bool isPenalty)
    {
        var whole = new WholeMatch();
        var match = whole.Match;
        // The men of side 2 are all in a wait when the foul comes. A waller still held by it has
        // RunInNextLoop set and would be missing from the count below.
        foreach (var busy in match.GameTeam2.GamePlayers) busy.RunLogicInNextLoopTime(0.25f, checkByAnimDone: true);
        // A penalty is set directly and has no use for the row's x. In both calls the 1 names the
        // side that takes the kick.
        if (isPenalty) match.SetFoul(default, 1, isPenalty: true);
        else EventManager.Trigger(new FreeKickEvent(new(x, 0, 30), false, isDirect, 1));
        whole.Wait(() => match.MatchFlags == MatchStatus.WaitingForFreeKick, 3);

        Assert.True(match.ball.HolderPlayer is { IsFreeKickHolder: true } taker && taker.GameTeam == match.GameTeam1);
        // Only a direct free kick gets a wall, of three men.
        Assert.Equal(isDirect && !isPenalty ? 3 : 0, match.GameTeam2.GamePlayers.Count(player => player is { IsWaller: true, RunInNextLoop: false }));
        // For a penalty, the field players other than the taker have to stay out of the area in
        // front of the goal.
        if (isPenalty) Assert.DoesNotContain(MatchManager.AllPlayers, player => !player.IsGK && !player.IsFreeKickHolder && player.Position.X > 99.1f);
        whole.Wait(() => match.MatchFlags != MatchStatus.WaitingForFreeKick, 15);
    }

    [Fact]
    public void The_side_that_conceded_kicks_off()
    {
        var whole = new WholeMatch();
        var match = whole.Match;
        using var goals = new Heard<GoalScoredEvent>();
        using var kickOffs = new Heard<KickOffEvent>();
        // Behind the goal line, level with the middle of the pitch and low enough to be in the
        // goal. Side 1 scores there, so side 2 must kick off.
        whole.PutBall(new(118, 0.5f, 38), match.GameTeam1);
        whole.Wait(() => kickOffs.Count == 1, 30);
        Assert.Equal((1, 1, 0), (goals.Count, match.homeTeamScore, match.awayTeamScore));
        Assert.Same(match.GameTeam2, match.playerKickOff!.GameTeam);
        whole.WaitForPlay();
    }

    /// <summary>
    /// At 3:0 after three kicks each, two more can't save the away side. At 5:4 with one kick left
    /// it can draw level. The scores include the goals of the match itself, which is how one kick
    /// each can go with 5:4.
    /// </summary>
    [Theory]
    [InlineData(3, 3, 3, 0, true)]
    [InlineData(5, 4, 5, 4, false)] // the last kick can level it
    [InlineData(5, 5, 4, 4, false)] // another five
    [InlineData(1, 1, 5, 4, false)]
    [InlineData(5, 5, 9, 8, true)]
    public void A_shoot_out_ends_when_nobody_can_catch_up(int homeKicks, int awayKicks, int home, int away, bool isDecided) =>
        Assert.Equal(isDecided, MatchManager.IsShootOutDecided(homeKicks, awayKicks, home, away));

    [Fact]
    public void A_level_match_is_decided_by_penalties()
    {
        var whole = new WholeMatch(extraTime: true);
        var match = whole.Match;
        using var whistles = new Heard<FinalWhistleEvent>();
        (match.halfIndex, match.FoulAction) = (4, false);
        match.minutes = 120;
        whole.PutBall(new(58, 0.11f, 38), match.GameTeam1);
        // The shoot-out is played by the footballers themselves and has no fixed length, hence the
        // long limit.
        whole.Wait(() => match.IsEndMatch, 1200);
        Assert.NotEqual(match.homeTeamScore, match.awayTeamScore);
        // The first whistle ends extra time, the second the shoot-out. Its goals are added to the
        // score, so the sides can't be level afterwards.
        Assert.True(whistles is [{ EndMatch: false }, { EndMatch: true }]);
    }

    /// <summary>
    /// The line is the smallest x of ball, second last man and halfway line: 10 for the ball in the
    /// first row, 58.5 in the second, where the men stand beyond halfway.
    /// </summary>
    [Theory]
    [InlineData(10, 30, 20, 10)] // the ball is behind the last man
    [InlineData(90, 80, 70, 58.5f)] // the side has moved up
    [InlineData(30, 30, 2, 30)] // level: the man
    [InlineData(50, 25, 2, 25)]
    public void The_offside_line_is_what_stands_closest_to_the_goal(float ball, float secondLast, float last, float line)
    {
        var whole = new WholeMatch();
        var match = whole.Match;
        var men = match.GameTeam1.GamePlayers;
        // Man 0 is the last. Man 1 stands exactly at secondLast and the others one unit further
        // each, so nobody else can set the line.
        for (int i = 0; i < men.Length; i++) men[i].PlayerController.SetInstantPosition(new(i == 0 ? last : secondLast + i - 1, 0, 38));
        whole.PutBall(new(ball, 0.11f, 20), match.GameTeam1);
        whole.Scene.Step();
        Assert.Equal(line, match.offsideLine1.Place.Position.X, 0.3f);
    }

    [Fact]
    public void A_match_that_cannot_load_leaves_the_game_usable()
    {
        var scene = new TestScene();
        var data = DataManager.Open();
        using var errors = new Heard<ErrorEvent>();
        var loader = new SceneObject("Loader") { SurvivesSceneLoads = true }.Add<MatchEngineLoader>();
        var team = DataManager.CreateSimulation(data.ListClubData[0], null);
        var request = new MatchCreateRequest(team, team, clone: true);
        // No formation has the number 99, which makes the loading fail.
        request.homeTeam.Formation = (Formations)99;
        var loading = loader.StartMatchEngine(new(request), false, false);
        Assert.ThrowsAny<Exception>(() => scene.Await(loading));
        // The exception reaches the caller, one error is announced, and isLoading is false again,
        // so that the failure doesn't look like a load under way.
        Assert.Equal((1, false, false), (errors.Count, loader.isLoading, loader.isLoaded));
    }

    [Fact]
    public void Statistics_follow_the_ball()
    {
        var whole = new WholeMatch();
        var match = whole.Match;
        using var statistics = new Quiet();
        var (passer, mate, opponent) = (match.GameTeam1.GamePlayers[1], match.GameTeam1.GamePlayers[2], match.GameTeam2.GamePlayers[1]);
        var counted = statistics.Of(match);
        EventManager.Trigger(new PlayerPassEvent(passer, 9));
        EventManager.Trigger(new PlayerControlBallEvent(mate, 1));
        EventManager.Trigger(new PlayerPassEvent(passer, 9));
        EventManager.Trigger(new PlayerControlBallEvent(opponent, 1));
        // A pass succeeds when a mate controls the ball next and fails when an opponent does: one
        // of two, or 50 percent.
        Assert.Equal((2, 1, 50), (counted.passing.Passes[0], counted.passing.SuccesfulPasses[0], counted.passing.PassingPercentage[0]));
        Assert.Equal(2.3f, counted.PlayerRating(passer.MatchPlayer.Player.id)); // 2 x 1.05 + 0.2

        EventManager.Trigger(new PlayerShootEvent(passer, 25));
        EventManager.Trigger(new KeeperHitTheBallButCouldNotControlEvent(match.GameTeam2.Goalkeeper!, 20));
        EventManager.Trigger(new KeeperSavesTheBallEvent(match.GameTeam2.Goalkeeper!, 5));
        // The keeper touches the same shot twice. Both count as saves, but the shot is on target
        // only once.
        Assert.Equal((1, 1, 2), (counted.shooting.Attempts[0], counted.shooting.AttemptsOnTarget[0], counted.saves.BallSaves[1]));
        EventManager.Trigger(new CornerEvent(2));
        // The event names side 2, and the count goes to the other side, at index 0.
        Assert.Equal(1, counted.corners.CornerCount[0]);
    }

    /// <summary>Statistics of their own, so that the match under way doesn't count.</summary>
    sealed class Quiet : IDisposable
    {
        StatisticsManager? _own;

        public StatisticsManager Of(MatchManager match)
        {
            // The match's own statistics stop first. The new ones start from nothing, so this must
            // be called before the first event that should count.
            MatchManager.Statistics?.Dispose();
            return _own = new([.. MatchManager.AllPlayers.Select(player => player.MatchPlayer.Player.id)], match.ball);
        }

        /// <summary>
        /// Without a call of Of there is nothing to dispose.
        /// </summary>
        public void Dispose() => _own?.Dispose();
    }
}
