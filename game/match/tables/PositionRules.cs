using Turf;
using static Touchline.Positions;

namespace Touchline;

/// <summary>The twelve base positions and the family that each of them covers.</summary>
public static class PositionRules
{
    // Look-ups take the first row that fits.
    static readonly (Positions Base, Positions Family)[] Rules =
    [
        (GK, GK), (LB, LB), (RB, RB), (LMF, LMF), (RMF, RMF), (LW, LW), (RW, RW),
        (CB, CB | CB_R | CB_L), (CM, CM | CM_L | CM_R), (DMF, DMF | DMF_R | DMF_L), (AMF, AMF | AMF_R | AMF_L), (ST, ST | ST_L | ST_R)
    ];

    static readonly Positions[] Bases = [.. Rules.Select(rule => rule.Base)];

    /// <summary>CB_L gives CB. A set that no family covers comes back as it is.</summary>
    public static Positions GetBasePosition(Positions position)
    {
        foreach (var (basePosition, family) in Rules)
            if ((position & ~family) == 0) return basePosition;
        return position;
    }

    /// <summary>The family of a base position; none for any other.</summary>
    public static Positions GetPositions(Positions position)
    {
        foreach (var (basePosition, family) in Rules)
            if ((position & ~basePosition) == 0) return family;
        return 0;
    }

    public static IReadOnlyList<Positions> GetAllPositions() => Bases;

    public static Positions GetRandomPosition() => Chance.Pick(Bases);
}
