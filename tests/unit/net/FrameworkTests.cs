/*
 * Registers callbacks with the framework, lets time pass through the scene and compares what was
 * collected, in many places including its order. Step runs frames for a given time, Until runs
 * them up to a condition and Await up to the end of a task. Timers and tweens are reached through
 * static members, so Dispose resets the loop after each test. The tests of events and languages
 * need no frames, since those calls answer at once.
 */
using System.Collections;

namespace Touchline.Tests;

/// <summary>Timers, tweens, events, texts and connectors of the framework.</summary>
public sealed class FrameworkTests : IDisposable
{
    readonly TestScene _scene = new();

    public void Dispose() => Loop.Reset();

    [Fact]
    public void The_timer_counts_real_seconds_and_calls_back_on_the_main_thread()
    {
        VexTimer.TryGetOrCreate(out var timer);
        Clock.Scale = 0; // a frozen game
        var calls = new List<string>();
        VexTimer.WaitForRealtimeSeconds(1, () => calls.Add("real"));
        // This wait counts game time, which stands still at a scale of 0, so "game" is missing
        // from the expected calls.
        VexTimer.WaitForSeconds(0.1f, () => calls.Add("game"));
        // The condition is false from the start, so the callback gets true without waiting. The
        // next call has a limit of 0 for a condition that never comes true and gets false.
        VexTimer.WaitWhile(() => false, done => calls.Add($"at once {done}"), 1);
        VexTimer.WaitUntil(() => false, done => calls.Add($"too late {done}"), 0);
        VexTimer.WaitForEndOfFrame(() => calls.Add("frame end"));
        // A call queued from within a queued call still runs in that frame, ahead of the callback
        // for the frame's end.
        VexTimer.RunInMainThread(() => VexTimer.RunInMainThread(() => calls.Add("same frame")));
        _scene.Step(seconds: 3.1f);
        Assert.Equal(3, VexTimer.CurrentTick);
        Assert.Equal(["at once True", "too late False", "same frame", "frame end", "real"], calls);

        // Removing the timer drops what is still queued and sets the tick back to 0.
        VexTimer.RunInMainThread(() => calls.Add("dropped"));
        timer!.Object.Remove();
        _scene.Step(seconds: 0.1f);
        Assert.Equal((0, "real"), (VexTimer.CurrentTick, calls[^1]));
    }

    [Fact]
    public void Tweens_reach_their_end_exactly()
    {
        var floats = new List<float>();
        var texts = new List<string>();
        int completed = -1;
        var tween = Tweener.Tween(0f, 10f, 0.05f, floats.Add).OnComplete(id => completed = id);
        Tweener.Tween("abcd", 0.08f, texts.Add);
        var cancelled = Tweener.DelayedCall(0.05f, () => Assert.Fail("was cancelled"));
        Tweener.Cancel(cancelled);
        _scene.Step(seconds: 0.2f);

        // A step of 0.02 s adds 0.02 / 0.05 * 10 = 4. The third step overshoots to 12, and a last
        // call then sets exactly 10, so receivers must bear a value beyond the end.
        Assert.Equal([4, 8, 12, 10], floats.Select(value => MathF.Round(value, 3)));
        // Four letters in 0.08 s make one letter for each step of 0.02 s.
        Assert.Equal(["", "a", "ab", "abc", "abcd"], texts);
        Assert.Equal((tween.Id, false), (completed, Tweener.IsRunning(tween)));
    }

    [Fact]
    public void Safe_routines_keep_their_value_or_failure()
    {
        var owner = _scene.Add<VexTimerUser>();
        var good = owner.StartSafeCoroutine<int>(Steps(fail: false));
        var bad = owner.StartSafeCoroutine<int>(Steps(fail: true));
        Exception? caught = null;
        SafeCoroutine.WaitAndCatchException(Steps(fail: true), failure => caught = failure, usePermanentRunner: true);
        _scene.Step(seconds: 0.1f);
        Assert.Equal(7, good.Value);
        // The failure is kept in the routine and thrown when its value is read, not while the
        // scene steps.
        Assert.Throws<InvalidDataException>(() => bad.Value);
        Assert.IsType<InvalidDataException>(caught);

        static IEnumerator Steps(bool fail)
        {
            // Puts the failure one frame later, when the call that started the routine has long
            // returned and can't catch it.
            yield return null;
            if (fail) throw new InvalidDataException();
            yield return 7;
        }
    }

    sealed class VexTimerUser : Component;

