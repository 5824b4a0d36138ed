/*
 * Lets the user edit his club in place: a choice writes an index into Club, and the preview is
 * then drawn again from the indices stored there. tabIndex says which kit is being edited and
 * ColorPart which of its two colours, so SelColor needs both to find its field. Changed gathers
 * the edits while the component is enabled and is handed to DataManager as isDataChange when it is
 * disabled.
 */
using Turf;

namespace Touchline;

/// <summary>Dresses the user's club: kits for home and away, their colours, and the badge.</summary>
public sealed class KitCustom : Component
{
    const int HomeTab = 1, KitsOwnColour = -1;

    public SceneObject Panel = null!, ColorPanel = null!;
    public KitChooseUI[] kits = []; // the first shows the kit
    public Button HomeTabBtn = null!, AwayTabBtn = null!;
    public Button[] ColorTabs = []; // first and second colour
    public Button[] ColorsPick = [];
    public TextureView LogoTeam = null!;

    /// <summary>
    /// ColorPart is 0 until SetPart has run, and SelColor stores no colour for 0.
    /// </summary>
    int tabIndex = HomeTab, ColorPart, indexColor;
    bool Changed;

    static ClubData Club => DataManager.Instance.myClub!;

    protected override void Enabled()
    {
        Changed = false;
        var images = ImagesHelper.Instance;
        // Ends with the shorter list: a button beyond the palette keeps the colour it has.
        for (int i = 0; i < ColorsPick.Length && i < images.colors.Length; i++)
            if (ColorsPick[i].Object.FirstBelow<Picture>(alsoHidden: true) is { } swatch) swatch.Color = images.colors[i];
        Panel.IsOn = true;
        ShowLogo();
        TabKit(HomeTab);
    }

    /// <summary>The club is saved with the next save of the profile.</summary>
    protected override void Disabled()
    {
        if (Changed && DataManager.Instance is { } data) data.isDataChange = true;
        Changed = false;
    }

    void ShowLogo() => LogoTeam.Texture = TeamLogoMaterial.Current.GetColoredMaterial(ImagesHelper.Instance.teamsLogo[Club.TeamLogo]).Texture(TeamLogoMaterial.MASK_TEXTURE);

    /// <summary>1 home, 2 away.</summary>
    public void TabKit(int index)
    {
        tabIndex = index;
        bool isHome = index == HomeTab;
        HomeTabBtn.IsChosen = isHome;
        AwayTabBtn.IsChosen = !isHome;
        var kit = ImagesHelper.Instance.Kits[isHome ? Club.IndexHomeKit : Club.IndexAwayKit];
        var (first, second) = isHome ? (Club.IndexHomeKitColor1, Club.IndexHomeKitColor2) : (Club.IndexAwayKitColor1, Club.IndexAwayKitColor2);
        kits[0].SetKitEntry(kit, ColourOr(first, kit.Color1), ColourOr(second, kit.Color2));
        // A kit in its own colours has the index -1, which equals no button's index, so no button
        // is marked.
        for (int i = 0; i < ColorsPick.Length; i++) ColorsPick[i].IsChosen = i == (ColorPart == 1 ? first : second);
    }

    /// <summary>
    /// -1 must be sorted out before the lookup, since it is no place in the palette.
    /// </summary>
    static Color ColourOr(int index, Color own) => index == KitsOwnColour ? own : ImagesHelper.Instance.colors[index];

    public void ChangeKit(int step)
    {
        Changed = true;
        int last = ImagesHelper.Instance.Kits.Length - 1;
        // Clamping stops at the ends instead of going round: at index 0 a step of -1 stays at 0.
        // The chosen colour indices are not touched, so they carry over to the next kit.
        if (tabIndex == HomeTab) Club.IndexHomeKit = Math.Clamp(Club.IndexHomeKit + step, 0, last);
        else Club.IndexAwayKit = Math.Clamp(Club.IndexAwayKit + step, 0, last);
        TabKit(tabIndex);
    }

    public void ChangeLogo(int step)
    {
        Club.TeamLogo = Math.Clamp(Club.TeamLogo + step, 0, ImagesHelper.Instance.teamsLogo.Length - 1);
        ShowLogo();
        Changed = true;
    }

    public void Color1Set() => SetPart(1);
    public void Color2Set() => SetPart(2);

    void SetPart(int part)
    {
        ColorPart = part;
        // Parts count from 1 and tabs from 0, so part 2 marks ColorTabs[1].
        for (int i = 0; i < ColorTabs.Length; i++) ColorTabs[i].IsChosen = i == part - 1;
        ColorPanel.IsOn = true;
        // Draws the same tab again, because the marked colour button depends on ColorPart.
        TabKit(tabIndex);
    }

    public void SelColor(int index)
    {
        indexColor = index;
        Changed = true;
        switch (tabIndex == HomeTab, ColorPart)
        {
            case (true, 1): Club.IndexHomeKitColor1 = index; break;
            case (true, 2): Club.IndexHomeKitColor2 = index; break;
            case (false, 1): Club.IndexAwayKitColor1 = index; break;
            case (false, 2): Club.IndexAwayKitColor2 = index; break;
        }
        Log.Debug($"tabIndex {tabIndex} ColorPart {ColorPart} indexColor {indexColor}");
        TabKit(tabIndex);
    }
}

/// <summary>A kit to look at.</summary>
public sealed class KitChooseUI : Component
{
    public KitSolver solver = null!;

    public void SetKitEntry(KitEntry kit, Color first, Color second) => solver.SetKit(kit.PreviewTexture, first, second);
}
