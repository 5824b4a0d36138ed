/*
 * Plays out football situations in the physics world and compares them with figures worked out
 * from mechanics. The constructor resets the shared loop and lays the grass; Fixed, Post, Ball and
 * Man then build what a test needs. Most tests move time on with physics steps alone, through Step
 * or Physics.Step, while the garbage test runs whole frames. Notes sits on balls, men and the
 * detector and records the contacts that the tests look at afterwards.
 */
using System.Numerics;

namespace Touchline.Tests;

public sealed class PhysicsTests
{
    const float Radius = 0.11f;
    static readonly PhysicsMaterial Lively = new() { Bounce = 0.6f };

    public PhysicsTests()
    {
        Loop.Reset();
        // One metre thick with its centre at -0.5, so the surface lies at height 0. Along X it
        // reaches from -50 to 150, which leaves room for long rolls.
        Fixed("Grass", new(50, -0.5f, 0), new(200, 1, 100));
    }

    static SceneObject Fixed(string name, Vector3 at, Vector3 size, PhysicsMaterial? material = null)
    {
        var o = new SceneObject(name);
        o.Place.Position = at;
        o.Add<BoxCollider>(box => (box.Size, box.Material) = (size, material));
        return o;
    }

    static SceneObject Post(Vector3 at, Axis along = Axis.Y, float length = 2.5f)
    {
        var o = new SceneObject("Post");
        o.Place.Position = at;
        o.Add<CapsuleCollider>(post => (post.Radius, post.Height, post.Along) = (0.06f, length, along));
        return o;
    }

    static RigidBody Ball(Vector3 at, Vector3 velocity = default, float bounce = 0.6f)
    {
        var o = new SceneObject("Ball");
        o.Place.Position = at;
        o.Add<SphereCollider>(ball => (ball.Radius, ball.Material) = (Radius, bounce == 0.6f ? Lively : new() { Bounce = bounce }));
        o.Add<Notes>();
        return o.Add<RigidBody>(body => (body.Mass, body.Velocity) = (0.06f, velocity));
    }

    static RigidBody Man(Vector3 at, float mass = 75)
    {
        var o = new SceneObject("Man");
        o.Place.Position = at;
        // Half the height as centre puts the feet at the object's own position, so a man placed at
        // height 0 stands on the grass.
        o.Add<CapsuleCollider>(body => (body.Radius, body.Height, body.Centre) = (0.4f, 1.8f, new(0, 0.9f, 0)));
        o.Add<Notes>();
        // The locks keep him upright and at his height, leaving only movement along the ground.
        return o.Add<RigidBody>(body => (body.Mass, body.Locked) = (mass, Locks.MoveY | Locks.Turn));
    }

    static void Step(float seconds)
    {
        // Rounds to whole steps, so that a quotient just below 5 still gives five steps. A step
        // lasts 0.02 seconds, as the push test below bears out.
        for (int i = 0; i < MathF.Round(seconds / Clock.PhysicsStep); i++) Physics.Step(Clock.PhysicsStep);
    }

    [Fact]
    public void Dropped_ball_bounces_lower_each_time_and_comes_to_rest()
    {
        var ball = Ball(new(0, 3, 0));
        var tops = new List<float>();
        float before = 0, last = 3;
        for (int i = 0; i < 400; i++)
        {
            Physics.Step(Clock.PhysicsStep);
            float height = ball.Position.Y, rise = height - last;
            // The height rose before and no longer does, so the last height was the top of a
            // bounce. Taking off the radius measures from the ball's lowest point.
            if (before > 0 && rise <= 0 && tops.Count < 3) tops.Add(last - Radius);
            (before, last) = (rise, height);
        }

        float drop = 3 - Radius;
        // A bounce keeps 0.6 of the speed and so 0.36 of the height: from a drop of 2.89 the tops
        // are about 1.04, 0.37 and 0.13.
        Assert.Equal(drop * 0.36f, tops[0], 0.08f);
        Assert.Equal(drop * 0.36f * 0.36f, tops[1], 0.05f);
        Assert.Equal(drop * 0.36f * 0.36f * 0.36f, tops[2], 0.04f);
        Assert.Equal(Radius, ball.Position.Y, 0.002f);
        Assert.True(ball.Velocity.Length() < 0.01f);
    }

