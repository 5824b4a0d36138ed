/*
 * Builds still scenes from code: footballers, stadium, lights, marks on the pitch and pieces of
 * user interface. The public methods each set up a scene or add to one, most of them on top of
 * Man, which dresses and poses one footballer, and Look, which makes the main camera. Stage and
 * Lineup fill the shared list Men; LookAtMan and Marks read it by index, so one of those two has
 * to run first. Row, Heads and Portrait place men without entering them there.
 */
using System.Numerics;

namespace Touchline.Screens;

/// <summary>Sets up a stadium with 25 men for a picture, without the match that moves them.</summary>
static class MatchPicture
{
    /// <summary>
    /// Places of one team before Stage shifts them, the keeper first. Stage reads eleven entries by
    /// index, so the list must not get shorter.
    /// </summary>
    static readonly (float X, float Z)[] Formation = [(5, 38), (37, 13), (33, 30), (33, 47), (37, 63), (50, 24), (46, 40), (52, 55), (66, 15), (70, 36), (66, 60)];
    static readonly string[] Skins = ["#E8B894", "#C68E6B", "#8D5A3C", "#5C3826", "#D8A27A"];
    static readonly string[] Hairs = ["#2A1A10", "#14100E", "#5A381C", "#B08648"];
    static readonly string[] Boots = ["#F0E030", "#18181C", "#F2F2F2", "#F05030", "#30B0E0"];
    /// <summary>
    /// Beard_None stands in three of the six places, so half of any six men in sequence have no
    /// beard.
    /// </summary>
    static readonly string[] Beards = ["Beard_None", "Beard_Stubble", "Beard_None", "Beard_Full", "Beard_None", "Beard_Goatee"];

    static readonly string[] Names = ["Okafor", "Silva", "Morales", "Tanaka", "Nguyen", "Berg", "Adeyemi", "Rossi", "Kovac", "Lindqvist"];

    /// <summary>
    /// Names of textures under "kits/". Lineup takes one for each of its twelve men, so fewer
    /// entries would end in an index error.
    /// </summary>
    static readonly string[] Kits =
    [
        "Stripes-FSFF", "Sash-FSSF", "Hoops-FSFF", "Halves-FSSF", "Yoke-SSFF",
        "Check-FSFF", "Chevron-FSFF", "Quarters-FSFF", "Cross-FSSF", "Plain-FSFF", "Sides-FSFF", "Keeper"
    ];

    /// <summary>
    /// After Stage the order is team 0 at 0 to 10, team 1 at 11 to 21 and the three men of team 2
    /// at 22 to 24, with the keepers at 0 and 11. Callers of LookAtMan count on it.
    /// </summary>
    static readonly List<SceneObject> Men = [];
    static Camera _camera = null!;

    public static void Stage()
    {
        StageWithoutMen();
        Men.Clear();
        // The fixed seed gives the same crowd at each run. Every man takes his numbers from the
        // one sequence, so an additional draw, or a changed order of draws, moves everybody who
        // comes after.
        var random = new Random(4);
        for (int team = 0; team < 2; team++)
            for (int i = 0; i < 11; i++)
            {
                var (x, z) = Formation[i];
                // The upper bound of Next is exclusive: X shifts by -6 to 6, and Z by -4 to 4.
                x += random.Next(-6, 7) + 12;
                z += random.Next(-4, 5);
                // Team 1 stands mirrored in both directions: X 17, Z 38 turns into X 120, Z 38.
                // Keepers get a stride of 0 without a draw, so they stand still.
                Men.Add(Man(team, i, team == 0 ? new(x, 0, z) : new(125 - x + 12, 0, 76 - z), random.Next(360), i == 0 ? 0 : random.NextSingle()));
            }
        Men.Add(Man(2, 0, new(60, 0, 31), 40, 0.3f));
        Men.Add(Man(2, 1, new(88, 0, -0.8f), 0, 0));
        Men.Add(Man(2, 2, new(40, 0, 76.8f), 180, 0));
    }

    public static void StageWithoutMen()
    {
        Light();
        new SceneObject("Stadium").Add<StadiumLook>();
    }

    public static void Lineup()
    {
        StageWithoutMen();
        Men.Clear();
        // Division and remainder by 6 make two groups of six, numbers 0 to 5 in each. Subtracting
        // 5.5 centres the row on X 58.5, from about 53.3 to 63.7. The given kit replaces the
        // pattern only; men 0 and 6 still get the colours of a keeper.
        for (int i = 0; i < 12; i++)
        {
            var man = Man(i / 6, i % 6, new(58.5f + (i - 5.5f) * 0.95f, 0, 30), 180, 0, Kits[i]);
            Men.Add(man);
        }
        Look(new(58.5f, 1.5f, 16), new(58.5f, 1.1f, 30), 28);
    }

