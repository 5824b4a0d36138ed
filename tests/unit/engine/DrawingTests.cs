/*
 * Checks cameras, materials, render textures, video players and what shaders declare, through
 * results that can be read back without a window. TestScene supplies the world in which the
 * components live; the video test moves time on itself with Loop.RunFrame.
 */
using System.Numerics;

namespace Touchline.Tests;

public class DrawingTests
{
    readonly TestScene _scene = new();

    [Fact]
    public void A_camera_has_the_right_on_its_right_and_finds_back_from_the_screen()
    {
        var camera = _scene.Add<Camera>();
        camera.Place.Position = new(0, 1, -10);
        var ball = new Vector3(2, 3, 4);
        var seen = camera.ToScreen(ball);
        // The ball lies 2 to the right, 2 above and 14 ahead of the camera, so it must appear
        // beyond the middle on both axes; screen Y therefore grows upwards.
        Assert.True(seen.X > Screen.Size.X / 2 && seen.Y > Screen.Size.Y / 2);

        var ray = camera.PointToRay(new(seen.X, seen.Y));
        Assert.Equal(0, Geometry.Angle(ray.Direction, ball - camera.Place.Position), 0.1f);
    }

    [Fact]
    public void Own_materials_leave_the_other_figure_as_it_is()
    {
        var kit = new Material { Name = "Kim_Outfit_1", MainColor = Color.Red };
        var (one, other) = (_scene.Add<MeshRenderer>(), _scene.Add<MeshRenderer>());
        one.SetMaterials(kit);
        other.SetMaterials(kit);
        // Both renderers were given the same material, yet a change made through Materials stays
        // with the one renderer, and its copy keeps the name.
        one.Materials[0].MainColor = Color.White;
        one.Materials[0].Set("_Power", 2f);
        Assert.Equal((Color.Red, 0f, kit.Name), (other.Materials[0].MainColor, other.Materials[0].Float("_Power"), one.Materials[0].Name));
    }

    [Fact]
    public void The_main_camera_comes_back_when_a_later_one_goes()
    {
        var first = new SceneObject("Match").Add<Camera>(camera => camera.IsMain = true);
        var second = new SceneObject("Close-up").Add<Camera>(camera => camera.IsMain = true);
        Assert.Same(second, Camera.Main);
        // The fallback to the first camera must work at once, as no frame runs before the next
        // check.
        second.Object.Remove();
        Assert.Same(first, Camera.Main);
    }

    [Fact]
    public void A_render_texture_reads_back_without_a_window()
    {
        var texture = new RenderTexture(1, 1);
        texture.Clear(Color.Red);
        // One pixel gives four bytes, in the order red, green, blue, alpha.
        Assert.Equal([255, 0, 0, 255], texture.ReadBack().Pixels!);
    }

    [Fact]
    public void A_video_is_prepared_once_and_reports_its_first_frame_after_every_rewind()
    {
        var player = new SceneObject("Film").Add<VideoPlayer>(player => (player.Source, player.ReportsFrames) = ("videos/none", true));
        var told = new List<string>();
        player.Prepared += _ => told.Add("prepared");
        player.FrameReady += (_, frame) => told.Add($"{frame}");

        player.Prepare();
        player.Play();
        // These 0.05 seconds are enough for frames 0 and 1 only. Play after Prepare adds no second
        // "prepared", and the rewind makes frame 0 count as new.
        for (int i = 0; i < 5; i++) Loop.RunFrame(0.01f);
        player.Rewind();
        Loop.RunFrame(0.01f);

        Assert.Equal(["prepared", "0", "1", "0"], told);
    }

    [Theory]
    [InlineData("kit", "_MaskTexture _FirstColor _SecondColor")]
    [InlineData("badge", "_MaskTexture _FirstColor _SecondColor")]
    [InlineData("footballer", "_MaskTexture _BootColor _SockAccessoriesColor _GKGlovesColor _SkinColor _PlayerNumberRenderTexture _PlayerNameRenderTexture _FakeClothPower")]
    [InlineData("blob", "_Power _ConstantPower")]
    [InlineData("trail", "_main_texture _color_fresnel_emission _alpha")]
    [InlineData("shine", "_FlashAmount _ShineIntensity")]
    [InlineData("net", "_NetsFactor _BallPosition")] // in its own vertex shader
    [InlineData("pitch", "_SHADER_LAYER_COUNT _UnscaledTime")] // one of them included
    public void A_material_has_what_its_shader_offers(string shader, string inputs)
    {
        var material = new Material(shader);
        // Setting a name the shader lacks must not make Has answer true for it.
        material.Set("_Unknown", 1f);
        Assert.All(inputs.Split(' '), input => Assert.True(material.Has(input)));
        Assert.False(material.Has("_Unknown"));
    }

    [Fact]
    public void Keywords_and_defaults_follow_the_shader()
    {
        var material = new Material("footballer");
        Assert.Equal((true, false, 0.62f), (material.Declares("SMALL"), material.Declares("_OTHER"), material.Color("_SkinColor").G));
        // Changing the shader swaps keywords and defaults together: SMALL is no longer declared,
        // and _Power reads 1 although nothing has set it.
        material.Shader = "blob";
        Assert.Equal((false, 1f), (material.Declares("SMALL"), material.Float("_Power")));
    }
}
