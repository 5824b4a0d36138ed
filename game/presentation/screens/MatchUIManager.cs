using Turf;

namespace Touchline;

/// <summary>The canvas of a match. The menu's music ends where it starts.</summary>
public sealed class MatchUIManager : Component
{
    public static MatchUIManager? Instance { get; private set; }

    public Canvas canvas = null!;

    protected override void Started()
    {
        Instance = this;
        UINavigationAudio.Current?.audioManager?.StopBackground();
    }

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }
}
