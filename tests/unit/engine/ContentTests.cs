/*
 * Tests how assets, templates and scenes are read, shared, replaced and released, using a
 * temporary folder instead of the game's content. The constructor writes the files and then points
 * the static Content.Root at them; Dispose puts the old root back before it deletes the folder.
 * xunit makes a new instance for each test, so each one starts with fresh files. Loads are
 * asynchronous and finish only as TestScene's Await or Step moves the loop on. KitAsset and
 * CursedAsset are the classes that the XML files name as their root elements.
 */
using System.Numerics;

namespace Touchline.Tests;

public sealed class KitAsset
{
    public string Name = "plain";
    public Color Main;
    public KeyedCurve Fade = KeyedCurve.Constant(1);
    public List<KitAsset> Variants = [];
    public KitAsset? Away;
}

/// <summary>
/// Its file is well-formed XML, so reading it gets as far as the constructor and fails there,
/// unlike tables/Torn.json, which fails in the parser.
/// </summary>
public sealed class CursedAsset
{
    public CursedAsset() => throw new InvalidDataException("cursed");
}

/// <summary>Writes a small content folder of its own and reads it as the game does.</summary>
public sealed class ContentTests : IDisposable
{
    readonly TestScene _scene = new();
    /// <summary>
    /// Field initialisers run before the constructor's body, so _usual holds the root as it was
    /// before this class changes it.
    /// </summary>
    readonly string _usual = Content.Root, _folder = Directory.CreateTempSubdirectory("content").FullName;

    public ContentTests()
    {
        File("kits/Home.xml", """
            <KitAsset Name="Home" Main="F00" Fade="0:0 1:1" Away="kits/Away">
              <Variants><KitAsset Name="Long" /><KitAsset Main="#00FF00" /></Variants>
            </KitAsset>
            """);
        File("kits/Away.xml", """<KitAsset Name="Away" />""");
        File("kits/Notes.txt", "none");
        // The text breaks off on its second line, and the fault expected later has to name that
        // line.
        File("tables/Torn.json", "{\n\"Name\": ");
        File("tables/Cursed.xml", "<CursedAsset />");
        File("ui/Button.xml", """
            <object name="Button" on="no">
              <Lamp Power="1" Shadow="#Title" />
              <object name="Title"><Lamp /></object>
            </object>
            """);
        File("ui/Loop.xml", """<object name="A"><use template="ui/Loop" /></object>""");
        // Changes the template in several ways at once: Title.Power and the change element both
        // reach the lamp of the child Title, and neither may undo the other.
        File("scenes/Menu.xml", """
            <scene>
              <use template="ui/Button" name="Play" layer="UI" at="1 0 0" on="yes" Title.Power="9">
                <Lamp Power="5"><on event="Flashed" call="#Title.Hear" /></Lamp>
                <change object="Title"><Lamp Beam="1 1 1" /></change>
                <object name="Extra" />
              </use>
            </scene>
            """);
        File("scenes/Match.xml", """<scene><object name="Pitch"><Diary /></object></scene>""");
        Content.Root = _folder;
    }

