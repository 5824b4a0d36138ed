using Turf;

namespace Touchline;

/// <summary>A small card that now and then tells something about the match: a figure for each side, or its best man.</summary>
public sealed class LiveStatistics : Panel
{
    public enum StatisticsType
    {
        PlayerToWatch, TeamPossession, TeamAttempts, TeamPassing, TeamRunDistance, PlayerBestRunDistance, PlayerBestDribblingDistance,
        PlayerAttemps, PlayerPassing, PlayerRating, PlayerBallWinning, TeamBallWinning, TeamBallLosing
    }

    /// <summary>One side of the card.</summary>
    public sealed class Team
    {
        public SceneObject faceHolder = null!; // only for footballers
        public PlayerFace generalFace = new();
        public Label stats = null!;
    }

    public sealed class PlayerFace
    {
        public SceneObject[] playerHolders = [];
        public Label playerName = null!;
        public SquadPosition squadPosition = null!;
        public Plate overallText = null!;
    }

    public sealed class StatisticsOption : IDroppable
    {
        public StatisticsType SType;
        public int PickRate;

        public int Rate => PickRate;
    }

    const float timeOffsetBetweenStatisticsAsSeconds = 12, statisticsLifeTime = 5.5f;
    const int rollChancePercentage = 20, NoFace = -1, MostDraws = 100;

    public Team[] sides = new Team[2]; // home, away
    public StatisticsOption[] options = [];
    public SceneObject[] regularStatistics = [];
    public Label infoText = null!;
    public SceneObject faces = null!; // holds both faces

    readonly LimitedCollection<StatisticsType> showedStatistics = new(5); // filled with the first type from the start
    Dropper<StatisticsOption>? _dropper;
    float nextCheck; // game time
    bool isBusy = true; // until the first card has gone

    protected override void Enabled()
    {
        base.Enabled();
        EventManager.Subscribe<FirstWhistleEvent>(FirstWhistle);
        EventManager.Subscribe<FinalWhistleEvent>(FinalWhistle);
    }

    protected override void Disabled()
    {
        base.Disabled();
        EventManager.UnSubscribe<FirstWhistleEvent>(FirstWhistle);
        EventManager.UnSubscribe<FinalWhistleEvent>(FinalWhistle);
    }

    void FirstWhistle(FirstWhistleEvent whistle)
    {
        try
        {
            OpenStatistics(StatisticsType.PlayerToWatch);
            Appear();
        }
        catch (Exception e) { Log.Error($"[LiveStatistics] Could not run: {e}"); }
    }

    void FinalWhistle(FinalWhistleEvent whistle) => Disappear();

    protected override void OnAppearing()
    {
        base.OnAppearing();
        isBusy = true;
    }

    protected override void OnAppeared()
    {
        base.OnAppeared();
        Later.Call(statisticsLifeTime, Disappear, this);
    }

    protected override void OnDisappeared()
    {
        base.OnDisappeared();
        isBusy = false;
        nextCheck = Clock.GameTime + timeOffsetBetweenStatisticsAsSeconds;
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (isBusy || Clock.GameTime < nextCheck || !MatchManager.Current.IsPresent()) return;
        if (CheckStatistics()) Appear();
    }

    /// <summary>Rolls each frame of open play. What was shown lately doesn't come again.</summary>
    public bool CheckStatistics()
    {
        if (!MatchManager.Current.MatchFlags.HasFlag(MatchStatus.Playing) || Chance.Int(0, 100) > rollChancePercentage) return false;
        if (Draw() is not { } drawn) return false;
        showedStatistics.Add(drawn.SType);
        return OpenStatistics(drawn.SType);
    }

    StatisticsOption? Draw()
    {
        _dropper ??= new(options);
        for (int i = 0; i < MostDraws; i++)
            if (_dropper.Select() is { } option && !showedStatistics.Slots.Contains(option.SType)) return option;
        return null; // everything there is was shown lately
    }

