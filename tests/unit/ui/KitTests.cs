/*
 * Checks the timing of moving interface pieces: a panel with its rows, a notice, a title and
 * flying coins. Each test builds a small screen from markup, hooks the pieces' events to add words
 * to a shared list, and steps the scene by set amounts of time. The list then proves which events
 * came, how often and in what order.
 */
using System.Numerics;

namespace Touchline.Tests;

public sealed class KitTests
{
    readonly TestScene _scene = new();
    readonly List<string> _told = [];

    [Fact]
    public void Panel_comes_in_with_its_rows_and_leaves_while_the_game_stands_still()
    {
        _scene.LoadScreen("""
            <object name='Panel' on='no'>
              <KitPanel/><KitSequencer/><ColumnGroup/>
              <object name='A' height='50'/><object name='B' height='50'/>
            </object>
            """);
        var (panel, rows) = (TestScene.Find<KitPanel>("Panel"), TestScene.Find<KitSequencer>("Panel"));
        panel.HiddenFully.Add(() => _told.Add("hidden"));
        rows.Append(panel.Object.Child("A")!.Get<UiRect>()!);
        rows.Append(panel.Object.Child("B")!.Get<UiRect>()!);
        // With the game's time stopped, the panel can move only if it runs on unscaled time. The
        // scale is static, so it goes back to 1 before the last checks.
        Clock.Scale = 0;

        panel.Show();
        _scene.Step(0.1f);
        float a = rows.Targets[0].Get<UiGroup>()!.Alpha, b = rows.Targets[1].Get<UiGroup>()!.Alpha;
        // Rows start one after another: after 0.1 s the first is ahead of the second, both have
        // begun and neither has finished.
        Assert.True(a > b && b > 0 && a < 1, $"{a} {b}");

        _scene.Step(rows.TotalDuration);
        Assert.Equal((1, Vector2.Zero), (rows.Targets[1].Get<UiGroup>()!.Alpha, rows.Targets[1].Shift));

        panel.Hide();
        // Hiding only starts the way out; the object stays on until that has played.
        Assert.True(panel.Object.IsOn);
        _scene.Step(0.3f);
        Clock.Scale = 1;
        Assert.False(panel.Object.IsOn);
        Assert.Equal(["hidden"], _told);
    }

    [Fact]
    public void Notice_leaves_when_its_life_is_over()
    {
        _scene.LoadScreen("<use template='ui/parts/Notice' name='News'><KitNotice life='1'/></use>");
        var notice = TestScene.Find<KitNotice>("News");
        notice.Closed.Add(() => _told.Add("closed"));
        notice.Say("Delgado, 64'", "scored");

        _scene.Step(0.5f);
        Assert.Equal(0.5f, notice.TimeLeft!.Value, 0.05f);
        notice.IsPaused = true;
        // Two seconds is more than the half second left, so only the pause can keep the notice
        // alive.
        _scene.Step(2);
        Assert.True(notice.IsPresent());

        notice.IsPaused = false;
        // The remaining half second runs out within this step, and the closing is told once.
        _scene.Step(1);
        Assert.False(notice.IsPresent());
        Assert.Equal(["closed"], _told);
    }

    [Fact]
    public void Titles_report_both_ends_and_coins_reach_their_target()
    {
        _scene.LoadScreen("<object name='Title'><KitInOut/></object><object name='Coins'><KitFlyer/></object>");
        var (title, coins) = (TestScene.Find<KitInOut>("Title"), TestScene.Find<KitFlyer>("Coins"));
        title.InDone.Add(() => _told.Add("in"));
        title.OutDone.Add(() => _told.Add("out"));
        coins.Target = new(900, 500, 0);
        coins.Arrived.Add(() => _told.Add("coin"));

        title.PlayIn();
        _scene.Step(0.5f);
        title.PlayOut();
        _scene.Step(0.5f);
        coins.Fly(3, new(100, 100, 0), coins.Object);
        _scene.Step(1);

        Assert.Equal(["in", "out", "coin", "coin", "coin"], _told);
        // Three arrivals are told for three coins, and none of the coins stays behind as a child.
        Assert.Empty(coins.Object.Children);
    }
}
