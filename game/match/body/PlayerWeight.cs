using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Bones that a heavier man has thicker. Models carry it; the match doesn't use it.</summary>
public sealed class PlayerWeight : Component
{
    public KeyedCurve? weightEffectCurve;
    public float weightEffect;
    public BoneWeight[] boneWeights = [];
    public bool updateIt;
    public float target;

    public void SetWeight(float weight) { }
}

public sealed class BoneWeight
{
    public SceneObject bone = null!;
    public Vector3 defaultScale = Vector3.One, scaleAxisByWeight;
    public float scaleMod;

    public void SetWeight(float weight) => bone.Place.LocalScale = defaultScale + scaleAxisByWeight * (scaleMod * weight);
}
