namespace Touchline.Tests;

public sealed class PointerTests
{
    readonly TestScene _scene = new();
    readonly List<string> _told = [];

    void Listen(params string[] names)
    {
        foreach (string name in names)
        {
            var trigger = TestScene.Find<PointerTrigger>(name);
            trigger.Enter.Add(_ => _told.Add(name + " enter"));
            trigger.Exit.Add(_ => _told.Add(name + " exit"));
            trigger.Down.Add(_ => _told.Add(name + " down"));
            trigger.Up.Add(_ => _told.Add(name + " up"));
            trigger.Click.Add(_ => _told.Add(name + " click"));
        }
    }

    [Fact]
    public void Up_goes_to_what_was_pressed_and_a_click_needs_both_on_it()
    {
        _scene.LoadScreen("""
            <object name='A' left='0' top='0' width='100' height='100'><Plate/><PointerTrigger/></object>
            <object name='B' left='200' top='0' width='100' height='100'><Plate/><PointerTrigger/></object>
            """);
        Listen("A", "B");

        _scene.Point(50, 50);
        _scene.Press();
        _scene.Point(250, 50);
        _scene.Release();
        Assert.Equal(["A enter", "A down", "A exit", "B enter", "A up"], _told);

        _scene.Click(250, 50);
        Assert.Equal(["B down", "B up", "B click"], _told[5..]);
    }

    [Fact]
    public void The_last_sibling_is_hit_first_unless_the_pointer_goes_through()
    {
        _scene.LoadScreen("""
            <object name='Below' width='300' height='300'><Plate/></object>
            <object name='Above' width='100' height='100'><Plate/><UiGroup/><object name='Child'><Label takesPointer='no' text='x'/></object></object>
            """);
        _scene.Step();
        var middle = Screen.Size / 2;
        string[] Hit() => [.. Ui.At(middle).Select(element => element.Object.Name)];
        Assert.Equal(["Above", "Below"], Hit());

        World.Find("Below")!.MoveToLast();
        Assert.Equal(["Below", "Above"], Hit());

        World.Find("Above")!.MoveToLast();
        TestScene.Find<UiGroup>("Above").CatchesPointer = false;
        Assert.Equal(["Below"], Hit());
    }

    [Fact]
    public void A_group_that_refuses_input_ends_a_press_under_way()
    {
        _scene.LoadScreen("<object name='Panel'><UiGroup/><object name='Ok' left='0' top='0' width='100' height='100'><Button/><PointerTrigger/></object></object>");
        Listen("Ok");
        TestScene.Find<Button>("Ok").Clicked.Add(() => _told.Add("clicked"));

        _scene.Point(50, 50);
        _scene.Press();
        TestScene.Find<UiGroup>("Panel").Interactive = false;
        _scene.Release();
        _scene.Click(50, 50);

        Assert.Equal(["Ok enter", "Ok down", "Ok up"], _told);
    }

    [Fact]
    public void An_overlay_is_hit_before_a_canvas_that_a_camera_draws()
    {
        _scene.Load("<scene><object name='Over'><Canvas/><Plate/></object><object name='Under'><Camera/><Canvas mode='Camera' camera='#' order='5'/><Plate/></object></scene>");
        _scene.Step();

        Assert.Equal(["Over", "Under"], Ui.At(Screen.Size / 2).Select(element => element.Object.Name));
    }

    [Fact]
    public void A_list_is_dragged_instead_of_clicked()
    {
        _scene.LoadScreen("""
            <object name='View' left='0' top='0' width='400' height='300'>
              <ScrollView content='#Rows'/><Mask/>
              <object name='Rows' top='0' height='900'><object name='Row' top='0' height='300'><Button/></object></object>
            </object>
            """);
        TestScene.Find<Button>("Row").Clicked.Add(() => _told.Add("clicked"));

        _scene.Point(200, 200);
        _scene.Press();
        _scene.Point(200, 100);
        _scene.Release();

        Assert.Empty(_told);
        Assert.True(TestScene.Find<ScrollView>("View").Position.Y < 0.9f);
    }
}
