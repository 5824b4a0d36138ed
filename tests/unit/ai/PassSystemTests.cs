/*
 * Puts handfuls of Man objects on the pitch and checks whom SmartPassSystem picks, how hard and
 * high the ball goes, and when it offers a one-two, a ball into the box or a keeper's dive. Tests
 * of ordinary passes go through Situation, since FindBestReceiver, CalculateSmartPassForce and
 * TryTriggerWallPass read the sides from the system; the scoring helpers get both sides as
 * arguments and are called without Setup. Several cases sit in pairs just inside and just outside
 * a limit.
 */
using System.Numerics;
using static Touchline.Positions;

namespace Touchline.Tests;

/// <summary>Passes on a 117 x 76 pitch; our side attacks the goal at x = 117.</summary>
public class PassSystemTests
{
    static readonly Vector3 OwnGoal = new(0, 0, 38), Goal = new(117, 0, 38);

    static SmartPassSystem Situation(Vector3 ball, Man[] us, params Man[] them)
    {
        var system = new SmartPassSystem();
        system.Setup(us, them, Goal, OwnGoal);
        system.Ball = ball;
        return system;
    }

    [Fact]
    public void Free_striker_before_goal_gets_the_ball()
    {
        var passer = new Man(CM, 90, 38);
        var striker = new Man(ST_L, 102, 36);
        // The others are placed worse: one is behind the passer, one 32 m out on the wing, one
        // square. No opponent is within 13 m of the striker.
        Man[] us = [passer, new(CB, 78, 38), new(RW, 92, 70), striker, new(CM_L, 91, 26)];
        var system = Situation(passer.Position, us, new Man(CB, 104, 50), new Man(GK, 115, 38), new Man(RB, 80, 20));

        Assert.Same(striker, system.FindBestReceiver(passer));
    }

    [Theory]
    [InlineData(7, true)]
    [InlineData(6.9f, false)] // too near, unless nobody else is there
    public void Shortest_pass_is_seven_metres(float distance, bool isChosen)
    {
        var passer = new Man(CM, 50, 38);
        var near = new Man(CM_L, 50 + distance, 38);
        // A man who is too near is still taken when he is the only one, so the case of 6.9 m needs
        // this second man, 32 m off, to show the refusal.
        var far = new Man(DMF, 50, 70); // square and across the whole pitch
        var system = Situation(passer.Position, [passer, near, far]);

        Assert.Same(isChosen ? near : far, system.FindBestReceiver(passer));
    }

    [Theory]
    [InlineData(90, 82, false)] // 172 together: he sees that the receiver is offside
    [InlineData(90, 81, true)]
    public void Only_skilled_passers_respect_offside(int passing, int longBall, bool isChosen)
    {
        var passer = new Man(CM, 80, 38) { PassingSkill = passing, LongBallSkill = longBall };
        var offside = new Man(ST, 92, 38) { IsOffside = true };
        // At 8 m he is just beyond the shortest pass, so he can be chosen once the offside man is
        // ruled out.
        var behind = new Man(DMF, 72, 38);
        var system = Situation(passer.Position, [passer, offside, behind]);

        Assert.Same(isChosen ? offside : behind, system.FindBestReceiver(passer));
    }

    [Fact]
    public void Imposed_receiver_goes_before_everybody()
    {
        var passer = new Man(CM, 50, 38);
        var imposed = new Man(GK, 30, 38) { IsOffside = true };
        var system = Situation(passer.Position, [passer, new(ST, 62, 38), imposed]);
        system.manualTargetReceiver = imposed;

        Assert.Same(imposed, system.FindBestReceiver(passer));
    }

    /// <summary>
    /// The height is the top of the flight, checked through the upward speed sqrt(2 * 9.81 * h):
    /// 0.65 m needs 3.57 m/s.
    /// </summary>
    [Theory]
    [InlineData(5, true, 7.12f, 0.2375f)] // short passes stay on the ground, whoever stands in the way
    [InlineData(20, true, 10.6f, 3)] // over him
    [InlineData(20, false, 15.61f, 0.65f)]
    [InlineData(35, false, 19.41f, 1.8f)] // long ones are always lifted
    public void Pass_speed_and_height(float distance, bool hasOpponentInLane, float along, float height)
    {
        var passer = new Man(CM, 40, 38) { PassingSkill = 199, LongBallSkill = 199 };
        var receiver = new Man(CM, 40 + distance, 38);
        Man[] them = hasOpponentInLane ? [new(CB, 40 + distance / 2, 38.5f)] : [];
        var system = Situation(passer.Position, [passer, receiver], them);

        var ball = system.CalculateSmartPassForce(passer.Position, receiver.Position, passer, receiver);

        Assert.Equal(along, ball.X, 0.02f);
        Assert.Equal(MathF.Sqrt(2 * 9.81f * height), ball.Y, 0.01f);
        Assert.Equal(0, ball.Z);
    }

