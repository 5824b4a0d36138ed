namespace Touchline;

// Bare: delete this file with the landing of the real type.
public struct MatchCreateRequest { public TeamEntry homeTeam, awayTeam; }
