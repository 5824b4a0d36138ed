using System.Text.Json;
using System.Xml.Linq;

namespace FootballWorld;

/// <summary>Countries, clubs, footballers and their faces.</summary>
public sealed partial class Checks
{
    const int StartingClub = 2, PlayersClub = 9999, PlayersFootballers = 5000000;

    HashSet<int> _countries = [], _clubs = [], _footballers = [];
    HashSet<string> _faces = [];
    List<XElement> _leagueClubs = [];

    void CheckCountries()
    {
        var rows = Rows("Configs/GamesData.xml", "GameDataConfig/CountryList/Country");
        _countries = [.. rows.Select(row => Number(row, "ID"))];
        Counted(_countries); // trophies go by them
        Must(_countries.Contains(Rules.FirstLeague), $"new players join country {Rules.FirstLeague}");
        foreach (var row in rows)
        {
            Within(row, "Active", 0, 1);
            foreach (string name in new[] { "Name", "CountryCode", "Region" }) Filled(row, name);
        }
    }

    void CheckClubs()
    {
        var rows = Rows("Configs/ClubsData.xml", "GameDataConfig/ClubList/Club");
        _clubs = [.. rows.Select(row => Number(row, "ID"))];
        _leagueClubs = [.. rows.Where(row => Number(row, "CountryID") != 0)];
        Once(rows.Select(row => (object)Number(row, "ID")), "club");
        Once(_leagueClubs.Select(row => (object)Filled(row, "AssetID")), "team file");
        Must(!_clubs.Contains(PlayersClub), $"{PlayersClub} is the player's own club");
        foreach (var row in rows)
        {
            Filled(row, "Name");
            Text(row, "League");
            Within(row, "Active", 0, 1);
            Within(row, "Formation", 0, Formations.Count - 1);
        }

        foreach (var league in _leagueClubs.GroupBy(row => Number(row, "CountryID")))
        {
            Must(_countries.Contains(league.Key), $"there is no country {league.Key}");
            Must(league.Count() % 2 == 0, $"country {league.Key} needs an even number of clubs, or one never plays");
        }

        var start = _leagueClubs.LastOrDefault(row => Number(row, "CountryID") == Rules.FirstLeague);
        Must(start != null && Number(start, "ID") == StartingClub, $"club {StartingClub} must be the last of country {Rules.FirstLeague}: it makes room for the player, who starts with its footballers");
        Must(start != null && Number(start, "Formation") == 0, $"club {StartingClub} must play 4-4-2, because the player's first eleven does");
        Must(rows.Count > 10 && Number(rows[10], "CountryID") != Rules.FirstLeague, $"the eleventh club lends its footballers to the endless mode and must not play in country {Rules.FirstLeague}");
        foreach (var row in _leagueClubs) CheckTeam(Text(row, "AssetID"), Text(row, "Name"), Number(row, "Formation"), Text(row, "Icon"));
    }

    void CheckTeam(string code, string name, int formation, string icon)
    {
        Must(icon.Contains("kickvault/logo/") && File.Exists(Path.Combine(content, "Logos", Path.GetFileName(icon))), $"{name} has no logo {icon}");
        var team = XDocument.Parse(Read($"Database/{code}.xml")).Root!;
        Must((string?)team.Attribute("TeamName") == name, $"is called otherwise than {name}");
        Must((string?)team.Attribute("Formation") == Formations.Word(formation), "plays another formation than the club table says");
        foreach (string part in new[] { "TeamLogo", "HomeKit", "AwayKit" }) Must(team.Element(part) != null, $"has no {part}");
        foreach (var cut in team.Elements().Attributes("Cut")) Must(File.Exists(Path.Combine(content, $"kits/{cut.Value}.png")), $"there is no kit {cut.Value}");
        _file = "Configs/ClubsData.xml";
    }

