/*
 * Checks how scene text becomes objects: fields set from attributes and child elements, events
 * wired to operations, faults reported with their place, and copies whose references are put
 * right. Lamp is the component that the texts fill, with fields of many kinds and a Heard list
 * that shows which operation ran. Loading does not throw on a fault but adds it to
 * TestScene.Errors, so the tests look there, and Load gives back the first object of the scene.
 */
using System.Numerics;

namespace Touchline.Tests;

/// <summary>
/// Its public members are reached by name from scene texts, so a rename here breaks those texts.
/// Attribute names ignore case: light sets Light and beam sets Beam.
/// </summary>
public sealed class Lamp : Component
{
    public enum Mood { Calm, Bright }

    public readonly struct Rating(int stars)
    {
        public int Stars => stars;
    }

    public sealed class Bulb
    {
        public string Maker = "none";
        public float[] Watts = [];
        public SceneObject? Socket;
    }

    public Mood Light;
    public float Power = 40;
    public Vector3 Beam;
    public Color Glass;
    public KeyedCurve Fade = KeyedCurve.Constant(0);
    public SceneObject? Shadow;
    public Lamp? Twin;
    public Template? Spare;
    public List<Lamp> Row = [];
    public readonly List<string> Labels = [];
    public Bulb Fitted = new();
    /// <summary>
    /// Holds an entry from the start so that the copy test can tell a copied Bulb from a shared
    /// one.
    /// </summary>
    public Dictionary<int, Bulb> Stock = new() { [1] = new() };
    public Rating Rated = new(3);
    public SceneEvent Flashed = new();
    public SceneEvent<float> Dimmed { get; } = new();

    public readonly List<string> Heard = [];

    public void Hear() => Heard.Add("plain");
    public void Hear(string text) => Heard.Add(text);
    public void DimTo(float power) => Heard.Add(power.ToString());
}

public class WiringTests
{
    readonly TestScene _scene = new();

    [Fact]
    public void Fields_of_every_kind_are_read()
    {
        var lamp = _scene.Load("""
            <scene>
              <object name="Street" at="1 2 3">
                <Lamp light="Bright" Power="60.5" beam="0 1 0" Glass="#FF0000" Fade="0:0 1:1" Shadow="#Shadow" Twin="#/Far/Twin" Spare="#Shadow" Row="#Twin; #Street">
                  <Labels><a>one</a><a>two, three</a></Labels>
                  <Fitted Maker="Ours" Watts="5 6.5" Socket="#Shadow" />
                </Lamp>
                <object name="Shadow" on="no" />
              </object>
              <object name="Far"><object name="Twin"><Lamp /></object></object>
            </scene>
            """).Get<Lamp>()!;

        Assert.Empty(_scene.Errors);
        Assert.Equal((Lamp.Mood.Bright, 60.5f, Vector3.UnitY, Color.Red), (lamp.Light, lamp.Power, lamp.Beam, lamp.Glass));
        // The curve from 0:0 to 1:1 is smooth, not straight: 3 · 0.25² - 2 · 0.25³ = 0.1875 -
        // 0.03125 = 0.15625.
        Assert.Equal(0.15625f, lamp.Fade.At(0.25f));
        Assert.Same(lamp.Object.Child("Shadow"), lamp.Shadow);
        Assert.Equal("Far/Twin", lamp.Twin!.Object.Path);
        // A name with # is also found outside the lamp's own object, and the list keeps the
        // written order.
        Assert.Equal([lamp.Twin, lamp], lamp.Row);
        Assert.Equal(["one", "two, three"], lamp.Labels);
        Assert.Equal(("Ours", 6.5f, lamp.Shadow), (lamp.Fitted.Maker, lamp.Fitted.Watts[1], lamp.Fitted.Socket));
        Assert.False(lamp.Spare!.Copy(lamp.Object).IsOn);
    }

