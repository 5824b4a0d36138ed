/*
 * Decides who comes away with the ball when an opponent reaches the holder, either shoulder to
 * shoulder or with a slide. In a shoulder duel the holder runs the check on himself: CheckVaCham
 * finds the men near him, CanDuel filters them, DuelChance gives the odds, and Struggle makes the
 * loser stumble. In a slide the tackler runs it: DoTackle starts the clip, and after a delay
 * MeetHolder looks up the holder afresh and either brings him down or fails. Much of the outcome
 * lies in delayed calls, so positions and holders can have changed by the time they run.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// The fight for the ball: shoulder duels, stumbles and slide tackles.
public abstract partial class PlayerBase
{
    public const float STRUGGLE_TIME = 1.5f;
    public const float TACKLING_DISTANCE = 2;
    /// <summary>
    /// The delay between the start of the slide and the moment it is judged, which gives the holder
    /// time to pass or get away.
    /// </summary>
    public const float TACKLING_RESPONSE_TIME = 0.25f;
    /// <summary>
    /// Counted from the contact and not from the start of the slide: the tackler's physics is
    /// switched on 0.25 + 1.2 = 1.45 s after he went in.
    /// </summary>
    public const float TACKLING_RECOVERY_TIME_FOR_TACKLER = 1.2f;
    public const float TACKLING_RECOVERY_TIME_FOR_TACKLED = 2.25f;
    const float DuelDistance = 1, DuelPause = 2;
    /// <summary>
    /// The challenger must stand more than about 134 degrees away from where the holder faces; one
    /// at his side gives a cosine near 0 and is no foul.
    /// </summary>
    const float FromBehind = -0.7f; // cosine
    const float TackledFromBehind = 120; // degrees
    const int TeamStrengthSkill = 50;

    static readonly int[] KnockOffAngles = [60, -60, 10, -10];

    public float lastStealAttemptTime = -999; // real time
    public float stealCooldown = 0.5f;
    public float delayLockHitPlayer; // not 0: out of duels

    /// <summary>Asked of the ball holder every frame: an opponent at his shoulder may take the ball off him.</summary>
    public void CheckVaCham(PlayerBase[] others)
    {
        if (Clock.RealTime - lastStealAttemptTime < stealCooldown) return;
        // Stored before the search, so a look that finds nobody also starts the pause.
        lastStealAttemptTime = Clock.RealTime;
        // Team-mates get through this distance test and are turned away by CanDuel. Once a duel is
        // lost, delayLockHitPlayer is set, so the remaining men in the loop are refused too.
        foreach (var other in others)
            if (other != this && Vector3.DistanceSquared(other.Position, Position) <= DuelDistance * DuelDistance) OnCollisionPlayer(other);
    }

    /// <summary>A shoulder duel: this is the holder, the other man challenges.</summary>
    public void OnCollisionPlayer(PlayerBase other)
    {
        if (!CanDuel(other)) return;
        // With a chance of 0.6, a draw of 0.59 loses the ball and a draw of 0.6 keeps it.
        if (Chance.Share() >= ChanceToLose(other)) return;

        EventManager.Trigger(new PlayerWinTheBallEvent(other));
        EventManager.Trigger(new PlayerLossTheBallEvent(this));
        var towardsOther = Geometry.Direction(other.Position - Position);
        // A challenger in his slide clip isn't judged here, because BringDown has its own test for
        // a tackle from behind.
        bool isFromBehind = !other.IsAnim(PlayerAnimatorVariable.TackleSkill) && Vector3.Dot(PlayerController.Forward, towardsOther) < FromBehind;

        var ball = Ball.Current;
        Struggle(isvangra: false, checkFoul: isFromBehind);
        RunLogicInNextLoopTime(0.25f, checkByAnimDone: true);
        DisablePlayerLogicForAWhile(1, checkByAnimDone: true);
        if (ball.HolderPlayer == this) ball.Hold(other);

        delayLockHitPlayer = other.delayLockHitPlayer = DuelPause;
        // Both men are freed by the same delayed call, so neither can enter a new duel before the
        // other.
        MatchManager.Current.WaitForMoment(DuelPause, () => delayLockHitPlayer = other.delayLockHitPlayer = 0);
    }

    bool CanDuel(PlayerBase other)
    {
        var match = MatchManager.Current;
        if (Clock.Scale == 0 || match.isGoalCelebration || (match.MatchFlags & MatchStatus.Playing) == 0) return false;
        if (IsGK || other.IsGK || GameTeam == other.GameTeam || Ball.Current.IsMoveToTarget) return false;
        // timeRunInNextLoop is compared with 0 and not with the clock, so it bars duels until
        // ReleaseAfterAnimation sets it back to 0.
        if (delayLockHitPlayer != 0 || timeRunInNextLoop > 0) return false;
        return !isAnimBlockMove() && !IsAnim(PlayerAnimatorVariable.Volley180) && !IsAnim(PlayerAnimatorVariable.Skill1);
    }

    float ChanceToLose(PlayerBase other)
    {
        PlayerEntry own = MatchPlayer.Player, his = other.MatchPlayer.Player;
        int strength = own.strength + (CheckHasSkill(eSkillPlayer.Skill2) ? TeamStrengthSkill : 0);
        int hisStrength = his.strength + (other.CheckHasSkill(eSkillPlayer.Skill2) ? TeamStrengthSkill : 0);
        // The boost comes after the team skill and multiplies it as well: 80 + 50 = 130 becomes
        // 195 with an item value of 1.5. An item may be used here even if the holder then keeps
        // the ball.
        TryBoostStrength(this, ref strength);
        TryBoostStrength(other, ref hisStrength);
        return DuelChance(strength, own.ballKeeping, hisStrength, his.tackling);
    }

    /// <summary>The challenger's chance against a holder.</summary>
    internal static float DuelChance(int holderStrength, int ballKeeping, int strength, int tackling)
    {
        // Ten points of tackling or ball keeping weigh as much as one of strength. A challenger
        // with strength 90 and tackling 100 has 100, a holder with 55 and 50 has 60, and the
        // chance is 100 / 160 = 0.625.
        float attack = 0.1f * tackling + strength, defence = 0.1f * ballKeeping + holderStrength;
        // The first test avoids a division by zero when all values are 0. The clamp leaves both
        // men a chance: 10 against 190 would give 0.05 and is raised to 0.15.
        return attack + defence <= 0 ? 0.5f : Math.Clamp(attack / (attack + defence), 0.15f, 0.85f);
    }

    /// <summary>He loses his balance and the ball, and may go down for a foul.</summary>
    /// <param name="isvangra">Knocked off the ball, which flies away.</param>
    public void Struggle(bool isvangra, bool checkFoul)
    {
        var ball = Ball.Current;
        ballHitAnimationEvent = BallHitAnimationEvent.None;
        // Read before the release, so the push below uses the power the ball had while he still
        // held it.
        float power = ball.LastPower;
        if (IsHoldingBall) ball.Release(0);
        if (isvangra) ball.AddForceAtAngle(PlayerController.EngineObject.Place, ball.getRigidbody, power, Chance.Pick(KnockOffAngles));
        // Cleared a second time after a second, which also drops a kick ordered while he stumbles.
        After(1, () => ballHitAnimationEvent = BallHitAnimationEvent.None);
        EventManager.Trigger(new PlayerDisbalancedEvent(this));
        DoTopAnimBlocler(isvangra ? PlayerAnimatorVariable.vangra : PlayerAnimatorVariable.Struggle, ballAnim: false);
        // With checkByAnimDone set no timer is started; the end of the clip gives him his body
        // back through ReleaseAfterAnimation.
        DisablePlayerForAWhile(STRUGGLE_TIME, checkByAnimDone: true);
        // Comes last because a foul that counts starts its own clip, which has to follow the
        // stumble's.
        if (checkFoul) ClaimFoul();
    }

    public void Tackle(Ball ball)
    {
        if (ball.HolderPlayer != null) DoTackle(ball);
    }

    /// <summary>A slide tackle: he goes for it with his courage, and a moment later it meets the holder or misses.</summary>
    public void DoTackle(Ball ball)
    {
        if (IsHoldingBall) return;
        // A field player with tackling 80 goes in on a draw of 80 and stays out on 81. Keepers
        // skip the draw.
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
        // Asked again at contact, since the ball may by now be loose or with a team-mate.
        if (ball.HolderPlayer is not { } holder || holder.IsGKUntouchable || holder.GameTeam == GameTeam) return;
        if (Vector3.Distance(holder.Position, Position) >= TACKLING_DISTANCE) return;

        int keeping = holder.MatchPlayer.ActualBallKeeping, tackling = MatchPlayer.ActualTackling;
        float keep = Chance.Float(0.5f * keeping, keeping);
        // With keeping 80 the holder draws from 40 to 80; with tackling 90 and a difficulty of 3
        // the tackler draws from 30 to 90. A higher difficulty lowers the bottom of his range, and
        // a tie leaves the ball with the holder.
        float win = Chance.Float(tackling / EngineSettings.Current.Tackling_Difficulty, tackling);
        if (keep < win) BringDown(holder, ball);
        else
        {
            // A holder with a kick pending gets no Spin, as that clip would take the place of the
            // one that strikes the ball.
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
        // Kept now because the free kick comes a second later, when the ball has been released and
        // may lie elsewhere.
        var position = ball.Place.Position;
        // Measured from the holder's view: a tackler straight behind him stands at 180 degrees and
        // gives away a free kick, one at his side at 90 doesn't.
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
}
