using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>The stadium's points, lines, cameras and markers that match code reaches for.</summary>
public sealed class StadiumManager : Component
{
    public static StadiumManager? Instance { get; private set; }

    public SceneObject PenaltyHome = null!, PenaltyAway = null!; // spots before team 1's and team 2's goal
    public SceneObject CenterPotHome = null!, CenterPotAway = null!; // centres of the goals
    public SceneObject Wall = null!; // its three children are the places of the free-kick wall
    public float LineDirectHome, LineDirectAway; // x; a foul between line and goal gives a shot at goal
    public float XFieldHome, XFieldAway; // x limits of the men lined up for a penalty
    public BoxCollider BoxEndMatchArea = null!; // a half ends only with the ball in here
    public SceneObject[] DressRoomPoint = []; // walked in order
    public PhysicsMaterial? ballPhysicMat, fieldPhysicMat;

    public SceneObject BallReplay = null!; // the displayed ball; its first child is the model
    public SceneObject BallOffset = null!; // where a keeper's held ball lies
    public Animator? BallOffsetAnim;
    public SceneObject? BallCopyRender, BallHidden, BallTarget;
    public bool isOnGoal_ballReplay;

    public SceneObject[] DirAtk = [], AdminUI = [], CameraCelebration = [], CameraCoach = [], CameraGoals = [];
    public Animator? LogoCamera;
    public SceneObject? GoalPanel, UI3dCamera, SkipIntroBtn, CircleSwipe, CamfollowPlayer, EffMoveActive;
    public SceneObject? playerActionUI, playerGoalUI; // cards of the ball holder and of the scorer
    public SceneObject? HomeLogo, AwayLogo; // on the grass, with children Team, Goal and Logo
    public Template? BoostTextPrefab;
    public SceneObject? Canvas; // carries the boost texts
    public SceneObject? effect_click, effect_Pass;

    public float timeEff, timeEffPass; // s left for the two markers

    protected override void Created() => Instance = this;

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    protected override void Started()
    {
        bool isAdmin = DataManager.Instance?.userData.accountInfoPacket is { IsAdmin: true };
        foreach (var tool in AdminUI) tool.IsOn = isAdmin;
    }

    /// <summary>Marks where the user tapped; stays while the game is paused.</summary>
    public void SHowEffectClick(Vector3 pos, float time)
    {
        timeEff = time;
        ShowMarker(effect_click, pos);
    }

    /// <summary>Marks where a pass or a run goes.</summary>
    public void SHowEffectPass(Vector3 pos, float time)
    {
        timeEffPass = time;
        ShowMarker(effect_Pass, pos);
    }

    public void HideEffectClick()
    {
        timeEff = 0;
        if (effect_click.IsPresent()) effect_click.IsOn = false;
    }

    static void ShowMarker(SceneObject? marker, Vector3 position)
    {
        if (!marker.IsPresent()) return;
        marker.IsOn = true;
        marker.Place.Position = position;
    }

    protected override void LateInFrame()
    {
        timeEff -= Clock.FrameTime;
        timeEffPass -= Clock.RealFrameTime;
        if (timeEff <= 0 && effect_click.IsPresent()) effect_click.IsOn = false;
        if (timeEffPass <= 0 && effect_Pass.IsPresent()) effect_Pass.IsOn = false;
    }

    /// <summary>Both boards on the pitch: team, score and badge, for some real seconds.</summary>
    public void ShowLogo(TeamEntry teamHome, TeamEntry teamAway, int scoreHome, int scoreAway, float time, bool isPVP)
    {
        if (!HomeLogo.IsPresent() || !AwayLogo.IsPresent()) return;
        FillBoard(HomeLogo, teamHome, scoreHome);
        FillBoard(AwayLogo, teamAway, scoreAway);
        HomeLogo.IsOn = AwayLogo.IsOn = true;
        Later.Call(time, () => HomeLogo.IsOn = AwayLogo.IsOn = false, this);
    }

    static void FillBoard(SceneObject board, TeamEntry team, int score)
    {
        if (board.Child("Team")?.Get<WorldText>() is { } name) name.Text = team.TeamName;
        if (board.Child("Goal")?.Get<WorldText>() is { } goals) goals.Text = score.ToString();
        if (board.Child("Logo")?.Get<Decal>() is { } badge && team.TeamLogo is { } logo)
            badge.Material.MainTexture = TeamLogoMaterial.Current.GetColoredMaterial(logo).Texture(TeamLogoMaterial.MASK_TEXTURE);
    }

    /// <summary>A text that follows a footballer on the screen.</summary>
    public void ShowBoostText(SceneObject playerTransform, string text)
    {
        if (Canvas.IsPresent()) BoostTextPrefab?.Copy<BoostTextController>(Canvas).Setup(playerTransform, text);
    }
}
