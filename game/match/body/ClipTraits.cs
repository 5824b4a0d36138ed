namespace Touchline;

/// <summary>What a clip means for the man who plays it and for his ball, by the lists of the ball-hit settings.</summary>
[Flags]
public enum ClipTraits
{
    None = 0,
    BlocksBehaviours = 1,
    BlocksHits = 2,
    LocksMove = 4,
    Catches = 8,
    BallFollows = 16,
    BallFollowsMove = 32,
    BallFollowsVirtual = 64,
    MovesWithOrders = 128 // carried by its own steps while orders still count
}
