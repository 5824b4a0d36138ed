/*
 * Turns match events into label texts while the panel is enabled. An UpcomingMatchEvent blanks the
 * clock and writes the names, the first whistle puts zeros up, and goals and time events then
 * update score and clock. The counters and the last shown second live here, so subclasses only
 * need to supply the labels they have.
 */
using Turf;

namespace Touchline;

/// <summary>What every scoreboard shows: names, clock and score.</summary>
public abstract class ScoreboardPanel : EventPanel<UpcomingMatchEvent>
{
    public Label? homeTeamName, awayTeamName, timeCounter, homeScoreText, awayScoreText;

    int homeScore, awayScore;
    /// <summary>
    /// The second now on the clock, or -1 while the clock is blank.
    /// </summary>
    int _shownSeconds = -1;

    protected override void Enabled()
    {
        base.Enabled();
        EventManager.Subscribe<GameTimeEvent>(GameTimeUpdate);
        EventManager.Subscribe<GoalScoredEvent>(GoalScored);
        EventManager.Subscribe<FirstWhistleEvent>(FirstWhistle);
    }

    protected override void Disabled()
    {
        base.Disabled();
        EventManager.UnSubscribe<GameTimeEvent>(GameTimeUpdate);
        EventManager.UnSubscribe<GoalScoredEvent>(GoalScored);
        EventManager.UnSubscribe<FirstWhistleEvent>(FirstWhistle);
    }

    protected override void OnEventCalled(UpcomingMatchEvent? eventObject)
    {
        // Done before the null check, so a null event clears the clock too.
        Write(timeCounter, "");
        _shownSeconds = -1;
        if (eventObject == null) return;
        Write(homeTeamName, eventObject.details.homeTeam.TeamName.ToUpperInvariant());
        Write(awayTeamName, eventObject.details.awayTeam.TeamName.ToUpperInvariant());
        if (homeScoreText == null || awayScoreText == null) return;
        homeScore = awayScore = 0;
        homeScoreText.Text = awayScoreText.Text = "";
    }

    void FirstWhistle(FirstWhistleEvent whistle)
    {
        Write(homeScoreText, "0");
        Write(awayScoreText, "0");
        // Writes 00:00 only on a blank clock; a time that is already showing stays.
        if (_shownSeconds < 0) UpdateGameTime(0);
    }

    void GoalScored(GoalScoredEvent goal)
    {
        // Null unless this process runs the match as server; only then is the score copied to the
        // ball's network fields.
        var copy = Neighbours.GameplayServer != null && DataManager.Instance is { isServerGamePlay: true } ? Neighbours.BallShow : null;
        if (goal.Side)
        {
            // The count goes up even without a label, because the argument is evaluated before
            // Write checks for null.
            Write(awayScoreText, $"{++awayScore}");
            if (copy != null) copy.NetworkScoreAway = awayScore;
        }
        else
        {
            Write(homeScoreText, $"{++homeScore}");
            if (copy != null) copy.NetworkScoreHome = homeScore;
        }
    }

    void GameTimeUpdate(GameTimeEvent time) => UpdateGameTime(time.GameTime);

    /// <summary>In match minutes: 45.5 shows 45:30.</summary>
    public void UpdateGameTime(float time)
    {
        // Whole seconds, cut off: 45.5 gives 2730, shown as 45:30. The text is rebuilt only when
        // this number changes.
        int seconds = (int)(time * 60);
        if (timeCounter == null || seconds == _shownSeconds) return;
        _shownSeconds = seconds;
        timeCounter.Text = $"{seconds / 60:00}:{seconds % 60:00}";
    }

    /// <summary>Club names are the users' own words.</summary>
    static void Write(Label? label, string text)
    {
        if (label != null) label.Literal = text;
    }
}