    [Fact]
    public void Sliding_ball_begins_to_roll_at_five_sevenths_of_its_speed_and_damping_ends_its_way()
    {
        var ball = Ball(new(0, Radius, 0), new(7, 0, 0));
        ball.SpinDamping = 0;
        Step(2);
        // Friction slows a sliding solid sphere until it rolls at 5/7 of its first speed, here 7
        // down to 5. Rolling then ties spin to speed: 5 / 0.11 is about 45, negative around Z for
        // a way along +X.
        Assert.Equal(5, ball.Velocity.X, 0.1f);
        Assert.Equal(-ball.Velocity.X / Radius, ball.Spin.Z, 0.5f);

        float from = ball.Position.X, speed = ball.Velocity.X;
        (ball.Damping, ball.SpinDamping) = (0.5f, 0.5f);
        Step(20);
        // Speed that fades at a rate of 0.5 per second covers speed / 0.5 in all, about 10 metres;
        // after 20 seconds next to nothing of it is left to come.
        Assert.Equal(speed / 0.5f, ball.Position.X - from, 0.3f);
    }

    [Theory]
    [InlineData(0f, -1)] // full on the post: straight back
    [InlineData(0.12f, 0)] // off its side
    [InlineData(0.165f, 1)] // it only grazes it
    [InlineData(0.18f, 2)] // past it
    public void Fast_ball_meets_the_post_where_it_should(float aside, int way)
    {
        // Post and ball touch when their centres are less than 0.06 + 0.11 = 0.17 apart, so 0.165
        // grazes and 0.18 misses. At 45 m/s the ball moves 0.9 metres a step, far more than the
        // post is thick, so looking only at the end of each step would miss it.
        Post(new(10, 1.25f, 0));
        var ball = Ball(new(0, 1, aside), new(45, 0, 0));
        Step(0.3f);
        bool touched = ball.Get<Notes>()!.Touches.Count > 0;

        Assert.Equal(way < 2, touched);
        if (way < 0) Assert.True(ball.Velocity.X < -25);
        if (way == 0) Assert.True(ball.Velocity.Z > 15);
        if (way == 1) Assert.True(ball.Velocity is { X: > 25, Z: > 1 });
    }

    [Fact]
    public void Ball_on_the_bars_underside_goes_down_behind_the_line()
    {
        Post(new(0, 2.5f, 0), Axis.Z, 7.4f);
        // Without the bar the ball would pass about 0.14 below the bar's centre, which is within
        // the 0.17 at which they touch, so it strikes the underside.
        var ball = Ball(new(-2, 1, 0), new(12, 9, 0));
        float lowest = 3;
        for (int i = 0; i < 60; i++)
        {
            Physics.Step(Clock.PhysicsStep);
            // Counts heights only beyond the line at X = 0, so a ball that came down in front of
            // it would leave lowest at 3.
            if (ball.Position.X > 0) lowest = MathF.Min(lowest, ball.Position.Y);
        }
        Assert.Equal("Post", ball.Get<Notes>()!.Touches[0].Other.Object.Name);
        Assert.True(lowest < 0.25f);
        Assert.True(ball.Position.X > 0);
    }

