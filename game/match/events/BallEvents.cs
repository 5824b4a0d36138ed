using System.Numerics;

namespace Touchline;

// What the ball's detectors report. Power is the ball's speed in m/s.

public sealed record BallHitNetEvent(float Power) : IBaseEvent;

/// <summary>Follows the <see cref="BallHitNetEvent"/> of the same contact.</summary>
public sealed record BallHitTheWoodWorkEvent(float Power) : IBaseEvent;

/// <summary>Against the outside of the net.</summary>
public sealed record BallOutByNetEvent(float Power) : IBaseEvent;

/// <summary>True: the away side scored.</summary>
public sealed record GoalEvent(bool HomeOrAway) : IBaseEvent;

/// <summary>Over a goal line beside the goal. Part: 0 or 1 at the home goal, 2 or 3 at the away goal, odd in the far half.</summary>
public sealed record OutEvent(int Part) : IBaseEvent;

public sealed record ThrowInEvent(Vector3 Position) : IBaseEvent;
