/*
 * Checks how the main loop orders and times its work: phases of a frame, routines, delayed calls,
 * tweens, awaited tasks and actions queued from elsewhere. The tests put work in, move time on
 * with TestScene.Step or with one Loop.RunFrame of a chosen length, and compare the names gathered
 * in _seen with the expected order. Step covers a span in frames, whereas RunFrame makes one frame
 * of it, which matters where several things must fall due together.
 */
using System.Collections;

namespace Touchline.Tests;

public class TimeTests
{
    readonly TestScene _scene = new();
    readonly List<string> _seen = [];

    /// <summary>
    /// Waits once for what it is given, then leaves its name, so _seen shows which waits ended and
    /// in which order.
    /// </summary>
    IEnumerator After(object wait, string name)
    {
        yield return wait;
        _seen.Add(name);
    }

    [Fact]
    public void A_frame_runs_its_phases_in_order()
    {
        var phases = new List<Phase>();
        var diary = _scene.Add<Diary>();
        diary.Told = _ => phases.Add(Loop.Phase);
        _scene.Step();
        // The first step is only a run-up; its entries are dropped so that the list holds exactly
        // one frame.
        phases.Clear();
        Loop.OnMainThread(() => phases.Add(Loop.Phase));
        diary.Run(After(Wait.FrameEnd, ""));

        _scene.Step();

        Assert.Equal([Phase.Physics, Phase.Frame, Phase.Waits, Phase.Late], phases);
        Assert.Single(_seen);
    }

    [Fact]
    public void A_long_frame_slows_game_time()
    {
        int steps = 0;
        _scene.Add<Diary>().Told = hook => steps += hook == "PhysicsStep" ? 1 : 0;

        Loop.RunFrame(5);

        // Of the 5 s the real clock takes everything and the game clock 0.033 s, which leaves room
        // for one physics step.
        Assert.Equal((0.033f, 5f, 1), (Clock.GameTime, Clock.RealTime, steps));
    }

    [Fact]
    public void Only_game_time_stands_still_at_scale_0()
    {
        var diary = _scene.Add<Diary>();
        Later.Call(0.5f, () => _seen.Add("real call"));
        Later.Call(0.5f, () => _seen.Add("game call"), gameTime: true);
        diary.Run(After(Wait.Game(0.5f), "game routine"));
        diary.Run(After(Wait.Real(0.5f), "real routine"));
        Tween.Value(1, 1, 0.5f, _ => { }).Then(() => _seen.Add("tween"));

        Clock.Scale = 0;
        _scene.Step(1);
        // Later.Call and Tween.Value run on real time unless told otherwise, so both finish while
        // the scale is 0. The order is routine, delayed call, tween, though all three wait for 0.5
        // s.
        Assert.Equal(["real routine", "real call", "tween"], _seen);

        Clock.Scale = 1;
        _scene.Step(0.5f);
        Assert.Equal(["game routine", "game call"], _seen[3..]);
    }

    [Fact]
    public void Routines_end_with_the_object_and_outlive_the_component()
    {
        var (dies, lives) = (_scene.Add<Diary>(), _scene.Add<Diary>());
        dies.Run(After(Wait.Game(0.1f), "dead"));
        lives.Run(After(Wait.Game(0.1f), "alive"));

        // Off and on again with no frame between is enough to lose the routine, while a disabled
        // component leaves its routine running.
        dies.Object.IsOn = false;
        dies.Object.IsOn = true;
        lives.IsEnabled = false;
        _scene.Step(0.2f);

        Assert.Equal(["alive"], _seen);
    }

    [Fact]
    public void A_routine_that_switches_its_object_off_finishes_its_step_only()
    {
        var diary = _scene.Add<Diary>();
        diary.Run(Closes());
        diary.Object.IsOn = true;
        _scene.Step(0.1f);

        Assert.Equal(["closed"], _seen);

        IEnumerator Closes()
        {
            diary.Object.IsOn = false;
            _seen.Add("closed");
            yield return null;
            _seen.Add("went on");
        }
    }

    [Fact]
    public void Null_waits_for_the_next_frame_also_when_begun_in_a_frame_call()
    {
        long begun = 0, resumed = 0;
        var diary = _scene.Add<Diary>();
        diary.Told = hook =>
        {
            if (hook != "EachFrame" || begun > 0) return;
            begun = Clock.Frame;
            diary.Run(Steps());
        };
        _scene.Step(0.1f);

        Assert.Equal(begun + 1, resumed);

        IEnumerator Steps()
        {
            yield return null;
            resumed = Clock.Frame;
        }
    }

    [Fact]
    public void Delayed_calls_come_in_order_of_time_then_of_making_and_go_with_their_owner()
    {
        var owner = _scene.Add<Diary>();
        Later.Call(0.06f, () => _seen.Add("third"));
        Later.Call(0.04f, () => _seen.Add("first"));
        Later.Call(0.04f, () => _seen.Add("second"));
        Later.Call(0.04f, () => _seen.Add("of a closed screen"), owner);
        Later.Call(0.04f, () => _seen.Add("cancelled")).Cancel();
        var beat = Later.Every(0.1f, 0.2f, () => _seen.Add("beat"));
        owner.Object.Remove();

        // One frame of 0.08 s makes all three calls due together, so their order comes from the
        // due times 0.04, 0.04 and 0.06 and, for the equal ones, from the order of making.
        Loop.RunFrame(0.08f);
        Assert.Equal(["first", "second", "third"], _seen);

        _scene.Step(0.5f);
        beat.Cancel();
        _scene.Step(1);
        // After 0.58 s the beat was due at 0.1, 0.3 and 0.5; once cancelled it adds nothing in the
        // next second.
        Assert.Equal(["beat", "beat", "beat"], _seen[3..]);
    }

