/*
 * Takes a throw-in over many calls of Behave: wait, choose a receiver, turn to him, throw. The
 * stage is kept in timedelay and target, and true is returned until the ball has been thrown. The
 * throw resets timedelay, which makes the next call that gets past the holder check start a new
 * wait.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Throws the ball in to somebody close by.</summary>
public sealed class ThrowInBehaviour : BaseBehaviour
{
    const float Wait = 3; // s
    const int Choice = 5;

    PlayerBase? target;
    float timedelay; // game time, 0: not begun

    public override bool Behave(bool isAlreadyActive)
    {
        if (!Player.IsThrowHolder) return false;
        if (timedelay == 0)
        {
            timedelay = time + Wait;
            target = null;
        }
        if (time < timedelay) return true;

        // Chosen once and then kept, since a new random pick on each call would change the
        // direction he is turning to. With nobody to throw to, the search is repeated on the next
        // call.
        target ??= OneNearby();
        if (target == null) return true;
        var match = MatchManager.Current;
        match.FoulAction = true;
        Player.CurrentAct = Acts.ThrowIn;
        if (!Player.LookTo(deltaTime, target.Position - Player.Position, Vector3.Zero)) return true;

        Player.PlayerController.Animator.ExtraTimeDelayCheck = -1;
        Player.Cross(target.Position, true);
        Player.DisablePlayerLogicForAWhile(1.5f, false);
        Player.DisablePlayerForAWhile(3.5f, false);
        Player.RunLogicInNextLoopTime(1.25f, false);
        match.FoulAction = false;
        timedelay = 0;
        EndSoon(Player);
        Player.PassingTarget = target;
        EventManager.Trigger(new PlayerThrowInEvent(Player));
        return false;
    }

    static void EndSoon(PlayerBase thrower) => Later.Call(1.5f, () => thrower.IsThrowHolder = false);

    PlayerBase? OneNearby()
    {
        // Fewer than five candidates are fine: with three left after the filter, the pick is among
        // three.
        var nearest = teammates.Where(mate => mate != Player && !mate.IsGK).OrderBy(mate => Vector3.Distance(mate.Position, Player.Position)).Take(Choice).ToList();
        return nearest.Count == 0 ? null : Chance.Pick(nearest);
    }
}
