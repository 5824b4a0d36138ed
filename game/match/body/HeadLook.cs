using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Turns a figure's head to a fixed point.</summary>
public sealed class HeadLook : Component, IBendsPose
{
    public Vector3 target;
    public float weight = 1;

    public void Bend(PoseGoals goals) => (goals.LookAt, goals.LookWeight, goals.HeadWeight) = (target, weight, 1);
}
