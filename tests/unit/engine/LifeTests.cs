/*
 * Checks when each component hook runs while objects load, switch on and off, go through frames,
 * get removed and quit. Diary adds a line of object name and hook name to the static Lines, and
 * the tests compare those lines in order. As Lines is shared, the constructor of LifeTests empties
 * it and Taken empties it after each look. Through Told a test can act, or throw, in the middle of
 * a hook.
 */
namespace Touchline.Tests;

/// <summary>Writes down every hook that runs.</summary>
public class Diary : Component
{
    public static readonly List<string> Lines = [];

    public Action<string>? Told; // runs inside the hook

    protected void Note(string hook)
    {
        // Written before Told runs, so the hook is on record even when Told throws or removes the
        // object.
        Lines.Add($"{Object.Name} {hook}");
        Told?.Invoke(hook);
    }

    protected override void Wired() => Note("Wired");
    protected override void Created() => Note("Created");
    protected override void Enabled() => Note("Enabled");
    protected override void Disabled() => Note("Disabled");
    protected override void Started() => Note("Started");
    protected override void PhysicsStep() => Note("PhysicsStep");
    protected override void EachFrame() => Note("EachFrame");
    protected override void LateInFrame() => Note("LateInFrame");
    protected override void Destroyed() => Note("Destroyed");
    protected override void Quitting() => Note("Quitting");
}

/// <summary>
/// The lower frame number puts it before a plain Diary in PhysicsStep and EachFrame, the higher
/// late number after it in LateInFrame. Started keeps the order of the scene, as the first test
/// shows.
/// </summary>
[FrameOrder(frame: -1, late: 1)]
public sealed class EarlyDiary : Diary;

public class LifeTests
{
    readonly TestScene _scene = new();

    public LifeTests() => Diary.Lines.Clear();

    static string[] Taken()
    {
        // Copies the lines before the list is cleared, so each call returns only what was written
        // since the last one.
        string[] lines = [.. Diary.Lines];
        Diary.Lines.Clear();
        return lines;
    }

    [Fact]
    public void Hooks_run_in_their_order()
    {
        _scene.Load("<scene><object name=\"A\"><Diary /></object><object name=\"B\"><EarlyDiary /></object></scene>");
        // Every object is wired before the first is created; after that Created and Enabled follow
        // each other object by object.
        Assert.Equal(["A Wired", "B Wired", "A Created", "A Enabled", "B Created", "B Enabled"], Taken());

        _scene.Step();
        Assert.Equal(["A Started", "B Started", "B PhysicsStep", "A PhysicsStep", "B EachFrame", "A EachFrame", "A LateInFrame", "B LateInFrame"], Taken());

        World.Find("A")!.Remove();
        Assert.Equal(["A Disabled"], Taken());
        _scene.Step();
        // Disabled came at once, but Destroyed waits for the end of the next step, after B's hooks
        // of that frame.
        Assert.Equal("A Destroyed", Taken()[^1]);
    }

    [Fact]
    public void Created_finds_everything_that_loads_with_it()
    {
        int found = 0;
        // Starts switched off so that both diaries and Told are in place before Created runs.
        var first = new SceneObject("First") { IsOn = false };
        var diary = first.Add<Diary>();
        new SceneObject("Below", first).Add<Diary>();
        // Only the first diary counts, and only in Created, so the 2 means that it already saw the
        // one below it.
        diary.Told = hook => found += hook == "Created" ? World.All<Diary>().Count : 0;

        first.IsOn = true;

        Assert.Equal(2, found);
    }

    [Fact]
    public void An_end_of_frame_call_asked_for_in_Created_comes_after_Started()
    {
        var o = new SceneObject("Server") { IsOn = false };
        var diary = o.Add<Diary>();
        diary.Told = hook => { if (hook == "Created") diary.Run(AtFrameEnd()); };
        o.IsOn = true;
        Loop.RunFrame(0.001f); // too short for a physics step

        // The last four lines leave out what was written while switching on. End follows
        // LateInFrame although the wait began before Started.
        Assert.Equal(["Server Started", "Server EachFrame", "Server LateInFrame", "End"], Taken()[^4..]);

        static System.Collections.IEnumerator AtFrameEnd()
        {
            yield return Wait.FrameEnd;
            Diary.Lines.Add("End");
        }
    }

    [Fact]
    public void Switched_off_in_its_own_Created_the_rest_waits()
    {
        var o = new SceneObject("Panel") { IsOn = false };
        o.Add<Diary>().Told = hook => { if (hook == "Created") o.IsOn = false; };
        Taken();

        o.IsOn = true;
        _scene.Step();
        // Created has run, but Enabled and Started are held back for as long as the object is off.
        Assert.Equal(["Panel Created"], Taken());

        o.IsOn = true;
        // Created isn't repeated on the second switch, so only Enabled is left to run.
        Assert.Equal(["Panel Enabled"], Taken());
    }

