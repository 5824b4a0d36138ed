/*
 * Sends the ball from a wide man to a team-mate nearer the middle. Behave rules out busy players,
 * draws a chance that grows with field progress, lets Receiver choose the man and then asks the
 * pass brain for a ball to him. It returns false even after a strike, so it never stays active and
 * each call decides afresh.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>From the flank to a team-mate in the middle, more often the nearer the goal line is.</summary>
public sealed class CrossingBehaviour(float minBallProgress, float chanceMultiplier) : BaseBehaviour
{
    const float MIN_DISTANCE_TO_TARGET = 16, MAX_X_DIFF = 20, MIN_Z_DIFF = 14;

    static readonly Curve MAX_BACKWARDS_DIFF = new(new(0, 0), new(0.85f, 0), new(0.9f, 5), new(0.93f, 12), new(0.96f, 15), new(1, 20));
    static readonly KeyedCurve CROSS_CHANCE_BY_BALL_PROGRESS = new(new(0, 0), new(0.5f, 0.5f), new(0.7f, 1), new(0.8f, 10), new(0.9f, 30), new(0.95f, 60), new(1, 90)); // percent

    public override bool Behave(bool isAlreadyActive)
    {
        if (!Player.IsHoldingBall || Player.isDribble || Player.IsFreeKickHolder || Player.LogicDisable || Player.isAnimBlockMove()) return false;
        if (Player.IsAnim(PlayerAnimatorVariable.RightToLeft45) || Player.IsAnim(PlayerAnimatorVariable.LeftToRight45)) return false;
        if (Player.GameTeam.BallProgress < minBallProgress) return false;
        // At progress 0.9 and a multiplier of 1 the draw must come out below 30. A product of 0
        // never crosses.
        if (CROSS_CHANCE_BY_BALL_PROGRESS.At(Player.PlayerFieldProgress) * chanceMultiplier <= Chance.Int(0, 100) || UserChoice.IsAsked(Player, ball)) return false;
        if (Receiver() is not { } receiver) return false;

        Player.GameTeam.KeepPlayerBehavioursForAShortTime();
        Player.CurrentAct = Acts.Crossing;
        var brain = PassKick.Brain(Player);
        // Set before GetBestPass so that the search knows the chosen man.
        brain.manualTargetReceiver = receiver;
        if (brain.GetBestPass(Player, Player.GameTeam.GamePlayers, opponents, targetGoalNet.Position, goalNet.Position) is { } cross)
            PassKick.Strike(Player, ball, cross, settle: 0.1f);
        return false;
    }

    /// <summary>The most advanced man in the middle; one whom nobody can reach at once is worth a whole pitch.</summary>
    PlayerBase? Receiver()
    {
        var place = Player.Position;
        float backwards = MAX_BACKWARDS_DIFF.Evaluate(Player.PlayerFieldProgress), best = float.MinValue;
        PlayerBase? chosen = null;
        foreach (var mate in teammates)
        {
            if (mate == Player || mate.CaughtInOffside) continue;
            var at = mate.Position;
            // Positive when the mate is farther from the goal than the crosser. A mate 6 m behind
            // is refused at progress 0.9, where the limit is 5, and allowed at 0.93, where it is
            // 12. Up to 0.85 he must be ahead.
            float behind = Player.toGoalXDirection * (place.X - at.X);
            // He must be over 1 m nearer the long middle line, less than 20 m away along the pitch
            // and more than 14 m across it.
            if (ZPower(at) >= ZPower(place) - 1 || MathF.Abs(behind) >= MAX_X_DIFF || MathF.Abs(place.Z - at.Z) <= MIN_Z_DIFF) continue;
            if (behind >= backwards || Vector3.Distance(at, place) < MIN_DISTANCE_TO_TARGET) continue;

            // Being free outweighs position: a free man at 0.8 scores 18, a marked one at 0.95
            // only 9.5.
            float value = 10 * mate.PlayerFieldProgress + (mate.CanMyMarkersChaseMe(1) ? 0 : 10);
            if (value > best) (chosen, best) = (mate, value);
        }
        return chosen;
    }

    /// <summary>How far off the pitch's long middle line.</summary>
    float ZPower(Vector3 position) => MathF.Abs(position.Z - fieldEndY / 2);
}
