namespace Touchline;

/// <summary>Builds everything a match needs around the match manager, and tears it down again.</summary>
public sealed class MatchEngineLoader : SceneObjectSingleton<MatchEngineLoader>
{
    public bool isLoading, isLoaded;

    public static Task CreateMatch(MatchCreateRequest matchData) => throw new NotImplementedException();
    public Task StartMatchEngine(UpcomingMatchEvent matchEvent, bool homeKit, bool awayKit) => throw new NotImplementedException();
    public Task StartMatchEngineRecord(TeamEntry home, TeamEntry away, bool homeKit, bool awayKit) => throw new NotImplementedException();
    public Task UnloadMatch() => throw new NotImplementedException();
    public Task UnloadMatchView() => throw new NotImplementedException();
}
