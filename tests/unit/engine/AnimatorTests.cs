/*
 * Tests the animator from its controller text to the bones. Some tests use the tiny controller in
 * Small, where each time can be worked out by hand; others load the footballer's and check what is
 * seen on the pitch, such as feet that don't slide. A test either calls Evaluate, which moves one
 * animator by a given time, or steps the scene, which runs the whole frame with its phases. Small
 * components at the end record calls, take root motion or set goals for the limbs, and Soles reads
 * the pose as drawn.
 */
using System.Numerics;

namespace Touchline.Tests;

public sealed class AnimatorTests
{
    /// <summary>
    /// Go waits, so the Fall trigger, open to any state, can't break it off; it leaves for Beat
    /// when its clip of 1 s has ended. Kick speaks at its very start and hits at 0.4. Beat loops
    /// and speaks twice in each pass. The operations name methods of Notes.
    /// </summary>
    const string Small = """
        <animator contact="Hit" event="Say" start="Stand">
          <trigger name="Go" /> <trigger name="Fall" /> <float name="Pace" /> <bool name="Wait" />
          <clip name="Beat" length="1" loops="yes"><call at="0.2" operation="Say" with="a" /><call at="0.9" operation="Say" with="b" /></clip>
          <clip name="Kick" length="1"><call at="0" operation="Say" with="start" /><call at="0.4" operation="Hit" /></clip>
          <state name="Stand"><to state="Go" when="Go" over="0.1" /></state>
          <state name="Go" clip="Kick" waits="yes"><to state="Beat" after="1" over="0" /></state>
          <state name="Beat" clip="Beat" />
          <state name="Fall" clip="Kick" />
          <any state="Fall" when="Fall" over="0.1" />
        </animator>
        """;

    readonly TestScene _scene = new();

    (Animator Animator, Notes Notes) Add(string controller)
    {
        var o = new SceneObject("Figure");
        // Notes sits on the animator's own object, where the clips' calls find it.
        var notes = o.Add<Notes>();
        return (o.Add<Animator>(a => a.Controller = ControllerReader.Read("test", "test.animator", controller)), notes);
    }

    static (Animator Animator, Notes Notes) AddFootballer()
    {
        var o = new SceneObject("Footballer");
        var notes = o.Add<Notes>();
        return (o.Add<Animator>(a => a.Controller = Content.Resource<AnimatorController>("animation/footballer")), notes);
    }

    static int Hash(string name) => Animator.Hash(name);

    [Fact]
    public void Event_is_called_once_in_each_pass_and_never_by_a_standing_clock()
    {
        var (animator, notes) = Add(Small);
        animator.Play(Hash("Beat"));
        // In 1.5 s the clip passes 0.2, 0.9 and, in its second round, 0.2 again, which gives a, b,
        // a.
        animator.Evaluate(1.5f);
        Assert.Equal(["a", "b", "a"], notes.Said);
        animator.Evaluate(0);
        Assert.Equal(3, notes.Said.Count);
        animator.EventsOn = false;
        // This second would pass b at 1.9 and a at 2.2; with events off neither is heard, though
        // the clip moves on.
        animator.Evaluate(1);
        Assert.Equal(3, notes.Said.Count);
    }

