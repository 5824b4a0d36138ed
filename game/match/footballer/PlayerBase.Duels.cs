using System.Numerics;
using Turf;

namespace Touchline;

// The fight for the ball: shoulder duels, slide tackles, stumbles and the fouls that come of them.
public abstract partial class PlayerBase
{
    public const float STRUGGLE_TIME = 1.5f;
    public const float TACKLING_DISTANCE = 2;
    public const float TACKLING_RESPONSE_TIME = 0.25f;
    public const float TACKLING_RECOVERY_TIME_FOR_TACKLER = 1.2f;
    public const float TACKLING_RECOVERY_TIME_FOR_TACKLED = 2.25f;
    const float AVOIDANCE_MIN_ANGLE = -50, AVOIDANCE_MAX_ANGLE = 50;
    const float DuelDistance = 1, DuelPause = 2, FoulReview = 2;
    const float FromBehind = -0.7f; // cosine
    const float TackledFromBehind = 120; // degrees
    const int TeamStrengthSkill = 50;
    const float ReplaySeconds = 10;

    static readonly int[] KnockOffAngles = [60, -60, 10, -10];

    public float lastStealAttemptTime = -999; // real time
    public float stealCooldown = 0.5f;
    public float delayLockHitPlayer; // not 0: out of duels
    public bool isCheckingFoul; // he is down, and the foul on him is reviewed

    /// <summary>Asked of the ball holder every frame: an opponent at his shoulder may take the ball off him.</summary>
    public void CheckVaCham(PlayerBase[] others)
    {
        if (Clock.RealTime - lastStealAttemptTime < stealCooldown) return;
        lastStealAttemptTime = Clock.RealTime;
        foreach (var other in others)
            if (other != this && Vector3.DistanceSquared(other.Position, Position) <= DuelDistance * DuelDistance) OnCollisionPlayer(other);
    }

    /// <summary>A shoulder duel: this is the holder, the other man challenges.</summary>
    public void OnCollisionPlayer(PlayerBase other)
    {
        if (!CanDuel(other)) return;
        if (Chance.Share() >= ChanceToLose(other)) return;

        EventManager.Trigger(new PlayerWinTheBallEvent(other));
        EventManager.Trigger(new PlayerLossTheBallEvent(this));
        var towardsOther = Geometry.Direction(other.Position - Position);
        bool isFromBehind = !other.IsAnim(PlayerAnimatorVariable.TackleSkill) && Vector3.Dot(PlayerController.Forward, towardsOther) < FromBehind;

        var ball = Ball.Current;
        Struggle(isvangra: false, checkFoul: isFromBehind);
        RunLogicInNextLoopTime(0.25f, checkByAnimDone: true);
        DisablePlayerLogicForAWhile(1, checkByAnimDone: true);
        if (ball.HolderPlayer == this) ball.Hold(other);

        delayLockHitPlayer = other.delayLockHitPlayer = DuelPause;
        MatchManager.Current.WaitForMoment(DuelPause, () => delayLockHitPlayer = other.delayLockHitPlayer = 0);
    }

    bool CanDuel(PlayerBase other)
    {
        var match = MatchManager.Current;
        if (Clock.Scale == 0 || match.isGoalCelebration || (match.MatchFlags & MatchStatus.Playing) == 0) return false;
        if (IsGK || other.IsGK || GameTeam == other.GameTeam || Ball.Current.IsMoveToTarget) return false;
        if (delayLockHitPlayer != 0 || timeRunInNextLoop > 0) return false;
        return !isAnimBlockMove() && !IsAnim(PlayerAnimatorVariable.Volley180) && !IsAnim(PlayerAnimatorVariable.Skill1);
    }

    float ChanceToLose(PlayerBase other)
    {
        PlayerEntry own = MatchPlayer.Player, his = other.MatchPlayer.Player;
        int strength = own.strength + (CheckHasSkill(eSkillPlayer.Skill2) ? TeamStrengthSkill : 0);
        int hisStrength = his.strength + (other.CheckHasSkill(eSkillPlayer.Skill2) ? TeamStrengthSkill : 0);
        TryBoostStrength(this, ref strength);
        TryBoostStrength(other, ref hisStrength);
        return DuelChance(strength, own.ballKeeping, hisStrength, his.tackling);
    }

