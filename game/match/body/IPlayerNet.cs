namespace Touchline;

/// <summary>The networked copy of a body, on a gameplay server.</summary>
public interface IPlayerNet
{
    /// <summary>Clients play the same clip.</summary>
    PlayerAnimatorVariable NetworkcurTriggerAnim { set; }

    /// <summary>How far a keeper's hands reach for the ball.</summary>
    float NetworkIKHandValue { set; }
}
