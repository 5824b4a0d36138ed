/*
 * Checks what the painter draws and what it costs. Most tests load a screen, paint it onto an
 * in-memory Skia surface and read single pixels back, or count the paint calls, milliseconds,
 * bytes or images used. Several paint the same screen repeatedly, because the painter keeps
 * earlier work and must redo only what changed. Screen.Size and UiPainter.OnCard are static, so
 * tests that change them put them back. The last two check the contrast of colours and the look's
 * own list of faults.
 */
using System.Diagnostics;
using SkiaSharp;

namespace Touchline.Tests;

public sealed class PaintTests
{
    /// <summary>
    /// Counts how often the painter asks for its drawing; the red fill lets a pixel show whether
    /// the result reached the surface.
    /// </summary>
    sealed class Counted : UiElement
    {
        public int Times;

        protected internal override void Paint(UiBrush brush)
        {
            Times++;
            brush.Fill(brush.Box, SKColors.Red);
        }
    }

    readonly TestScene _scene = new();

    static SKColor Pixel(SKSurface surface, int x, int y)
    {
        using var picture = surface.Snapshot();
        using var pixels = picture.PeekPixels();
        return pixels.GetPixelColor(x, y);
    }

    [Fact]
    public void Only_what_changed_is_painted_again()
    {
        _scene.LoadScreen("<object name='Still' left='0' top='0' width='100' height='100'/><object name='Moving' left='500' top='0' width='100' height='100'/>");
        var (still, moving) = (World.Find("Still")!.Add<Counted>(), World.Find("Moving")!.Add<Counted>());
        using var surface = SKSurface.Create(new SKImageInfo(1920, 1080));

        // Three frames with nothing changed must call each Paint once; the later ones reuse the
        // first drawing.
        for (int i = 0; i < 3; i++) UiPainter.Paint(surface.Canvas, Screen.Size);
        Assert.Equal((1, 1), (still.Times, moving.Times));

        // Anchored heights grow upwards, so -300 moves the box down, from 0–100 to 300–400.
        moving.Rect.AnchoredPosition += new System.Numerics.Vector2(0, -300);
        // Wiping the surface proves that the still box is drawn again from what was kept, though
        // its Paint is not called.
        surface.Canvas.Clear(SKColors.White);
        UiPainter.Paint(surface.Canvas, Screen.Size);
        Assert.Equal((1, 2), (still.Times, moving.Times));
        Assert.Equal((SKColors.White, SKColors.Red, SKColors.Red), (Pixel(surface, 550, 50), Pixel(surface, 550, 350), Pixel(surface, 50, 50)));

        World.Find("Moving")!.IsOn = false;
        surface.Canvas.Clear(SKColors.White);
        UiPainter.Paint(surface.Canvas, Screen.Size);
        Assert.Equal(SKColors.White, Pixel(surface, 550, 350));
    }

    [Fact]
    public void A_mask_takes_the_colours_of_its_material()
    {
        _scene.LoadScreen("<object name='Kit' left='0' top='0' width='300' height='100'><Picture/></object>");
        var material = new Material("kit");
        // Three stripes, each 10 wide, in red, green and blue. Stretched over the 300 wide picture
        // each covers 100 pixels, and the samples at 20, 150 and 280 fall one in each.
        material.Set("_MaskTexture", Texture.Painted(30, 10, canvas =>
        {
            using var paint = new SKPaint();
            foreach (var (x, color) in new[] { (0, SKColors.Red), (1, new SKColor(0, 255, 0)), (2, SKColors.Blue) })
            {
                paint.Color = color;
                canvas.DrawRect(x * 10, 0, 10, 10, paint);
            }
        }));
        // Red takes the first colour and green the second; blue has none set here and comes out
        // white.
        material.Set("_FirstColor", Color.Black);
        material.Set("_SecondColor", new Color(1, 1, 0));
        TestScene.Find<Picture>("Kit").Material = material;
        using var surface = SKSurface.Create(new SKImageInfo(1920, 1080));

        UiPainter.Paint(surface.Canvas, Screen.Size);

        Assert.Equal((SKColors.Black, SKColors.Yellow, SKColors.White), (Pixel(surface, 20, 50), Pixel(surface, 150, 50), Pixel(surface, 280, 50)));
    }

    /// <summary>
    /// The card covers 100 to 300 both ways, so 105 lies by its corner and 200 in its middle. A
    /// flash changes both alike, a shine only the middle, and a fully transparent picture stays
    /// transparent.
    /// </summary>
    [Theory]
    [InlineData("#FF0000", "_FlashAmount", 0, "#FFFF0000", "#FFFF0000")]
    [InlineData("#FF0000", "_FlashAmount", 1, "#FFFFFFFF", "#FFFFFFFF")]
    [InlineData("#FF0000", "_ShineIntensity", 1, "#FFFF0000", "#FFFFCCCC")]
    [InlineData("#FFFFFF00", "_FlashAmount", 0, "#00000000", "#00000000")] // lies over a card
    public void A_shine_lights_its_picture(string color, string input, float value, string corner, string middle)
    {
        _scene.LoadScreen($"<object name='Card' left='100' top='100' width='200' height='200'><Picture color='{color}'><Material shader='shine'/></Picture></object>");
        using var surface = SKSurface.Create(new SKImageInfo(1920, 1080));
        // Painted once before the input changes, so the second paint must notice a new value in a
        // material already drawn.
        UiPainter.Paint(surface.Canvas, Screen.Size);

        TestScene.Find<Picture>("Card").Material!.Set(input, value);
        UiPainter.Paint(surface.Canvas, Screen.Size);

        Assert.Equal((SKColor.Parse(corner), SKColor.Parse(middle)), (Pixel(surface, 105, 105), Pixel(surface, 200, 200)));
    }

