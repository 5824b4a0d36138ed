/*
 * Checks how a Panel comes and goes, and how an AnimationQuery times actions that run together.
 * The constructor builds a screen that is switched off, with an animation of 0.2 seconds each way,
 * and notes the panel's four events in one list, so a test can compare their whole order. Time
 * passes only when a test steps the scene.
 */
namespace Touchline.Tests;

public class PanelTests
{
    readonly TestScene _scene = new();
    readonly List<string> _told = [];
    readonly Panel _panel;

    public PanelTests()
    {
        var screen = new SceneObject("Inbox");
        var group = new SceneObject("Screen", screen).Add<UiGroup>();
        group.Object.IsOn = false;
        _panel = screen.Add<Panel>(panel => (panel.canvasGroup, panel.appearAnimation, panel.disappearAnimation) = (group, [UIAnimation.Parse("show 0.2")], [UIAnimation.Parse("hide 0.2")]));
        _panel.OnAppearingEvent.Add(() => _told.Add("appearing"));
        _panel.AppearedEvent.Add(() => _told.Add("appeared"));
        _panel.OnDisappearingEvent.Add(() => _told.Add("disappearing"));
        _panel.DisappearEvent.Add(() => _told.Add("disappeared"));
    }

    bool IsSeen => _panel.canvasGroup.Object.IsOn;

    [Fact]
    public void Comes_and_goes_with_its_movements()
    {
        _panel.Appear();
        _panel.Appear(); // not started again
        _scene.Step(0.3f);
        Assert.Equal(1, _panel.canvasGroup.Alpha);

        EventManager.Trigger(new CloseAllPanelsEvent());
        // Input is cut at once, but the group stays visible until the hide animation has run.
        Assert.False(_panel.canvasGroup.Interactive);
        Assert.True(IsSeen);
        _scene.Step(0.3f);

        Assert.False(IsSeen);
        Assert.Equal(["appearing", "appeared", "disappearing", "disappeared"], _told);
    }

    [Fact]
    public void Opened_again_while_it_leaves_it_stays()
    {
        _panel.Appear();
        _scene.Step(0.3f);
        _panel.Disappear();
        // After 0.06 of 0.2 seconds the panel is still leaving. Appear must cancel that: a hide
        // left running would add "disappeared" and switch the group off within the next half
        // second.
        _scene.Step(0.06f);
        _panel.Appear();
        _scene.Step(0.5f);

        Assert.True(IsSeen);
        Assert.Equal(["appearing", "appeared", "disappearing", "appearing", "appeared"], _told);
    }

    [Fact]
    public void Actions_run_side_by_side_and_report_the_last_ones_end()
    {
        var milestones = new List<float>();
        float ended = 0;
        var query = new AnimationQuery(new AnimationQuery.ProgressEvent(0.5f, () => milestones.Add(Clock.RealTime)));
        query.AddToQuery(new TimerAction(0.5f));
        query.AddToQuery(new TimerAction(1));
        query.Start(_panel, () => ended = Clock.RealTime);
        Clock.Scale = 0; // a frozen match doesn't stop them
        _scene.Step(2);

        // After t seconds the timers stand at 2t and t, on average 1.5t, which reaches 0.5 at
        // about a third of a second.
        Assert.Equal(0.34f, Assert.Single(milestones), 0.05f); // their average passes the half
        Assert.Equal(1, ended, 0.05f);
    }
}
