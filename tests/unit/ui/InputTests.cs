/*
 * Checks how raw device events become actions, schemes, touches and key states. Tests push events
 * into the static InputFeed, and a scene step then lets the player and Input take them up as one
 * frame. The constructor listens to the actions of all maps, so the shared list of lines shows
 * both what performed and in which order. xUnit builds a new instance for each test, so that list
 * starts empty.
 */
using System.Numerics;

namespace Touchline.Tests;

public sealed class InputTests
{
    readonly TestScene _scene = new();
    readonly List<string> _performed = [];
    readonly PlayerInput _player;

    public InputTests()
    {
        // The callback sets the actions and the starting map together while the component is being
        // added.
        _player = new SceneObject("Player").Add<PlayerInput>(player => (player.Actions, player.DefaultMap) = (InputAsset.Parse(Content.Resource<string>("input/engine")!), "MatchEngine"));
        // Listening to every map, not just the current one, lets a test catch an action that
        // performs in the wrong map.
        foreach (var map in _player.Actions.Maps)
            foreach (var action in map.Actions)
                action.Performed += e => _performed.Add(FormattableString.Invariant($"{e.Name} {e.Value:0.#}"));
        _scene.Step();
    }

    /// <summary>
    /// An event counts only from the next step, so feeding and stepping are kept together.
    /// </summary>
    void Hold(Key key, bool isHeld = true)
    {
        InputFeed.Key(key, isHeld);
        _scene.Step();
    }

    [Fact]
    public void Pass_through_reports_the_release_and_a_button_only_the_press()
    {
        _scene.Tap(Key.S);
        _scene.Tap(Key.W);

        // The tap on S gives two lines, 1 for the press and 0 for the release; the tap on W gives
        // one.
        Assert.Equal(["Pass 1", "Pass 0", "ThroughtPass 1"], _performed);
    }

    [Fact]
    public void Two_actions_on_one_key_both_perform()
    {
        Hold(Key.A);

        Assert.Equal(["Tackle 1", "Cross 1"], _performed);
    }

    [Fact]
    public void Only_the_current_map_performs_and_checks_what_is_held()
    {
        _player.CurrentMap = "UI";
        Hold(Key.A);
        Hold(Key.S);
        // Filtered to Navigate, so other actions of the UI map cannot upset the comparison.
        Assert.Equal(["Navigate -1", "Navigate 1"], _performed.Where(line => line.StartsWith("Nav", StringComparison.Ordinal)));
        _performed.Clear();

        _player.CurrentMap = "MatchEngine";
        // A and S are still down, and the switch itself performs one action, before any step. The
        // step after it must add nothing.
        Assert.Single(_performed);
        _scene.Step(0.1f);
        Assert.Equal(["Tackle 1"], _performed); // the others wait for a new press
    }

    [Fact]
    public void The_device_used_last_chooses_the_scheme()
    {
        Assert.Equal("Keyboard&Mouse", _player.Scheme);
        var directions = new List<Vector2>();
        _player.Actions.Action("MatchEngine/Move")!.Performed += e => directions.Add(e.Direction);

        InputFeed.Pad(0, "Pad", new(0, 1), default);
        _scene.Step();
        // A stick this near the middle, about 0.036 long, must be reported as exactly zero.
        InputFeed.Pad(0, "Pad", new(0.02f, 0.03f), default);
        _scene.Step();
        Assert.Equal("Gamepad", _player.Scheme);
        Assert.Equal([new(0, 1), Vector2.Zero], directions);

        Hold(Key.Up);
        Hold(Key.Right);
        Assert.Equal("Keyboard&Mouse", _player.Scheme);
        // Up and Right together give a direction of length 1, so each part is 1/√2, about 0.707.
        Assert.Equal(0.707f, directions[^1].X, 0.001f);

        // a face button belongs to no scheme
        _performed.Clear();
        InputFeed.PadButton(0, PadButton.South, true);
        _scene.Step();
        Assert.Contains("Pass 1", _performed);
    }

    [Fact]
    public void A_text_field_keeps_the_keys_only_while_it_is_written_in()
    {
        _scene.LoadScreen("<object name='Name'><TextInput/></object>");
        var field = TestScene.Find<TextInput>("Name");
        field.Focus();
        // The field uses up this Escape by losing its focus, so Pause must not perform, neither
        // while the key stays down nor at its release.
        Hold(Key.Escape);
        _scene.Step(0.1f);
        Hold(Key.Escape, false);
        Assert.False(field.IsFocused);
        Assert.Empty(_performed);

        field.Focus();
        // A field switched off while focused must no longer hold back the keys, so the same Escape
        // now reaches Pause.
        field.Object.IsOn = false;
        Hold(Key.Escape);
        Assert.Contains("Pause 1", _performed);
    }

    [Fact]
    public void A_tap_between_two_frames_is_seen()
    {
        // Both events arrive before one step, so a reading of the final state alone would miss the
        // press.
        InputFeed.Key(Key.Space, true);
        InputFeed.Key(Key.Space, false);
        _scene.Step();
        Assert.Equal((true, true, true), (Input.Down(Key.Space), Input.Held(Key.Space), Input.Up(Key.Space)));

        _scene.Step();
        Assert.Equal((false, false, false), (Input.Down(Key.Space), Input.Held(Key.Space), Input.Up(Key.Space)));
    }

    [Fact]
    public void A_held_primary_button_is_a_touch_and_a_touch_is_the_button()
    {
        InputFeed.Pointer(new(10, 10));
        InputFeed.Button(0, true);
        _scene.Step();
        InputFeed.Pointer(new(14, 10));
        _scene.Step();
        // The delta is the way moved since the last frame: 14 - 10 = 4 across, 0 up.
        Assert.Equal([new Touch(0, new(14, 10), new(4, 0), TouchPhase.Moved)], Input.Touches);
        InputFeed.Button(0, false);
        _scene.Step();
        // An ended touch stays in the list for one frame, so that its end can be seen, and is gone
        // in the next.
        Assert.Equal(TouchPhase.Ended, Input.Touches[0].Phase);
        _scene.Step();
        Assert.Empty(Input.Touches);

        InputFeed.Touch(3, new(50, 60), true);
        _scene.Step();
        Assert.Equal((true, new Vector2(50, 60), 1), (Input.PointerDown(), Input.Pointer, Input.Touches.Count));
        InputFeed.Touch(3, new(50, 60), false);
        // The first step carries the end of the touch, the second clears it away.
        _scene.Step();
        _scene.Step();
        Assert.Equal((false, 0), (Input.PointerHeld(), Input.Touches.Count));
    }
}