    [Fact]
    public void Awaited_waits_resume_in_the_waits_phase_once_a_frame()
    {
        var phases = new HashSet<Phase>();
        _scene.Step(); // from here on awaits come back to the loop, not to the test runner
        Assert.Equal(10, _scene.Await(Count()));
        Assert.Equal([Phase.Waits], phases);

        async Task<long> Count()
        {
            long first = Clock.Frame;
            for (int i = 0; i < 10; i++)
            {
                await Wait.NextFrameAsync();
                phases.Add(Loop.Phase);
            }
            return Clock.Frame - first;
        }
    }

    [Fact]
    public void Waits_begun_in_a_frame_call_take_nothing_from_that_frame()
    {
        var frames = new List<long>();
        var diary = _scene.Add<Diary>();
        diary.Told = hook =>
        {
            if (hook != "EachFrame" || Clock.Frame > 1) return;
            _ = Waits();
            Tween.Value(1, 1, 0.5f, _ => { }).Then(() => _seen.Add("tween"));
        };

        Loop.RunFrame(2); // as after loading
        _scene.Step(0.48f);
        // All was begun in frame 1. Each await costs one frame, even the wait of 0 s, and the
        // tween counts none of that frame's 2 s: it is open after 0.48 s and done after 0.52 s.
        Assert.Equal([2, 3, 4], frames);
        Assert.Empty(_seen);

        _scene.Step(0.04f);
        Assert.Equal(["tween"], _seen);

        async Task Waits()
        {
            foreach (var wait in (Func<Task>[])[Wait.NextFrameAsync, () => Wait.RealAsync(0), Wait.NextFrameAsync])
            {
                await wait();
                frames.Add(Clock.Frame);
            }
        }
    }

    [Fact]
    public void After_a_long_stall_beats_are_not_made_up_for_and_both_clocks_keep_their_order()
    {
        Later.Every(1, 1, () => _seen.Add("beat"));
        // An hour in one frame gives one beat, not 3600, and half a second later there is still no
        // second one.
        Loop.RunFrame(3600);
        _scene.Step(0.5f);
        Assert.Equal(["beat"], _seen);

        Later.Call(0.015f, () => _seen.Add("second"), gameTime: true);
        Later.Call(0.005f, () => _seen.Add("first"));
        _scene.Step();
        Assert.Equal(["beat", "first", "second"], _seen);
    }

    [Fact]
    public void A_tween_ends_exactly_at_its_goal_unless_it_is_killed_or_its_target_goes()
    {
        float value = 0;
        var target = _scene.Add<Diary>();
        Tween.Value(1000, 0.1f, 0.2f, v => value = v, Ease.Linear, delay: 0.1f).Then(() => _seen.Add("done"));
        Tween.Value(0, 1, 0.3f, _ => { }, target: target).Then(() => _seen.Add("of a closed screen"));
        var (killed, paused) = (Tween.Value(0, 1, 0.3f, _ => { }).Then(() => _seen.Add("killed")), Tween.Value(0, 1, 0.3f, _ => { }).Then(() => _seen.Add("paused")));

        _scene.Step(0.2f);
        // After the delay of 0.1 s half of the 0.2 s has passed: 1000 - 999.9 / 2 = 500.05.
        Assert.Equal(500, value, 0.1f);

        target.Object.Remove();
        killed.Kill();
        paused.Paused = true;
        _scene.Step(1);
        paused.Paused = false;
        _scene.Step(0.12f);
        Assert.Equal(["done", "paused"], _seen);
        // Compared without tolerance: adding the whole difference to 1000 in floats would miss 0.1
        // slightly, so the last call must pass the goal itself.
        Assert.Equal(0.1f, value);
    }

    [Fact]
    public void Work_of_other_threads_comes_to_the_main_thread()
    {
        int main = Environment.CurrentManagedThreadId;
        _scene.Await(Work());

        async Task Work()
        {
            await Task.Run(() => Assert.NotEqual(main, Environment.CurrentManagedThreadId));
            Assert.Equal(main, Environment.CurrentManagedThreadId);
        }
    }

    [Fact]
    public void After_a_failed_action_the_rest_of_the_queue_runs_next_frame()
    {
        Loop.OnMainThread(() => Loop.OnMainThread(() => _seen.Add("same pass")));
        Loop.OnMainThread(() => throw new InvalidOperationException("broken"));
        Loop.OnMainThread(() => _seen.Add("after"));

        _scene.Step();
        // The throw ends this pass with "after" still queued. The action added by the first one
        // stands behind it, so the next frame runs both in that order.
        Assert.Empty(_seen);
        _scene.Step();
        Assert.Equal(["after", "same pass"], _seen);
    }

    [Fact]
    public void Operations_are_called_by_name_after_game_seconds()
    {
        var lamp = _scene.Add<Lamp>();
        // Hear has two overloads; a call by name without a value takes the one without parameters.
        lamp.CallLater("Hear", 0.1f);
        lamp.CallLater("Explode", 0);

        _scene.Step(0.2f);

        Assert.Equal(["plain"], lamp.Heard);
        Assert.Contains("no operation \"Explode\"", Assert.Single(_scene.Errors));
    }

    [Theory]
    [InlineData(-20, 30, 0, 340, 30)]
    [InlineData(0, -90, 0, 0, 270)]
    public void Angles_read_0_to_360(float x, float y, float z, float readX, float readY)
    {
        var place = new SceneObject().Place;
        place.Angles = new(x, y, z);
        Assert.Equal((readX, readY), (MathF.Round(place.Angles.X, 3), MathF.Round(place.Angles.Y, 3)));
    }
}
