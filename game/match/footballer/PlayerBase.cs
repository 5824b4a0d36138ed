using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>One footballer of a match: his body, his side, what he can do and what he is doing. Referees are men of this kind too.</summary>
public abstract partial class PlayerBase
{
    public IPlayerController PlayerController { get; private set; }
    public GameTeam GameTeam;
    public MatchPlayer MatchPlayer;

    public int StepIntro; // how far he is on the walk-out
    public int pointCount; // and on the way to the dressing room
    public Vector3 targetCelebration;

    public Acts CurrentAct;

    // Where he stands in the game, worked out each frame.

    /// <summary>0 at his own goal line, 1 at the other.</summary>
    public float PlayerFieldProgress { get; set; }

    /// <summary>+1 or -1: the way to the goal he attacks.</summary>
    public float toGoalXDirection { get; set; }

    public Vector3 TargetGoalNet { get; set; }
    public bool m_isInOffside;
    public bool _caughtInOffside;
    public PlayerBase? MarkingTarget;
    public readonly LimitedCollection<PlayerBase> Markers = new(5); // who marks him, latest first
    public PlayerBase? chaserTarget;
    public bool isInputControlled { get; set; }

    // Set pieces he takes part in.
    public bool IsThrowHolder, IsGoalKickHolder, IsCornerHolder, IsFreeKickHolder, IsKickOffHolder, IsWaller, isDirectFreeKick;

    public bool isFollowing;
    public float timeCheckFollow; // real time
    public bool checkPhysic;
    public readonly List<Vector3> listPath = []; // drawn by the user
    public int currentPointIndex;
    public Vector3 runForwardBehaviourFinalPosition;

    protected PlayerBase(GameTeam gameTeam, MatchPlayer matchPlayer, Material? kitMaterial)
    {
        GameTeam = gameTeam;
        MatchPlayer = matchPlayer;
        PlayerController = null!;
    }

    public void Dispose() => PlayerController.EngineObject.Remove();

    /// <summary>A picture of him as he is now; compare it by <see cref="GuidID"/> or side, never by identity.</summary>
    public PlayerBase Shallowcopy() => (PlayerBase)MemberwiseClone();

    public string GuidID => throw new NotImplementedException();

    public Vector3 Position => PlayerController.Position;
    public Quaternion Rotation => PlayerController.Rotation;
    public Vector3 Direction => PlayerController.Direction;
    public float MoveSpeed => PlayerController.MoveSpeed;
    public float TargetMoveSpeed => PlayerController.TargetMoveSpeed;
    public Vector3 Velocity => Direction * MoveSpeed;
    public Vector3 GoalDirection => new(toGoalXDirection, 0, 0);
    public bool IsGK => throw new NotImplementedException();

    public bool IsInOffside { get => m_isInOffside; set => m_isInOffside = value; }

    public bool CaughtInOffside
    {
        get => _caughtInOffside;
        set
        {
            _caughtInOffside = value;
            PlayerController.SetOffside(value);
        }
    }

    public virtual void Behave(
        bool isInputControlled, float time, float deltaTime, int fieldEndX, int fieldEndY, MatchStatus matchStatus, TeamBehaviour tactics,
        float offsideLine, Ball ball, GoalNet goalNet, GoalNet? targetGoalNet, PlayerBase[] teammates, PlayerBase[] opponents) => throw new NotImplementedException();

    public virtual void FocusToBall(float deltaTime, Ball ball) => throw new NotImplementedException();

    /// <summary>His tactical place on the pitch.</summary>
    public virtual Vector3 GetFieldPosition(
        bool teammateHasTheBall, TeamBehaviour teamBehaviour, int fieldEndX, int fieldEndY, Vector3 ballPosition, PlayerBase? markingTarget,
        PlayerBase playerTeam, float offsideLine, GoalNet goalNet, GoalNet targetGoalNet) => throw new NotImplementedException();

    /// <summary>Whether a place is offside, and the x where a man stands just onside.</summary>
    public static (bool IsOffside, float Onside) IsPositionOffside(Vector3 position, GoalNet targetGoalNet, float offsideLine) => throw new NotImplementedException();

    public BaseBehaviour? ActiveBehaviour;
    public BaseBehaviour? CurActiveBehaviour;
    public float NextBehaviour;
    public bool RunInNextLoop;
    public virtual IReadOnlyList<BaseBehaviour> PrivateBehaviours => [];
    public virtual IReadOnlyList<BaseBehaviour> Behaviours => throw new NotImplementedException();
    public BaseBehaviour? GetBehaviour(string behaviourName) => throw new NotImplementedException();
    public BaseBehaviour? ActivateBehaviour(string behaviourName) => throw new NotImplementedException();
    public void ResetBehaviours() => throw new NotImplementedException();
    public void ProcessBehaviours(float time) => throw new NotImplementedException();

    public float timeRunInNextLoop;
    public bool LogicDisable, CheckActionPassShoot;
    public float speedMoveBoost = 1;
    public bool MoveTo(float dT, Vector3 to, bool faceTowards, MovementType movementType) => throw new NotImplementedException();
    public void Stop(float dT) => throw new NotImplementedException();
    public bool LookTo(float dT, Vector3 to, Vector3 target) => throw new NotImplementedException();
    public void ProcessMovement(float time, float dT) => throw new NotImplementedException();
    public void InstantStop() => throw new NotImplementedException();
    public void DoTopAnimBlocler(PlayerAnimatorVariable anim, bool ballAnim) => throw new NotImplementedException();
    public void RunLogicInNextLoopTime(float time, bool checkByAnimDone) => throw new NotImplementedException();
    public void DisablePlayerLogicForAWhile(float seconds, bool checkByAnimDone) => throw new NotImplementedException();
    public void DisablePlayerForAWhile(float seconds, bool checkByAnimDone) => throw new NotImplementedException();
    public System.Collections.IEnumerator ResetMoveSpeed(float time, Action? action) => throw new NotImplementedException();

    /// <summary>The clip he was suspended for has ended: he plays on.</summary>
    public void ReleaseAfterAnimation() => throw new NotImplementedException();
    public void ResetCheckAnim() => throw new NotImplementedException();
    public void ResetAction() => throw new NotImplementedException();
    public void ResetActionKickPass() => throw new NotImplementedException();
    public void CheckResetActionHit() => throw new NotImplementedException();
    public bool IsAnim(string name) => throw new NotImplementedException();
    public bool IsAnim(PlayerAnimatorVariable clip) => throw new NotImplementedException();
    public bool isAnimBlockMove() => throw new NotImplementedException();
    public bool IsCurrAnimDone() => throw new NotImplementedException();
    public bool isCatchingGK() => throw new NotImplementedException();
    public bool isInDirectFreeKick() => throw new NotImplementedException();
    public bool isInKeeperArea(Vector3 pos) => throw new NotImplementedException();
    public bool isInPenaltyAreaOpponent() => throw new NotImplementedException();
}