    void CheckFaces()
    {
        var faces = JsonDocument.Parse(Read("Configs/CharacterCustomizer.json")).RootElement.GetProperty("SavedCharacters").EnumerateArray().ToList();
        _faces = [.. faces.Select(face => face.GetProperty("CharacterName").GetString()!)];
        int numbered = _faces.Count(name => name.StartsWith("Face"));
        for (int i = 1; i <= numbered; i++) Must(_faces.Contains($"Face{i}"), $"Face{i} is missing, and the editor starts over at a gap");
        for (int i = 1; i <= 3; i++) Must(_faces.Contains($"maledefault{i}"), $"new coaches need maledefault{i}");
        Must(_faces.Contains("Face3"), "referees wear Face3");
        string[] lists = ["Blendshapes", "HairNames", "ApparelNames", "ApparelMaterials", "FloatProperties", "TextureProperties", "ColorProperties"];
        foreach (var face in faces) Must(lists.All(list => face.TryGetProperty(list, out _)), $"{face.GetProperty("CharacterName")} lacks a list");
    }

    void CheckFootballers()
    {
        var skins = Rows("Configs/skin.xml", "ArrayOfSkinPlayer/SkinPlayer");
        foreach (var row in skins) Within(row, "SkinColor", 0, 5);
        var skinned = skins.Select(row => Number(row, "id")).ToHashSet();

        var rows = Rows("Configs/PlayersData.xml", "GameDataConfig/PlayersList/Player");
        _footballers = [.. rows.Select(row => Number(row, "ID"))];
        Once(rows.Select(row => (object)Number(row, "ID")), "footballer");
        Once(rows.Select(row => (object)Text(row, "Name")), "the name");
        foreach (var row in rows) CheckFootballer(row, skinned);

        foreach (string position in Enumerable.Range(0, Formations.Count).SelectMany(Formations.Places).Distinct())
            Must(rows.Count(row => Text(row, "FavoritePosition") == position) >= 12, $"there are too few at {position} to draw from");
        foreach (var club in _leagueClubs) CheckEleven(club, [.. rows.Where(row => Text(row, "ClubID") == Text(club, "ID"))]);
    }

    void CheckFootballer(XElement row, HashSet<int> skinned)
    {
        Within(row, "ID", 1, PlayersFootballers - 1);
        Must(Filled(row, "Name").Length <= 12 && !Text(row, "Name").Contains(' '), $"{Label(row)}: a shirt has room for one short name");
        Must(_faces.Contains(Text(row, "FaceID")), $"{Label(row)} has no face {Text(row, "FaceID")}");
        Must(_clubs.Contains(Number(row, "ClubID")), $"{Label(row)} plays for no club");
        Must(Number(row, "SkinColor") == 1 && skinned.Contains(Number(row, "ID")), $"{Label(row)} must have SkinColor 1 and a row in the skin table");
        Filled(row, "Country");
        Text(row, "Icon");
        Within(row, "Active", 0, 1);
        Within(row, "BootColor", 0, 6);
        Within(row, "SockAccessoryColor", 0, 3);
        Within(row, "height", 150, 210);
        Within(row, "weight", 45, 100);
        Within(row, "statsPercent", 50, 130);
        foreach (string skill in Ratings.Skills) Within(row, skill, 0, 100);
        Within(row, "Fitness", 0, 90);
    }

    /// <summary>Everybody who is registered with a league club starts for it.</summary>
    void CheckEleven(XElement club, List<XElement> eleven)
    {
        string name = Text(club, "Name");
        Must(eleven.Count == 11, $"{name} has {eleven.Count} footballers instead of 11");
        Must(eleven.Select(row => Number(row, "IndexTeam")).SequenceEqual(Enumerable.Range(1, eleven.Count)), $"{name}: IndexTeam must count from 1 to 11");
        Must(eleven.Select(row => Text(row, "FavoritePosition")).SequenceEqual(Formations.Places(Number(club, "Formation"))), $"{name} doesn't stand in the order of its formation");
    }
}
