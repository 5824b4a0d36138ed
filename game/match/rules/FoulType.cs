namespace Touchline;

/// <summary>The restart that <see cref="MatchManager.Foul"/> sets up. A penalty is a free kick while isPenalty is set.</summary>
public enum FoulType { Foul = 0, ThrowIn = 1, GoalKick = 2, FreeKick = 3, Penalty = 4 }
