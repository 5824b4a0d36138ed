/*
 * Turns footballers into TeamSquadMembers, each with a position and a kit, and shows them as rows
 * under holder. With a formation, men and positions are paired by index, so the caller has to
 * bring the men in order.
 */
using Turf;

namespace Touchline;

/// <summary>The starters of one team, a row each.</summary>
public sealed class TeamSquadPresentation : Panel
{
    public AssetAddress squadPlayer = "";
    public SceneObject holder = null!;

    StaticPool<TeamPresentationSquadPlayer, TeamSquadMember>? pool;

    /// <summary>The i-th footballer plays the formation's i-th position; whoever is left over plays where he likes to.</summary>
    public static TeamSquadMember[] PlayersToSquadMembers(PlayerEntry[] players, Formations formation, TeamEntry? team, bool kitSelection)
    {
        var positions = FormationRules.GetTeamFormation(formation).Positions;
        // With 11 positions, the men from index 11 on get their own base position.
        return [.. players.Select((player, i) => new TeamSquadMember(player, i < positions.Length ? positions[i] : OwnPosition(player), KitOf(team, kitSelection)))];
    }

    public static TeamSquadMember[] PlayersToSquadMembers(PlayerEntry[] players, TeamEntry? team, bool kitSelection) =>
        [.. players.Select(player => new TeamSquadMember(player, OwnPosition(player), KitOf(team, kitSelection)))];

    static Positions OwnPosition(PlayerEntry player) => PositionRules.GetBasePosition(player.FavoritePosition);

    /// <summary>
    /// True picks the away kit, false the home kit; without a team there is no kit.
    /// </summary>
    static KitEntry? KitOf(TeamEntry? team, bool kitSelection) => kitSelection ? team?.AwayKit : team?.HomeKit;

    public Task SetSquadMembers(TeamSquadMember[] players)
    {
        foreach (var row in holder.Children.ToArray()) row.Remove();
        // A new pool each time, because the old one would still count on the rows just removed.
        pool = new(squadPlayer, holder);
        return pool.SetMembers(players);
    }
}

/// <summary>A footballer in his team's line-up.</summary>
public sealed class TeamSquadMember(PlayerEntry player, Positions position, KitEntry? kit) : IUnique<TeamSquadMember>
{
    public readonly PlayerEntry player = player;
    public readonly KitEntry? kit = kit;
    public readonly Positions position = position;

    /// <summary>
    /// Only the very same object counts, so two members made from one footballer are different.
    /// </summary>
    public bool IsSame(TeamSquadMember other) => this == other;
}
