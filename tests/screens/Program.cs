using System.Numerics;
using Touchline;
using Turf;
using Turf.Desktop;

// dotnet run -c Release --project tests/screens -- DIR [NAME...]
string folder = args.FirstOrDefault() ?? "pictures";
Directory.CreateDirectory(folder);
using var window = GameWindow.Open("Touchline");
Loop.Reset();
var camera = new SceneObject("Camera").Add<Camera>(c => { c.IsMain = true; c.FieldOfView = 30; });
camera.Place.Position = new(0, 1.2f, -6.5f);
camera.Place.LookAt(new(0, 0.95f, 0));
var sun = new SceneObject("Sun").Add<Light>(l => l.Intensity = 1.3f);
sun.Place.Forward = -Vector3.Normalize(new(-0.45f, 0.8f, -0.42f));
var ground = new SceneObject("Ground").Add<MeshRenderer>(r =>
{
    r.Mesh = new Mesh { Places = [new(-9, 0, -9), new(9, 0, -9), new(9, 0, 9), new(-9, 0, 9)], Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY], Triangles = [0, 1, 2, 0, 2, 3] };
    r.SetMaterials(new Material("pitch") { MainTexture = Noise.Grain.Value });
    r.CastsShadow = false;
});
ground.Place.Position = new(0, 0, 0);
for (int i = 0; i < 5; i++)
{
    var man = new SceneObject("Man");
    man.Place.Position = new(i - 2, 0, 0);
    man.Place.Angles = new(0, 180 + i * 90, 0);
    var bones = new SceneObject[FigureBonesForTests.Count];
    for (int b = 0; b < bones.Length; b++)
    {
        int parent = FigureBonesForTests.Parent(b);
        bones[b] = new SceneObject(FigureBonesForTests.Name(b), parent < 0 ? man : bones[parent]);
        bones[b].Place.LocalPosition = FigureBonesForTests.Offset(b);
    }
    var figure = new SceneObject("Body", man).Add<FootballerFigure>(f => f.Skeleton = man);
    figure.Wear(new FaceLook(new[] { "Hair_Side", "Hair_Quiff", "Hair_Curls", "Hair_Long", "Hair_Fade" }[i], i == 2 ? "Beard_Full" : "Beard_None"));
    figure.Material.Set("_MaskTexture", KitSheet.Paint(new KitCut((ShirtPattern)(i * 3 + 1))));
    figure.Material.Set("_FirstColor", Color.Parse("#C81E2C"));
    figure.Material.Set("_SecondColor", Color.Parse("#F4F4F4"));
    figure.Material.Set("_TrimColor", Color.Parse("#141C3A"));
}
for (int i = 0; i < 3; i++) Loop.RunFrame(1 / 60f);
File.WriteAllBytes(Path.Combine(folder, "figures.png"), Screen.Shot()!.ToPng());
return 0;
