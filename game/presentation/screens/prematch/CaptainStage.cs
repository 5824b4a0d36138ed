/*
 * Shows both captains through cameras whose pictures appear in the two halves of the screen. Show
 * chooses the men and aims the cameras and has to come before Dress, which puts the kits on and
 * can be repeated whenever a kit changes. LateInFrame then draws the two pictures in turn. Leave
 * removes the object itself, so it ends the stage for good.
 */
using Turf;

namespace Touchline;

/// <summary>The two captains in person. Each has a camera that draws him into a picture of his team's half.</summary>
public sealed class CaptainStage : Component
{
    const int CaptainWithoutOrder = 10; // place in the club's list
    const int ShirtNumber = 1;
    const float PictureEvery = 0.05f; // s, each captain in turn; men who stand there need no more

    public PlayerGraphic home = null!, away = null!;
    public Camera homeCamera = null!, awayCamera = null!;

    PlayerEntry? playerDataHome, playerDataAway;
    TeamVisual? _homeHalf, _awayHalf;
    Texture? _homeCrest, _awayCrest;
    float _nextPicture; // real time
    bool _isAwaysTurn;

    public void Show(TeamEntry homeTeam, TeamVisual homeHalf, TeamEntry awayTeam, TeamVisual awayHalf)
    {
        // Both captains or none: if one is missing, or there is no window, nothing is set, and
        // Dress and LateInFrame have nothing to do.
        if (!Screen.HasWindow || Captain(homeTeam) is not { } first || Captain(awayTeam) is not { } second) return;
        (playerDataHome, playerDataAway) = (first, second);
        (_homeHalf, _awayHalf) = (homeHalf, awayHalf);
        (_homeCrest, _awayCrest) = (homeTeam.TeamLogo?.TeamLogoMaterial, awayTeam.TeamLogo?.TeamLogoMaterial);
        Aim(homeCamera, homeHalf);
        Aim(awayCamera, awayHalf);
        // Comes last, when the halves and camera targets that LateInFrame relies on are set.
        Object.IsOn = true;
    }

    public void Dress(KitEntry homeKit, KitEntry awayKit)
    {
        Dress(home, playerDataHome, homeKit, _homeCrest);
        Dress(away, playerDataAway, awayKit, _awayCrest);
    }

    /// <summary>The pictures go with the screen.</summary>
    public void Leave() => Object.Remove();

    /// <summary>Clubs count their men from 1; 0 means that nobody was named.</summary>
    static PlayerEntry? Captain(TeamEntry team)
    {
        if (team.clubData is not { Players: { Count: > 0 } players } club) return null;
        // Captain 3 is at index 2. With nobody named it is index 10, the eleventh man, or the last
        // man of a shorter list.
        int place = club.CaptainIndexTeam > 0 ? club.CaptainIndexTeam - 1 : CaptainWithoutOrder;
        return DataManager.CreatePlayerEntry(players[Math.Min(place, players.Count - 1)]);
    }

    protected override void LateInFrame()
    {
        // Show sets both halves together, so a home half proves that there is an away half too.
        if (_homeHalf == null || Clock.RealTime < _nextPicture) return;
        // One picture every 0.05 s in turn gives each captain a new one about every 0.1 s.
        _nextPicture = Clock.RealTime + PictureEvery;
        if (_isAwaysTurn) Draw(awayCamera, _awayHalf!);
        else Draw(homeCamera, _homeHalf);
        _isAwaysTurn = !_isAwaysTurn;
    }

    static void Draw(Camera camera, TeamVisual half)
    {
        camera.DrawNow();
        // The texture stays the same object while its content changes, so both elements that show
        // it are told to repaint.
        half.texturePlayer.Repaint();
        half.shadow.Repaint();
    }

    static void Aim(Camera camera, TeamVisual half)
    {
        half.texturePlayer.Rect.LayoutNow(); // its width follows the screen's height
        // Measured only after the layout has run, since the picture is made in exactly this size,
        // cut to whole pixels.
        var room = half.texturePlayer.Rect.ShownSize;
        var picture = camera.Target = new((int)room.X, (int)room.Y);
        half.texturePlayer.Texture = half.shadow.Texture = picture;
    }

    static void Dress(PlayerGraphic figure, PlayerEntry? captain, KitEntry kit, Texture? crest)
    {
        if (captain == null || !figure.IsPresent()) return;
        var materials = InGameKitMaterial.Current;
        // His favourite position decides, not his place in the line-up; it settles both the kit
        // and the gloves.
        bool isKeeper = captain.FavoritePosition == Positions.GK;
        var worn = isKeeper ? materials.GetMaterial(kit.GKKitMaterial, kit.GKColor1, kit.GKColor2) : materials.GetMaterial(kit.KitMaterial, kit.Color2, kit.Color1);
        worn.Set(InGameKitMaterial.CREST_TEXTURE, crest);
        figure.SetPlayer(ShirtNumber, worn, captain);
        figure.SetGKGloves(isKeeper);
        figure.LoadAvatar();
    }
}
