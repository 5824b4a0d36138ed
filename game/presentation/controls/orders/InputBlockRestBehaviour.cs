namespace Touchline;

/// <summary>Keeps everything after it in the list from running for a footballer whom the user steers. No footballer has it yet.</summary>
public sealed class InputBlockRestBehaviour : BaseBehaviour
{
    public override bool Behave(bool isAlreadyActive) => isInputControlled;
}
