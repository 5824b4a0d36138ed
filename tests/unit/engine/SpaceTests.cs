/*
 * Pins the conventions of the engine's geometry: axes and turning directions, how a child's place
 * follows from its parent's, and the order and reach of the searches in World. The place tests
 * build SceneObjects by hand, while the search test loads a small scene from text. Vectors are
 * compared through Near, which allows a distance below 0.001 for rounding.
 */
using System.Numerics;

namespace Touchline.Tests;

public class SpaceTests
{
    readonly TestScene _scene = new();

    static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"{actual} should be {expected}");

    [Fact]
    public void The_world_is_left_handed()
    {
        Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Geometry.FromEuler(0, 90, 0)));
        // Pitch 20 lifts what points backwards: (0, 0, -1) becomes (0, sin 20°, -cos 20°).
        Near(new(0, 0.342f, -0.940f), Vector3.Transform(-Vector3.UnitZ, Geometry.FromEuler(20, 0, 0)));
        Assert.Equal(90, Geometry.SignedAngle(Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY), 3);
        Near(new(10, 200, 30), Geometry.ToEuler(Geometry.FromEuler(10, 200, 30)));
    }

    [Fact]
    public void Places_compose_and_can_be_kept_while_the_parent_changes()
    {
        var bus = new SceneObject("Bus");
        bus.Place.Set(new(10, 0, 5), Geometry.FromEuler(0, 90, 0));
        bus.Place.LocalScale = new(2);
        var seat = new SceneObject("Seat", bus);
        seat.Place.LocalPosition = new(0, 1, 3);
        // Scale, turn, then shift: (0, 1, 3) doubled is (0, 2, 6), turned by 90° it is (6, 2, 0),
        // and with the bus at (10, 0, 5) it ends at (16, 2, 5).
        Near(new(16, 2, 5), seat.Place.Position);
        Near(Vector3.UnitX, seat.Place.Forward);
        Near(new(1, 2, 3), seat.Place.ToLocal(seat.Place.ToWorld(new(1, 2, 3))));

        seat.PutUnder(null, keepWorldPlace: true);
        bus.Place.Position = Vector3.Zero;
        Near(new(16, 2, 5), seat.Place.Position);
        Near(new(2), seat.Place.Scale);
        Near(new(4), new Template(seat).Copy(Vector3.Zero, Quaternion.Identity, bus).Place.Scale); // a copy keeps its own scale

        // Without keepWorldPlace the local values stay and the world place follows the new parent.
        seat.PutUnder(bus);
        Near(bus.Place.ToWorld(seat.Place.LocalPosition), seat.Place.Position);
    }

    [Fact]
    public void Straight_down_and_straight_ahead_are_directions_like_any_other()
    {
        var place = new SceneObject().Place;
        place.Up = Vector3.UnitZ;
        Near(Vector3.UnitZ, place.Up);

        place.LookAt(-Vector3.UnitY);
        Near(new(90, 0, 0), place.Angles);
    }

    [Fact]
    public void An_endless_time_step_ends_the_way()
    {
        var speed = Vector3.One;
        Near(Vector3.UnitX, Geometry.DampTowards(Vector3.Zero, Vector3.UnitX, ref speed, 0.3f, float.PositiveInfinity, float.PositiveInfinity));
        // Infinity times 0 is NaN, and Blend has to give the goal for it too.
        Near(Vector3.UnitX, Geometry.Blend(Vector3.Zero, Vector3.UnitX, float.PositiveInfinity * 0));
        Assert.Equal(Vector3.Zero, speed);
    }

    [Fact]
    public void Searches_go_depth_first_in_order_and_skip_what_is_hidden()
    {
        _scene.Load("""
            <scene>
              <object name="A"><Lamp Power="1" /><object name="B"><Lamp Power="2" /></object><object name="C" on="no"><Lamp Power="3" /></object></object>
              <object name="D" tag="Head"><Lamp Power="4" /></object>
            </scene>
            """);

        Assert.Equal([1, 2, 4], World.All<Lamp>().Select(lamp => (int)lamp.Power));
        Assert.Equal([1, 2, 3, 4], World.All<Lamp>(alsoHidden: true).Select(lamp => (int)lamp.Power));
        // Find("C") gives null because C is off, though Find on an object reaches it and ignores
        // case.
        Assert.Equal(("B", null, "D"), (World.Find("A/B")?.Name, World.Find("C")?.Name, World.WithTag("Head")?.Name));
        Assert.Equal("C", World.Find("A")!.Find("c")?.Name);
        Assert.Same(World.Find("A"), World.Find("B")!.Parent!.Get<Lamp>()!.Object);
    }
}
