namespace Touchline;

/// <summary>Somebody on his way to the ball, as his opponents judge him.</summary>
public interface IBallChasing
{
    /// <summary>Metres he still needs, roughly; -1 when he is no chaser.</summary>
    float ChasingDistance { get; }
    PlayerBase ActivePlayer { get; }
}