    [Fact]
    public void Wired_operations_get_the_constant_or_the_value()
    {
        var lamp = _scene.Load("""
            <object name="Street">
              <Lamp>
                <on event="Flashed" call="#.Hear" />
                <on event="Flashed" call="#Street.Hear" with="now" />
                <on event="Dimmed" call="#.DimTo" />
                <on event="Dimmed" call="#Sign.IsOn" with="no" />
              </Lamp>
              <object name="Sign" />
            </object>
            """).Get<Lamp>()!;
        lamp.Flashed.Add(() => lamp.Hear("code"));

        lamp.Flashed.Raise();
        lamp.Flashed.RemoveAdded();
        lamp.Flashed.Raise();
        lamp.Dimmed.Raise(0.5f);

        // The first Raise runs the wired calls, then the one added in code; RemoveAdded drops only
        // the latter. Dimmed hands its 0.5 to DimTo, but the constant "no" goes to Sign.IsOn in
        // place of the value.
        Assert.Equal(["plain", "now", "code", "plain", "now", "0.5"], lamp.Heard);
        Assert.False(lamp.Object.Child("Sign")!.IsOn);
    }

    [Theory]
    [InlineData("""<Lamp Pwer="1" />""", "Lamp has no field \"Pwer\"")]
    [InlineData("""<Lamp Power="much" />""", "Lamp.Power")]
    [InlineData("""<Lamp Shadow="#Nobody" />""", "no object \"#Nobody\"")]
    [InlineData("""<Lamp Spare="templates/none" />""", "no Template \"templates/none\"")]
    [InlineData("""<Lump />""", "no component \"Lump\"")]
    [InlineData("""<Lamp><on event="Flashed" call="#.Jump" /></Lamp>""", "no operation \"Jump\"")]
    [InlineData("""<Lamp><on event="Burnt" call="#.Hear" /></Lamp>""", "no event \"Burnt\"")]
    [InlineData("""<Decal><Material shader="moon" /></Decal>""", "no shader \"moon\"")]
    [InlineData("""<object layer="Moon" />""", "no layer \"Moon\"")]
    [InlineData("""<object tag="Moon" />""", "no tag \"Moon\"")]
    [InlineData("""<use template="templates/none" />""", "no template \"templates/none\"")]
    public void Faults_name_file_and_line(string inside, string fault)
    {
        _scene.Load($"<object name=\"Street\">\n{inside}\n</object>");

        string error = Assert.Single(_scene.Errors);
        Assert.StartsWith("test.xml(2): ", error);
        Assert.Contains(fault, error);
    }

    [Fact]
    public void A_copy_points_into_itself_and_shares_the_rest()
    {
        var row = _scene.Load("""
            <scene>
              <object name="Row" on="no" at="1 0 0">
                <Lamp Twin="#Button" Shadow="#Outside" Fade="0:0 1:1"><Fitted Socket="#Button" /></Lamp>
                <object name="Button"><Lamp><on event="Flashed" call="#Row.Hear" /></Lamp></object>
              </object>
              <object name="Outside" />
            </scene>
            """);
        var list = new SceneObject("List");
        list.Place.Position = new(10, 0, 0);

        var copy = row.Copy(list);

        var (old, lamp) = (row.Get<Lamp>()!, copy.Get<Lamp>()!);
        Assert.Equal(("Row(Clone)", false, 11), (copy.Name, copy.IsOn, copy.Place.Position.X));
        // References to objects within the row are turned to the copy and its bulbs are made anew,
        // but the object outside and the curve stay shared.
        Assert.Same(copy.Child("Button"), lamp.Twin!.Object);
        Assert.Same(copy.Child("Button"), lamp.Fitted.Socket);
        Assert.NotSame(old.Fitted, lamp.Fitted);
        Assert.NotSame(old.Stock[1], lamp.Stock[1]);
        Assert.Same(old.Shadow, lamp.Shadow);
        Assert.Same(old.Fade, lamp.Fade);
        Assert.Equal(3, lamp.Rated.Stars);
        // The wired call was redirected as well: the copy's button reaches the copy's lamp and
        // leaves the old one silent.
        lamp.Twin.Flashed.Raise();
        Assert.Equal((1, 0), (lamp.Heard.Count, old.Heard.Count));
    }
}
