/*
 * Dresses and animates the two coaches, and offers itself to other code as Neighbours.Coaches from
 * its creation to its destruction. LoadAvatarMatch takes both sides from the current match and
 * sends each through Dress, which switches the coach on and fills in his face, skin and clothes.
 * The play methods then fire animator triggers, and Hide switches both off until the next
 * LoadAvatarMatch.
 */
using Turf;

namespace Touchline;

/// <summary>Both coaches beside the pitch, in tracksuits with their club's colour and crest.</summary>
public sealed class MatchCoaches : Component, ICoachAvatars
{
    const string Idle = "Idle", Cut = "kits/Plain-FSFF";
    const int Faces = 20;

    static readonly Color Tracksuit = Color.Parse("#1C222B");

    public CoachControler HomeCoach = null!, AwayCoach = null!;

    public SceneObject? HomeLookPoint => HomeCoach.CamLookPoint;
    public SceneObject? AwayLookPoint => AwayCoach.CamLookPoint;

    protected override void Created() => Neighbours.Coaches = this;

    protected override void Destroyed()
    {
        if (Neighbours.Coaches == this) Neighbours.Coaches = null;
    }

    public void LoadAvatarMatch()
    {
        var match = MatchManager.Current;
        Dress(HomeCoach, match.GameTeam1);
        Dress(AwayCoach, match.GameTeam2);
    }

    static void Dress(CoachControler coach, GameTeam side)
    {
        coach.Object.IsOn = true;
        // Without a window nobody sees the clothes, so the coach is switched on but left
        // undressed; the same goes for a coach with no figure below him.
        if (!Screen.HasWindow || coach.Object.FirstBelow<FootballerFigure>() is not { } figure) return;
        var team = side.Team.Team;
        var look = team.userData?.avatar3d;
        // The sum of the letters' codes picks one of Face1 to Face20: "AB" gives 65 + 66 = 131,
        // 131 % 20 = 11, so Face12. It is used only if the user's avatar names no face.
        string ownFace = $"Face{1 + team.TeamName.Sum(letter => letter) % Faces}"; // the same in every match
        figure.LoadFromJSON(string.IsNullOrEmpty(look?.facename) ? ownFace : look.facename, false, look?.avatarcustomJson);
        figure.SetSkin(SkinColors.Current.GetColor(look?.SkinIndex ?? 0));

        var cloth = figure.Material;
        cloth.Set(InGameKitMaterial.MASK_TEXTURE, Content.Resource<Texture>(Cut));
        cloth.Set(InGameKitMaterial.KIT_FIRST_COLOR, Tracksuit);
        cloth.Set(InGameKitMaterial.KIT_SECOND_COLOR, Tracksuit);
        cloth.Set("_TracksuitColor", Tracksuit);
        // The trim alone takes the shirt colour; both kit colours stay dark, so the coach doesn't
        // look like a player.
        cloth.Set("_TrimColor", side.ShirtColor);
        cloth.Set(InGameKitMaterial.CREST_TEXTURE, team.TeamLogo?.TeamLogoMaterial);
    }

    /// <summary>They don't move in step.</summary>
    public void PlayAnimDef()
    {
        HomeCoach.SetTrigger(Idle);
        Later.Call(Chance.Int(1, 5), () => AwayCoach.SetTrigger(Idle), this);
    }

    public void Play(string homeClip, string awayClip)
    {
        HomeCoach.SetTrigger(homeClip);
        AwayCoach.SetTrigger(awayClip);
    }

    public void Hide() => HomeCoach.Object.IsOn = AwayCoach.Object.IsOn = false;
}
