using System.Numerics;
using Turf;
using Turf.Desktop;

namespace Touchline;

/// <summary>Reads the command line, picks the role and starts it.</summary>
static class Program
{
    static int Main(string[] arguments)
    {
        if (ServerRole.Find(arguments) is { } server) return server.Run();

        using var window = GameWindow.Open("Touchline");
        ShowStadium();
        return Loop.Run();
    }

    /// <summary>Until there is a match to go to.</summary>
    static void ShowStadium()
    {
        new SceneObject("Stadium").Add<StadiumLook>();
        new SceneObject("Sun").Add<Light>(sun => sun.Intensity = 1.9f).Place.Forward = new(0.45f, -0.80f, 0.42f);
        var camera = new SceneObject("Camera").Add<Camera>(c => (c.IsMain, c.FieldOfView) = (true, 40));
        camera.Place.Position = new(58.5f, 20, -24);
        camera.Place.LookAt(new Vector3(58.5f, 0, 36));
    }
}
