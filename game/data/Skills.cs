namespace Touchline;

public enum eSkillPlayer { None, Skill1, Skill2, Skill3, Skill4, Skill5, Skill6, Skill7, Skill8, Skill9, Skill10 }

/// <summary>What a team skill acts on.</summary>
public enum eSkillPlayerAtrib { Dribble = 1, Pass1_1, ShootLookTarget, ShootNoLookTarget, Protect_StolenBall, PenaltyFoul, DragonShoot, Tackling }

/// <summary>A team skill: a row of the skill table, or what the user has of it.</summary>
public sealed class SkillData
{
    public eSkillPlayerAtrib attrib;
    public eSkillPlayer idSkill;
    public int Active; // 1: sold
    public string SkillName = "";
    public int Price; // gold for one charge
    public int Total; // charges held
    public string url = "";
    public string desc = "";
    public int consumption; // 1: each match takes a charge
}

/// <summary>Attributes as drills name them.</summary>
public enum eAttribSkill
{
    Acceleration = 1, TopSpeed, DribbleSpeed, Jump, Tackling, BallKeeping, Passing, Longball, Agility, Shooting, PowerShooting, Reaction,
    BallControl, Fitness, Making, Crossing, RandomAttack, RandomDefending, RandomPhysic, Positioning, Strength
}

/// <summary>A training drill: a row of the drill table, or the user's cards of it.</summary>
public sealed class SkillTranning
{
    public int id;
    public int Active;
    public int groupid; // 1 attack, 2 defending, 3 physical
    public string? DrillName;
    public List<eAttribSkill> skills = [];
    public string? NextTime; // UTC, empty when it can be opened
    public int value; // cards held
    public int Price; // gems
}

/// <summary>Shards of a footballer: a row of the soul table, or what the user has of them.</summary>
public sealed class SoulData
{
    public int id;
    public int idPlayer;
    public int value;
    public int Required;
    public int GemOpen;
    public int Active;
}