    /// <summary>Five men in a row, one from each side.</summary>
    public static void Row()
    {
        Light();
        // Each man is turned 45 degrees further than the one before, from 180, which faces the
        // camera, to 360, which shows his back.
        for (int i = 0; i < 5; i++) Man(i % 2, 2 + i, new((i - 2) * 0.85f, 0, 0), 180 + i * 45, 0);
        Look(new(0, 1.1f, -6), new(0, 0.95f, 0), 20);
    }

    /// <summary>Every way to wear hair, from the side and from the front.</summary>
    public static void Heads()
    {
        Light();
        // Two rows of ten, with the same ten styles in both: the rear one at Z 2 faces the camera,
        // the front one is turned to 250 and 310 degrees by turns.
        for (int i = 0; i < 20; i++)
        {
            var man = Man(0, 1 + i % 10, new((i % 10 - 4.5f) * 0.6f, 0, i < 10 ? 2 : 0), i < 10 ? 180 : 250 + i % 2 * 60, 0);
            // Man has already given him a face and hair by his number; this second Wear puts the
            // style of this column in their place.
            man.FirstBelow<FootballerFigure>()!.Wear(new(FaceHair(i % 10), Beards[i % 6]) { HairColor = Color.Parse(Hairs[i % 4]) });
        }
        Look(new(0, 2.25f, -8), new(0, 1.55f, 0), 20);
    }

    /// <summary>
    /// Adds just the ball and a camera, so the stadium with its net has to be staged before.
    /// </summary>
    public static void ShootIntoNet()
    {
        var ball = new SceneObject("Ball");
        ball.Add<BallLook>();
        ball.Place.Position = new(118.7f, 1.3f, 39.6f);
        // The shader values hang on no object and do not follow the ball: whoever moves it has to
        // set its position again.
        ShaderValues.Set("_BallPosition", new Vector4(ball.Place.Position, 0));
        ShaderValues.Set("_NetsFactor", 2f);
        Look(new(109, 2.4f, 33), new(118, 1.1f, 39), 40);
    }

    /// <summary>A pass line, a ring on the grass, sparks, and a name above a head.</summary>
    public static void Marks()
    {
        ShaderValues.Set("_NetsFactor", 0f);
        // Needs at least seven men in the list. All the marks are placed relative to this one, so
        // they move along when Stage is changed.
        var at = Men[6].Place.Position;
        new SceneObject("Line").Add<LineRenderer>(line =>
        {
            // 25 points make an arc: the sine is 0 at both ends, which leaves them 0.05 above the
            // grass, and 1 at point 12, which is 3.05 high. The f in 24f matters, since whole
            // numbers would divide to 0 until the last point.
            for (int i = 0; i <= 24; i++) line.Points.Add(Vector3.Lerp(at, at + new Vector3(12, 0, 5), i / 24f) + new Vector3(0, 0.05f + 3 * MathF.Sin(i / 24f * MathF.PI), 0));
            (line.StartWidth, line.EndWidth, line.StartColor, line.EndColor) = (0.12f, 0.3f, Color.Parse("#F0F22A"), Color.White.WithAlpha(0.2f));
        });
        var sparks = new SceneObject("Sparks");
        sparks.Place.Position = at + new Vector3(1.5f, 0.2f, 0);
        sparks.Add<ParticleEffect>(effect => effect.Kind = new()
        {
            Count = 60, Life = 0.9f, Speed = new(0, 3, 0), Spread = 1.6f, StartSize = 0.14f,
            Colors = new((0, Color.Parse("#F0F22A")), (1, Color.Red.WithAlpha(0)))
        });
        var name = new SceneObject("Name");
        name.Place.Position = at + new Vector3(0, 2.1f, 0);
        name.Add<WorldText>(text => (text.Text, text.Size) = ("Hoàng", 0.2f));
        Look(at + new Vector3(2, 2.6f, -9), at + new Vector3(2, 1, 0), 40);
    }

