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
    public SceneObject? playerActionUI;
    public SceneObject? HomeLogo, AwayLogo;
    public SceneObject? effect_click, effect_Pass;

    protected override void Created() => Instance = this;

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    public void SHowEffectClick(Vector3 pos, float time) => throw new NotImplementedException();
    public void SHowEffectPass(Vector3 pos, float time) => throw new NotImplementedException();
    public void HideEffectClick() => throw new NotImplementedException();
    public void ShowLogo(TeamEntry teamHome, TeamEntry teamAway, int scoreHome, int scoreAway, float time, bool isPVP) => throw new NotImplementedException();
}
