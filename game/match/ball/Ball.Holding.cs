using System.Numerics;
using Touchline.Roles;
using Turf;
using static Touchline.PlayerBallPoint;

namespace Touchline;

// Taking the ball, carrying it and letting it go.
public sealed partial class Ball
{
    const float IGNORE_COLLISION_TIME_FOR_BALL_HITTER = 2.5f;
    const float RestingHeight = 0.1f, PutHeight = 0.15f;
    const float PointMoved = 0.15f; // m; a nearer point is the old one
    const float LowForChoice = 0.5f;

    public _BallPlayerState GoalKickHolderBall;
    public bool IsMoveToTarget; // a clip carries it to posTarget
    public Vector3 posTarget;
    public bool followBallAnim, followHItCollision, isUpdateVirtualBall, isUpdateAnimBall;
    public float timefollow; // s it still follows the cached point
    public float timeIrnogeColl; // for the next release

    Vector3 holdedPosition; // where it was taken; the way to the holder's foot begins here
    float followSpeedProgress, followSpeed;
    Vector3 posNormal;
    Quaternion holdingNormalRotation = Quaternion.Identity;
    bool startCheckAnim;
    bool m_IsPhysicsEnabled;

    public bool IsPhysicsEnabled
    {
        get => m_IsPhysicsEnabled;
        set
        {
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
            Release(0);
        }
        StopCurling();
        LastTouchedPlayer = basePlayer;
        match.ResetOffsides();
        HolderPlayer = basePlayer;
        basePlayer.PlayerController.Animator.WakeHead();
        basePlayer.LogicDisable = false;

        if (basePlayer.ballHitAnimationEvent == BallHitAnimationEvent.None)
        {
            if (DataManager.Instance is { isServer: true }) match.InputShooPassCHeck();
            else match.CheckShootDrag();
        }
        if (basePlayer.IsGK && LastHolder != null && LastHolder.GameTeam != basePlayer.GameTeam) Neighbours.Sounds?.Play("AudienceMissGoal", 0.2f);
        TellUser(basePlayer, match);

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
            LastHolder = holder.Shallowcopy();
            holder.OnBallRelease();
        }
        HolderPlayer = null;
        HideActionMarker();
        if (Neighbours.GameplayServer != null && Neighbours.BallShow is { } copy)
        {
            copy.NetworkteamHold = 0;
            copy.NetworkplayerGUIDHold = "";
            copy.NetworkIndexPointBallChange = -1;
        }
        IsMoveToTarget = false;
    }

    /// <summary>Eases it from where it was taken to a point of its holder; true when it is there.</summary>
    public bool HolderBehave(Vector3 position, Quaternion rotation, float deltaTime, float speedMod)
    {
        if (HolderPlayer == null || MatchManager.Current.MatchFlags == MatchStatus.WaitingForFreeKick) return false;
        Progress(deltaTime * speedMod);
        var at = Geometry.Blend(holdedPosition, position, followSpeed);
        Place.Rotation = rotation;
        SetPosAnim(at);
        return followSpeed >= 1;
    }

    /// <summary>The same on an arc, also while a free kick is waited for.</summary>
    public bool HolderBehaveForced(Vector3 position, Quaternion rotation, float deltaTime, float speedMod)
    {
        if (HolderPlayer == null) return false;
        Progress(deltaTime * speedMod);
        Place.Set(Geometry.BlendOnArc(holdedPosition, position, followSpeed), rotation);
        return followSpeed >= 1;
    }

    void Progress(float share)
    {
        followSpeedProgress = MathF.Min(1, followSpeedProgress + share * holdedBallFollowSpeed);
        followSpeed = followSpeedCurve.At(followSpeedProgress);
        getRigidbody.Velocity = Vector3.Zero;
    }

    public void SetPosAnim(Vector3 target)
    {
        StopMoving();
        Place.Position = target;
    }

    /// <summary>Out of physics, at somebody's feet.</summary>
    public void DisbaleToDribble()
    {
        getRigidbody.UsesGravity = true;
        getRigidbody.IsKinematic = true;
        Collider.IsEnabled = false;
    }

    /// <summary>A clip carries it to a point of its own.</summary>
    public void SetBallPosition(Vector3 target, int index)
    {
        if (index != 0) return;
        StopMoving();
        posTarget = target;
        IsMoveToTarget = true;
        IsPhysicsEnabled = false;
    }

    /// <summary>Free and at rest on the grass.</summary>
    public void ResetBall(Vector3 target)
    {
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

    void FollowHolder(float frameTime)
    {
        var holder = HolderPlayer;
        if (holder is { IsThrowHolder: true })
        {
            FollowPoint(holder, Situation.ThrowIn, frameTime, 1);
            return;
        }
        FollowHands(holder, frameTime);
        if (holder is { IsGoalKickHolder: false } && FollowFeet(holder, frameTime)) return;

        if (IsMoveToTarget) MoveToTarget(frameTime);
        else startCheckAnim = false;
    }

    bool FollowPoint(PlayerBase holder, Situation situation, float frameTime, float speedMod)
    {
        var animator = holder.PlayerController.Animator;
        return HolderBehave(animator.BallPosition(situation), animator.BallRotation(situation), frameTime, speedMod);
    }

    static void Publish(Situation point)
    {
        if (Neighbours.GameplayServer != null && Neighbours.BallShow is { } copy) copy.NetworkIndexPointBallChange = (int)point;
    }

    void FollowHands(PlayerBase? holder, float frameTime)
    {
        switch (GoalKickHolderBall)
        {
            case _BallPlayerState.HoldLeftHand when holder != null:
                StopMoving();
                Publish(Situation.GK_LeftHand);
                FollowPoint(holder, Situation.GK_LeftHand, frameTime, 1);
                break;
            case _BallPlayerState.HoldRightHand when holder != null:
                StopMoving();
                Publish(Situation.ThrowIn);
                FollowPoint(holder, Situation.ThrowIn, frameTime, 1);
                break;
            case _BallPlayerState.Hold when holder != null:
                Publish(Situation.GK);
                var animator = holder.PlayerController.Animator;
                HolderBehaveForced(animator.BallPosition(Situation.GK), animator.BallRotation(Situation.GK), frameTime, 1);
                break;
            case _BallPlayerState.Put:
                var match = MatchManager.Current;
                Place.Position = match.isPenalty ? match.BallPutPosition : Place.Position with { Y = PutHeight };
                GoalKickHolderBall = _BallPlayerState.None;
                Later.Call(0.2f, () => Place.Position = Place.Position with { Y = PutHeight }, this);
                break;
        }
    }

    /// <summary>At the feet, or wherever the holder's clip has it. True when nothing else may move it.</summary>
    bool FollowFeet(PlayerBase holder, float frameTime)
    {
        var match = MatchManager.Current;
        var animator = holder.PlayerController.Animator;
        var normal = animator.BallPosition(Situation.Normal);

        if ((match.MatchFlags & MatchStatus.WaitingForKickOff) != 0 && !holder.IsCornerHolder && !match.FoulAction)
        {
            Publish(Situation.Normal);
            FollowPoint(holder, Situation.Normal, frameTime, 0.4f);
        }
        if (holder.IsAnim(PlayerAnimatorVariable.Struggle))
        {
            Publish(Situation.Normal);
            if (Vector3.Distance(Place.Position, normal) > 0.1f || Helper.AngleWithTarget(Place.Position, holder.PlayerController.EngineObject.Place) > 10)
                FollowPoint(holder, Situation.Normal, frameTime, 0.4f);
        }
        if (holder is GK keeper && HasInHands(keeper))
        {
            Publish(Situation.GK);
            var turn = StadiumManager.Instance?.BallOffset is { } offset ? offset.Place.Rotation : Quaternion.Identity;
            HolderBehave(animator.BallPosition(Situation.GK), turn, frameTime, 20);
            return true;
        }

        FollowDribble(holder, animator, normal, frameTime);
        if (isUpdateAnimBall) HolderBehave(animator.BallAnimClip.Place.Position, animator.BallAnimClip.Place.Rotation, frameTime, 0.4f);

        if (!holder.isBallFollowVirualBallAnim()) isUpdateVirtualBall = false;
        else if (isUpdateVirtualBall && StadiumManager.Instance?.BallOffset is { } offset) HolderBehave(offset.Place.Position, offset.Place.Rotation, frameTime, 10);

        if (holder.isBallFollowMoveAnim())
        {
            var carrier = animator.BallMoveByClip.Place;
            if (Vector3.Distance(carrier.Position, posNormal) > PointMoved) NoteNormalPoint(animator, normal);
            HolderBehave(carrier.Position, carrier.Rotation, frameTime, 2);
        }
        return false;
    }

    static bool HasInHands(GK keeper) =>
        keeper.IsGKUntouchable || keeper.Shield.IsOnJump || keeper.IsAnim(PlayerAnimatorVariable.GKBallSave_Low) ||
        keeper.isCatchingGK() && keeper.GetBehaviour(nameof(GKDegage)) is not GKDegage { hitter: true };

    void FollowDribble(PlayerBase holder, PlayerAnimator animator, Vector3 normal, float frameTime)
    {
        if (timefollow > 0) timefollow -= frameTime;
        if (!holder.isBallFollowNormalBallAnim() && timefollow <= 0)
        {
            NoteNormalPoint(animator, normal);
            return;
        }

        if (Vector3.Distance(normal, posNormal) > PointMoved)
        {
            NoteNormalPoint(animator, normal);
            Publish(Situation.Normal);
        }
        if (holder.IsAnim(PlayerAnimatorVariable.TackleSkill)) FollowPoint(holder, Situation.Normal, frameTime, 0.4f);
        else HolderBehave(posNormal, holdingNormalRotation, frameTime, 0.5f);
    }

    void NoteNormalPoint(PlayerAnimator animator, Vector3 normal)
    {
        posNormal = normal;
        holdingNormalRotation = animator.BallRotation(Situation.Normal);
    }

    void MoveToTarget(float frameTime)
    {
        if (HolderPlayer is { } holder)
        {
            bool isCarried = holder.isAnimBlockMove();
            if (isCarried) startCheckAnim = true;
            else if (startCheckAnim)
            {
                IsMoveToTarget = startCheckAnim = false;
                DisbaleToDribble();
                return;
            }
            if (followBallAnim)
            {
                SetPosAnim(Geometry.Blend(Place.Position, holder.PlayerController.Animator.BallAnim.Place.Position, frameTime * 4));
                return;
            }
        }

        SetPosAnim(Geometry.Blend(Place.Position, posTarget, frameTime * 3.5f));
        if (Vector3.Distance(Place.Position, posTarget) >= 0.3f) return;
        if (HolderPlayer is { } man && Vector3.Distance(Place.Position, man.PlayerController.Animator.BallPosition(Situation.Normal)) <= 0.2f) return;
        IsMoveToTarget = false;
        DisbaleToDribble();
        Release(0);
        StopMoving();
    }
}
