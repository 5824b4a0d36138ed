using System.Reflection;
using System.Runtime.CompilerServices;

namespace Touchline.Tests;

/// <summary>From the pre-match screen through a match to its statistics and back, as the program runs it.</summary>
public class MatchDayTests
{
    readonly TestScene _scene = new();

    public MatchDayTests()
    {
        Chance.Seed(3);
        Preferences.KeepInMemory();
        DataManager.Open();
        Preferences.Set("TutorialStep", 1); // no help in the first match
        Shell.Open();
        InputMobile.Load();
        new SceneObject("Matches") { SurvivesSceneLoads = true }.Add<TableMatch>();
    }

    void RunUntil(Func<bool> condition, float atMost)
    {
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
        var match = MatchManager.Current;
        (match.halfIndex, match.minutes, match.homeTeamScore, match.awayTeamScore) = (2, 89.9f, 1, 0);
        RunUntil(() => World.First<MatchStatistics>() is { IsActive: true }, 120);
        World.First<MatchStatistics>()!.CloseClick();
        RunUntil(() => IsBeforeMatch, 10);
        for (int i = 0; i < 200; i++) Loop.RunFrame(0.02f); // loading screens leave
    }

    static Dictionary<string, int> Listeners()
    {
        var handlers = typeof(EventManager).GetNestedType("Handlers`1", BindingFlags.NonPublic)!;
        return typeof(EventManager).Assembly.GetTypes().Where(type => type is { IsAbstract: false, ContainsGenericParameters: false } && type.IsAssignableTo(typeof(IBaseEvent)))
            .ToDictionary(type => type.Name, type =>
            {
                var own = handlers.MakeGenericType(type);
                RuntimeHelpers.RunClassConstructor(own.TypeHandle);
                return (own.GetField("All")!.GetValue(null) as Array)?.Length ?? 0;
            });
    }

    static int Objects => World.Scenes.Sum(scene => scene.Roots.Sum(root => root.SelfAndBelow().Count()));

    [Fact]
    public void Two_matches_in_one_run_leave_nothing_behind()
    {
        PlayToTheEnd();
        var (listeners, objects) = (Listeners(), Objects);
        PlayToTheEnd();

        Assert.Equal(listeners, Listeners());
        Assert.Equal(objects, Objects);
    }
}
