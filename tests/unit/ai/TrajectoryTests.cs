/*
 * Checks ball flights by following them: each velocity a method returns is fed to
 * Helper.PredictBallPositioTime, which must bring the ball to the target. The other tests cover
 * kicks that cannot clear the wall, where the answer is a zero vector, and the rating and avoiding
 * of opponents near a man's way.
 */
using System.Numerics;
using Turf;
using Xunit;
using static Touchline.Positions;

namespace Touchline.Tests;

/// <summary>Kicks come down where they were sent, and estimates of danger count who stands where.</summary>
public class TrajectoryTests
{
    static readonly Vector3 Ball = new(80, 0.11f, 30), Target = new(117, 1.5f, 36);

    /// <summary>
    /// Within this class the name System means this object, not the namespace. Setup is not called
    /// on it; the methods used here are given kicks and opponents as arguments.
    /// </summary>
    static readonly SmartPassSystem System = new();

    public static TheoryData<string, Vector3> Kicks => new()
    {
        { "lob", System.CalculateLobVelocity(Ball, Target, 4, 9.81f) },
        { "straight", System.CalculateDirectKickVelocity(Ball, Target, 22, 9.81f) },
        { "over a wall", System.CalculateVelocityWall(Ball, Target, 9.15f, 1.8f, 5, 1) },
        { "flattest over a wall", FreeKickBehaviour.CalculateVelocity1(Ball, Target, 1.8f, 9.15f, 1) }
    };

    [Theory]
    [MemberData(nameof(Kicks))]
    public void Kick_comes_down_at_its_target(string kind, Vector3 velocity)
    {
        // The time is taken from X alone, 37 m over the forward speed, so height and Z at that
        // moment are what the test really checks.
        float time = (Target.X - Ball.X) / velocity.X;
        Assert.True(Vector3.Distance(Target, Helper.PredictBallPositioTime(Ball, velocity, time)) < 0.05f, kind);
    }

    [Fact]
    public void Kick_that_would_hit_the_wall_is_none()
    {
        // Each call changes one number of its twin in Kicks: 2 for 5 here, 9 for 1.8 in the next.
        Assert.Equal(Vector3.Zero, System.CalculateVelocityWall(Ball, Target, 9.15f, 1.8f, 2, 1));
        Assert.Equal(Vector3.Zero, FreeKickBehaviour.CalculateVelocity1(Ball, Target, 9, 9.15f, 1));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1 / 3f)]
    [InlineData(4, 1)] // three are as bad as it gets
    public void Danger_grows_with_men_on_the_line(int men, float danger)
    {
        var opponents = Enumerable.Range(1, men).Select(i => new Man(CB, 50 + i, 38)).ToArray();
        Assert.Equal(danger, System.EstimateDanger(new(50, 0, 38), opponents, Vector3.UnitX, 6), 0.001f);
    }

    [Fact]
    public void Runner_turns_away_from_the_crowded_side()
    {
        Vector3 from = new(50, 0, 38), goal = new(117, 0, 38);
        var way = System.CalculateBestAvoidDirection_PredictOpponentMovement(from, goal, [new Man(CB, 50, 41), new Man(CB, 50.5f, 42)]);
        Assert.True(way.Z < -0.1f && way.X > 0.8f, $"{way}");
    }
}
