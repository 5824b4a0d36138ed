/*
 * Waits a second of game time once a man holds a corner, then crosses to a point near a team-mate
 * before the goal. Behave keeps the wait in timedelay, AimPoint picks the spot, and EndSoon gives
 * up the corner role and resets the camera 1.5 s after the kick. Forward team-mates are sent after
 * the ball in the same call as the cross.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Crosses a corner towards one of his men in the box.</summary>
public sealed class CornerBehaviour : BaseBehaviour
{
    const float TO_PENALTY_BOX = 9.15f, TO_TARGET = 0.8f, DIRECTION_MULTIPLIER = 7;
    const float Attackers = 0.8f; // field progress from which men go for the ball

    static readonly Vector2 cornerBox = new(8, 16);

    float timedelay; // game time, 0: not begun

    public override bool Behave(bool isAlreadyActive)
    {
        if (!Player.IsCornerHolder)
        {
            timedelay = 0;
            return false;
        }
        if (timedelay == 0) timedelay = time + 1;
        if (time < timedelay) return true;

        var match = MatchManager.Current;
        // FoulAction is up only while the cross and the taker's pauses are set up; it must come
        // down again before the call ends.
        match.FoulAction = true;
        var target = AimPoint(Player, teammates, targetGoalNet.Position);
        Log(this, $"Corner target is {target}");
        Player.CurrentAct = Acts.ThrowIn;
        Player.PlayerController.Animator.ExtraTimeDelayCheck = -1;
        Player.Cross(target, true);
        Player.DisablePlayerLogicForAWhile(1.5f, false);
        Player.DisablePlayerForAWhile(1.5f, false);
        Player.RunLogicInNextLoopTime(0.25f, false);
        match.FoulAction = false;
        EndSoon(Player);
        foreach (var mate in Player.GameTeam.GamePlayers)
            if (mate != Player && mate.PlayerFieldProgress > Attackers) mate.ActivateBehaviour(nameof(BallChasingWithoutCondition));
        return false;
    }

    /// <summary>
    /// The taker keeps IsCornerHolder for 1.5 s after the cross, as long as his logic is disabled.
    /// </summary>
    static void EndSoon(PlayerBase taker) => Later.Call(1.5f, () =>
    {
        taker.IsCornerHolder = false;
        Neighbours.Cameras?.ResetToCamSel();
    });

    /// <summary>Somewhere before the goal, drawn towards the team-mate nearest to it and a little beyond him.</summary>
    static Vector3 AimPoint(PlayerBase taker, PlayerBase[] teammates, Vector3 goal)
    {
        var box = goal - taker.GoalDirection * TO_PENALTY_BOX + new Vector3(Chance.Float(-cornerBox.X, cornerBox.X), 0, Chance.Float(-cornerBox.Y, cornerBox.Y));
        var mate = teammates.NearestTo(box)!.Position;
        // A mate 10 m from the random spot pulls it to 2 m from him; the push then follows the
        // line from the taker through the mate.
        return Vector3.Lerp(box, mate, TO_TARGET) + Geometry.Direction(mate - taker.Position) * DIRECTION_MULTIPLIER;
    }
}
