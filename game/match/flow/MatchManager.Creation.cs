/*
 * Sets up a match for play or for replay on the manager that Current gives, and clears it away
 * again. Both static creators build the line-ups with NewTeam, hand them to the shared
 * CreateMatch, which first wipes the last match's state, and call FinishCreation once the sides
 * stand. CreateMatchRecord then starts play without waiting for the intro. ClearMatch takes user,
 * inputs and referees off the manager, and QuitMatch goes all the way back to the menu by way of
 * MatchEngineLoader.
 */
using System.Numerics;
using Turf;

namespace Touchline;

// How a match comes to be and is cleared away.
public sealed partial class MatchManager
{
    const float SkillCoolDown = 5; // s, at the start of a match
    const int UsedUpPerMatch = 1; // SkillData.consumption

    /// <summary>Creates a match for play.</summary>
    public static async Task CreateMatch(MatchDetails matchDetails)
    {
        // Needs details that were made from an UpcomingMatchEvent; those of a replay hold none and
        // would fail here.
        var request = matchDetails.matchEvent!.details;
        var match = Current;
        CurrentMatchDetails = matchDetails;
        var home = await NewTeam(matchDetails.homeTeam, matchDetails.homeKitSelection, LevelOf(MatchCreateRequest.UserTeam.Home));
        var away = await NewTeam(matchDetails.awayTeam, matchDetails.awayKitSelection, LevelOf(MatchCreateRequest.UserTeam.Away));
        EventManager.Trigger(new MatchDetailsEvent(matchDetails));

        // Before the sides are built: they choose their coach by it.
        match.SetUserTeam(request.userTeam switch
        {
            MatchCreateRequest.UserTeam.Home => match.GameTeam1,
            MatchCreateRequest.UserTeam.Away => match.GameTeam2,
            _ => null
        });
        await match.CreateMatch(home, away);
        match.FinishCreation();

        // The user's own side always reacts like the best.
        AILevel LevelOf(MatchCreateRequest.UserTeam side) => request.userTeam == side ? AILevel.WorldClass : request.aiLevel;
    }

    /// <summary>Creates a match that will be shown from a recording.</summary>
    public static async Task CreateMatchRecord(MatchDetails matchDetails)
    {
        var match = Current;
        CurrentMatchDetails = matchDetails;
        var home = await NewTeam(matchDetails.homeTeam, matchDetails.homeKitSelection, AILevel.WorldClass);
        var away = await NewTeam(matchDetails.awayTeam, matchDetails.awayKitSelection, AILevel.WorldClass);
        EventManager.Trigger(new MatchDetailsEvent(matchDetails));

        await match.CreateMatch(home, away);
        // The away side is asked first, so it is taken if both belong to the user. This has to
        // precede FinishCreation, because ReadyUserSkills does nothing without a UserTeam.
        if (IsUsers(matchDetails.awayTeam)) match.SetUserTeam(match.GameTeam2);
        else if (IsUsers(matchDetails.homeTeam)) match.SetUserTeam(match.GameTeam1);
        match.FinishCreation();
        match.StopIntroAndStartGame();
    }

    /// <summary>
    /// Takes the first eleven entries of the squad and pairs them by index with the formation's
    /// positions: entry 0 is created with number 1 and positions[0]. Fewer than eleven of either
    /// makes it fail.
    /// </summary>
    static async Task<MatchTeam> NewTeam(TeamEntry team, bool awayKit, AILevel level)
    {
        var positions = FormationRules.GetTeamFormation(team.Formation).Positions;
        var players = new MatchPlayer[11];
        for (int i = 0; i < players.Length; i++) players[i] = new(i + 1, team.Players[i]!, positions[i]);
        team.KitChange = awayKit;
        // A formation without tactics throws, and LoadMatch in the engine loader then reports the
        // error and returns to the main menu.
        return new()
        {
            Players = players,
            Team = team,
            TeamTactics = await PlayableFormations.Current.Formations.FindAsync(team.Formation)
                ?? throw new InvalidDataException($"Formation {team.Formation} has no tactics"),
            Formation = team.Formation,
            TacticPresetType = team.TacticPresetTypes,
            Kit = awayKit,
            AILevel = level
        };
    }

    /// <summary>
    /// Null means that the user plays neither side: UserTeam is emptied and no input is attached.
    /// </summary>
    void SetUserTeam(GameTeam? team)
    {
        UserTeam = team;
        team?.AddInputListener(0);
    }

