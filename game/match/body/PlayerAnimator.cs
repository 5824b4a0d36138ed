using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Plays a body's clips by the names that match logic uses, and tells what they allow.</summary>
public sealed partial class PlayerAnimator : Component
{
    const float AnimDoneCheckAfter = 0.25f, HeldBallSpeed = 2.8f;

    static readonly int Locomotion = Turf.Animator.Hash("Locomotion"), Empty = Turf.Animator.Hash("empty"), DribbleSpeed = Turf.Animator.Hash("Speed");
    static readonly int GoalBallKick = Turf.Animator.Hash(nameof(PlayerAnimatorVariable.Goal_Ball_Kick));
    static readonly string[] Names = Enum.GetNames<PlayerAnimatorVariable>();
    static readonly int[] Hashes = [.. Names.Select(Turf.Animator.Hash)];

    public Animator animator = null!;
    public Animator? HeadAnimator; // copies the body where the model has one
    public IKController? gkIkController;
    public Animator? ballDribbleAnimator, BallAnimator;
    public PlayerBallPoint ballPoint = null!;
    public SceneObject BallMoveByClip = null!, BallAnim = null!, BallAnimClip = null!; // moved by clips, followed by the ball
    public SceneObject CamCeleFollow = null!;
    public CodeBasedController playerController = null!;
    public SceneObject headPoint = null!, chestPoint = null!, footPoint = null!;
    public float triggerDistance = 1.1f, volleyHeight = 1, headingHeight = 1.66f, chestHeight = 1.2f;

    public Dictionary<string, int> animatorVariableHashes = [];
    public SmartPassSystem.PassResult? passRS;
    public bool checkFootEventStart; // a free-kick clip has begun and its foot is not chosen yet
    public string currAnim = "";
    public float timeDelayCheckAnimDone; // real time
    public float PowerPass;
    public float ExtraTimeDelayCheck; // -1: the next trigger arms no wait

    /// <summary>Only on a gameplay server.</summary>
    public IPlayerNet? PlayerNet { get; private set; }

    int _clip, _currAnimHash;
    ClipTraits _traits;

    protected override void Created()
    {
        animatorVariableHashes = AnimatorEnumHasher.GetHashes<PlayerAnimatorVariable>(animator);
        PlayerNet = playerController.Get<IPlayerNet>();
    }

    public static int HashOf(PlayerAnimatorVariable variable) => Hashes[(int)variable];

    /// <summary>Starts the clip of that name.</summary>
    /// <param name="ballAnim">The ball has a clip of the same name.</param>
    /// <param name="userTimeAnim">Who is suspended until the clip ends is released by it.</param>
    public void SetTrigger(PlayerAnimatorVariable animatorVariable, bool ballAnim, bool userTimeAnim)
    {
        if (!Object.IsOnInTree) return;
        currAnim = Names[(int)animatorVariable];
        _currAnimHash = HashOf(animatorVariable);
        if (ExtraTimeDelayCheck == -1) ExtraTimeDelayCheck = timeDelayCheckAnimDone = 0;
        else if (userTimeAnim) timeDelayCheckAnimDone = Clock.RealTime + AnimDoneCheckAfter;

        if (MatchManager.Current is { isPenalty: false } && currAnim.Contains("freekick")) checkFootEventStart = true;
        animator.Fire(_currAnimHash);
        HeadAnimator?.Fire(_currAnimHash);
        if (Neighbours.Recorder is { } recorder) recorder.RecordTrigger(recorder.IdOf(playerController.BasePlayer), _currAnimHash);
        if (PlayerNet != null) PlayerNet.NetworkcurTriggerAnim = animatorVariable;

        if (ballAnim) BallAnimator?.Play(_currAnimHash);
        if (Ball.Current.IsPresent() && Ball.Current.HolderPlayer == playerController.BasePlayer) StadiumManager.Instance?.BallOffsetAnim?.Play(_currAnimHash);
    }

    public void SetBool(PlayerAnimatorVariable animatorVariable, bool value)
    {
        if (!Object.IsOnInTree) return;
        int hash = HashOf(animatorVariable);
        if (animator.GetBool(hash) == value) return;
        animator.Set(hash, value);
        HeadAnimator?.Set(hash, value);
        if (Neighbours.Recorder is { } recorder) recorder.RecordBool(recorder.IdOf(playerController.BasePlayer), Names[(int)animatorVariable], value);
    }

    public void SetFloat(PlayerAnimatorVariable animatorVariable, float value)
    {
        if (!Object.IsOnInTree) return;
        animator.Set(HashOf(animatorVariable), value);
        HeadAnimator?.Set(HashOf(animatorVariable), value);
    }

    public float GetFloat(PlayerAnimatorVariable animatorVariable) => Object.IsOnInTree ? animator.GetFloat(HashOf(animatorVariable)) : 0;
    public bool GetBool(PlayerAnimatorVariable animatorVariable) => Object.IsOnInTree && animator.GetBool(HashOf(animatorVariable));

