/*
 * Checks the screens around a match by calling them directly and reading their state or the events
 * they send. The constructor opens preferences, data and shell, then announces a match between two
 * listed clubs and lets a second pass, so each test begins before kick-off. From there a test
 * reaches the panels through their static Instance, calls them as a player's click would, and
 * steps the scene to let the effects happen. The two theories check plain static conversions.
 */
namespace Touchline.Tests;

/// <summary>What the screens around a match make of its events.</summary>
public class MatchScreenTests
{
    readonly TestScene _scene = new();

    public MatchScreenTests()
    {
        Preferences.KeepInMemory();
        DataManager.Open();
        Shell.Open();
        _scene.Await(TableMatch.Announce(DataManager.Instance.ListClubData[1], DataManager.Instance.ListClubData[2]));
        _scene.Step(1);
    }

    /// <summary>
    /// 62 and 63 give different lengths and 84 and 90 the same, so the bar moves in jumps and is
    /// not proportional to the overall.
    /// </summary>
    [Theory]
    [InlineData(60, 0.21f)]
    [InlineData(62, 0.21f)]
    [InlineData(63, 0.31f)]
    [InlineData(84, 1.01f)]
    [InlineData(90, 1.01f)]
    public void Overall_fills_the_bar_in_steps(int overall, float bar) => Assert.Equal(bar, TeamVisual.BarFor(overall), 0.001f);

    /// <summary>
    /// One unit is ten metres, so 55.5 units give 555. The unit is chosen before rounding: 99.96 is
    /// still below 100 and reads 1000 METERS, while 100 itself reads 1 KM.
    /// </summary>
    [Theory]
    [InlineData(55.5f, "555 METERS")]
    [InlineData(99.96f, "1000 METERS")]
    [InlineData(100, "1 KM")]
    [InlineData(123.456f, "1.23 KM")]
    public void Distances_are_told_in_metres_and_kilometres(float units, string text) => Assert.Equal(text, MatchStatistics.LocalizedDistance(units));

    [Fact]
    public void Default_kits_are_home_and_away_whatever_is_switched_twice()
    {
        var kits = new List<MatchKitsEvent>();
        void Note(MatchKitsEvent worn) => kits.Add(worn);
        EventManager.Subscribe<MatchKitsEvent>(Note);
        // Two switches with the same argument cancel out, so the default kits are expected again
        // at the start.
        UpcomingMatchPanel.Instance!.SwitchKit(0);
        UpcomingMatchPanel.Instance.SwitchKit(0);
        UpcomingMatchPanel.Instance.StartMatch();
        UpcomingMatchPanel.Instance.StartMatch(); // starts once
        _scene.Step(2);
        EventManager.UnSubscribe<MatchKitsEvent>(Note);

        var match = DataManager.Instance.CurrentMatch!;
        // The list pattern matches a list of exactly one event, so a second start that announced
        // the kits again would fail here.
        Assert.True(kits is [var worn] && worn.HomeTeamKit == match.team1!.HomeKit && worn.AwayTeamKit == match.team2!.AwayKit);
    }

    [Fact]
    public void Shoot_out_marks_come_in_pairs_and_start_again_after_five()
    {
        var bar = LiveScoreboardPanel.Instance!;
        bar.SetPenalty(2, true); // out of turn
        foreach (var (team, goal) in new[] { (1, true), (2, false), (1, false), (2, true) }) bar.SetPenalty(team, goal);
        Assert.Equal([1, -1, 0, 0, 0], bar.homeShootPenalty);
        Assert.Equal([-1, 1, 0, 0, 0], bar.awayShootPenalty);

        // Two pairs are already marked, so three more fill all five places. The next mark clears
        // both rows and takes the first place, here as -1 for a miss.
        for (int i = 0; i < 3; i++)
        {
            bar.SetPenalty(1, true);
            bar.SetPenalty(2, true);
        }
        bar.SetPenalty(1, false);
        Assert.Equal([-1, 0, 0, 0, 0], bar.homeShootPenalty);
        Assert.Equal([0, 0, 0, 0, 0], bar.awayShootPenalty);
        Assert.Equal(1, bar.homePenalty.Concat(bar.homeFalsePenalty).Concat(bar.awayPenalty).Concat(bar.awayFalsePenalty).Count(mark => mark.IsOn));
    }

    [Fact]
    public void A_pause_ended_by_somebody_else_stays_ended()
    {
        UpcomingMatchPanel.Instance!.StartMatch();
        _scene.Step(5);
        MatchPause.Pause();
        _scene.Step(0.5f);
        Assert.True(MatchPausePanel.Instance!.IsActive);
        // Pause works as a switch: called while the match is paused it resumes it, and the open
        // menu has to leave as well.
        MatchPause.Pause();
        _scene.Step(0.5f);

        Assert.False(MatchPause.IsPaused);
        Assert.False(MatchPausePanel.Instance.IsActive);
        MatchPause.Pause();
        MatchPausePanel.Instance.Disappear(); // the menu's own way on
        Assert.False(MatchPause.IsPaused);
    }

    [Fact]
    public void Statistic_cards_run_out_of_types_without_hanging()
    {
        UpcomingMatchPanel.Instance!.StartMatch();
        _scene.Step(12);
        var cards = World.First<LiveStatistics>(alsoHidden: true)!;
        // With just two types on offer, 300 checks go far beyond the choice. Nothing is asserted,
        // because returning at all is the result: an endless search for another type would never
        // end the test.
        cards.options = [new() { SType = LiveStatistics.StatisticsType.TeamPossession, PickRate = 2 }, new() { SType = LiveStatistics.StatisticsType.TeamPassing, PickRate = 2 }];
        for (int i = 0; i < 300; i++) cards.CheckStatistics();
    }
}
