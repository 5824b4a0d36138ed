/*
 * Turns presses into two pending orders, a pass target and a place to run to, and tries them again
 * each frame until one can be carried out or its time is up. Press and Release recognise the
 * gesture and fill the orders; ExecutePass and ExecuteMove need a holder of the user's side who
 * isn't taking a set piece, and empty them on success. An order given while play is frozen also
 * ends the open choice.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Taps on the pitch: a press held for a moment is a pass there, a double tap sends the ball holder. Orders wait two seconds for somebody who can carry them out.</summary>
public sealed class ClickPassSystem : Component
{
    const float Lasts = 2; // s of real time
    const float TooNear = 0.1f;

    public float maxPassPower = 20; // m/s along the ground
    public float maxLiftHeight = 10; // twice the speed upwards
    public float doubleClickThreshold = 0.25f; // s
    public float dragThreshold = 20; // px

    Vector3 passTarget, movePos, firstClickWorldPos; // zero: none
    float timeResetPass, timeResetRun, lastClickTime;
    bool waitingForSecondClick, isDragging;
    Vector2 mouseDownPos;

    protected override void EachFrame()
    {
        if (!MatchManager.Current.IsPresent()) return;
        ReadTaps();
        // Expiry comes before the attempts, so an order whose time is up isn't carried out in the
        // same frame. Real time runs on while play is frozen.
        if (passTarget != Vector3.Zero && Clock.RealTime >= timeResetPass) passTarget = Vector3.Zero;
        if (movePos != Vector3.Zero && Clock.RealTime >= timeResetRun) movePos = Vector3.Zero;
        if (passTarget != Vector3.Zero) ExecutePass(Ball.Current);
        if (movePos == Vector3.Zero) return;
        // With AutoPlay the place is handed on at once, without asking for a holder; otherwise it
        // waits until ExecuteMove finds one.
        if (DataManager.Instance is { AutoPlay: true }) ExecuteMoveNet();
        else ExecuteMove(Ball.Current);
    }

    void ReadTaps()
    {
        if (Input.PointerDown() && !Helper.IsPointerOverUIElement()) Press();
        if (Input.PointerHeld() && Vector2.Distance(Input.Pointer, mouseDownPos) > dragThreshold) isDragging = true;
        if (Input.PointerUp()) Release();
    }

    void Press()
    {
        (mouseDownPos, isDragging) = (Input.Pointer, false);
        if (!TryGetMouseWorldPoint(out var point)) return;
        // The second press must follow the first within 0.25 s: presses at 10.0 and 10.2 make a
        // run, while one at 10.4 counts as a new first press.
        if (waitingForSecondClick && Clock.RealTime - lastClickTime < doubleClickThreshold)
        {
            movePos = point;
            StadiumManager.Instance?.SHowEffectClick(point, Lasts);
            timeResetRun = Clock.RealTime + Lasts;
            EndChoice();
            waitingForSecondClick = false;
            return;
        }
        (lastClickTime, waitingForSecondClick, firstClickWorldPos) = (Clock.RealTime, true, point);
    }

    void Release()
    {
        // A pointer that strayed more than 20 px was dragging, so neither a pass nor the first
        // half of a double tap remains.
        if (isDragging)
        {
            isDragging = waitingForSecondClick = false;
            return;
        }
        // Let go too early, the press stays open as the first of a double tap. Pressed at 10.0 and
        // released at 10.3, it is a pass to where it was pressed.
        if (!waitingForSecondClick || Clock.RealTime - lastClickTime < doubleClickThreshold) return;
        passTarget = firstClickWorldPos;
        StadiumManager.Instance?.SHowEffectPass(passTarget, Lasts);
        timeResetPass = Clock.RealTime + Lasts;
        EndChoice();
        waitingForSecondClick = false;
    }

    static void EndChoice()
    {
        // Asked only while frozen: in running play the same call could freeze the game instead of
        // resuming it.
        if (Clock.Scale == 0) Neighbours.InputMobile?.ActionPass();
    }

    public static bool TryGetMouseWorldPoint(out Vector3 point)
    {
        var found = Camera.Main?.PointToRay(Input.Pointer).OnGround();
        point = found ?? Vector3.Zero;
        return found != null;
    }

    /// <summary>The user's man with the ball, free to act.</summary>
    static PlayerBase? Holder(Ball ball) =>
        ball.HolderPlayer is { IsGK: false, IsKickOffHolder: false, IsCornerHolder: false, IsThrowHolder: false, IsFreeKickHolder: false } holder
        && holder.GameTeam == MatchManager.Current.GetMYTeam() && !MatchManager.Current.isDirectFreeKick ? holder : null;

    public void ExecutePass(Ball ball)
    {
        if (Holder(ball) is not { } holder || holder.GetBehaviour(nameof(PassingBehaviour)) is not PassingBehaviour passing) return;
        var way = (passTarget - holder.Position).Flat();
        // The target isn't cleared here, so the pass is tried again if the holder moves away from
        // it in time.
        if (way.Length() < TooNear) return;

        holder.ResetAction();
        holder.ResetBehaviours();
        // The distance in metres serves as the speed, up to the limit: 12 m gives 12 m/s, 35 m
        // gives 20. The upward part is 10 * 0.5 = 5 at any distance.
        passing.passControlPower = (Geometry.Direction(way) * MathF.Min(way.Length(), maxPassPower)) with { Y = maxLiftHeight * 0.5f };
        passing.passControlTarget = passTarget;
        passing._isAlreadyActive = false;
        passing.isPassControl = passing.ForceBehaviour = true;

        var match = MatchManager.Current;
        // The older aims of click, swipe and shot are emptied along with the order, so none of
        // them is left beside this pass.
        passTarget = match.MoveToClick = match.PosTarget = Vector3.Zero;
        if (SwipePassController.Instance is { } swipe) (swipe.Force, swipe.PassSwipe) = (Vector3.Zero, false);
        if (DragShootPoint.Instance is { } drag) drag.PowerPass = 0;
    }

    public void ExecuteMove(Ball ball)
    {
        if (Holder(ball) is not { } holder) return;
        EndChoice();
        holder.ResetBehaviours();
        if (holder.GetBehaviour(nameof(RunForwardWithBallBehaviour)) is { } run) (run._isAlreadyActive, run.ForceBehaviour) = (false, true);
        if (SwipePassController.Instance is { } swipe) swipe.PassSwipe = false;
        MatchManager.Current.MoveToClick = movePos;
        movePos = Vector3.Zero;
    }

    public void ExecuteMoveNet()
    {
        MatchManager.Current.MoveToClick = movePos;
        Neighbours.Stream?.SendMove(movePos);
        movePos = Vector3.Zero;
    }
}