    [Theory]
    [InlineData("PiecesToPress")]
    [InlineData("PiecesToFillIn")]
    [InlineData("PiecesToRead")]
    public void A_full_menu_costs_little_once_it_stands(string name)
    {
        Content.LoadScene(name);
        _scene.Step(0.5f);
        // Taken out before timing, so that only the standing menu is measured.
        foreach (var moving in World.All<Waiting>()) moving.Object.Remove();
        using var surface = SKSurface.Create(new SKImageInfo(1280, 720));
        // Must match the surface, or the menu would be laid out for another size than the one
        // painted.
        Screen.Size = new(1280, 720);

        var times = new List<double>();
        for (int i = 0; i < 60; i++)
        {
            long start = Stopwatch.GetTimestamp();
            _scene.Step();
            UiPainter.Paint(surface.Canvas, Screen.Size);
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        Screen.Size = new(1920, 1080);

        times.Sort();
        // The median of 60 frames, item 30 after sorting, so a few slow frames, such as the first
        // full painting, do not decide.
        Assert.InRange(times[times.Count / 2], 0, 4); // ms; painted anew it takes 2 to 10
        Assert.Empty(_scene.Errors);
    }

    [Fact]
    public void A_menu_that_stands_makes_no_garbage()
    {
        Content.LoadScene("PiecesToRead");
        // With a player listening, the bytes counted include those of reading input.
        World.Keeper.Object.Add<PlayerInput>(player => player.Actions = Content.Resource<InputAsset>("input/engine")!);
        using var surface = SKSurface.Create(new SKImageInfo(1920, 1080));
        // These frames let one-time work, such as filling caches, happen before the count starts.
        Frames(60);

        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(100);
        // Only this thread's bytes count. The division drops the remainder, so up to 899 bytes
        // over the 100 frames still pass.
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / 100, 0, 8); // bytes a frame

        void Frames(int count)
        {
            for (int i = 0; i < count; i++)
            {
                Loop.RunFrame(0.02f);
                UiPainter.Paint(surface.Canvas, Screen.Size);
            }
        }
    }

    [Fact]
    public void What_a_camera_drew_is_let_go_when_it_draws_again()
    {
        _scene.LoadScreen("<object name='View' left='0' top='0' width='100' height='100'><TextureView/></object>");
        var drawn = new RenderTexture(16, 16);
        TestScene.Find<TextureView>("View").Texture = drawn;
        using var surface = SKSurface.Create(new SKImageInfo(1920, 1080));
        var given = new List<SKImage>();
        // Hands out a new image at each call and keeps a reference, so that the test can see later
        // which ones were released.
        UiPainter.OnCard = _ =>
        {
            given.Add(SKImage.Create(new SKImageInfo(16, 16)));
            return given[^1];
        };
        try
        {
            for (int i = 0; i < 3; i++)
            {
                // Marks the texture as newly drawn, so each round needs a new image in place of
                // the last.
                drawn.MarkDrawn();
                _scene.Step();
                UiPainter.Paint(surface.Canvas, Screen.Size);
            }
        }
        finally { UiPainter.OnCard = null; }
        // SkiaSharp sets a disposed object's handle to zero. The first two images have been
        // replaced and let go; the third is still in use and must live.
        Assert.Equal([true, true, false], given.Select(image => image.Handle == 0));
    }

    [Fact]
    public void White_text_reads_on_every_ground()
    {
        // Tries 24 hues with three lights and three strengths, 216 grounds in all. The second
        // colour stands 120 degrees on and wraps round: 270 becomes 30.
        for (int hue = 0; hue < 360; hue += 15)
            foreach (float light in (float[])[0.05f, 0.5f, 1])
                foreach (float strength in (float[])[0, 0.6f, 1])
                {
                    var ground = new Ground(Color.FromHsv(hue / 360f, strength, light), Color.FromHsv((hue + 120) % 360 / 360f, 1, 0.4f));
                    // Takes the worst of six pairs, white and the soft colour on each of three
                    // surfaces, so one poor pair fails the ground.
                    float least = new[] { ground.Base, ground.Band, ground.Wall }.Min(on => MathF.Min(Oklch.Contrast(SKColors.White, on), Oklch.Contrast(ground.Soft, on)));
                    Assert.True(least >= 4.5f, $"hue {hue}, strength {strength}, light {light}: {least}");
                }
    }

    [Fact]
    public void The_look_has_no_faults() => Assert.Empty(UiLook.Faults);
}
