namespace Touchline;

/// <summary>A tracker with one value for each footballer.</summary>
public abstract class AbstractPlayerStatistics
{
    protected static PlayerBase? GetPlayer(int id)
    {
        foreach (var player in MatchManager.AllPlayers)
            if (player.MatchPlayer.Player.id == id) return player;
        return null;
    }

    protected static Dictionary<int, T> InitList<T>(int[] players) where T : struct
    {
        var table = new Dictionary<int, T>();
        foreach (int id in players) table[id] = default;
        return table;
    }

    /// <summary>False for somebody who is not in the table.</summary>
    protected static bool CountOne(Dictionary<int, int> table, int id)
    {
        if (!table.TryGetValue(id, out int count)) return false;
        table[id] = count + 1;
        return true;
    }

    protected static int IdOf(PlayerBase player) => player.MatchPlayer.Player.id;
}
