/*
 * Makes a footballer's attributes in three ways: InitStats scales what his position needs by
 * statsPercent, InitStatsRange draws each from one range, and GenerateStatsForRole draws only
 * those that matter for a position and sets the rest to the minimum. Each replaces the old values
 * and leaves CurFitness equal to Fitness. The third finds what matters through
 * GetImportantAttributes, which matches attributes by field name. A new attribute must be added to
 * all three ways.
 */
using Turf;
using static Touchline.Positions;

namespace Touchline;

// How a footballer's attributes are made.
public sealed partial class PlayerData
{
    /// <summary>One made set of attributes.</summary>
    public sealed class PlayerStats
    {
        /// <summary>
        /// GenerateStatsForRole writes every field of this class, so an object can be used again
        /// without old values showing through.
        /// </summary>
        public int strength;
        public int acceleration;
        public int topSpeed;
        public int dribbleSpeed;
        public int jump;
        public int tackling;
        public int ballKeeping;
        public int passing;
        public int longBall;
        public int agility;
        public int shooting;
        public int shootPower;
        public int positioning;
        public int reaction;
        public int ballControl;
        public int Fitness;
        public int Making;
        public int Crossing;
    }

    /// <summary>Usual bounds of each attribute.</summary>
    public sealed class AttributeRange
    {
        /// <summary>
        /// All lower bounds start at 30; the upper ones go from 80 for strength to 95 for shooting,
        /// shot power and positioning.
        /// </summary>
        public int strengthMin = 30, strengthMax = 80;
        public int accelerationMin = 30, accelerationMax = 90;
        public int topSpeedMin = 30, topSpeedMax = 90;
        public int dribbleSpeedMin = 30, dribbleSpeedMax = 90;
        public int jumpMin = 30, jumpMax = 85;
        public int tacklingMin = 30, tacklingMax = 85;
        public int ballKeepingMin = 30, ballKeepingMax = 90;
        public int passingMin = 30, passingMax = 90;
        public int longBallMin = 30, longBallMax = 85;
        public int agilityMin = 30, agilityMax = 90;
        public int shootingMin = 30, shootingMax = 95;
        public int shootPowerMin = 30, shootPowerMax = 95;
        public int positioningMin = 30, positioningMax = 95;
        public int reactionMin = 30, reactionMax = 90;
        public int ballControlMin = 30, ballControlMax = 90;
        public int FitnessMin = 30, FitnessMax = 90;
        public int MakingMin = 30, MakingMax = 85;
        public int CrossingMin = 30, CrossingMax = 85;
    }

    /// <summary>From what his position needs: at level 90 he gets 80 % of it, and never less than 50.</summary>
    public void InitStats()
    {
        // Looked up by base position, so variants of a position share one schema. A missing schema
        // throws before any attribute has changed.
        var needs = PositionSkillRules.Current.GetDefaultSkillSchema(PositionRules.GetBasePosition(FavoritePosition))
            ?? throw new InvalidDataException($"{Name}: no skill schema for {FavoritePosition}");
        // Ten points are taken off the level first: level 75 gives 0.65, so a need of 90 makes 58
        // (58.5 cut down), and a need of 70 makes 45.5, which is lifted to 50.
        float share = (statsPercent - 10) / 100f;
        strength = Made(needs.strength);
        acceleration = Made(needs.acceleration);
        topSpeed = Made(needs.topSpeed);
        dribbleSpeed = Made(needs.dribbleSpeed);
        jump = Made(needs.jump);
        tackling = Made(needs.tackling);
        ballKeeping = Made(needs.ballKeeping);
        passing = Made(needs.passing);
        longBall = Made(needs.longBall);
        agility = Made(needs.agility);
        shooting = Made(needs.shooting);
        shootPower = Made(needs.shootPower);
        positioning = Made(needs.positioning);
        reaction = Made(needs.reaction);
        ballControl = Made(needs.ballControl);
        Making = Made(needs.Making);
        Crossing = Made(needs.Crossing);
        // Fitness is the level itself, without the share or the floor of 50.
        Fitness = statsPercent;
        CurFitness = statsPercent;

        int Made(int need) => (int)MathF.Max(share * need, 50);
    }

    /// <summary>Each attribute by chance, from the first number up to but without the second.</summary>
    public void InitStatsRange(int from, int to)
    {
        Log.Debug($"{Name} FavoritePosition {FavoritePosition}");
        Log.Debug($"{Name} basePosition {PositionRules.GetBasePosition(FavoritePosition)}");
        // Each attribute gets a draw of its own, whatever the position: 60 and 70 give values from
        // 60 to 69.
        strength = Chance.Int(from, to);
        acceleration = Chance.Int(from, to);
        topSpeed = Chance.Int(from, to);
        dribbleSpeed = Chance.Int(from, to);
        jump = Chance.Int(from, to);
        tackling = Chance.Int(from, to);
        ballKeeping = Chance.Int(from, to);
        passing = Chance.Int(from, to);
        longBall = Chance.Int(from, to);
        agility = Chance.Int(from, to);
        shooting = Chance.Int(from, to);
        shootPower = Chance.Int(from, to);
        positioning = Chance.Int(from, to);
        reaction = Chance.Int(from, to);
        ballControl = Chance.Int(from, to);
        Making = Chance.Int(from, to);
        Crossing = Chance.Int(from, to);
        Log.Debug($"{Name} shooting {shooting}");
        Fitness = Chance.Int(from, to);
        // Copied, not drawn again, so that he starts with all of his fitness.
        CurFitness = Fitness;
    }

