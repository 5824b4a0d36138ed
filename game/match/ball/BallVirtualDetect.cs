/*
 * Moves its object onto the ball in physics steps and frames alike, and sorts the zones it lies in
 * by tag. While IsWatching allows, a zone starts a goal, an out or a throw-in, which change the
 * state of MatchManager and trigger an event, the last two after a delay. Goal and ThrowIn end the
 * watch at once through the state they set; Out leaves play on at first, so _outTold keeps repeats
 * away.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Follows the ball and tells when it is in a goal, over a goal line or over a side line.</summary>
[FrameOrder(frame: -10)]
public sealed class BallVirtualDetect : Component
{
    const float PlayStopsAfter = 0.5f, EventAfter = 2; // s

    public static BallVirtualDetect? Instance { get; private set; }

    float _outTold; // real time until which one out is dealt with

    protected override void Created() => Instance = this;

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    protected override void PhysicsStep() => FollowBall();
    protected override void EachFrame() => FollowBall();

    void FollowBall()
    {
        if (Ball.Current.IsPresent()) Place.Position = Ball.Current.Place.Position;
    }

    protected override void InZone(ZoneContact zone)
    {
        var match = MatchManager.Current;
        if (!IsWatching(match)) return;
        switch (zone.Other.Object.Tag)
        {
            case "GoalAction": Goal(match); break;
            case "OutAction": Out(match, Ball.GetCornerIndex(Place.Position)); break;
            case "ThrowInAction": ThrowIn(match); break;
        }
    }

    static bool IsWatching(MatchManager match) =>
        match.WaitEndHalf != 1 && !match.isWaitingFoul && match.ActionPlayer != eMatchFoul.Goal && (match.MatchFlags & MatchStatus.Playing) != 0 &&
        (match.MatchFlags & (MatchStatus.Special | MatchStatus.WaitingForKickOff)) == 0;

    void Goal(MatchManager match)
    {
        match.ActionPlayer = eMatchFoul.Goal;
        match.MatchFoul = eMatchFoul.None;
        EventManager.Trigger(new GoalEvent(Place.Position.X <= match.fieldEndX / 2f));
        Later.Call(0.8f, () => Neighbours.Cameras?.Shake(0.5f, 0.3f), this);
    }

    /// <summary>Play goes on for a moment; a goal or another whistle in it comes first.</summary>
    void Out(MatchManager match, int part)
    {
        if (part < 0 || Clock.RealTime < _outTold) return;
        _outTold = Clock.RealTime + EventAfter;
        match.WaitForMoment(PlayStopsAfter, () =>
        {
            if (match.ActionPlayer == eMatchFoul.Goal || (match.MatchFlags & MatchStatus.Playing) == 0) return;

            match.MatchFlags = MatchStatus.NotPlaying;
            var attacking = part < 2 ? match.GameTeam2 : match.GameTeam1;
            // Parts 0 and 1 lie at the end GameTeam2 attacks. With part 1, a last touch by
            // GameTeam2 gives a goal kick and one by GameTeam1 a corner; with no last toucher it
            // is a corner too.
            match.MatchFoul = Ball.Current.LastTouchedPlayer?.GameTeam == attacking ? eMatchFoul.GoalKick : eMatchFoul.Conner;
            match.teamAttack = attacking;
            match.WaitForMoment(EventAfter - PlayStopsAfter, () =>
            {
                if (match.ActionPlayer == eMatchFoul.Goal) return;
                Neighbours.Sounds?.Play("AudienceMissGoal", 0.2f);
                EventManager.Trigger(new OutEvent(part));
            });
        });
    }

    void ThrowIn(MatchManager match)
    {
        match.MatchFlags = MatchStatus.NotPlaying;
        match.MatchFoul = eMatchFoul.Throwin;
        var position = Place.Position;
        // Taken now, because the ball may roll on during the wait, and moved 0.1 towards the
        // middle: with fieldEndY at 60, Z 60.2 becomes 60.1 and -0.2 becomes -0.1.
        position.Z += position.Z > match.fieldEndY / 2f ? -0.1f : 0.1f;
        match.WaitForMoment(EventAfter, () => EventManager.Trigger(new ThrowInEvent(position)));
    }
}
