using System.Numerics;

namespace Touchline;

/// <summary>A team-mate who could be passed to from some point of the pitch.</summary>
public sealed class PassOption
{
    public required IFootballer receiver;
    public Vector3 passTarget;
    public float score;
}
