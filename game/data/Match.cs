namespace Touchline;

/// <summary>What a match is played for.</summary>
public enum eCupType { League, C1, C2, SuperCup, Ranking, Challenge, Friendly, Endless, Tournament, PvpHomeAway, PvpRealtime }

/// <summary>What a level score leads to.</summary>
public enum ematchType { normal, extraTime }

/// <summary>A fixture, or the match being played. Names and order of the fields are the save's.</summary>
public sealed class Match
{
    public int id;
    public int Team1; // club ids, home first
    public int Team2;
    public ematchType MatchType;
    public eCupType CupType;
    public int ScoreTeam1;
    public int ScoreTeam2;
    public bool isHomeRound; // first leg of a league season
    public DateTime Time;

    // One entry for each goal
    public List<int> Scorers = []; // playerID
    public List<string> guidID_scores = [];
    public List<int> TimeScore = [];

    public List<PlayerData> Team1Players = [];
    public List<PlayerData> Team2Players = [];
    [System.Text.Json.Serialization.JsonIgnore] public TeamEntry? team1, team2; // only while the match is played
    public bool finished;
    public bool isRecord; // the match is a replay
    public int ControlType;
}

/// <summary>One league season.</summary>
public sealed class Cup
{
    public int NumRounds;
    public int CurrentRound; // the next one, from 1
    public List<int> InCup = [];
    public Dictionary<int, List<Match>> Fixtures = [];
}

/// <summary>A round of fixtures.</summary>
public sealed class Turn
{
    public DateTime Date;
    public List<Match> Fixture = [];

    public int NumFixtures => Fixture.Count;
}

/// <summary>A row of a league table.</summary>
public sealed class ClubRank
{
    public int Pos;
    public int ClubID;
    public int Score;
    public int Win;
    public int Lose;
    public int Draw;
    public int matchs;
}

/// <summary>A row of a top-scorer table.</summary>
public sealed class PlayerScocerInfo
{
    public int Pos;
    public int PlayerID;
    public int ClubID;
    public int Score; // goals
    public string? GuidID;
    public Match? match;
}

/// <summary>A result that another user reads in his inbox.</summary>
public sealed class MatchResult
{
    public string? userID;
    public string? username;
    public string? team;
    public int teamLogo;
    public int scoreUser;
    public int scoreOpp;
    public string? matchType;
    public string? country;
    public int avatar;
    public string? avatarURL;
    public string? linkMatch;
}

/// <summary>An entry of the match history.</summary>
public sealed class MatchRecord
{
    public ClubData? HomeTeam, AwayTeam;
    public int HomeScore, AwayScore;
    public eCupType CupType;
    public byte[]? ReplayStorage;
}
