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
        Shell.Open();
        InputMobile.Load();
        new SceneObject("Matches") { SurvivesSceneLoads = true }.Add<TableMatch>();
        return Loop.Run();
    }
}
