/*
 * Shows one TeamSquadMember in a row of a pool. The object's own switch is the only record of
 * whether the row is in use, and SetMember fills the row at once, so its task is already complete.
 */
using Turf;

namespace Touchline;

/// <summary>A starter's row: rating, name and position.</summary>
public sealed class TeamPresentationSquadPlayer : Component, IStaticPoolMember<TeamSquadMember>
{
    public SquadPosition squadPosition = null!;
    public Label nameText = null!;
    public Plate overallText = null!;

    public TeamSquadMember? Member { get; private set; }

    bool IStaticPoolMember<TeamSquadMember>.IsActive => Object.IsOn;
    public void MarkAsActive() => Object.IsOn = true;
    public void MarkAsDeactive() => Object.IsOn = false;

    public Task SetMember(TeamSquadMember? member)
    {
        Member = member;
        // Null empties Member but leaves the texts as they are.
        if (member == null) return Task.CompletedTask;
        overallText.ShowRating(member.player.Overall);
        nameText.Literal = member.player.Name;
        squadPosition.SetPosition(PositionRules.GetBasePosition(member.position));
        return Task.CompletedTask;
    }
}
