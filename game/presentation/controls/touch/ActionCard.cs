using Turf;

namespace Touchline;

/// <summary>Who has the ball while the user chooses, and how well he kicks.</summary>
public sealed class ActionCard : Component
{
    public Label numberText = null!, nameText = null!;
    public Slider passing = null!, longBall = null!, shootPower = null!;

    public void SetPlayer(PlayerBase man)
    {
        var player = man.MatchPlayer.Player;
        numberText.Text = man.MatchPlayer.Number.ToString();
        nameText.Literal = player.Name;
        (passing.Share, longBall.Share, shootPower.Share) = (player.passing / 100f, player.longBall / 100f, player.shootPower / 100f);
        Object.IsOn = true;
    }
}