    [Fact]
    public void Trigger_waits_until_a_state_allows_it_and_is_used_once()
    {
        var (animator, notes) = Add(Small);
        animator.Fire("Go");
        // The blend of 0.1 s is over within this step, so Go is already the current state.
        animator.Evaluate(0.2f);
        Assert.Equal("Go", animator.Current().Name);
        animator.Fire("Fall");
        animator.Evaluate(0.7f); // this state lets nobody out
        Assert.Equal("Go", animator.Current().Name);
        // The call at time 0 counts as passed on entering the state, so "start" is heard as well
        // as the hit at 0.4.
        Assert.Equal(["start", "hit"], notes.Said);
        // The steps now add up to 1.1 s, past the end of the 1 s clip, so Go may leave for Beat.
        animator.Evaluate(0.2f);
        animator.Evaluate(0.05f);
        Assert.Equal("Beat", animator.Current().Name);
        animator.Evaluate(0.05f);
        // The trigger fired back in Go was kept all this time, and takes effect once Beat allows
        // it.
        Assert.Equal("FallTransition", animator.TransitionName());
        animator.Evaluate(0.2f);
        Assert.Equal(("Fall", null), (animator.Current().Name, animator.TransitionName()));
        // Back in Beat, the any-state way to Fall is open again. Staying here shows that the
        // trigger was used up by its first transition.
        animator.Play(Hash("Beat"));
        animator.Evaluate(0.1f);
        animator.Evaluate(0.1f);
        Assert.Equal("Beat", animator.Current().Name);
    }

    [Fact]
    public void Kick_leaves_the_foot_after_all_frame_calls_and_before_late_calls()
    {
        var (animator, notes) = AddFootballer();
        animator.Fire("Pass_R");
        _scene.Step(0.5f);
        Assert.Equal(["hit"], notes.Said);
        // Notes stores the loop's phase at the moment of the strike, which shows where in the
        // frame the ball leaves the foot.
        Assert.Equal(Phase.Animators, notes.Phase);
        _scene.Step(0.6f);
        Assert.Equal("Locomotion", animator.Current().Name);
    }

    [Fact]
    public void Interrupted_kick_does_not_strike()
    {
        var (animator, notes) = AddFootballer();
        animator.Fire("Pass_R");
        // The tackle must come before the contact in the clip, or the strike would already be
        // noted. The 0.5 s after it lead past the time at which the undisturbed pass hits.
        _scene.Step(0.3f);
        animator.Fire("Tackled");
        _scene.Step(0.5f);
        Assert.Empty(notes.Said);
        Assert.Equal("Tackled", animator.Current().Name);
    }

    [Fact]
    public void Evaluating_nothing_moves_the_bones_at_once()
    {
        var (animator, _) = AddFootballer();
        _scene.Step();
        float standing = animator.Bone(BodyPart.RightHand)!.Place.Position.Y;
        animator.Play(Hash("ThrowInIdle"), normalisedTime: 0.5f);
        // No time passes and no frame runs, so the raised hand can come just from posing the bones
        // within this call.
        animator.Evaluate(0);
        Assert.True(animator.Bone(BodyPart.RightHand)!.Place.Position.Y > standing + 0.7f);

        var bones = new Matrix4x4[Human.Bones];
        // The figure is moved, turned and scaled unevenly, so that a pose read in the wrong space
        // or with the scale left out would miss the bones' places.
        animator.Object.Place.Set(new(10, 0, 5), Geometry.FromEuler(0, 90, 0));
        animator.Object.Place.LocalScale = new(1.1f, 1, 1.1f);
        _scene.Step();
        Assert.True(animator.ReadPose(bones));
        foreach (var part in Enum.GetValues<BodyPart>())
            Assert.True(Vector3.Distance(bones[(int)part].Translation, animator.Bone(part)!.Place.Position) < 0.001f, part.ToString());
    }

    [Fact]
    public void On_the_spot_evaluating_nothing_shows_the_run_that_the_parameters_ask_for()
    {
        var (animator, _) = AddFootballer();
        _scene.Step();
        var foot = animator.Bone(BodyPart.RightFoot)!.Place;
        var standing = foot.Position;

        animator.RunsOnTheSpot = true;
        animator.Set(Hash("Vertical"), 0.9f);
        animator.Set(Hash("MoveSpeed"), 8f);
        animator.Play(Hash("Locomotion"), normalisedTime: 0.4f);
        // The figure doesn't move and no frame follows, so the stride must come from the
        // parameters set above, at 0.4 of the cycle.
        animator.Evaluate(0);

        Assert.True(Vector3.Distance(standing, foot.Position) > 0.4f);
    }

