/*
 * Decides on each call whether the user's footballer tackles or runs at the ball. The trigger
 * starts it, and a run under way keeps it going without one. When his situation or his side's
 * rules tackling out, Behave clears the trigger too. A loose ball is only run at.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Goes for the ball while the user holds the tackle. No footballer has it yet.</summary>
public sealed class InputTackleBehaviour : BaseBehaviour, IInputBehaviour
{
    const float Reach = 4 / 3f, KeepsApart = 3; // m
    const float ComesAtHim = -0.25f; // cosine between the holder's facing and the way to him

    public MovementType MovementType;
    public bool IsTriggered { get; set; }
    public Vector3 InputDirection { get; set; }

    public override bool Behave(bool isAlreadyActive)
    {
        if (!IsTriggered && !isAlreadyActive) return false;
        if (!isInputControlled || Player.IsThrowHolder || Player.IsCornerHolder || Player.IsHoldingBall || teamBehaviour == TeamBehaviour.Attacking) return IsTriggered = false;

        var holder = ball.HolderPlayer;
        if (holder != null && holder.GameTeam == Player.GameTeam) return false;
        var target = holder == null ? ball.BallPosition(Player, 0) : PlayerBase.Predicter(Player, holder);
        // Reach is measured to the predicted place, the facing from where both are now. A holder
        // coming straight at him gives -1 and is tackled; one crossing (0) or running away (1) is
        // chased.
        if (holder != null && Vector3.Distance(target, Player.Position) <= Reach
            && Vector3.Dot(holder.PlayerController.Forward, Geometry.Direction(holder.Position - Player.Position)) < ComesAtHim)
        {
            Player.Tackle(ball);
            return true;
        }

        Player.CurrentAct = Acts.GoingToTackle;
        Player.AvoidMarkers(teammates, ref target, KeepsApart);
        Player.MoveTo(deltaTime, target, true, MovementType.BestHeCanDo);
        return true;
    }
}
