/*
 * Steps routines after each physics step, in the waits phase and at the end of the frame. Run
 * takes a new routine to its first wait; from then on Step moves it along whenever its wait is
 * over. Step walks a copy of the list, since a step may start further routines, which then wait
 * for a later pass.
 */
using System.Collections;

namespace Turf;

/// <summary>All running routines.</summary>
static class Routines
{
    static readonly List<Routine> Running = [];
    static readonly List<Routine> Turn = [];

    /// <summary>The first part runs at once, up to the first wait.</summary>
    public static Routine Run(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (!owner.Object.IsOnInTree)
        {
            Log.Error($"{owner}: a routine can't start while its object is off");
            // Done but not completed, so a routine that yields this one isn't held up forever.
            routine.Stop();
            return routine;
        }
        owner.HasRoutines = true; // before the first step, which may switch the object off
        Running.Add(routine);
        routine.Advance();
        return routine;
    }

    public static void RunDue() => Step(atFrameEnd: false, atPhysicsStep: false);

    public static void RunFrameEnd() => Step(atFrameEnd: true, atPhysicsStep: false);

    public static void RunPhysicsStep() => Step(atFrameEnd: false, atPhysicsStep: true);

    /// <summary>For good, without completing.</summary>
    public static void StopAllOf(Component owner)
    {
        if (!owner.HasRoutines) return;
        owner.HasRoutines = false;
        // Only marks them; Step takes them off the list at the end of a pass.
        foreach (var routine in Running)
            if (routine.Owner == owner) routine.Stop();
    }

    public static void Clear() => Running.Clear();

    static void Step(bool atFrameEnd, bool atPhysicsStep)
    {
        if (Running.Count == 0) return;
        Turn.Clear();
        Turn.AddRange(Running);
        foreach (var routine in Turn)
        {
            if (routine.IsDone) continue;
            // In RunDue, for example, a wait for the frame end gives true != false and is passed
            // over.
            if (routine.WaitsFor is Wait.FrameEndWait != atFrameEnd) continue;
            if (routine.WaitsFor is Wait.PhysicsStepWait != atPhysicsStep) continue;
            // IsDue may call a condition that stops its own routine, so IsDone is asked again.
            if (routine.IsDue && !routine.IsDone) routine.Advance();
        }
        Running.RemoveAll(static routine => routine.IsDone);
    }
}