    [Fact]
    public void Bones_stand_the_same_in_every_run_whether_the_figure_is_drawn_or_not()
    {
        Assert.Equal(Run(drawn: false), Run(drawn: true));

        // Walks 0.05 m a frame for 100 frames, then turns on the spot, noting the foot every 20th
        // frame: ten places in all. They are compared exactly, so reading the pose in between must
        // leave no trace in the animation.
        static List<Vector3> Run(bool drawn)
        {
            var scene = new TestScene();
            var (animator, _) = AddFootballer();
            var places = new List<Vector3>();
            for (int i = 0; i < 200; i++)
            {
                animator.Place.Set(new(0, 0, Math.Min(i, 100) * 0.05f), Geometry.FromEuler(0, i * 3, 0));
                scene.Step();
                if (drawn) _ = Soles(animator);
                if (i % 20 == 19) places.Add(animator.Bone(BodyPart.RightFoot)!.Place.Position);
            }
            return places;
        }
    }

    [Fact]
    public void Drawing_shows_bones_as_late_calls_left_them()
    {
        var (animator, _) = AddFootballer();
        _scene.Step();

        // Set after the step, as a late call would do it. The drawn pose must show this place, and
        // the next step must put the toes back where the clip has them.
        animator.Bone(BodyPart.RightToes)!.Place.Position = new(1, 2, 3);
        Assert.Equal(0, Vector3.Distance(new(1, 2, 3), Soles(animator)[0]), 0.001f);

        _scene.Step();
        Assert.True(Soles(animator)[0].Y < 0.1f);
    }

    [Fact]
    public void Every_clip_that_does_not_loop_leaves_by_itself()
    {
        var (animator, _) = AddFootballer();
        animator.EventsOn = false;
        // Each state gets its clip's length at its speed plus a second to spare; one with no way
        // out would still be current and fail by name.
        Assert.All(animator.Controller!.Layers[0].States.Where(state => !state.Loops), state =>
        {
            animator.Play(state.Hash);
            for (float time = 0; time < state.Seconds / state.Speed + 1; time += 0.1f) animator.Evaluate(0.1f);
            Assert.NotEqual(state.Name, animator.Current().Name);
        });
    }

    [Theory]
    [InlineData("""<state name="Step1981" /><state name="Step2500" />""", "Step1981, Step2500")]
    [InlineData("""<state name="A" speed="quick" />""", "speed")]
    [InlineData("""<float name="Pace" /><state name="A"><to state="A" when="Pace over much" /></state>""", "no condition")]
    [InlineData("""<state name="A" /><layer parts="Tail" />""", "Tail")]
    [InlineData("""<state name="A" /><stat name="B" />""", "stat")]
    [InlineData("""<state name="A" clp="Pass_R" />""", "clp")]
    public void Faults_of_a_controller_name_file_and_line(string inside, string fault)
    {
        ControllerReader.Read("test", "test.animator", $"\n<animator>{inside}</animator>");

        string error = Assert.Single(_scene.Errors);
        Assert.StartsWith("test.animator(2): ", error);
        Assert.Contains(fault, error);
    }

    [Fact]
    public void Footballers_controller_has_all_parameters_in_their_order_and_states_that_replays_can_tell_apart()
    {
        var controller = Content.Resource<AnimatorController>("animation/footballer")!;
        // Names come in the order of their values, and the last one is left out. The order has to
        // agree as well as the names, so a parameter added to the controller needs its place in
        // the enum.
        Assert.Equal(Enum.GetNames<PlayerAnimatorVariable>()[..^1], controller.Parameters.Select(parameter => parameter.Name));
        Assert.Empty(controller.Clashes);
        Assert.Empty(_scene.Errors);

        var (animator, _) = AddFootballer();
        foreach (var parameter in controller.Parameters.Where(parameter => parameter.Kind == ParameterKind.Trigger))
        {
            // Each trigger needs a state of the same name, since one hash is looked up as both.
            Assert.True(animator.HasState(0, parameter.Hash), parameter.Name);
            // The cast keeps the lower 16 bits of the hash, and these alone must lead back to the
            // right state.
            Assert.Equal(parameter.Hash, animator.StateByLow16(0, (ushort)parameter.Hash));
        }
    }

