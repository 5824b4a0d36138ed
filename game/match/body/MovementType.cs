namespace Touchline;

/// <summary>The effort of a move order.</summary>
public enum MovementType { Relax = 0, Normal = 1, BestHeCanDo = 2 }