    /// <summary>Fills the card; false when there is nothing to tell yet.</summary>
    public bool OpenStatistics(StatisticsType sType)
    {
        foreach (var part in regularStatistics) part.IsOn = true;
        var match = MatchManager.Current;
        if (MatchManager.Statistics is not { } counted) return false;
        var (home, away) = (Ids(match.GameTeam1), Ids(match.GameTeam2));
        switch (sType)
        {
            case StatisticsType.PlayerToWatch:
                var (one, other) = (BestOverall(match.GameTeam1), BestOverall(match.GameTeam2));
                Log.Debug($"[PlayerToWatch] HomeTeam : {one.id}");
                Log.Debug($"[PlayerToWatch] AwayTeam : {other.id}");
                return EnableStatistics("Player to Watch", $"{one.height} cm", $"{other.height} cm", one.id, other.id);
            case StatisticsType.TeamPossession: return Teams("Possession", side => $"%{counted.possesioning.TeamPositioning[side]}");
            case StatisticsType.TeamAttempts:
                return Both(counted.shooting.Attempts) && Teams("Attempts", side => $"{counted.shooting.Attempts[side]} / {counted.shooting.AttemptsOnTarget[side]}");
            case StatisticsType.TeamPassing:
                return Both(counted.passing.Passes) && Teams("Passes", side => $"{counted.passing.SuccesfulPasses[side]}/{counted.passing.Passes[side]}");
            case StatisticsType.TeamRunDistance: return Teams("Dribbling", side => MatchStatistics.LocalizedDistance(counted.runningDistance.TeamDistances[side]));
            case StatisticsType.PlayerBestRunDistance: return Longest("Distance", counted.runningDistance.PlayerDistances, 100);
            case StatisticsType.PlayerBestDribblingDistance: return Longest("Best Dribblers", counted.dribbling.PlayerDribbling, 10);
            case StatisticsType.PlayerAttemps: return Busiest("Player Attemps", counted.shooting.PlayerAttempt, counted.shooting.PlayerAttemptOnTarget, mostGoodFirst: true);
            case StatisticsType.PlayerPassing: return Busiest("Best Passers", counted.passing.PlayerPassing, counted.passing.PlayerSuccesfulPasses, mostGoodFirst: false);
            case StatisticsType.PlayerRating:
                var (first, second) = (home.MaxBy(counted.PlayerRating), away.MaxBy(counted.PlayerRating));
                return EnableStatistics("Rating", $"{counted.PlayerRating(first)}", $"{counted.PlayerRating(second)}", first, second);
            case StatisticsType.PlayerBallWinning:
                var (won, wonAway) = (Best(counted.ballWinning.PlayerBallWinning, home), Best(counted.ballWinning.PlayerBallWinning, away));
                return won.Value >= 1 && wonAway.Value >= 1 && EnableStatistics("Best Ball Winners", $"{won.Value}", $"{wonAway.Value}", won.Key, wonAway.Key);
            case StatisticsType.TeamBallWinning: return Any(counted.ballWinning.Winnings) && Teams("Ball Winning", side => $"{counted.ballWinning.Winnings[side]}");
            case StatisticsType.TeamBallLosing: return Any(counted.ballLosing.Losing) && Teams("Ball Loss", side => $"{counted.ballLosing.Losing[side]}");
            default: return false;
        }

        bool Teams(string title, Func<int, string> value) => EnableStatistics(title, value(0), value(1), NoFace, NoFace);

        bool Longest(string title, Dictionary<int, float> distances, float least)
        {
            var (best, bestAway) = (Best(distances, home), Best(distances, away));
            return best.Value >= least && bestAway.Value >= least
                && EnableStatistics(title, MatchStatistics.LocalizedDistance(best.Value), MatchStatistics.LocalizedDistance(bestAway.Value), best.Key, bestAway.Key);
        }

        bool Busiest(string title, Dictionary<int, int> all, Dictionary<int, int> good, bool mostGoodFirst)
        {
            int best = Pick(home), bestAway = Pick(away);
            return Of(all, best) >= 1 && Of(all, bestAway) >= 1
                && EnableStatistics(title, $"{Of(good, best)}/{Of(all, best)}", $"{Of(good, bestAway)}/{Of(all, bestAway)}", best, bestAway);

            int Pick(int[] ids)
            {
                var byBoth = ids.OrderByDescending(id => Of(all, id) + Of(good, id));
                return (mostGoodFirst ? byBoth.ThenByDescending(id => Of(good, id)) : byBoth.ThenBy(id => Of(all, id))).First();
            }
        }
    }

    static int Of(Dictionary<int, int> counts, int id) => counts.GetValueOrDefault(id);
    static bool Both(int[] counts) => counts[0] >= 1 && counts[1] >= 1;
    static bool Any(int[] counts) => counts[0] >= 1 || counts[1] >= 1;

    static int[] Ids(GameTeam team) => [.. team.GamePlayers.Select(player => player.MatchPlayer.Player.id)];

    static KeyValuePair<int, T> Best<T>(Dictionary<int, T> values, int[] team) where T : struct =>
        values.Where(entry => team.Contains(entry.Key)).OrderByDescending(entry => entry.Value).FirstOrDefault();

    /// <summary>One of the four best.</summary>
    static PlayerEntry BestOverall(GameTeam team) =>
        Chance.Pick([.. team.GamePlayers.Select(player => player.MatchPlayer.Player).OrderByDescending(player => player.Overall).Take(4)]);

    /// <summary>An id of -1 shows no footballer.</summary>
    public bool EnableStatistics(string infoLocale, string homeStats, string awayStats, int homePlayerId, int awayPlayerId)
    {
        Log.Debug($"Enable Statistics {infoLocale}");
        infoText.Text = infoLocale;
        faces.IsOn = homePlayerId != NoFace || awayPlayerId != NoFace;
        Fill(sides[0], homeStats, homePlayerId);
        Fill(sides[1], awayStats, awayPlayerId);
        return true;
    }

    static void Fill(Team side, string value, int playerId)
    {
        if (playerId != NoFace)
            foreach (var player in MatchManager.AllPlayers)
                if (player.MatchPlayer.Player.id == playerId) SetPlayer(side.generalFace, player.MatchPlayer);
        side.faceHolder.IsOn = playerId != NoFace;
        side.stats.Text = value;
    }

    static void SetPlayer(PlayerFace face, MatchPlayer player)
    {
        face.overallText.ShowRating(player.Player.Overall);
        face.playerName.Literal = $"{player.Number} {player.Player.Name}";
        foreach (var holder in face.playerHolders) holder.IsOn = true;
        face.squadPosition.SetPosition(PositionRules.GetBasePosition(player.Position));
    }
}