    [Fact]
    public void Ball_at_50_metres_a_second_stays_in_the_corner_of_the_net()
    {
        var net = new PhysicsMaterial();
        Fixed("Back", new(2, 1.25f, 0), new(0.04f, 2.5f, 7.4f), net);
        Fixed("Side", new(1, 1.25f, 3.7f), new(2, 2.5f, 0.04f), net);
        Fixed("Roof", new(1, 2.5f, 0), new(2, 0.04f, 7.4f), net);
        // Aims at the point where the inner faces of back, roof and side meet: each is 0.04 thick,
        // so they lie 0.02 inside 2, 2.5 and 3.7. The ball covers a metre in each step.
        var ball = Ball(new(-3, 1.6f, 1.5f), Vector3.Normalize(new Vector3(1.98f, 2.48f, 3.68f) - new Vector3(-3, 1.6f, 1.5f)) * 50);
        for (int i = 0; i < 100; i++)
        {
            Physics.Step(Clock.PhysicsStep);
            // Checked after each step, because a ball that slipped out and came back would look
            // right at the end.
            Assert.True(ball.Position is { X: < 2, Y: < 2.5f, Z: < 3.7f }, $"through the net at {ball.Position}");
        }
    }

    [Fact]
    public void Ball_squeezed_between_man_and_post_never_enters_the_post()
    {
        Post(new(10, 1.25f, 0));
        // Leaves a gap of one centimetre between ball and post.
        var ball = Ball(new(10 - 0.06f - Radius - 0.01f, Radius, 0));
        var man = Man(new(8, 0, 0));
        for (int i = 0; i < 100; i++)
        {
            // Sets his place directly, 0.06 a step or 3 m/s, so the push goes on whatever stands
            // in the way.
            man.Position += new Vector3(0.06f, 0, 0);
            Physics.Step(Clock.PhysicsStep);
            float apart = (ball.Position - new Vector3(10, 0, 0)).Flat().Length();
            Assert.True(apart > 0.06f + Radius - 0.01f, $"in the post at {ball.Position}");
            // Sorting out the overlap must not shoot the ball away either.
            Assert.True(ball.Velocity.Length() < 20);
        }
    }

    [Fact]
    public void Man_moved_through_a_resting_ball_touches_it_once_and_pushes_it()
    {
        var ball = Ball(new(1, Radius, 0.05f));
        Step(0.1f);
        // Drops what was noted while the ball settled, so that only the man's touch is counted.
        ball.Get<Notes>()!.Touches.Clear();
        var man = Man(new(0, 0, 0));
        man.IsKinematic = true;
        for (int i = 0; i < 10; i++)
        {
            man.Position += new Vector3(0.1f, 0, 0); // 5 m/s
            Physics.Step(Clock.PhysicsStep);
        }
        var touch = Assert.Single(ball.Get<Notes>()!.Touches);
        Assert.Equal("Man", touch.OtherRoot.Name);
        // Bringing 0.06 kg from rest to the man's 5 m/s takes an impulse of 0.3; the bounce adds
        // to that.
        Assert.True(touch.Impulse.X > 0.06f * 5);
        Assert.True(ball.Velocity.X > 4);
        Assert.Single(man.Get<Notes>()!.Touches);
    }

    [Fact]
    public void Ball_that_meets_two_colliders_of_one_man_touches_him_once()
    {
        var man = Man(new(0, 0, 0));
        var ball = Ball(new(0.4f, 1.4f, 0));
        // A child without a body of its own, so it counts as part of the man. The ball at 0.4
        // overlaps both his capsule, radius 0.4, and this box, half width 0.42, in the same step.
        new SceneObject("Shield", man.Object).Add<BoxCollider>(box => (box.Centre, box.Size) = (new(0, 0.9f, 0), new(0.84f)));

        Step(0.02f);

        Assert.Single(ball.Get<Notes>()!.Touches);
    }

    [Fact]
    public void Man_with_a_velocity_of_his_own_pushes_the_ball_as_well()
    {
        var ball = Ball(new(1, Radius, 0));
        Man(new(0, 0, 0)).Velocity = new(5, 0, 0);

        Step(0.2f);

        Assert.True(ball.Velocity.X > 4);
    }

