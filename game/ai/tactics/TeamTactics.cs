namespace Touchline;

public sealed class TeamTactics;
