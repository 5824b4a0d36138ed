/*
 * Tells each side its situation from who holds or last held the ball, and turns kicks ordered by
 * the local or a remote user into behaviour of the ball holder. CheckShootDrag reads the local
 * drag or swipe, InputShooPassCHeck the force stored per team. Both ask CanKickOnOrder and end in
 * KickOnOrder, which hands the kick to the free-kick or passing behaviour and wipes the pending
 * orders. An order the holder cannot carry out yet stays stored for a later call. The remaining
 * methods restart the players' choice of behaviour and spend equipped items on boosts.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// The situation each side plays under, kicks that the user has ordered, and item boosts.
public sealed partial class MatchManager
{
    const float SwipeReach = 3.5f, PointerReach = 100; // m
    const float DragPowerShare = 0.85f;
    const float AimedAhead = 1.5f; // s of ball flight

    /// <summary>
    /// A loose ball still counts for the side that held it last, so a pass in flight leaves the
    /// passer's side Attacking and the other Defending. BallChasing is returned only while there is
    /// no last holder.
    /// </summary>
    public static TeamBehaviour GetTeamEvent(GameTeam gameTeam)
    {
        var ball = Current.ball;
        if (ball.HolderPlayer is { } holder)
        {
            bool isOurs = holder.GameTeam == gameTeam;
            if (holder.IsGKUntouchable) return isOurs ? TeamBehaviour.WaitingForTeamGK : TeamBehaviour.WaitingForOpponentGK;
            return isOurs ? TeamBehaviour.Attacking : TeamBehaviour.Defending;
        }
        if (ball.LastHolder is not { } last) return TeamBehaviour.BallChasing;
        return last.GameTeam == gameTeam ? TeamBehaviour.Attacking : TeamBehaviour.Defending;
    }

    /// <summary>Whether men without the ball may act.</summary>
    public static bool CanIMove(TeamBehaviour tactics)
    {
        var flags = Current.MatchFlags;
        // Playing is tested as a bit and may come with other flags, while the two waiting states
        // must match exactly.
        return ((flags & MatchStatus.Playing) != 0 || flags is MatchStatus.WaitingForKickOff or MatchStatus.WaitingForFreeKick)
            && tactics is not (TeamBehaviour.TeamThrowIn or TeamBehaviour.OpponentThrowIn);
    }

    /// <summary>The user's drag or swipe becomes a kick of his ball holder, as soon as that man can kick.</summary>
    public void CheckShootDrag()
    {
        var (drag, swipe) = (Neighbours.DragShootPoint, Neighbours.SwipePass);
        // A drag needs both power and a target; if a swipe is present too, the swipe wins below.
        bool isDragged = drag is { PowerPass: not 0 } && PosTarget != Vector3.Zero, isSwiped = swipe is { PassSwipe: true };
        if (Clock.Scale == 0 || MatchFlags == MatchStatus.WaitingForKickOff || !(isDragged || isSwiped)) return;
        // Returning here leaves drag and swipe untouched, so the order waits until the holder is
        // able to kick.
        if (ball.HolderPlayer is not { } holder || holder.GameTeam != UserTeam || !CanKickOnOrder(holder)) return;

        var aim = PosTarget;
        Vector3 kick;
        if (isSwiped)
        {
            swipe!.AnalyzeSwipe();
            kick = swipe.Force;
            if (kick == Vector3.Zero)
            {
                swipe.PassSwipe = false; // too short to be a kick
                return;
            }
            // A swipe gives only a force, so its target is the predicted place of the ball after
            // 1.5 s, and PosTarget is ignored.
            aim = Helper.PredictBallPositioTime(ball.Place.Position, kick, AimedAhead);
        }
        else
        {
            int skill = holder.MatchPlayer.ActualBallControl / EngineSettings.Current.MaxBallControl; // 0 below the best, 1 for them
            aim = Helper.GetRandomDeviationTarget(aim, 0.1f, 1, skill);
            kick = Helper.CalculateKickDirVelocity(ball.Place.Position, Geometry.Direction(aim - ball.Place.Position), drag!.PowerPass * DragPowerShare, drag.heightBall, Physics.Gravity.Y);
        }
        drag?.HideLine();
        holder.ResetBehaviours();
        KickOnOrder(holder, kick, aim);
    }

    /// <summary>Kicks received from remote users.</summary>
    public void InputShooPassCHeck()
    {
        if (ball.HolderPlayer is not { } holder) return;
        bool isHome = holder.GameTeam == GameTeam1;
        // Zero means no order. The force is cleared only after the kick, so one that comes too
        // early is kept, and the other side's force is not touched.
        var force = isHome ? ForcePassShootTeam1 : ForcePassShootTeam2;
        if (force == Vector3.Zero || !CanKickOnOrder(holder)) return;

        holder.ResetBehaviours();
        KickOnOrder(holder, force, Helper.PredictBallPositioTime(ball.Place.Position, force, AimedAhead));
        if (isHome) ForcePassShootTeam1 = Vector3.Zero;
        else ForcePassShootTeam2 = Vector3.Zero;
    }

    bool CanKickOnOrder(PlayerBase holder) =>
        !holder.IsKickOffHolder && !holder.IsThrowHolder && !ball.IsMoveToTarget && !holder.IsGK && !holder.LogicDisable && !holder.isAnimBlockMove();

    /// <summary>
    /// In a direct free kick the force travels in SwipePass.Force and aim goes unused; otherwise
    /// PassingBehaviour receives both.
    /// </summary>
    void KickOnOrder(PlayerBase holder, Vector3 kick, Vector3 aim)
    {
        if (isDirectFreeKick)
        {
            if (Neighbours.SwipePass is { } aimed) aimed.Force = kick;
            if (holder.GetBehaviour(nameof(FreeKickBehaviour)) is FreeKickBehaviour freeKick) freeKick.FreeKickActionStart = true;
            Neighbours.InputMobile?.ResetShoot();
        }
        else if (holder.GetBehaviour(nameof(PassingBehaviour)) is PassingBehaviour passing)
        {
            holder.ResetAction();
            holder.ResetBehaviours();
            // Set after the two resets, so that they cannot undo the order.
            passing.passControlPower = kick;
            passing.passControlTarget = aim;
            passing._isAlreadyActive = false;
            passing.isPassControl = passing.ForceBehaviour = true;
            if (Neighbours.SwipePass is { } done) done.Force = Vector3.Zero;
        }
        // Clears the orders of both sides, whichever branch ran; otherwise the next CheckShootDrag
        // would find the same drag or swipe and kick again.
        MoveToClick = MoveToTeam1 = MoveToTeam2 = PosTarget = Vector3.Zero;
        if (Neighbours.SwipePass is { } swipe) swipe.PassSwipe = false;
        if (Neighbours.DragShootPoint is { } drag) drag.PowerPass = 0;
    }

    /// <summary>
    /// The pointer ray must meet the Field layer within 100 m, at a point no more than 3.5 m from
    /// BallReplay. Without a pointer ray or a stadium the answer is false.
    /// </summary>
    public bool IsSwipeStartNearBallOrPlayer()
    {
        if (Neighbours.Cameras?.PointerRay is not { } ray || StadiumManager.Instance is not { } stadium) return false;
        return Physics.Ray(ray.From, ray.Direction, out var hit, PointerReach, LayerMask.Of("Field")) && Vector3.Distance(hit.Point, stadium.BallReplay.Place.Position) <= SwipeReach;
    }

    /// <summary>After a pass everybody chooses anew at his next turn.</summary>
    public void DelayBehaviourSelectionByReactionSkill()
    {
        foreach (var player in AllPlayers) player.NextBehaviour = Clock.GameTime + player.MatchPlayer.ActualReaction / 1000;
    }

    /// <summary>Somebody has taken the ball: everybody thinks afresh.</summary>
    public void ResetBehaviours()
    {
        foreach (var player in AllPlayers)
        {
            player.NextBehaviour = 0;
            player.ResetActionKickPass();
        }
    }

    /// <summary>Uses one equipped item that gives the boost, if he has one ready.</summary>
    public bool TryApplyBoostWithCondition(PlayerBase player, eAtrribEquip boostType, Func<bool> conditionCheck, out string animEquip, out float valueEquip)
    {
        (animEquip, valueEquip) = ("", 0);
        // Asked before any slot is tried, so a failed condition costs no item. Slots are then
        // tried in order and the first success ends the search.
        if (!conditionCheck()) return false;
        for (int slot = 0; slot < EquippedItem.Slots; slot++)
        {
            if (!EquippedItem.TryUse(player, slot, boostType, lasts: false, out var used)) continue;
            (animEquip, valueEquip) = (used.Animation, used.Value);
            return true;
        }
        return false;
    }

    /// <summary>The item button on a footballer's card: a boosted shot with its own clip.</summary>
    public void PlayEquipSkill(PlayerData player, int id, PlayerBase playerbase)
    {
        if (!TryApplyBoostWithCondition(playerbase, eAtrribEquip.boostshotpower, static () => true, out string clip, out float power)) return;
        if (Clock.Scale == 0) Neighbours.InputMobile?.ActionPass();

        playerbase.multiShoot = power;
        var animator = playerbase.PlayerController.Animator;
        animator.ExtraTimeDelayCheck = -1;
        // An unknown clip name skips only the animation; the boost set above remains.
        if (Enum.TryParse(clip, ignoreCase: true, out PlayerAnimatorVariable trigger)) animator.SetTrigger(trigger, false, false);
        playerbase.DisablePlayerLogicForAWhile(1.5f, false);
        playerbase.DisablePlayerForAWhile(3, false);
        playerbase.RunLogicInNextLoopTime(1.5f, false);

        Neighbours.Effects?.PlayEffectSkill("Skill2", Vector3.Zero, playerbase.PlayerController.EngineObject);
        // Doubled braces stand for literal ones: id 7 gives {"effectName":"Skill2","playerID":7}.
        // Without effects the expiry is -1.
        if (Neighbours.Recorder is { } recorder)
            recorder.AddEvent("SpawnEffect", $"{{\"effectName\":\"Skill2\",\"playerID\":{recorder.IdOf(playerbase)}}}", expire: Neighbours.Effects?.LifetimeOf("Skill2") ?? -1);
    }
}
