using Turf;

namespace Touchline;

/// <summary>Leaves its object off in a process where nobody plays or watches.</summary>
public sealed class ForUsers : Component
{
    protected override void Wired() => Object.IsOn = InputMobile.Instance != null;
}
