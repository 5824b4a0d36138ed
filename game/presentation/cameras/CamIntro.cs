using Turf;

namespace Touchline;

/// <summary>The camera before the match. Its moves tell when the line-ups leave and the teams walk out.</summary>
public sealed class CamIntro : Component
{
    public static CamIntro? Instance { get; private set; }

    public Animator Anim = null!;

    protected override void Created() => Instance = this;

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    /// <summary>The shot after the walk-out; the match counts it.</summary>
    public void NextCam() => Anim.Play(Animator.Hash("State" + 2));

    public void HidePreview() => TeamPreviewMatch.Instance?.PlayOut();
    public void KhoiDong() => MatchManager.Current.KhoiDongPlayers();
    public void PlayersMove() => MatchManager.Current.IntroStartMove();

    public void EndCam()
    {
        Clock.Scale = MatchManager.Current.timescale;
        MatchManager.Current.StopIntroAndStartGame();
    }
}
