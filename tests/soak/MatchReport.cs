using System.Text.Json.Serialization;

namespace Touchline.Soak;

/// <summary>The figures of one match. Pairs are home, away.</summary>
sealed class MatchReport
{
    public int Seed { get; set; }
    public string Home { get; set; } = "";
    public string Away { get; set; } = "";
    public int[] Goals { get; set; } = new int[2];
    public int[] Shots { get; set; } = new int[2];
    public int[] OnTarget { get; set; } = new int[2];
    public int[] Passes { get; set; } = new int[2];
    public int[] Completed { get; set; } = new int[2];
    public int[] Possession { get; set; } = new int[2];
    public int[] Tackles { get; set; } = new int[2];
    public int[] Saves { get; set; } = new int[2];
    public int Fouls { get; set; }
    public int Offsides { get; set; }
    public Restarts Restarts { get; set; } = new();

    /// <summary>Seconds of play in a row without play, celebrations and breaks apart.</summary>
    public double LongestStall { get; set; }

    /// <summary>Seconds of play in a row that a footballer was down or didn't think.</summary>
    public double LongestSleep { get; set; }

    /// <summary>How many men stand within 5 m of the ball on average.</summary>
    public double Crowd { get; set; }

    /// <summary>Seconds of play per second of computing.</summary>
    public double Speed { get; set; }
    public double Seconds { get; set; }
    public double PeakMb { get; set; }
    public double GarbagePerFrame { get; set; } // bytes
    public string? Fault { get; set; }

    [JsonIgnore] public int AllPasses => Passes[0] + Passes[1];

    public override string ToString() =>
        $"seed {Seed,4}  {Home} {Goals[0]}:{Goals[1]} {Away}   shots {Pair(Shots)}  on goal {Pair(OnTarget)}  passes {Pair(Passes)}  completed {Pair(Completed)}" +
        $"  possession {Pair(Possession)}  tackles {Pair(Tackles)}  saves {Pair(Saves)}  fouls {Fouls}  {Restarts}  offsides {Offsides}" +
        $"  crowd {Crowd:0.0}  stall {LongestStall:0.0} s  sleep {LongestSleep:0.0} s  speed {Speed:0} ({Seconds:0.0} s)  garbage {GarbagePerFrame:0} B  peak {PeakMb:0} MB{(Fault == null ? "" : $"\n  FAULT: {Fault}")}";

    static string Pair(int[] values) => $"{values[0]}-{values[1]}";
}

/// <summary>How often play was restarted, by kind.</summary>
sealed class Restarts
{
    public int ThrowIn { get; set; }
    public int Corner { get; set; }
    public int GoalKick { get; set; }
    public int FreeKick { get; set; }
    public int Penalty { get; set; }
    public int KickOff { get; set; }

    public override string ToString() => $"throw-ins {ThrowIn}  corners {Corner}  goal kicks {GoalKick}  free kicks {FreeKick}  penalties {Penalty}  kick-offs {KickOff}";
}
