/*
 * Measures a match-like scene, first as whole frames with more and more of the skeleton being
 * read, then as the physics step alone. Build fills Men and _ball, and Frame moves the men, keeps
 * the ball going, fires one animation and runs the loop. All measurements go on with the same
 * scene and the same _frame counter, so each starts where the last one stopped. Build adds to Men
 * without emptying it, so Run is for one call in a process.
 */
using System.Numerics;

namespace Touchline.Bench;

/// <summary>25 men who run and kick about a ball, as in a match: animators, clip events, points on the rig and physics.</summary>
static class Figures
{
    static readonly string[] Kicks = ["Pass_R", "Shoot_L", "Skill3", "Tackling", "Header_R"];

    static readonly List<(SceneObject Man, Animator Animator, SceneObject Point)> Men = [];
    /// <summary>
    /// One buffer for all men, so that reading the poses makes no garbage.
    /// </summary>
    static readonly Matrix4x4[] Bones = new Matrix4x4[Human.Bones];
    static RigidBody _ball = null!;
    static int _frame;

    public static void Run()
    {
        Build();
        Row.Measure("25 men, nobody looks at their bones", 0.1, Frame);
        Row.Measure("25 men, every rig point is read", 0.6, () =>
        {
            Frame();
            foreach (var (_, _, point) in Men) _ = point.Place.Position;
        });
        Row.Measure("25 men, all bone matrices are read for drawing", 0.6, () =>
        {
            Frame();
            foreach (var (_, animator, _) in Men) animator.ReadPose(Bones);
        });
        // The switch stays off afterwards, so measurements that need the loop to step the physics
        // must come before this one.
        Physics.StepsItself = false;
        Row.Measure("one physics step", 0.05, () =>
        {
            MoveMen();
            Physics.Step(Clock.PhysicsStep);
        });
        Loop.Reset();
    }

    static void Build()
    {
        Loop.Reset();
        Fixed(new(58, -0.5f, 38), new(160, 1, 120));
        // 40 thin posts: even numbers stand at x = 0, odd ones at x = 117, the two ends of the
        // field.
        for (int i = 0; i < 40; i++) Fixed(new(i % 2 * 117, 1, i), new(0.1f, 2, 0.1f));
        var ball = new SceneObject("Ball");
        ball.Place.Position = new(58, 0.11f, 38);
        ball.Add<SphereCollider>(shape => shape.Radius = 0.11f);
        _ball = ball.Add<RigidBody>(body => body.Mass = 0.06f);

        var controller = Content.Resource<AnimatorController>("animation/footballer");
        for (int i = 0; i < 25; i++)
        {
            var man = new SceneObject($"Man{i}");
            // Spreads the men without chance, so that each run measures the same scene: number 4
            // stands at x = 32 and z = 10 + 52 % 50 = 12.
            man.Place.Position = new(20 + i * 3, 0, 10 + i * 13 % 50);
            man.Add<CapsuleCollider>(body => (body.Radius, body.Height, body.Centre) = (0.4f, 1.8f, new(0, 0.9f, 0)));
            man.Add<RigidBody>(body => (body.Mass, body.Locked) = (75, Locks.MoveY | Locks.Turn));
            man.Add<Foot>();
            var animator = man.Add<Animator>(a => a.Controller = controller);
            // Eight boxes hang on the bones of each man, 200 in all, which the animation carries
            // along.
            foreach (var part in (BodyPart[])[BodyPart.Head, BodyPart.Chest, BodyPart.RightThigh, BodyPart.LeftThigh, BodyPart.RightCalf, BodyPart.LeftCalf, BodyPart.RightFoot, BodyPart.LeftFoot])
                new SceneObject("Limb", animator.Bone(part)).Add<BoxCollider>(limb => limb.Size = new(0.15f, 0.4f, 0.15f));
            Men.Add((man, animator, new SceneObject("Point", animator.Bone(BodyPart.RightHand))));
        }
    }

    static void Fixed(Vector3 at, Vector3 size)
    {
        var o = new SceneObject("Fixed");
        o.Place.Position = at;
        o.Add<BoxCollider>(box => box.Size = size);
    }

    static void Frame()
    {
        MoveMen();
        // A kick every 100 frames, always 15 fast along the ground but in changing directions.
        // Without it the ball would come to rest and cost the physics less.
        if (_frame % 100 == 0) _ball.Velocity = new(MathF.Sin(_frame) * 15, 4, MathF.Cos(_frame) * 15);
        // A ball that has left the field goes back to the middle, as it would otherwise be lost to
        // the scene.
        if (_ball.Position is { X: < 0 or > 117 } or { Z: < 0 or > 76 }) _ball.Position = new(58, 0.11f, 38);
        // One man a frame, and the next kick once all 25 have had their turn: frame 30 gives man 5
        // the kick 30 / 25 = 1, Shoot_L, and frame 55 gives him Skill3.
        Men[_frame % 25].Animator.Fire(Kicks[_frame / 25 % Kicks.Length]);
        Loop.RunFrame(0.02f);
    }

    static void MoveMen()
    {
        _frame++;
        for (int i = 0; i < Men.Count; i++)
        {
            var (man, animator, _) = Men[i];
            // Odd men turn one way and even men the other. With 0.1 of way and 0.01 radians a
            // frame, each runs a circle with a radius of 10, so nobody wanders off however long it
            // is measured.
            float angle = (_frame * 0.01f + i) * (i % 2 * 2 - 1);
            man.Place.Position += new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * 0.1f;
            animator.Set(Vertical, 0.6f);
            // Fits the real pace: 0.1 in a frame of 0.02 seconds is 5 a second.
            animator.Set(MoveSpeed, 5f);
        }
    }

    static readonly int Vertical = Animator.Hash("Vertical"), MoveSpeed = Animator.Hash("MoveSpeed");

    /// <summary>Hears what the clips call.</summary>
    sealed class Foot : Component
    {
        /// <summary>
        /// Empty, so that only the delivery of the event costs time.
        /// </summary>
        public void BallHitEvent() { }
        public void BallUpdateEvent(string what) { }
    }
}