    [Fact]
    public void Legs_cover_the_ground_that_the_man_runs_over()
    {
        var (animator, _) = AddFootballer();
        var place = animator.Object.Place;
        foreach (var (forward, sideways, pace) in new[] { (0.6f, 0f, 5f), (0.9f, 0f, 8f), (-0.3f, 0f, 2.5f), (0f, 0.5f, 4f), (0.5f, 0.3f, 5f) })
        {
            animator.Set(Hash("Vertical"), forward);
            animator.Set(Hash("Horizontal"), sideways);
            animator.Set(Hash("MoveSpeed"), pace);
            // The direction is made one long first, so pace alone sets the speed: 5 m/s gives 0.1
            // m in a frame of 0.02 s.
            var step = Vector3.Normalize(new(sideways, 0, forward)) * pace * 0.02f;
            float slid = 0;
            int stood = 0;
            for (int i = 0; i < 200; i++)
            {
                var before = Soles(animator);
                place.Position += step;
                _scene.Step();
                // Judged by the pose before the step. The man has moved on by now, so a skipped
                // frame costs no way, just a measurement.
                if (!before.Any(sole => sole.Y < 0.06f)) continue; // he flies
                // The joint that moved least over the ground is taken for the standing one; the
                // others may be swinging forward.
                slid += Soles(animator).Select((sole, k) => Vector3.Distance(before[k].Flat(), sole.Flat())).Min();
                stood++;
            }
            // Guards the mean below: with hardly any frames on the ground it would say nothing,
            // and with none it would divide by zero. At 5 m/s the mean slide must stay under 0.035
            // m a frame.
            Assert.True(stood > 20, $"never on the ground at {pace} m/s");
            // A foot rolls over its sole, so its joints never rest quite.
            Assert.True(slid / stood < pace * 0.02f * 0.35f, $"slides {slid / stood / 0.02f:F1} m/s of {pace}");
        }
    }

    [Fact]
    public void Standing_feet_stay_while_he_starts_turns_and_stops()
    {
        var (animator, _) = AddFootballer();
        var place = animator.Object.Place;
        float slid = 0, gone = 0;
        for (int i = 0; i < 600; i++)
        {
            var before = Soles(animator);
            // The division is in whole numbers: frame 120 gives 2, so he goes at an angle of 4.2
            // radians and at 5 m/s.
            float way = i / 50 * 2.1f, pace = i / 50 % 3 * 2.5f; // another way every second, and a rest every third
            place.Position += new Vector3(MathF.Sin(way), 0, MathF.Cos(way)) * (pace * 0.02f);
            // He turns 2 degrees a frame whatever way he goes, so he also runs sideways and
            // backwards, and turns while he rests.
            place.Rotation = Geometry.FromEuler(0, i * 2, 0);
            _scene.Step();
            // Counts each frame, even those in the air. The 12 s hold four each at 0, 2.5 and 5
            // m/s, which makes 30 m and allows 4.5 m of sliding.
            gone += pace * 0.02f;
            if (before.Any(sole => sole.Y < 0.06f)) slid += Soles(animator).Select((sole, k) => Vector3.Distance(before[k].Flat(), sole.Flat())).Min();
        }
        Assert.True(slid < gone * 0.15f, $"slides {slid:F1} m on {gone:F1} m");
    }

