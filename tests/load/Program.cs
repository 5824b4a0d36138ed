/*
 * Measures servers that run in child processes and prints a table of rates, delays and memory. The
 * same executable plays both sides: ServerProcess starts it again with "serve", and Main then
 * hands over to Served. For each row MeasureAsync starts a fresh server, warms it up, notes its
 * memory, applies the load and works out the figures from the times its clients collected. With
 * "store" the accounts store is timed by StoreLoad instead.
 */
namespace Touchline.Load;

/// <summary>How many requests the message server answers, next to a bare WebSocket echo on the same machine: load [connections] [seconds] [idle connections]. How long the accounts store takes: load store [accounts …].</summary>
static class Program
{
    static async Task<int> Main(string[] arguments)
    {
        // The two words have to be recognized before the numbers are read, since int.Parse would
        // throw on them.
        if (arguments is ["serve", var kind]) return Served.Run(kind);
        if (arguments is ["store", .. var sizes])
        {
            await StoreLoad.RunAsync(sizes.Length > 0 ? [.. sizes.Select(int.Parse)] : [10_000, 100_000, 1_000_000]);
            return 0;
        }

        // Arguments left out at the end take the second value: "load 100" means 100 connections, 5
        // seconds and 2000 idle clients.
        int connections = Number(0, 500), seconds = Number(1, 5), idle = Number(2, 2000);
        Console.WriteLine($"{connections} clients ask for {seconds} s, each as soon as it is answered (64, 512 and 4096 bytes in turn)");
        Console.WriteLine($"{"",-24}{"requests/s",12}{"median ms",12}{"99 % ms",12}{"KB a client",14}");

        var echo = await MeasureAsync("echo", "bare echo", connections, seconds, disturbed: false);
        var host = await MeasureAsync("host", "message server", connections, seconds, disturbed: false);
        await MeasureAsync("host", "the same, disturbed", connections, seconds, disturbed: true);
        await MeasureAsync("master", "master, signed in", Math.Min(connections, 200), seconds, disturbed: false); // pings, rankings, friends and letters in turn
        Console.WriteLine($"The message server reaches {host / echo:P0} of the echo's rate.");
        await HoldIdleAsync(idle);
        return 0;

        int Number(int at, int otherwise) => at < arguments.Length ? int.Parse(arguments[at]) : otherwise;
    }

    /// <summary>Prints a row and returns the requests a second.</summary>
    static async Task<double> MeasureAsync(string kind, string title, int connections, int seconds, bool disturbed)
    {
        using var server = new ServerProcess(kind);
        await RunAsync(server, 50, TimeSpan.FromSeconds(2)); // the first requests are compiled
        // Read after the warm-up, so that start and compilation aren't charged to the clients, but
        // before the disturbance, whose connections therefore count in the disturbed row.
        long before = server.Memory;
        using var over = new CancellationTokenSource();
        var disturbance = disturbed ? Disturbance.RunAsync(server.Port, over.Token) : Task.CompletedTask;
        if (disturbed) await Task.Delay(TimeSpan.FromSeconds(5)); // until the buffers of those who don't read are full

        var clients = await RunAsync(server, connections, TimeSpan.FromSeconds(seconds));
        long memory = server.Memory - before;
        // The disturbing clients go on until they are cancelled, so awaiting them first would not
        // end.
        over.Cancel();
        await disturbance;

        var times = clients.SelectMany(client => client.Milliseconds).Order().ToArray();
        double rate = times.Length / (double)seconds;
        // Of 1,000 sorted times the median is element 500 and the 99 % value element 990. The
        // memory is divided in whole numbers, which drops fractions of a KB.
        Console.WriteLine($"{title,-24}{rate,12:N0}{times[times.Length / 2],12:N1}{times[times.Length * 99 / 100],12:N1}{memory / 1024 / connections,14:N0}");
        return rate;
    }

    static async Task<LoadClient[]> RunAsync(ServerProcess server, int connections, TimeSpan time)
    {
        var clients = await LoadClient.ConnectAsync(server, connections);
        // The clock starts once the whole set is connected, so the time spent on connecting and
        // signing in doesn't lower the rate.
        using var over = new CancellationTokenSource(time);
        await Task.WhenAll(clients.Select(client => client.AskUntilAsync(over.Token)));
        // Closes the sockets but leaves Milliseconds readable, which MeasureAsync relies on.
        foreach (var client in clients) client.Dispose();
        return clients;
    }

    static async Task HoldIdleAsync(int connections)
    {
        using var server = new ServerProcess("host");
        await RunAsync(server, 50, TimeSpan.FromSeconds(1));
        long before = server.Memory;
        // These clients are connected and admitted but send no further requests. They are disposed
        // after the memory has been read and printed, so it includes their open connections.
        var clients = await LoadClient.ConnectAsync(server, connections);
        await Task.Delay(TimeSpan.FromSeconds(3));
        Console.WriteLine($"{connections:N0} idle clients take {(server.Memory - before) / 1048576.0:N0} MB, the whole server {server.Memory / 1048576.0:N0} MB.");
        foreach (var client in clients) client.Dispose();
    }
}