    public void Dispose()
    {
        Content.Root = _usual;
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Hides the name of System.IO.File inside this class, which is why the call below spells out
    /// the namespace.
    /// </summary>
    void File(string name, string text)
    {
        string path = Path.Combine(_folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        System.IO.File.WriteAllText(path, text);
    }

    [Fact]
    public void Settings_assets_are_read_once_and_shared()
    {
        var home = Content.Resource<KitAsset>("kits/Home")!;

        Assert.Empty(_scene.Errors);
        // Fade runs from 0 at time 0 to 1 at time 1, so halfway it gives 0.5; F00 is read as red
        // without a leading #.
        Assert.Equal(("Home", Color.Red, 0.5f), (home.Name, home.Main, home.Fade.At(0.5f)));
        // The second variant sets only Main and so keeps the name "plain" from the field's
        // initialiser.
        Assert.Equal(["Long", "plain"], home.Variants.Select(kit => kit.Name));
        Assert.Same(Content.Resource<KitAsset>("kits/Away"), home.Away);
        // Away comes before Home, and Notes.txt is left out because it is no KitAsset.
        Assert.Equal([home.Away!, home], Content.Folder<KitAsset>("kits"));

        // A copy has variants of its own, since they are written inside the asset, but shares
        // Away, which is a reference to another address.
        var own = Content.CopyOf(home);
        own.Variants[0].Name = "Mine";
        Assert.Equal(("Long", home.Away), (home.Variants[0].Name, own.Away));
    }

    /// <summary>
    /// In turn: wrong case, a file of another type, a path that leaves the folder, and a path with
    /// dots that would lead back to an existing file.
    /// </summary>
    [Theory]
    [InlineData("kits/home")]
    [InlineData("kits/Notes")]
    [InlineData("../kits/Home")]
    [InlineData("kits/../kits/Home")]
    public void Only_exact_known_addresses_of_that_type_give_an_asset(string address) => Assert.Null(Content.Resource<KitAsset>(address));

    [Fact]
    public void Used_templates_take_changes()
    {
        _scene.Await(Content.LoadScene("Menu").Task);
        var play = World.Find("Play")!;
        var (lamp, title) = (play.Get<Lamp>()!, play.Child("Title")!.Get<Lamp>()!);
        // Raises the event that the scene file ties to Title's Hear, which is what fills
        // title.Heard below.
        lamp.Flashed.Raise();

        Assert.Empty(_scene.Errors);
        // The place comes from at="1 0 0", the 5 replaces the template's Power of 1, the 9 comes
        // from Title.Power and the beam from the change element.
        Assert.Equal((Vector3.UnitX, 5, 9, Vector3.One), (play.Place.Position, lamp.Power, title.Power, title.Beam));
        // The layer was given only on the use element, so it must have passed down to the child.
        Assert.Equal(Layers.Number("UI"), title.Object.Layer);
        Assert.Same(title.Object, lamp.Shadow);
        Assert.Single(title.Heard);
        Assert.NotNull(play.Child("Extra"));
    }

    [Fact]
    public void A_template_that_uses_itself_is_a_fault()
    {
        Content.Resource<Template>("ui/Loop");
        Assert.Contains("ui/Loop.xml(1): uses itself", _scene.Errors);
    }

    [Fact]
    public void Scenes_replace_each_other_when_they_may()
    {
        var gone = new List<string>();
        Content.SceneUnloaded += gone.Add;
        var survivor = new SceneObject("Music") { SurvivesSceneLoads = true };
        new SceneObject("Old");
        _scene.Await(Content.LoadScene("Menu").Task);

        var match = Content.LoadScene("scenes/Match");
        match.AllowsActivation = false;
        _scene.Step(0.2f);
        // With activation held back, loading waits at 0.9 and the old scene stays the active one.
        Assert.Equal((0.9f, false, "Menu"), (match.Progress, match.IsDone, World.Active.Name));

        match.AllowsActivation = true;
        _scene.Step(0.04f);
        Assert.Equal((1f, match.Result, "Match"), (match.Progress, World.Active, World.Active.Name));
        Assert.Equal((true, null, null), (survivor.IsPresent(), World.Find("Old"), World.Find("Play")));

        _scene.Await(Content.LoadScene("Menu", add: true).Task);
        Assert.Equal(["permanent", "Match", "Menu"], World.Scenes.Select(scene => scene.Name));
        _scene.Await(Content.UnloadScene("Menu")!.Task);
        Content.SceneUnloaded -= gone.Add;

        // The first Menu went when Match replaced it, the second through UnloadScene.
        Assert.Equal(["Menu", "Menu"], gone);
        // Unloading a scene that isn't loaded gives null, whereas loading an unknown one gives an
        // operation that has failed.
        Assert.Null(Content.UnloadScene("Menu"));
        Assert.True(Content.LoadScene("Nowhere").IsFailed);
    }

    [Fact]
    public void Assets_by_address_are_counted_and_fail_with_a_reason()
    {
        // Two loads give the same object and count as two holds; of the three releases below, the
        // last is one too many and must do no harm.
        var first = _scene.Await(Content.Load<KitAsset>("kits/Home").Task);
        Assert.Same(first, _scene.Await(Content.Load<KitAsset>("kits/Home").Task));

        Content.Release(first);
        Assert.Same(first, Content.Resource<KitAsset>("kits/Home"));
        Content.Release(first);
        Content.Release(first);
        Assert.Same(first, Content.Resource<KitAsset>("kits/Home")); // somebody still holds it

        var unheld = LoadAndRelease("kits/Notes");
        GC.Collect();
        Assert.False(unheld.IsAlive);

        var row = _scene.Await(Content.Copy("ui/Button", new SceneObject("List")).Task);
        Assert.Equal("List/Button(Clone)", row.Path);
        Assert.Throws<FileNotFoundException>(() => _scene.Await(Content.Load<KitAsset>("kits/None").Task));
    }

    /// <summary>
    /// Without inlining, the references to the array end with this method's frame. Inlined, one
    /// could live on in the caller through GC.Collect, and the weak reference would still be alive.
    /// </summary>
    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    WeakReference LoadAndRelease(string address)
    {
        var loading = Content.Load<byte[]>(address);
        _scene.Step();
        Content.Release(loading.Result);
        return new(loading.Result!);
    }

    [Fact]
    public void Every_load_ends_whatever_fails_on_its_way()
    {
        var (torn, cursed, home) = (Content.Load<KitAsset>("tables/Torn"), Content.Load<CursedAsset>("tables/Cursed"), Content.Load<KitAsset>("kits/Home"));
        home.Completed += _ => throw new InvalidOperationException("a broken listener");
        _scene.Step();
        // One step ends all three: a parse error, a throwing constructor, and a good load whose
        // Completed listener throws.
        Assert.Equal((true, true, true), (torn.Task.IsFaulted, cursed.Task.IsFaulted, home.Task.IsCompletedSuccessfully));
        Assert.Contains(_scene.Errors, error => error.StartsWith("tables/Torn.json(2): "));

        Content.SceneUnloaded += Fail;
        Content.LoadScene("Menu");
        // Asked for before the Menu load has run, so both are under way when the broken
        // SceneUnloaded listener is called; Match must succeed all the same.
        var match = Content.LoadScene("Match");
        _scene.Step(0.1f);
        Content.SceneUnloaded -= Fail;
        Assert.True(match.IsSucceeded);

        static void Fail(string scene) => throw new InvalidOperationException("a broken listener");
    }

    [Fact]
    public void New_objects_never_go_to_a_scene_that_has_gone()
    {
        _scene.Await(Content.LoadScene("Match").Task);
        // Makes an object from within the Disabled hook, while Match is being taken down; it has
        // to land in a scene that stays, or the Find below would miss it.
        World.First<Diary>()!.Told = hook => { if (hook == "Disabled") new SceneObject("Farewell"); };
        _scene.Await(Content.LoadScene("Menu").Task);
        Assert.NotNull(World.Find("Farewell"));

        _scene.Await(Content.UnloadScene("Menu")!.Task);
        // Even after the scene loaded last has been unloaded, a new object must be placed where
        // World.Find can see it.
        Assert.Same(new SceneObject("Alone"), World.Find("Alone"));
    }
}
