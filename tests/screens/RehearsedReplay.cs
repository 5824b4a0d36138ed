/*
 * Stands in for the match recorder and plays a made-up replay in which the ball glides along a
 * fixed line. While the component exists it is registered as Neighbours.Recorder, where the game
 * finds it. Both play methods lead to PlayLastGoal, which announces the start, moves the ball with
 * a tween and announces the end. The other members of the interface return fixed values or do
 * nothing.
 */
using System.Numerics;

namespace Touchline.Screens;

/// <summary>Takes the recorder's place, so that what surrounds a replay can be seen: wipe, view, boards and the way back. Only the ball is shown again.</summary>
sealed class RehearsedReplay : Component, IMatchRecorder
{
    const float Seconds = 4;

    static readonly Vector3 From = new(92, 0.11f, 30), To = new(118, 0.6f, 38);

    public event Action<bool>? StartRelayEvent;
    public event Action? UpdateLogicReplayEvent;

    public bool IsPlaying { get; private set; }
    public bool IsHighlightLoop => false;
    public bool HasGoals => false;
    public (bool Home, bool Away) StoredKits => default;

    protected override void Created() => Neighbours.Recorder = this;
    protected override void Destroyed() => Neighbours.Recorder = null;

    /// <summary>
    /// The wished length is ignored; the caller learns the real one from the result.
    /// </summary>
    public float PlayLastNSeconds(float seconds, Action ended) => PlayLastGoal(ended);

    /// <summary>
    /// Returns at once, while the tween runs on over the coming frames and calls ended last, when
    /// the replay state is already taken back.
    /// </summary>
    public float PlayLastGoal(Action ended)
    {
        var ball = StadiumManager.Instance!.BallReplay;
        Show(true);
        CameraSystem.Instance!.SetTarget(ball);
        Tween.Value(0, 1, Seconds, share =>
        {
            ball.Place.Position = Vector3.Lerp(From, To, share);
            UpdateLogicReplayEvent?.Invoke();
        }).Then(() =>
        {
            Show(false);
            ended();
        });
        return Seconds;

        void Show(bool isReplay)
        {
            // Set before the event, so that listeners who ask IsPlaying get the new state.
            IsPlaying = isReplay;
            ball.Get<BallCopy>()!.IsEnabled = !isReplay;
            StartRelayEvent?.Invoke(isReplay);
        }
    }

    public bool LoopFirstGoal() => false;
    public int IdOf(PlayerBase player) => 0;
    public void StartRecord() { }
    public void PauseRecord() { }
    public void ResumeRecord() { }
    public void StopRecord() { }
    public void ShowControls(bool show) { }
    public void RecordTrigger(int playerId, int trigger) { }
    public void RecordBool(int playerId, string name, bool value) { }
    public void AddEvent(string name, string value, float timestamp, bool latest, float expire) { }
    public void AddGoalEvent(int playerId, string guid, string name, int team, int homeScore, int awayScore) { }
    public void PlayStoredMatch() { }
    public void SaveRecord(MatchManager.MatchDetails match, int homeScore, int awayScore, eCupType cupType) { }
}
