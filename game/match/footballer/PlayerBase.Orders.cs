using System.Collections;
using System.Numerics;
using Turf;

namespace Touchline;

// Orders to the body, the timers that take a footballer out of play for a while, and questions about his clips and his place.
public abstract partial class PlayerBase
{
    /// <summary>Real time; while above 0 he starts no shoulder duel.</summary>
    public float timeRunInNextLoop;

    /// <summary>His side calls neither his bookkeeping nor his behaviours while this is set.</summary>
    public bool LogicDisable;

    /// <summary>A kick order may still wait after a pause of his logic.</summary>
    public bool CheckActionPassShoot;

    public float speedMoveBoost = 1;

    // Each new suspension outdates the delayed ends of older ones.
    int _loopPause, _logicPause, _physicsPause;

    public bool MoveTo(float dT, Vector3 to, bool faceTowards, MovementType movementType) => PlayerController.MoveTo(dT, to, faceTowards, movementType);
    public void Stop(float dT) => PlayerController.Stop(dT);
    public bool LookTo(float dT, Vector3 to, Vector3 target) => PlayerController.LookTo(dT, to, target);
    public void ProcessMovement(float time, float dT) => PlayerController.ProcessMovement(time, dT);

    public void InstantStop()
    {
        PlayerController.Stop(float.PositiveInfinity);
        PlayerController.Animator.SetFloat(PlayerAnimatorVariable.Horizontal, 0);
        PlayerController.Animator.SetFloat(PlayerAnimatorVariable.Vertical, 0);
    }

    public void DoTopAnimBlocler(PlayerAnimatorVariable anim, bool ballAnim) => PlayerController.Animator.SetTrigger(anim, ballAnim, true);

    /// <summary>No behaviour for some seconds, or until the clip under way has ended.</summary>
    public void RunLogicInNextLoopTime(float time, bool checkByAnimDone)
    {
        RunInNextLoop = true;
        timeRunInNextLoop = Clock.RealTime + time;
        int pause = ++_loopPause;
        if (!checkByAnimDone) MatchManager.Current.WaitForMoment(time, () => { if (pause == _loopPause) RunInNextLoop = false; });
    }

    /// <summary>No logic at all for some seconds, or until the clip under way has ended.</summary>
    public void DisablePlayerLogicForAWhile(float seconds, bool checkByAnimDone)
    {
        LogicDisable = true;
        CheckActionPassShoot = true;
        int pause = ++_logicPause;
        if (!checkByAnimDone) After(seconds, () => { if (pause == _logicPause) LogicDisable = false; });
    }

    /// <summary>A body that nobody can touch for some seconds, or until the clip under way has ended.</summary>
    public void DisablePlayerForAWhile(float seconds, bool checkByAnimDone)
    {
        PlayerController.IsPhysicsEnabled = false;
        int pause = ++_physicsPause;
        if (!checkByAnimDone) After(seconds, () => { if (pause == _physicsPause) PlayerController.IsPhysicsEnabled = true; });
    }

    /// <summary>A delayed call in real time, dropped when his body has gone.</summary>
    void After(float seconds, Action action) => Later.Call(seconds, action, (Component)PlayerController);

    /// <summary>Ends a speed boost after some real seconds; started as a routine.</summary>
    public IEnumerator ResetMoveSpeed(float time, Action? action)
    {
        yield return Wait.Real(time);
        speedMoveBoost = 1;
        action?.Invoke();
    }

    /// <summary>The clip he was suspended for has ended: he plays on.</summary>
    public void ReleaseAfterAnimation()
    {
        if (!((Component)PlayerController).IsPresent()) return;
        _loopPause++;
        _logicPause++;
        _physicsPause++;
        RunInNextLoop = false;
        timeRunInNextLoop = 0;
        LogicDisable = false;
        PlayerController.IsPhysicsEnabled = true;
        PlayerController.Animator.ExtraTimeDelayCheck = 0;
        var next = ActionNext;
        ActionNext = null;
        next?.Invoke();
    }

    public void ResetCheckAnim()
    {
        PlayerController.Animator.timeDelayCheckAnimDone = 0;
        ReleaseAfterAnimation();
    }

