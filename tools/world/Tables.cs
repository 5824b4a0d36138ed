using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace FootballWorld;

/// <summary>Writes the tables that follow from the rules. One row is one line, so that a change shows as a line.</summary>
public sealed class Tables(string content, Rules rules, Ratings ratings, List<Footballer> footballers)
{
    const string Written = "Written from tools/world/rules. Change the rules, not this file.";

    public void WriteAll()
    {
        WriteClubs();
        WriteFootballers();
        WriteFaces();
        foreach (var club in rules.Clubs) WriteTeam(club);
        new Tailor(content).PaintAll(rules.Looks.Values.SelectMany(look => new[] { look.HomeKit, look.AwayKit }));
        PaintCrests();
        WriteSouls();
        WriteOffers();
    }

    void PaintCrests()
    {
        foreach (var club in rules.Clubs) Herald.Save(Crest.Of(rules.Looks[club.Code], club.Name), Path.Combine(content, $"Logos/{club.Code}.png"));
        foreach (var (i, crest) in rules.CatalogueCrests.Index()) Herald.Save(crest, Path.Combine(content, $"Logos/Own{i + 1}.png"));
    }

    void WriteClubs()
    {
        XElement Club(int id, int active, string name, string code, int formation, int country, string league) => Row("Club", ("ID", id), ("Active", active), ("Name", name),
            ("AssetID", code), ("Icon", code == "" ? "" : $"kickvault/logo/{code}.png"), ("Formation", formation), ("CountryID", country), ("League", league));

        var clubs = rules.Clubs.Select(club => Club(club.Id, 1, club.Name, club.Code, club.Formation, club.League.Country, club.League.Name));
        var seconds = rules.Clubs.Select(club => Club(Squads.Registered(club.Id, 12), 0, club.Name + " II", club.Code, club.Formation, 0, "Reserves"));
        Write("Configs/ClubsData.xml", "GameDataConfig/ClubList", [.. clubs, .. seconds, Club(Squads.FreeAgents, 0, "Free agents", "", 0, 0, "")]);
    }

    void WriteFootballers()
    {
        Write("Configs/PlayersData.xml", "GameDataConfig/PlayersList", footballers.Select(man => Row("Player",
        [
            ("ID", man.Id), ("Active", 1), ("Name", man.Name), ("FaceID", $"Face{man.Face}"), ("Icon", ""), ("Country", man.Nation), ("ClubID", man.Club),
            ("SkinColor", 1), // the real one stands in the skin table
            ("BootColor", man.Boots), ("SockAccessoryColor", man.Socks), ("height", man.Height), ("weight", man.Weight),
            ("FavoritePosition", man.Position), ("IndexTeam", man.Starts ? man.Place : 0), ("statsPercent", man.Percent),
            .. Ratings.Skills.Zip(man.Training, (skill, points) => (skill, (object)points)), ("Fitness", 0),
        ])));

        Write("Configs/skin.xml", "ArrayOfSkinPlayer", footballers.Select(man => Row("SkinPlayer", ("id", man.Id), ("name", man.Name), ("SkinColor", man.Skin), ("FaceStyles", man.Face))));
    }

    /// <summary>The faces as records of the avatar editor, which wants every member of a record.</summary>
    void WriteFaces()
    {
        static object Property(string name, float value = 0, string colour = "000000") => new { propertyName = name, stringValue = "", floatValue = value, colorValue = Colour(colour), materialIndex = -1, meshTag = "" };
        static object Colour(string hex)
        {
            var rgb = Convert.FromHexString(hex).Select(part => MathF.Round(part / 255f, 3)).ToArray();
            return new { r = rgb[0], g = rgb[1], b = rgb[2], a = 1 };
        }

        int coach = 0, footballer = 0;
        var records = rules.Faces.Select(face => JsonSerializer.Serialize(new
        {
            CharacterName = face.Kind == "coach" ? $"maledefault{++coach}" : $"Face{++footballer}",
            CharacterPrefab = "",
            Blendshapes = face.Shapes.Select(shape => Property("mod_" + shape.Shape, shape.Value)),
            HairNames = new[] { face.Hair, face.Beard },
            ApparelNames = new[] { "UpperBody_Default", "LowerBody_Default", "Footwear_Default", "Headwear_Default" },
            ApparelMaterials = new int[4],
            FloatProperties = Array.Empty<object>(),
            TextureProperties = Array.Empty<object>(),
            ColorProperties = new[] { Property("_Hair_Tint", colour: face.HairColour), Property("_Eye_Color", colour: face.EyeColour) },
        }));
        Save("Configs/CharacterCustomizer.json", $"{{\"SavedCharacters\":[\n{string.Join(",\n", records)}\n]}}\n");
    }

    void WriteTeam(Club club)
    {
        var look = rules.Looks[club.Code];
        string keeper = Keepers.MaxBy(colour => new[] { look.First, look.Second, look.AwayColour }.Min(other => Distance(colour, other)))!;

        XElement Kit(string name, string cut, string first, string second) => new(name,
            Attributes(("Cut", cut), ("Color1", "#" + first), ("Color2", "#" + second), ("TextColor", "#" + Ink(first)),
                ("GKColor1", "#" + keeper), ("GKColor2", "#" + Black), ("GKTextColor", "#" + Ink(keeper))));

        var team = new XElement("TeamEntry", Attributes(("TeamName", club.Name), ("Formation", Formations.Word(club.Formation))),
            new XElement("TeamLogo", Attributes(("Picture", club.Code), ("TeamLogoColor1", "#" + look.First), ("TeamLogoColor2", "#" + look.Second))),
            Kit("HomeKit", look.HomeKit, look.First, look.Second), Kit("AwayKit", look.AwayKit, look.AwayColour, look.First));
        Save($"Database/{club.Code}.xml", team + "\n");
    }

