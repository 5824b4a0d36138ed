/*
 * Starts a risky forward run with the ball by chance, then leaves the movement to
 * RunForwardWithBallBehaviour. Dares is asked only when the run isn't active yet; afterwards
 * holding the ball is enough to go on.
 */
using Turf;

namespace Touchline;

/// <summary>Now and then a good dribbler takes on his man.</summary>
public sealed class DribblingBehaviour(RunForwardWithBallBehaviour.ForwardCurve forwardCurve)
    : RunForwardWithBallBehaviour(0, forwardCurve, BewareMod.Risky, true, 0, 1, MovementType.BestHeCanDo)
{
    static readonly KeyedCurve chanceCurveByFieldProgress = new(new(0, 0), new(0.5f, 0.1f), new(0.75f, 0.2f), new(1, 0.3f));
    static readonly KeyedCurve chanceMultiplyCurveBySkill = new(new(50, 0), new(70, 0.1f), new(80, 0.2f), new(90, 0.3f), new(100, 0.4f));

    public override bool Behave(bool isAlreadyActive)
    {
        if (!Player.IsHoldingBall || (!isAlreadyActive && !Dares())) return false;
        Player.CurrentAct = Acts.Dribbling;
        return base.Behave(false);
    }

    bool Dares()
    {
        var man = Player.MatchPlayer;
        float skill = 0.2f * man.ActualTopSpeed + 0.2f * man.ActualDribbleSpeed + 0.6f * man.ActualBallKeeping;
        // The weights add up to 1, so skill stays on the scale of the attributes. Skill 80 at
        // progress 0.75 gives 0.2 * 0.2 = 0.04 per call; skill 50 gives none.
        return Chance.Share() < chanceMultiplyCurveBySkill.At(skill) * chanceCurveByFieldProgress.At(Player.PlayerFieldProgress);
    }
}