    /// <summary>A lamp's cone on the grass, and in it a banner in a kit's pattern.</summary>
    public static void Spot()
    {
        // StageWithoutMen is not used here because it would add the sun, and the lamp's cone is to
        // stand out.
        new SceneObject("Stadium").Add<StadiumLook>();
        var lamp = new SceneObject("Lamp").Add<Light>(l => (l.Kind, l.Intensity, l.Range, l.SpotAngle) = (LightKind.Spot, 4, 40, 50));
        lamp.Place.Position = new(58.5f, 7, 33);
        lamp.Place.LookAt(new(58.5f, 0, 38));

        var cloth = new Material("kit");
        cloth.Set("_MaskTexture", Content.Resource<Texture>("kits/Stripes-FSFF"));
        cloth.Set("_FirstColor", Color.Red);
        var banner = new SceneObject("Banner").Add<MeshRenderer>(renderer => renderer.SetMaterials(cloth));
        // The mesh begins at its own X 0 and is 2 wide, so 57.5 puts its middle at 58.5, right
        // where the lamp and the camera aim.
        banner.Place.Position = new(57.5f, 0, 38);
        // Two triangles share the corners 0 and 2. Places and TexturePlaces belong together by
        // index, so reorder them only in step, and the triangles with them.
        banner.Mesh = new()
        {
            Places = [new(0, 0, 0), new(2, 0, 0), new(2, 2, 0), new(0, 2, 0)],
            TexturePlaces = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)],
            Triangles = [0, 1, 2, 0, 2, 3]
        };
        Look(new(58.5f, 5, 24), new(58.5f, 0, 38), 40);
    }

    /// <summary>Score and running clock over the match.</summary>
    public static void ShowScore()
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var bar = Content.Resource<Template>("ui/parts/ScoreBar")!.Copy(canvas.Object);
        var clock = bar.Child("Clock")!.Get<Label>()!;
        canvas.Run(Tick());

        System.Collections.IEnumerator Tick()
        {
            // Runs without end as a coroutine of the canvas. A shown second lasts a tenth of a
            // real one, so the clock goes ten times too fast; second 75 reads 01:15.
            for (int second = 0; ; second++)
            {
                clock.Text = $"{second / 60:00}:{second % 60:00}";
                yield return Wait.Real(0.1f);
            }
        }
    }

    /// <summary>The three films of the menus side by side.</summary>
    public static void Videos()
    {
        string[] films = ["Unlock", "City", "SignIn"];
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        for (int i = 0; i < films.Length; i++)
        {
            var texture = new RenderTexture(640, 360);
            var player = new SceneObject(films[i]).Add<VideoPlayer>(p => (p.Source, p.Target) = ("videos/" + films[i], texture));
            player.Play();
            var view = new SceneObject("View", canvas.Object).Add<TextureView>(v => v.Texture = texture);
            // The views sit at X -640, 0 and 640 with gaps of 20 between them. 620 by 349 keeps
            // the 16:9 shape of the 640 by 360 textures.
            Put(view.Rect, new(620, 349), new((i - 1) * 640, 0));
        }
        // Two seconds of play, so that the films are past their first frame when the picture is
        // taken.
        for (int i = 0; i < 60; i++) Loop.RunFrame(1 / 30f);
    }

    /// <summary>Drawn once into a texture with a clear ground, read back, and shown by the user interface.</summary>
    public static void Portrait()
    {
        Light();
        var man = Man(1, 6, Vector3.Zero, 200, 0);
        // The man needs a frame to take up his pose before the camera draws him.
        Loop.RunFrame(0.1f);
        var texture = new RenderTexture(256, 256);
        // A disabled camera stays out of the normal frames and draws only at DrawNow. The clear
        // background leaves everything around the man transparent.
        var camera = new SceneObject("Portraits").Add<Camera>(c => (c.IsEnabled, c.FieldOfView, c.Clears, c.Background, c.Target) = (false, 24, Clearing.Color, Color.Clear, texture));
        camera.Place.Position = new(0.1f, 1.72f, -1.3f);
        camera.Place.LookAt(new(0, 1.66f, 0));
        camera.DrawNow();
        // He goes once the texture is drawn, so that just the two views of him remain on the
        // screen.
        man.Remove();

        var canvas = new SceneObject("Canvas").Add<Canvas>();
        // On the left the render texture itself, on the right the copy read back from it; a
        // difference between the two halves points to ReadBack.
        foreach (var (picture, x) in new[] { ((Texture)texture, -470f), (texture.ReadBack(), 470) })
        {
            var view = new SceneObject("View", canvas.Object).Add<TextureView>(v => v.Texture = picture);
            Put(view.Rect, new(900, 900), new(x, 0));
        }
        Loop.RunFrame(0.1f);
        Loop.RunFrame(0.1f);
    }

    /// <summary>
    /// With anchors and pivot all in the middle, at is the distance from the parent's centre to the
    /// centre of the view.
    /// </summary>
    static void Put(UiRect rect, Vector2 size, Vector2 at)
    {
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(0.5f);
        (rect.Size, rect.AnchoredPosition) = (size, at);
    }

    public static void Look(Vector3 from, Vector3 at, float fieldOfView)
    {
        _camera = new SceneObject("Camera").Add<Camera>(c => (c.IsMain, c.FieldOfView) = (true, fieldOfView));
        _camera.Place.Position = from;
        _camera.Place.LookAt(at);
    }

    /// <summary>A negative distance looks at his back.</summary>
    public static void LookAtMan(int index, float distance, float height = 1.05f)
    {
        var man = Men[index].Place;
        // Adding 0.4 of his right turns the view by about 22 degrees, so he is seen slightly from
        // the side. Normalizing keeps distance true to its number.
        var ahead = Vector3.Normalize(man.Forward + man.Right * 0.4f);
        Look(man.Position + ahead * distance + new Vector3(0, height + 0.25f, 0), man.Position + new Vector3(0, height, 0), 36);
    }

    static void Light()
    {
        var sun = new SceneObject("Sun").Add<Light>(l => (l.Intensity, l.Color) = (1.9f, Color.Parse("#FFF4E0")));
        // Forward is the way the light travels, so the vector that points up to the sun is
        // negated.
        sun.Place.Forward = -new Vector3(-0.45f, 0.80f, -0.42f);
    }

    /// <summary>
    /// Teams 0 and 1 are players and number 0 their keeper; any other team gets the yellow shirt,
    /// without number or name. A stride of 0 lets him stand. The caller keeps the result, as
    /// nothing is added to Men here.
    /// </summary>
    public static SceneObject Man(int team, int number, Vector3 place, float facing, float stride, string? kit = null)
    {
        var man = new SceneObject($"Man {team} {number}");
        man.Place.Position = place;
        man.Place.Angles = new(0, facing, 0);
        // One index decides his whole look, so the same team and number give the same man in every
        // picture. Team 1, number 3 is 14: skin 14 * 7 % 5 = 3, hair 14 * 5 % 4 = 2, boots 14 * 3
        // % 5 = 2.
        int one = team * 11 + number;
        var animator = man.Add<Animator>(a => (a.RunsOnTheSpot, a.Controller) = (true, Content.Resource<AnimatorController>("animation/footballer")));
        animator.Set(Animator.Hash("Vertical"), stride > 0 ? 1f : 0);
        animator.Set(Animator.Hash("MoveSpeed"), stride);
        // Starts each man at another point of the cycle, or all would run in step; index 14 begins
        // at 0.18.
        animator.Play(Animator.Hash("Locomotion"), 0, one * 0.37f % 1);
        var body = new SceneObject("Body", man);
        var renderer = body.Add<SkinnedRenderer>();
        var figure = body.Add<FootballerFigure>(f => (f.Animator, f.Renderer) = (animator, renderer));
        // The remainders spread the shapes over small ranges: jaw_width is -1, 0 or 1, and
        // nose_out goes from -1 to 1 in halves. Index 14 gets 1 for both.
        figure.Wear(new(FaceHair(one), Beards[one % Beards.Length])
        {
            HairColor = Color.Parse(Hairs[one * 5 % 4]),
            Shapes = new Dictionary<string, float> { ["jaw_width"] = one % 3 - 1, ["nose_out"] = one % 5 / 2f - 1, ["chin_size"] = one % 4 / 2f - 0.7f, ["cheekbone_size"] = one % 2 }
        });
        var (first, second, trim) = team switch { 0 => ("#C81E2C", "#F4F4F4", "#141C3A"), 1 => ("#1B3F9C", "#F2C82E", "#F4F4F4"), _ => ("#E2E42C", "#16161A", "#16161A") };
        // Keepers change the first two colours and keep the trim of their team.
        if (number == 0 && team < 2) (first, second) = team == 0 ? ("#2FA85A", "#125030") : ("#F08420", "#502810");
        var material = figure.Material;
        // A kit that is passed in wins even for keepers and team 2; without one, those wear
        // "Keeper" and the others the pattern of their team.
        material.Set("_MaskTexture", Content.Resource<Texture>("kits/" + (kit ?? (number == 0 || team == 2 ? "Keeper" : team == 0 ? "Stripes-FSFF" : "Sash-FSSF"))));
        material.Set("_FirstColor", Color.Parse(first));
        material.Set("_SecondColor", Color.Parse(second));
        material.Set("_TrimColor", Color.Parse(trim));
        material.Set("_SkinColor", Color.Parse(Skins[one * 7 % 5]));
        material.Set("_BootColor", Color.Parse(team == 2 ? "#18181C" : Boots[one * 3 % 5]));
        if (team < 2)
        {
            // Numbers count from 0 in the code and from 1 on the shirt, so the keeper wears 1.
            material.Set("_PlayerNumberRenderTexture", TextPicture.Square($"{number + 1}", team == 0 ? Color.Black : Color.White, 3));
            material.Set("_PlayerNameRenderTexture", TextPicture.Square(Names[one % Names.Length], team == 0 ? Color.Black : Color.White, 0.75f));
        }
        if (number == 0 && team < 2) material.Set("_GKGlovesColor", Color.White);
        return man;
    }

    static string FaceHair(int one) => FigureHair.Styles[one % FigureHair.Styles.Length].Name;
}
