/*
 * Decides what a footballer does in a frame, from a ranked list of behaviours that is built once
 * per player and reads one shared StateOfPlay. SetBehaviours has to fill that state before
 * ProcessBehaviours runs, and RegisterBehaviours has to fill the name map before a behaviour can
 * be activated by name. In a frame, the ball's situation may first push in a wall pass, a tackle
 * or a chase. Then forced behaviours run; without any, the active one goes on; failing that, the
 * list is walked until one accepts. ActiveBehaviour and NextBehaviour carry the choice over to the
 * next frame.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// How a footballer chooses what to do.
public abstract partial class PlayerBase
{
    public const float BEHAVIOUR_CHANGE_OFFSET_AS_SECONDS = 0.6f;
    const float ActivatedFor = 0.5f, ForcedFor = 2; // s of game time
    const float LooseBallReach = 5, TackleReach = 8; // m

    // Percent of frames in which he is too slow to react, by AILevel.
    static readonly int[] difficultySkipRate = [80, 45, 25, 0, 0];

    /// <summary>
    /// Built on first use and kept per player: behaviours hold state of their own, such as their
    /// flags and force deadline, so two players can't share them.
    /// </summary>
    public BaseBehaviour[] baseBehaviours => field ??= CreateBaseBehaviours();
    List<BaseBehaviour>? m_behaviours;
    BaseBehaviour[]? _walked; // the same list, quick to walk
    readonly StateOfPlay _play = new();
    readonly CircularBuffer<BaseBehaviour> forcedOnes = new(10);

    /// <summary>By class name; the last of a class answers. Filled on the body's first frame.</summary>
    public readonly Dictionary<string, BaseBehaviour> behaviourMap = [];

    public BaseBehaviour? ActiveBehaviour;
    /// <summary>
    /// The last winner of the list walk. End and ResetBehaviours leave it alone, so SelectBehaviour
    /// can tell a renewed choice from a new one.
    /// </summary>
    public BaseBehaviour? CurActiveBehaviour;

    /// <summary>Game time at which the active behaviour gives way; below 0: never.</summary>
    public float NextBehaviour;

    /// <summary>No behaviour runs while this is set.</summary>
    public bool RunInNextLoop;

    /// <summary>What his role adds after the common list.</summary>
    public virtual IReadOnlyList<BaseBehaviour> PrivateBehaviours => [];

    /// <summary>Everything he can do, most important first.</summary>
    public virtual IReadOnlyList<BaseBehaviour> Behaviours => m_behaviours ??= CreateBehavioursList();

    /// <summary>
    /// Role behaviours go last, so the list walk reaches them only after the common ones have
    /// refused.
    /// </summary>
    public List<BaseBehaviour> CreateBehavioursList() => [.. baseBehaviours, .. PrivateBehaviours];

    /// <summary>
    /// Position is rank. A class may stand here several times with other arguments:
    /// ShootingBehaviour(0, 1.25f) gets its turn only when everything above it,
    /// ShootingBehaviour(0, 1) included, has refused. Moving an entry changes how he plays.
    /// </summary>
    static BaseBehaviour[] CreateBaseBehaviours() =>
    [
        new BallChasingWithoutCondition(),
        new BallChasingBehaviour(),
        new CenterBehave(),
        new InputCrossBehaviour(),
        new InputShortPassBehaviour(),
        new InputShootBehaviour(),
        new FreeKickBehaviour(),
        new ThrowInBehaviour(),
        new CornerBehaviour(),
        new KickOffBehaviour(),
        new OurGKDegageBehaviour(),
        new OpponentGKDegageBehaviour(),
        new IsInOffsideBehaviour(),
        new ChipShootingBehaviour(),
        new ShootingBehaviour(0.75f, 0.5f),
        new PassingBehaviour(0.8f, onlyIfFrontOfUs: true, frontXThreshold: 5),
        new RunForwardWithBallBehaviour(0, RunForwardWithBallBehaviour.ForwardCurve.Wingman, RunForwardWithBallBehaviour.BewareMod.SuperCareful, false, 0, 0.4f, MovementType.Normal),
        new RunForwardWithBallBehaviour(0, RunForwardWithBallBehaviour.ForwardCurve.Wingman, RunForwardWithBallBehaviour.BewareMod.Risky, false, 0.5f, 0.65f, MovementType.BestHeCanDo),
        new ShootingBehaviour(0, 1),
        new CrossingBehaviour(0.925f, 2),
        new DribblingBehaviour(RunForwardWithBallBehaviour.ForwardCurve.MostlyStraight),
        new RunForwardWithBallBehaviour(0.5f, RunForwardWithBallBehaviour.ForwardCurve.EarlyToGoal, RunForwardWithBallBehaviour.BewareMod.Careful, false, 0, 1, MovementType.BestHeCanDo),
        new ShootingBehaviour(0, 1.25f),
        new RunForwardWithBallBehaviour(0.7f, RunForwardWithBallBehaviour.ForwardCurve.EarlyToGoal, RunForwardWithBallBehaviour.BewareMod.Normal, false, 0, 1, MovementType.BestHeCanDo),
        new ShootingBehaviour(0, 1.5f),
        new CrossingBehaviour(0.8f, 1),
        new PassingBehaviour(0.8f, onlyIfFrontOfUs: true, frontXThreshold: 5),
        new ShootingBehaviour(0, 2.5f),
        new CrossingBehaviour(0.925f, 10),
        new CrossingBehaviour(0.8f, 1),
        new CrossingBehaviour(0.7f, 0.25f)
    ];

    public BaseBehaviour? GetBehaviour(string behaviourName) => behaviourMap.GetValueOrDefault(behaviourName);

    /// <summary>
    /// Makes the behaviour active without running it, and returns it so that the caller can set its
    /// flags. At game time 10 it may stay until 10.5. An unknown name gives null and leaves the
    /// current choice as it was.
    /// </summary>
    public BaseBehaviour? ActivateBehaviour(string behaviourName)
    {
        if (GetBehaviour(behaviourName) is not { } behaviour) return null;
        ActiveBehaviour = behaviour;
        NextBehaviour = Clock.GameTime + ActivatedFor;
        return behaviour;
    }

    /// <summary>He thinks afresh in the next frame.</summary>
    public void ResetBehaviours()
    {
        foreach (var behaviour in Walked) behaviour.ForceBehaviour = false;
        ActiveBehaviour = null;
        NextBehaviour = 0;
    }

    /// <summary>Called by the body once every behaviour exists.</summary>
    internal void RegisterBehaviours()
    {
        // Later entries overwrite earlier ones: of the five ShootingBehaviours in the common list,
        // the name finds the one made with (0, 2.5f), unless the role adds another.
        foreach (var behaviour in Behaviours) behaviourMap[behaviour.GetType().Name] = behaviour;
    }

    BaseBehaviour[] Walked
    {
        get
        {
            // The list is copied once, so a behaviour added to it after this is not run.
            if (_walked != null) return _walked;
            _walked = [.. Behaviours];
            // Without this each behaviour would go on reading the empty StateOfPlay it was created
            // with.
            foreach (var behaviour in _walked) behaviour.Play = _play;
            return _walked;
        }
    }

    /// <summary>Called by his side before he acts.</summary>
    public void SetBehaviours(
        bool isInputControlled, float time, float deltaTime, int fieldEndX, int fieldEndY, MatchStatus matchStatus, TeamBehaviour teamBehaviour,
        float offsideLine, float ourOffsideLine, Ball ball, GoalNet goalNet, GoalNet targetGoalNet, PlayerBase[] teammates, PlayerBase[] opponents)
    {
        // Called for its side effect: it builds the array and ties the behaviours to _play.
        _ = Walked;
        var play = _play;
        (play.Player, play.isInputControlled, play.time, play.deltaTime) = (this, isInputControlled, time, deltaTime);
        (play.fieldEndX, play.fieldEndY, play.matchStatus, play.teamBehaviour) = (fieldEndX, fieldEndY, matchStatus, teamBehaviour);
        (play.offsideLine, play.ourOffsideLine, play.ball) = (offsideLine, ourOffsideLine, ball);
        (play.goalNet, play.targetGoalNet, play.teammates, play.opponents) = (goalNet, targetGoalNet, teammates, opponents);
    }

    /// <summary>Runs this frame's behaviour.</summary>
    public void ProcessBehaviours(float time)
    {
        if (PlayerController.Animator.IsBlockingBehaviours) return;
        // With a rate of 80, a roll of 79 loses the frame and a roll of 80 lets him act. A lost
        // frame also leaves out forced behaviours and the hold time. AILevel has to be a valid
        // index of the table.
        if (difficultySkipRate[(int)GameTeam.Team.AILevel] > Chance.Int(0, 100)) return;

        var ball = Ball.Current;
        CountHoldTime(ball);
        AnswerWallPass(ball);
        if (ball.HolderPlayer is { } holder) CloseDown(holder, ball);
        else GoForLooseBall(ball);

        if (RunForcedBehaviours(time)) return;
        if (KeepsActiveBehaviour(time)) return;
        SelectBehaviour(time);
    }

    void CountHoldTime(Ball ball)
    {
        // The count survives while the ball is loose after his own touch, and goes back to 0 once
        // someone else was the last holder.
        if (IsHoldingBall) timeHoldBall += 2 * Clock.RealFrameTime;
        else if (ball.LastHolder is { } last && last.GuidID != GuidID) timeHoldBall = 0;
    }

    void AnswerWallPass(Ball ball)
    {
        // The check on ActiveBehaviour keeps the force from being started again in each frame that
        // the wall pass lasts.
        if (isWallPassReceiver && IsHoldingBall && ActiveBehaviour is not CenterBehave) Force(nameof(CenterBehave));
        else if (wallPassOrigin == this && ball.HolderPlayer == null && ActiveBehaviour is not CenterBehave) Force(nameof(CenterBehave));
    }

    void Force(string behaviourName)
    {
        if (GetBehaviour(behaviourName) is not { } behaviour) return;
        // Reset comes first, as it clears the force flags and the active behaviour that the next
        // two lines set.
        ResetBehaviours();
        behaviour.ForceBehaviour = true;
        ActivateBehaviour(behaviourName);
    }

    void GoForLooseBall(Ball ball)
    {
        if (wallPassOrigin == this) return;
        var at = ball.Place.Position;
        if (Vector3.DistanceSquared(at.Flat(), Position.Flat()) >= LooseBallReach * LooseBallReach) return;

        // A keeper shields the ball whoever is nearest; an outfield player starts a chase only if
        // he is the nearest of his side, so they don't all run at once.
        if (IsGK)
        {
            if (ActiveBehaviour is not GKShieldBehaviour) ActivateBehaviour(nameof(GKShieldBehaviour));
        }
        else if (ActiveBehaviour is not BallChasingWithoutCondition && NearestOfSide(at) == this) ChaseNow();
    }

    PlayerBase? NearestOfSide(Vector3 point)
    {
        PlayerBase? nearest = null;
        float best = float.MaxValue;
        foreach (var player in GameTeam.GamePlayers)
        {
            float distance = Vector3.DistanceSquared(player.Position, point);
            // On equal distances the earlier player in the list stays nearest. An empty side gives
            // null.
            if (distance < best) (nearest, best) = (player, distance);
        }
        return nearest;
    }

    /// <summary>Runs for the ball before anything else, unless he does already.</summary>
    void ChaseNow() => BallChasingWithoutCondition.Force(this);

    void CloseDown(PlayerBase holder, Ball ball)
    {
        if (holder.GameTeam == GameTeam || holder.IsGK || ActiveBehaviour is TryToTackleBehaviour) return;
        if (Vector3.DistanceSquared(ball.Place.Position.Flat(), Position.Flat()) >= TackleReach * TackleReach || holder.isAnimBlockMove()) return;
        // Checked before the reset, or a player without this behaviour would lose his current one
        // and get nothing in its place.
        if (GetBehaviour(nameof(TryToTackleBehaviour)) == null || !TryToTackleBehaviour.IsWanted(this, holder)) return;
        ResetBehaviours();
        ActivateBehaviour(nameof(TryToTackleBehaviour));
    }

    /// <summary>While any behaviour is forced, only the forced ones run.</summary>
    bool RunForcedBehaviours(float time)
    {
        forcedOnes.FastClear();
        // Gathered before any of them runs, so a Behave that clears the flags doesn't change who
        // runs this frame.
        foreach (var behaviour in Walked)
            if (behaviour.ForceBehaviour) forcedOnes.Add(behaviour);
        if (forcedOnes.Count == 0) return false;

        for (int i = 0; i < forcedOnes.Count && !RunInNextLoop; i++)
        {
            var behaviour = forcedOnes[i];
            // The deadline starts with the first forced run, not with the order: first run at 10,
            // the force ends in the first frame after 12.
            if (behaviour.TimeForceBehave == 0) behaviour.TimeForceBehave = time + ForcedFor;
            if (time > behaviour.TimeForceBehave)
            {
                behaviour.TimeForceBehave = 0;
                behaviour.ForceBehaviour = false; // runs this last time
            }
            if (!behaviour.Behave(behaviour._isAlreadyActive)) behaviour._isAlreadyActive = false;
        }
        // True even if RunInNextLoop stopped the loop, so neither the active behaviour nor the
        // list gets a turn.
        return true;
    }

    bool KeepsActiveBehaviour(float time)
    {
        // A deadline of 10.6 still holds at 10.6 and is over at 10.7; a negative one doesn't run
        // out.
        bool isOver = NextBehaviour >= 0 && NextBehaviour < time;
        if (ActiveBehaviour is not { } active) return false;
        if (isOver)
        {
            End(active);
            // Time ran out, so a new choice follows in this same frame. If the behaviour itself
            // refuses, below, the choice waits for the next frame.
            return false;
        }

        if (RunInNextLoop) return true;
        if (!active.Behave(active._isAlreadyActive)) End(active);
        return true;
    }

    void SelectBehaviour(float time)
    {
        foreach (var behaviour in Walked)
        {
            // A behaviour may have activated another one on its way.
            var active = ActiveBehaviour;
            // Once a chase has been activated during the walk, the remaining behaviours are passed
            // over so that none replaces it.
            if (active is BallChasingWithoutCondition) continue;
            if (RunInNextLoop) return;

            if (behaviour.Behave(behaviour._isAlreadyActive))
            {
                ActiveBehaviour = behaviour;
                // Only a change sets a deadline. Chosen at 10, he keeps to it until 10.6; if it
                // then wins again, the old deadline stays in the past and the list is walked
                // afresh each frame, so a better option can take over at once.
                if (behaviour != CurActiveBehaviour) NextBehaviour = time + BEHAVIOUR_CHANGE_OFFSET_AS_SECONDS;
                CurActiveBehaviour = behaviour;
                return;
            }
            // An earlier behaviour made this one active, but on its own turn it refused, so it is
            // dropped and the walk goes on.
            if (behaviour == active) End(active);
        }
    }

    /// <summary>He may have dropped it himself on its way; it starts anew all the same.</summary>
    void End(BaseBehaviour active)
    {
        active._isAlreadyActive = active.isStopping = false;
        ActiveBehaviour = null;
    }
}
