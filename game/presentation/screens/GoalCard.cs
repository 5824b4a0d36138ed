/*
 * Fills the card with the scorer's number, name, club and the colours of the club's home kit, then
 * leaves it up until Hide.
 */
using Turf;

namespace Touchline;

/// <summary>Names the scorer while his team celebrates.</summary>
public sealed class GoalCard : Panel
{
    public GroundColors ground = null!;
    public Label numberText = null!, nameText = null!, teamText = null!;

    public void Show(PlayerBase scorer)
    {
        // Without a club entry there is nothing to fill in, so no card appears.
        if (scorer.GameTeam.Team.Team is not { } team) return;
        (ground.First, ground.Second) = (team.HomeKit.Color1, team.HomeKit.Color2);
        numberText.Text = scorer.MatchPlayer.Number.ToString();
        nameText.Literal = scorer.MatchPlayer.Player.Name;
        teamText.Literal = team.TeamName;
        Appear();
    }

    public void Hide() => Disappear();
}
