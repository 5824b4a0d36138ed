using System.Numerics;
using Turf;

namespace Touchline;

// Kicks take two steps: an order starts a clip and notes what the kick must do, and the clip's contact frame does it.
public abstract partial class PlayerBase
{
    public const int MAX_THROWIN_DISTANCE = 15;
    const float AirReach = 1.5f; // m from his feet to below a ball that he heads or volleys
    const float RestoreAfterSpecialShot = 2, PenaltyLookAfter = 2.5f, CameraBackAfter = 3; // s

    public bool m_holdBall;
    public float ballHoldTime; // game time at which he took the ball
    public float timeHoldBall; // s he has held it, counted twice as fast

    /// <summary>The kick that waits for its contact frame.</summary>
    public BallHitAnimationEvent ballHitAnimationEvent { get; set; }

    public BallHitAnimationEvent RealBallHitEvent; // Pass or Shoot: how that kick is reported
    public Vector3 targetBallHitVector; // target of a pass or cross, velocity of a shot
    public float targetBallHitSpeed;
    public PlayerAnimatorVariable latestHitAnim;
    public float multiShoot = 1;
    public PlayerBase? PassingTarget;
    public bool isReciever;
    public bool isWallPassReceiver;
    public PlayerBase? wallPassOrigin;
    public Vector3 wallPassTargetPoint;
    public float LastWallPassTime;
    public bool isDribble;
    public bool ManualBallHitCheck = true;

    /// <summary>A keeper with the ball in his hands.</summary>
    public bool IsGKUntouchable { get; set; }

    public bool IsHoldingBall
    {
        get => Ball.Current.HolderPlayer == this;
        set => m_holdBall = value;
    }

    /// <summary>Starts a kick clip; false when he can't kick now.</summary>
    public bool PlayBallHitAnimation(Vector3 velocity, PlayerAnimatorVariable request, Vector3 targetPos, bool disableVolley)
    {
        if (!PlayerController.HitBall(velocity, request, out latestHitAnim, ballHoldTime, targetPos, disableVolley)) return false;
        if (latestHitAnim is PlayerAnimatorVariable.Header_R or PlayerAnimatorVariable.Volley_R or PlayerAnimatorVariable.GroundHeader_R)
            DisablePlayerForAWhile(0, checkByAnimDone: true);
        return true;
    }

    /// <summary>False while he holds it himself.</summary>
    public virtual bool OnBallTouch(float touchHeight, float impulse, Ball ball) => ball.HolderPlayer != this;

    public virtual void OnBallHold()
    {
        ResetBehaviours();
        m_holdBall = true;
        ballHoldTime = Clock.GameTime;
    }

    public virtual void OnBallRelease() => m_holdBall = false;

    /// <summary>Plays a ball he has just taken on, ahead of him.</summary>
    public virtual void TakeBallHitEvent(BallHitAnimationEvent hitAnim) =>
        Ball.Current.Cross(Position + PlayerController.Forward * 5, this, ignoreOffside: false);

    /// <summary>The contact frame: foot or head meets the ball.</summary>
    /// <param name="IrnogecheckHoder">The kick counts although he no longer holds the ball.</param>
    public virtual void BallHitEvent(bool IrnogecheckHoder)
    {
        var match = MatchManager.Current;
        if (match.MatchFlags == MatchStatus.NotPlaying) return;

        match.MoveToClick = match.MoveToTeam1 = match.MoveToTeam2 = Vector3.Zero;
        bool canKick = IsBallInTheAir(ballHitAnimationEvent) ? IsHoldingBall || ReachesBallInTheAir() : IrnogecheckHoder || IsHoldingBall;
        if (!canKick || match.MatchFlags == MatchStatus.Freeze) ballHitAnimationEvent = BallHitAnimationEvent.None; // no kick counts after the whistle
        PlayerController.Animator.gkIkController?.EndKick();
        if (ballHitAnimationEvent == BallHitAnimationEvent.None) return;

        ShortenThrowIn();
        if (latestHitAnim is PlayerAnimatorVariable.GroundHeader_R or PlayerAnimatorVariable.Header_R) SoftenHeader();
        var ball = Ball.Current;
        ball.PlayerHitBall = this;
        Kick(ball, match);
        ReportKick();
        CallReceiver();
        ball.HitballPlayer = this;
        if (match.isPenaltyMode) After(PenaltyLookAfter, CheckPenaltyKick);

        IsGoalKickHolder = IsGKUntouchable = IsWaller = IsFreeKickHolder = isDirectFreeKick = false;
        ResetAction();
        ResetBehaviours();
        if (DataManager.Instance is { } data && data.userData?.accountInfoPacket is { IsAdmin: true } &&
            data.CurrentMatch?.CupType is eCupType.League or eCupType.Friendly or eCupType.Endless)
            Neighbours.Recorder?.ShowControls(true);
    }

    static bool IsBallInTheAir(BallHitAnimationEvent kick) =>
        kick is BallHitAnimationEvent.HeadPass or BallHitAnimationEvent.VolleyShoot or BallHitAnimationEvent.HeadShoot;

