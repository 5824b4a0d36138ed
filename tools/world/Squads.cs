using System.Text;

namespace FootballWorld;

/// <summary>A footballer as the tables hold him. Place 1 to 11 is his place in the line-up, 12 to 18 are reserves.</summary>
public sealed record Footballer(int Id, string Name, string Nation, int Club, string Position, int Place, int Level)
{
    public required int[] Training { get; init; } // points on top of each skill, in the order of Ratings.Skills
    public required int Percent { get; init; }    // what the game makes his skills from
    public required int Height { get; init; }     // cm
    public required int Weight { get; init; }     // kg
    public required int Skin { get; init; }
    public required int Face { get; init; }
    public required int Boots { get; init; }
    public required int Socks { get; init; }

    public bool Starts => Place is >= 1 and <= 11;
}

/// <summary>Fills the clubs with footballers. The same rules always give the same people.</summary>
public sealed class Squads(Rules rules, Ratings ratings)
{
    public const int FreeAgents = 200; // the club of those who have none

    // A season gives every club's footballers equal skills and keeps only their training, so training makes the favourites.
    const float TrainedShare = 0.35f;
    const int Untrained = 68;

    const string EvenReserves = "GK CB RB CM AMF LW ST", OddReserves = "GK CB LB DMF AMF RW ST";

    readonly HashSet<string> _taken = [.. rules.NamedSquads.Values.SelectMany(names => names)];
    readonly Dictionary<string, int> _promised = rules.Clubs.SelectMany(club => club.Home).GroupBy(home => home.Nation).ToDictionary(nation => nation.Key, nation => nation.Sum(home => home.Count));

    public List<Footballer> SignAll() => [.. rules.Clubs.SelectMany(Squad).ToList(), .. Free()];

    /// <summary>Where a footballer is registered: reserves belong to their club's second team, because the game lets everybody of a club start.</summary>
    public static int Registered(int club, int place) => place > 11 ? 100 + club : club;

    IEnumerable<Footballer> Squad(Club club)
    {
        var random = Dice(club.Code);
        string[] positions = [.. Formations.Places(club.Formation), .. (club.Id % 2 == 0 ? EvenReserves : OddReserves).Split(' ')];
        int[] levels = [.. Starters(club, positions[..11], random), .. positions[11..].Select(_ => club.Level - 5 + random.Next(-2, 3))];
        var nations = Passports(club, positions.Length, random);
        var named = rules.NamedSquads.GetValueOrDefault(club.Code, []);

        for (int i = 0; i < positions.Length; i++)
        {
            string? name = i < named.Length ? named[i] : null;
            string nation = name == null ? nations[i] : rules.NationOf(name);
            int id = club.Id * 100 + i + 1;
            yield return Sign(id, name ?? Name(nation, id), nation, Registered(club.Id, i + 1), positions[i], i + 1, levels[i], rules.Styles[club.Style].Trains, random);
        }
    }

    /// <summary>Stars stand out, the style moves the others, and together they are as good as the club.</summary>
    int[] Starters(Club club, string[] positions, Random random)
    {
        var edge = rules.Styles[club.Style].Edge;
        int[] levels = [.. positions.Select(position => club.Level + edge.GetValueOrDefault(position) + random.Next(-2, 3))];
        var others = Enumerable.Range(0, levels.Length).ToList();
        foreach (var (position, level) in club.Stars)
        {
            int star = others.FindIndex(i => positions[i] == position);
            if (star < 0) throw new InvalidDataException($"clubs.txt: {club.Name} has no place for a star at {position}");
            levels[others[star]] = level;
            others.RemoveAt(star);
        }

        for (int i = random.Next(others.Count); levels.Sum() != club.Level * levels.Length; i++)
            levels[others[i % others.Count]] += Math.Sign(club.Level * levels.Length - levels.Sum());
        return levels;
    }