    public void ResetAction()
    {
        IsGKUntouchable = IsWaller = isDribble = false;
        MarkingTarget = null;
        IsThrowHolder = IsGoalKickHolder = IsCornerHolder = IsFreeKickHolder = false;
        isCheckingFoul = false;
        speedMoveBoost = 1;
        ManualBallHitCheck = true;
        var animator = PlayerController.Animator;
        animator.checkFootEventStart = false;
        wallPassOrigin = null;
        currentPointIndex = 0;
        listPath.Clear();
        CheckActionPassShoot = false;
        ballHitAnimationEvent = BallHitAnimationEvent.None;
        isWallPassReceiver = false;
        if (GetBehaviour(nameof(GKShieldBehaviour)) is GKShieldBehaviour shield) shield.WaitingJump = false;
        animator.SetBool(PlayerAnimatorVariable.ThrowInIdle, false);
        Markers.Clear();
    }

    public void ResetActionKickPass()
    {
        CheckActionPassShoot = false;
        ballHitAnimationEvent = BallHitAnimationEvent.None;
    }

    /// <summary>Forgets a kick that can't come any more; his side asks every frame.</summary>
    public void CheckResetActionHit()
    {
        var holder = Ball.Current.HolderPlayer;
        if (holder != null && IsAnim(PlayerAnimatorVariable.defense)) LookTo(Clock.FrameTime, holder.Position - Position, Vector3.Zero);
        if (CheckActionPassShoot && !LogicDisable && !IsAnimHitBlocker() && !isAnimBlockMove()) ForgetKick();
        if (holder != null && holder != this) ForgetKick();
    }

    void ForgetKick()
    {
        ResetActionKickPass();
        if (!PlayerController.IsPhysicsEnabled) PlayerController.IsPhysicsEnabled = true;
    }

    public bool IsAnim(string name) => PlayerController.Animator.IsAnim(name);
    public bool IsAnim(PlayerAnimatorVariable clip) => PlayerController.Animator.IsAnim(clip);

    /// <summary>His clip carries him: no order moves him now.</summary>
    public bool isAnimBlockMove() => PlayerController.Animator.IsMoveLockedAlsoInTransition;

    public bool AnimatorIsPlaying() => PlayerController.Animator.IsStillPlaying;
    public bool IsCurrAnimDone() => !PlayerController.Animator.IsAnim(PlayerController.Animator.currAnim);
    public bool IsAnimHitBlocker() => PlayerController.Animator.IsHitBlocked;

    /// <summary>A keeper in a catching clip.</summary>
    public bool isCatchingGK() => PlayerController.Animator.IsCatching;

    public bool isBallFollowNormalBallAnim() => PlayerController.Animator.Follows(ClipTraits.BallFollows);
    public bool isBallFollowMoveAnim() => PlayerController.Animator.Follows(ClipTraits.BallFollowsMove);
    public bool isBallFollowVirualBallAnim() => PlayerController.Animator.Follows(ClipTraits.BallFollowsVirtual);

    /// <summary>Beyond the line of the attacked half from which a free kick is direct.</summary>
    public bool isInDirectFreeKick()
    {
        var match = MatchManager.Current;
        if (IsNoPlaceForFouls(match)) return false;
        var stadium = StadiumManager.Instance!;
        return GameTeam == match.GameTeam2 ? Position.X < stadium.LineDirectHome : Position.X > stadium.LineDirectAway;
    }

    public bool isInKeeperArea(Vector3 pos) => MatchManager.Current.IsInGoalSpot(pos, GameTeam == MatchManager.Current.GameTeam2 ? 1 : 0);

    public bool isInPenaltyAreaOpponent()
    {
        var match = MatchManager.Current;
        return !IsNoPlaceForFouls(match) && match.IsInGoalSpot(Position, GameTeam == match.GameTeam2 ? 0 : 1);
    }

    static bool IsNoPlaceForFouls(MatchManager match) =>
        match.isPenalty || match.isPenaltyMode || (match.MatchFlags & (MatchStatus.Special | MatchStatus.Freeze)) != 0;
}
