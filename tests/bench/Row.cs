/*
 * Times an action many times, prints a line with the median and the garbage, and remembers in
 * AllFit whether every row has kept its limits.
 */
using System.Diagnostics;

namespace Touchline.Bench;

/// <summary>Runs something often and prints its median.</summary>
static class Row
{
    public static bool AllFit { get; private set; } = true;

    public static void Measure(string what, double mostMilliseconds, Action frame, int times = 3000, bool isSteady = true)
    {
        for (int i = 0; i < times / 3; i++) frame(); // until the compiler has done its best
        // Gives the runtime's background compilation time to finish, so that optimized code is
        // what gets timed.
        Thread.Sleep(200);
        for (int i = 0; i < times / 3; i++) frame();

        var taken = new double[times];
        // Read after the array is made, so that the array doesn't count.
        long garbage = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < times; i++)
        {
            long start = Stopwatch.GetTimestamp();
            frame();
            taken[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        garbage = GC.GetAllocatedBytesForCurrentThread() - garbage;
        Array.Sort(taken);
        double median = taken[times / 2];
        // Time is judged first. Garbage is a whole number per run, so 2,999 bytes over 3,000 runs
        // still count as 0.
        string verdict = median > mostMilliseconds ? "  TOO SLOW" : isSteady && garbage / times > 0 ? "  MAKES GARBAGE" : "";
        if (verdict != "") AllFit = false;
        Console.WriteLine($"{what,-58}{median,9:F3}{garbage / times,9}{mostMilliseconds,9:F2}{verdict}");
    }
}
