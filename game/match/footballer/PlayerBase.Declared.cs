/*
 * Holds the state and the calls by which a footballer kicks, duels, is fouled, picks passes and
 * uses items. A kick order leaves its kind in ballHitAnimationEvent and its aim in
 * targetBallHitVector, where they wait for the clip's contact frame; a stumble or a tackle on him
 * wipes the kind, and with it the kick. Duels are throttled by the steal times and shut off by
 * delayLockHitPlayer. The pass searches answer with a PassTarget, which has to be tested with
 * IsValid before its team-mate or position is used.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// Operations whose files follow.
public abstract partial class PlayerBase
{
    public const float STRUGGLE_TIME = 1.5f;
    public const int MAX_THROWIN_DISTANCE = 15;
    public const float TACKLING_DISTANCE = 2;
    public const float TACKLING_RESPONSE_TIME = 0.25f;

    public bool IsHoldingBall { get => throw new NotImplementedException(); set => m_holdBall = value; }
    public bool m_holdBall;
    public float ballHoldTime; // game time at which he took the ball
    public float timeHoldBall; // s he has held it, counted twice as fast
    /// <summary>
    /// None means that no kick is pending. Shoot, Pass and Cross set it after their clip has been
    /// accepted, and Struggle, BringDown and ResetAction put None back, so a man who is knocked
    /// over doesn't strike the ball later.
    /// </summary>
    public BallHitAnimationEvent ballHitAnimationEvent { get; set; } // the kick that waits for its contact frame
    /// <summary>
    /// Differs from ballHitAnimationEvent when a shot is meant as a pass: PassBySwipe calls Shoot
    /// with isPass set, so the ball is struck as Shoot with a velocity, but this reads Pass.
    /// </summary>
    public BallHitAnimationEvent RealBallHitEvent; // how that kick is reported
    public Vector3 targetBallHitVector; // target of a pass or cross, velocity of a shot
    /// <summary>
    /// Pass stores its speedMod here, for instance 0.55 at the computer's kick-off. Shoot and Cross
    /// don't touch it, so after them it still holds the value of an earlier pass.
    /// </summary>
    public float targetBallHitSpeed;
    public PlayerAnimatorVariable latestHitAnim;
    public float multiShoot;
    public PlayerBase? PassingTarget;
    public bool isReciever;
    public bool isWallPassReceiver;
    public PlayerBase? wallPassOrigin;
    public Vector3 wallPassTargetPoint;
    public float LastWallPassTime;
    /// <summary>
    /// While this is set on the holder, a slide tackle that reaches him ends without a contest, and
    /// a keeper's Cross uses the goalkeeper's own clip. ResetAction clears it.
    /// </summary>
    public bool IsGKUntouchable { get; set; }
    public bool isDribble;
    public bool ManualBallHitCheck = true;

    public bool PlayBallHitAnimation(Vector3 velocity, PlayerAnimatorVariable request, Vector3 targetPos, bool disableVolley) => throw new NotImplementedException();
    public virtual bool OnBallTouch(float touchHeight, float impulse, Ball ball) => throw new NotImplementedException();
    public virtual void TakeBallHitEvent(BallHitAnimationEvent hitAnim) => throw new NotImplementedException();
    public virtual void BallHitEvent(bool IrnogecheckHoder) => throw new NotImplementedException();
    public virtual void OnBallHold() => throw new NotImplementedException();
    public virtual void OnBallRelease() => throw new NotImplementedException();

    public void Shoot(Vector3 targetVelocity, Vector3 targetPos, bool isPass) => throw new NotImplementedException();
    public void Pass(Vector3 targetPoint, float speedMod) => throw new NotImplementedException();
    public void Cross(Vector3 targetPoint, bool playanim) => throw new NotImplementedException();
    public bool PassToTarget(float deltaTime, Vector3 targetPosition) => throw new NotImplementedException();
    public bool PassBySwipe() => throw new NotImplementedException();

    /// <summary>
    /// The start value of -999 lets the first check through: at real time 0 the gap is 999, well
    /// above the cooldown of 0.5. delayLockHitPlayer works as a flag, since duels ask whether it
    /// differs from 0 and nobody counts it down.
    /// </summary>
    public float lastStealAttemptTime = -999, stealCooldown = 0.5f, delayLockHitPlayer;
    /// <summary>
    /// One man with this set stops ClaimFoul for his whole side, so two team-mates can't have fouls
    /// under review at the same time.
    /// </summary>
    public bool isCheckingFoul;

    public void CheckVaCham(PlayerBase[] others) => throw new NotImplementedException();
    public void OnCollisionPlayer(PlayerBase other) => throw new NotImplementedException();
    public void Struggle(bool isvangra, bool checkFoul) => throw new NotImplementedException();
    public void Tackle(Ball ball) => throw new NotImplementedException();
    public void DoTackle(Ball ball) => throw new NotImplementedException();
    /// <summary>
    /// The position comes in by reference and is altered in place, so a caller who still needs the
    /// old target has to copy it first.
    /// </summary>
    public void AvoidMarkers(PlayerBase[] targets, ref Vector3 targetPosition, float avoidanceDistance) => throw new NotImplementedException();
    public bool CanMyMarkersChaseMe(float carefulness) => throw new NotImplementedException();

    /// <summary>
    /// Being in the dictionary is what marks an item as cooling; the value tells how long it stays
    /// there.
    /// </summary>
    public readonly Dictionary<int, float> countdownEquip = [];
    public float TimeCheckEquip;

    public void StartCountdown(int itemId, float duration) => throw new NotImplementedException();
    public void UpdateCountdown(float deltaTime) => throw new NotImplementedException();
    public bool IsItemOnCooldown(int itemId) => throw new NotImplementedException();
    public void TryBoostStrength(PlayerBase player, ref int strength, ref bool hasBoost, ref string animEquip, ref float valueEquip) => throw new NotImplementedException();
    public bool CheckHasSkill(eSkillPlayer skill) => throw new NotImplementedException();
    public List<SkillData> CheckAttribSkill(eSkillPlayerAtrib Atrib) => throw new NotImplementedException();
    public TacticData GetCurTactic() => throw new NotImplementedException();

    public enum PassType { ShortPass = 0, LongPass = 1, ThroughtPass = 2 }

    /// <summary>A pass worth playing; without an option name there is none.</summary>
    public readonly record struct PassTarget(PassType _PassType, string? _OptionName, Vector3 _Position, PlayerBase? _ActualTarget, float _PassPower)
    {
        /// <summary>
        /// A default PassTarget has a null name and so counts as invalid, although its _PassType
        /// reads as ShortPass, the member with value 0. Test this property and not the pass type.
        /// </summary>
        public bool IsValid => !string.IsNullOrEmpty(_OptionName);
    }

    public PassTarget FindPassTarget(PlayerBase[] teammates, Vector3 targetGoalNetPosition, bool ignoreChecks) => throw new NotImplementedException();
    public PassTarget FindLongPassTarget(PlayerBase[] teammates, Vector3 targetGoalNetPosition, bool ignoreChecks) => throw new NotImplementedException();
    public PassTarget FindPassTargetSet(PlayerBase[] teammates, Vector3 targetGoalNetPosition, bool ignoreChecks) => throw new NotImplementedException();
    public bool DoesItMakeSenseToFindThisTeammate(PlayerBase teammate) => throw new NotImplementedException();
    public bool IsFrontOfMe(Vector3 target, float threshold) => throw new NotImplementedException();
    public float XPower(float sizeOfFieldX, Vector3 position) => throw new NotImplementedException();
    public static bool BoundCheck(float fieldBoundCheck, Vector3 position, Vector2 fieldSize) => throw new NotImplementedException();
    public Vector3 PredictPositionWithVelocityMod(float velocityMod) => throw new NotImplementedException();
    public float SpeedModForPassing() => throw new NotImplementedException();

    public static Vector3 Predicter(PlayerBase sourcePlayer, PlayerBase targetPlayer) => throw new NotImplementedException();
    public static Vector3 Predicter(PlayerBase source, Vector3 target, Vector3 targetVelocity) => throw new NotImplementedException();
    public (bool CanChase, float ReachTime) CanChaseMe(PlayerBase player, float carefulness) => throw new NotImplementedException();
    /// <summary>
    /// Nothing is returned, so the picks can reach the caller through outputList alone. He supplies
    /// the array, and its entries may be null.
    /// </summary>
    public static void BestOptionsToTargetPlayer(PlayerBase target, PlayerBase[] players, float ballProgress, int howManyPlayersToPick, PlayerBase?[] outputList, bool considerOffside) => throw new NotImplementedException();
}
