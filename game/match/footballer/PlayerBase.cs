using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>One footballer of a match: his body, his side, what he can do and what he is doing. Referees are men of this kind too.</summary>
public abstract partial class PlayerBase
{
    const float HeadLookDistance = 10, HeadLookHeight = 2;
    const int FreeKickAdvance = 20; // m; how far his side moves up at its free kick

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

        var templates = PlayerControllerTemplate.Current;
        bool isNetworked = DataManager.Instance is { isServerGamePlay: true };
        var body = (isNetworked ? templates.PlayerControllerNet : templates.PlayerController).Copy(Vector3.Zero, Quaternion.Identity);
        PlayerController = body.Get<IPlayerController>() ?? throw new InvalidDataException($"The body template {body.Name} has no controller");
        PlayerController.SetPlayer(matchPlayer.Number, this, kitMaterial);
        PlayerController.CollisionEnterEvent = null; // duels are found by distance, not by contact
        PlayerController.IsPhysicsEnabled = false;
        if (isNetworked) Neighbours.GameplayServer?.Spawn(body);
    }

    public void Dispose() => PlayerController.EngineObject.Remove();

    /// <summary>A picture of him as he is now; compare it by <see cref="GuidID"/> or side, never by identity.</summary>
    public PlayerBase Shallowcopy() => (PlayerBase)MemberwiseClone();

    public string GuidID => MatchPlayer.Player.playerData?.GuidID ?? "";

    public Vector3 Position => PlayerController.Position;
    public Quaternion Rotation => PlayerController.Rotation;
    public Vector3 Direction => PlayerController.Direction;
    public float MoveSpeed => PlayerController.MoveSpeed;
    public float TargetMoveSpeed => PlayerController.TargetMoveSpeed;
    public Vector3 Velocity => Direction * MoveSpeed;
    public Vector3 GoalDirection => new(toGoalXDirection, 0, 0);
    public bool IsGK => (MatchPlayer.Position & Positions.GK) != 0;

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

    /// <summary>Each frame, before his behaviours: where he stands, where he looks, and the ball at his feet.</summary>
    public virtual void Behave(
        bool isInputControlled, float time, float deltaTime, int fieldEndX, int fieldEndY, MatchStatus matchStatus, TeamBehaviour tactics,
        float offsideLine, Ball ball, GoalNet goalNet, GoalNet? targetGoalNet, PlayerBase[] teammates, PlayerBase[] opponents)
    {
        var position = Position;
        if (targetGoalNet != null)
        {
            m_isInOffside = IsPositionOffside(position, targetGoalNet, offsideLine).IsOffside;
            TargetGoalNet = targetGoalNet.Position;
        }
        toGoalXDirection = goalNet.Direction.X;
        PlayerFieldProgress = (toGoalXDirection > 0 ? position.X : fieldEndX - position.X) / fieldEndX;
        CurrentAct = Acts.Nothing;
        this.isInputControlled = isInputControlled;

        PlayerController.Up(deltaTime, matchStatus, ball);
        if ((MatchManager.Current.MatchFlags & MatchStatus.Playing) != 0)
            PlayerController.SetHeadLook(deltaTime, HeadLookTarget(tactics, ball), 1);
        chaserTarget = null;
    }

    Vector3 HeadLookTarget(TeamBehaviour tactics, Ball ball)
    {
        if (tactics == TeamBehaviour.Attacking && chaserTarget != null) return chaserTarget.Position;
        if (tactics != TeamBehaviour.Attacking && MarkingTarget != null) return MarkingTarget.Position;
        return IsHoldingBall
            ? Position + PlayerController.Forward * HeadLookDistance + new Vector3(0, HeadLookHeight, 0)
            : ball.Place.Position;
    }

    public virtual void FocusToBall(float deltaTime, Ball ball)
    {
        if (!IsHoldingBall) PlayerController.LookTo(deltaTime, ball.Place.Position - Position, Vector3.Zero);
    }

    /// <summary>His tactical place on the pitch.</summary>
    public virtual Vector3 GetFieldPosition(
        bool teammateHasTheBall, TeamBehaviour teamBehaviour, int fieldEndX, int fieldEndY, Vector3 ballPosition, PlayerBase? markingTarget,
        PlayerBase playerTeam, float offsideLine, GoalNet goalNet, GoalNet targetGoalNet)
    {
        var team = GameTeam.Team;
        var place = team.TeamTactics.GetFieldPosition(
            MatchPlayer.Position, team.TacticPresetType, teamBehaviour, GameTeam.BallProgress, fieldEndX, fieldEndY,
            ballPosition, markingTarget, playerTeam, goalNet, false);
        if (teamBehaviour == TeamBehaviour.TeamFreeKick)
            place.X += GameTeam == MatchManager.Current.GameTeam1 ? FreeKickAdvance : -FreeKickAdvance;

        var (isOffside, onside) = IsPositionOffside(place with { X = place.X + toGoalXDirection }, targetGoalNet, offsideLine);
        if (isOffside) place.X = onside;
        return new(Math.Clamp(place.X, 0, fieldEndX), place.Y, Math.Clamp(place.Z, 0, fieldEndY));
    }

    /// <summary>Whether a place is offside, and the x where a man stands just onside.</summary>
    public static (bool IsOffside, float Onside) IsPositionOffside(Vector3 position, GoalNet targetGoalNet, float offsideLine)
    {
        float goal = targetGoalNet.Position.X;
        return (MathF.Abs(goal - position.X) < MathF.Abs(goal - offsideLine), offsideLine + targetGoalNet.Direction.X);
    }
}
