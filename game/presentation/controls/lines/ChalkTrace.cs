using Turf;

namespace Touchline;

/// <summary>While play waits, what the user draws stands on the screen like chalk on a board. When he lets go, it is wiped from its beginning.</summary>
public sealed class ChalkTrace : Component
{
    const int WipesInFrame = 10; // points of the path

    public ClickAndDraw chalk = null!;

    protected override void EachFrame()
    {
        chalk.IsEnabled = Clock.Scale == 0 && !MatchPause.IsPaused;
        if (chalk.IsEnabled) return;
        for (int i = 0; i < WipesInFrame; i++) chalk.MovePlayer();
    }
}
