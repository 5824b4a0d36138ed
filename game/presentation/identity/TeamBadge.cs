using Turf;

namespace Touchline;

/// <summary>Puts a team's badge on a screen.</summary>
public static class TeamBadge
{
    /// <summary>The team's own badge, else the picture that its club names on the web. While that comes, or if it doesn't, the last one stays.</summary>
    public static void Show(TextureView view, TeamEntry team)
    {
        if (team.TeamLogo is { } badge) view.Texture = TeamLogoMaterial.Current.GetColoredMaterial(badge).Texture(TeamLogoMaterial.MASK_TEXTURE);
        else if (team.clubData?.iconURL is { Length: > 0 } address) World.Keeper.Run(Helper.DownloadImage(address, view));
    }
}
