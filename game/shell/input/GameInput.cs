using Turf;

namespace Touchline;

/// <summary>Gives all players' input to the menus or to the match.</summary>
public static class GameInput
{
    public static string ActiveMap => PlayerInput.All[0].CurrentMap;

    /// <summary>The control scheme of the device in use.</summary>
    public static string ActiveSchema => PlayerInput.All[0].Scheme;

    public static void SwitchToMatchEngine() => Switch("MatchEngine");

    public static void SwitchToUI() => Switch("UI");

    static void Switch(string map)
    {
        foreach (var player in PlayerInput.All) player.CurrentMap = map;
    }
}
