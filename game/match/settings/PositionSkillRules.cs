namespace Touchline;

/// <summary>What a position needs. The values weigh ratings and are what generated footballers get.</summary>
public sealed class SkillSchema : PlayerEntry
{
    public Positions position;

    public override Positions Position => position;
}

/// <summary>One <see cref="SkillSchema"/> for each base position.</summary>
public sealed class PositionSkillRules : SerializedSingletonScriptable<PositionSkillRules>
{
    public SkillSchema[] PreferredSkillsForOverallCalc = [];

    public SkillSchema? GetDefaultSkillSchema(Positions position)
    {
        foreach (var schema in PreferredSkillsForOverallCalc)
            if ((position & ~schema.Position) == 0) return schema;
        return null;
    }
}
