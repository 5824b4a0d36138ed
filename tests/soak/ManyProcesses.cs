/*
 * Runs the soak as several copies of this program at once. Run starts them with a share of the
 * matches and a file for the report, passes on their important lines while they work, then
 * collects the files in the order of the seeds and hands all reports to SoakRun.Finish.
 */
using System.Diagnostics;
using System.Text.Json;

namespace Touchline.Soak;

/// <summary>Shares the matches out to several processes and puts their reports together.</summary>
sealed class ManyProcesses(Options options)
{
    public int Run()
    {
        // Rounds up, so that no match is left over: 10 matches on 4 processes give shares of 3, 3,
        // 3 and 1. With 9 matches three processes are enough.
        int each = (options.Matches + options.Processes - 1) / options.Processes;
        var parts = new List<(Process Process, string File)>();
        for (int first = 0; first < options.Matches; first += each)
        {
            string file = Path.GetTempFileName();
            var start = new ProcessStartInfo(Environment.ProcessPath!) { UseShellExecute = false };
            // When started through dotnet, the process path is the host, which needs the assembly
            // as its first argument.
            if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet") start.ArgumentList.Add(typeof(SoakRun).Assembly.Location);
            // The seed moves on by the matches already given out, so that the shares don't repeat
            // one another.
            foreach (string word in options.For(Math.Min(each, options.Matches - first), options.Seed + first, file)) start.ArgumentList.Add(word);
            start.RedirectStandardOutput = true;
            var process = Process.Start(start)!;
            // The data is null once the output ends, hence the comparisons with true.
            process.OutputDataReceived += (_, line) => { if (line.Data?.StartsWith("seed") == true || line.Data?.Contains("FAULT") == true) Console.WriteLine(line.Data); };
            process.BeginOutputReadLine();
            parts.Add((process, file));
        }

        var reports = new List<MatchReport>();
        foreach (var (process, file) in parts)
        {
            process.WaitForExit();
            string json = File.ReadAllText(file);
            File.Delete(file);
            // The temporary file was created empty, so if it still is, the process ended before it
            // wrote its report. That becomes a report with a fault instead of a loss that nobody
            // sees.
            if (json == "") reports.Add(new() { Fault = $"a process ended with {process.ExitCode}" });
            else reports.AddRange(JsonDocument.Parse(json).RootElement.GetProperty("matches").Deserialize<List<MatchReport>>(SoakRun.Form)!);
        }
        return SoakRun.Finish(options, reports);
    }
}
