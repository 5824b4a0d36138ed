using System.Runtime.CompilerServices;
using Touchline;
using Touchline.Screens;
using Turf.Desktop;

// dotnet run -c Release --project tests/screens -- DIR [WIDTHxHEIGHT] [NAME...]
// Opens the real window, brings the game into named states and saves a picture of each. Without names: all of them.
string folder = args.Length > 0 ? args[0] : "pictures";
var size = args.Skip(1).Select(arg => arg.Split('x')).FirstOrDefault(parts => parts.Length == 2 && parts.All(part => int.TryParse(part, out _))) ?? ["1280", "720"];
var wanted = args.Skip(1).Where(arg => arg != string.Join('x', size)).ToArray();
Directory.CreateDirectory(folder);

RuntimeHelpers.RunModuleConstructor(typeof(StadiumLook).Module.ModuleHandle); // its painted pictures are known from the start
using var window = GameWindow.Open("Touchline", int.Parse(size[0]), int.Parse(size[1]));
int quick = Surroundings.AntiAliasing; // as the window chose it for this computer
int failed = 0;
foreach (var (name, bringAbout) in States.All)
{
    if (wanted.Length > 0 && !wanted.Any(name.Contains)) continue;
    try
    {
        Loop.Reset();
        Surroundings.AntiAliasing = name == "speed" ? quick : 4; // pictures may take their time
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
