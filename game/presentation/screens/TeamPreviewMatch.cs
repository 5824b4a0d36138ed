/*
 * Runs the line-ups in timed steps. Both ShowTeams go through Open, which switches the panel on
 * with invisible cards, starts the title and listens for the pass button; ShowCards fills the
 * cards half a second later. When the title reports that it is in, ShowPlayer fades the cards in,
 * and with autoPlayOut it also calls PlayOut. Panel.IsOn tells the later steps whether Hide has
 * come first.
 */
using System.Collections;
using Turf;

namespace Touchline;

/// <summary>Both line-ups while the intro camera tours the stadium.</summary>
public sealed class TeamPreviewMatch : Component
{
    const float BeforeCards = 0.5f, ComesIn = 1, GoesOut = 0.5f, TitleLeaves = 1; // s

    public static TeamPreviewMatch? Instance { get; private set; }

    public TeamPreviewUser teamHome = null!, teamAway = null!;
    public SceneObject Panel = null!;
    public KitInOut styleManager = null!; // the title
    public bool autoPlayOut = true; // leaves as soon as it has come

    InputListener? _input; // while the intro runs, the pass button skips it

    /// <summary>Switched off with the line-ups.</summary>
    public SceneObject? CamIntro { get; set; }

    protected override void Started()
    {
        Instance = this;
        styleManager.InDone.Add(ShowPlayer);
    }

    protected override void Destroyed()
    {
        styleManager.InDone.Remove(ShowPlayer);
        _input?.Clear();
        if (Instance == this) Instance = null;
    }

    /// <summary>Of the running match.</summary>
    public void ShowTeams()
    {
        var match = MatchManager.Current;
        Open(match.GameTeam1.Team.Team, match.GameTeam2.Team.Team);
        match.WaitForMoment(BeforeCards, ShowCards);
    }

    public void ShowTeams(TeamEntry team1, TeamEntry team2)
    {
        Open(team1, team2);
        Later.Call(BeforeCards, ShowCards, this);
    }

    void Open(TeamEntry home, TeamEntry away)
    {
        Panel.IsOn = true;
        (teamHome.teamEntry, teamAway.teamEntry) = (home, away);
        // The cards are filled only after a delay, so until the fade they must not show what they
        // held before.
        SetAlpha(teamHome, 0);
        SetAlpha(teamAway, 0);
        styleManager.PlayIn();
        // A listener left from an earlier opening goes first, or one press would skip twice.
        _input?.Clear();
        _input = new("MatchEngine", 0);
        _input.RegisterAction("Pass", SkipByButton);
        Log.Debug($"ShowTeams {home.TeamName}");
    }

    void ShowCards()
    {
        if (!Panel.IsOn) return; // skipped
        // The empty list means that the card has no other objects to hide.
        teamHome.Show([]);
        teamAway.Show([]);
    }

    void ShowPlayer()
    {
        Fade(0, 1, ComesIn);
        if (autoPlayOut) PlayOut();
    }

    public void PlayOut()
    {
        if (!Panel.IsOn) return;
        Fade(1, 0, GoesOut);
        // The title starts to leave 1 s after the cards begin their fade of 0.5 s, so it goes
        // last.
        Later.Call(TitleLeaves, styleManager.PlayOut, this);
    }

    public void Hide()
    {
        // Also turns a ShowCards that is still waiting into a call without effect.
        Panel.IsOn = false;
        _input?.Clear();
        if (CamIntro.IsPresent()) CamIntro.IsOn = false;
        if (StadiumManager.Instance?.SkipIntroBtn is { } button && button.IsPresent()) button.IsOn = false;
    }

    /// <summary>
    /// Hides nothing itself; it asks the match to end the intro.
    /// </summary>
    public void Skip() => MatchManager.Current.StopIntroAndStartGame();

    bool SkipByButton(ActionEvent action)
    {
        if (action.IsPressed) Skip();
        return true;
    }

    void Fade(float from, float to, float duration)
    {
        Run(FadeCanvasGroup(GroupOf(teamHome), from, to, duration));
        Run(FadeCanvasGroup(GroupOf(teamAway), from, to, duration));
    }

    static UiGroup GroupOf(TeamPreviewUser card) => card.Field.Get<UiGroup>()!;

    static void SetAlpha(TeamPreviewUser card, float alpha) => GroupOf(card).Alpha = alpha;

    public static IEnumerator FadeCanvasGroup(UiGroup group, float from, float to, float duration)
    {
        group.Alpha = from;
        group.Interactive = group.CatchesPointer = false;
        for (float timer = 0; timer < duration; timer += Clock.FrameTime)
        {
            group.Alpha = Geometry.Blend(from, to, timer / duration);
            yield return null;
        }
        // The loop ends before timer / duration is written as 1, so the exact end value is set
        // here. A duration of 0 skips the loop and lands here at once.
        group.Alpha = to;
        // The group takes input again only if it ends up opaque; after a fade to 0 it stays closed
        // to the pointer.
        group.Interactive = group.CatchesPointer = to > 0.99f;
    }
}
