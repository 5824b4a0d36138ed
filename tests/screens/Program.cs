using System.Runtime.CompilerServices;
using Touchline;
using Touchline.Screens;
using Turf.Desktop;

// dotnet run -c Release --project tests/screens -- DIR [WIDTHxHEIGHT] [NAME...]
// Opens the real window, brings the game into named states and saves a picture of each. Without names: all of them; "-speed" leaves out those with "speed" in their name.
// "moves:Pass_R+Shoot_R" saves these clips moment by moment, "moves:5,0+-4,2" runs with so many metres per second ahead and to the right.
// "match:Pass_R" saves a footballer who plays that clip in a real match, frame by frame; "match:" the one next to the ball.
string folder = args.Length > 0 ? args[0] : "pictures";
var size = args.Skip(1).Select(arg => arg.Split('x')).FirstOrDefault(parts => parts.Length == 2 && parts.All(part => int.TryParse(part, out _))) ?? ["1280", "720"];
var wanted = args.Skip(1).Where(arg => arg != string.Join('x', size) && !arg.StartsWith('-')).ToArray();
var unwanted = args.Where(arg => arg.StartsWith('-')).Select(arg => arg[1..]).ToArray();
Directory.CreateDirectory(folder);

RuntimeHelpers.RunModuleConstructor(typeof(StadiumLook).Module.ModuleHandle); // its painted pictures are known from the start
using var window = GameWindow.Open("Touchline", int.Parse(size[0]), int.Parse(size[1]));
int quick = Surroundings.AntiAliasing; // as the window chose it for this computer
int failed = 0;
foreach (string strip in wanted.Where(name => name.StartsWith("match:")))
{
    Loop.Reset();
    File.WriteAllBytes(Path.Combine(folder, $"match-{strip[6..]}.png"), MatchStrip.Draw(strip[6..]).ToPng());
}
foreach (string strip in wanted.Where(name => name.StartsWith("moves:")))
{
    Loop.Reset();
    string[] clips = strip[6..].Split('+');
    File.WriteAllBytes(Path.Combine(folder, $"moves-{clips[0].Replace('/', ' ')}.png"), MoveStrips.Draw(clips).ToPng());
}
foreach (var (name, bringAbout) in States.All)
{
    if (wanted.Length > 0 && !wanted.Any(name.Contains) || unwanted.Any(name.Contains)) continue;
    try
    {
        Loop.Reset();
        Surroundings.AntiAliasing = name.Contains("speed") ? quick : 4; // pictures may take their time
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