    const string Black = "14171A", White = "FFFFFF";
    static readonly string[] Keepers = ["2FA84F", "F2A01C", "8B8F94", "E85DA0", "7C4DD8", "28B8B0", "C8E03A"];

    static string Ink(string hex)
    {
        byte[] rgb = Convert.FromHexString(hex);
        return 0.299f * rgb[0] + 0.587f * rgb[1] + 0.114f * rgb[2] > 0.6f * 255 ? Black : White;
    }

    static int Distance(string a, string b) => Convert.FromHexString(a).Zip(Convert.FromHexString(b), (x, y) => (x - y) * (x - y)).Sum();

    /// <summary>The best of every league can be collected. The first soul is an easy one, the second a striker to dream of.</summary>
    void WriteSouls()
    {
        var best = rules.Clubs.GroupBy(club => club.League).SelectMany(league => Best(club => club.League == league.Key).Take(8)).ToList();
        var easy = footballers.Where(man => man.Club == Squads.FreeAgents && man.Position == "CM").MinBy(man => Math.Abs(man.Level - 78))!;
        var dream = Best(club => club.League.Country == Rules.FirstLeague).First(man => man.Position == "ST");
        Footballer[] souls = [easy, dream, .. best.Where(man => man != dream)];

        Write("Configs/Soul.xml", "GameDataConfig/SoulList", souls.Select((man, i) =>
        {
            var (required, gems) = man.Level switch { >= 90 => (60, 250), >= 86 => (45, 160), >= 82 => (35, 100), _ => (25, 60) };
            if (i == 0) (required, gems) = (20, 0); // a new player holds 20 of these, and no gems
            return Row("Soul", ("ID", i + 1), ("Active", 1), ("idPlayer", man.Id), ("Required", required), ("GemOpen", gems));
        }));
    }

    /// <summary>Replaces the footballers on offer in the market file and leaves the shop as it is.</summary>
    void WriteOffers()
    {
        string[] ends = ["2027-06-30 18:00:00", "2027-12-31 18:00:00", "2028-06-30 18:00:00"];
        var stars = Best(club => club.League.Country != Rules.FirstLeague).Where(man => man.Level is >= 88 and <= 92).Take(ends.Length);
        var free = footballers.Where(man => man.Club == Squads.FreeAgents).GroupBy(man => man.Position).SelectMany((position, i) => position.Where((_, rank) => rank == i % 4));
        var offers = stars.Concat(free.OrderByDescending(man => man.Level)).Select((man, i) =>
        {
            bool forGems = man.Level >= 88;
            double price = forGems ? 5 * Math.Round(260 * Math.Pow(1.17, man.Level - 88) / 5) : 500 * Math.Round(26000 * Math.Pow(1.13, man.Level - 74) / 500);
            int offered = (int)MathF.Round(man.Level - Ratings.Skills.Index().Sum(skill => man.Training[skill.Index] * ratings.Weights(man.Position)[skill.Index])); // his training comes on top
            return Row("player", ("ID", i + 1), ("Active", 1), ("idPlayer", man.Id), ("Overral", offered), ("Price", price), ("PriceType", forGems ? 2 : 1), ("Time", i < ends.Length ? ends[i] : ""));
        });

        string file = Path.Combine(content, "web/config/market.xml");
        string list = $"<PackageList>\n{string.Concat(offers.Select(row => $"    {row.ToString(SaveOptions.DisableFormatting)}\n"))}  </PackageList>";
        File.WriteAllText(file, Regex.Replace(File.ReadAllText(file), "<PackageList>.*</PackageList>", list, RegexOptions.Singleline));
    }

    /// <summary>The best footballer of each position in some clubs, the very best first.</summary>
    IEnumerable<Footballer> Best(Func<Club, bool> where)
    {
        var clubs = rules.Clubs.Where(where).Select(club => club.Id).ToHashSet();
        return footballers.Where(man => clubs.Contains(man.Club)).OrderByDescending(man => man.Level).DistinctBy(man => man.Position);
    }

    static XElement Row(string name, params (string Name, object Value)[] cells) => new(name, cells.Select(cell => new XElement(cell.Name, cell.Value)));

    static IEnumerable<XAttribute> Attributes(params (string Name, string Value)[] cells) => cells.Select(cell => new XAttribute(cell.Name, cell.Value));

    /// <summary>Writes rows into nested elements such as GameDataConfig/ClubList.</summary>
    void Write(string path, string place, IEnumerable<XElement> rows)
    {
        string[] lists = place.Split('/');
        string[] lines = [.. lists.Select(list => $"<{list}>"), .. rows.Select(row => "  " + row.ToString(SaveOptions.DisableFormatting)), .. lists.Reverse().Select(list => $"</{list}>")];
        Save(path, $"<?xml version=\"1.0\" encoding=\"utf-8\"?>\n<!-- {Written} -->\n{string.Join('\n', lines)}\n");
    }

    void Save(string path, string text)
    {
        string file = Path.Combine(content, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
