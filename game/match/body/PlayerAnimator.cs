using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Plays a body's clips by the names that match logic uses.</summary>
public sealed partial class PlayerAnimator : Component
{
    public Animator animator = null!;
    public Animator? HeadAnimator;
    public PlayerBallPoint ballPoint = null!;
    public SceneObject BallMoveByClip = null!, BallAnim = null!, BallAnimClip = null!, CamCeleFollow = null!;
    public SceneObject headPoint = null!, chestPoint = null!, footPoint = null!;

    public bool checkFootEventStart;
    public string currAnim = "";
    public float timeDelayCheckAnimDone; // real time
    public float PowerPass;
    public float ExtraTimeDelayCheck; // -1: the next trigger arms no wait

    /// <summary>The pass chosen for him last.</summary>
    public SmartPassSystem.PassResult? passRS;

    public void SetTrigger(PlayerAnimatorVariable animatorVariable, bool ballAnim, bool userTimeAnim) => throw new NotImplementedException();
    public void SetBool(PlayerAnimatorVariable animatorVariable, bool value) => throw new NotImplementedException();
    public void SetFloat(PlayerAnimatorVariable animatorVariable, float value) => throw new NotImplementedException();
    public float GetFloat(PlayerAnimatorVariable animatorVariable) => throw new NotImplementedException();
    public bool GetBool(PlayerAnimatorVariable animatorVariable) => throw new NotImplementedException();
    public void PlayAnim(string anim, float timebegin) => throw new NotImplementedException();
    public void PlayAnim(int anim, float timebegin) => throw new NotImplementedException();
    public void ResetTrigger() => throw new NotImplementedException();
    public bool IsAnim(string name) => throw new NotImplementedException();
    public bool IsAnim(PlayerAnimatorVariable clip) => throw new NotImplementedException();
    public void SyncAnim() => throw new NotImplementedException();
    public void SetAnimator(bool value) => throw new NotImplementedException();
    public void SetUpdate(float t) => throw new NotImplementedException();
    public bool isAnimBlockMove() => throw new NotImplementedException();
    public Vector3 BallPosition(PlayerBallPoint.Situation situation) => throw new NotImplementedException();
    public Quaternion BallRotation(PlayerBallPoint.Situation situation) => throw new NotImplementedException();
    public PlayerAnimatorVariable FootedAnim(PlayerAnimatorVariable defaultAnim, Vector3 targetVelocity) => throw new NotImplementedException();
    public void PlaySkillMove(PlayerBase[] opponents, bool ActiveCheck) => throw new NotImplementedException();
    public void LateUpdateAnim() => throw new NotImplementedException();

    internal bool IsBlockingBehaviours => throw new NotImplementedException();
    internal bool IsMoveLockedAlsoInTransition => throw new NotImplementedException();
    internal bool IsStillPlaying => throw new NotImplementedException();
    internal bool IsHitBlocked => throw new NotImplementedException();
    internal bool IsCatching => throw new NotImplementedException();
    internal bool Follows(ClipTraits how) => throw new NotImplementedException();
}
