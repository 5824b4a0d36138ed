namespace FootballWorld;

public sealed record Nation(string Name, int[] Skins, string[] Heads, int Taller, string[] Names);

public sealed record League(int Country, string Name, string[] Guests);

public sealed record Club(int Id, string Code, string Name, int Level, int Formation, string Style, (string Nation, int Count)[] Home, (string Position, int Level)[] Stars, League League);

public sealed record Style(Dictionary<string, int> Edge, string[] Trains);

public sealed record Build(int Height, string[][] Kinds);

/// <summary>Colours are written as in CSS, without the #. A cut is four letters: sleeves, collar, shorts and socks, from the F(irst) or S(econd) colour.</summary>
public sealed record Look(string First, string Second, string Trim, string Outline, string Field, string Charge, string Letters, string HomeShirt, string HomeCut, string AwayShirt, string AwayCut, string AwayColour)
{
    public string HomeKit => $"{HomeShirt}-{HomeCut}";
    public string AwayKit => $"{AwayShirt}-{AwayCut}";

    public static Look From(string[] words) => new(words[0], words[1], words[2], words[3], words[4], words[5], words[6], words[7], words[8], words[9], words[10], words[11]);
}

public sealed record Face(string Kind, string Hair, string Beard, string HairColour, string EyeColour, (string Shape, float Value)[] Shapes);

/// <summary>The rules folder: what the world is made from. Each file explains itself in its first lines.</summary>
public sealed class Rules
{
    public readonly Dictionary<string, Nation> Nations = [];
    public readonly List<Club> Clubs = [];
    public readonly Dictionary<string, Style> Styles = [];
    public readonly Dictionary<string, Build> Positions = [];
    public readonly Dictionary<string, string[]> NamedSquads = [];
    public readonly Dictionary<string, Look> Looks = [];
    public readonly List<Crest> CatalogueCrests = [];
    public readonly List<Face> Faces = [];

    /// <summary>The country whose league new players join.</summary>
    public const int FirstLeague = 2;

    readonly string _folder;

    public Rules(string folder)
    {
        _folder = folder;
        ReadNations();
        ReadClubs();
        foreach (var row in Rows("styles.txt")) Styles[row[0]] = new Style(Pairs(row[1], 1).Concat(Pairs(row[2], -1)).ToDictionary(), Words(row[3]));
        foreach (var row in Rows("positions.txt")) Positions[row[0]] = new Build(int.Parse(row[1]), [.. row[2].Split(';').Select(kind => Words(kind.Split(':')[1]))]);
        foreach (var row in Rows("squads.txt")) NamedSquads[row[0]] = Words(row[1]);
        foreach (var row in Rows("looks.txt")) Looks[row[0]] = Look.From([.. row[1..].SelectMany(Words)]);
        foreach (var row in Rows("catalogue.txt")) CatalogueCrests.Add(Crest.Parse(Words(row[1]), Words(row[2])));
        foreach (var row in Rows("faces.txt")) Faces.Add(new Face(row[0], row[1], row[2], row[3], row[4], Shapes(Words(row[5]))));
        foreach (var club in Clubs) CheckClub(club);
    }

    public string NationOf(string name) => Nations.Values.FirstOrDefault(nation => nation.Names.Contains(name))?.Name ?? throw new InvalidDataException($"squads.txt: {name} is in no nation");

    void ReadNations()
    {
        string[] header = [];
        foreach (string line in Lines("nations.txt"))
        {
            if (line[0] != ' ')
            {
                header = Cells(line);
                Nations[header[0]] = new Nation(header[0], [.. Words(header[1]).Select(int.Parse)], Words(header[2]), int.Parse(header[3]), []);
                continue;
            }

            var nation = Nations[header[0]];
            Nations[header[0]] = nation with { Names = [.. nation.Names, .. Words(line)] };
        }
    }

    void ReadClubs()
    {
        League? league = null;
        foreach (var row in Rows("clubs.txt"))
        {
            if (row[0] == "league") league = new League(int.Parse(row[1]), row[2], List(row[3]));
            else Clubs.Add(new Club(int.Parse(row[0]), row[1], row[2], int.Parse(row[3]), Formations.Number(row[4]), row[5], [.. Pairs(row[6], 1)], [.. Pairs(row[7], 1)], league!));
        }
    }

    void CheckClub(Club club)
    {
        if (!Styles.ContainsKey(club.Style)) throw new InvalidDataException($"styles.txt: {club.Name} plays {club.Style}, which is no style");
        if (!Looks.ContainsKey(club.Code)) throw new InvalidDataException($"looks.txt: {club.Name} has no crest and kits under {club.Code}");
        if (club.Home.Select(home => home.Nation).Concat(club.League.Guests).FirstOrDefault(nation => !Nations.ContainsKey(nation)) is { } unknown)
            throw new InvalidDataException($"nations.txt: {club.Name} signs footballers from {unknown}, which has no names");
    }

    IEnumerable<string> Lines(string file) => File.ReadLines(Path.Combine(_folder, file)).Where(line => line.Trim() != "" && line[0] != '#');

    IEnumerable<string[]> Rows(string file) => Lines(file).Select(Cells);

    static string[] Cells(string line) => line.Split('|', StringSplitOptions.TrimEntries);

    static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    static string[] List(string text) => text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Reads "Ivory Coast 2, Mali 1": words with a number behind them.</summary>
    static IEnumerable<(string, int)> Pairs(string text, int sign) => List(text).Select(pair => (pair[..pair.LastIndexOf(' ')], sign * int.Parse(pair[pair.LastIndexOf(' ')..])));

    static (string, float)[] Shapes(string[] words) => [.. words.Chunk(2).Select(pair => (pair[0], float.Parse(pair[1])))];
}