    /// <summary>What both kinds of match share.</summary>
    public async Task CreateMatch(MatchTeam team1, MatchTeam team2)
    {
        // Has to come first, because the same manager serves one match after another and the steps
        // below write into the state that is reset here.
        ForgetLastMatch();
        minutes = 0;
        GameTeam1.SetTeam(team1);
        GameTeam2.SetTeam(team2);
        AllPlayers = new(GameTeam1, GameTeam2);
        // Only after both SetTeam calls, because the officials are dressed by the shirt colours of
        // the two sides.
        await CreateReferees();
        RandomizeKickOff();
        OriginateAll();
        ball.ResetBall(CentreSpot);

        // Holds the ids of both line-ups, 22 in all with eleven a side, home first.
        Statistics = new([.. team1.Players.Concat(team2.Players).Select(player => player.Player.id)], ball);
        matchSceneManager = new();
        if (Neighbours.Cameras is { } cameras) cameras.ZoomMultiplier = 0;
        WaitForMoment(2, () => { if (!isStartGame) Neighbours.Screens?.ShowTeams(); }); // unless the intro was skipped
        // Without a CurrentMatch the avatars are loaded too, as the test fails for a recording
        // alone.
        if (DataManager.Instance?.CurrentMatch is not { isRecord: true }) Neighbours.Coaches?.LoadAvatarMatch();
        foreach (var player in AllPlayers) player.PlayerController.EngineObject.Get<PlayerGraphic>()?.LoadAvatar();
        // Comes last, because without an intro camera it can set off the start of play, which
        // needs sides, officials and ball in place.
        Intro();
    }

    void ForgetLastMatch()
    {
        // Moves on here and again in ClearMatch, so a number remembered during one match no longer
        // equals it once that match is cleared or another begins.
        _matchNumber++;
        EndRecords();
        homeTeamScore = awayTeamScore = 0;
        IsEndMatch = isGoalCelebration = isReplay = kickOffDone = false;
        isWaitingFoul = FoulAction = isPenalty = isDirectFreeKick = false;
        (MatchFoul, ActionPlayer, teamAttack, playerKickOff, celebrater) = (eMatchFoul.None, eMatchFoul.None, null, null, null);
        WaitEndHalf = delayStartMatch = 0;
        FirstTimeMatch = true;
        ScorePenaltyHome = ScorePenaltyAway = oldScorePenaltyHome = oldScorePenaltyAway = shootCountTeamHome = shootCountTeamAway = 0;
        FirstShootPenaltyMode = PenaltyProcesing = JustShoot = isCheckingPenaltyMode = JustGoalReplayed = false;
        timeCeleGK = 0;
        List_shooters_Home.Clear();
        List_shooters_Away.Clear();
        DropUserOrders();
        IntroStart = isStartGame = false;
        // If movedoneCount kept its 44 from the last walk-out, IntroUpdate would return before
        // moving anybody.
        introTime = movedoneCount = CamIntroIndex = 0;
    }

    async Task CreateReferees()
    {
        // Stays null without InGameKitMaterial; the officials are then created without a kit
        // material.
        Material? kit = null;
        if (InGameKitMaterial.Current is { } materials)
        {
            materials.DressReferees(GameTeam1.ShirtColor, GameTeam2.ShirtColor);
            kit = await materials.GetRefereeMaterial();
        }
        // The names below are matched by index, so both lists must keep the same order: lineman,
        // middle referee, lineman. Side tells the second lineman from the first.
        Referees = [new LinemanReferee(NewOfficial(), null, kit), new MiddleReferee(NewOfficial(), null, kit), new LinemanReferee(NewOfficial(), null, kit) { Side = true }];
        string[] names = ["LinemanReferee1", "MiddleReferee", "LinemanReferee2"];
        for (int i = 0; i < Referees.Length; i++)
        {
            var body = Referees[i].PlayerController;
            body.EngineObject.Name = names[i];
            body.GetRigidbody.IsKinematic = true;
            body.IsPhysicsEnabled = false;
            SetLayer(body.EngineObject, Layers.Number("Referee"));
        }

        // Officials share the same pace, but height and weight are drawn for each one, so their
        // builds can differ.
        static MatchPlayer NewOfficial() => new(0, new PlayerEntry { agility = 50, acceleration = 70, topSpeed = 70, height = Chance.Int(170, 185), weight = Chance.Int(65, 95) }, Positions.ST);

        // Calls itself for the children, so the whole tree below the object gets the layer and not
        // just its root.
        static void SetLayer(SceneObject at, int layer)
        {
            at.Layer = layer;
            foreach (var child in at.Children) SetLayer(child, layer);
        }
    }

