namespace Touchline.Soak;

/// <summary>How long each footballer has been out of play in a row: down, untouchable or without a thought.</summary>
sealed class Sleepers
{
    readonly Dictionary<PlayerBase, double> _asleep = [];

    public double Longest { get; private set; }

    public double Watch(PlayerBase player, double seconds)
    {
        bool isAsleep = player.LogicDisable || player.RunInNextLoop || !player.PlayerController.IsPhysicsEnabled;
        double asleep = _asleep[player] = isAsleep ? _asleep.GetValueOrDefault(player) + seconds : 0;
        Longest = Math.Max(Longest, asleep);
        return asleep;
    }
}
