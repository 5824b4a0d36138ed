using Turf;

namespace Touchline;

/// <summary>
/// The controls on the screen. Play can freeze while the user chooses what his ball holder does. Its other files hold one concern each.
/// </summary>
[FrameOrder(late: 20)]
public sealed partial class InputMobile : Component, IInputMobile
{
    public static InputMobile? Instance { get; private set; }

    public SceneObject canvas = null!; // all but the pause button and the panels
    public SceneObject LeftGroup = null!;
    public KitInOut LeftbtnsAnim = null!;
    public SceneObject[] LineAnims = []; // shown while the left group moves
    public SceneObject ControlShoot = null!; // while shown, men of the user's side ask before they pass
    public Button StopActionBtn = null!; // starts a choice
    public Plate Actionlbl = null!; // the same words where there is nothing to press
    public SceneObject autoImg = null!; // its parent is the toggle
    public SceneObject AutoPlayBtn = null!;
    public SceneObject TacticPanel = null!;
    public Button tactic1Tx = null!, tactic2Tx = null!, tactic3Tx = null!;
    public Label LabelTactic = null!, LabelAttackType = null!;
    public SceneObject TimeAction = null!; // a count-down
    public Slider TimeSlider = null!;
    public SceneObject GoalShootPanel = null!, SelKeeperPanel = null!, HelpPanel = null!;
    public SceneObject TextGuild = null!; // a hint beside hold buttons
    public SceneObject nobodyFree = null!; // says why a pass wasn't played
    public Button[] arrowbtns = [];
    public SceneObject skillactiveIcon = null!, stopIcon = null!;
    public SkillButton[] skills_UI = [];
    public ActionCard actionCard = null!;
    public Button DribbleBtn = null!, PassBtn = null!;
    public SceneObject cancelButton = null!, cancelCanvss = null!, MatchPauseBtn = null!;

    public bool isAuto { get; set; }
    public bool isWaitAction { get; set; }
    public bool WaitActionPass { get; private set; }
    public int indexTargetShooting { get; set; } = -1;
    public bool IsShootControlShown => ControlShoot.IsOnInTree;

    static MatchManager? Match => MatchManager.Current is var match && match.IsPresent() ? match : null;

    /// <summary>Once, at the start of a program with a user; the controls serve every match.</summary>
    public static void Load()
    {
        if (Instance != null) return;
        if (PlayerInput.Of(0) == null)
            new SceneObject("Player 1").Add<PlayerInput>(static input => (input.Actions, input.DefaultMap) = (Content.Resource<InputAsset>("input/engine")!, "UI"));
        var template = Content.Resource<Template>("InputMobile") ?? throw new FileNotFoundException("There is no content InputMobile");
        template.Copy().SurvivesSceneLoads = true;
    }

    protected override void Created()
    {
        Instance = this;
        Neighbours.InputMobile = this;
        Neighbours.NewTeamInputListener = static (player, team) => new TeamInputListener(player, team);
        LeftbtnsAnim.InDone.Add(HideLines);
        LeftbtnsAnim.OutDone.Add(HideCanvas);
    }

    protected override void Enabled() => EventManager.Subscribe<MatchPauseEvent>(OnPause);
    protected override void Disabled() => EventManager.UnSubscribe<MatchPauseEvent>(OnPause);

    protected override void Destroyed()
    {
        if (Instance != this) return;
        (Instance, Neighbours.InputMobile, Neighbours.NewTeamInputListener) = (null, null, null);
    }

    static void Show(SceneObject o, bool show)
    {
        if (o.IsOn != show) o.IsOn = show;
    }

    // Orders of the round buttons.
    public void Pass() => TeamInputListener.Instance?.Pass();
    public void Cross() => TeamInputListener.Instance?.Cross();
    public void Dribble() => TeamInputListener.Instance?.Dribble();
    public void Shoot() => TeamInputListener.Instance?.Shoot();

    public void PauseMatch()
    {
        if (!MatchPause.IsPaused) MatchPause.Pause();
    }

    /// <summary>Out of a match that the user only watches.</summary>
    public async void NetPausePanel()
    {
        if (MatchEngineLoader.Current is { } loader && loader.IsPresent()) await loader.UnloadMatchView();
        Neighbours.Menus?.ReturnLiveModeHome();
    }

    public void InitControlNet()
    {
        RemoveNetControl();
        DribbleBtn.Clicked.Add(SendDriblle);
        PassBtn.Clicked.Add(SendPass);
    }

    public void RemoveNetControl()
    {
        DribbleBtn.Clicked.Remove(SendDriblle);
        PassBtn.Clicked.Remove(SendPass);
    }

    static void SendDriblle() => Neighbours.LiveOrders?.Dribble();
    static void SendPass() => Neighbours.LiveOrders?.Pass();

    public void ShowHelp()
    {
        Show(HelpPanel, true);
        if (!PlaysLive) Clock.Scale = 0;
    }

    public void CloseHelp()
    {
        Show(HelpPanel, false);
        Match?.RestoreTimeScale();
    }

    /// <summary>The opponent doesn't wait.</summary>
    static bool PlaysLive => DataManager.Instance?.CurrentMatch?.CupType is eCupType.PvpHomeAway or eCupType.PvpRealtime;

    public void SetSkills(int[] skills)
    {
        for (int i = 0; i < skills_UI.Length; i++) skills_UI[i].Set(i < skills.Length ? skills[i] : 0);
    }

    public void SetCoolDown(int skill, float share)
    {
        foreach (var button in skills_UI)
            if (button.Skill == skill) button.SetCoolDown(share);
    }
}
