using System.Xml.Serialization;

namespace Touchline;

/// <summary>Ids of items: equipment up to 8, currencies and cards from 1000.</summary>
public enum eitem
{
    eBoostShoes = 1, eSpeedSurge, eInterceptorInstinct, eSniperShot, eOverdriveRun, eCannonball, eWeakenShot, eSlowOpponent,
    egold = 1000, egem, stamina, efitness, eScoutStars, eScoutSuperStar, eTranningCard, eTourCard
}

/// <summary>What an item of equipment can do. The item table names these.</summary>
public enum eAtrribEquip
{
    boostChaseBall = 1, boostChaseDribble, booststrength, boostshotpower, boostspeedteam, boostaccuracy, boostdebuffshoot, boostdebuffSpeed
}

/// <summary>A row of the item table. Lists are joined by "-"; the n-th value and animation belong to the n-th attribute.</summary>
public sealed class ItemDB
{
    public int ID;
    public string Name = "";
    public string Desc = "";
    public string Attrib = "";
    public string Value = "";
    public string TimeAffect = ""; // s
    public string CountDown = ""; // s
    public int Group; // 3: shown as goods, 4: equipment
    public int MaxEquip;
    public string Animation = "";
    public string Effect = "";
    public int Active; // 1: can lie in a chest
    public int CanClick; // 1: has a button in the match
}

[XmlRoot("Items")]
public sealed class ItemDBManager
{
    [XmlElement("Item")] public List<ItemDB> items = [];
}

/// <summary>A stack of one item, in the inventory or in a footballer's slot.</summary>
public sealed class ItemData
{
    public eitem ID;
    public int quantity;
    public int Lvl;
}
