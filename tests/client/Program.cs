namespace Touchline.Client;

/// <summary>Uses a master server as players do, and says what it sees: client [address port]. Without an address it starts one of its own, which it also kills and starts again.</summary>
static class Program
{
    static int Main(string[] arguments)
    {
        if (ServerRole.Find(arguments) is { } role) return role.Run();

        Vex.Settings.Logging.ForceLogLevel(LogLevel.Off);
        Loop.OnMainThread(() => Log.Watch(PlayAsync(arguments), "The visit"));
        return Loop.Run();
    }

    static async Task PlayAsync(string[] arguments)
    {
        try
        {
            if (arguments is [var address, var port]) await new Visit(address, int.Parse(port), web: null).RunAsync();
            else
            {
                using var server = new OwnServer();
                await server.StartAsync();
                await new Visit("127.0.0.1", server.Port, server.WebPort).RunAsync();
                await new KillTest(server).RunAsync();
            }
            Console.WriteLine("All as it should be.");
            Loop.Quit();
        }
        catch (Exception failure)
        {
            Console.WriteLine(failure);
            Loop.Quit(1);
        }
    }

    public static void Check(bool holds, string what)
    {
        if (!holds) throw new InvalidOperationException("NOT SO: " + what);
        Console.WriteLine("  " + what);
    }
}
