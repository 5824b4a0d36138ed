using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>What surrounds a match: controls, cameras, sounds, recorder, network. Each registers itself and may be absent; the match then goes on as if it had finished at once.</summary>
public static class Neighbours
{
    public static IInputMobile? InputMobile { get; set; }
    public static ISwipePass? SwipePass { get; set; }
    public static IDragShootPoint? DragShootPoint { get; set; }
    public static IMatchCameras? Cameras { get; set; }
    public static IMatchScreens? Screens { get; set; }
    public static IMenus? Menus { get; set; }
    public static IMatchSounds? Sounds { get; set; }
    public static IMatchEffects? Effects { get; set; }
    public static IMatchRecorder? Recorder { get; set; }
    public static ICoachAvatars? Coaches { get; set; }

    /// <summary>Makes the listener through which a local user steers a side; without it nobody does.</summary>
    public static Func<int, GameTeam, ITeamInputListener>? NewTeamInputListener { get; set; }

    /// <summary>Only in a gameplay server's process.</summary>
    public static IGameplayServer? GameplayServer { get; set; }

    /// <summary>Only where viewers follow the match as a stream.</summary>
    public static IMatchStream? Stream { get; set; }

    /// <summary>The networked match object that copies the match to the clients.</summary>
    public static IBallShow? BallShow { get; set; }

    /// <summary>The room table of home-away matches between users.</summary>
    public static IRoomTable? RoomTable { get; set; }

    /// <summary>The user's orders in a match that a gameplay server plays; only while one is shown.</summary>
    public static ILiveOrders? LiveOrders { get; set; }

    /// <summary>Rankings and daily tasks that hear of goals.</summary>
    public static IGoalReports? GoalReports { get; set; }

    /// <summary>The season that a league match belongs to.</summary>
    public static ILeagueSeason? League { get; set; }

    /// <summary>The squad screens, which the pre-match screen opens in place.</summary>
    public static IClubScreens? ClubScreens { get; set; }
}

/// <summary>The user's match controls.</summary>
public interface IInputMobile
{
    bool isAuto { get; set; }
    bool isWaitAction { get; set; }

    /// <summary>Play stops as soon as the user's man takes the ball, so that the user can choose.</summary>
    bool WaitActionPass { get; }

    /// <summary>The goal target the user picked, -1 for none.</summary>
    int indexTargetShooting { get; set; }

    /// <summary>Stops play for a choice, or ends that pause.</summary>
    void ActionPass();

    /// <summary>The control with which the user picks his kick.</summary>
    bool IsShootControlShown { get; }

    /// <summary>Stops play for the user's choice, at most once in 2 s.</summary>
    void TimeStop();
    void ShowAction(bool show);
    void ShowKeeperWay(bool show);
    void ResetShoot();
    void ResetSkillMove();

    /// <summary>The buttons' playing-in and playing-out state, dropped at every stoppage.</summary>
    void ResetPlaying();
    void ShowCancelButton();
    void ShowHelp();
    void LoadTacticName();
    void TabTactic(int tab);
    void UpdateTacticUI();

    /// <summary>What the three skill buttons stand for, and how much of each cool-down is left (0..1).</summary>
    void SetSkills(int[] skills);
    void SetCoolDown(int skill, float share);
}

/// <summary>The swipe that kicks the ball.</summary>
public interface ISwipePass
{
    bool PassSwipe { get; set; }
    Vector3 Force { get; set; }
    float spinY { get; set; }
    void UpdateAction();
    void AnalyzeSwipe();
    void DrawReset();
}

/// <summary>The drag that aims a kick.</summary>
public interface IDragShootPoint
{
    float PowerPass { get; set; }
    float heightBall { get; }
    void HideLine();
}

