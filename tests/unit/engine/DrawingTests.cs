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
        Assert.Equal((Color.Red, false, kit.Name), (other.Materials[0].MainColor, other.Materials[0].Has("_Power"), one.Materials[0].Name));
    }
}
