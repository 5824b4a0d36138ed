using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A footballer's or referee's body, as the match logic sees it.</summary>
public interface IPlayerController
{
    SceneObject EngineObject { get; }
    CapsuleCollider EngineCollider { get; }

    /// <summary>Boxes on the limbs.</summary>
    BoxCollider[] bodysCollider { get; }

    PlayerBase BasePlayer { get; }
    Vector3 Position { get; }
    Action<Contact>? CollisionEnterEvent { get; set; }

    /// <summary>The body's facing, not its way of running.</summary>
    Vector3 Forward { get; }

    /// <summary>Off: other bodies and the ball pass through.</summary>
    bool IsPhysicsEnabled { get; set; }

    eSkillPlayer skillAction { get; set; }
    RigidBody GetRigidbody { get; }
    Quaternion Rotation { get; }

    /// <summary>Where he wants to run.</summary>
    Vector3 Direction { get; }

    bool IsDebuggerEnabled { get; }

    /// <summary>Metres per second.</summary>
    float MoveSpeed { get; set; }

    /// <summary>Wanted share of his top speed; above 1 only with a boost.</summary>
    float TargetMoveSpeed { get; set; }

    void SetOffside(bool value);
    PlayerAnimator Animator { get; }
    Players.PlayerUI UI { get; }
    void UpdateShahow();
    void ShowShadow(bool isShow);
    void SetBoxColliderEnabled(bool isEnable);
    void SetUI(bool value);
    bool IsAnimationABlocker(IReadOnlyList<string> clips);
    void SetPlayer(int number, PlayerBase playerBase, Material? kitMaterial);
    void SetAsLineReferee();

    /// <summary>Switches body and colliders but remembers <see cref="IsPhysicsEnabled"/> as it was.</summary>
    void EnablePhysicStillLogicGame(bool isEnable);

    SceneObject ApplyGlowEffect(Material? glowMat, float duration);

    /// <summary>Steers towards a point for this frame; true when he is there.</summary>
    bool MoveTo(float dT, Vector3 to, bool faceTowards, MovementType movementType);

    void Stop(float dT);
    void SetInstantPosition(Vector3 position);
    void SetInstantRotation(Quaternion rotation);

    /// <summary>Turns the body; true when it faces the direction well enough.</summary>
    bool LookTo(float dT, Vector3 to, Vector3 target);

    void Up(float dT, MatchStatus matchStatus, Ball ball);
    void SetHeadLook(float dT, Vector3 target, float weight);

    /// <summary>Starts a kick clip; false when he can't kick now.</summary>
    bool HitBall(Vector3 targetVelocity, PlayerAnimatorVariable animatorVariable, out PlayerAnimatorVariable result, float ballHoldTime, Vector3 targetPos, bool disableVolley);

    void ProcessMovement(float time, float dT);

    /// <summary>The calmer steps of walk-outs and dressing-room ways.</summary>
    void ProcessMovementWalk(float time, float dT);

    void BallHitEventCB(bool IrnogecheckHoder);
    void BallUpdateEventCB(string data);
    Vector3[] pointsFollow { get; set; }
    PlayerBallPoint playerBallPoint { get; set; }
    bool followHitCollision { get; set; }

    /// <summary>He is taking a ball out of the air.</summary>
    bool isActionBallAir { get; set; }
}
