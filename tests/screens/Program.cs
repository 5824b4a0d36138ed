using System.Runtime.CompilerServices;
using Touchline;
using Touchline.Screens;
using Turf.Desktop;

// dotnet run -c Release --project tests/screens -- DIR [NAME...]
// Opens the real window, brings the game into named states and saves a picture of each. Without names: all of them.
string folder = args.Length > 0 ? args[0] : "pictures";
var wanted = args.Skip(1).ToArray();
Directory.CreateDirectory(folder);

RuntimeHelpers.RunModuleConstructor(typeof(StadiumLook).Module.ModuleHandle); // its painted pictures are known from the start
using var window = GameWindow.Open("Touchline");
int failed = 0;
foreach (var (name, bringAbout) in States.All)
{
    if (wanted.Length > 0 && !wanted.Any(name.Contains)) continue;
    try
    {
        Loop.Reset();
        bringAbout();
        File.WriteAllBytes(Path.Combine(folder, name + ".png"), Screen.Shot()!.ToPng());
        Console.WriteLine($"saved {name}");
    }
    catch (Exception e)
    {
        failed++;
        Console.WriteLine($"error: {name}: {e}");
    }
}
return failed;