/// <summary>The match camera and the cameras of cut scenes.</summary>
public interface IMatchCameras
{
    SceneObject? target { get; set; }
    float ZoomMultiplier { set; }
    float CameraRotationSpeed { set; }
    bool checkReset { set; }
    void SetTarget(SceneObject target);
    void FocusToBall();
    void SetCameraReplay();
    void ResetToCamSel();
    void SetCameraFreeKick(Vector3 eye, Vector3 target, float distance, float height);
    void SetCameraCorner(Vector3 eye, Vector3 target, float distance, float height);
    void Shake(float seconds, float strength);
    void HideGoalCamera();

    /// <summary>By the view's name: "Tele", "Stadium" and so on.</summary>
    Task SwitchCamera(string view);

    /// <summary>A showcase camera that looks at a point of a footballer or coach.</summary>
    void ShowCelebration(SceneObject camera, SceneObject lookAt);
    void NextCamIntro();

    /// <summary>A ray through the pointer.</summary>
    Ray? PointerRay { get; }

    /// <summary>Starts the intro; its end calls <see cref="MatchManager.StopIntroAndStartGame"/>.</summary>
    void PlayIntro();
}

/// <summary>Panels that the match opens by direct calls; the others listen to events.</summary>
public interface IMatchScreens
{
    void ShowTeams();
    void HideTeams();
    void ShowAwayResult(bool show);
    void ShowLiveScoreboard();
    void HideBigScore();
    void SetPenalty(int team, bool goal);
    void ShowGoalCard(PlayerBase scorer);
    void HideGoalCard();
    void InitTacticListener();
}

/// <summary>The menus around a match, and which of both the input belongs to.</summary>
public interface IMenus
{
    void ClearHistory();
    void SwitchInputToUI();
    void SwitchInputToMatch();
    void ReturnLiveModeHome();

    /// <summary>A gamepad moves through screens only while this is allowed.</summary>
    void AllowNavigation(bool allowed);

    /// <summary>Controls have come or gone on a screen.</summary>
    void UpdateLayer(SceneObject screen);
    void ShowDetailButton();

    /// <summary>A question with OK and Cancel.</summary>
    void Ask(string question, Action ok);
}

/// <summary>Sounds by bucket name.</summary>
public interface IMatchSounds
{
    float Play(string bucket, float volume = 1);
    void PlayBackground(string bucket);
    void StopBackground();
}

/// <summary>Effects and floating texts on footballers.</summary>
public interface IMatchEffects
{
    /// <summary>Gives what hides the effect again.</summary>
    Action? PlayEffectSkill(string name, Vector3 position, SceneObject? parent = null, Action? ended = null);
    float LifetimeOf(string name);
    void ShowSkillText(string text, SceneObject parent);

    /// <summary>A line to the receiver that the user's tactic names; on a server his clients see it.</summary>
    void ShowPassLine(PlayerBase passer, PlayerBase receiver);
    void SetTrail(SceneObject target, float seconds, Action? ended = null);
}

/// <summary>Records the match and shows replays.</summary>
public interface IMatchRecorder
{
    bool IsPlaying { get; }

    /// <summary>The goals are shown again and again after a match.</summary>
    bool IsHighlightLoop { get; }
    event Action<bool>? StartRelayEvent;
    event Action? UpdateLogicReplayEvent;

    void StartRecord();
    void PauseRecord();
    void ResumeRecord();
    void StopRecord();
    void ShowControls(bool show);

    /// <summary>The id of a body in recordings.</summary>
    int IdOf(PlayerBase player);
    void RecordTrigger(int playerId, int trigger);
    void RecordBool(int playerId, string name, bool value);

    /// <summary>A replay event; <paramref name="expire"/> -1 lasts.</summary>
    void AddEvent(string name, string value, float timestamp = 0, bool latest = false, float expire = -1);
    void AddGoalEvent(int playerId, string guid, string name, int team, int homeScore, int awayScore);

    /// <summary>Length of the replay in seconds. At 0 nothing plays and <paramref name="ended"/> is never called.</summary>
    float PlayLastNSeconds(float seconds, Action ended);

    /// <summary>The last goal from 5 s before to 3 s after it; the same rule for 0.</summary>
    float PlayLastGoal(Action ended);

    /// <summary>The first goal in a loop; false when there was none.</summary>
    bool LoopFirstGoal();

