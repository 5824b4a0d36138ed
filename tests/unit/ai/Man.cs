using System.Numerics;
using Touchline;

namespace Touchline.Tests;

/// <summary>A footballer in a drawn-up situation: only where he is and how he moves.</summary>
sealed class Man(Positions role, float x, float z) : IFootballer
{
    public Vector3 Position { get; init; } = new(x, 0, z);
    public Vector3 Velocity { get; init; }
    public Vector3 Facing { get; init; } = Vector3.UnitX;
    public Positions Role => role;
    public int PassingSkill { get; init; } = 80;
    public int LongBallSkill { get; init; } = 80;
    public bool IsOffside { get; init; }
    public float LastWallPassTime { get; init; } = -100;
    public DecideAction LastDribbleAction { get; set; }

    public override string ToString() => $"{role} {Position.X}|{Position.Z}";
}
