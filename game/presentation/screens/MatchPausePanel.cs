/*
 * Opens on a MatchPauseEvent and closes on a null one, handing the input to the UI and back to the
 * match engine. The selectors apply a choice at once through their listeners; quality and camera
 * are kept in Preferences, while a tactic goes to the user's team or, in automatic play, to the
 * stream. Created prepares what needs no match, and InitTacticListener does the rest once
 * MatchManager.Current has one. Leaving runs through ReturnToMenu, which unloads the match before
 * it calls up the main menu.
 */
using Turf;

namespace Touchline;

/// <summary>The pause menu: quality, camera, tactic, and the way out. When it goes, the match goes on.</summary>
public sealed class MatchPausePanel : EventPanel<MatchPauseEvent>
{
    const string SETTING_QUALITY = "SETTING_QUALITY", SETTING_CAMERA = "SETTING_CAMERA";
    const int DEFAULT_QUALIY = 1, DEFAULT_CAMERA = 2, TacticCount = 6;

    /// <summary>
    /// Preferences keep the place in this list, not the name, so a new order would change what a
    /// stored number means. The default of 2 is "Tele".
    /// </summary>
    static readonly string[] cameraTypes = ["Broadcast", "Stadium", "Tele", "StadiumHigh"];

    public static MatchPausePanel? Instance { get; private set; }

    /// <summary>The view that the user has picked for matches.</summary>
    public static string ChosenCamera => cameraTypes[Preferences.Int(SETTING_CAMERA, DEFAULT_CAMERA)];

    public Selector qualitySelector = null!, matchCameraSelector = null!, matchTacticSelector = null!;
    public Label qualityText = null!, cameraText = null!, LabelTactic = null!;

    protected override void Created()
    {
        // Limits and listeners come before SetSelected, so that they are in place when the stored
        // choices are set.
        qualitySelector.Max = GraphicsQuality.Names.Length;
        matchCameraSelector.Max = cameraTypes.Length;
        matchTacticSelector.Max = TacticCount;
        matchCameraSelector.OnSelectionUpdate += ShowCamera;
        qualitySelector.OnSelectionUpdate += ShowQuality;
        qualitySelector.SetSelected(Preferences.Int(SETTING_QUALITY, DEFAULT_QUALIY));
        matchCameraSelector.SetSelected(Preferences.Int(SETTING_CAMERA, DEFAULT_CAMERA));
        Instance = this;
    }

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    /// <summary>A match exists. Its camera has started with a view of its own, so the user's is set again.</summary>
    public void InitTacticListener()
    {
        // Assigned, not added: the selector outlives a match, and a second listener would carry
        // out each choice twice.
        matchTacticSelector.OnSelectionUpdate = ShowTactic;
        if (MatchManager.Current.UserTeam is { } mine) LabelTactic.Text = mine.Team.TacticPresetType.Title();
        // Without a team of the user's the selector's parent is hidden, and the selector with it.
        matchTacticSelector.Object.Parent!.IsOn = MatchManager.Current.UserTeam != null;
        matchCameraSelector.UpdateSelection();
    }

    protected override void OnEventCalled(MatchPauseEvent? eventObject)
    {
        if (eventObject == null)
        {
            Disappear();
            return;
        }
        GameInput.SwitchToUI();
        Appear();
    }

    protected override void OnDisappearing()
    {
        base.OnDisappearing();
        GameInput.SwitchToMatchEngine();
        // Pause is called here to end a pause, so it must not be reached while the match is
        // running.
        if (MatchPause.IsPaused && MatchManager.Current.IsPresent()) MatchPause.Pause(); // somebody else may have ended the pause
    }

    static void ShowSetting(Label label, string name, string key, int value)
    {
        label.Text = name;
        // -1 is read when nothing is stored. It differs from every valid choice, so the first one
        // is written, while choosing the stored value again writes nothing.
        if (Preferences.Int(key, -1) != value) Preferences.Set(key, value);
    }

    void ShowQuality(int level)
    {
        GraphicsQuality.Set(level);
        ShowSetting(qualityText, GraphicsQuality.Names[level], SETTING_QUALITY, level);
    }

    async void ShowCamera(int view)
    {
        string name = cameraTypes[view];
        if (Neighbours.Cameras is { } cameras) await cameras.SwitchCamera(name);
        // The panel can be destroyed while the camera switches; then neither its label nor the
        // setting is touched.
        if (this.IsPresent()) ShowSetting(cameraText, name == "StadiumHigh" ? "Stadium high" : name, SETTING_CAMERA, view);
    }

    void ShowTactic(int value)
    {
        var preset = (TacticPresetTypes)value;
        // In automatic play outside the server the choice is only sent off as a number. The team
        // here keeps its preset, and no TeamChangedTactic is raised.
        if (DataManager.Instance is { AutoPlay: true, isServer: false })
        {
            LabelTactic.Text = preset.Title();
            Neighbours.Stream?.SendChangeTeamTatic(value);
            return;
        }
        if (MatchManager.Current.UserTeam is not { } mine) return;
        mine.Team.TacticPresetType = preset;
        EventManager.Trigger(new TeamChangedTactic(mine, preset));
        Neighbours.InputMobile?.UpdateTacticUI();
        LabelTactic.Text = preset.Title();
    }

    public async void LeaveMatch()
    {
        // A match between two users is left only after a question, and the answer leads to
        // KickGame instead of straight to the menu.
        if (DataManager.Instance?.CurrentMatch?.CupType == eCupType.PvpHomeAway)
        {
            Neighbours.Menus?.Ask(" Quit room then you lose 0-4 ,are you sure?", KickGame);
            return;
        }
        await ReturnToMenu();
    }

    /// <summary>Also the room client's way out when its server is gone.</summary>
    public async void KickGame()
    {
        // The same room is needed on both sides of the await, so it is held in a local: it is told
        // to forget before the match is unloaded and disconnected once the menu has been called.
        var room = Neighbours.RoomTable;
        room?.Forget();
        await ReturnToMenu();
        room?.Disconnect();
    }

    public async void LeaveMatchPvp() => await ReturnToMenu();

    public void close() => LeaveMatchPvp();

    static async Task ReturnToMenu()
    {
        EventManager.Trigger(new LoadingEvent());
        try
        {
            // A failed unload is logged and goes no further, so the panels still close and the
            // user still reaches the menu.
            if (MatchEngineLoader.Current is { } loader) await loader.UnloadMatch();
        }
        catch (Exception e) { Log.Error("The match can't be unloaded", e); }
        EventManager.Trigger(new CloseAllPanelsEvent());
        EventManager.Trigger(new MainMenuEvent());
    }
}
