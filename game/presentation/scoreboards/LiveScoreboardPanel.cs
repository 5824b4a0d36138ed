/*
 * Shows the bar with both teams and keeps the marks of a shoot-out. Events show or hide the bar
 * and set badges and kit colours, while kicks arrive by direct calls. SetPenalty counts kicks,
 * records them and lights their marks; AddPenaltyView only lights a mark, for a shoot-out whose
 * state is kept elsewhere. The two reset methods differ in the same way.
 */
using Turf;

namespace Touchline;

/// <summary>The bar at the top: names, kits, score and clock, and in a shoot-out a mark for each kick.</summary>
public sealed class LiveScoreboardPanel : ScoreboardPanel
{
    const int KicksInSeries = 5;

    public static LiveScoreboardPanel? Instance { get; private set; }

    public Picture homeTeamColors = null!, awayTeamColors = null!;
    public SceneObject[] homePenalty = [], awayPenalty = [], homeFalsePenalty = [], awayFalsePenalty = []; // scored and missed, by kick
    public SceneObject UIPenalty = null!;
    public SceneObject? AwayResult; // the other leg's score
    public Label? HomeScoreTx, AwayScoreTx;
    public TextureView homeTeamLogo = null!, awayTeamLogo = null!;

    /// <summary>
    /// Zero is a kick not yet taken.
    /// </summary>
    public readonly int[] homeShootPenalty = new int[KicksInSeries], awayShootPenalty = new int[KicksInSeries]; // 1 scored, -1 missed
    int countHome, countAway;

    protected override void Created() => Instance = this;

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    protected override void Enabled()
    {
        base.Enabled();
        EventManager.Subscribe<ShowScoreboardEvent>(ShowScoreboard);
        EventManager.Subscribe<MatchKitsEvent>(MatchKitsUpdate);
        // The marks stay out of sight until the first kick.
        UIPenalty.IsOn = false;
        ResetPenaltyUI();
    }

    protected override void Disabled()
    {
        base.Disabled();
        EventManager.UnSubscribe<ShowScoreboardEvent>(ShowScoreboard);
        EventManager.UnSubscribe<MatchKitsEvent>(MatchKitsUpdate);
    }

    protected override void OnEventCalled(UpcomingMatchEvent? eventObject)
    {
        base.OnEventCalled(eventObject);
        if (eventObject is not { details: var match }) return;
        TeamBadge.Show(homeTeamLogo, match.homeTeam);
        TeamBadge.Show(awayTeamLogo, match.awayTeam);
    }

    /// <summary>
    /// An event shows the bar, null hides it.
    /// </summary>
    void ShowScoreboard(ShowScoreboardEvent? show)
    {
        if (show != null) Appear();
        else Disappear();
    }

    async void MatchKitsUpdate(MatchKitsEvent kits)
    {
        Log.Debug("Matchkitsupdate");
        var materials = TeamLogoMaterial.Current;
        // Uses the kits worn in this match. The away colours are asked for only once the home
        // material is there, so the two sides can change at different moments.
        homeTeamColors.Material = await materials.GetScoreboardMaterial(kits.HomeTeamKit.Color1, kits.HomeTeamKit.Color2);
        awayTeamColors.Material = await materials.GetScoreboardMaterial(kits.AwayTeamKit.Color1, kits.AwayTeamKit.Color2);
    }

    /// <summary>Notes a kick. Team: 1 home, else away, whose kicks follow the home side's.</summary>
    public void SetPenalty(int team, bool goal)
    {
        UIPenalty.IsOn = true;
        Log.Debug($"SetPenalty {team}");
        // Drops an away kick that no home kick has gone before: at 2 to 2 the away side has to
        // wait.
        if (team != 1 && countAway >= countHome)
        {
            Log.Debug("SetPenalty false");
            return;
        }
        // After five kicks each, only a home kick gets past the check above, and it opens a new
        // series with empty marks.
        if (countAway == KicksInSeries) StartSeries();
        if (team == 1) Mark(homePenalty, homeFalsePenalty, homeShootPenalty, ref countHome, goal);
        else Mark(awayPenalty, awayFalsePenalty, awayShootPenalty, ref countAway, goal);
        // Sends both full series, not just this kick. Dropped kicks have returned before this.
        if (DataManager.Instance is { AutoPlay: true, isServer: true }) Neighbours.Stream?.SendPenalty(homeShootPenalty, awayShootPenalty);
    }

    void StartSeries()
    {
        // Puts both counts back to zero, so the kick that follows lands on the first mark.
        ResetPenaltyUI();
        Array.Clear(homeShootPenalty);
        Array.Clear(awayShootPenalty);
    }

    /// <summary>
    /// The count is the index of this kick and then moves on: with count 2, a goal lights
    /// scored[2], sets kicks[2] to 1 and leaves 3. It must be below five on entry, which holds
    /// while the sides take turns.
    /// </summary>
    static void Mark(SceneObject[] scored, SceneObject[] missed, int[] kicks, ref int count, bool goal)
    {
        (goal ? scored : missed)[count].IsOn = true;
        kicks[count++] = goal ? 1 : -1;
    }

    /// <summary>The away side's marks go as soon as a shoot-out begins anew.</summary>
    protected override void LateInFrame()
    {
        if (countAway == 0 || countHome != 0 || MatchManager.Current is not { isPenaltyMode: true }) return;
        Hide(awayPenalty);
        Hide(awayFalsePenalty);
        countAway = 0;
    }

    /// <summary>One mark as a received shoot-out has it.</summary>
    public void AddPenaltyView(int idx, int team, bool goal)
    {
        // Leaves counts and recorded kicks alone, and switches no other mark off.
        UIPenalty.IsOn = true;
        (team == 1 ? goal ? homePenalty : homeFalsePenalty : goal ? awayPenalty : awayFalsePenalty)[idx].IsOn = true;
    }

    /// <summary>
    /// Starts counting again but keeps the recorded kicks; StartSeries clears those as well.
    /// </summary>
    public void ResetPenaltyUI()
    {
        countHome = countAway = 0;
        ResetPenaltyView();
    }

    /// <summary>
    /// Hides the marks only, so the next SetPenalty still goes on from the old count.
    /// </summary>
    public void ResetPenaltyView()
    {
        Hide(homePenalty);
        Hide(awayPenalty);
        Hide(homeFalsePenalty);
        Hide(awayFalsePenalty);
    }

    static void Hide(SceneObject[] marks)
    {
        foreach (var mark in marks) mark.IsOn = false;
    }
}
