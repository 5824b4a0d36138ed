/*
 * Maps each formation to an ordered line-up of positions, the keeper's first. GetTeamFormation
 * looks a line-up up by key, and GetRandomFormation draws from the keys of the same table, so a
 * new formation needs an enum member and a row in Forms. The table is built once, and its
 * TeamFormation objects are shared by all callers.
 */
using Turf;
using static Touchline.Formations;
using static Touchline.Positions;

namespace Touchline;

public enum Formations
{
    /// <summary>
    /// ParametersCount has no row in Forms, so GetTeamFormation throws for it and the random pick
    /// cannot return it.
    /// </summary>
    _4_4_2, _3_5_2, _4_1_4_1, _4_3_2_1, _4_2_3_1_A, _4_2_3_1_B, _4_3_3, _4_1_3_2, _3_1_2_3_1, _3_2_1_3_1, _3_2_3_2, _3_4_3,
    _5_3_2, _5_4_1, _5_1_1_2_1_A, _5_1_1_2_1_B, _2_3_5, _5_2_3, ParametersCount
}

/// <summary>Eleven positions, the goalkeeper's first. Starter i plays the i-th and wears number i + 1.</summary>
public sealed class TeamFormation(params Positions[] positions)
{
    /// <summary>
    /// The field is readonly but its elements are not: writing to one changes that formation for
    /// everybody who looks it up.
    /// </summary>
    public readonly Positions[] Positions = positions;
}

/// <summary>Where the eleven of each formation play.</summary>
public static class FormationRules
{
    public static readonly IReadOnlyDictionary<Formations, TeamFormation> Forms = new Dictionary<Formations, TeamFormation>
    {
        [_4_4_2] = new(GK, LB, CB_L, CB_R, RB, LMF, CM_L, CM_R, RMF, ST_L, ST_R),
        [_3_5_2] = new(GK, CB_L, CB, CB_R, LMF, CM_L, CM, CM_R, RMF, ST_L, ST_R),
        [_4_1_4_1] = new(GK, LB, CB_L, CB_R, RB, DMF, LMF, CM_L, CM_R, RMF, ST),
        [_4_3_2_1] = new(GK, LB, CB_L, CB_R, RB, DMF, CM_L, CM_R, AMF_L, AMF_R, ST),
        [_4_2_3_1_A] = new(GK, LB, CB_L, CB_R, RB, DMF_L, DMF_R, LMF, RMF, AMF, ST),
        [_4_2_3_1_B] = new(GK, LB, CB_L, CB_R, RB, DMF_L, DMF_R, LMF, RMF, CM, ST),
        [_4_3_3] = new(GK, LB, CB_L, CB_R, RB, LMF, CM, RMF, LW, RW, ST),
        [_4_1_3_2] = new(GK, LB, CB_L, CB_R, RB, DMF, CM, RMF, LMF, ST_L, ST_R),
        [_3_1_2_3_1] = new(GK, CB_L, CB, CB_R, DMF, LMF, CM_L, CM_R, RMF, AMF, ST),
        [_3_2_1_3_1] = new(GK, CB_L, CB, CB_R, DMF_L, DMF_R, LMF, CM, RMF, AMF, ST),
        [_3_2_3_2] = new(GK, CB_L, CB, CB_R, DMF_L, DMF_R, LMF, CM, RMF, ST_L, ST_R),
        [_3_4_3] = new(GK, CB_L, CB, CB_R, LMF, CM_L, CM_R, RMF, LW, ST, RW),
        [_5_3_2] = new(GK, LB, CB_L, CB, CB_R, RB, LMF, CM, RMF, ST_L, ST_R),
        [_5_4_1] = new(GK, LB, CB_L, CB, CB_R, RB, LMF, CM_L, CM_R, RMF, ST),
        [_5_1_1_2_1_A] = new(GK, LB, CB_L, CB, CB_R, RB, DMF, LMF, CM, RMF, ST),
        [_5_1_1_2_1_B] = new(GK, LB, CB_L, CB, CB_R, RB, CM, AMF, LW, RW, ST),
        [_2_3_5] = new(GK, CB_L, CB_R, LMF, CM, RMF, LW, ST_L, ST, ST_R, RW),
        [_5_2_3] = new(GK, LB, CB_L, CB, CB_R, RB, CM_L, CM_R, ST_L, ST, ST_R)
    };

    /// <summary>
    /// Must stay below Forms: static fields are initialised in the order they are written, and here
    /// Forms would still be null.
    /// </summary>
    static readonly Formations[] Names = [.. Forms.Keys];

    public static TeamFormation GetTeamFormation(Formations formation) =>
        Forms.GetValueOrDefault(formation) ?? throw new NotImplementedException($"Formation is not implemented: {formation}");

    public static Formations GetRandomFormation() => Chance.Pick(Names);
}
