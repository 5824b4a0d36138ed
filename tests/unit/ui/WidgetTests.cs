namespace Touchline.Tests;

public sealed class WidgetTests
{
    readonly TestScene _scene = new();
    readonly List<object> _told = [];

    [Fact]
    public void Controls_tell_only_of_changes()
    {
        _scene.LoadScreen("""
            <object name='Toggle'><Toggle value='yes'/></object>
            <object name='Slider'><Slider value='50' minimum='10' maximum='90' wholeNumbers='yes'/></object>
            <object name='Dropdown'><Dropdown options='A; B; C' value='1'/></object>
            """);
        var (toggle, slider, dropdown) = (TestScene.Find<Toggle>("Toggle"), TestScene.Find<Slider>("Slider"), TestScene.Find<Dropdown>("Dropdown"));
        toggle.Changed.Add(value => _told.Add(value));
        slider.Changed.Add(value => _told.Add(value));
        dropdown.Changed.Add(value => _told.Add(value));

        (toggle.Value, slider.Value, dropdown.Value) = (true, 50, 1);
        Assert.Empty(_told);

        (toggle.Value, slider.Value, dropdown.Value) = (false, 200, 2);
        slider.Value = 500; // limited to what it already is
        Assert.Equal([false, 90f, 2], _told);

        toggle.SetQuietly(true);
        slider.SetQuietly(20);
        dropdown.ClearOptions();
        dropdown.AddOptions(["D", "E"]);
        Assert.Equal(3, _told.Count);
        Assert.Equal((true, 20f, 0, "D"), (toggle.Value, slider.Value, dropdown.Value, dropdown.Caption));
    }

    [Fact]
    public void One_toggle_of_a_group_is_on()
    {
        _scene.LoadScreen("""
            <object name='Group' left='0' top='0' width='300' height='54'>
              <ToggleGroup/><RowGroup/>
              <object name='A'><Toggle value='yes'/></object>
              <object name='B'><Toggle/></object>
            </object>
            """);
        var (a, b) = (TestScene.Find<Toggle>("A"), TestScene.Find<Toggle>("B"));
        a.Changed.Add(value => _told.Add("a " + value));
        b.Changed.Add(value => _told.Add("b " + value));

        _scene.Click(150, 27);
        Assert.Equal(["a False", "b True"], _told);

        _scene.Click(150, 27); // a click can't turn the last one off, code can
        Assert.True(b.Value);
        b.Value = false;
        Assert.Equal((false, false), (a.Value, b.Value));
    }

    [Fact]
    public void Code_can_drop_its_clicks_without_the_wired_ones()
    {
        _scene.LoadScreen("<object name='Ok' left='0' top='0' width='200' height='80'><Button text='OK'><on event='Clicked' call='#Mark.IsOn' with='no'/></Button></object><object name='Mark'/>");
        var (button, mark) = (TestScene.Find<Button>("Ok"), World.Find("Mark")!);
        button.Clicked.Add(() => _told.Add("code"));

        button.Clicked.RemoveAdded();
        _scene.Click(100, 40);
        Assert.Empty(_told);
        Assert.False(mark.IsOn);

        mark.IsOn = true;
        button.Interactive = false;
        _scene.Click(100, 40);
        button.Click();
        Assert.True(mark.IsOn);
    }

    [Fact]
    public void Text_is_written_at_the_caret()
    {
        _scene.LoadScreen("<object name='Name' left='0' top='0' width='400' height='78'><TextInput text='Rovers' maxLength='12'/></object>");
        var input = TestScene.Find<TextInput>("Name");
        input.Edited.Add(text => _told.Add(text));
        input.EditEnded.Add(text => _told.Add("end " + text));

        input.Text = "Albion";
        _scene.Type("lost"); // nobody listens yet
        Assert.Empty(_told);

        _scene.Click(390, 40);
        _scene.Type(" FC");
        _scene.Tap(Key.Home);
        _scene.Type("West ham");
        Assert.Equal(["Albion FC", "WesAlbion FC"], _told); // cut at twelve

        _scene.Tap(Key.Delete);
        _scene.Tap(Key.Backspace);
        _scene.Click(1000, 500);
        Assert.Equal("end Welbion FC", _told[^1]);
    }

    [Fact]
    public void Scroll_view_stays_within_its_content()
    {
        _scene.LoadScreen("""
            <object name='View' left='0' top='0' width='400' height='300'>
              <ScrollView content='#Rows'/><Mask/>
              <object name='Rows' top='0' height='900'/>
            </object>
            """);
        var view = TestScene.Find<ScrollView>("View");
        Assert.Equal(new(0, 1), view.Position);
        Assert.Equal(1 / 3f, view.HandleSize.Y, 0.001f);

        _scene.Point(200, 150);
        InputFeed.Wheel(-2);
        _scene.Step(1);
        Assert.Equal(1 - 180 / 600f, view.Position.Y, 0.01f);

        view.Position = new(0, -3);
        Assert.Equal(0, view.Position.Y, 0.001f);
        Assert.Equal(600, TestScene.Find<UiRect>("Rows").AnchoredPosition.Y, 0.1f);
    }

    [Theory]
    [InlineData("Plain", "Plain")]
    [InlineData("a <b>bold</b> b", "a |bold*| b")]
    [InlineData("<color=#FF0000>red <b>and bold</b></color> plain", "red #FF0000|and bold*#FF0000| plain")]
    [InlineData("<color=yellow>y</color><link=\"id 7\">go</link>", "y#FFEB04|go@id 7")]
    [InlineData("5 < 6 <size=3>kept</size> <color=nocolour>x", "5 < 6 <size=3>kept</size> <color=nocolour>x")]
    public void Tags_of_rich_text(string text, string runs) =>
        Assert.Equal(runs, string.Join('|', RichText.Read(text).Select(run => run.Text + (run.IsBold ? "*" : "") + (run.Color is { } color ? "#" + color.ToHex() : "") + (run.Link != null ? "@" + run.Link : ""))));

    [Fact]
    public void Text_typed_by_users_is_shown_as_it_is()
    {
        _scene.LoadScreen("<object name='Chat' left='0' top='0' width='900' height='40'><Label/></object>");
        var label = TestScene.Find<Label>("Chat");
        label.Text = "see <link=\"rules\">the rules</link>";
        float tagged = label.MeasuredSize.X;
        var over = label.Rect.ToScreen(new(tagged - 10, -20));
        Assert.Equal("rules", label.LinkAt(over));

        label.Literal = label.Text;
        Assert.True(label.MeasuredSize.X > tagged + 100);
        Assert.Null(label.LinkAt(over));
    }
}
