/*
 * Lets him run only after a chain of checks: the attack is far enough up, he is onside and no
 * chaser, and he is deep or has nobody to mark. RunPoint then blends his tactical place, a line
 * ahead of the ball and the goal. Behave moves that point clear of markers and keeps it in the
 * field.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Midfielders, wingers and backs move up with an attack, if somebody stays behind to mark.</summary>
public sealed class JoinTheAttackBehaviour(JoinTheAttackBehaviour.ForwardCurve curve, float ballToOffsideLinePercentage, float joinPower) : AbstractTeammatesShouldBeware
{
    public enum ForwardCurve { GoalFocused, KeepX }

    const float MIN_BALL_PROGRESS = 0.5f, FullSpeedProgress = 0.55f;
    const float OwnThird = 0.35f; // a man this deep joins without looking after anybody

    public override bool Behave(bool isAlreadyActive)
    {
        float progress = Player.GameTeam.BallProgress;
        if (progress < MIN_BALL_PROGRESS || Player.CaughtInOffside || !ShouldIAttackWhenNotHoldingTheBall() || this.IsBallAtMyFeet()) return false;
        // Tested one step ahead, so he stops before he is offside.
        if (PlayerBase.IsPositionOffside(Player.Position + Player.GoalDirection, targetGoalNet, offsideLine).IsOffside) return false;
        if (!CanIJoinAttack() || IsTheBallGoingOutside() || Player.Position.X < 1 || Player.Position.X > fieldEndX - 1) return false;

        var target = RunPoint(progress);
        Player.AvoidMarkers(teammates, ref target, 5);
        Player.CurrentAct = Acts.JoinTheAttack;
        KeepInField(ref target);
        return !Player.MoveTo(deltaTime, target, true, progress < FullSpeedProgress ? MovementType.Normal : MovementType.BestHeCanDo);
    }

    public bool CanIJoinAttack() =>
        AmITheChaser().Result == BallChasingResult.None && (Player.PlayerFieldProgress <= OwnThird || !ShouldIBeware(false).MustMark);

    /// <summary>From his tactical place towards a line between the ball and the last defender, then towards goal.</summary>
    Vector3 RunPoint(float progress)
    {
        var tactical = Player.GetFieldPosition(ball.HolderTeam == Player.GameTeam, teamBehaviour, fieldEndX, fieldEndY, BallPlace, null, Player, offsideLine, goalNet, targetGoalNet);
        float back = goalNet.Direction.X;
        // Both ends lie a metre back towards his own goal: with play towards higher X, the ball at
        // 60, the offside line at 80 and a product of 0.6 this gives 59 + 0.6 * 20 = 71.
        float line = float.Lerp(BallPlace.X - back, offsideLine - back, FieldUtils.Clamp01(progress * ballToOffsideLinePercentage));
        // Clamped, because Lerp would overshoot the line for a share above 1.
        float join = FieldUtils.Clamp01(joinPower * Player.GameTeam.Team.TeamTactics.JoinAttackPowerByFieldProgressCurve.At(progress));
        tactical.X = float.Lerp(tactical.X, line, join);
        return Vector3.Lerp(tactical, targetGoalNet.Position, FieldUtils.Clamp01(EngineSettings.Current.JoinTheAttackCurves[(int)curve].At(progress)));
    }
}
