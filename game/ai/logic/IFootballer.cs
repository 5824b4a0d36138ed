using System.Numerics;

namespace Touchline;

/// <summary>All that pass and dribble decisions ask about a man, so that they also work on a drawn-up situation.</summary>
public interface IFootballer
{
    Vector3 Position { get; }
    Vector3 Velocity { get; }

    /// <summary>Where his body looks, which need not be where he runs.</summary>
    Vector3 Facing { get; }

    /// <summary>His place in the line-up.</summary>
    Positions Role { get; }

    int PassingSkill { get; }
    int LongBallSkill { get; }

    /// <summary>Stands offside now, or was caught there.</summary>
    bool IsOffside { get; }

    /// <summary>Real time of his latest one-two.</summary>
    float LastWallPassTime { get; }

    DecideAction LastDribbleAction { set; }
}
