/*
 * Drives the match from the engine's callbacks: physics in PhysicsStep, the match itself in
 * EachFrame, animators in LateInFrame. EachFrame is a chain of gates: network input, a received
 * stream, the intro, a stoppage, local input and a replay each get their turn, and only what
 * passes them all reaches Play. Play updates scenes, offside lines, cool-downs and clock before
 * the sides and then the referees act on the results. MatchFlags and MatchFoul steer most of these
 * choices.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// What happens each physics step and each frame, in its fixed order.
public sealed partial class MatchManager
{
    const float NearlyStanding = 0.5f; // wanted speed below which a man just stops
    const float AlreadySad = 0.001f; // wanted speed that marks a man whose clip has begun

    /// <summary>
    /// Started turns the engine's own stepping off, so this call is what moves the physics during a
    /// match.
    /// </summary>
    protected override void PhysicsStep() => Physics.Step(Clock.PhysicsStep);

    protected override void LateInFrame()
    {
        if (Neighbours.Stream is { StartFrame: true }) return;
        foreach (var player in AllPlayers) player.PlayerController.Animator.LateUpdateAnim();
    }

    protected override void EachFrame()
    {
        // Comes before the stream gate, so that a viewer who only shows received frames can still
        // send his swipes.
        if (DataManager.Instance is { AutoPlay: true } data) FollowNetwork(data);
        if (Neighbours.Stream is { StartFrame: true }) return;

        IntroUpdate();
        if (IntroStart) return;

        // Compares the whole value, so any state other than plain Playing counts as a stoppage. It
        // also runs behind a replay, which is tested later.
        if (MatchFlags != MatchStatus.Playing && MatchFoul != eMatchFoul.None) IdleInStoppage();
        TakeInput();
        if (IsReplayShown)
        {
            ball.UpdateBallReplayHitGoalNet();
            return;
        }
        Play();
    }

    internal bool IsReplayShown => isReplay || Neighbours.Recorder is { IsPlaying: true };

    void FollowNetwork(DataManager data)
    {
        if (Neighbours.SwipePass is { } swipe)
        {
            swipe.UpdateAction();
            if (swipe.PassSwipe)
            {
                swipe.AnalyzeSwipe();
                // Clearing the flag makes one swipe go out once instead of in every following
                // frame.
                swipe.PassSwipe = false;
                Neighbours.Stream?.SendInputPassShoot(swipe.Force);
            }
        }
        if (data.isServer) InputShooPassCHeck();
        else ball.UpdateBallReplayHitGoalNet();
    }

    void TakeInput()
    {
        Neighbours.SwipePass?.UpdateAction();
        CheckShootDrag();
        // The swipe and the drag are followed in every state, but a press starts a click only
        // while the Playing bit is set.
        if ((MatchFlags & MatchStatus.Playing) == 0 || !Input.PointerDown()) return;
        clickStartTime = Clock.RealTime;
        isClicking = true;
    }

    /// <summary>The ball is out: everybody comes to rest, the one who put it out is sorry.</summary>
    void IdleInStoppage()
    {
        if (Neighbours.Cameras is { } cameras) cameras.target = null;
        foreach (var player in AllPlayers) ActionEnd(player);

        // ActionEnd passes over the man who put the ball out, so he is dealt with here, once his
        // clip no longer blocks movement.
        if (ball.HitballPlayer is not { } kicker || kicker.isAnimBlockMove()) return;
        if (MatchFoul is not (eMatchFoul.GoalKick or eMatchFoul.Conner)) ComeToRest(kicker);
        else if (kicker.PlayerController.TargetMoveSpeed != AlreadySad)
        {
            // The odd speed doubles as a mark. Because the same constant is stored and compared,
            // the exact test holds, and the clip is not triggered anew each frame.
            kicker.PlayerController.TargetMoveSpeed = AlreadySad;
            kicker.PlayerController.Animator.SetTrigger(Chance.Int(0, 2) == 0 ? PlayerAnimatorVariable.stand_sad2 : PlayerAnimatorVariable.stand_sad3, false, false);
        }
    }

    void ActionEnd(PlayerBase player)
    {
        bool isBlocked = player.isAnimBlockMove();
        // The "or" belongs to the pattern on MatchFoul, so both restarts need the other conditions
        // too: an unblocked keeper whose side was not awarded the ball.
        if (!isBlocked && player.IsGK && player.GameTeam != teamAttack && MatchFoul is eMatchFoul.GoalKick or eMatchFoul.Conner)
        {
            if (player.IsAnim(PlayerAnimatorVariable.walkandclap)) return;
            player.PlayerController.TargetMoveSpeed = 0;
            player.PlayerController.Animator.SetTrigger(PlayerAnimatorVariable.walkandclap, false, false);
        }
        else if (!isBlocked && player != ball.HitballPlayer) ComeToRest(player);
    }

    static void ComeToRest(PlayerBase player)
    {
        // Works over several frames. A man with a wanted speed of 3 first gets 0 and the stopMove
        // clip; once his wanted speed reads below 0.5, he is only slowed and kept in place.
        if (player.TargetMoveSpeed < NearlyStanding)
        {
            player.Stop(Clock.FrameTime);
            player.ProcessMovement(0, Clock.FrameTime);
        }
        else
        {
            player.PlayerController.TargetMoveSpeed = 0;
            player.PlayerController.Animator.SetTrigger(PlayerAnimatorVariable.stopMove, false, false);
        }
    }

    /// <summary>The live match: scenes, lines, clock, sides, referees.</summary>
    void Play()
    {
        // UpdateScenes stands first so that scenes advance whatever the flags say. None is 0 and
        // has no bit to test, hence its separate comparison. Without a scene manager nothing
        // blocks.
        if (matchSceneManager?.UpdateScenes() == ESceneResult.BlockLogic || MatchFlags == MatchStatus.None || (MatchFlags & MatchStatus.NotPlaying) != 0) return;

        var ballPosition = ball.Place.Position;
        // While a restart is prepared the offside lines stay where they last were.
        if ((MatchFlags & MatchStatus.Freeze) == 0)
        {
            CalculateOffsideLine(ballPosition.X, offsideLine1, goalNet1, GameTeam1.GamePlayers);
            CalculateOffsideLine(ballPosition.X, offsideLine2, goalNet2, GameTeam2.GamePlayers);
        }

        float deltaTime = Clock.FrameTime, time = Clock.GameTime;
        CoolDownSkills(GameTeam1.Team, deltaTime);
        CoolDownSkills(GameTeam2.Team, deltaTime);
        ShowCoolDowns();
        if ((MatchFlags & MatchStatus.Playing) != 0) Statistics?.Update();
        // A false result ends the frame before sides and referees act.
        if (!RunClock(deltaTime, ballPosition)) return;

        // Situations and densities of both sides are taken before either behaves, so team 1's
        // moves in this frame do not alter what team 2 is given.
        var (situation1, situation2) = (GetTeamEvent(GameTeam1), GetTeamEvent(GameTeam2));
        float density1 = calculateDensity(GameTeam1, ballPosition.X), density2 = calculateDensity(GameTeam2, ballPosition.X);
        densityPoint1.Place.Position = new(density1, 0, fieldEndY * 0.5f);
        densityPoint2.Place.Position = new(density2, 0, fieldEndY * 0.5f);
        foreach (var player in AllPlayers) player.PlayerController.UI?.UpdateUI();

        // Each side receives the opponents' line before its own, but its own goal before the
        // opponents'. Swapping a pair would turn that side's view of the pitch round.
        float line1 = offsideLine1.Place.Position.X, line2 = offsideLine2.Place.Position.X;
        GameTeam1.Behave(time, deltaTime, fieldEndX, fieldEndY, MatchFlags, situation1, density1, line2, line1, ball, goalNet1, goalNet2, GameTeam2.GamePlayers);
        GameTeam2.Behave(time, deltaTime, fieldEndX, fieldEndY, MatchFlags, situation2, density2, line1, line2, ball, goalNet2, goalNet1, GameTeam1.GamePlayers);
        foreach (var referee in Referees ?? []) referee.RefereeBehave(fieldEndX, fieldEndY, MatchFlags, deltaTime, line2, line1, ball);
    }

    static void CoolDownSkills(MatchTeam team, float deltaTime)
    {
        // The loop runs over the skill list, not the dictionary it writes to. The floor at 0 turns
        // 0.01 s left and a 0.02 s frame into 0, not -0.01.
        foreach (int skill in team.Team.skills)
            if (skill != 0 && team.counddownskills.TryGetValue(skill, out float left) && left > 0) team.counddownskills[skill] = MathF.Max(0, left - deltaTime);
    }

    void ShowCoolDowns()
    {
        if (UserTeam == null || Neighbours.InputMobile is not { } controls) return;
        // A skill without an entry counts as 0 left, so its button shows no cool-down.
        foreach (int skill in UserTeam.Team.Team.skills)
            if (skill != 0) controls.SetCoolDown(skill, UserTeam.Team.counddownskills.GetValueOrDefault(skill) / SkillCoolDown);
    }

    /// <summary>Where the side stands on average (the keeper counts as a man at 0), drawn half-way to the ball.</summary>
    static float calculateDensity(GameTeam team, float ballX)
    {
        float sum = 0;
        foreach (var player in team.GamePlayers)
            if (!player.IsGK) sum += player.Position.X;
        // The keeper adds nothing to the sum but counts in the length: ten men adding up to 550
        // give 550 / 11 = 50, and with the ball at 80 the result is 65. An empty side yields the
        // ball's own x instead of dividing by zero.
        float density = team.GamePlayers.Length == 0 ? ballX : sum / team.GamePlayers.Length;
        return density + (ballX - density) * 0.5f;
    }
}