    [Fact]
    public void A_duplicate_that_removes_itself_in_Created_never_starts()
    {
        var o = new SceneObject("Twin") { IsOn = false };
        o.Add<Diary>().Told = hook => { if (hook == "Created") o.Remove(); };
        Taken();

        o.IsOn = true;
        _scene.Step();

        // It was never enabled and so gets no Disabled, but having been created it still gets
        // Destroyed.
        Assert.Equal(["Twin Created", "Twin Destroyed"], Taken());
    }

    [Fact]
    public void Hidden_screens_have_started_but_never_ran_a_frame()
    {
        var scene = _scene.Load("""
            <object name="Screens">
              <object name="Inbox" on="afterStart"><Diary /></object>
              <object name="Closed" on="no"><object name="Inside" on="afterStart"><Diary /></object></object>
            </object>
            """);
        _scene.Step();

        // Inside is wired although its parent is off, but goes no further. Inbox runs through
        // Started and is switched off within the same step, before any frame hook.
        Assert.Equal(["Inbox Wired", "Inside Wired", "Inbox Created", "Inbox Enabled", "Inbox Started", "Inbox Disabled"], Taken());
        Assert.False(scene.Child("Inbox")!.IsOn);

        scene.Child("Closed")!.IsOn = true;
        _scene.Step();
        Assert.Equal(["Inside Created", "Inside Enabled", "Inside Started", "Inside Disabled"], Taken());
    }

    [Fact]
    public void Removed_means_gone_at_once()
    {
        var list = new SceneObject("List");
        for (int i = 0; i < 3; i++) new SceneObject($"Row{i}", list).Add<Lamp>();
        var old = list.Children[0].Get<Lamp>()!;

        foreach (var row in list.Children) row.Remove(); // the walk sees the list as it began
        new SceneObject("Row0", list).Add<Lamp>();

        // No step has run since the removals, so Children and World.All must leave the old rows
        // out by themselves.
        Assert.Single(list.Children);
        Assert.NotSame(old, Assert.Single(World.All<Lamp>()));
        Assert.False(old.IsPresent());
        // A removed component is still an ordinary object: its methods run and its data can be
        // read.
        old.Hear();
        Assert.Single(old.Heard);
    }

    [Fact]
    public void A_failing_component_leaves_the_frame_to_the_others()
    {
        // Bad is added first, so that its exception comes while Good still has its frame ahead.
        _scene.Add<Diary>("Bad").Told = hook => { if (hook == "EachFrame") throw new InvalidOperationException("broken"); };
        _scene.Add<Diary>("Good");

        _scene.Step();

        Assert.Contains("Good EachFrame", Diary.Lines);
        Assert.StartsWith("Bad:Diary: EachFrame failed", Assert.Single(_scene.Errors));
    }

    [Fact]
    public void A_disabled_component_gets_no_frames_and_still_answers()
    {
        var diary = _scene.Add<Diary>("Net");
        diary.IsEnabled = false;
        Taken();

        _scene.Step();
        Assert.Empty(Taken());
        // Disabling a component leaves its object switched on, and the component still counts as
        // present.
        Assert.True(diary.Object.IsOnInTree);
        Assert.True(diary.IsPresent());
    }

    [Fact]
    public void Quitting_comes_before_Destroyed_and_never_to_what_was_never_on()
    {
        _scene.Load("""
            <scene>
              <object name="Hidden" on="afterStart"><Diary /></object>
              <object name="Never" on="no"><Diary /></object>
            </scene>
            """);
        _scene.Step();
        Taken();

        Loop.Shutdown();

        // Hidden was switched off after its start, so no second Disabled comes at the end; Never
        // was not created and hears nothing.
        Assert.Equal(["Hidden Quitting", "Hidden Destroyed"], Taken());
    }

    [Fact]
    public void What_a_screen_switches_on_while_it_hides_starts_before_its_first_call()
    {
        var scene = _scene.Load("""
            <object name="Screens">
              <object name="Inbox" on="afterStart"><Diary /></object>
              <object name="Home" on="no"><Diary /></object>
            </object>
            """);
        // Runs at each of Inbox's hooks and keeps Home off until the hook is Disabled. Home is
        // thus switched on in the middle of a step, and still has to get Started before its first
        // PhysicsStep.
        scene.Child("Inbox")!.Get<Diary>()!.Told = hook => scene.Child("Home")!.IsOn = hook == "Disabled";

        _scene.Step();

        Assert.Equal(["Home Started", "Home PhysicsStep", "Home EachFrame", "Home LateInFrame"], Taken()[^4..]);
    }
}
