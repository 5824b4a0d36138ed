using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Owns and runs one match: pitch, sides, ball, referees, score, clock and the laws. Its other files hold one concern each.</summary>
[FrameOrder(frame: -30, late: -20)]
public sealed partial class MatchManager : SceneObjectSingleton<MatchManager>
{
    public int fieldEndX = 117, fieldEndY = 76; // pitch length (x) and width (z), m
    public Ball ball = null!;
    public GoalNet goalNet1 = null!, goalNet2 = null!; // defended by team 1 and team 2 all match long
    public SceneObject offsideLine1 = null!, offsideLine2 = null!; // lines of team 1's and team 2's defence
    public SceneObject densityPoint1 = null!, densityPoint2 = null!;
    public SceneObject[] cornerSpots = [], goalKickSpots = []; // by out index
    public BoxCollider goal1SpotCollider = null!, goal2SpotCollider = null!; // penalty areas
    public SceneObject[] HomeGoToPoints = [], AwayGoToPoints = [];
    public SceneObject[] HomeStandPoints = [], AwayStandPoints = [];
    public SceneObject[] HomeLookPoints = [], AwayLookPoints = [];
    public SceneObject[] HomeCapturePoint = [], AwayCapturePoint = [];
    public SceneObject[] celebrationPoints = [];
    public PhysicsMaterial? PlayerColliderMaterial;
    public GameTeam GameTeam1 = null!, GameTeam2 = null!; // home and away
    public SceneObject? cameraIntro;
    public SceneObject? FieldGO;
    public float timescale = 1; // engine time scale of play
    public bool UseNewRecord = true;

    public int homeTeamScore, awayTeamScore;
    public float matchSpeed = 0.05f; // match minutes per second of game time
    public float timeCheck; // the clock stops here
    public int halfIndex = 1; // 1, 2, then 3 and 4 in extra time
    public int whichTeamStarted; // 1: team 2 kicks off next, else team 1
    public int WaitEndHalf; // 1 from a half's whistle to the next kick-off
    public int refereeWhistleForKickOffDelay = 1000, kickOffAfterMilliSecs = 1000, delayStartMatch; // ms
    public bool ExtraTimeMode; // played to a winner
    public bool IsEndMatch;
    public bool kickOffDone;
    public bool FirstTimeMatch = true;

    public bool isWaitingFoul; // a foul is being reviewed
    public bool FoulAction; // a restart is prepared or taken
    public eMatchFoul MatchFoul; // restart pending after the ball crossed a goal line
    public eMatchFoul ActionPlayer; // Goal from the goal until the sides line up again
    public GameTeam? teamAttack; // awarded the pending corner or goal kick
    public PlayerBase? playerKickOff;
    public PlayerBase[] Keepers = [];
    public bool isGoalCelebration;
    public PlayerBase? celebrater;
    public SceneObject? CameraGoalNext;
    public bool isReplay;
    public Vector3 BallPutPosition;

    public bool isPenaltyMode; // the shoot-out runs
    public int ScorePenaltyHome, ScorePenaltyAway, PenaltyTeam;
    public int shootCountTeamHome, shootCountTeamAway, oldScorePenaltyHome, oldScorePenaltyAway;
    public bool FirstShootPenaltyMode, PenaltyProcesing, JustShoot, isCheckingPenaltyMode, JustGoalReplayed;
    public float timeCeleGK; // s the keeper celebrates a save
    public readonly List<PlayerBase> List_shooters_Home = [], List_shooters_Away = [];

    // What the user, or a remote one, has ordered; the zero vector means nothing.
    public Vector3 MoveToClick, ForcePassShootTeam1, ForcePassShootTeam2, MoveToTeam1, MoveToTeam2, PosTarget;
    public float clickStartTime;
    public bool isClicking, isDrag;

    public GeneralUserInput? generalInput;

    public readonly SmartPassSystem AISmart = new();
    public readonly PlayerDecisionSystem PlayerDecisionSystem = new();
    public MatchSceneManager? matchSceneManager;

    MatchStatus _MatchFlags = MatchStatus.NotPlaying;
    float m_minutes;
    bool _isPenalty, _isDirectFreeKick;

    public static MatchDetails? CurrentMatchDetails { get; set; }
    public static StatisticsManager? Statistics { get; set; }

    /// <summary>Team 1's footballers, then team 2's; no referees.</summary>
    public static BothTeams AllPlayers { get; private set; } = BothTeams.Nobody;

    /// <summary>None in a match of computer against computer.</summary>
    public GameTeam? UserTeam { get; set; }

    /// <summary>Linesman, referee, linesman.</summary>
    public AbstractReferee[]? Referees { get; set; }

    public Vector2 SizeOfField => new(fieldEndX, fieldEndY);

    public Vector3 CentreSpot => new(fieldEndX * 0.5f, 0, fieldEndY * 0.5f);

    /// <summary>The clock, in match minutes. It is published every fifth frame at most.</summary>
    public float minutes
    {
        get => m_minutes;
        set
        {
            m_minutes = value;
            if (Clock.Frame % 5 != 0) return;
            EventManager.Trigger(new GameTimeEvent(value));
            if (Neighbours.GameplayServer != null && Neighbours.BallShow is { } copy) copy.NetworkTimeMatch = value;
        }
    }

    public MatchStatus MatchFlags
    {
        get => _MatchFlags;
        set
        {
            if (_MatchFlags == value) return;
            _MatchFlags = value;
            if (Neighbours.GameplayServer != null && Neighbours.BallShow is { } copy) copy.NetworkMatchFlag = value;
        }
    }

    /// <summary>A penalty is being taken.</summary>
    public bool isPenalty
    {
        get => _isPenalty;
        set
        {
            if (_isPenalty == value) return;
            _isPenalty = value;
            if (Neighbours.GameplayServer != null && Neighbours.BallShow is { } copy) copy.NetworkIsPenalty = value;
        }
    }

    /// <summary>While a free kick is set up: it is direct. From then on until the kick: a free kick is pending.</summary>
    public bool isDirectFreeKick
    {
        get => _isDirectFreeKick;
        set
        {
            if (_isDirectFreeKick == value) return;
            _isDirectFreeKick = value;
            if (Neighbours.GameplayServer != null && Neighbours.BallShow is { } copy) copy.NetworkIsFreeKick = value;
        }
    }
}
