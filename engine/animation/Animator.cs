using System.Numerics;

namespace Turf;

/// <summary>Parts of a body that game code asks for.</summary>
public enum BodyPart { Hips, Chest, Neck, Head, LeftUpperArm, RightUpperArm, LeftHand, RightHand, LeftFoot, RightFoot }

/// <summary>Where one layer of an animator is.</summary>
public readonly record struct StateInfo(int Hash, string Name, string Tag, float NormalisedTime, float Length, bool Loops)
{
    public bool Is(string name) => Hash == Animator.Hash(name);
}

/// <summary>Plays the clips of a controller on a skeleton and calls the clips' events.</summary>
public sealed class Animator : Component
{
    /// <summary>Content address of the controller.</summary>
    public string Controller = "";
    public float Speed = 1;
    public bool OnRealTime;
    public bool EventsOn = true;
    public float[] LayerWeights = [1];

    /// <summary>One number names a parameter, a trigger and the state of the same name. Saved replays rely on it.</summary>
    public static int Hash(string name)
    {
        uint hash = 2166136261;
        foreach (char c in name) hash = (hash ^ c) * 16777619;
        return (int)hash;
    }

    public void Fire(int trigger) { }
    public void Fire(string trigger) => Fire(Hash(trigger));
    public void Unfire(int trigger) { }
    public void Set(int name, float value) { }
    public void Set(int name, bool value) { }
    public void Set(int name, int value) { }
    public float GetFloat(int name) => 0;
    public bool GetBool(int name) => false;
    public int GetInt(int name) => 0;

    public StateInfo Current(int layer = 0) => default;
    public StateInfo? Next(int layer = 0) => null;
    public string? TransitionName(int layer = 0) => null;
    public bool IsInTransition(int layer = 0) => TransitionName(layer) != null;

    public void Play(int state, int layer = 0, float normalisedTime = 0) { }
    public void Fade(int state, float seconds, int layer = 0, float normalisedTime = 0) { }
    public bool HasState(int layer, int state) => false;
    public int? StateByLow16(int layer, ushort bits) => null;
    public int Layer(string name) => -1;

    /// <summary>Applies requests, parameters and pose at once; with 0 seconds no event fires.</summary>
    public void Evaluate(float seconds) { }

    /// <summary>Default state, default parameters.</summary>
    public void StartOver() { }

    public SceneObject? Bone(BodyPart part) => null;
}

/// <summary>Takes the movement that a clip gives the whole figure.</summary>
public interface ITakesRootMotion
{
    void Move(Vector3 positionDelta, Quaternion rotationDelta);
}

/// <summary>Bends the pose after the clips: feet, hands, look.</summary>
public interface IBendsPose
{
    void Bend(PoseGoals goals);
}

/// <summary>Goals for hands, feet and look, worked into the pose after the clips.</summary>
public sealed class PoseGoals
{
    public enum Limb { LeftHand, RightHand, LeftFoot, RightFoot }

    public readonly Vector3[] Place = new Vector3[4];
    public readonly Quaternion[] Turn = new Quaternion[4];
    public readonly float[] PlaceWeight = new float[4], TurnWeight = new float[4];

    public Vector3 LookAt;
    public float LookWeight, BodyWeight, HeadWeight = 1, EyesWeight, LookLimit = 0.5f;

    /// <summary>Where the clip puts a limb.</summary>
    public Vector3 AnimatedPlace(Limb limb) => default;
    public Quaternion AnimatedTurn(Limb limb) => Quaternion.Identity;
}
