using Turf;

namespace Touchline;

/// <summary>Turns the events of a body's clips into touches of the ball.</summary>
public sealed partial class PlayerEventReceiver : Component
{
    /// <summary>Runs once, at the next "PushBall" event.</summary>
    public Action? action;
}