    /// <summary>The challenger's chance against a holder.</summary>
    internal static float DuelChance(int holderStrength, int ballKeeping, int strength, int tackling)
    {
        float attack = 0.1f * tackling + strength, defence = 0.1f * ballKeeping + holderStrength;
        return attack + defence <= 0 ? 0.5f : Math.Clamp(attack / (attack + defence), 0.15f, 0.85f);
    }

    /// <summary>He loses his balance and the ball, and may go down for a foul.</summary>
    /// <param name="isvangra">Knocked off the ball, which flies away.</param>
    public void Struggle(bool isvangra, bool checkFoul)
    {
        var ball = Ball.Current;
        ballHitAnimationEvent = BallHitAnimationEvent.None;
        float power = ball.LastPower;
        if (IsHoldingBall) ball.Release(0);
        if (isvangra) ball.AddForceAtAngle(PlayerController.EngineObject.Place, ball.getRigidbody, power, Chance.Pick(KnockOffAngles));
        After(1, () => ballHitAnimationEvent = BallHitAnimationEvent.None);
        EventManager.Trigger(new PlayerDisbalancedEvent(this));
        DoTopAnimBlocler(isvangra ? PlayerAnimatorVariable.vangra : PlayerAnimatorVariable.Struggle, ballAnim: false);
        DisablePlayerForAWhile(STRUGGLE_TIME, checkByAnimDone: true);

        if (!checkFoul || IsAnyTeamMateReviewed()) return;
        if (isInPenaltyAreaOpponent())
        {
            if (OwnsPenaltyFoul(out var skill) && (!PaysForFouls(skill) || ConsumeCharge(skill))) ReviewFoul(isPenalty: true);
        }
        else if (isInDirectFreeKick())
        {
            // The charm that wins penalties lets free kicks pass, as long as it has charges.
            if (!OwnsPenaltyFoul(out var skill) || PaysForFouls(skill) && !ConsumeCharge(skill)) ReviewFoul(isPenalty: false);
        }
    }

    bool IsAnyTeamMateReviewed()
    {
        foreach (var mate in GameTeam.GamePlayers)
            if (mate.isCheckingFoul) return true;
        return false;
    }

    bool OwnsPenaltyFoul(out SkillData skill)
    {
        var skills = CheckAttribSkill(eSkillPlayerAtrib.PenaltyFoul);
        skill = skills.Count > 0 ? skills[0] : null!;
        return skills.Count > 0;
    }

    /// <summary>Only the user's own side pays, and only for skills that hold charges.</summary>
    bool PaysForFouls(SkillData skill) =>
        skill.consumption == 2 && MatchManager.Current.GetMYTeam() == GameTeam && DataManager.Instance is { AutoPlay: false };

    static bool ConsumeCharge(SkillData skill)
    {
        if (DataManager.Instance?.userData is not { } user) return true;
        bool isPaid = true;
        ReadOnlySpan<SkillData?> slots = [user.SkillSlot1, user.SkillSlot2, user.SkillSlot3];
        foreach (var slot in slots)
        {
            if (slot == null || slot.idSkill != skill.idSkill) continue;
            if (slot.Total >= 1) slot.Total--;
            else isPaid = false;
        }
        return isPaid;
    }

    void ReviewFoul(bool isPenalty)
    {
        var match = MatchManager.Current;
        var ball = Ball.Current;
        var position = Position;
        PlayerController.IsPhysicsEnabled = false;
        DoTopAnimBlocler(PlayerAnimatorVariable.GiaVoTe, ballAnim: false);
        Clock.Scale = match.timescale;
        if (!isPenalty)
        {
            DisablePlayerLogicForAWhile(1, checkByAnimDone: true);
            RunLogicInNextLoopTime(0.25f, checkByAnimDone: true);
        }
        isCheckingFoul = true;
        Neighbours.Cameras?.SetTarget(PlayerController.EngineObject);

        match.isWaitingFoul = true;
        match.WaitForMoment(FoulReview, () =>
        {
            CurrentAct = Acts.Stunned;
            PlayerController.IsPhysicsEnabled = true;
            isCheckingFoul = false;
        });
        match.WaitForMoment(FoulReview, () => DecideFoul(isPenalty ? Vector3.Zero : position, isPenalty));
        if (ball.HolderPlayer == this) ball.Release(0);
        EventManager.Trigger(new PlayerTackledEvent(this));
    }

