using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Where the free ball will be in the next seconds: it flies, bounces and rolls out. Worked out once a frame.</summary>
public static class BallPath
{
    const int Steps = 32;
    const float Step = 0.125f; // s
    const float StartLoss = 0.4f; // s that a man loses on getting under way
    const float Reach = 0.4f, ReachHeight = 1, KeeperReachHeight = 2; // m
    const float Bounce = 0.55f, KeptOnBounce = 0.85f, LowestBounce = 1; // m/s

    static readonly Vector3[] places = new Vector3[Steps + 1];
    static long frame = -1;

    /// <summary>The first place where he can meet the ball; where it ends up when he can't.</summary>
    public static Vector3 MeetingPoint(PlayerBase man) => Meeting(man, out _);

    public static Vector3 Meeting(PlayerBase man, out float seconds)
    {
        Update();
        var from = man.Position;
        float speed = man.MatchPlayer.GetTopSpeed * MathF.Max(1, man.speedMoveBoost);
        float height = man.IsGK ? KeeperReachHeight : ReachHeight;
        for (int i = 0; i <= Steps; i++)
        {
            seconds = i * Step;
            if (places[i].Y <= height && Helper.DistanceXZ(places[i], from) <= Reach + speed * MathF.Max(0, seconds - StartLoss)) return places[i].Flat();
        }
        seconds = Steps * Step;
        return places[Steps].Flat();
    }

    static void Update()
    {
        if (frame == Clock.Frame && Clock.Frame > 0) return;
        frame = Clock.Frame;

        var ball = Ball.Current;
        var body = ball.getRigidbody;
        float drag = ball.Collider.Material?.Drag ?? 0, ground = ball.Collider.Radius;
        Vector3 place = ball.Place.Position, velocity = ball.Velocity;
        places[0] = place;
        for (int i = 1; i <= Steps; i++)
        {
            velocity *= 1 - body.Damping * Step;
            bool isRolling = place.Y <= ground + 0.02f && MathF.Abs(velocity.Y) < LowestBounce;
            if (isRolling)
            {
                velocity.Y = 0;
                float speed = velocity.Length();
                velocity *= speed > drag * Step ? 1 - drag * Step / speed : 0;
            }
            else velocity += Physics.Gravity * Step;
            place += velocity * Step;
            if (place.Y < ground)
            {
                place.Y = ground;
                velocity = new(velocity.X * KeptOnBounce, MathF.Abs(velocity.Y) * Bounce, velocity.Z * KeptOnBounce);
            }
            places[i] = place;
        }
    }
}