    public void SetLayerWeight(int layerIndex, float value)
    {
        animator.LayerWeights[layerIndex] = value;
        if (HeadAnimator != null) HeadAnimator.LayerWeights[layerIndex] = value;
    }

    /// <summary>Moves on by hand, for figures that follow a recording or the network.</summary>
    public void SetUpdate(float t)
    {
        animator.Evaluate(t);
        HeadAnimator?.Evaluate(t);
    }

    public void PlayAnim(string anim, float timebegin) => PlayAnim(Turf.Animator.Hash(anim), timebegin);

    public void PlayAnim(int anim, float timebegin)
    {
        if (!Object.IsOnInTree) return;
        animator.Play(anim, 0, timebegin);
        HeadAnimator?.Play(anim, 0, timebegin);
    }

    public void ResetTrigger()
    {
        if (!Object.IsOnInTree) return;
        animator.Fade(Locomotion, 0);
        HeadAnimator?.Fade(Locomotion, 0);
        PlayAnim(Empty, 0);
    }

    /// <summary>The head takes up what the body plays.</summary>
    public void SyncAnim()
    {
        if (HeadAnimator == null || !Object.IsOnInTree) return;
        var state = animator.Current();
        HeadAnimator.Fade(state.Hash, 0, 0, state.NormalisedTime);
        HeadAnimator.Evaluate(0);
    }

    public void WakeHead()
    {
        if (HeadAnimator == null) return;
        HeadAnimator.IsEnabled = true;
        SyncAnim();
    }

    public void SetAnimator(bool value)
    {
        animator.IsEnabled = value;
        if (HeadAnimator != null) HeadAnimator.IsEnabled = value;
    }

    /// <summary>Called late in each frame of a match.</summary>
    public void LateUpdateAnim() => ballDribbleAnimator?.Set(DribbleSpeed, HeldBallSpeed);

    public void SetLook(float deltaTime, Vector3 worldPosition, float weight) => gkIkController?.SetTarget(deltaTime, worldPosition, weight);

    /// <summary>A keeper's hands go to the ball (1) or back (0); the clients see it, too.</summary>
    public void ReachWithHands(float weight)
    {
        gkIkController?.LerpTo(weight);
        if (PlayerNet != null) PlayerNet.NetworkIKHandValue = weight;
    }

    public Vector3 BallPosition(PlayerBallPoint.Situation situation) => ballPoint.GetPosition(situation);
    public Quaternion BallRotation(PlayerBallPoint.Situation situation) => ballPoint.GetRotation(situation);
    public SceneObject? GetBallPointUpdate(string key) => ballPoint.GetPositionUpdate(key);

    public bool IsAnim(string name) => Object.IsOnInTree && animator.Current().Name == name;
    public bool isAnimPlaying(string _anim) => IsAnim(_anim);
    public bool IsAnim(PlayerAnimatorVariable clip) => Clip == HashOf(clip);
    public bool IsPlayingOrEntering(PlayerAnimatorVariable clip) => Clip == HashOf(clip) || Entering == HashOf(clip);

    /// <summary>A clip of the list plays, or is being entered.</summary>
    public bool IsCurrentClipBlocker(IReadOnlyList<string> blockers)
    {
        int clip = Clip, entering = Entering;
        for (int i = 0; i < blockers.Count; i++)
            if (Turf.Animator.Hash(blockers[i]) is var hash && (hash == clip || hash == entering)) return true;
        return false;
    }

    /// <summary>His clip moves him. A goal kick leaves him free.</summary>
    public bool isAnimBlockMove() => Clip != GoalBallKick && Follows(ClipTraits.LocksMove);

    int Clip => Object.IsOnInTree ? animator.Current().Hash : 0;
    int Entering => Object.IsOnInTree ? animator.Next()?.Hash ?? 0 : 0;

    ClipTraits Traits
    {
        get
        {
            int clip = Clip;
            if (clip == _clip) return _traits;
            _clip = clip;
            return _traits = ClipTraitTable.Of(clip);
        }
    }

    internal bool Follows(ClipTraits how) => (Traits & how) != 0;

    internal bool IsBlockingBehaviours => PlaysOrEnters(ClipTraits.BlocksBehaviours);

    /// <summary>As <see cref="isAnimBlockMove"/>, but a clip counts as soon as it is entered, and no longer when it is left.</summary>
    internal bool IsMoveLockedAlsoInTransition =>
        Clip != GoalBallKick && (Entering is not 0 and var next ? (ClipTraitTable.Of(next) & ClipTraits.LocksMove) != 0 : Follows(ClipTraits.LocksMove));

    internal bool IsStillPlaying => animator.Current() is var state && state.Length > state.NormalisedTime;
    internal bool IsHitBlocked => Follows(ClipTraits.BlocksHits) && IsStillPlaying;
    internal bool IsCatching => Follows(ClipTraits.Catches) && IsStillPlaying;
    internal bool IsCurrAnimDone => Clip != _currAnimHash;

    bool PlaysOrEnters(ClipTraits trait) => Follows(trait) || Entering is not 0 and var next && (ClipTraitTable.Of(next) & trait) != 0;
}
