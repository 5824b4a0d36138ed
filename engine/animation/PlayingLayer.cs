/*
 * Runs one layer as a short stack of voices, oldest first, where the newest fades in over those
 * below. StartOver has to come first, since the other methods count on at least one voice. After
 * that, ChooseWay may push a state through Enter, and Advance moves the clocks and drops what is
 * covered. Travel, GaitShare and AddTo then walk from the newest voice down, each taking its share
 * of the weight still left. The parameters are shared with the caller, and a trigger that is used
 * up is set to 0 there.
 */
using System.Numerics;

namespace Turf;

/// <summary>One layer of one animator at work: the state that plays, those that still fade out below it, and what comes next.</summary>
sealed class PlayingLayer(Animator animator, StateLayer layer, float[] parameters)
{
    const int MostVoices = 4; // states that sound together while fades follow each other quickly

    struct Voice
    {
        public State State;
        public string? Way; // name of the transition that leads here
        public float Time; // in lengths of the state; grows past 1
        public float Faded, Fade; // s
    }

    /// <summary>
    /// Slots from _count on hold leftovers and must not be read.
    /// </summary>
    readonly Voice[] _voices = new Voice[MostVoices];
    /// <summary>
    /// Mixes stay here when their state is left, so a state entered again finds its legs as they
    /// were.
    /// </summary>
    readonly Dictionary<State, GaitMix> _gaits = [];
    readonly Dictionary<Clip, BoundValue[]> _values = [];
    int _count;
    (State State, float Seconds, float Time)? _asked;

    public StateLayer Layer => layer;

    /// <summary>
    /// Needs _count of at least 1. Enter and ForgetFaded move voices between slots, so don't hold
    /// this reference across them.
    /// </summary>
    ref Voice Newest => ref _voices[_count - 1];

    /// <summary>
    /// The voice just below the newest, or the only one there is: with three voices that is slot 1,
    /// and slot 0 goes unreported.
    /// </summary>
    public StateInfo Current => Info(_voices[Math.Max(0, _count - 2)]);
    public StateInfo? Next => _count > 1 ? Info(Newest) : null;
    public string? TransitionName => _count > 1 ? Newest.Way : null;

    static StateInfo Info(in Voice voice) =>
        new(voice.State.Hash, voice.State.Name, voice.State.Tag, voice.Time, voice.State.Seconds, voice.State.Loops);

    public void StartOver()
    {
        _asked = null;
        _count = 0;
        Enter(layer.Start, null, 0, 0);
        foreach (var mix in _gaits.Values) mix.StartOver();
    }

    /// <summary>
    /// A second request before the next ChooseWay replaces the first.
    /// </summary>
    public void Ask(State state, float seconds, float time) => _asked = (state, seconds, time);

    /// <summary>Answers requests, then triggers in the order in which they were fired, then the state's own ways.</summary>
    public void ChooseWay(List<int> fired)
    {
        if (_asked is { } asked)
        {
            _asked = null;
            Enter(asked.State, asked.State.Name + "Transition", asked.Seconds, asked.Time);
            return;
        }

        // A state that waits leaves triggers in the list and can still go its own ways. A trigger
        // without an open way is passed over, so a later one may win.
        if (!Newest.State.Waits)
            for (int i = 0; i < fired.Count; i++)
                if (layer.ByTrigger.TryGetValue(fired[i], out var ways) && FirstOpen(ways) is { } triggered)
                {
                    // A trigger for the state that already plays is used up without restarting it,
                    // unless its last event is past.
                    if (triggered.To != Newest.State || HasDoneItsWork) Take(triggered);
                    else Use(triggered); // already on it
                    return;
                }
        if (FirstOpen(Newest.State.Ways) is { } way) Take(way);

        void Take(Way way)
        {
            Use(way);
            Enter(way.To, way.Name, way.Seconds, animator.TakeHeadStart(way.To));
        }

        void Use(Way way)
        {
            // Only parameters found in the fired list are reset; switches and numbers among the
            // conditions keep their values.
            foreach (var condition in way.When)
                if (fired.Remove(condition.Parameter)) parameters[condition.Parameter] = 0;
        }
    }

    /// <summary>A kick that has met the ball may begin again, one on its way may not.</summary>
    bool HasDoneItsWork => Newest.State.LastEvent > 0 && Newest.Time > Newest.State.LastEvent;

    Way? FirstOpen(List<Way> ways)
    {
        // The order of the list decides when several are open. After counts in lengths of the
        // state: 0.9 opens at nine tenths and stays open, as Time runs on past 1.
        foreach (var way in ways)
            if ((way.After == 0 || Newest.Time >= way.After) && AllHold(way.When)) return way;
        return null;
    }

    /// <summary>
    /// An empty list holds. A value equal to the limit is neither over nor under it.
    /// </summary>
    bool AllHold(Condition[] conditions)
    {
        foreach (var condition in conditions)
        {
            float value = parameters[condition.Parameter];
            bool holds = condition.How switch
            {
                Compares.IsOn => value != 0,
                Compares.IsOff => value == 0,
                Compares.IsOver => value > condition.Than,
                _ => value < condition.Than
            };
            if (!holds) return false;
        }
        return true;
    }

    void Enter(State state, string? way, float fade, float time)
    {
        // Without a fade the new state cuts off all others. With a full stack the oldest voice
        // goes and the rest move down a slot, which leaves the last one free.
        if (fade <= 0) _count = 0;
        else if (_count == MostVoices)
        {
            Array.Copy(_voices, 1, _voices, 0, MostVoices - 1);
            _count--;
        }
        _voices[_count++] = new() { State = state, Way = way, Time = time, Fade = fade };
        if (state.Gaits != null) MixOf(state); // now, and not when somebody first looks
        if (state.Clip is { Values.Length: > 0 } clip)
            foreach (var value in ValuesOf(clip)) value.Begin();
    }

