/*
 * Fixes how objects are written to JSON and read back, and how forgiving lookups in a parsed
 * document are. Player and Person gather the cases that matter: an inherited field, fields beside
 * properties, nulls, a readonly list, a renamed member and an ignored one. Json.Record and
 * Json.Mapped write the same object differently, and the first test holds them side by side.
 */
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Touchline.Tests;

public class JsonTests
{
    public enum Mood { Sad, Happy }

    public class Person
    {
        public int id = 7;
    }

    public class Player : Person
    {
        public string? Name;
        public Mood mood { get; set; } = Mood.Happy;
        public List<int> goals = [1, 2, 3];
        public List<string>? notes;
        public readonly List<int> presets = [1, 2, 3];
        public Dictionary<int, float> slots = new() { [3] = 100 };
        [JsonPropertyName("skin")] public Color tint = new(1, 0.5f, 0);
        [JsonIgnore] public Player? Team;
        public DateTime Born = new(2025, 1, 31, 18, 5, 9, DateTimeKind.Utc);
        /// <summary>
        /// Has no setter and appears in neither expected text.
        /// </summary>
        public int Total => 6;
    }

    [Fact]
    public void Members_are_written_in_declared_order()
    {
        var player = new Player();
        // Points the player at himself, so writing would never end if JsonIgnore were not obeyed.
        player.Team = player;

        const string rest = """
            "goals":[1,2,3],"notes":NONE,"presets":[1,2,3],"slots":{"3":100.0},"skin":{"r":1.0,"g":0.5,"b":0.0,"a":1.0},"Born":"2025-01-31T18:05:09Z"}
            """;
        // Record turns a null string into "" and a null list into [], and leaves out the property
        // mood. Mapped keeps the nulls and writes mood as its number, 1.
        Assert.Equal("""{"id":7,"Name":"",""" + rest.Replace("NONE", "[]"), Json.Record(player));
        Assert.Equal("""{"id":7,"Name":null,"mood":1,""" + rest.Replace("NONE", "null"), Json.Mapped(player));
    }

    [Fact]
    public void Reading_keeps_defaults_ignores_strangers_and_replaces_lists()
    {
        // The id comes as text and still becomes 12, colour has no member and is passed over, and
        // mood is missing and so stays Happy.
        var player = Json.Read<Player>("""{"goals":[9],"presets":[8],"colour":"red","Name":"Ó Néill","slots":{"4":1.5},"id":"12","Born":"2025-01-31T18:05:09.1234567Z"}""")!;

        Assert.Equal([9, 8], player.goals.Concat(player.presets));
        Assert.Equal(("Ó Néill", Mood.Happy, 12, 1.5f), (player.Name, player.mood, player.id, player.slots[4]));

        // Changes only what the text names: the id of 12 survives from the read before.
        Json.ReadInto("""{"mood":0}""", player);
        Assert.Equal((Mood.Sad, 12), (player.mood, player.id));
    }

    [Fact]
    public void Documents_are_read_leniently()
    {
        var document = Json.Parse("""{"type":"5","open":1,"count":true,"price":100.0,"name":3,"none":null,"list":[]}""")!;

        Assert.Equal((5, true, 1, 100, "3"), (document.Int("type"), document.Bool("open"), document.Int("count"), document.Int("price"), document.Text("name")));
        // The fallback is used for a missing name, for a null and for a value of the wrong kind.
        Assert.Equal((-1, "?", 4), (document.Int("missing", -1), document.Text("none", "?"), document.Int("list", 4)));
        Assert.Null(Json.Parse("[1"));
        Assert.Equal("""{"b":1,"a":null}""", Json.Document(new JsonObject { ["b"] = 1, ["a"] = null }));
    }
}
