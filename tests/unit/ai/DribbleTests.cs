/*
 * Checks how a man with the ball chooses his way, his next touch and its strength. Each test draws
 * up a few Man objects, without a world or a clock, and asks SmartPassSystem or
 * PlayerDecisionSystem directly. Attack runs towards X = 117, which is also where a Man faces
 * unless told otherwise.
 */
using System.Numerics;
using Turf;
using static Touchline.Positions;

namespace Touchline.Tests;

public class DribbleTests
{
    static readonly Vector3 OwnGoal = new(0, 0, 38), Goal = new(117, 0, 38);

    [Fact]
    public void Receiver_with_all_the_room_goes_two_metres_towards_goal()
    {
        var receiver = new Man(ST, 80, 38);
        var system = new SmartPassSystem();
        system.Setup([receiver], [], Goal, OwnGoal);

        Assert.Equal(new Vector3(82, 0, 38), system.PredictTargetPoint(receiver, receiver, ePassType.Short));
    }

    [Fact]
    public void Carrier_goes_round_the_man_in_his_way()
    {
        var carrier = new Man(RW, 80, 38);
        var blocker = new Man(CB, 84, 37.5f); // a little to his right

        var decision = new PlayerDecisionSystem().UpdateDecision(carrier, [carrier], [blocker], Goal, OwnGoal);

        Assert.True(decision.TargetMove.Z > 38.5f, $"he runs to {decision.TargetMove}");
        Assert.True(decision.TargetMove.X > 80);
    }

    [Fact]
    public void Nobody_dribbles_where_he_does_not_look()
    {
        var carrier = new Man(RW, 80, 38) { Facing = -Vector3.UnitX };
        Assert.Equal(Vector3.Zero, new PlayerDecisionSystem().UpdateDecision(carrier, [carrier], [], Goal, OwnGoal).TargetMove);
    }

    /// <summary>
    /// Standing gives 1.6 / 0.7 * 1.25 = 2.857. Speed 2 adds 1.5; at that rate speed 8 would reach
    /// 8.857 but is held at 7.2. A turn of 60 degrees leaves 88 percent of 4.357, which is 3.834.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 2.857f)] // standing: 1.6 m in 0.7 s, a quarter more
    [InlineData(2, 0, 4.357f)]
    [InlineData(8, 0, 7.2f)] // never harder
    [InlineData(2, 60, 3.834f)] // softer round a corner
    public void Push_of_a_turning_dribbler(float speed, float turn, float expected)
    {
        var push = SmartPassSystem.DribblePush(Vector3.UnitX, Vector3.UnitX.Turned(turn), speed, DribbleStyle.Normal, out _);
        Assert.Equal(expected, push.Length(), 0.002f);
    }

    [Fact]
    public void Way_round_opponents_is_the_free_ray_nearest_to_the_target()
    {
        var system = new SmartPassSystem();
        Vector3 from = new(50, 0, 38), to = new(60, 0, 38);

        // Even with nobody about the expected way is 10 degrees off the straight line; a man 3 m
        // ahead moves it out to 50.
        Assert.Equal(10, Geometry.Angle(Vector3.UnitX, system.FindBestDribbleDirection_V2(from, to, [])), 0.01f);
        Assert.Equal(50, Geometry.Angle(Vector3.UnitX, system.FindBestDribbleDirection_V2(from, to, [new Man(CB, 53, 38)])), 0.01f);
    }
}
