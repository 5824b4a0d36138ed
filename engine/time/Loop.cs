using System.Runtime.InteropServices;

namespace Turf;

/// <summary>Runs the frames: devices, physics steps, frame calls, waits, animators, late calls, drawing, end of frame.</summary>
public static class Loop
{
    static double _untilStep;
    static volatile bool _quitting;
    static int _exitCode;

    /// <summary>Phase 1: the window and the live network deliver their events here.</summary>
    public static event Action? Devices;

    /// <summary>Phase 7: the window draws here. The user interface is laid out before, with or without a window.</summary>
    public static event Action? Drawing;

    /// <summary>Runs once before the program ends.</summary>
    public static event Action? Quitting;

    /// <summary>0: as many as there can be.</summary>
    public static int TargetFrameRate { get; set; } = 60;
    public static bool IsRunning { get; private set; }
    public static bool IsQuitting => _quitting;
    public static Phase Phase { get; private set; }

    /// <summary>From any thread. Runs in the waits phase, never inside this call.</summary>
    public static void OnMainThread(Action action) => MainThread.Queue(action);

    public static bool IsMainThread => MainThread.IsCurrent;

    /// <summary>Runs frames at the target rate until somebody quits; returns the exit code.</summary>
    public static int Run()
    {
        MainThread.Claim();
        IsRunning = true;
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInOrder);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInOrder);
        double last = Clock.SecondsSinceStart, due = last;
        while (!_quitting)
        {
            due = Math.Max(due + (TargetFrameRate > 0 ? 1.0 / TargetFrameRate : 0), last); // one late frame doesn't hurry the next ones
            WaitUntil(due);
            double now = Clock.SecondsSinceStart;
            RunFrame((float)(now - last));
            last = now;
        }
        Shutdown();
        IsRunning = false;
        return _exitCode;
    }

    static void QuitInOrder(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Quit();
    }

    public static void Quit(int exitCode = 0)
    {
        _exitCode = exitCode;
        _quitting = true;
    }

    /// <summary>One frame of the given real length. Tests, soaks and servers may step it directly.</summary>
    public static void RunFrame(float realSeconds)
    {
        MainThread.Claim();
        double game = Clock.Advance(realSeconds);
        ShaderValues.Set("_UnscaledTime", Clock.RealTime);

        Enter(Phase.Devices);
        Raise(Devices);
        Raise(InputFeed.Sample);
        Raise(UiPointer.Deliver);
        RunPhysicsSteps(game);
        Enter(Phase.Frame);
        World.FrameCalls.Run();
        Enter(Phase.Waits);
        MainThread.RunQueue();
        Routines.RunDue();
        Later.RunDue();
        Tween.RunDue();
        Enter(Phase.Animators);
        Animators.Run();
        Enter(Phase.Late);
        World.LateCalls.Run();
        Enter(Phase.Drawing);
        Raise(UiLayout.Run);
        Raise(Drawing);
        Enter(Phase.End);
        Routines.RunFrameEnd();
        World.ReleaseRemoved();
        Phase = Phase.None;
    }

    /// <summary>Quitting hooks, then every live component is destroyed.</summary>
    public static void Shutdown()
    {
        World.Broadcast(component => component.CallQuitting());
        Raise(Quitting);
        World.Clear();
        Preferences.Save();
    }

    /// <summary>A fresh world with stepped time, for tests and soaks.</summary>
    public static void Reset(TimeSource? time = null)
    {
        MainThread.Claim();
        World.Clear();
        Routines.Clear();
        Later.Clear();
        Tween.Clear();
        MainThread.Clear();
        Physics.Reset();
        Animators.Reset();
        Scenes.Reset();
        InputFeed.Reset();
        Ui.Reset();
        Clock.Source = time ?? new SteppedTime();
        Clock.Reset();
        _untilStep = 0;
        _quitting = false;
        _exitCode = 0;
    }

    static void RunPhysicsSteps(double game)
    {
        float frameTime = Clock.FrameTime;
        _untilStep += game;
        while (_untilStep >= Clock.PhysicsStep - 1e-7)
        {
            _untilStep -= Clock.PhysicsStep;
            Clock.FrameTime = Clock.PhysicsStep;
            Enter(Phase.Physics);
            World.PhysicsCalls.Run();
            if (Physics.StepsItself) Physics.Step(Clock.PhysicsStep);
            Routines.RunPhysicsStep();
        }
        Clock.FrameTime = frameTime;
        Physics.ShareOfStep = (float)(_untilStep / Clock.PhysicsStep);
    }

    static void Enter(Phase phase)
    {
        Phase = phase;
        if (phase != Phase.Devices) World.RunStarts();
    }

    static void WaitUntil(double due)
    {
        while (due - Clock.SecondsSinceStart is > 0 and var left)
        {
            if (left > 0.001) Thread.Sleep((int)(left * 1000));
            else if (Drawing == null) return; // nobody sees that a frame comes a little early
            else Thread.SpinWait(50);
        }
    }

    static void Raise(Action? listeners)
    {
        if (listeners == null) return;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(); }
            catch (Exception e) { Log.Error($"A {Phase} listener of the loop failed", e); }
        }
    }
}

public enum Phase { None, Devices, Physics, Frame, Waits, Animators, Late, Drawing, End }