    [Fact]
    public void Travelling_clip_gives_its_way_to_who_takes_it()
    {
        var (animator, _) = AddFootballer();
        animator.Object.Remove();
        var o = new SceneObject("Keeper");
        o.Place.Rotation = Geometry.FromEuler(0, 90, 0);
        // The carrier takes the clip's way and adds it to the object's place, which the asserts
        // below then read.
        o.Add<Carrier>();
        animator = o.Add<Animator>(a => a.Controller = Content.Resource<AnimatorController>("animation/footballer"));
        animator.Play(Hash("GKJumpRight"));
        _scene.Step(0.76f);
        Assert.Equal(-1.8f, o.Place.Position.Z, 0.1f); // right of a man who looks along x
        Assert.Equal(0, o.Place.Position.X, 0.1f);
    }

    [Fact]
    public void Hand_reaches_its_goal_and_the_head_looks_at_its_point()
    {
        var o = new SceneObject("Figure");
        o.Place.Set(new(3, 0, 0), Geometry.FromEuler(0, 180, 0));
        var reaching = o.Add<Reaching>();
        var animator = o.Add<Animator>(a => a.Controller = Content.Resource<AnimatorController>("animation/footballer"));
        _scene.Step(0.1f);
        // Half a turn at x = 3 puts the local goal (0.3, 1.3, 0.4) at (2.7, 1.3, -0.4) in the
        // world.
        Assert.Equal(0, Vector3.Distance(reaching.Goal, animator.Bone(BodyPart.RightHand)!.Place.Position), 0.01f);
        var head = animator.Bone(BodyPart.Head)!.Place;
        Assert.Equal(0, Geometry.Angle(head.Forward, reaching.LookAt - head.Position), 3f);
    }

    [Fact]
    public void Constrained_bone_follows_its_source_instead_of_the_clip()
    {
        var (animator, _) = AddFootballer();
        var source = new SceneObject("Source");
        source.Place.Set(new(1, 2, 3), Geometry.FromEuler(0, 90, 0));
        var hand = animator.Bone(BodyPart.LeftHand)!;
        // The offset counts in the source's own directions: turned by 90 degrees, its 0.5 along z
        // becomes 0.5 along x, hence 1.5 below.
        var constraint = hand.Add<PositionConstraint>(c => (c.Source, c.Offset) = (source, new(0, 0, 0.5f)));
        _scene.Step();
        Assert.Equal(0, Vector3.Distance(new(1.5f, 2, 3), hand.Place.Position), 0.001f);
        // With the constraint off the clip has the hand again, well below the source's height of
        // 2.
        constraint.IsEnabled = false;
        _scene.Step();
        Assert.True(hand.Place.Position.Y < 1.2f);
    }

    [Fact]
    public void Clip_moves_and_fades_any_object_while_the_game_is_frozen()
    {
        var (animator, notes) = Add("""
            <animator start="Hidden">
              <bool name="Shown" />
              <clip name="In" length="0.2"><value of="x" keys="0:0 0.2:100" /><value object="Title" of="alpha" keys="0:0 0.2:1" /><call at="0.18" operation="Say" with="open" /></clip>
              <state name="Hidden"><to state="Shown" when="Shown" over="0" /></state>
              <state name="Shown" clip="In"><to state="Hidden" when="not Shown" over="0" /></state>
            </animator>
            """);
        var rect = animator.Object.Add<UiRect>();
        var title = new SceneObject("Title", animator.Object).Add<UiGroup>();
        // With the clock's scale at 0, the clip can move just because the animator runs on real
        // time.
        animator.OnRealTime = true;
        Clock.Scale = 0;
        animator.Set(Hash("Shown"), true);
        _scene.Step(0.1f);
        // Halfway between the keys 0 and 100 at 0.1 s of 0.2 s.
        Assert.Equal(50, rect.AnchoredPosition.X, 0.1f);
        _scene.Step(0.2f);
        // At 0.3 s the clip is past its last key and holds the end values exactly; the call at
        // 0.18 was made once on the way.
        Assert.Equal((100f, 1f), (rect.AnchoredPosition.X, title.Alpha));
        Assert.Equal(["open"], notes.Said);
    }