    [Theory]
    [InlineData(10.1f, 8, 5, true)]
    [InlineData(9.9f, 8, 5, false)] // too near to goal
    [InlineData(30, 12.1f, 5, false)] // wall player too far away
    [InlineData(30, 3.9f, 5, false)]
    [InlineData(30, 8, 9, false)] // nobody to get past
    public void One_two_needs_a_free_man_close_ahead(float toGoal, float toWallPlayer, float toDefender, bool isPlayed)
    {
        var passer = new Man(AMF, 117 - toGoal, 38);
        // The initializer replaces the place given to the constructor: the wall player is
        // diagonally ahead, for 8 m that is 5.66 m forward and 5.66 m sideways.
        var wall = new Man(ST, 117 - toGoal, 38 + toWallPlayer) { Position = passer.Position + Vector3.Normalize(new(1, 0, 1)) * toWallPlayer };
        var system = Situation(passer.Position, [passer, wall], [new(CB, 117 - toGoal + toDefender, 36)]);

        Assert.Equal(isPlayed, system.TryTriggerWallPass(passer, out var pass));
        if (isPlayed) Assert.Equal(passer.Position.X + 8, pass!.RunPoint!.Value.X, 0.01f);
    }

    [Fact]
    public void Winger_at_the_goal_line_finds_the_striker_in_the_box()
    {
        var winger = new Man(RW, 112, 72);
        var striker = new Man(ST, 108, 40);
        var midfielder = new Man(CM, 106, 34);
        var system = new SmartPassSystem();

        var pass = system.GetBestPassToScore(winger, [winger, midfielder, striker], [new Man(CB, 104, 50)], Goal, OwnGoal);

        Assert.Same(striker, pass!.Receiver);
        Assert.Equal(2.5f, Vector3.Distance(pass.TargetPosition, striker.Position), 0.01f); // into his way to goal
        // No opponent is on the pitch here, yet a winger 22 m from the goal line instead of 5 gets
        // no pass.
        Assert.Null(system.GetBestPassToScore(new Man(RW, 95, 72), [winger, striker], [], Goal, OwnGoal));
    }

    [Fact]
    public void Shooter_at_a_narrow_angle_sees_the_man_in_the_middle()
    {
        var shooter = new Man(LW, 113, 48);
        var better = new Man(ST, 109, 39);
        var system = new SmartPassSystem();
        IFootballer? Find(params Man[] them) => system.FindBetterShootingTeammateAdvanced(shooter, [shooter, better], them, new(117, 0, 35), new(117, 0, 41), 12, 8, 3, 1.5f);

        Assert.Same(better, Find());
        Assert.Null(Find(new Man(CB, 113, 38.5f))); // somebody stands in his way
    }

    /// <summary>
    /// At 0.44 m he stays in the middle and height decides between catching and jumping; at 0.45 m
    /// he already dives. Sideways, 0.6 m is low, 0.7 m middle and 1.5 m high. Negative is his left.
    /// </summary>
    [Theory]
    [InlineData(0.44f, 1.2f, GKSaveDirection.JumpVertical)]
    [InlineData(0.44f, 1, GKSaveDirection.CatchLow)]
    [InlineData(0.45f, 0.6f, GKSaveDirection.DiveRightLow)]
    [InlineData(-2, 0.7f, GKSaveDirection.DiveLeftMiddle)]
    [InlineData(-2, 1.5f, GKSaveDirection.DiveLeftHigh)]
    public void Keeper_dives_where_the_ball_comes(float toHisRight, float height, GKSaveDirection expected) =>
        Assert.Equal(expected, SmartPassSystem.SaveDirection(toHisRight, height));
}
