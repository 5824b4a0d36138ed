namespace Touchline;

// Rows of the remaining game tables and of the market and news files.

public sealed class CountryLeague
{
    public int CountryID;
    public int Active;
    public string? Name;
    public string? CountryCode;
    public string? Region;
    public string? League;
}

/// <summary>A way to celebrate a goal.</summary>
public sealed class CeleConfig
{
    public int ID;
    public int Active;
    public string? Name; // of the clip
    public float time;
}

/// <summary>A footballer's skin and face.</summary>
public sealed class SkinPlayer
{
    public int id; // playerID
    public string? name;
    public int SkinColor;
    public int FaceStyles;
    public Avatar3dData avatar3d = new();
}

/// <summary>A footballer on the transfer market.</summary>
public sealed class MarketPlayer
{
    public int id;
    public int idPlayer;
    public int Active;
    public int Overral;
    public int Price;
    public int PriceType; // 1 gold, 2 gems
    public string? Time; // UTC end, empty for none
}

public enum erewardType
{
    eGold = 1, eGem, eSkillTranning, ePlayerSoul, eStamina, ePlayerMoveSkill, eFitnessRecover, eExp, ePlayer, eBundle, ePlayerRand,
    ScoutVip, ScoutLegend, Equip, eTourCard
}

/// <summary>An offer of the shop.</summary>
public sealed class ItemShopConfig
{
    public int id;
    public string? packName;
    public string? desc;
    public string? value; // rewards as "type-amount", joined by ":"
    public string? ImageURL;
    public string? timeOffer;
    public double Price;
    public string? PackageName;
    public erewardType packType;
}

public sealed class NewsItem
{
    public string? content;
    public int showLevel; // 9999: nothing else can be done
    public string? expiryTimeUtc;
}
