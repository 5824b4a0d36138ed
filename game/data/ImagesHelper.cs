using Turf;

namespace Touchline;

/// <summary>The pictures, colours and kits that all screens share, and what they have fetched.</summary>
public sealed class ImagesHelper : Component
{
    public static ImagesHelper Instance = null!;

    /// <summary>By address. Every screen shows the same picture of one address.</summary>
    public static readonly Dictionary<string, Sprite> CacheSprites = [];
    public static readonly Dictionary<string, Texture> CacheTextures = [];

    public sealed class ItemSpriteEntry
    {
        public eitem ID;
        public Sprite? sprite;
    }

    // What a user's club can wear; clubs keep the places in these lists.
    public KitEntry[] Kits = [];
    public LogoEntry[] teamsLogo = [];
    public Color[] colors = [];
    public Color[] skincolors = [];

    public Texture? EmptyTexture; // for a missing badge
    public Texture? EmptyNum; // a shirt without a number
    public Material? GlowCharSkill;
    public List<ItemSpriteEntry> spriteEntries = [];
    public Sprite[] spritesSkill = []; // drills, by id - 1
    public Sprite[] PlayerSkills = []; // by id - 1
    public Sprite[] MoveSkills = []; // by id - 1
    public Sprite[] Avatars = [];
    public Sprite? playerDef, Gold, Gem, Stamina, Exp, FitnessRecover, ScoutVip, ScoutLegend, IconPlayer;
    public Sprite? ImageNormal, ImageYou, ImageTabNormal, ImageTabSel, Waiting, Admin, SkillMoveIcon;
    public RenderTexture? renderTexture, VideoTexture, CommingPlayerHomeRender, CommingPlayerAwayRender;

    protected override void Created() => Instance = this;

    public Sprite? GetSpriteItem(eitem id)
    {
        Log.Debug($"spriteEntries {spriteEntries.Count} GetSpriteItem {id}");
        return spriteEntries.Find(entry => entry.ID == id)?.sprite;
    }
}