    /// <summary>Modes, skills and screens, once the sides stand.</summary>
    void FinishCreation()
    {
        EventManager.Trigger(new TeamChangedTactic(GameTeam1, GameTeam1.Team.Team.TacticPresetTypes));
        EventManager.Trigger(new TeamChangedTactic(GameTeam2, GameTeam2.Team.Team.TacticPresetTypes));
        var data = DataManager.Instance;
        // RunClock and IsHalfOver go by this flag: it moves the cap from 90 to 120 and lets a draw
        // at 90 go on. Without match data it is false.
        ExtraTimeMode = data?.CurrentMatch?.MatchType == ematchType.extraTime;
        StartSkillCoolDowns(GameTeam1.Team);
        StartSkillCoolDowns(GameTeam2.Team);
        // With AutoPlay on, the skills are readied for a recording only; without a DataManager
        // they are not readied at all.
        if (data is { AutoPlay: false } or { CurrentMatch.isRecord: true }) ReadyUserSkills(data);
        Neighbours.Screens?.ShowAwayResult(CupType == eCupType.PvpHomeAway);
        Neighbours.Menus?.SwitchInputToMatch();
        // Clears the listener of an earlier match before the reference to it is replaced.
        generalInput?.Clear();
        generalInput = new("MatchEngine", 0);
        // What follows serves the user's own controls and screens, which a gameplay server skips.
        if (IsGameplayServer) return;
        Neighbours.InputMobile?.UpdateTacticUI();
        Neighbours.Screens?.InitTacticListener();
    }

    /// <summary>
    /// Starts from an empty table, so nothing is left from an earlier match. Zeros are passed over
    /// and a repeated id gets one entry: skills 3, 0, 7, 3 give 3 and 7, each with 5 seconds.
    /// </summary>
    static void StartSkillCoolDowns(MatchTeam team)
    {
        team.counddownskills = [];
        foreach (int skill in team.Team.skills)
            if (skill != 0) team.counddownskills[skill] = SkillCoolDown;
    }

    /// <summary>Skills that last one match are used up now.</summary>
    void ReadyUserSkills(DataManager data)
    {
        if (UserTeam == null) return;
        Neighbours.InputMobile?.SetSkills(UserTeam.Team.Team.skills);
        foreach (var slot in new[] { data.userData.SkillSlot1, data.userData.SkillSlot2, data.userData.SkillSlot3 })
        {
            // Passes over missing and used-up slots, which also keeps Total from falling below
            // zero.
            if (slot is not { Total: > 0 }) continue;
            // Looks up how the skill is consumed: one with consumption 1 goes from 3 left to 2,
            // while any other, or an id that isn't found, keeps its total.
            if (data.PlayerSkills.Find(skill => skill.idSkill == slot.idSkill) is { consumption: UsedUpPerMatch }) slot.Total--;
        }
    }

    /// <summary>Back to a manager without a match.</summary>
    public void ClearMatch()
    {
        _matchNumber++;
        MatchFlags = MatchStatus.None;
        GameTeam1.ClearAllInputListeners();
        GameTeam2.ClearAllInputListeners();
        generalInput?.Clear();
        generalInput = null;
        UserTeam = null;
        ClearMatchAssets();
        ResetMatchState();
    }

    /// <summary>
    /// Referees is set to null after disposal, so a second call returns at once and no official is
    /// disposed twice.
    /// </summary>
    static void ClearMatchAssets()
    {
        if (Current.Referees is not { } referees) return;
        foreach (var referee in referees) referee.Dispose();
        Current.Referees = null;
    }

    void ResetMatchState()
    {
        IntroStart = false;
        GameTeam1.Clear();
        GameTeam2.Clear();
        ball.ResetBall(CentreSpot);
        // Set at the end, so the flags read None while sides and ball are being cleared and
        // NotPlaying once that is done.
        MatchFlags = MatchStatus.NotPlaying;
    }

    /// <summary>To the main menu; nobody waits for it.</summary>
    public async void QuitMatch()
    {
        EventManager.Trigger(new LoadingEvent());
        if (MatchEngineLoader.Current is { } loader) await loader.UnloadMatch();
        if (DataManager.Instance is { } data) data.CurrentMatch = null;
        // UnloadMatch returns early when no match is present and then closes nothing, so the
        // loading screen opened above is closed here in either case.
        EventManager.Trigger(new CloseAllPanelsEvent());
        EventManager.Trigger(new MainMenuEvent());
    }
}
