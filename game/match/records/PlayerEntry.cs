/*
 * Holds a footballer's identity, looks and ratings, and works out his position and overall rating
 * at each read. Position depends on where he stands in his team's Players array, and Overall
 * weighs his attributes by the needs of that position. Moving him to another place in the array
 * can therefore change his rating though no attribute has changed.
 */
namespace Touchline;

/// <summary>A footballer as teams and matches know him.</summary>
public class PlayerEntry : IUnique<PlayerEntry>
{
    public int id { get; set; }
    public TeamEntry? team;
    public PlayerData? playerData;
    public string Name = "Unnamed";
    public SkinColor SkinColor;
    public HairStyles HairStyles;
    public HairColors HairColor;
    public FacialHairStyles FacialHairStyles;
    public HairColors FacialHairColor;
    public BootColor BootColor;
    public SockAccessoryColor SockAccessoryColor;
    public Positions FavoritePosition;
    public Positions BestPosition;
    public int height = 180; // cm
    public int weight = 80; // kg

    // The rated attributes, 0 to 100
    public int strength = 50;
    public int acceleration = 50;
    public int topSpeed = 50;
    public int dribbleSpeed = 50;
    public int jump = 50;
    public int tackling = 50;
    public int ballKeeping = 50;
    public int passing = 50;
    public int longBall = 50;
    public int agility = 50;
    public int shooting = 50;
    public int shootPower = 50;
    public int positioning = 50;
    public int reaction = 50;
    public int ballControl = 50;

    public int Fitness = 60;
    public int Making = 60;
    public int Crossing = 60;
    public int Spirit = 100;
    public string? Nation;
    public int TeamID;
    public int IndexTeam; // 1 to 11 for a starter, 0 for a substitute
    public int playerID;
    public float CurFitness;

    /// <summary>A starter plays where the formation puts him, a substitute where he likes it best.</summary>
    public virtual Positions Position
    {
        get
        {
            // No team and not being among the eleven both give -1, and with it his favourite
            // position. Index 4 gives the fifth position of the formation.
            int slot = team == null ? -1 : Array.IndexOf(team.Players, this);
            return slot < 0 ? FavoritePosition : FormationRules.GetTeamFormation(team!.Formation).Positions[slot];
        }
    }

    /// <summary>The mean of his attributes, weighed by what his position needs.</summary>
    public int Overall
    {
        get
        {
            var needs = PositionSkillRules.Current.GetDefaultSkillSchema(PositionRules.GetBasePosition(Position))
                ?? throw new InvalidDataException($"{Name}: no skill schema for {Position}");
            float sum = 0, weights = 0;
            Add(needs.strength, strength);
            Add(needs.acceleration, acceleration);
            Add(needs.topSpeed, topSpeed);
            Add(needs.jump, jump);
            Add(needs.dribbleSpeed, dribbleSpeed);
            Add(needs.tackling, tackling);
            Add(needs.ballKeeping, ballKeeping);
            Add(needs.passing, passing);
            Add(needs.longBall, longBall);
            Add(needs.agility, agility);
            Add(needs.shooting, shooting);
            Add(needs.shootPower, shootPower);
            Add(needs.positioning, positioning);
            Add(needs.reaction, reaction);
            Add(needs.ballControl, ballControl);
            // Needs of 100 and 50 met by 80 and 60 weigh about 31623 and 6648, so the result is
            // 76.5, rounded to 77, where a plain mean gives 70. At least one need must be above 0,
            // since weights is the divisor.
            return (int)MathF.Round(sum / weights);

            void Add(int need, int own)
            {
                sum += CalculateOverallEffect(own, need);
                weights += MaxBaseSkill(need);
            }
        }
    }

    /// <summary>
    /// The exponent lets the main needs dominate: twice the need weighs about 4.8 times as much.
    /// CalculateOverallEffect must use the same power, or Overall would no longer be a mean.
    /// </summary>
    public float MaxBaseSkill(in int baseValue) => MathF.Pow(baseValue, 2.25f);

    public float CalculateOverallEffect(in int value, in int baseValue) => MathF.Pow(baseValue, 2.25f) * value;

    /// <summary>
    /// Goes by identity, so a clone is not the same as its source even though both carry the same
    /// playerID.
    /// </summary>
    public bool IsSame(PlayerEntry? other) => ReferenceEquals(this, other);

    /// <summary>For another team. He keeps his record; id and nation start anew.</summary>
    public PlayerEntry Clone(TeamEntry? newTeam)
    {
        // The copy is shallow: both entries point to one playerData, and a change to that record
        // shows in both. The caller must still put the clone into the new team's lists, as
        // TeamEntry.Clone does.
        var clone = (PlayerEntry)MemberwiseClone();
        clone.team = newTeam;
        clone.id = 0;
        clone.Nation = null;
        return clone;
    }
}
