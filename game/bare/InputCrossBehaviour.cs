namespace Touchline;

// Bare: delete this file with the landing of the real type.
public sealed class InputCrossBehaviour : BaseBehaviour { public override bool Behave(bool isAlreadyActive) => false; }
