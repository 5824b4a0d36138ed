/*
 * Condenses the reports of many matches into one set of figures and prints them. Of does all the
 * computing, and ToString lays the result out in four lines. Most figures are means per match with
 * both teams added together, but the shares are taken over all matches at once and two figures are
 * the worst of any match.
 */
namespace Touchline.Soak;

/// <summary>What a match looks like on average, and whether that is football.</summary>
sealed class Averages
{
    public double Goals { get; set; }
    public double Shots { get; set; }
    public double OnTarget { get; set; }
    public double Passes { get; set; }
    /// <summary>
    /// Weighted by passes, not averaged over matches: 50 of 100 in one match and 270 of 300 in
    /// another make 80 %, where the mean of the two shares would be 70.
    /// </summary>
    public double PassCompletion { get; set; } // percent
    public double HomePossession { get; set; }
    public double Tackles { get; set; }
    public double Fouls { get; set; }
    public double Saves { get; set; }
    /// <summary>
    /// Derived from the goals, not from Saves: 30 shots on goal and 9 goals make 70 %. A shot that
    /// something other than the keeper stopped therefore counts here too.
    /// </summary>
    public double SaveShare { get; set; } // percent of the shots on goal
    public double ThrowIns { get; set; }
    public double Corners { get; set; }
    public double GoalKicks { get; set; }
    public double FreeKicks { get; set; }
    public double Penalties { get; set; }
    public double Offsides { get; set; }
    public double Crowd { get; set; }
    /// <summary>
    /// The longest of any match, since a mean would hide a single match that got stuck.
    /// </summary>
    public double LongestStall { get; set; }
    public double Speed { get; set; }
    public double Seconds { get; set; }
    public double GarbagePerFrame { get; set; }
    /// <summary>
    /// The highest of any match, rounded to whole megabytes.
    /// </summary>
    public double PeakMb { get; set; }
    public int HomeWins { get; set; }
    public int Draws { get; set; }
    public int AwayWins { get; set; }

    /// <summary>
    /// An empty list gives zeros throughout. Each report given counts as a match, so one whose
    /// figures were never filled in lowers the means and is counted as a draw.
    /// </summary>
    public static Averages Of(List<MatchReport> reports)
    {
        // Average throws on an empty list, hence the check before it.
        double Mean(Func<MatchReport, double> value) => reports.Count == 0 ? 0 : Math.Round(reports.Average(value), 2);
        // Totals as double, so that the divisions below keep their fractions; both are checked for
        // zero there.
        double shotsOnGoal = reports.Sum(r => r.OnTarget.Sum()), goals = reports.Sum(r => r.Goals.Sum()), passes = reports.Sum(r => r.AllPasses);
        return new()
        {
            Goals = Mean(r => r.Goals.Sum()),
            Shots = Mean(r => r.Shots.Sum()),
            OnTarget = Mean(r => r.OnTarget.Sum()),
            Passes = Mean(r => r.AllPasses),
            PassCompletion = passes == 0 ? 0 : Math.Round(100 * reports.Sum(r => r.Completed.Sum()) / passes, 1),
            HomePossession = Mean(r => r.Possession[0]),
            Tackles = Mean(r => r.Tackles.Sum()),
            Fouls = Mean(r => r.Fouls),
            Saves = Mean(r => r.Saves.Sum()),
            SaveShare = shotsOnGoal == 0 ? 0 : Math.Round(100 * (1 - goals / shotsOnGoal), 1),
            ThrowIns = Mean(r => r.Restarts.ThrowIn),
            Corners = Mean(r => r.Restarts.Corner),
            GoalKicks = Mean(r => r.Restarts.GoalKick),
            FreeKicks = Mean(r => r.Restarts.FreeKick),
            Penalties = Mean(r => r.Restarts.Penalty),
            Offsides = Mean(r => r.Offsides),
            Crowd = Mean(r => r.Crowd),
            LongestStall = reports.Count == 0 ? 0 : Math.Round(reports.Max(r => r.LongestStall), 1),
            Speed = Mean(r => r.Speed),
            Seconds = Mean(r => r.Seconds),
            GarbagePerFrame = Mean(r => r.GarbagePerFrame),
            PeakMb = reports.Count == 0 ? 0 : Math.Round(reports.Max(r => r.PeakMb)),
            HomeWins = reports.Count(r => r.Goals[0] > r.Goals[1]),
            Draws = reports.Count(r => r.Goals[0] == r.Goals[1]),
            AwayWins = reports.Count(r => r.Goals[0] < r.Goals[1])
        };
    }

    /// <summary>
    /// The results read as home wins, draws and away wins: 5-3-2 means that the home side won five
    /// and lost two.
    /// </summary>
    public override string ToString() => $"""
        average: goals {Goals}  shots {Shots}  on goal {OnTarget}  passes {Passes}  completed {PassCompletion} %  home possession {HomePossession} %  tackles {Tackles}
                 saves {Saves} ({SaveShare} % of shots on goal)  fouls {Fouls}  throw-ins {ThrowIns}  corners {Corners}  goal kicks {GoalKicks}  free kicks {FreeKicks}  penalties {Penalties}
                 offsides {Offsides}  crowd {Crowd}  results {HomeWins}-{Draws}-{AwayWins}
                 longest stall {LongestStall} s  speed {Speed} ({Seconds} s a match)  garbage {GarbagePerFrame} B a frame  peak {PeakMb} MB
        """;
}
