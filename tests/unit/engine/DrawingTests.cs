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
        one.Materials[0].MainColor = Color.White;
        one.Materials[0].Set("_Power", 2f);
        Assert.Equal((Color.Red, 0f, kit.Name), (other.Materials[0].MainColor, other.Materials[0].Float("_Power"), one.Materials[0].Name));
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
        material.Set("_Unknown", 1f);
        Assert.All(inputs.Split(' '), input => Assert.True(material.Has(input)));
        Assert.False(material.Has("_Unknown"));
    }

    [Fact]
    public void Keywords_and_defaults_follow_the_shader()
    {
        var material = new Material("footballer");
        Assert.Equal((true, false, 0.62f), (material.Declares("SMALL"), material.Declares("_OTHER"), material.Color("_SkinColor").G));
        material.Shader = "blob";
        Assert.Equal((false, 1f), (material.Declares("SMALL"), material.Float("_Power")));
    }
}
