/*
 * Writes a footballer's or referee's looks into the first material of the body and into the face
 * model. SetPlayer comes first: it keeps the entry and sets kit, boots, skin and shirt texts.
 * LoadAvatar then reads that entry for the face and overwrites the skin colour. Without a window
 * no material is touched, though SetPlayer still keeps the entry and hides the hair.
 */
using Turf;

namespace Touchline;

/// <summary>Dresses a body: kit, boots, skin, shirt texts and face.</summary>
public sealed class PlayerGraphic : Component
{
    const string BOOT_COLOR_MATERIAL_PROPERTY = "_BootColor", SOCK_ACCESSORIES_COLOR__MATERIAL_PROPERTY = "_SockAccessoriesColor",
        GK_GLOVES_COLOR_MATERIAL_PROPERTY = "_GKGlovesColor", SKIN_COLOR_MATERIAL_PROPERTY = "_SkinColor",
        PLAYER_NAME_RENDER_TEXTURE = "_PlayerNameRenderTexture", PLAYER_NUMBER_RENDER_TEXTURE = "_PlayerNumberRenderTexture",
        FIRST_COLOR = "_FirstColor", SECOND_COLOR = "_SecondColor", MASK_TEXTURE = "_MaskTexture";
    /// <summary>
    /// BrightCloth is the brightness, from 0 to 1, above which shirt texts turn black.
    /// </summary>
    const float NumberSize = 3, NameSize = 0.75f, BrightCloth = 0.6f;
    const string DefaultFace = "Face3", DarkBody = "985B2E";

    public PlayerWeight? playerWeight;
    public MeshRenderer[] hairRenderers = [];
    public SkinnedRenderer? mainRenderer;
    public SceneObject? refereeFlag;
    public LodGroup? LODGroup;
    public int curLOD = -1;
    public PlayerEntry? player;

    /// <summary>The face model; a figure may have none.</summary>
    public IFaceCustom? FaceCustom;

    /// <summary>
    /// A face assigned beforehand is kept; the search runs only when there is none.
    /// </summary>
    protected override void Wired() => FaceCustom ??= Object.FirstBelow<IFaceCustom>(alsoHidden: true);

    /// <summary>Nobody sees a body without a window: then it stays as it is.</summary>
    Material? BodyMaterial => mainRenderer is { SharedMaterials.Length: > 0 } && Screen.HasWindow ? mainRenderer.Materials[0] : null;

    public void SetPlayer(int playerNumber, Material? kitMaterial, PlayerEntry player)
    {
        // Kept before the early return below, because LoadAvatar needs it even when no kit is
        // given.
        this.player = player;
        foreach (var hair in hairRenderers) hair.Object.IsOn = false;
        if (BodyMaterial is not { } body || kitMaterial == null) return;

        Color first = kitMaterial.Color(FIRST_COLOR), second = kitMaterial.Color(SECOND_COLOR);
        body.Set(MASK_TEXTURE, kitMaterial.Texture(MASK_TEXTURE));
        body.Set(InGameKitMaterial.CREST_TEXTURE, kitMaterial.Texture(InGameKitMaterial.CREST_TEXTURE));
        body.Set(FIRST_COLOR, first);
        body.Set(SECOND_COLOR, second);
        body.Set(BOOT_COLOR_MATERIAL_PROPERTY, BootColors.Current.GetColor(player.BootColor));
        body.Set(SOCK_ACCESSORIES_COLOR__MATERIAL_PROPERTY, SockAccessoryColors.Current.GetColor(player.SockAccessoryColor));
        body.Set(SKIN_COLOR_MATERIAL_PROPERTY, SkinColors.Current.GetColor(player.playerData?.Avatar3d?.SkinIndex ?? 0));

        var empty = ImagesHelper.Instance?.EmptyNum;
        var ink = ShirtTextColor(first, second);
        // A number below 1 blanks both the number and the name.
        body.Set(PLAYER_NUMBER_RENDER_TEXTURE, playerNumber < 1 ? empty : TextCreator.Render(playerNumber.ToString(), ink, NumberSize));
        body.Set(PLAYER_NAME_RENDER_TEXTURE, playerNumber < 1 ? empty : TextCreator.Render(player.Name, ink, NameSize));
    }

    /// <summary>What can be read on both colours of a shirt.</summary>
    internal static Color ShirtTextColor(Color first, Color second)
    {
        // White with red blends to (1, 0.5, 0.5), whose brightness is 0.299 + 0.294 + 0.057 =
        // 0.65, so the text is black. Red with black gives 0.15 and white text.
        var cloth = Color.Blend(first, second, 0.5f);
        return 0.299f * cloth.R + 0.587f * cloth.G + 0.114f * cloth.B > BrightCloth ? Color.Black : Color.White;
    }

    /// <summary>Face and skin of his record; men without one, such as referees, get the default face.</summary>
    public void LoadAvatar()
    {
        if (!Screen.HasWindow) return;
        var avatar = player?.playerData?.Avatar3d;
        // Without a record the skin is Bright, whereas SetPlayer falls back to index 0.
        int skin = avatar?.SkinIndex ?? (int)SkinColor.Bright;
        var tone = SkinColors.Current.GetColor(skin);
        if (FaceCustom != null)
        {
            FaceCustom.LoadFromJSON(avatar == null ? DefaultFace : avatar.facename, false, avatar?.avatarcustomJson);
            // Done after loading, so that the parts of a face loaded just now get the layer too.
            Helper.SetGameLayerRecursive(FaceCustom.Object, Layers.Number(avatar == null ? "Referee" : Tags.PLAYER_LAYER));
            FaceCustom.SetSkin(tone);
        }
        // With a record and a skin index above 2 the body takes the fixed DarkBody colour, while
        // the face keeps the tone from the table. Index 2 still gives both the same tone.
        BodyMaterial?.Set(SKIN_COLOR_MATERIAL_PROPERTY, avatar != null && skin > 2 ? Helper.HexToColor(DarkBody) : tone);
    }

    /// <summary>Networked bodies keep the skin that <see cref="SetPlayer"/> gave them.</summary>
    public void LoadAvatarNet(PlayerData playerData) { }

    public void SetRefereeFlag(bool value)
    {
        if (refereeFlag != null) refereeFlag.IsOn = value;
    }

    public void SetGKGloves(bool value)
    {
        // Only the alpha changes, 1 for shown and 0 for hidden, so the gloves keep their colour
        // for the next time.
        if (BodyMaterial is { } body) body.Set(GK_GLOVES_COLOR_MATERIAL_PROPERTY, body.Color(GK_GLOVES_COLOR_MATERIAL_PROPERTY).WithAlpha(value ? 1 : 0));
    }
}

/// <summary>A face that can be changed, from the avatar editor.</summary>
public interface IFaceCustom
{
    SceneObject Object { get; }
    bool LoadFromJSON(string nameChar, bool showUI, string? dataload);
    void SetSkin(Color tone);
}
