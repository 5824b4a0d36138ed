namespace Touchline;

/// <summary>Where the men of one formation stand, for every situation and place of the ball.</summary>
public sealed class TeamTactics;
