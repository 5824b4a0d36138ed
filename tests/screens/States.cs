using System.Diagnostics;
using System.Numerics;

namespace Touchline.Screens;

/// <summary>What is photographed. A state sets things up and steps some frames; the picture is taken after it. Add yours here.</summary>
static partial class States
{
    public static readonly (string Name, Action BringAbout)[] All =
    [
        ("stadium-wide", () => { MatchPicture.Stage(); MatchPicture.Look(new(58.5f, 62, -62), new(58.5f, 4, 44), 48); Frames(30); }),
        ("stadium-broadcast", () => { MatchPicture.Stage(); MatchPicture.Look(new(69, 17.5f, -28), new(76, 0, 36), 21); Frames(30); }),
        ("stadium-goal", () => { MatchPicture.Stage(); MatchPicture.Look(new(96, 5.5f, 12), new(112, 1.5f, 44), 50); Frames(30); }),
        ("stadium-low", () => { MatchPicture.Stage(); MatchPicture.Look(new(60, 1.6f, 30), new(66, 2.4f, 50), 40); Frames(30); }),
        ("footballer-close", () => { MatchPicture.Stage(); MatchPicture.LookAtMan(9, 2.9f); Frames(30); }),
        ("footballer-face", () => { MatchPicture.Stage(); MatchPicture.LookAtMan(7, 1.3f, 1.62f); Frames(30); }),
        ("footballer-back", () => { MatchPicture.Stage(); MatchPicture.LookAtMan(5, -2.9f); Frames(30); }),
        ("match-morning", () => { PlayedMatch.Start(); PlayedMatch.PlayUntil(() => MatchManager.Current.MatchFlags == MatchStatus.Playing); PlayedMatch.Play(12); }),
        ("match-afternoon", () => { PlayedMatch.Start(DayTimes.Afternoon); PlayedMatch.PlayUntil(() => MatchManager.Current.MatchFlags == MatchStatus.Playing); PlayedMatch.Play(4); }),
        ("match-night", () => { PlayedMatch.Start(DayTimes.Night); PlayedMatch.PlayUntil(() => MatchManager.Current.MatchFlags == MatchStatus.Playing); PlayedMatch.Play(4); }),
        ("match-night-low", () => { PlayedMatch.Start(DayTimes.Night); PlayedMatch.PlayUntil(() => MatchManager.Current.MatchFlags == MatchStatus.Playing); PlayedMatch.Play(4); PlayedMatch.LookFromSide(); Frames(2); }),
        ("match-morning-low", () => { PlayedMatch.Start(); PlayedMatch.PlayUntil(() => MatchManager.Current.MatchFlags == MatchStatus.Playing); PlayedMatch.Play(7); PlayedMatch.LookFromSide(); Frames(2); }),
        ("match-behind-goal", () => { PlayedMatch.Start(DayTimes.Night); PlayedMatch.PlayUntil(() => MatchManager.Current.MatchFlags == MatchStatus.Playing); PlayedMatch.Play(4); PlayedMatch.Look(new(62, 7, 30), new(118, 11, 39), 52); Frames(2); }),
        ("goal-net", () => { MatchPicture.Stage(); MatchPicture.ShootIntoNet(); Frames(30); }),
        ("marks", () => { MatchPicture.Stage(); MatchPicture.Marks(); Frames(24); }),
        ("quality-low", () => { Surroundings.Quality = 0; Surroundings.AntiAliasing = 0; MatchPicture.Stage(); MatchPicture.Look(new(60, 1.6f, 20), new(66, 1.4f, 50), 40); Frames(10); Surroundings.Quality = 2; }),
        ("videos", () => MatchPicture.Videos()),
        ("portrait", () => MatchPicture.Portrait()),
        ("speed", () => { MatchPicture.Stage(); MatchPicture.Look(new(69, 17.5f, -28), new(76, 0, 36), 21); MatchPicture.ShowScore(); Speed(); }),
        ("speed-match", () => { PlayMatch(6); Speed(); }),
        ("figures-close", () => { MatchPicture.Row(); Frames(30); }),
        ("hair", () => { MatchPicture.Heads(); Frames(30); }),
        ("kits", () => { MatchPicture.Lineup(); Frames(30); }),
        ("pieces-to-press", () => ShowScreen("PiecesToPress")),
        ("pieces-to-fill-in", () => ShowScreen("PiecesToFillIn")),
        ("pieces-to-read", () => ShowScreen("PiecesToRead")),
        ("pieces-on-stage", () => ShowScreen("PiecesOnStage")),
        ("match-before", () => Announce()),
        ("match-pale", () => Announce("HOL", "NOR")),
        ("match-play", () => PlayMatch(12)),
        ("match-speed", () => { PlayMatch(5); Speed(); }),
        ("match-before-speed", () => { Announce(); Speed(); }),
        ("match-line-ups", ShowLineUps),
        ("match-goals", ShowGoals),
        ("match-goal-card", () => { PlayMatch(5); Neighbours.Screens!.ShowGoalCard(MatchManager.AllPlayers[7]); Seconds(1); }),
        ("match-card-teams", () => ShowCard(LiveStatistics.StatisticsType.TeamPossession)),
        ("match-card-men", () => ShowCard(LiveStatistics.StatisticsType.PlayerToWatch)),
        ("match-tactics", ShowTactics),
        ("match-shoot-out", ShowShootOut),
        ("match-pause", () => { PlayMatch(8); MatchPause.Pause(); Seconds(1); }),
        ("match-statistics", ShowStatistics),
        ("kits-of-club", DressClub),
        ("loading", () => { Announce(); EventManager.Trigger(new LoadingEvent("PREPARING_MATCH")); Seconds(0.5f); }),
        ("big-loading", () => { Announce(); EventManager.Trigger(new BigLoadingEvent()); Seconds(0.7f); }),
        ("error", () => { Announce(); EventManager.Trigger(new ErrorEvent("The match could not be started.")); Seconds(0.5f); }),
        .. UserStates
    ];

    /// <summary>How long frames of the match scene take here.</summary>
    static void Speed()
    {
        Frames(20); // the first ones compile
        var times = new double[200];
        var computing = Process.GetCurrentProcess().TotalProcessorTime;
        long garbage = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < times.Length; i++)
        {
            long from = Stopwatch.GetTimestamp();
            Frames(1);
            times[i] = Stopwatch.GetElapsedTime(from).TotalMilliseconds;
        }
        garbage = (GC.GetAllocatedBytesForCurrentThread() - garbage) / times.Length;
        double shared = (Process.GetCurrentProcess().TotalProcessorTime - computing).TotalMilliseconds / times.Length;
        Array.Sort(times);
        Console.WriteLine($"{times.Average():F1} ms a frame ({1000 / times.Average():F0} a second), half of them under {times[100]:F1}, the slowest twentieth over {times[190]:F1}; {shared:F0} ms of computing on all cores, {garbage} bytes of garbage");
    }

    static void Frames(int count)
    {
        for (int i = 0; i < count; i++) Loop.RunFrame(1 / 60f);
    }
}