    /// <summary>
    /// Positions are bit flags, and one shared bit is enough for a match. The first matching group
    /// wins, so a value with bits from several groups gets the names of the one listed first. A
    /// position in no group gets an empty set, not null, and callers can ask it straight away.
    /// </summary>
    public static IReadOnlySet<string> GetImportantAttributes(Positions position)
    {
        foreach (var (positions, names) in ImportantAttributes)
            if ((position & positions) != 0) return names;
        return NoAttributes;
    }

    static readonly IReadOnlySet<string> NoAttributes = new HashSet<string>();

    /// <summary>
    /// Searched from the top, so order matters for combined positions. The names come from nameof
    /// on the fields, as do those GenerateStatsForRole asks for, which keeps both in step when a
    /// field is renamed. longBall, Fitness and Making are in no group, so GenerateStatsForRole
    /// gives them the minimum for every position.
    /// </summary>
    static readonly (Positions Positions, IReadOnlySet<string> Names)[] ImportantAttributes =
    [
        (ST | ST_L | ST_R, new HashSet<string> { nameof(shooting), nameof(shootPower), nameof(topSpeed), nameof(positioning), nameof(ballControl) }),
        (CB | CB_R | CB_L, new HashSet<string> { nameof(strength), nameof(tackling), nameof(jump), nameof(reaction) }),
        (DMF | DMF_R | DMF_L | CM | CM_L | CM_R | AMF | AMF_R | AMF_L,
            new HashSet<string> { nameof(passing), nameof(ballKeeping), nameof(ballControl), nameof(reaction), nameof(agility) }),
        (RMF | LMF | LW | RW, new HashSet<string> { nameof(acceleration), nameof(dribbleSpeed), nameof(Crossing), nameof(agility), nameof(ballKeeping) }),
        (GK, new HashSet<string> { nameof(reaction), nameof(jump), nameof(strength), nameof(ballControl), nameof(ballKeeping) })
    ];

    /// <summary>What matters for his position by chance from min to max, all else min. Everybody can shoot a little.</summary>
    public void GenerateStatsForRole(ref PlayerStats stats, Positions position, int min, int max)
    {
        // Goes by the position passed in, not by FavoritePosition. The stats object is filled in
        // place, so it must exist before the call.
        var important = GetImportantAttributes(position);
        stats.strength = Made(nameof(strength));
        stats.acceleration = Made(nameof(acceleration));
        stats.topSpeed = Made(nameof(topSpeed));
        stats.dribbleSpeed = Made(nameof(dribbleSpeed));
        stats.jump = Made(nameof(jump));
        stats.tackling = Made(nameof(tackling));
        stats.ballKeeping = Made(nameof(ballKeeping));
        stats.passing = Made(nameof(passing));
        stats.longBall = Made(nameof(longBall));
        stats.agility = Made(nameof(agility));
        stats.shooting = Made(nameof(shooting));
        stats.shootPower = Made(nameof(shootPower));
        stats.positioning = Made(nameof(positioning));
        stats.reaction = Made(nameof(reaction));
        stats.ballControl = Made(nameof(ballControl));
        stats.Fitness = Made(nameof(Fitness));
        stats.Making = Made(nameof(Making));
        stats.Crossing = Made(nameof(Crossing));

        // Copied only after all draws, so the footballer and the caller's object hold the same
        // values up to the shooting floor below.
        strength = stats.strength;
        acceleration = stats.acceleration;
        topSpeed = stats.topSpeed;
        dribbleSpeed = stats.dribbleSpeed;
        jump = stats.jump;
        tackling = stats.tackling;
        ballKeeping = stats.ballKeeping;
        passing = stats.passing;
        longBall = stats.longBall;
        agility = stats.agility;
        shooting = stats.shooting;
        shootPower = stats.shootPower;
        positioning = stats.positioning;
        reaction = stats.reaction;
        ballControl = stats.ballControl;
        Fitness = stats.Fitness;
        Making = stats.Making;
        Crossing = stats.Crossing;
        // Lifts the footballer alone: a draw of 50 leaves 50 in stats and 65 here.
        if (shooting <= 64) shooting = 65;
        CurFitness = Fitness;

        // Chance.Int leaves out its upper bound, so the 1 added makes max itself possible. With 60
        // and 80, an important attribute gets 60 to 80 and any other exactly 60.
        int Made(string attribute) => important.Contains(attribute) ? Chance.Int(min, max + 1) : min;
    }

    public void InitStatsForPos() { }
}