    /// <summary>Nobody has caught it meanwhile, and it hasn't flown past.</summary>
    bool ReachesBallInTheAir() =>
        Ball.Current.HolderPlayer == null && (Ball.Current.Place.Position - Position).Flat().LengthSquared() < AirReach * AirReach;

    void ShortenThrowIn()
    {
        if (!IsThrowHolder || ballHitAnimationEvent != BallHitAnimationEvent.Pass) return;
        var way = targetBallHitVector - Position;
        if (way.LengthSquared() > MAX_THROWIN_DISTANCE * MAX_THROWIN_DISTANCE)
            targetBallHitVector = Position + Geometry.Direction(way) * MAX_THROWIN_DISTANCE;
    }

    /// <summary>A header has less power: a shot flies slower, a pass comes down nearer.</summary>
    void SoftenHeader()
    {
        float share = EngineOptions_BallHitAnimations.Current.Header_VelMulti;
        bool isPoint = ballHitAnimationEvent is BallHitAnimationEvent.Pass or BallHitAnimationEvent.LongBall or BallHitAnimationEvent.HeadPass;
        targetBallHitVector = isPoint ? Position + (targetBallHitVector - Position) * share : targetBallHitVector * share;
    }

    void Kick(Ball ball, MatchManager match)
    {
        switch (ballHitAnimationEvent)
        {
            case BallHitAnimationEvent.Pass:
                if (!IsThrowHolder) GameTeam.Team.TeamTactics?.RollPassAndRunChance(GameTeam.BallProgress);
                ball.Pass(targetBallHitVector, this, targetBallHitSpeed, ignoreOffside: IsThrowHolder);
                if (ActivateBehaviour(nameof(PassAndRunBehaviour)) is { } run) run._isAlreadyActive = true;
                break;
            case BallHitAnimationEvent.LongBall:
                ball.Cross(targetBallHitVector, this, ignoreOffside: IsThrowHolder);
                break;
            case BallHitAnimationEvent.Shoot when !IsFreeKickHolder:
                ball.Shoot(targetBallHitVector, this);
                break;
            case BallHitAnimationEvent.ShootDragon:
                PrepareSpecialShot(match, endsPenalty: false);
                ball.Shoot(targetBallHitVector, this);
                break;
            case BallHitAnimationEvent.ShootFreeKick or BallHitAnimationEvent.Shoot: // also the plain shot of a user who doesn't wait to aim
                match.JustShoot |= match.isPenalty;
                PrepareSpecialShot(match, endsPenalty: true);
                ball.Shoot(targetBallHitVector, this);
                After(CameraBackAfter, () => { if (Neighbours.Cameras is { } cameras) cameras.checkReset = true; });
                PlayOn(match);
                break;
            case BallHitAnimationEvent.HeadPass:
                PrepareSpecialShot(match, endsPenalty: true);
                ball.Pass(targetBallHitVector, this, PlayerController.Animator.PowerPass * 0.8f, ignoreOffside: false);
                PlayOn(match);
                break;
            case BallHitAnimationEvent.VolleyShoot or BallHitAnimationEvent.HeadShoot or BallHitAnimationEvent.ShootCanon:
                PrepareSpecialShot(match, endsPenalty: true);
                ball.Shoot(targetBallHitVector, this);
                PlayOn(match);
                break;
        }
    }

    /// <summary>His own limbs must not stop the ball.</summary>
    void PrepareSpecialShot(MatchManager match, bool endsPenalty)
    {
        multiShoot = 1;
        PlayerController.SetBoxColliderEnabled(false);
        match.WaitForMoment(RestoreAfterSpecialShot, () =>
        {
            PlayerController.SetBoxColliderEnabled(true);
            if (endsPenalty && !match.isPenaltyMode && !match.FoulAction) match.isPenalty = false;
        });
    }

    static void PlayOn(MatchManager match)
    {
        match.EndFoulActionSoon();
        match.MatchFlags = MatchStatus.Playing;
        if (!match.isPenaltyMode) return;
        match.FirstShootPenaltyMode = true;
        match.PenaltyProcesing = false;
    }

    void ReportKick()
    {
        float power = targetBallHitVector.Length();
        if (RealBallHitEvent == BallHitAnimationEvent.Shoot) EventManager.Trigger(new PlayerShootEvent(this, power));
        if (RealBallHitEvent == BallHitAnimationEvent.Pass) EventManager.Trigger(new PlayerPassEvent(this, power));
        RealBallHitEvent = BallHitAnimationEvent.None;
        GameTeam.Passer = this;
    }

    void CallReceiver()
    {
        if (PassingTarget is not { } receiver) return;
        GameTeam.Reciever = receiver;
        receiver.ChaseNow();
        receiver.isReciever = true;
        PassingTarget = null;
    }

    /// <summary>A shoot-out kick that nobody has settled yet was no goal: the next man comes.</summary>
    static void CheckPenaltyKick()
    {
        var match = MatchManager.Current;
        if (match.PenaltyProcesing || match.ActionPlayer == eMatchFoul.Goal) return;
        match.WaitForMoment(match.timeCeleGK, () =>
        {
            match.timeCeleGK = 0;
            match.PrePositionTeamsForKickOff();
        });
    }
}
