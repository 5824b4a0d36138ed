using Turf;

namespace Touchline;

// From the scene's start to its end, and the match's own delays.
public sealed partial class MatchManager
{
    int _matchNumber; // changes with every match, so that count-downs of an earlier one end

    /// <summary>Physics steps are this manager's from the first to the last frame.</summary>
    protected override void Started()
    {
        Neighbours.GameplayServer?.SendServerReady();
        Physics.StepsItself = false;
        Neighbours.InputMobile?.ResetPlaying();
        Neighbours.Sounds?.PlayBackground("StadiumCrow");
        if (Neighbours.Recorder is not { } recorder) return;
        recorder.ShowControls(false);
        if (!IsGameplayServer) recorder.StartRelayEvent += StartRelayEvent;
    }

    protected override void Enabled()
    {
        base.Enabled();
        EventManager.Subscribe<KickOffEvent>(KickOff);
        EventManager.Subscribe<ThrowInEvent>(OnThrowIn);
        EventManager.Subscribe<OutEvent>(OnCorner);
        EventManager.Subscribe<FreeKickEvent>(OnFreeKick);
    }

    protected override void Disabled()
    {
        EventManager.UnSubscribe<KickOffEvent>(KickOff);
        EventManager.UnSubscribe<ThrowInEvent>(OnThrowIn);
        EventManager.UnSubscribe<OutEvent>(OnCorner);
        EventManager.UnSubscribe<FreeKickEvent>(OnFreeKick);
    }

    protected override void Destroyed()
    {
        Physics.StepsItself = true;
        if (Neighbours.Recorder is { } recorder)
        {
            recorder.UpdateLogicReplayEvent -= UpdateLogicReplay;
            recorder.StartRelayEvent -= StartRelayEvent;
        }
        EndRecords();
        AllPlayers = BothTeams.Nobody;
    }

    void EndRecords()
    {
        matchSceneManager?.Dispose();
        matchSceneManager = null;
        Statistics?.Dispose();
        Statistics = null;
    }

    /// <summary>The match's standard delay, in real time. With 0 seconds it calls back at once; clearing the match drops it.</summary>
    public void WaitForMoment(float seconds, Action onCompleted)
    {
        if (!IsActive) return;
        float left = seconds - Clock.RealFrameTime; // the running frame counts
        if (left <= 0) onCompleted();
        else After(left, onCompleted);
    }

    /// <summary>A delayed call in real time that ends with the match, but not with a disabled manager.</summary>
    void After(float seconds, Action action)
    {
        int match = _matchNumber;
        Later.Call(seconds, () => { if (match == _matchNumber) action(); }, this);
    }

    static bool IsGameplayServer => DataManager.Instance is { isServerGamePlay: true };

    /// <summary>What is on screen follows a server; this process plays nothing itself.</summary>
    static bool FollowsNetwork => DataManager.Instance is { AutoPlay: true, isServer: false };

    static eCupType CupType => DataManager.Instance?.CurrentMatch?.CupType ?? eCupType.Friendly;

    /// <summary>Match kinds in which an administrator gets the replay controls.</summary>
    static bool HasReplayControls => CupType is eCupType.League or eCupType.Friendly or eCupType.Endless;

    /// <summary>Play goes on at the match's own speed.</summary>
    internal void RestoreTimeScale() => SetTimeScale(timescale);

    void SetTimeScale(float scale)
    {
        Clock.Scale = scale;
        if (Neighbours.GameplayServer != null && Neighbours.BallShow is { } copy) copy.NetworkTimeScale = scale;
    }
}
