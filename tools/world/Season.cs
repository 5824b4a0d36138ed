namespace FootballWorld;

/// <summary>Plays league seasons with the game's quick simulation and prints what the leagues are like.</summary>
public sealed class Season(Rules rules, Ratings ratings, List<Footballer> footballers)
{
    const int Seasons = 400;

    sealed class Entry(Club club, Footballer[] eleven)
    {
        public readonly Club Club = club;
        public readonly Footballer[] Eleven = eleven;
        public int Rating, Points, TotalPoints, TotalRating, Titles, Up, Down;
    }

    public void Print()
    {
        foreach (var league in rules.Clubs.GroupBy(club => club.League))
        {
            var table = league.Select(club => new Entry(club, [.. footballers.Where(man => man.Club == club.Id).OrderBy(man => man.Place)])).ToList();
            var random = new Random(league.Key.Country);
            for (int i = 0; i < Seasons; i++) Play(table, random);

            Console.WriteLine($"\n{league.Key.Name,-22}level season points  champion first 5 last 3   speed finish  best footballer");
            foreach (var entry in table.OrderByDescending(entry => entry.TotalPoints)) Print(entry);
        }
    }

    void Print(Entry entry)
    {
        static string Share(int times) => $"{100 * times / Seasons}%";
        var best = entry.Eleven.MaxBy(man => man.Level)!;
        Console.WriteLine($"{entry.Club.Name,-22}{entry.Eleven.Average(man => man.Level),5:0}{(double)entry.TotalRating / Seasons,7:0.0}{(double)entry.TotalPoints / Seasons,7:0}"
            + $"{Share(entry.Titles),10}{Share(entry.Up),8}{Share(entry.Down),7}{Attack(entry, "topSpeed"),8:0}{Attack(entry, "shooting"),7:0}  {best.Name} {best.Position} {best.Level}");
    }

    double Attack(Entry entry, string skill) => entry.Eleven.Where(man => man.Position is "ST" or "LW" or "RW" or "AMF").Average(man => Skills(man)[Array.IndexOf(Ratings.Skills, skill)]);

    int[] Skills(Footballer man) => Squads.Add(ratings.FromTable(man.Position, man.Percent), man.Training);

    void Play(List<Entry> table, Random random)
    {
        foreach (var entry in table)
        {
            entry.Rating = (int)Math.Round(entry.Eleven.Average(man => ratings.Overall(man.Position, Squads.Add(Ratings.ForSeason(man.Position, random), man.Training))));
            entry.TotalRating += entry.Rating;
            entry.Points = 0;
        }

        foreach (var home in table)
            foreach (var away in table.Where(away => away != home)) Play(home, away, random);

        var order = table.OrderByDescending(entry => entry.Points).ThenBy(_ => random.Next()).ToList();
        foreach (var entry in table) entry.TotalPoints += entry.Points;
        order[0].Titles++;
        foreach (var entry in order.Take(5)) entry.Up++;
        foreach (var entry in order.TakeLast(3)) entry.Down++;
    }

    /// <summary>Ten chances each, moved by the difference in rating. One in five is a goal.</summary>
    static void Play(Entry home, Entry away, Random random)
    {
        int Goals(int chances) => Enumerable.Range(0, Math.Max(0, chances)).Count(_ => random.Next(15) < 3);
        int ours = Goals(10 + home.Rating - away.Rating), theirs = Goals(10 + away.Rating - home.Rating);
        home.Points += ours > theirs ? 3 : ours == theirs ? 1 : 0;
        away.Points += theirs > ours ? 3 : ours == theirs ? 1 : 0;
    }
}
