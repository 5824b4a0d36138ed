/*
 * Tests the small tools of the match: ring buffer, marker list, curve, line crossing, ball flight,
 * times in words and the pick of a bot's player. The tests stand alone and need no pitch. The
 * flight tests work as a round trip: one helper computes a kick, PredictBallPositioTime then flies
 * it, and the ball has to meet the target.
 */
using System.Numerics;

namespace Touchline.Tests;

public sealed class HelperTests
{
    [Fact]
    public void A_full_ring_drops_the_oldest()
    {
        var ring = new CircularBuffer<int>(5);
        for (int i = 1; i <= 6; i++) ring.Add(i);
        Assert.Equal([2, 3, 4, 5, 6], ring);

        // Removal starts at the oldest and stops at the first value that doesn't match: 2 and 3
        // go, 4 stays, and so do 5 and 6 behind it although they match.
        ring.RemoveOld(value => value != 4);
        Assert.Equal((3, 4, 2), (ring.Count, ring[0], ring.FindLastIndex(value => value < 9)));
        ring.FastClear();
        ring.Add(9);
        Assert.Equal([9], ring);
        // The index is checked against the count of 1, not against the five places of the ring.
        Assert.Throws<IndexOutOfRangeException>(() => ring[1]);
    }

    [Fact]
    public void Markers_are_the_last_ones_added()
    {
        var markers = new LimitedCollection<string>(3);
        foreach (string name in (string[])["a", "b", "c", "d"]) markers.Add(name);
        markers.Remove("x");
        markers.Remove("d");
        // Newest first. "a" fell out when "d" came, removing the unknown "x" changed nothing, and
        // the place of "d" is skipped.
        Assert.Equal(["c", "b"], markers.Members);
        markers.Clear();
        Assert.False(markers.IsAny);
        // Unfilled places of an enum can't be told from its default value, so they count as
        // members without a single Add.
        Assert.Equal(2, new LimitedCollection<Formations>(2).Members.Count());
    }

    [Theory]
    [InlineData(-3, 0)]
    [InlineData(2.5f, 0.25)] // a keyed curve has 0.156 here
    [InlineData(10, 1)] // the first of two points at one time
    [InlineData(12, 4)]
    public void Straight_curves_hold_their_ends(float time, float value) =>
        Assert.Equal(value, new Curve(new(10, 1), new(0, 0), new(10, 4)).Evaluate(time), 4);

    [Fact]
    public void Lines_cross_at_their_ends_but_never_when_parallel()
    {
        var line = new LineSegment2f(new(0, 2, 0), new(4, 0, 0));
        Assert.True(line.TryIntersect(new(new(4, 9, -1), new(4, 9, 1)), out var point, out float t, out float u));
        // Only x and z decide the crossing. The height 2 is that of the first line's start, though
        // the crossing lies at its end (t = 1) and halfway along the other (u = 0.5).
        Assert.Equal((new Vector3(4, 2, 0), 1, 0.5f), (point, t, u));
        Assert.False(line.TryIntersect(line, out _, out t, out _));
        Assert.True(float.IsNaN(t));
    }

    [Theory]
    [InlineData(11, 5, 20)] // level
    [InlineData(14, 8, 16)] // a higher target
    [InlineData(3, 0, 60)] // out of reach: as far as it goes, but never no number
    public void A_kick_meets_its_target(float speed, float height, float distance)
    {
        var target = new Vector3(distance, height / 10, 0);
        var kick = Helper.CalculateKickVelocity(Vector3.Zero, target, speed + 10, 9.81f);
        Assert.Equal(speed + 10, kick.Length(), 2);
        // Distance over sideways speed is the time of flight. The last row is left out: a speed of
        // 13 carries at most 13 x 13 / 9.81, about 17.2, far short of 60.
        if (distance < 60) Assert.Equal(target.Y, Helper.PredictBallPositioTime(default, kick, distance / kick.X).Y, 2);

        // There can be more than one way to hit at a given speed, a flat one and a high one, and
        // each must arrive.
        foreach (var way in Helper.HitTargetBySpeed(default, target, new(0, -9.81f, 0), speed + 10))
            if (distance < 60) Assert.Equal(target.Y, Helper.PredictBallPositioTime(default, way, distance / way.X).Y, 2);
    }

    [Fact]
    public void A_lob_lands_where_it_should()
    {
        var start = new Vector3(3, 0.5f, 4);
        var target = new Vector3(20, 2, 9);
        foreach (var kick in (Vector3[])[Helper.HitTargetAtTime(start, target, new(0, -9.81f, 0), 1.5f), Helper.HitTargetByAngle(start, target, new(0, -9.81f, 0), 50)])
        {
            float time = (target.X - start.X) / kick.X;
            Assert.True(Vector3.Distance(target, Helper.PredictBallPositioTime(start, kick, time)) < 0.01f);
        }
        // At one degree the straight line rises only about 0.31 over the 17.7 to the target, which
        // lies 1.5 higher. No speed can do it, and the zero vector says so.
        Assert.Equal(Vector3.Zero, Helper.HitTargetByAngle(start, target, new(0, -9.81f, 0), 1));
    }

    [Fact]
    public void Dribblers_push_ahead_of_themselves()
    {
        var push = Helper.UpdateDribbleBallTime(null!, Vector3.Zero, Vector3.UnitZ, new(0, 0, 10), Vector3.Zero, out var velocity);
        Assert.Equal((3.091f, 9.273f), (MathF.Round(velocity.Z, 3), MathF.Round(push.Z, 3)));
    }

    [Theory]
    [InlineData(59.5, "59 seconds ago")]
    [InlineData(1, "one second ago")]
    [InlineData(100, "a minute ago")]
    [InlineData(40 * 60, "40 minutes ago")]
    [InlineData(50 * 60, "an hour ago")]
    [InlineData(30 * 3600, "yesterday")]
    [InlineData(70 * 86400, "2 months ago")]
    [InlineData(800 * 86400, "2 years ago")]
    public void Times_in_words(double secondsAgo, string words)
    {
        Loop.Reset();
        // The text keeps milliseconds, so 59.5 seconds stay under a minute and are cut to 59, not
        // rounded up.
        Assert.Equal(words, Helper.TimeAgo(Clock.UtcNow.AddSeconds(-secondsAgo).ToString("yyyy-MM-dd HH:mm:ss.fff")));
    }

    [Fact]
    public void Bot_players_end_even_when_all_are_taken()
    {
        List<PlayerData> all = [new() { playerID = 1, FavoritePosition = Positions.ST }, new() { playerID = 2, FavoritePosition = Positions.ST }];
        // The first list holds those already taken, so only the second striker is left. With both
        // taken, one is used again rather than searching on, and a position nobody has gives null.
        Assert.Same(all[1], Helper.RandomPlayer([all[0]], all, Positions.ST));
        Assert.Contains(Helper.RandomPlayer(all, all, Positions.ST), all);
        Assert.Null(Helper.RandomPlayer([], all, Positions.GK));
    }
}
