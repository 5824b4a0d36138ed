using Turf;

namespace Touchline;

/// <summary>One of the team's skills in a match, and how soon it works again.</summary>
public sealed class SkillButton : Component
{
    public Plate sign = null!;
    public UiRect cover = null!; // sinks while the skill cools down

    float _share = -1;

    public int Skill { get; private set; }

    public void Set(int skill)
    {
        Skill = skill;
        Object.IsOn = skill != 0;
    }

    public void SetCoolDown(float share)
    {
        share = MathF.Round(share * 24) / 24; // fewer steps, less to paint
        if (share == _share) return;
        _share = share;
        cover.Object.IsOn = share > 0;
        if (share > 0) cover.Height = sign.Rect.ShownSize.Y * share;
    }
}
