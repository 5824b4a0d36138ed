/*
 * Checks that the distances written in markup end up as the right boxes on the screen. Each test
 * loads a screen, finds objects by name and compares their edges through one helper that counts
 * from the top left corner. The engine itself counts upwards from the bottom, so expected places
 * often hold a subtraction from the screen height. Groups and scaling are laid out by a scene
 * step, or at once by LayoutNow.
 */
using System.Numerics;

namespace Touchline.Tests;

public sealed class LayoutTests
{
    /// <summary>Left, top, right and bottom on the screen, counted from its top left corner.</summary>
    static (float, float, float, float) BoxOf(string name)
    {
        var rect = TestScene.Find<UiRect>(name);
        var size = rect.ShownSize;
        // Local points count from the pivot: with a size of 100 and a pivot of 0.5 the corners lie
        // at -50 and 50. The heights are then flipped, so the high corner gives the top.
        Vector2 low = rect.ToScreen(-size * rect.Pivot), high = rect.ToScreen(size * (Vector2.One - rect.Pivot));
        return (Round(low.X), Round(Screen.Size.Y - high.Y), Round(high.X), Round(Screen.Size.Y - low.Y));

        static float Round(float value) => MathF.Round(value, 2);
    }

    /// <summary>
    /// The parent covers 100 to 900 across and 50 to 450 down. So '50%+6' starts at 100 + 400 + 6 =
    /// 506, and a size without distances is centred: 500 - 50 = 450.
    /// </summary>
    [Theory]
    [InlineData("", 100, 50, 900, 450)] // covers its parent
    [InlineData("left='10' top='20' width='30' height='40'", 110, 70, 140, 110)]
    [InlineData("right='10' bottom='20' width='30' height='40'", 860, 390, 890, 430)]
    [InlineData("width='100' height='100'", 450, 200, 550, 300)]
    [InlineData("left='10' right='20' top='0' height='50'", 110, 50, 880, 100)]
    [InlineData("left='50%+6' right='0'", 506, 50, 900, 450)]
    public void Objects_stand_where_their_distances_say(string distances, float left, float top, float right, float bottom)
    {
        new TestScene().LoadScreen($"<object left='100' top='50' width='800' height='400'><object name='It' {distances}/></object>");

        Assert.Equal((left, top, right, bottom), BoxOf("It"));
    }

    /// <summary>
    /// The design is 1920 by 1080, turned for tall screens. At 1024 by 768 the ratios are 0.533 and
    /// 0.711, and the smaller wins, so nothing runs off the screen.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1)]
    [InlineData(1280, 720, 2 / 3f)]
    [InlineData(2560, 1080, 1)] // wide: the height decides
    [InlineData(1024, 768, 1024 / 1920f)]
    [InlineData(1080, 1920, 1)] // tall screens are designed tall
    public void Canvas_scales_by_the_smaller_ratio(float width, float height, float factor)
    {
        var scene = new TestScene();
        scene.LoadScreen("<object name='Corner' right='0' bottom='0' width='100' height='100'/>");
        Screen.Size = new(width, height);
        scene.Step();

        Assert.Equal(factor, World.First<Canvas>()!.Factor, 0.0001f);
        Assert.Equal(width, BoxOf("Corner").Item3, 0.01f);
        // The right edge stays on the border while the width scales: at 1280 the left edge is 1280
        // - 66.67 = 1213.33.
        Assert.Equal(width - 100 * factor, BoxOf("Corner").Item1, 0.01f);
        // The size is static and other tests count on 1920 by 1080.
        Screen.Size = new(1920, 1080);
    }

    [Fact]
    public void World_place_and_screen_place_are_one()
    {
        new TestScene().LoadScreen("<object left='100' top='100' width='400' height='300'><object name='It' width='50' height='50'/></object>");
        var rect = TestScene.Find<UiRect>("It");
        // The middle lies 100 + 200 = 300 across and 100 + 150 = 250 down, which is 830 counted
        // upwards.
        Assert.Equal(new Vector3(300, 1080 - 250, 0), rect.Place.Position);

        rect.Place.Position = new(500, 600, 0);

        // The object is anchored at its parent's middle, so the shift is 500 - 300 = 200 and 600 -
        // 830 = -230.
        Assert.Equal(new Vector2(200, -230), rect.AnchoredPosition);
        Assert.Equal((475, 455, 525, 505), BoxOf("It"));
        Assert.True(rect.FromScreen(new(510, 610), out var own));
        // The point comes back counted from the pivot, which now stands at 500, 600.
        Assert.Equal(new Vector2(10, 10), own);
    }

    [Fact]
    public void Rows_follow_each_other_and_their_sheet_fits()
    {
        var scene = new TestScene();
        scene.LoadScreen("""
            <object name='Sheet' left='0' top='0' width='600' height='10'>
              <ColumnGroup padding='30 20 30 20' spacing='10'/><FitContent/>
              <object name='A' height='50'/>
              <object name='Hidden' height='50' on='no'/>
              <object name='B' width='100' height='30'/>
              <object name='Words'><Label text='One line'/></object>
            </object>
            """);
        scene.Step();

        float line = TestScene.Find<Label>("Words").MeasuredSize.Y;
        // A has no width of its own and fills the column: 600 - 30 - 30 = 540, from 30 to 570.
        Assert.Equal((30, 20, 570, 70), BoxOf("A"));
        // The hidden object takes neither room nor a gap: A ends at 70, and 10 further B begins.
        Assert.Equal((30, 80, 130, 110), BoxOf("B"));
        Assert.Equal((30, 120, 570, 120 + line), BoxOf("Words"));
        // The sheet drops its written height of 10: Words begins at 120, and the line and a bottom
        // padding of 20 follow.
        Assert.Equal(140 + line, TestScene.Find<UiRect>("Sheet").Height);

        World.Find("A")!.Remove();
        // Lays out at once, without a step, so B must already stand in A's place at 20.
        TestScene.Find<UiRect>("Sheet").LayoutNow();
        Assert.Equal((30, 20, 130, 50), BoxOf("B"));
    }

    [Fact]
    public void What_grows_shares_the_room_left()
    {
        var scene = new TestScene();
        scene.LoadScreen("""
            <object left='0' top='0' width='700' height='50'>
              <RowGroup spacing='10'/>
              <object name='A' width='100'/>
              <object name='B'><ItemSize grow='1 0'/></object>
              <object name='C'><ItemSize grow='2 0'/></object>
            </object>
            <object left='0' top='100' width='350' height='500'>
              <GridGroup cell='100 60' spacing='20 10'/>
              <object/><object/><object/><object name='Fourth'/>
            </object>
            """);
        scene.Step();

        // Of 700, A takes 100 and two gaps 20. The 580 left are shared 1 to 2, so B gets 193.33
        // and C 386.67.
        Assert.Equal((110, 0, 303.33f, 50), BoxOf("B"));
        Assert.Equal((313.33f, 0, 700, 50), BoxOf("C"));
        // Three cells and two gaps need 340 of 350, so the fourth cell wraps to the next row, at
        // 100 + 60 + 10 = 170.
        Assert.Equal((0, 170, 100, 230), BoxOf("Fourth"));
    }

    [Fact]
    public void Template_keeps_its_size_when_only_its_place_is_written()
    {
        new TestScene().LoadScreen("<use template='ui/parts/Sticker' name='It' left='100' top='200'/>");

        // The size of 240 by 336 comes from the template, since the use writes only left and top.
        Assert.Equal((100, 200, 340, 536), BoxOf("It"));
    }
}
