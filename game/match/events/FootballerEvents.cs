namespace Touchline;

/// <summary>Something about one footballer. Nobody listens to this class itself.</summary>
public abstract record AbstractPlayerEvent(PlayerBase Player) : IBaseEvent;

/// <summary>Power is the speed of the ball in m/s.</summary>
public sealed record KeeperHitTheBallButCouldNotControlEvent(PlayerBase Player, float Power) : AbstractPlayerEvent(Player);

/// <summary>Power is the impulse of the contact.</summary>
public sealed record KeeperSavesTheBallEvent(PlayerBase Player, float Power) : AbstractPlayerEvent(Player);

/// <summary>A field footballer takes the ball. Power is the impulse of the contact.</summary>
public sealed record PlayerControlBallEvent(PlayerBase Player, float Power) : AbstractPlayerEvent(Player);

public sealed record PlayerChipShootEvent(PlayerBase Player) : AbstractPlayerEvent(Player);

public sealed record PlayerCrossEvent(PlayerBase Player, float Power) : AbstractPlayerEvent(Player);

/// <summary>Power is the speed of the kick.</summary>
public sealed record PlayerPassEvent(PlayerBase Player, float Power) : AbstractPlayerEvent(Player);

/// <summary>Power is the speed of the kick.</summary>
public sealed record PlayerShootEvent(PlayerBase Player, float Power) : AbstractPlayerEvent(Player);

public sealed record PlayerThrowInEvent(PlayerBase Player) : AbstractPlayerEvent(Player);

/// <summary>He begins a slide tackle.</summary>
public sealed record PlayerSlideTackleEvent(PlayerBase Player) : AbstractPlayerEvent(Player);

/// <summary>He was brought down.</summary>
public sealed record PlayerTackledEvent(PlayerBase Player) : AbstractPlayerEvent(Player);

public sealed record PlayerDisbalancedEvent(PlayerBase Player) : AbstractPlayerEvent(Player);

public sealed record PlayerWinTheBallEvent(PlayerBase Player) : AbstractPlayerEvent(Player);

/// <summary>Follows the winner's <see cref="PlayerWinTheBallEvent"/>.</summary>
public sealed record PlayerLossTheBallEvent(PlayerBase Player) : AbstractPlayerEvent(Player);
