/*
 * Gathers every state into one table of names and actions, which is what the code that takes the
 * pictures reads. An action runs to its end on the calling thread and leaves the game in the state
 * to be photographed. The entries here cover the interface and the screens of a match, and those
 * of play and of drawn scenes are appended from their own lists. An action expects no earlier one
 * to have run and sets up its own scene or match.
 */
using System.Numerics;

namespace Touchline.Screens;

/// <summary>What is photographed. A state sets things up and steps some frames; the picture is taken after it. Add yours here.</summary>
static partial class States
{
    /// <summary>
    /// A name identifies a state, so a new one should differ from those in the two appended lists
    /// as well.
    /// </summary>
    public static readonly (string Name, Action BringAbout)[] All =
    [
        ("pieces-to-press", () => ShowScreen("PiecesToPress")),
        ("pieces-to-fill-in", () => ShowScreen("PiecesToFillIn")),
        ("pieces-to-read", () => { ShowScreen("PiecesToRead"); World.Find("Shine")!.Get<Picture>()!.Material!.Set("_ShineIntensity", 1f); Frames(1); }),
        ("pieces-on-stage", () => ShowScreen("PiecesOnStage")),
        ("tool-light", () => ShowScreen("LightBenchmark")),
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
        ("match-next", PlayToNextMatch),
        ("kits-of-club", DressClub),
        ("loading", () => { Announce(); EventManager.Trigger(new LoadingEvent("PREPARING_MATCH")); Seconds(0.5f); }),
        ("big-loading", () => { Announce(); EventManager.Trigger(new BigLoadingEvent()); Seconds(0.7f); }),
        ("error", () => { Announce(); EventManager.Trigger(new ErrorEvent("The match could not be started.")); Seconds(0.5f); }),
        .. UserStates,
        .. DrawnStates
    ];

    /// <summary>
    /// Steps with the cameras as they are, so this is the way to let something be drawn. At 60
    /// frames to the second, Frames(30) is half a second of game time; Until is the faster choice
    /// for long waits.
    /// </summary>
    static void Frames(int count)
    {
        for (int i = 0; i < count; i++) Loop.RunFrame(1 / 60f);
    }
}
