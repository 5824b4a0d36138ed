/*
 * Starts a full match for tests: the constructor seeds chance, opens the data, lets the loader
 * start the engine and steps the scene until the match reports Playing. Scene drives both that
 * awaited start and each later Wait, so time only passes while a test calls one of them. Tests
 * then place the ball with PutBall and wait for what follows.
 */
using System.Numerics;

namespace Touchline.Tests;

/// <summary>A match between two clubs of the tables, created as the game does it, with the ball in play.</summary>
sealed class WholeMatch
{
    public readonly TestScene Scene = new();
    public readonly MatchEngineLoader Loader;
    public readonly MatchManager Match;

    public WholeMatch(bool extraTime = false, eCupType cup = eCupType.Friendly)
    {
        Chance.Seed(7);
        var data = DataManager.Open();
        data.CurrentMatch = new() { CupType = cup, MatchType = extraTime ? ematchType.extraTime : ematchType.normal };
        Loader = new SceneObject("Loader") { SurvivesSceneLoads = true }.Add<MatchEngineLoader>();
        Scene.Await(Loader.StartMatchEngine(new(new(Team(data, 0), Team(data, 1), clone: true)), homeKit: false, awayKit: true));
        Match = MatchManager.Current;
        WaitForPlay();
    }

    public static TeamEntry Team(DataManager data, int index)
    {
        var club = data.ListClubData[index];
        var (team, looks) = (DataManager.CreateSimulation(club, null), DatabaseService.LoadTeam(club));
        (team.HomeKit, team.AwayKit) = (looks.HomeKit, looks.AwayKit);
        return team;
    }

    public Ball Ball => Match.ball;

    public void WaitForPlay(float seconds = 30) => Wait(() => Match.MatchFlags == MatchStatus.Playing, seconds);

    public void Wait(Func<bool> until, float seconds)
    {
        // One step counts as 0.02 s, so 30 seconds allow about 1500 steps. The condition is
        // checked before the first step, and nothing moves if it already holds.
        for (float time = 0; time < seconds && !until(); time += 0.02f) Scene.Step();
        Assert.True(until(), $"not within {seconds} s: {Match.MatchFlags} at minute {Match.minutes:0.0}");
    }

    /// <summary>The ball lies free somewhere, last touched by one side.</summary>
    public void PutBall(Vector3 at, GameTeam lastTouch)
    {
        Ball.Release(0);
        Ball.getRigidbody.Velocity = Ball.getRigidbody.Spin = Vector3.Zero;
        Ball.Place.Position = at;
        // Takes the last player of the side, so its list must not be empty.
        Ball.LastTouchedPlayer = lastTouch.GamePlayers[^1];
    }
}
