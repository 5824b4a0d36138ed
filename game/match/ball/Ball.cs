using System.Collections;
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>The match ball: free, or held by one footballer and carried at a point of his body.</summary>
[FrameOrder(frame: -20)]
public sealed partial class Ball : SceneObjectSingleton<Ball>
{
    public enum _BallPlayerState { None = 0, Hold = 1, Put = 2, HoldLeftHand = 3, HoldRightHand = 4 }

    public SceneObject ballAssetPoint = null!;
    public Vector3 TargetShoot, TargetPass;
    public Vector3 CrossTarget { get; private set; }
    public float crossHeight;
    public PlayerBase? LastTouchedPlayer { get; set; }
    public PlayerBase? PlayerHitBall { get; set; }

    /// <summary>A copy of the last holder: compare his GuidID or side, never identity.</summary>
    public PlayerBase? LastHolder { get; set; }
    public PlayerBase? HolderPlayer { get; set; }
    public PlayerBase? HitballPlayer { get; set; }
    public PlayerBase? playerKick;
    public GameTeam? HolderTeam => HolderPlayer?.GameTeam;
    public Action<GameTeam>? OnBallHit;
    public Vector3[] pointsFollow = [];
    public _BallPlayerState GoalKickHolderBall;
    public bool IsMoveToTarget, isOnGoal;
    public bool IsOnCrossMode { get; set; }
    public float LastPower; // m/s before the last contact
    public float timefollow;
    public bool IsPhysicsEnabled { get; set; }

    public RigidBody getRigidbody { get; private set; } = null!;
    public Vector3 Velocity => getRigidbody.Velocity;

    public void Hold(PlayerBase basePlayer) => throw new NotImplementedException();
    public void Release(float delayCollisionPlayer) => throw new NotImplementedException();
    public bool HolderBehave(Vector3 position, Quaternion rotation, float deltaTime, float speedMod) => throw new NotImplementedException();
    public bool HolderBehaveForced(Vector3 position, Quaternion rotation, float deltaTime, float speedMod) => throw new NotImplementedException();
    public void SetBallPosition(Vector3 target, int index) => throw new NotImplementedException();
    public void DisbaleToDribble() => throw new NotImplementedException();
    public void ResetBall(Vector3 target) => throw new NotImplementedException();
    public void ShowIndicator(Vector3 target) => throw new NotImplementedException();
    public void UpdateBallReplayHitGoalNet() => throw new NotImplementedException();
    public void IgnoreCollisionTemporary(PlayerBase playerBase, float delayCollisionPlayer) => throw new NotImplementedException();

    public void Pass(Vector3 target, PlayerBase hitter, float speedMod, bool ignoreOffside) => throw new NotImplementedException();
    public void Cross(Vector3 target, PlayerBase playerBase, bool ignoreOffside) => throw new NotImplementedException();
    public void Shoot(Vector3 velocity, PlayerBase hitter) => throw new NotImplementedException();
    public void AddForceAtAngle(Vector3 Dir, RigidBody rigidbody, float force, float angle) => throw new NotImplementedException();
    public void AddForceAtAngle(Placement player, RigidBody rigidbody, float force, float angle) => throw new NotImplementedException();
    public void BallEventAnimation(string[] eventBall, PlayerBase player) => throw new NotImplementedException();
    public static Vector3 ApplyDirectionError(Vector3 targetDir, float skill, float maxErrorAngle) => throw new NotImplementedException();
    public static int GetCornerIndex(Vector3 position) => throw new NotImplementedException();

    public Vector3 BallPosition(PlayerBase player, float relaxation) => throw new NotImplementedException();
    public Vector3 BallPositionFull(PlayerBase player, float relaxation) => throw new NotImplementedException();
}
