/*
 * Walks the focus through the pre-match screen with the keyboard alone and presses the button it
 * ends on. Press feeds a key to the scene; the test then reads Ui.Selected and the preview panel.
 */
namespace Touchline.Tests;

public class FocusTests
{
    readonly TestScene _scene = new();

    /// <summary>
    /// Down and up get a step each, so the scene sees both states.
    /// </summary>
    void Press(Key key)
    {
        InputFeed.Key(key, true);
        _scene.Step();
        InputFeed.Key(key, false);
        _scene.Step();
    }

    [Fact]
    public void Keys_lead_to_a_button_and_press_it()
    {
        Preferences.KeepInMemory();
        DataManager.Open();
        Shell.Open();
        InputMobile.Load();
        _scene.Await(TableMatch.Announce(DataManager.Instance.ListClubData[1], DataManager.Instance.ListClubData[2]));
        _scene.Step(1);

        Press(Key.Down); // nothing had the focus: the ball gets it
        Assert.Equal("Start", Ui.Selected?.Object.Name);
        Press(Key.Left);
        Assert.Equal("Next", Ui.Selected?.Object.Name); // the home kit's arrow
        Press(Key.Right);
        // Right has led back from the arrow to Start, so Enter starts the match.
        Press(Key.Enter);
        _scene.Step(5);
        Assert.True(TeamPreviewMatch.Instance!.Panel.IsOn);
        Press(Key.S); // the pass button skips the intro
        Assert.False(TeamPreviewMatch.Instance.Panel.IsOn);
    }
}
