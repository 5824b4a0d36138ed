/*
 * Checks the ball and the rules around it on a test pitch: taking and losing it, goals and outs,
 * passes, throw-ins and effects it carries. Pitch sets up ball, match and players; most tests
 * place the ball or a man, step the scene, and read the match state or the events collected by
 * Heard. State changes and their events can lie seconds apart, so the length and order of the
 * steps belong to what is tested.
 */
using System.Numerics;

namespace Touchline.Tests;

public sealed class BallTests
{
    readonly Pitch _pitch = new();

    Ball Ball => _pitch.Ball;
    MatchManager Match => _pitch.Match;

    [Theory]
    [InlineData(90, Positions.ST, true)]
    [InlineData(270, Positions.ST, false)] // it hits his back
    [InlineData(90, Positions.GK, true)]
    [InlineData(270, Positions.GK, false)]
    public void A_rolling_ball_is_taken_from_the_front(float facing, Positions position, bool isTaken)
    {
        using var saves = new Heard<KeeperSavesTheBallEvent>();
        using var parries = new Heard<KeeperHitTheBallButCouldNotControlEvent>();
        var man = _pitch.Add(Match.GameTeam1, new(50, 0, 38), position, facing);
        // The ball comes from higher x. Facing 90 looks towards it, facing 270 away from it; a
        // keeper who faces it saves, and one who does not counts as parrying.
        _pitch.PutBall(new(53, 0.11f, 38), new(-6, 0, 0));
        _pitch.Scene.Step(1);

        Assert.Equal(isTaken ? man : null, Ball.HolderPlayer);
        Assert.Equal(position == Positions.GK && isTaken ? 1 : 0, saves.Count);
        Assert.Equal(position == Positions.GK && !isTaken ? 1 : 0, parries.Count);
    }

    [Fact]
    public void Who_lets_it_go_can_not_take_it_again_at_once()
    {
        var man = _pitch.Add(Match.GameTeam1, new(50, 0, 38));
        Ball.Hold(man);
        Ball.Release(1);
        Assert.Equal(man.GuidID, Ball.LastHolder!.GuidID);
        _pitch.PutBall(new(52, 0.11f, 38), new(-8, 0, 0));
        _pitch.Scene.Step(0.8f);
        Assert.Null(Ball.HolderPlayer);
        Assert.True(Ball.Place.Position.X < 49, "it didn't pass him");

        // 0.8 s after letting go he still cannot take it; these 0.4 s bring it to 1.2 s, and then
        // the same roll is taken.
        _pitch.Scene.Step(0.4f);
        _pitch.PutBall(new(52, 0.11f, 38), new(-8, 0, 0));
        _pitch.Scene.Step(0.8f);
        Assert.Same(man, Ball.HolderPlayer);
    }

    [Theory]
    [InlineData(-1, 20, 1, 0, eMatchFoul.Conner)] // team 1 over its own line
    [InlineData(-1, 60, 2, 1, eMatchFoul.GoalKick)]
    [InlineData(118, 20, 1, 2, eMatchFoul.GoalKick)]
    [InlineData(118, 60, 2, 3, eMatchFoul.Conner)]
    public void Over_a_goal_line_is_told_once(float x, float z, int lastSide, int part, eMatchFoul restart)
    {
        using var outs = new Heard<OutEvent>();
        Ball.LastTouchedPlayer = _pitch.Add(lastSide == 1 ? Match.GameTeam1 : Match.GameTeam2, new(50, 0, 38));
        _pitch.PutBall(new(x, 0.11f, z));
        _pitch.Scene.Step(0.6f);
        Assert.Equal((MatchStatus.NotPlaying, restart), (Match.MatchFlags, Match.MatchFoul));
        // The attacking side follows from the line alone, team 2 at the low end and team 1 at the
        // high end. The last touch only decides between corner and goal kick.
        Assert.Equal(part < 2 ? Match.GameTeam2 : Match.GameTeam1, Match.teamAttack);

        _pitch.Scene.Step(3);
        Assert.Equal([new(part)], outs);
    }

    [Fact]
    public void A_goal_beats_an_out_of_the_same_moment()
    {
        using var outs = new Heard<OutEvent>();
        using var goals = new Heard<GoalEvent>();
        _pitch.PutBall(new(-1, 0.11f, 30));
        // The out is still untold when the goal falls 0.2 s later, and the goal has to drop it, so
        // no OutEvent follows.
        _pitch.Scene.Step(0.2f);
        _pitch.PutBall(new(-1, 0.5f, 38));
        _pitch.Scene.Step(0.1f);
        Assert.Equal([new(true)], goals);
        _pitch.Scene.Step(3);
        Assert.Empty(outs);
        Assert.NotEqual(MatchStatus.NotPlaying, Match.MatchFlags);
    }