    [Fact]
    public void Screens_hear_of_events_by_name()
    {
        var events = new VexEventsChannel();
        var heard = new List<object>();
        void Listen(EventMessage message) => heard.Add(message.HasData ? message.AsString() : "nothing");
        Assert.False(events.Invoke("a"));
        events.AddListener("a", Listen);
        // A listener added twice hears each event twice, and a single RemoveListener takes both
        // away.
        events.AddListener("a", Listen);
        events.Invoke("a", "text");
        events.Invoke("a", (object?)null);
        events.RemoveListener("a", Listen);
        events.AddListener("a", _ => throw new InvalidOperationException("on purpose"));
        events.AddListener("a", Listen);
        // The first listener throws here. Invoke still returns true, but the listener behind it
        // isn't called, so the list keeps its four entries.
        Assert.True(events.Invoke("a"));
        Assert.Equal(["text", "text", "nothing", "nothing"], heard);
        // A value can differ from its field's name, as showOkDialogBox does, so renaming a field
        // must not touch the value.
        Assert.Equal(("vex.showOkDialog", "vex.goToZone", "vex.hideCreateTeamnView", 46), (VexEventKeys.showOkDialogBox, VexEventKeys.goToZone, VexEventKeys.hideCreateTeamnView, typeof(VexEventKeys).GetFields().Length));
    }

    [Fact]
    public void Texts_come_in_the_selected_language()
    {
        var texts = new VexLocalization();
        // The header names the languages, whose case doesn't matter. The row for short has no text
        // in the second language, so there its key is returned.
        texts.Load("key;en;VI\r\nhello;Hello;Xin chào\r\nshort;Short\r\n");
        int changes = 0;
        texts.LanguageChangedEvent += _ => changes++;
        texts.Lang = "EN";
        // The second text isn't among the loaded rows, so it must be there without them; an
        // unknown key comes back as it is.
        Assert.Equal(("Hello", "Signed in", "unknown key"), (texts["hello"], texts["signInSuccessResult"], texts["unknown key"]));
        texts.Lang = "vi";
        Assert.Equal(("Xin chào", "short"), (texts["hello"], texts["short"]));
        texts.Lang = "de";
        Assert.Equal("hello", texts["hello"]);
        texts.Lang = "";
        Assert.Equal(("en", 3), (texts.Lang, changes));
    }

    [Fact]
    public void A_connector_tries_a_few_times_and_says_so_once()
    {
        int failed = 0, connected = 0;
        // Nothing listens on this port, so the attempts fail. Three of them with a timeout of 2
        // fit into the 10 seconds stepped below.
        var helper = new SceneObject("Connector").Add<DashboardConnectionHelper>(helper =>
            (helper.serverPort, helper.timeout, helper.maxAttemptsToConnect, helper.waitAndConnect) = (TestServer.FreePort(), 2, 3, 0));
        helper.OnFailedConnectEvent.Add(() => failed++);
        helper.OnConnectedEvent.Add(() => connected++);
        int attempts = 0;
        helper.Connection!.OnStatusChangedEvent += status => attempts += status == ConnectionStatus.Connecting ? 1 : 0;
        _scene.Step(seconds: 10);
        Assert.Equal((3, 1), (attempts, failed));

        var server = TestServer.Start();
        helper.timeout = 60;
        helper.StartConnection("127.0.0.1", server.Port, 1);
        _scene.Until(() => connected == 1);
        // Starting again while connected raises the connected event a second time and keeps the
        // connection.
        helper.StartConnection();
        Assert.Equal((2, true), (connected, helper.IsConnected));
    }

    [Fact]
    public void Calls_in_quick_succession_run_once()
    {
        int runs = 0;
        var debounce = new DebounceDispatcher<int>(50);
        // Both calls fall into the 50 ms window and share one task. The later function is the one
        // that runs, so the result is 2.
        var first = debounce.DebounceAsync(() => Task.FromResult(1));
        Assert.Same(first, debounce.DebounceAsync(() => Task.FromResult(2)));
        Assert.Equal(2, _scene.Await(first));
        Assert.Equal(3, _scene.Await(debounce.DebounceAsync(() => Task.FromResult(3))));

        var throttle = new ThrottleDispatcher<int>(60_000, resetIntervalOnException: true);
        // Counts its runs, which shows at the end whether the throttle called it again.
        Task<int> Fail() => Task.FromException<int>(new InvalidOperationException(++runs + ""));
        Assert.Throws<InvalidOperationException>(() => _scene.Await(throttle.ThrottleAsync(Fail)));
        // Without the reset after a failure, the interval of 60 seconds would hold this call back.
        // It is repeated until one succeeds.
        _scene.Until(() => _scene.Await(throttle.ThrottleAsync(() => Task.FromResult(9)).ContinueWith(run => run.IsCompletedSuccessfully)));
        // Still within the interval, so the function isn't run: the earlier 9 comes back and runs
        // stays at 1.
        Assert.Equal((9, 1), (_scene.Await(throttle.ThrottleAsync(Fail)), runs));
    }
}