    [Fact]
    public void Men_push_each_other_apart_by_mass_and_stay_on_the_ground()
    {
        RigidBody light = Man(new(10, 0, 0), mass: 60), heavy = Man(new(10.3f, 0, 0), mass: 90);
        Step(1);
        // They start 0.3 apart and need 0.4 + 0.4 = 0.8. The missing 0.5 is shared out against
        // mass, 90 to 60: the light man gives way by 0.3, the heavy one by 0.2.
        Assert.Equal(0.8f, heavy.Position.X - light.Position.X, 0.02f);
        Assert.Equal(1.5f, (10 - light.Position.X) / (heavy.Position.X - 10.3f), 0.05f);
        Assert.Equal(0, light.Position.Y);
    }

    [Fact]
    public void Push_lasts_one_step_and_a_kick_ignores_mass()
    {
        var ball = Ball(new(0, 5, 0));
        ball.UsesGravity = false;
        ball.Push(new(15, 0, 0));
        Step(0.02f);
        // A force of 15 on 0.06 kg for 0.02 seconds gives 5 m/s. The second step adds nothing, so
        // the push doesn't linger.
        Assert.Equal(5, ball.Velocity.X, 0.001f);
        Step(0.02f);
        Assert.Equal(5, ball.Velocity.X, 0.001f);
        ball.AddVelocity(new(0, 0, 3));
        Assert.Equal(new(5, 0, 3), ball.Velocity);
    }

    [Fact]
    public void Kinematic_body_ignores_velocity()
    {
        var ball = Ball(new(0, 5, 0), new(4, 0, 0));
        ball.IsKinematic = true;
        ball.Velocity = new(10, 0, 0);
        Step(0.1f);
        Assert.Equal(new(0, 5, 0), ball.Position);
        ball.IsKinematic = false;
        // Neither the 4 from before nor the 10 set meanwhile comes back when the body is freed.
        Assert.Equal(Vector3.Zero, ball.Velocity);
    }

    [Fact]
    public void Zone_sees_a_kinematic_detector_on_every_step()
    {
        var zone = Fixed("Goal", new(0, 1, 0), new(2, 2, 7));
        zone.Get<BoxCollider>()!.IsZone = true;
        var detector = new SceneObject("Detector");
        detector.Add<SphereCollider>(ball => (ball.Radius, ball.IsZone) = (0.1f, true));
        detector.Add<RigidBody>(body => body.IsKinematic = true);
        var notes = detector.Add<Notes>();

        detector.Place.Position = new(5, 1, 0);
        Step(0.1f);
        Assert.Equal((0, 0), (notes.Entered, notes.Steps));
        detector.Place.Position = new(0, 1, 0);
        Step(0.1f);
        // Five steps in 0.1 seconds: ZoneEntered comes once, and InZone on all five, the step of
        // entering included.
        Assert.Equal((1, 5), (notes.Entered, notes.Steps));
        Assert.Same(zone, notes.Zone!.Value.Other.Object);
    }

    [Fact]
    public void Ignored_pairs_and_switched_off_colliders_do_not_touch()
    {
        var ball = Ball(new(0, 1, 0), new(10, 0, 0));
        var man = Man(new(2, 0, 0));
        ball.UsesGravity = false;
        Physics.Ignore(ball.Get<SphereCollider>()!, man.Get<CapsuleCollider>()!, true);
        Step(0.4f);
        // At 10 m/s for 0.4 seconds the ball gets to 4 only if the man at 2 doesn't stop it.
        Assert.Equal(4, ball.Position.X, 0.01f);

        ball.Position = new(0, 1, 0);
        Physics.Ignore(ball.Get<SphereCollider>()!, man.Get<CapsuleCollider>()!, false);
        man.Get<CapsuleCollider>()!.IsEnabled = false;
        Step(0.4f);
        Assert.Equal(4, ball.Position.X, 0.01f);

        man.Get<CapsuleCollider>()!.IsEnabled = true;
        ball.Position = new(0, 1, 0);
        // With the pair no longer ignored and the collider on again, the same flight must end in
        // front of him, which shows that both switches can be undone.
        Step(0.4f);
        Assert.True(ball.Position.X < 2);
    }

