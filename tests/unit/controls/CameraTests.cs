/*
 * Places the match camera by hand and checks where it ends up, what it sees and how far the user
 * can turn or zoom it. The constructor builds a pitch, sets its match to Freeze and makes the
 * camera fast; Show then picks a view, sets the point to look at and runs five frames before a
 * test measures. Corner views come from the camera's own calls, drag and wheel from fed input.
 */
using System.Numerics;

namespace Touchline.Tests;

/// <summary>Where the match camera stands, without a match to follow it.</summary>
public class CameraTests
{
    readonly Pitch _pitch;
    readonly CameraSystem _camera;

    public CameraTests()
    {
        var scene = new TestScene();
        InputMobile.Load();
        _pitch = new(scene);
        _camera = CameraSystem.Instance!;
        // So quick that the camera has reached its place within the tenth of a second that Show
        // lets pass.
        _camera.smoothSpeed = 1000;
        _pitch.Match.isReplay = false;
        _pitch.Match.MatchFlags = MatchStatus.Freeze;
    }

    void Show(Vector3 at, string? view = null)
    {
        if (view != null) _pitch.Scene.Await(_camera.SwitchCamera(view));
        _camera.TargetPosition = at;
        _pitch.Scene.Step(0.1f);
    }

    /// <summary>
    /// x, y and z are counted from the point looked at: for Stadium the camera is expected at 70,
    /// 10, 45.
    /// </summary>
    [Theory]
    [InlineData("Stadium", 20, 10, 0, 35)]
    [InlineData("StadiumHigh", 0, 50, 0, 30)]
    [InlineData("Broadcast", 0, 14.79f, -31.72f, 42)]
    public void Each_view_has_its_place(string view, float x, float y, float z, float fieldOfView)
    {
        var at = new Vector3(50, 0, 45);
        Show(at, view);
        var way = _camera.Place.Position - at;
        Assert.True(Vector3.Distance(way, new(x, y, z)) < 0.1f, $"{way}");
        Assert.Equal(fieldOfView, _camera.camera.FieldOfView, 0.1f);
    }

    [Fact]
    public void Stands_are_never_entered()
    {
        foreach (string view in (string[])["Tele", "Broadcast", "Stadium"])
            foreach (float x in (float[])[2, 58, 115])
                foreach (float z in (float[])[1, 38, 75])
                {
                    Show(new(x, 0, z), view);
                    var place = _camera.Place.Position;
                    Assert.Equal(0, Physics.OverlapBox(place, new(0.3f), new Collider[1], LayerMask.Of("Stadium")));
                }
    }

    [Fact]
    public void Set_pieces_give_the_view_back()
    {
        Show(new(50, 0, 45), "Broadcast");
        _camera.SetCameraCorner(new(58, 0, 38), new(117, 0, 0), 0, 15);
        // The second corner comes while the first is still shown; it must not make Corner the view
        // to go back to.
        _camera.SetCameraCorner(new(58, 0, 38), new(117, 0, 76), 0, 15);
        Assert.Equal("Corner", _camera.cameraType);
        _camera.ResetToCamSel();
        Assert.Equal("Broadcast", _camera.cameraType);
        _camera.ResetToCamSel();
        Assert.Equal("Broadcast", _camera.cameraType);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 76)]
    [InlineData(117, 0)]
    [InlineData(117, 76)]
    public void Corner_shows_the_taker_and_the_box(float x, float z)
    {
        _camera.SetCameraCorner(new(58, 0, 38), new(x, 0, z), 0, 15);
        _pitch.Scene.Step(0.1f);
        _pitch.Scene.Step(0.1f);
        // The second point lies 11 m before the goal at the corner's own end of the pitch.
        foreach (var place in (Vector3[])[new(x, 0, z), new(x == 0 ? 11 : 106, 0, 38)])
        {
            var seen = _camera.camera.ToScreen(place);
            Assert.True(seen.Z > 0 && seen.X > 0 && seen.Y > 0 && seen.X < Screen.Size.X && seen.Y < Screen.Size.Y, $"{seen}");
        }
    }

    /// <summary>
    /// Wheel 9 ends at the nearest distance, 2, and -1 at the farthest, 10; two seconds let the
    /// orbit settle.
    /// </summary>
    [Theory]
    [InlineData(1, 5)]
    [InlineData(9, 2)]
    [InlineData(-1, 10)]
    public void Wheel_brings_the_orbit_nearer_within_its_limits(float wheel, float distance)
    {
        var ball = new SceneObject("Ball");
        var orbit = new SceneObject("Orbit").Add<BallCameraTouchZoom>(camera => camera.ball = ball);
        _pitch.Scene.Step();
        InputFeed.Wheel(wheel);
        _pitch.Scene.Step(2);
        Assert.Equal(distance, orbit.Place.Position.Flat().Length(), 0.01f);
    }

    [Fact]
    public void Drag_turns_the_view_within_its_limits()
    {
        Show(new(50, 0, 45), "Broadcast");
        InputFeed.Pointer(new(960, 200));
        InputFeed.Button(0, true);
        // The press gets a frame of its own, so that the move of 500 pixels across and 880 down
        // counts as a drag.
        _pitch.Scene.Step();
        InputFeed.Pointer(new(1460, 1080));
        _pitch.Scene.Step();
        Assert.Equal((100, -40), _camera.Orbit);
    }
}
