using Turf;

namespace Touchline;

/// <summary>One side of the result: badge, name, strength and goals on the club's ground.</summary>
public sealed class MatchStatisticsTeam : Component
{
    public ImageFiller overallFiller = null!;
    public Label overallText = null!;
    public TextureView teamLogoImages = null!;
    public Label[] teamNameTexts = [], scoreTexts = [];
    public GroundColors ground = null!;

    public void SetTeam(TeamEntry team, int score)
    {
        (ground.First, ground.Second) = (team.HomeKit.Color1, team.HomeKit.Color2);
        TeamBadge.Show(teamLogoImages, team);
        foreach (var name in teamNameTexts) name.Literal = team.TeamName.ToUpperInvariant();
        foreach (var text in scoreTexts) text.Text = score.ToString();
        overallFiller.SetFloat(0);
        overallFiller.FillTo(team.Overall / 100f);
        overallText.Text = team.Overall.ToString();
    }
}

/// <summary>A figure of each side; the better one is bold, and two bars compare them.</summary>
public sealed class MatchStatisticsRow : Component
{
    public Label home = null!, away = null!;
    public Slider homeBar = null!, awayBar = null!;

    public void ShowColours(MatchManager.MatchDetails match)
    {
        var (first, second) = TeamColours.Apart(match);
        (homeBar.Color, awayBar.Color) = (first, second);
    }

    public void Show(int[] values, string before = "") => Show([values[0], values[1]], value => before + (int)value);

    public void Show(float[] values, Func<float, string> text)
    {
        float one = values[0], other = values[1], sum = one + other;
        (home.Text, away.Text) = (text(one), text(other));
        home.Style = one >= other ? "number" : "number medium";
        away.Style = other >= one ? "number right" : "number medium right";
        homeBar.SetQuietly(sum > 0 ? one / sum : 0);
        awayBar.SetQuietly(sum > 0 ? other / sum : 0);
    }
}