    string[] Passports(Club club, int count, Random random)
    {
        foreach (var (nation, number) in club.Home) _promised[nation] -= number;
        var passports = club.Home.SelectMany(home => Enumerable.Repeat(home.Nation, home.Count)).ToList();
        while (passports.Count < count)
        {
            var guests = club.League.Guests.Where(nation => NamesLeft(nation) > passports.Count(other => other == nation)).ToList();
            passports.Add(guests[random.Next(guests.Count)]);
        }

        string[] shuffled = [.. passports];
        random.Shuffle(shuffled);
        return shuffled;
    }

    IEnumerable<Footballer> Free()
    {
        var random = Dice("free");
        int id = 9000;
        foreach (int level in new[] { 87, 82, 77, 72, 67 })
            foreach (string position in ratings.Positions)
            {
                var open = rules.Nations.Keys.Where(nation => NamesLeft(nation) > 2).ToList();
                string nation = open[random.Next(open.Count)];
                yield return Sign(++id, Name(nation, id), nation, FreeAgents, position, 0, level + random.Next(-2, 3), [], random);
            }
    }

    /// <summary>Names for guests: those that the clubs at home will still need are not free.</summary>
    int NamesLeft(string nation) => rules.Nations[nation].Names.Count(name => !_taken.Contains(name)) - _promised.GetValueOrDefault(nation);

    /// <summary>Draws a free name in a way that new names in a nation's list rename hardly anybody.</summary>
    string Name(string nation, int id)
    {
        string name = rules.Nations[nation].Names.Where(name => !_taken.Contains(name)).MinBy(name => Hash(id + name)) ?? throw new InvalidDataException($"nations.txt: {nation} has no names left");
        _taken.Add(name);
        return name;
    }

    Footballer Sign(int id, string name, string nation, int club, string position, int place, int level, string[] clubTrains, Random random)
    {
        var from = rules.Nations[nation];
        var build = rules.Positions[position];
        float points = MathF.Max(1, (level - Untrained) * TrainedShare);
        int percent = Enumerable.Range(50, 80).MinBy(percent => MathF.Abs(ratings.Exact(position, ratings.FromTable(position, percent)) - level + points));
        int height = Math.Clamp(build.Height + from.Taller + random.Next(-4, 5) + random.Next(-3, 4), 162, 203);
        string head = from.Heads[random.Next(from.Heads.Length)];
        var faces = rules.Faces.Index().Where(face => face.Item.Kind == head).Select(face => face.Index + 1).ToList();
        return new Footballer(id, name, nation, club, position, place, level)
        {
            Training = Train(position, ratings.FromTable(position, percent), points, build.Kinds[random.Next(build.Kinds.Length)], clubTrains),
            Percent = percent,
            Height = height,
            Weight = (int)((21.8f + 2.2f * random.NextSingle()) * height * height / 10000),
            Skin = from.Skins[random.Next(from.Skins.Length)],
            Face = faces[random.Next(faces.Count)],
            Boots = random.Next(7),
            Socks = Math.Max(0, random.Next(-4, 4)),
        };
    }

    /// <summary>Raises the rating by the points given: first what the whole club trains, then mostly what this kind of footballer is good at.</summary>
    int[] Train(string position, int[] skills, float points, string[] strengths, string[] clubTrains)
    {
        const int full = 99, clubTraining = 8;
        var weights = ratings.Weights(position);
        int[] training = [.. Ratings.Skills.Select((skill, i) => clubTrains.Contains(skill) ? Math.Clamp(full - skills[i], 0, clubTraining) : 0)];
        for (int round = 0; round < full; round++)
            for (int i = 0; i < training.Length; i++)
            {
                if (weights.Zip(training, (weight, trained) => weight * trained).Sum() >= points) return training;
                if (skills[i] + training[i] < full && (round % 3 == 0 || strengths.Contains(Ratings.Skills[i]))) training[i]++;
            }

        return training;
    }

    public static int[] Add(int[] skills, int[] training) => [.. skills.Zip(training, (skill, more) => skill + more)];

    static Random Dice(string word) => new((int)(Hash(word) >> 1));

    static uint Hash(string word) => Encoding.UTF8.GetBytes(word).Aggregate(2166136261u, (hash, letter) => (hash ^ letter) * 16777619);
}
