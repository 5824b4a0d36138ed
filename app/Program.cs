using Turf;
using Turf.Desktop;

namespace Touchline;

/// <summary>Reads the command line, picks the role and starts it.</summary>
static class Program
{
    static int Main(string[] arguments)
    {
        if (ServerRole.Find(arguments) is { } server) return server.Run();

        RoleFolder.Enter("game");
        using var window = GameWindow.Open("Touchline");
        DataManager.Open();
        if (arguments is ["scene", var name]) return ShowScene(name);

        Shell.Open();
        InputMobile.Load();
        TableMatch.Open();
        return Loop.Run();
    }

    /// <summary>For developers: one scene by itself, such as a tool or a sheet of pieces.</summary>
    static int ShowScene(string name) => Content.LoadScene(name).Task.IsFaulted ? 2 : Loop.Run();
}
