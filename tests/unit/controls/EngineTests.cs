/*
 * Checks that keys fed to the input reach the callbacks of the match map with the right action
 * name and value. Ears writes down what it hears, in order; a frame is run after each key change,
 * so that press and release are seen apart.
 */
namespace Touchline.Tests;

public class EngineTests
{
    readonly TestScene _scene = new();

    [Fact]
    public void Actions_of_both_maps_have_names_in_code()
    {
        using var engine = new Engine();
        var heard = new List<string>();
        engine.MatchEngine.SetCallbacks(new Ears(heard));
        engine.MatchEngine.Enable();
        InputFeed.Key(Key.S, true);
        _scene.Step();
        InputFeed.Key(Key.S, false);
        _scene.Step();
        InputFeed.Key(Key.W, true);
        _scene.Step();

        // S gives 1 when pressed and 0 when let go. W is reported twice for one press and is never
        // released, so no 0 follows.
        Assert.Equal(["Pass 1", "Pass 0", "ThroughtPass 1", "ThroughtPass 1"], heard); // a button also tells that it has started
        // The count covers the actions of both maps, so adding or removing one changes it.
        Assert.Equal(27, engine.Count());
        Assert.Equal("Gamepad", engine.GamepadScheme.Name);
    }

    sealed class Ears(List<string> heard) : Engine.IMatchEngineActions
    {
        void Hear(ActionEvent action) => heard.Add($"{action.Name} {action.Value}");

        public void OnMove(ActionEvent context) => Hear(context);
        public void OnChangePlayer(ActionEvent context) => Hear(context);
        public void OnPass(ActionEvent context) => Hear(context);
        public void OnTackle(ActionEvent context) => Hear(context);
        public void OnShoot(ActionEvent context) => Hear(context);
        public void OnCross(ActionEvent context) => Hear(context);
        public void OnPause(ActionEvent context) => Hear(context);
        public void OnChangeTacticHigh(ActionEvent context) => Hear(context);
        public void OnChangeTacticLow(ActionEvent context) => Hear(context);
        public void OnThroughtPass(ActionEvent context) => Hear(context);
    }
}
