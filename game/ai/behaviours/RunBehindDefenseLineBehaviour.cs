/*
 * Sends a man without the ball towards goal while a team-mate within 30 holds it. Losing that
 * situation or being offside clears ForceBehaviour; the ball at his feet or a wrong distance only
 * refuses this call and leaves the flag alone.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A striker just in front of the last defender starts his run behind him.</summary>
public sealed class RunBehindDefenseLineBehaviour : BaseBehaviour
{
    const float MIN_DISTANCE_TO_HOLDER = 30;
    const float MIN_DISTANCE_TO_OFFSIDELINE_TO_RUN = 5, MAX_DISTANCE_TO_OFFSIDELINE_TO_RUN = 10;
    const float Step = 5;

    public override bool Behave(bool isAlreadyActive)
    {
        if (ball.HolderPlayer is not { } holder || holder == Player || holder.GameTeam != Player.GameTeam) return ForceBehaviour = false;
        if (this.IsBallAtMyFeet()) return false;
        if (Player.m_isInOffside) return ForceBehaviour = false;

        float toLine = MathF.Abs(Player.Position.X - offsideLine);
        if (Vector3.Distance(holder.Position, Player.Position) >= MIN_DISTANCE_TO_HOLDER) return false;
        // Both bounds are excluded: 7 from the line starts the run, 5 or 10 does not. The distance
        // is absolute, so it says nothing of which side he is on.
        if (toLine <= MIN_DISTANCE_TO_OFFSIDELINE_TO_RUN || toLine >= MAX_DISTANCE_TO_OFFSIDELINE_TO_RUN) return false;

        ForceBehaviour = true;
        Player.CurrentAct = Acts.RunningBehindTheDefenseLine;
        var target = Player.Position + Geometry.Direction(targetGoalNet.Position - Player.Position) * Step;
        Player.AvoidMarkers(teammates, ref target, 5);
        KeepInField(ref target);
        return !Player.MoveTo(deltaTime, target, true, MovementType.BestHeCanDo);
    }
}
