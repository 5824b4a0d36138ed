using System.Numerics;
using static System.MathF;

namespace Turf;

/// <summary>
/// How a figure really moves over the grass, which its legs have to show. Who runs fast to the side or back turns his body into his way
/// and looks over his shoulder, though whoever moves him keeps him facing something else.
/// </summary>
sealed class Stride
{
    const float Placed = 15; // m/s; faster is no movement
    const float Ease = 0.06f; // s
    const float RunsRound = 360, Quickest = 600; // degrees a second, running and in a clip that needs him turned
    const float MostOff = 30; // degrees between way and figure while he turns into it
    const float MostTwisted = 40; // degrees between hips and chest

    Vector3 _place, _velocity; // m, m/s
    Vector2 _seenByObject; // the velocity to the right and ahead of where the object faces
    bool _isFresh = true, _runsItsWay;
    float _facing; // of the object, degrees
    float _heading; // degrees between the object's facing and the figure's, which takes its time to turn

    public readonly Footing Feet = new();

    public float Pace => _velocity.Length(); // m/s

    /// <summary>The velocity as the figure sees it.</summary>
    public Vector2 Seen { get; private set; }

    /// <param name="gaitShare">How much of the pose walks or runs.</param>
    public void Follow(Placement place, float seconds, float gaitShare)
    {
        Feet.Wait(seconds);
        var position = place.Position;
        var moved = (position - _place) / seconds;
        _place = position;
        var forward = place.Forward;
        float facing = float.RadiansToDegrees(Atan2(forward.X, forward.Z));
        if (_isFresh || moved.LengthSquared() > Placed * Placed) (moved, _velocity, _facing, _heading) = (Vector3.Zero, Vector3.Zero, facing, 0);
        _isFresh = false;
        _heading -= facing - _facing;
        _facing = facing;

        _velocity += (moved.Flat() / Max(0.5f, place.Scale.Y) - _velocity) * Min(1, seconds / Ease);
        _seenByObject = new(Vector3.Dot(_velocity, place.Right), Vector3.Dot(_velocity, forward));
        TurnIntoWay(seconds, gaitShare);

        float seen = Angle - _heading;
        if (_runsItsWay) seen = Math.Clamp(MathF.IEEERemainder(seen, 360), -MostOff, MostOff); // he is on his way round
        var (sin, cos) = SinCos(float.DegreesToRadians(seen));
        Seen = new Vector2(sin, cos) * Pace;
    }

    /// <summary>Of the way, from where the object faces.</summary>
    float Angle => float.RadiansToDegrees(Atan2(_seenByObject.X, _seenByObject.Y));

    void TurnIntoWay(float seconds, float gaitShare)
    {
        float pace = Pace, off = Abs(Angle);
        float mostAside = off < 60 ? 2 : off < 120 ? 2.4f : 3.2f; // m/s at which it gets easier to turn and run
        _runsItsWay = gaitShare > 0.5f && pace > (_runsItsWay ? mostAside - 0.7f : mostAside);

        float turn = MathF.IEEERemainder((_runsItsWay ? Angle : 0) - _heading, 360);
        float most = seconds * float.Lerp(Quickest, RunsRound, gaitShare);
        _heading += Math.Clamp(turn, -most, most);
        _heading = MathF.IEEERemainder(_heading, 360);
    }

    /// <summary>Turns a pose into the way; the chest stays behind a little.</summary>
    public void Turn(Pose pose, float gaitShare)
    {
        if (Abs(_heading) < 0.5f) return;
        var turn = Joints.Turn(0, _heading, 0);
        pose[BodyPart.Hips] = turn * pose[BodyPart.Hips];
        pose.Shift = Vector3.Transform(pose.Shift, turn);
        float twist = MostTwisted * Math.Clamp(1.5f * Sin(float.DegreesToRadians(_heading)), -1, 1); // none when he runs straight away
        var back = Joints.Turn(0, -twist * gaitShare / 3, 0);
        foreach (var part in PoseBlend.Trunk) pose[part] = back * pose[part];
    }
}
