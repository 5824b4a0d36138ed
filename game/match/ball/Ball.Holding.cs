/*
 * Hands the ball from one footballer to the next and switches its physics to match. Hold first
 * releases a former holder, then sets the new one, informs the match and the user, and restarts
 * the easing toward his foot; Release leaves nobody holding. The order inside Hold matters,
 * because Release fills LastHolder, which the check for a keeper's catch reads, and clears
 * HolderPlayer, which is set just after. ResetBall goes through a release as well.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Taking the ball and letting it go.
public sealed partial class Ball
{
    const float IGNORE_COLLISION_TIME_FOR_BALL_HITTER = 2.5f;
    const float RestingHeight = 0.1f;
    const float LowForChoice = 0.5f;

    public _BallPlayerState GoalKickHolderBall;
    /// <summary>
    /// 0 stands for the usual time. Release overwrites it with the time it used, and BallHit sets
    /// it back to 0 after that.
    /// </summary>
    public float timeIrnogeColl; // for the next release

    bool m_IsPhysicsEnabled;

    public bool IsPhysicsEnabled
    {
        get => m_IsPhysicsEnabled;
        set
        {
            // The getter gives the last value set here; Release, DisbaleToDribble and LeaveClips
            // change the body and collider directly and leave it as it was. The holder's body goes
            // the other way: kinematic while the ball's physics is off.
            m_IsPhysicsEnabled = value;
            getRigidbody.UsesGravity = Collider.IsEnabled = value;
            if (HolderPlayer != null) HolderPlayer.PlayerController.GetRigidbody.IsKinematic = !value;
        }
    }

    public void Hold(PlayerBase basePlayer)
    {
        var match = MatchManager.Current;
        TargetPass = Vector3.Zero;
        IsMoveToTarget = false;
        if (LastTouchedPlayer != null && LastTouchedPlayer != basePlayer) LastTouchedPlayer.ballHitAnimationEvent = BallHitAnimationEvent.None;
        if (HolderPlayer is { } former)
        {
            if (former != basePlayer) former.ballHitAnimationEvent = BallHitAnimationEvent.None;
            // The same footballer taking it again is released first, too, so OnBallRelease runs
            // before OnBallHold for him.
            Release(0);
        }
        StopCurling();
        LastTouchedPlayer = basePlayer;
        match.ResetOffsides();
        HolderPlayer = basePlayer;
        basePlayer.PlayerController.Animator.WakeHead();
        basePlayer.LogicDisable = false;

        // Skipped for a holder whose hit event is still set, so a waiting pass or shot doesn't
        // start on top of it.
        if (basePlayer.ballHitAnimationEvent == BallHitAnimationEvent.None)
        {
            if (DataManager.Instance is { isServer: true }) match.InputShooPassCHeck();
            else match.CheckShootDrag();
        }
        if (basePlayer.IsGK && LastHolder != null && LastHolder.GameTeam != basePlayer.GameTeam) Neighbours.Sounds?.Play("AudienceMissGoal", 0.2f);
        TellUser(basePlayer, match);

        // Paired with the progress set to 0 below: the ease starts where the ball is now, and
        // without the pair it would jump.
        holdedPosition = Place.Position;
        if (Neighbours.GameplayServer != null && Neighbours.BallShow is { } copy)
        {
            copy.NetworkteamHold = basePlayer.GameTeam == match.GameTeam1 ? 1 : 2;
            copy.NetworkplayerGUIDHold = basePlayer.GuidID;
        }
        followBallAnim = followHItCollision = isUpdateVirtualBall = isUpdateAnimBall = false;
        DisbaleToDribble();
        followSpeedProgress = 0;
        basePlayer.OnBallHold();
        match.ResetBehaviours();
        // The calls above may have led to another holder or to none, so the boost is given only if
        // he still has the ball.
        if (HolderPlayer == basePlayer) UseTeamSpeedItems(basePlayer, match);
    }

    void TellUser(PlayerBase holder, MatchManager match)
    {
        bool isMine = holder.GameTeam == match.GetMYTeam();
        if (isMine && !holder.IsGK && Place.Position.Y < LowForChoice && DataManager.Instance is not { AutoPlay: true } &&
            Neighbours.InputMobile is { WaitActionPass: true } controls) controls.ActionPass();

        if (holder.GameTeam != match.GameTeam1) match.MoveToTeam1 = Vector3.Zero;
        if (holder.GameTeam != match.GameTeam2) match.MoveToTeam2 = Vector3.Zero;
        if (isMine) return;
        match.MoveToClick = Vector3.Zero;
        if (Neighbours.SwipePass is { } swipe)
        {
            swipe.PassSwipe = false;
            swipe.DrawReset();
        }
        HideActionMarker();
    }

    static void HideActionMarker()
    {
        if (StadiumManager.Instance?.playerActionUI is { } marker) marker.IsOn = false;
    }

    /// <summary>An item that makes the whole side faster works when its owner takes the ball.</summary>
    void UseTeamSpeedItems(PlayerBase holder, MatchManager match)
    {
        // A speedMoveBoost other than 1 means a boost is running, and a second one isn't begun on
        // top of it.
        if (holder.speedMoveBoost != 1 || match.isDirectFreeKick || holder.IsGoalKickHolder || holder.IsCornerHolder || holder.IsFreeKickHolder || holder.IsKickOffHolder) return;
        float boost = 0;
        for (int slot = 0; slot < EquippedItem.Slots; slot++)
        {
            if (!EquippedItem.TryUse(holder, slot, eAtrribEquip.boostspeedteam, lasts: true, out var item)) continue;
            SkillEffects.Record(holder, SkillEffects.Glow, item.Id, item.Seconds);
            boost += item.Value;
            foreach (var mate in holder.GameTeam.GamePlayers)
            {
                mate.speedMoveBoost = boost;
                SkillEffects.Show(mate, SkillEffects.Flash);
                match.Run(mate.ResetMoveSpeed(item.Seconds, SkillEffects.Show(mate, SkillEffects.Glow)));
            }
        }
    }

    /// <param name="delayCollisionPlayer">Seconds in which the holder can't touch it again; 0 is the usual time.</param>
    public void Release(float delayCollisionPlayer)
    {
        getRigidbody.IsKinematic = false;
        Collider.IsEnabled = true;
        isUpdateAnimBall = false;
        timeIrnogeColl = delayCollisionPlayer == 0 ? IGNORE_COLLISION_TIME_FOR_BALL_HITTER : delayCollisionPlayer;
        if (Neighbours.InputMobile is { } controls)
        {
            Later.Call(2, () => { if (!MatchManager.Current.isDirectFreeKick) controls.ShowKeeperWay(false); }, this);
            controls.indexTargetShooting = -1;
        }

        if (HolderPlayer is { } holder)
        {
            if (holder.PlayerController.IsPhysicsEnabled) IgnoreCollisionTemporary(holder, timeIrnogeColl);
            // Noted while the holder is still known and before OnBallRelease runs.
            LastHolder = holder.Shallowcopy();
            holder.OnBallRelease();
        }
        HolderPlayer = null;
        HideActionMarker();
        if (Neighbours.GameplayServer != null && Neighbours.BallShow is { } copy)
        {
            // Team 0 and point -1 stand for no holder; Hold writes team 1 or 2.
            copy.NetworkteamHold = 0;
            copy.NetworkplayerGUIDHold = "";
            copy.NetworkIndexPointBallChange = -1;
        }
        IsMoveToTarget = false;
    }

    /// <summary>Out of physics, at somebody's feet.</summary>
    public void DisbaleToDribble()
    {
        // Gravity stays on, so the ball falls as soon as Release ends the kinematic state.
        getRigidbody.UsesGravity = true;
        getRigidbody.IsKinematic = true;
        Collider.IsEnabled = false;
    }

    /// <summary>Free and at rest on the grass.</summary>
    public void ResetBall(Vector3 target)
    {
        // A Put state left over would let FollowHands lower the ball even with no holder.
        GoalKickHolderBall = _BallPlayerState.None;
        StopMoving();
        Place.Position = target with { Y = RestingHeight };
        LastHolder = LastTouchedPlayer = null;
        followBallAnim = followHItCollision = isUpdateVirtualBall = isUpdateAnimBall = false;
        getRigidbody.UsesGravity = true;
        Release(0);
        StopMoving();
    }

    public void InstancePos(Vector3 target) => Place.Position = target with { Y = 0.1377103f };
}
