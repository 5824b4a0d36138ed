/*
 * Runs whole matches through the program's own screens and checks that choices, stray presses and
 * repetition do no harm. The constructor seeds chance, opens data, shell and input, and shows the
 * pre-match screen, from which each test goes on. RunUntil advances the loop frame by frame until
 * a condition holds; PlayToTheEnd builds on it for a full round back to that screen. Listeners and
 * Objects count what is alive, so that two rounds can be compared.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Touchline.Tests;

/// <summary>From the pre-match screen through a match to its statistics and back, as the program runs it.</summary>
public class MatchDayTests
{
    readonly TestScene _scene = new();

    public MatchDayTests()
    {
        // The seed comes before the data and screens are opened, so their use of chance repeats
        // too. Preferences move into memory before the tutorial step is set.
        Chance.Seed(3);
        Preferences.KeepInMemory();
        DataManager.Open();
        Preferences.Set("TutorialStep", 1); // no help in the first match
        Shell.Open();
        InputMobile.Load();
        TableMatch.Open();
    }

    void RunUntil(Func<bool> condition, float atMost)
    {
        // The limit counts time in the game and not on the wall: 5 allows about 250 frames of 0.02
        // s.
        for (float time = 0; time < atMost; time += 0.02f)
        {
            if (condition()) return;
            Loop.RunFrame(0.02f);
        }
        Assert.Fail("It never came to that. " + string.Join("\n", _scene.Errors));
    }

    static bool IsBeforeMatch => UpcomingMatchPanel.Instance is { IsActive: true };

    void PlayToTheEnd()
    {
        RunUntil(() => IsBeforeMatch, 5);
        UpcomingMatchPanel.Instance!.StartMatch();
        RunUntil(() => MatchManager.Current is { MatchFlags: MatchStatus.Playing } match && match.IsPresent(), 60);

        InputMobile.Instance!.TabAuto(); // the computer plays
        // Moves the match close to its end, at minute 89.9 of the second half and 1:0, so that it
        // is over soon.
        var match = MatchManager.Current;
        (match.halfIndex, match.minutes, match.homeTeamScore, match.awayTeamScore) = (2, 89.9f, 1, 0);
        RunUntil(() => World.First<MatchStatistics>() is { IsActive: true }, 120);
        World.First<MatchStatistics>()!.CloseClick();
        RunUntil(() => IsBeforeMatch, 10);
        // These 200 frames are 4 seconds of game time; objects still leaving would upset the
        // counts.
        for (int i = 0; i < 200; i++) Loop.RunFrame(0.02f); // loading screens leave
    }

    /// <summary>
    /// Counts the handlers per event type. They sit in a private generic class nested in
    /// EventManager, hence the reflection; a renamed class or All field breaks this method.
    /// </summary>
    static Dictionary<string, int> Listeners()
    {
        var handlers = typeof(EventManager).GetNestedType("Handlers`1", BindingFlags.NonPublic)!;
        return typeof(EventManager).Assembly.GetTypes().Where(type => type is { IsAbstract: false, ContainsGenericParameters: false } && type.IsAssignableTo(typeof(IBaseEvent)))
            .ToDictionary(type => type.Name, type =>
            {
                var own = handlers.MakeGenericType(type);
                // An event type may not have been used yet, so its static fields are set up before
                // All is read. A null there counts as 0.
                RuntimeHelpers.RunClassConstructor(own.TypeHandle);
                return (own.GetField("All")!.GetValue(null) as Array)?.Length ?? 0;
            });
    }

    static int Objects => World.Scenes.Sum(scene => scene.Roots.Sum(root => root.SelfAndBelow().Count()));

    [Fact]
    public void Club_plays_in_what_its_user_has_chosen()
    {
        RunUntil(() => World.Find("KitsDoor") != null, 5);
        string? opponent = DataManager.Instance.CurrentMatch!.team2!.TeamName;
        World.Find("KitsDoor")!.Get<Button>()!.Click();
        var screen = World.First<KitCustom>()!;
        screen.SelColor(12);
        // Both steps go past an end of their list and have to stop there: -1 leaves logo 0 and 99
        // leads to the last kit.
        screen.ChangeLogo(-1); // the first stays
        screen.TabKit(2);
        screen.ChangeKit(99); // and so does the last
        // From here a colour goes to the second place of kit 2, so colour 5 is expected as Color2
        // of the away kit, while 12 stays Color1 of the home kit.
        screen.Color2Set();
        screen.SelColor(5);
        screen.Object.Find("Back")!.Get<Button>()!.Click();
        Assert.True(DataManager.Instance.isDataChange);

        _scene.Step(1);
        UpcomingMatchPanel.Instance!.StartMatch();
        RunUntil(() => MatchEngineLoader.Current.isLoaded, 10);
        var (images, own) = (ImagesHelper.Instance, MatchManager.Current.UserTeam!.Team.Team);
        Assert.Equal((images.colors[12], images.teamsLogo[0]), (own.HomeKit.Color1, own.TeamLogo));
        Assert.Equal((images.Kits[^1].Cut, images.Kits[^1].Color1, images.colors[5]), (own.AwayKit.Cut, own.AwayKit.Color1, own.AwayKit.Color2));
        // The user's choices must not have changed the other team.
        Assert.Equal(opponent, MatchManager.Current.GameTeam2.Team.Team.TeamName);
        Assert.Null(World.Find("KitsDoor"));
        Assert.Empty(_scene.Errors);
    }

    [Fact]
    public void Nothing_that_a_user_presses_stops_the_game()
    {
        var user = new RestlessUser(_scene, seed: 7);
        var (minutes, lastMove) = (0f, 0f);
        while (Clock.RealTime < 900)
        {
            user.Act();
            Assert.Empty(_scene.Errors);
            // Without a match there is nothing to get stuck, so the time is renewed. During a
            // match it is renewed when the minute changes or the game is paused; 90 seconds
            // without either fail the test.
            if (MatchManager.Current is not { } match || !match.IsPresent()) lastMove = Clock.RealTime;
            else if (match.minutes != minutes || MatchPause.IsPaused) (minutes, lastMove) = (match.minutes, Clock.RealTime);
            else Assert.True(Clock.RealTime - lastMove < 90, $"{match.MatchFlags} for good at minute {minutes}");
        }
        // Guards against an empty success, where the presses never led to real play.
        Assert.True(user.Fouls > 5, "he hardly played");
    }

    [Fact]
    public void Two_matches_in_one_run_leave_nothing_behind()
    {
        PlayToTheEnd();
        // Counted after the first match, so that what is loaded once and kept belongs to the
        // baseline.
        var (listeners, objects) = (Listeners(), Objects);
        PlayToTheEnd();

        Assert.Equal(listeners, Listeners());
        Assert.Equal(objects, Objects);
    }
}
