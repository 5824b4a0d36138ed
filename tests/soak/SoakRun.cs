/*
 * Plays the asked matches one after another in this process and returns 0, or 1 if any report has
 * a fault. Play resets the loop, seeds chance, lets Start load the match, and then runs frames by
 * hand, with the watchers looking on after each one. A failure of any kind, be it an exception, a
 * logged error or a watcher's finding, ends up in the report's Fault, and the next match goes
 * ahead. Finish prints the averages and writes the file.
 */
using System.Diagnostics;
using System.Text.Json;

namespace Touchline.Soak;

/// <summary>Plays whole matches without a window, as fast as the machine can.</summary>
sealed class SoakRun(Options options)
{
    const double LongestMatch = 4 * 3600; // s of play, never reached by a match that ends

    public static readonly JsonSerializerOptions Form = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase, WriteIndented = true };

    readonly List<string> _errors = [];

    public int Run()
    {
        Log.Written += (level, line) =>
        {
            // Locked because a log line may come from another thread.
            if (level == Turf.LogLevel.Error) lock (_errors) _errors.Add(line);
        };
        var reports = new List<MatchReport>();
        for (int i = 0; i < options.Matches; i++)
        {
            // Starting from seed 5, the third match has seed 7, so it can be asked for alone.
            var report = Play(options.Seed + i);
            reports.Add(report);
            Console.WriteLine(report);
        }
        if (options.Moves) MoveWatch.Tell();
        if (options.User) ScriptedUser.Tell();
        return Finish(options, reports);
    }

    public static int Finish(Options options, List<MatchReport> reports)
    {
        var average = Averages.Of(reports);
        Console.WriteLine(average);
        if (options.Json != null) File.WriteAllText(options.Json, JsonSerializer.Serialize(new { matches = reports, average }, Form));
        return reports.Exists(report => report.Fault != null) ? 1 : 0;
    }

    MatchReport Play(int seed)
    {
        var report = new MatchReport { Seed = seed };
        // These three come before Start, since loading and drawing the clubs belong to the seeded
        // match, and errors of the match before must not count against this one.
        Loop.Reset();
        Chance.Seed(seed);
        _errors.Clear();
        try
        {
            var match = Start(report);
            // Made only after Start, so whatever happens while loading or on the way to a
            // shoot-out isn't counted. Leaving the try block disposes the watch, also after an
            // exception.
            using var watch = new MatchWatch(report, match);
            using var trace = options.Events ? new EventTrace(match) : null;
            var moves = options.Moves ? new MoveWatch(match.ball) : null;
            using var pictures = options.Pictures == null ? null : new TopDown(Path.Combine(options.Pictures, $"{seed}"), options.Every);
            float frame = 1f / options.FrameRate;
            double played = 0;
            long frames = 0, garbage = GC.GetAllocatedBytesForCurrentThread();
            var time = Stopwatch.StartNew();
            // Ends with the final whistle, the first fault or the limit, which at 50 frames a
            // second is 720,000 frames.
            while (!watch.IsOver && report.Fault == null && played < LongestMatch)
            {
                Loop.RunFrame(frame);
                played += frame;
                frames++;
                watch.Look(frame);
                trace?.Look();
                moves?.Look(match);
                pictures?.Look(match, frame);
                // Every 20 s of play.
                if (options.Verbose && frames % (options.FrameRate * 20) == 0)
                    Console.WriteLine($"  {match.minutes,5:0.0}'  {match.homeTeamScore}:{match.awayTeamScore}  {watch.Describe()}");
                // Comes after the watchers, so their finding for this frame has precedence over a
                // logged error.
                if (_errors.Count > 0) report.Fault ??= _errors[0];
            }
            time.Stop();
            // Runs with the stopwatch already stopped, so these 8 s don't lower the speed.
            for (int i = 0; moves != null && i < options.FrameRate * 8; i++) // how they take the result
            {
                Loop.RunFrame(frame);
                moves.Look(match);
            }
            report.GarbagePerFrame = (GC.GetAllocatedBytesForCurrentThread() - garbage) / (double)Math.Max(1, frames);
            report.Seconds = time.Elapsed.TotalSeconds;
            // Seconds of play per real second.
            report.Speed = played / time.Elapsed.TotalSeconds;
            // Without an earlier fault, only the time limit leads here.
            if (!watch.IsOver) report.Fault ??= "the match never ended";
            watch.Finish();
        }
        catch (Exception e) { report.Fault ??= e.ToString(); }
        // Outside the try block, so a failed match gets it too. It is the peak of the whole
        // process so far and never falls from one match to the next.
        report.PeakMb = Process.GetCurrentProcess().PeakWorkingSet64 / 1048576.0;
        return report;
    }

    /// <summary>From the request to the moment the match exists.</summary>
    MatchManager Start(MatchReport report)
    {
        var data = DataManager.Open();
        var (home, away) = new Clubs(options).Draw();
        (report.Home, report.Away) = (home.TeamName, away.TeamName);
        data.CurrentMatch = new() { CupType = eCupType.Friendly, MatchType = options.ExtraTime ? ematchType.extraTime : ematchType.normal };

        var loader = new SceneObject("Loader") { SurvivesSceneLoads = true }.Add<MatchEngineLoader>();
        var request = new MatchCreateRequest(home, away, clone: true) { aiLevel = AILevel.WorldClass };
        if (options.User) request = ForUser(request);
        var loading = loader.StartMatchEngine(new(request), homeKit: false, awayKit: true);
        // Loading goes on only as frames are run, so waiting for the task without them could hang.
        // 1000 frames are 20 s at the default rate.
        for (int i = 0; i < 1000 && !loading.IsCompleted; i++) Loop.RunFrame(1f / options.FrameRate);
        if (!loading.IsCompleted) throw new TimeoutException("the match never loads");
        // The task is complete here; this rethrows whatever made it fail.
        loading.GetAwaiter().GetResult();
        if (options.ShootOut) BringToShootOut(MatchManager.Current);
        if (options.User) new SceneObject("User").Add<ScriptedUser>();
        return MatchManager.Current;
    }

    static MatchCreateRequest ForUser(MatchCreateRequest request)
    {
        Preferences.KeepInMemory();
        Preferences.Set("TutorialStep", 1); // he needs no help
        InputMobile.Load();
        GameInput.SwitchToMatchEngine();
        // The request passed in stays as it was, so the caller has to go on with the returned one.
        return request with { userTeam = MatchCreateRequest.UserTeam.Home };
    }

    /// <summary>The last seconds of a level extra time.</summary>
    static void BringToShootOut(MatchManager match)
    {
        // Waits for Playing with no other flag beside it, for at most 100 s of play, before
        // touching the clock.
        for (int i = 0; i < 5000 && match.MatchFlags != MatchStatus.Playing; i++) Loop.RunFrame(0.02f);
        match.halfIndex = 4;
        // Leaves 0.1 minutes, 6 s on the match clock, until 120.
        match.minutes = 119.9f;
    }
}