    [Fact]
    public void Queries_see_places_of_this_moment()
    {
        var man = Man(new(0, 0, 0));
        man.Object.Layer = 4;
        // No step runs between this move and the queries, so they have to use the new place by
        // themselves.
        man.Position = new(20, 0, 5);
        var men = LayerMask.Of(4);

        Assert.True(Physics.Ray(new(20, 1, 0), Vector3.UnitZ, out var hit, layers: men));
        // The man's centre is 5 away and his radius 0.4, so the ray meets him at 4.6; a length of
        // 4 falls short.
        Assert.Equal(4.6f, hit.Distance, 0.001f);
        Assert.Same(man.Object, hit.Object);
        Assert.False(Physics.Ray(new(20, 1, 0), Vector3.UnitZ, out _, length: 4, layers: men));
        Assert.False(Physics.Ray(new(20, 1, 0), Vector3.UnitZ, out _, layers: LayerMask.Of("anyLayer")));
        // Starts 0.8 to his side, which is within 0.5 + 0.4 = 0.9, so the sphere brushes him where
        // a ray would pass.
        Assert.True(Physics.SphereCast(new(20.8f, 1, 0), 0.5f, Vector3.UnitZ, 10, men, out _));
        // The sizes are half extents: from 4 the box reaches 4.7, past his front at 4.6, while the
        // next one stops at 4.5.
        Assert.Equal(1, Physics.OverlapBox(new(20, 1, 4), new(0.5f, 0.5f, 0.7f), new Collider[10], men));
        Assert.Equal(0, Physics.OverlapBox(new(20, 1, 4), new(0.5f, 0.5f, 0.5f), new Collider[10], men));
    }

    [Fact]
    public void Frames_with_a_kicking_man_and_a_bouncing_ball_make_no_garbage()
    {
        var ball = Ball(new(0, 1, 0));
        var man = Man(new(3, 0, 0)).Object;
        man.Add<Boot>();
        var animator = man.Add<Animator>(a => a.Controller = Content.Resource<AnimatorController>("animation/footballer"));
        var bones = new Matrix4x4[Human.Bones];
        Play(); // clips are worked out when they first show

        long before = GC.GetAllocatedBytesForCurrentThread();
        Play();

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // Shows that the clips really reached Boot's methods, so the zero above wasn't measured on
        // idle frames.
        Assert.True(man.Get<Boot>()!.Calls >= 10);

        void Play()
        {
            for (int frame = 0; frame < 1000; frame++)
            {
                // Throws the ball up again every 200 frames, so there is bouncing to work out for
                // the whole run; the man starts a new clip every 100, by turns a pass and a turn.
                if (frame % 200 == 0) ball.Velocity = new(0, 5, 0);
                if (frame % 100 == 0) animator.Fire(frame % 200 == 0 ? "Pass_R" : "Back1801");
                Loop.RunFrame(0.02f);
                animator.ReadPose(bones);
            }
        }
    }

    /// <summary>
    /// The test calls neither method itself; the calls have to come from the man's animation as it
    /// plays.
    /// </summary>
    sealed class Boot : Component
    {
        public int Calls;

        public void BallHitEvent() => Calls++;
        public void BallUpdateEvent(string what) => Calls++;
    }

    sealed class Notes : Component
    {
        public readonly List<Contact> Touches = [];
        public int Entered, Steps;
        public ZoneContact? Zone;

        protected override void Touched(Contact contact)
        {
            // The grass is left out because a ball lying on it would add touches that the counts
            // are not about.
            if (contact.Other.Object.Name != "Grass") Touches.Add(contact);
        }

        protected override void ZoneEntered(ZoneContact zone) => Entered++;

        /// <summary>
        /// Keeps the latest contact beside the count, so a test can ask which zone it was.
        /// </summary>
        protected override void InZone(ZoneContact zone) => (Steps, Zone) = (Steps + 1, zone);
    }
}
