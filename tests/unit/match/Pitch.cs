using System.Numerics;
using Touchline.Roles;

namespace Touchline.Tests;

/// <summary>A pitch with ball, goals and zones, and only the footballers that a test puts on it. Nobody thinks unless the test lets him.</summary>
sealed class Pitch
{
    public readonly TestScene Scene;
    public readonly MatchManager Match;
    public readonly Ball Ball;

    public Pitch(TestScene? scene = null)
    {
        Scene = scene ?? new();
        Content.Resource<Template>("match/StadiumPoints")!.Copy();
        Match = Content.Resource<Template>("match/MatchObjects")!.Copy().Get<MatchManager>()!;
        Ball = Match.ball;
        Match.isReplay = true; // the sides' own frames stay away
        foreach (var side in (GameTeam[])[Match.GameTeam1, Match.GameTeam2])
            side.Team = new() { Team = new() { TeamName = "Side", TeamLogo = null!, HomeKit = null!, AwayKit = null! }, AILevel = AILevel.WorldClass };
        Match.MatchFlags = MatchStatus.Playing;
        Scene.Step();
    }

    /// <summary>An average man who faces along x.</summary>
    public PlayerBase Add(GameTeam side, Vector3 at, Positions position = Positions.ST, float facing = 90)
    {
        var record = new MatchPlayer(9, new() { Name = "Man", playerData = new() { GuidID = Guid.NewGuid().ToString() } }, position);
        PlayerBase player = position == Positions.GK ? new GK(side, record, null) : new ST(side, record, null);
        side.GamePlayers = [.. side.GamePlayers, player];
        player.PlayerController.SetInstantPosition(at);
        player.PlayerController.SetInstantRotation(Geometry.FromEuler(0, facing, 0));
        player.PlayerController.IsPhysicsEnabled = true;
        player.toGoalXDirection = side == Match.GameTeam1 ? 1 : -1;
        player.TargetGoalNet = (side == Match.GameTeam1 ? Match.goalNet2 : Match.goalNet1).Position;
        Scene.Step();
        return player;
    }

    public void PutBall(Vector3 at, Vector3 velocity = default)
    {
        Ball.Place.Position = at;
        Ball.getRigidbody.Velocity = velocity;
    }
}

/// <summary>Notes the events of one class while it lives.</summary>
sealed class Heard<T> : List<T>, IDisposable where T : IBaseEvent
{
    public Heard() => EventManager.Subscribe<T>(Add);
    public void Dispose() => EventManager.UnSubscribe<T>(Add);
}