    /// <summary>The newest state's clip and the seconds between which its events are due. A state that is being left has lost its say.</summary>
    public (Clip? Clip, float From, float To) Due { get; private set; }

    public void Advance(float seconds)
    {
        // The newest voice comes last in the loop, so its span is the one that remains. For a
        // state of 2 s going from 0.5 to 0.55, that is 1.0 to 1.1 s.
        float from = 0, to = 0;
        for (int i = 0; i < _count; i++)
        {
            ref var voice = ref _voices[i];
            float before = voice.Time;
            // For gaits Time counts cycles of the legs, which depend on the pace; other states
            // advance by the clock and their speed.
            if (voice.State.Gaits != null) voice.Time += MixOf(voice.State).Advance(seconds, parameters, animator.Stride?.Seen);
            else voice.Time += seconds * voice.State.Speed / voice.State.Seconds;
            voice.Faded += seconds;
            (from, to) = (before * voice.State.Seconds, voice.Time * voice.State.Seconds);
        }
        Due = (Newest.State.Clip, from, to);
        ForgetFaded();
    }

    /// <summary>
    /// Goes by the parameters alone, not by the stride that Advance passes on.
    /// </summary>
    public void ShowGaitsAtOnce()
    {
        for (int i = 0; i < _count; i++)
            if (_voices[i].State.Gaits != null) MixOf(_voices[i].State).ShowAtOnce(parameters);
    }

    void ForgetFaded()
    {
        // Once the newest has its full share, nothing is left for those below, even if their own
        // fades never ended.
        if (_count < 2 || Newest.Faded < Newest.Fade) return;
        _voices[0] = Newest;
        _count = 1;
    }

    /// <summary>What the clips have moved the figure itself in the last step, by their weight.</summary>
    public (Vector3 Way, float Turn) Travel(float seconds)
    {
        var (way, turn) = (Vector3.Zero, 0f);
        float left = 1;
        // A voice that has faded in fully takes all that is left and ends the walk.
        for (int i = _count - 1; i >= 0 && left > 0; i--)
        {
            ref readonly var voice = ref _voices[i];
            float weight = left * ShareOf(voice);
            left -= weight;
            if (voice.State.Clip is not { Travels: true } clip) continue;
            // Looks back from the time that Advance has reached, so call it afterwards with the
            // same seconds. The lower bound keeps a clip that has just begun from reaching back
            // before its start.
            float now = voice.Time * clip.Seconds;
            var (moved, turned) = clip.TravelBetween(MathF.Max(0, now - seconds * voice.State.Speed), now);
            way += moved * weight;
            turn += turned * weight;
        }
        return (way, turn);
    }

    /// <summary>How much of the pose walks or runs.</summary>
    public float GaitShare
    {
        get
        {
            float left = 1, gaits = 0;
            for (int i = _count - 1; i >= 0; i--)
            {
                // The bottom voice takes whatever is left, so the weights add up to 1. If the
                // newest has a share of 0.3 over a single gait state, the result is 0.7.
                float weight = i == 0 ? left : left * ShareOf(_voices[i]);
                left -= weight;
                if (_voices[i].State.Gaits != null) gaits += weight;
            }
            return gaits;
        }
    }

    /// <summary>
    /// The comparison comes first so that a fade of 0 gives 1 and is never divided by.
    /// </summary>
    static float ShareOf(in Voice voice) => voice.Faded >= voice.Fade ? 1 : Joints.Smooth(voice.Faded / voice.Fade);

    public void AddTo(PoseBlend pose)
    {
        float left = 1;
        // Stops when what is left would be too little to see.
        for (int i = _count - 1; i >= 0 && left > 0.002f; i--)
        {
            ref readonly var voice = ref _voices[i];
            float weight = i == 0 ? left : left * ShareOf(voice);
            left -= weight;
            if (voice.State.Gaits != null) MixOf(voice.State).AddTo(pose, voice.Time, weight);
            else if (voice.State.Clip is { HasPoses: true } clip) clip.Poses.AddTo(pose, voice.Time, weight);
        }
    }

    /// <summary>Writes the values that the newest state's clip changes.</summary>
    public void ShowValues()
    {
        ref readonly var voice = ref Newest;
        if (voice.State.Clip is not { Values.Length: > 0 } clip) return;
        // A looping clip uses the fraction of its time: 2.25 lengths of a 2 s clip give 0.5 s.
        // Others run on past their end.
        float time = clip.Loops ? (voice.Time - MathF.Floor(voice.Time)) * clip.Seconds : voice.Time * clip.Seconds, weight = ShareOf(voice);
        foreach (var value in ValuesOf(clip)) value.Show(time, weight);
    }

    GaitMix MixOf(State state)
    {
        if (_gaits.TryGetValue(state, out var mix)) return mix;
        _gaits[state] = mix = new(state.Gaits!, animator.OwnTime);
        // A new mix takes its first gait whole, even in a step of 0 seconds, so it has legs to
        // show before the next Advance.
        mix.Advance(0, parameters, animator.Stride?.Seen);
        return mix;
    }

    /// <summary>
    /// Binds once for each clip and keeps the result. A track that finds no target is logged and
    /// left out, and isn't looked for again.
    /// </summary>
    BoundValue[] ValuesOf(Clip clip)
    {
        if (_values.TryGetValue(clip, out var bound)) return bound;
        var found = new List<BoundValue>();
        foreach (var track in clip.Values)
            if (BoundValue.Bind(animator.Object, track) is { } value) found.Add(value);
            else Log.Error($"{animator}: clip \"{clip.Name}\" finds no \"{track.Value}\" on \"{track.Object}\"");
        return _values[clip] = [.. found];
    }
}