    void DecideFoul(Vector3 position, bool isPenalty)
    {
        var match = MatchManager.Current;
        if (IsPlayOver(match))
        {
            match.isWaitingFoul = false; // another restart came first, and no more is to be waited for
            return;
        }

        int team = GameTeam == match.GameTeam1 ? 1 : 2;
        ShowAgain(() => match.SetFoul(position, team, isPenalty));
    }

    static bool IsPlayOver(MatchManager match)
    {
        foreach (var player in MatchManager.AllPlayers)
            if (player.IsGoalKickHolder) return true;
        return match.isGoalCelebration || (match.MatchFlags & MatchStatus.Playing) == 0;
    }

    /// <summary>Shows the last seconds before going on; goes on at once where there is no replay.</summary>
    static void ShowAgain(Action goOn)
    {
        if (DataManager.Instance is { isServerGamePlay: true } || Neighbours.Recorder is not { } recorder || recorder.PlayLastNSeconds(ReplaySeconds, goOn) == 0) goOn();
        if (Neighbours.SwipePass is not { } swipe) return;
        swipe.PassSwipe = false;
        swipe.DrawReset();
    }

    public void Tackle(Ball ball)
    {
        if (ball.HolderPlayer != null) DoTackle(ball);
    }

    /// <summary>A slide tackle: he goes for it with his courage, and a moment later it meets the holder or misses.</summary>
    public void DoTackle(Ball ball)
    {
        if (IsHoldingBall) return;
        if (!IsGK && Chance.Int(0, 199) > MatchPlayer.Player.tackling) return;

        EventManager.Trigger(new PlayerSlideTackleEvent(this));
        CurrentAct = Acts.Tackling;
        DoTopAnimBlocler(PlayerAnimatorVariable.TackleSkill, ballAnim: false);
        RunLogicInNextLoopTime(0.25f, checkByAnimDone: true);
        MatchManager.Current.WaitForMoment(TACKLING_RESPONSE_TIME, () =>
        {
            MeetHolder(ball);
            MatchManager.Current.WaitForMoment(TACKLING_RECOVERY_TIME_FOR_TACKLER, () => PlayerController.IsPhysicsEnabled = true);
        });
    }

    void MeetHolder(Ball ball)
    {
        if (ball.HolderPlayer is not { } holder || holder.IsGKUntouchable || holder.GameTeam == GameTeam) return;
        if (Vector3.Distance(holder.Position, Position) >= TACKLING_DISTANCE) return;

        int keeping = holder.MatchPlayer.ActualBallKeeping, tackling = MatchPlayer.ActualTackling;
        float keep = Chance.Float(0.5f * keeping, keeping);
        float win = Chance.Float(tackling / EngineSettings.Current.Tackling_Difficulty, tackling);
        if (keep < win) BringDown(holder, ball);
        else
        {
            if (holder.Velocity.Length() > 2 && holder.ballHitAnimationEvent == BallHitAnimationEvent.None && !holder.IsSpinning())
                holder.DoTopAnimBlocler(PlayerAnimatorVariable.Spin, ballAnim: false);
            CurrentAct = Acts.TacklingFailed;
        }
    }

    bool IsSpinning()
    {
        var animator = PlayerController.Animator;
        return animator.IsPlayingOrEntering(PlayerAnimatorVariable.Spin) || animator.IsPlayingOrEntering(PlayerAnimatorVariable.LeftToRight45) ||
            animator.IsPlayingOrEntering(PlayerAnimatorVariable.RightToLeft45);
    }

