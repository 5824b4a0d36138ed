/*
 * Makes itself known as Neighbours.Screens while it is enabled and passes the match's calls on.
 * The line-ups and the goal card are reached through its own fields, the other panels through
 * their static Instance, and a call for a panel without an Instance does nothing.
 */
using Turf;

namespace Touchline;

/// <summary>Lets the match open by direct calls what belongs to no event.</summary>
public sealed class MatchScreens : Component, IMatchScreens
{
    public TeamPreviewMatch presentation = null!;
    public GoalCard goalCard = null!;

    protected override void Enabled() => Neighbours.Screens = this;

    protected override void Disabled()
    {
        // Only its own entry is cleared, so another one that has registered in the meantime stays.
        if (Neighbours.Screens == this) Neighbours.Screens = null;
    }

    /// <summary>The line-ups stay until the intro camera has ended its tour.</summary>
    public void ShowTeams()
    {
        presentation.autoPlayOut = false;
        presentation.ShowTeams();
    }

    public void HideTeams() => presentation.Hide();

    public void ShowAwayResult(bool show)
    {
        if (LiveScoreboardPanel.Instance?.AwayResult is { } result) result.IsOn = show;
    }

    public void ShowLiveScoreboard() => LiveScoreboardPanel.Instance?.Appear();
    public void HideBigScore() => BigScorePanel.Instance?.Hide();
    public void SetPenalty(int team, bool goal) => LiveScoreboardPanel.Instance?.SetPenalty(team, goal);
    public void ShowGoalCard(PlayerBase scorer) => goalCard.Show(scorer);
    public void HideGoalCard() => goalCard.Hide();
    public void InitTacticListener() => MatchPausePanel.Instance?.InitTacticListener();
}
