/*
 * Brings up views of the stadium, the footballers and single effects, and measures how fast a
 * scene is drawn. Some states stage a still scene through MatchPicture, others play a real match
 * through PlayedMatch and then place the camera. Both end by running frames, so that the scene has
 * been drawn before the picture is taken. Speed prints its figures to the console and works on
 * whatever scene the state before it has set up.
 */
using System.Diagnostics;
using System.Numerics;

namespace Touchline.Screens;

/// <summary>Stadium, footballers and everything else drawn in space.</summary>
static partial class States
{
    /// <summary>
    /// A property, unlike UserStates, so the list is built when All asks for it and doesn't depend
    /// on the order in which static fields are initialised.
    /// </summary>
    static (string Name, Action BringAbout)[] DrawnStates =>
    [
        ("stadium-wide", () => SeeStadium(new(58.5f, 62, -62), new(58.5f, 4, 44), 48)),
        ("stadium-goal", () => SeeStadium(new(96, 5.5f, 12), new(112, 1.5f, 44), 50)),
        ("stadium-morning", () => SeeMatch(DayTimes.Morning, PlayedMatch.LookFromSide)),
        ("stadium-night", () => SeeMatch(DayTimes.Night, PlayedMatch.LookFromSide)),
        ("stadium-screen", () => SeeMatch(DayTimes.Night, () => PlayedMatch.Look(new(62, 7, 30), new(118, 11, 39), 52))),
        ("stadium-low-quality", SeeLowQuality),
        ("goal-net", () => { MatchPicture.Stage(); MatchPicture.ShootIntoNet(); Frames(30); }),
        ("marks", () => { MatchPicture.Stage(); MatchPicture.Marks(); Frames(24); }),
        ("footballer", () => { MatchPicture.Stage(); MatchPicture.LookAtMan(9, 2.9f); Frames(30); }),
        ("footballer-face", () => { MatchPicture.Stage(); MatchPicture.LookAtMan(7, 1.3f, 1.62f); Frames(30); }),
        ("footballers", () => { MatchPicture.Row(); Frames(30); }),
        ("hair", () => { MatchPicture.Heads(); Frames(30); }),
        ("kits", () => { MatchPicture.Lineup(); Frames(30); }),
        ("spot-light", () => { MatchPicture.Spot(); Frames(5); }),
        ("portrait", MatchPicture.Portrait),
        ("videos", MatchPicture.Videos),
        ("speed", () => { SeeStadium(new(69, 17.5f, -28), new(76, 0, 36), 21); MatchPicture.ShowScore(); Speed(); })
    ];

    static void SeeStadium(Vector3 from, Vector3 at, float fieldOfView)
    {
        MatchPicture.Stage();
        MatchPicture.Look(from, at, fieldOfView);
        Frames(30);
    }

    /// <summary>
    /// The look comes after 4 s of play, since the camera is to be placed in the match as it stands
    /// then; two frames are enough to draw it.
    /// </summary>
    static void SeeMatch(DayTimes dayTime, Action look)
    {
        PlayedMatch.Start(dayTime);
        PlayedMatch.PlayUntil(() => MatchManager.Current.MatchFlags == MatchStatus.Playing);
        PlayedMatch.Play(4);
        look();
        Frames(2);
    }

    /// <summary>
    /// The right side of the assignment is read before anything is written, so the local keeps the
    /// former quality while the setting drops to 0. It has to drop before the stage is built and
    /// drawn.
    /// </summary>
    static void SeeLowQuality()
    {
        (int quality, Surroundings.Quality, Surroundings.AntiAliasing) = (Surroundings.Quality, 0, 0);
        SeeStadium(new(60, 1.6f, 20), new(66, 1.4f, 50), 40);
        Surroundings.Quality = quality;
    }

    /// <summary>How long frames of the present scene take here.</summary>
    static void Speed()
    {
        Frames(20); // the first ones compile
        double[] times = new double[200];
        var computing = Process.GetCurrentProcess().TotalProcessorTime;
        long[] garbage = new long[times.Length];
        for (int i = 0; i < times.Length; i++)
        {
            // Counts what this thread allocates; garbage made by other threads doesn't show in the
            // figures.
            long from = Stopwatch.GetTimestamp(), made = GC.GetAllocatedBytesForCurrentThread();
            Frames(1);
            times[i] = Stopwatch.GetElapsedTime(from).TotalMilliseconds;
            garbage[i] = GC.GetAllocatedBytesForCurrentThread() - made;
        }
        // Processor time adds up over all threads, so it can exceed the time of a frame: 4000 ms
        // over 200 frames are 20 ms each, even if a frame took 10.
        double shared = (Process.GetCurrentProcess().TotalProcessorTime - computing).TotalMilliseconds / times.Length;
        // Sorted so that an index is a rank: half of the 200 times lie below times[100], and the
        // ten from times[190] on are the slowest twentieth. The garbage stays in the order of the
        // frames.
        Array.Sort(times);
        Console.WriteLine($"{times.Average():F1} ms a frame ({1000 / times.Average():F0} a second), half of them under {times[100]:F1}, "
            + $"the slowest twentieth over {times[190]:F1}; {shared:F0} ms of computing on all cores, {garbage.Average():F0} bytes of garbage, none in {garbage.Count(bytes => bytes == 0)} of {garbage.Length} frames");
    }
}