    [Fact]
    public void Switched_off_and_on_an_animator_starts_over_and_hears_nothing_in_between()
    {
        var (animator, _) = AddFootballer();
        animator.Set(Hash("MoveSpeed"), 4f);
        animator.Fire("Skill1");
        _scene.Step(0.3f);
        animator.Object.IsOn = false;
        // Fired while the object is off, so it must be lost: neither Skill2 nor the earlier Skill1
        // may be playing afterwards, and the speed is back at 0.
        animator.Fire("Skill2");
        animator.Object.IsOn = true;
        _scene.Step(0.1f);
        Assert.Equal(("Locomotion", 0f), (animator.Current().Name, animator.GetFloat(Hash("MoveSpeed"))));
    }

    [Fact]
    public void A_state_asked_for_while_its_object_comes_on_is_played()
    {
        var o = new SceneObject("Figure") { IsOn = false };
        var diary = o.Add<Diary>();
        var animator = o.Add<Animator>(a => a.Controller = ControllerReader.Read("test", "test.animator", Small));
        // Play is called from within the switching on. The animator's own start must not put Stand
        // in place of the state asked for.
        diary.Told = hook => { if (hook == "Enabled") animator.Play(Hash("Beat")); };

        o.IsOn = true;
        _scene.Step();

        Assert.Equal("Beat", animator.Current().Name);
    }

    [Fact]
    public void Another_controller_starts_over_and_a_trigger_set_like_a_flag_is_used_once()
    {
        var (animator, notes) = AddFootballer();
        animator.Controller = ControllerReader.Read("test", "test.animator", Small);

        animator.Set(Hash("Fall"), true);
        // One second covers the whole Kick clip. A trigger that stayed set could enter Fall again
        // and say "start" twice.
        _scene.Step(1);

        Assert.Equal(("Fall", false), (animator.Current().Name, animator.GetBool(Hash("Fall"))));
        Assert.Equal(["start", "hit"], notes.Said);
    }

    /// <summary>Toes and ankles as they are drawn.</summary>
    static Vector3[] Soles(Animator animator)
    {
        // Filled by ReadPose and indexed by body part. The result starts with the right toes,
        // which callers read as element 0.
        var bones = new Matrix4x4[Human.Bones];
        animator.ReadPose(bones);
        return [.. ((BodyPart[])[BodyPart.RightToes, BodyPart.LeftToes, BodyPart.RightFoot, BodyPart.LeftFoot]).Select(part => bones[(int)part].Translation)];
    }

    sealed class Notes : Component
    {
        public readonly List<string> Said = [];
        public Phase Phase;

        public void Say(string text) => Said.Add(text);
        public void Hit() => Said.Add("hit");

        /// <summary>
        /// The footballer's clips call this at contact, where Small calls Hit. Both note the same
        /// word, and this one also keeps the phase.
        /// </summary>
        public void BallHitEvent()
        {
            Said.Add("hit");
            Phase = Loop.Phase;
        }
    }

    sealed class Carrier : Component, ITakesRootMotion
    {
        /// <summary>
        /// Takes over the way and leaves the turning out, so the object keeps the rotation it was
        /// given.
        /// </summary>
        public void Move(Vector3 positionDelta, Quaternion rotationDelta) => Place.Position += positionDelta;
    }

    sealed class Reaching : Component, IBendsPose
    {
        public Vector3 Goal, LookAt;

        /// <summary>
        /// Works the goals out from where the object stands now and keeps them, so that the test
        /// compares the bones with the very points asked for. Full weights let the clip keep no
        /// share in the hand's place.
        /// </summary>
        public void Bend(PoseGoals goals)
        {
            Goal = Place.ToWorld(new(0.3f, 1.3f, 0.4f));
            goals.Place[(int)PoseGoals.Limb.RightHand] = Goal;
            goals.PlaceWeight[(int)PoseGoals.Limb.RightHand] = 1;
            goals.LookAt = LookAt = Place.ToWorld(new(-2, 1, 3));
            goals.LookWeight = 1;
        }
    }
}
