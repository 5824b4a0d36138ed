/*
 * Fills one half of the screen. SetTeam writes name, colours, rating and badge straight away and
 * finishes when the rows of the squad are set. The kit comes separately through ShowKit, so it can
 * change without loading the team again.
 */
using Turf;

namespace Touchline;

/// <summary>One club's half of the pre-match screen.</summary>
public sealed class TeamVisual : Component
{
    /// <summary>
    /// BarFor divides whole numbers: 72 gives 12 / 3 = 4 and a bar of 0.61, and so does 74, while
    /// 75 gives 0.71.
    /// </summary>
    const int WeakTeam = 60, StrongTeam = 84; // the bar tells them apart in steps of three points

    public KitSolver KitSolver = null!;
    public Label kitText = null!;
    public TextureView logoImage = null!;
    public Label nameText = null!, overallText = null!;
    public ImageFiller overallFiller = null!;
    public TeamSquadPresentation squadPresentation = null!;
    public GroundColors[] grounds = [];
    public StageGround stage = null!;
    public TextureView texturePlayer = null!; // the captain
    public CastShadow shadow = null!;

    public async Task SetTeam(TeamEntry teamEntry, Formations formation, PlayerEntry[] players)
    {
        nameText.Literal = teamEntry.TeamName;
        ShowColours(teamEntry);
        int overall = teamEntry.Overall;
        // Emptied first, so that the bar also fills from nothing when the team is shown again.
        overallFiller.SetFloat(0);
        overallFiller.FillTo(BarFor(overall));
        overallText.Text = $"Overall {overall}";
        TeamBadge.Show(logoImage, teamEntry);

        // PlayersToSquadMembers pairs by index, so the men must be sorted by IndexTeam first. The
        // caller's array keeps its order.
        var inOrder = players.OrderBy(player => player.IndexTeam).ToArray();
        await squadPresentation.SetSquadMembers(TeamSquadPresentation.PlayersToSquadMembers(inOrder, formation, teamEntry, kitSelection: false));
    }

    /// <summary>0.21 for a weak team to 1.01 for a strong one.</summary>
    internal static float BarFor(int overall) => 0.21f + 0.1f * ((Math.Clamp(overall, WeakTeam, StrongTeam) - WeakTeam) / 3);

    void ShowColours(TeamEntry team)
    {
        foreach (var ground in grounds) (ground.First, ground.Second) = (team.HomeKit.Color1, team.HomeKit.Color2);
        stage.Poster = team.ShortName();
    }

    public void ShowKit(KitEntry kit, bool isHomeKit)
    {
        KitSolver.SetKit(kit.PreviewTexture, kit.Color1, kit.Color2);
        kitText.Text = isHomeKit ? "Home kit" : "Away kit";
    }
}
