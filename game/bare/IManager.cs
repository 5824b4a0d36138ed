namespace Touchline;

// Bare: delete this file with the landing of the real type.
public interface IManager;
