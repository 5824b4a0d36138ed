/*
 * Adds each frame's time to the side that holds the ball, or held it last while it is loose, and
 * turns the two sums into percentages.
 */
using Turf;

namespace Touchline;

/// <summary>Who has had the ball for how long.</summary>
public sealed class Possesioning(Ball ball)
{
    readonly float[] teams = new float[2]; // s

    /// <summary>Whole percent.</summary>
    public readonly int[] TeamPositioning = new int[2];

    public void Update()
    {
        if ((ball.HolderPlayer ?? ball.LastHolder)?.GameTeam is not { } owner) return;
        teams[owner.TeamId] += Clock.FrameTime;
        float both = teams[0] + teams[1];
        // A first frame of zero length would otherwise divide zero by zero.
        if (both <= 0) return;
        for (int i = 0; i < teams.Length; i++) TeamPositioning[i] = (int)MathF.Round(teams[i] / both * 100);
    }
}
