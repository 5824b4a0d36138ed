using Turf;

namespace Touchline;

/// <summary>The canvas of the match screens. The music of the menus ends when it opens.</summary>
public sealed class MatchUIManager : Component
{
    public static MatchUIManager? Instance { get; private set; }

    public Canvas canvas = null!;

    protected override void Started()
    {
        Instance = this;
        if (UINavigationAudio.Current is { } menu && menu.IsPresent()) menu.audioManager?.StopBackground();
    }

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }
}
