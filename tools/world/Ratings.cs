using System.Globalization;
using System.Xml.Linq;

namespace FootballWorld;

/// <summary>Rates footballers as the game does, so that the tables can aim at a rating.</summary>
public sealed class Ratings
{
    public static readonly string[] Skills =
        ["strength", "acceleration", "topSpeed", "dribbleSpeed", "jump", "tackling", "ballKeeping", "passing", "longBall", "agility", "shooting", "shootPower", "positioning", "reaction", "ballControl"];

    // What the league draws at random for a position; everything else starts at the minimum.
    static readonly Dictionary<string, string> Important = new()
    {
        ["ST"] = "shooting shootPower topSpeed positioning ballControl",
        ["CB"] = "strength tackling jump reaction",
        ["GK"] = "reaction jump strength ballControl ballKeeping",
        ["DMF"] = "passing ballKeeping ballControl reaction agility",
        ["LMF"] = "acceleration dribbleSpeed agility ballKeeping",
        ["LB"] = "",
    };

    readonly Dictionary<string, float[]> _needs;

    public Ratings(string content) => _needs = XDocument.Load(Path.Combine(content, "Singletons/PositionSkillRules.xml")).Descendants("SkillSchema")
        .ToDictionary(row => (string)row.Attribute("position")!, row => Skills.Select(skill => float.Parse((string)row.Attribute(skill)!, CultureInfo.InvariantCulture)).ToArray());

    public IEnumerable<string> Positions => _needs.Keys;

    /// <summary>How much each skill counts at a position. All of them together are 1.</summary>
    public float[] Weights(string position)
    {
        var weights = _needs[position].Select(need => MathF.Pow(need, 2.25f)).ToArray();
        float sum = weights.Sum();
        return [.. weights.Select(weight => weight / sum)];
    }

    public float Exact(string position, int[] skills) => Weights(position).Zip(skills, (weight, skill) => weight * skill).Sum();

    public int Overall(string position, int[] skills) => (int)MathF.Round(Exact(position, skills));

    /// <summary>The skills that the game gives a footballer of the tables.</summary>
    public int[] FromTable(string position, int percent) => [.. _needs[position].Select(need => (int)MathF.Max((percent - 10) / 100f * need, 50))];

    /// <summary>The skills that a club's footballer gets for a league season in the first division.</summary>
    public static int[] ForSeason(string position, Random random)
    {
        const int least = 70, most = 80;
        string like = position switch { "RMF" or "LW" or "RW" => "LMF", "CM" or "AMF" => "DMF", "RB" => "LB", _ => position };
        var drawn = Important[like].Split(' ');
        return [.. Skills.Select(skill => drawn.Contains(skill) ? random.Next(least, most + 1) : least)];
    }
}
