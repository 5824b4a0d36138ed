using System.Numerics;

namespace Turf;

/// <summary>Turns a written move into poses: feet stay where they stand, nothing sinks into the grass, hands follow the ball they hold.</summary>
sealed class MoveBaker(Move move)
{
    readonly Legs _legs = new(move);
    readonly Arms _arms = new(move);

    public static MovePoses Bake(Move move) => move.Gait.Count > 0 ? GaitBaker.Bake(move) : new MoveBaker(move).Bake();

    MovePoses Bake()
    {
        int count = MovePoses.CountOf(move);
        float firstGrip = move.Holds.Select(hold => hold.From).DefaultIfEmpty().Min();
        var poses = new MovePoses(count, move.Loops);
        for (int i = 0; i < count; i++)
        {
            var now = new Moment(move, move.Seconds * i / (move.Loops ? count : count - 1));
            // A ball that he is about to grasp waits where his hands will be.
            if (now.Time < firstGrip) poses.Set(i, PoseAt(now), now.SeenFrom(move.Ball.At(firstGrip)), held: 1);
            else poses.Set(i, PoseAt(now), now.Ball, now.Ball == null ? 0 : Arms.GripOn(move, now.Time));
        }
        if (move.Loops && move.Root.Keys.Count > 0) poses.Way = new(move.Root.Keys[^1].Values[0], 0, move.Root.Keys[^1].Values[1]);
        return poses;
    }

    Pose PoseAt(Moment now)
    {
        float[] b = move.Body.At(now.Time);
        float tilt = MathF.IEEERemainder(b[4], 360);
        var pose = new Pose { Shift = new(b[0], b[1], b[2]) };
        pose[BodyPart.Hips] = Joints.Turn(b[4], b[3], b[5]);
        Joints.Spine(pose, b[6], b[7], b[8]);
        // The head stays level and looks ahead as far as the neck allows.
        Joints.Head(pose, b[9] - Math.Clamp(0.8f * (tilt + b[6]), -35, 35), b[10] - Math.Clamp(0.85f * (b[3] + b[7]), -60, 60),
            -Math.Clamp(0.7f * (b[5] + b[8]), -25, 25));

        _legs.Place(pose, now);
        _arms.Place(pose, now);
        return pose;
    }
}