    /// <summary>Plays the stored match that this match was made for.</summary>
    void PlayStoredMatch();

    bool HasGoals { get; }

    /// <summary>Which sides of the stored match wear their away kits.</summary>
    (bool Home, bool Away) StoredKits { get; }

    void SaveRecord(MatchManager.MatchDetails match, int homeScore, int awayScore, eCupType cupType);
}

/// <summary>The two coaches beside the pitch.</summary>
public interface ICoachAvatars
{
    void LoadAvatarMatch();
    void PlayAnimDef();
    SceneObject? HomeLookPoint { get; }
    SceneObject? AwayLookPoint { get; }
    void Play(string homeClip, string awayClip);
    void Hide();
}

/// <summary>The server process that plays a match for its clients.</summary>
public interface IGameplayServer
{
    void SendServerReady();
    void SendEndGame(int scoreHome, int scoreAway);
    void Spawn(SceneObject networkedBody);

    /// <summary>Pass targets received from the users, dropped at every stoppage.</summary>
    void ResetPassTargets();
}

/// <summary>The match stream, on its server and its viewers.</summary>
public interface IMatchStream
{
    /// <summary>This process shows received frames and simulates nothing.</summary>
    bool StartFrame { get; }
    void Follow(Vector3 ballPosition);
    void SendInputPassShoot(Vector3 force);
    void SendMove(Vector3 point);
    void SendShakeCam(float seconds, float strength);
    void SendFreeKick(string kind, int team);
    void SendPlayerGoal(int team, string guid);
    void SendShowLogo();
    void SendReplay();
    void SendSound(string id, float volume);
    void SendPenalty(int[] home, int[] away);
    void SendChangeTeamTatic(int preset);
    void SendChangeTeamTaticCuston(int tab);
}

/// <summary>Values that the gameplay server copies to its clients.</summary>
public interface IBallShow
{
    MatchStatus NetworkMatchFlag { set; }
    bool NetworkIsPenalty { set; }
    bool NetworkIsFreeKick { set; }
    float NetworkTimeMatch { set; }
    float NetworkTimeScale { set; }
    int NetworkteamHold { set; }
    string NetworkplayerGUIDHold { set; }
    int NetworkIndexPointBallChange { set; }
    int NetworkScoreHome { set; }
    int NetworkScoreAway { set; }
    bool NetworkGoToDressRoom { set; }
    void AddPenalty(int team, bool goal);
    void ShowPassEffect(string teamUserId, string passerGuid, string receiverGuid);
    void PlayAudioNet(string id, float volume);
    void SendUpdateNow();
    void ShowLogo();
    void PlayerScorer(string userId, string guid, Positions position);
    void PlayCamCoach(bool homeCoach, float seconds, string homeClip, string awayClip);
}

public interface IRoomTable
{
    bool IsInRoom { get; }
    void Forget();
    void Disconnect();
    void SendEndMatch();
    void SendUpdateScore(int home, int away, int minutes, string scorer, string userTeam);
}

public interface IGoalReports
{
    void SendPlayerGoalRanking(string userId, string username, int goals, PlayerData player);
    void UpdateTaskProgress(int taskId, int increment);

    /// <summary>The opponent reads of a lost ranking match or challenge.</summary>
    void SendResultMatch(MatchResult result, string? opponentId, string? opponentName);
}

public interface ILeagueSeason
{
    /// <summary>The round's other matches are played, and the next round begins.</summary>
    void FinishRound();
}

public interface IClubScreens
{
    void ShowFormation(TeamEntry team);
}

public interface ILiveOrders
{
    /// <summary>One of the two users who play; the others watch.</summary>
    bool IsPlayer { get; }
    void ChangeTactic(int tab);
    void ShootWay(int target);
    void Dribble();
    void Pass();
}

/// <summary>Lets one local user steer a side's footballers.</summary>
public interface ITeamInputListener
{
    PlayerBase? m_ActivePlayer { get; }
    void Update(float deltaTime);
    void Clear();
}
