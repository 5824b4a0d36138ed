/*
 * Runs the large board from match events. An upcoming match fills a pool of scorer rows for each
 * side, a goal fills one row without showing it, and an info board event shows the panel and
 * reveals the filled rows one by one. Kick-off shows the panel alone for three seconds. Appear and
 * Disappear play the two kits in and out, and the canvas goes off only when the home kit has
 * finished its way out.
 */
using System.Collections;
using Turf;

namespace Touchline;

/// <summary>The large board: it rises at each kick-off, and after goals and halves with all scorers.</summary>
public sealed class BigScorePanel : ScoreboardPanel
{
    const int MAX_GOAL_PER_TEAM = 50;
    const float AtKickOff = 3, BetweenRows = 0.2f; // s

    public static BigScorePanel? Instance { get; private set; }

    public SceneObject homeScorerHolder = null!, awayScorerHolder = null!;
    public AssetAddress scorerElementAsset = "";
    public TextureView homeTeamLogo = null!, awayTeamLogo = null!;
    public KitInOut homeTeam = null!, awayTeam = null!;
    public GroundColors homeGround = null!, awayGround = null!;

    StaticPool<ScoreboardScorerMember, PlayerEntry>? homeScorersPool, awayScorersPool;
    bool isInitialized;

    /// <summary>It can be seen.</summary>
    public bool IsShow => canvasGroup.Object.IsOnInTree;

    protected override void Enabled()
    {
        base.Enabled();
        EventManager.Subscribe<GoalScoredEvent>(OnGoalScored);
        EventManager.Subscribe<InfoboardEvent>(OnInfoBoard);
        EventManager.Subscribe<UpcomingMatchEvent>(UpcomingMatch);
        EventManager.Subscribe<KickOffEvent>(Kickoff);
    }

    protected override void Disabled()
    {
        base.Disabled();
        EventManager.UnSubscribe<GoalScoredEvent>(OnGoalScored);
        EventManager.UnSubscribe<InfoboardEvent>(OnInfoBoard);
        EventManager.UnSubscribe<UpcomingMatchEvent>(UpcomingMatch);
        EventManager.UnSubscribe<KickOffEvent>(Kickoff);
    }

    protected override void Destroyed()
    {
        // Another board may have taken the place by now, and must keep it.
        if (Instance == this) Instance = null;
    }

    protected override void OnEventCalled(UpcomingMatchEvent? eventObject)
    {
        base.OnEventCalled(eventObject);
        if (eventObject is not { details: var match }) return;
        TeamBadge.Show(homeTeamLogo, match.homeTeam);
        TeamBadge.Show(awayTeamLogo, match.awayTeam);
        (homeGround.First, homeGround.Second) = (match.homeTeam.HomeKit.Color1, match.homeTeam.HomeKit.Color2);
        (awayGround.First, awayGround.Second) = (match.awayTeam.HomeKit.Color1, match.awayTeam.HomeKit.Color2);
        // Frees the last match's rows. Before the first pools are ready there are none to free.
        foreach (var row in Rows()) row.IsActive = false;
    }

    /// <summary>
    /// Empty until both pools are filled, so callers can loop without asking.
    /// </summary>
    IEnumerable<ScoreboardScorerMember> Rows() => isInitialized ? homeScorersPool!.Members.Concat(awayScorersPool!.Members) : [];

    async void UpcomingMatch(UpcomingMatchEvent? upcoming)
    {
        if (upcoming == null) return;
        // Nobody awaits this handler, so a failure to load rows has to be caught and logged here.
        try { await Initialize(); }
        catch (Exception e) { Log.Error("The board has no rows for scorers", e); }
    }

    async Task Initialize()
    {
        if (isInitialized) return;
        // Set here and not on creation: Instance stays null until the first upcoming match.
        Instance = this;
        homeScorersPool = await InitScorerBoard(homeScorerHolder);
        awayScorersPool = await InitScorerBoard(awayScorerHolder);
        // Comes last, so that Rows and Reveal never meet a half-filled pool.
        isInitialized = true;
    }

    async Task<StaticPool<ScoreboardScorerMember, PlayerEntry>> InitScorerBoard(SceneObject holder)
    {
        var pool = new StaticPool<ScoreboardScorerMember, PlayerEntry>(scorerElementAsset, holder);
        for (int i = 0; i < MAX_GOAL_PER_TEAM; i++)
        {
            var row = await Content.Copy(scorerElementAsset, holder).Task;
            // Rows wait switched off in the pool.
            row.IsOn = false;
            pool.Add(row.Get<ScoreboardScorerMember>()!);
        }
        return pool;
    }

    /// <summary>Remembered now, shown with the next board.</summary>
    async void OnGoalScored(GoalScoredEvent goal)
    {
        // Side is true for the away team. A goal without a pool or a row to take is dropped.
        if ((goal.Side ? awayScorersPool : homeScorersPool)?.Get() is not { } row) return;
        await row.SetMember(goal.Scorer);
        row.SetMinute(goal.Minute);
        // Only after the scorer has loaded and the minute is set, because Reveal shows the rows
        // that are active.
        row.IsActive = true;
        // Just the newest scorer of both teams stays highlighted.
        foreach (var other in Rows()) other.highlight.IsChosen = other == row;
    }

    void OnInfoBoard(InfoboardEvent? board)
    {
        if (board == null)
        {
            Clear();
            Disappear();
            return;
        }
        Appear();
        if (!isInitialized) return;
        // Both sides run at once, each with its own pauses.
        Run(Reveal(homeScorersPool!));
        Run(Reveal(awayScorersPool!));
    }

    static IEnumerator Reveal(StaticPool<ScoreboardScorerMember, PlayerEntry> pool)
    {
        foreach (var row in pool.Members)
        {
            // Skipped before the wait, so empty rows cost no time: the third scorer comes after
            // 0.6 s.
            if (!row.IsActive) continue;
            yield return Wait.Real(BetweenRows);
            row.MarkAsActive();
        }
    }

    public void Clear()
    {
        StopRoutines(); // rows that were still to come
        foreach (var row in Rows()) row.MarkAsDeactive();
    }

    void Kickoff(KickOffEvent kickOff)
    {
        Appear();
        Later.Call(AtKickOff, Disappear, this);
    }

    /// <summary>Only the panel, without the board's own way out.</summary>
    public void Hide() => base.Disappear();

    public override void Appear()
    {
        // A way out may still be playing; its end would switch off the board that appears now.
        homeTeam.OutDone.Remove(OutDone);
        canvasGroup.Object.IsOn = homeTeam.Object.IsOn = awayTeam.Object.IsOn = true;
        homeTeam.PlayIn();
        awayTeam.PlayIn();
        // Scorers stay hidden in a shoot-out, and show when there is no current match.
        homeScorerHolder.IsOn = awayScorerHolder.IsOn = MatchManager.Current is not { isPenaltyMode: true };
        IsActive = true;
    }

    public override void Disappear()
    {
        if (!IsActive) return;
        homeTeam.OutDone.Remove(OutDone);
        // Removed first, so that it is registered just once.
        homeTeam.OutDone.Add(OutDone);
        homeTeam.PlayOut();
        awayTeam.PlayOut();
        homeScorerHolder.IsOn = awayScorerHolder.IsOn = false;
        // Set before the kits have left, so IsShow can still be true while IsActive is false.
        IsActive = false;
    }

    void OutDone()
    {
        canvasGroup.Object.IsOn = false;
        homeTeam.OutDone.Remove(OutDone);
    }

    public static Material GetLogo(LogoEntry logo) => TeamLogoMaterial.Current.GetColoredMaterial(logo);
}
