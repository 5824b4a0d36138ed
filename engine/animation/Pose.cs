using System.Numerics;

namespace Turf;

/// <summary>The turn of every bone of the human figure against its parent, and where the hips have moved.</summary>
sealed class Pose
{
    readonly Quaternion[] _turns = new Quaternion[Human.Bones];

    public Vector3 Shift; // of the hips, m

    public Pose() => Array.Fill(_turns, Quaternion.Identity);

    public ref Quaternion this[BodyPart part] => ref _turns[(int)part];

    public Span<Quaternion> Turns => _turns;

    public void ToWorld(in Matrix4x4 figure, Span<Matrix4x4> world)
    {
        for (int i = 0; i < Human.Bones; i++)
        {
            int parent = Human.Parent[i];
            var bone = Matrix4x4.CreateFromQuaternion(_turns[i]);
            bone.Translation = parent < 0 ? Human.FromParent[i] + Shift : Human.FromParent[i];
            world[i] = bone * (parent < 0 ? figure : world[parent]);
        }
    }

    public void CopyTo(Pose other)
    {
        _turns.CopyTo(other._turns, 0);
        other.Shift = Shift;
    }
}