    [Theory]
    [InlineData(-0.5f, -0.4f)]
    [InlineData(76.5f, 76.4f)]
    public void Over_a_side_line_is_a_throw_in_there(float z, float reported)
    {
        using var throws = new Heard<ThrowInEvent>();
        _pitch.PutBall(new(40, 0.11f, z));
        _pitch.Scene.Step(0.04f);
        Assert.Equal((MatchStatus.NotPlaying, eMatchFoul.Throwin), (Match.MatchFlags, Match.MatchFoul));
        _pitch.Scene.Step(2.1f);
        // Play stops at once but the event follows later, and the spot it names lies 0.1 nearer
        // the pitch than the ball.
        Assert.Equal(reported, Assert.Single(throws).Position.Z, 0.01f);
    }

    [Fact]
    public void A_lofted_kick_comes_down_at_its_target()
    {
        var velocity = Ball.calcBallisticVelocityVector(default, new(20, 0, 0), 45);
        // At 45° the range is v² / g, so v is the root of 20 g.
        Assert.Equal(MathF.Sqrt(20 * Physics.Gravity.Length()), velocity.Length(), 0.001f);

        Ball.getRigidbody.Damping = 0;
        _pitch.PutBall(new(30, 0.11f, 20));
        Ball.getRigidbody.AddVelocity(velocity);
        // Time up and down again is 2 · vy / g. Damping was set to 0 because it would shorten the
        // flight.
        _pitch.Scene.Step(velocity.Y * 2 / Physics.Gravity.Length());
        Assert.Equal(50, Ball.Place.Position.X, 0.6f);
    }

    [Fact]
    public void A_pass_leaves_the_foot_at_the_contact_frame_and_starts_play()
    {
        using var passes = new Heard<PlayerPassEvent>();
        Match.MatchFlags = MatchStatus.WaitingForKickOff;
        var man = _pitch.Add(Match.GameTeam1, new(50, 0, 38));
        Ball.Hold(man);
        _pitch.Scene.Step(1);

        man.Pass(new(65, 0, 38), 1);
        _pitch.Scene.Step(0.2f);
        // 0.2 s after the order the kick animation is chosen but the ball is still his; by 0.5 s
        // it has left.
        Assert.Same(man, Ball.HolderPlayer);
        Assert.Equal(PlayerAnimatorVariable.Pass_R, man.latestHitAnim);

        _pitch.Scene.Step(0.3f);
        Assert.Null(Ball.HolderPlayer);
        Assert.True(Ball.Velocity.X > 5, $"the ball moves with {Ball.Velocity}");
        Assert.Equal(BallHitAnimationEvent.None, man.ballHitAnimationEvent);
        _pitch.Scene.Step(0.6f);
        Assert.Equal(MatchStatus.Playing, Match.MatchFlags);
    }

    [Fact]
    public void A_throw_in_reaches_15_metres()
    {
        var man = _pitch.Add(Match.GameTeam1, new(50, 0, 0));
        Ball.Hold(man);
        man.IsThrowHolder = true;
        man.ballHitAnimationEvent = BallHitAnimationEvent.Pass;
        man.targetBallHitVector = new(50, 0, 40);
        man.targetBallHitSpeed = 1;
        Vector3 target = default;
        // Read at the moment of the hit: the target 40 away along z is cut to 15.
        Ball.OnBallHit += _ => target = man.targetBallHitVector;
        man.BallHitEvent(false);
        Assert.Equal(new Vector3(50, 0, 15), target);
    }

    [Theory]
    [InlineData(eBUff.Strugge, true, 1)]
    [InlineData(eBUff.Strugge, false, 0)]
    [InlineData(eBUff.BoostSpeed, true, 0)]
    public void A_stumble_effect_on_the_ball_knocks_over_opponents_of_the_kicker(eBUff buff, bool isOpponent, int stumbles)
    {
        using var disbalanced = new Heard<PlayerDisbalancedEvent>();
        Ball.PlayerHitBall = _pitch.Add(Match.GameTeam1, new(50, 0, 38));
        var hit = _pitch.Add(isOpponent ? Match.GameTeam2 : Match.GameTeam1, new(60, 0, 38));
        var rider = new SceneObject("Rider");
        // The effect sits on a child, so BallEffect has to look below its own object for the buff.
        new SceneObject("Effect", rider).Add<PoolObjectDeactive>().buff = buff;

        rider.Add<BallEffect>().Meet(hit);
        Assert.Equal(stumbles, disbalanced.Count);
    }
}