    void BringDown(PlayerBase holder, Ball ball)
    {
        var position = ball.Place.Position;
        if (Geometry.Angle(holder.PlayerController.Forward, Position - holder.Position) > TackledFromBehind)
            MatchManager.Current.WaitForMoment(1, () => GiveFreeKick(position));

        EventManager.Trigger(new PlayerWinTheBallEvent(this));
        EventManager.Trigger(new PlayerLossTheBallEvent(holder));
        EventManager.Trigger(new PlayerTackledEvent(holder));
        holder.PlayerController.IsPhysicsEnabled = false;
        ball.Release(0);
        holder.ballHitAnimationEvent = BallHitAnimationEvent.None;
        holder.DoTopAnimBlocler(PlayerAnimatorVariable.GiaVoTe, ballAnim: false);
        holder.RunLogicInNextLoopTime(0.25f, checkByAnimDone: true);
        holder.DisablePlayerLogicForAWhile(1, checkByAnimDone: true);
        MatchManager.Current.WaitForMoment(TACKLING_RECOVERY_TIME_FOR_TACKLED, () =>
        {
            holder.CurrentAct = Acts.Stunned;
            holder.PlayerController.IsPhysicsEnabled = true;
        });
    }

    /// <summary>For a tackle from behind; a penalty in the tackler's own area.</summary>
    void GiveFreeKick(Vector3 position)
    {
        var match = MatchManager.Current;
        var stadium = StadiumManager.Instance!;
        bool isTeam1 = GameTeam == match.GameTeam1;
        float ballX = match.ball.Place.Position.X;
        bool isDirect = isTeam1 ? ballX < stadium.LineDirectHome : ballX > stadium.LineDirectAway;
        bool isPenalty = match.IsInGoalSpot(position, isTeam1 ? 0 : 1);
        if (isPenalty) position = (isTeam1 ? stadium.PenaltyHome : stadium.PenaltyAway).Place.Position;
        if (IsPlayOver(match)) return;

        if (Clock.Scale == 0) Neighbours.InputMobile?.ActionPass();
        ShowAgain(() => EventManager.Trigger(new FreeKickEvent(position, isPenalty, isDirect, isTeam1 ? 2 : 1)));
    }

    /// <summary>Bends a run away from opponents nearby.</summary>
    public void AvoidMarkers(PlayerBase[] targets, ref Vector3 targetPosition, float avoidanceDistance)
    {
        var curve = EngineSettings.Current.AvoidanceCurve;
        var own = Position;
        var push = Vector3.Zero;
        bool isPressed = false;
        foreach (var target in targets)
        {
            if (target.IsGK || !target.PlayerController.IsPhysicsEnabled) continue;
            var away = own - target.Position;
            float distance = away.Length();
            if (distance >= avoidanceDistance) continue;
            isPressed = true;
            push += Geometry.Direction(away) * curve.At((avoidanceDistance - distance) / avoidanceDistance);
        }
        if (!isPressed) return;

        var way = targetPosition - own;
        float turn = Math.Clamp(Geometry.SignedAngle(way, push, Vector3.UnitY), AVOIDANCE_MIN_ANGLE, AVOIDANCE_MAX_ANGLE);
        targetPosition = own + 2 * Turned(Geometry.Direction(way), turn);
    }

    static Vector3 Turned(Vector3 direction, float degrees) =>
        Vector3.Transform(direction, Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(degrees)));

    /// <summary>Notes the quickest of his markers and tells whether any of them can catch him.</summary>
    public bool CanMyMarkersChaseMe(float carefulness)
    {
        bool isInReach = false;
        float soonest = float.MaxValue;
        chaserTarget = null;
        for (int i = 0; i < Markers.Limit; i++)
        {
            if (Markers[i] is not { } marker || !marker.PlayerController.IsPhysicsEnabled) continue;
            var (canChase, time) = CanChaseMe(marker, carefulness);
            isInReach |= canChase;
            if (time < soonest) (chaserTarget, soonest) = (marker, time);
        }
        return isInReach;
    }
}
