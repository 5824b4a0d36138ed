namespace Touchline;

// Bare: delete this file with the landing of the real type.
public abstract class BaseBehaviour { public bool ForceBehaviour, _isAlreadyActive; public abstract bool Behave(bool isAlreadyActive); }
