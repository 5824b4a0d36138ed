/*
 * Writes a running account of a match to the console. The constructor subscribes a listener for
 * each kind of event, and each turns its event into a line that Tell prints with the minute of
 * play. Changes of the ball's holder are found by comparison instead, so the owner has to call
 * Look again and again while the match runs. Dispose ends the subscriptions.
 */
using System.Numerics;

namespace Touchline.Soak;

/// <summary>Prints what happens on the pitch, a line for each event. Holders come first, since many things show only there.</summary>
sealed class EventTrace : IDisposable
{
    /// <summary>
    /// One action per subscription that undoes it, since the listeners differ in type and can't
    /// share a list themselves.
    /// </summary>
    readonly List<Action> _ends = [];
    readonly MatchManager _match;
    /// <summary>
    /// The holder at the last Look; null stands for a loose ball, so a ball that is loose from the
    /// start prints nothing.
    /// </summary>
    PlayerBase? _holder;

    public EventTrace(MatchManager match)
    {
        _match = match;
        On<PlayerPassEvent>(e => $"pass by {Man(e.Player)} at {e.Player.Position:0}");
        On<PlayerCrossEvent>(e => $"cross by {Man(e.Player)} at {e.Player.Position:0}");
        // Shows the keeper of the other team, the one who has to stop the shot.
        On<PlayerShootEvent>(e => $"SHOT by {Man(e.Player)} at {e.Player.Position:0} with {e.Power:0} m/s, ball {match.ball.Place.Position:0.0} moving {match.ball.Velocity:0.0}, {Keeper(e.Player.GameTeam == match.GameTeam1 ? match.GameTeam2 : match.GameTeam1)}");
        On<PlayerControlBallEvent>(e => $"control by {Man(e.Player)}");
        On<PlayerWinTheBallEvent>(e => $"won by {Man(e.Player)}");
        On<PlayerLossTheBallEvent>(e => $"lost by {Man(e.Player)}");
        On<PlayerSlideTackleEvent>(e => $"slide tackle by {Man(e.Player)}");
        On<KeeperSavesTheBallEvent>(e => $"SAVE by {Man(e.Player)}");
        On<KeeperHitTheBallButCouldNotControlEvent>(e => $"keeper touch by {Man(e.Player)}");
        On<BallHitTheWoodWorkEvent>(e => "woodwork");
        // HomeOrAway is true when side 2 has scored, so the keeper shown is the beaten one, of
        // side 1.
        On<GoalEvent>(e => $"GOAL for side {(e.HomeOrAway ? 2 : 1)}, ball {match.ball.Place.Position:0.0} moving {match.ball.Velocity:0.0}, {Keeper(e.HomeOrAway ? match.GameTeam1 : match.GameTeam2)}");
        On<ThrowInEvent>(e => $"throw-in at {e.Position:0}");
        On<OutEvent>(e => $"out {e.Part}");
        On<CornerEvent>(e => $"CORNER {e.Part}");
        On<FreeKickEvent>(e => $"FREE KICK for side {e.Team}{(e.IsPenalty ? ", penalty" : e.IsDirect ? ", direct" : "")} at {e.Position:0}");
        On<KickOffEvent>(e => "kick-off");
        On<FinalWhistleEvent>(e => $"whistle{(e.EndMatch ? ", the end" : "")}");
    }

    /// <summary>
    /// EventManager is static and would go on calling the listeners, which would keep this match
    /// alive and print events of the next one under its clock.
    /// </summary>
    public void Dispose() => _ends.ForEach(end => end());

    /// <summary>
    /// The delegate is kept in a local so that the very same one is handed to UnSubscribe.
    /// </summary>
    void On<T>(Func<T, string> tell) where T : IBaseEvent
    {
        Action<T> listener = e => Tell(tell(e));
        EventManager.Subscribe(listener);
        _ends.Add(() => EventManager.UnSubscribe(listener));
    }

    /// <summary>
    /// Compares with the last holder and prints only a change. One who gets and loses the ball
    /// between two calls goes unnoticed.
    /// </summary>
    public void Look()
    {
        var holder = _match.ball.HolderPlayer;
        if (holder == _holder) return;
        _holder = holder;
        Tell(holder == null ? $"  loose, {_match.ball.Velocity:0.0}" : $"  held by {Man(holder)} at {holder.Position:0}");
    }

    void Tell(string what) => Console.WriteLine($"{_match.minutes,6:0.00}' {what}");

    /// <summary>
    /// Describes the keeper in enough detail to explain a goal: where he stands, whether he dives,
    /// thinks or can be touched, and what he is doing. Only a goalkeeper of type Roles.GK has these
    /// details.
    /// </summary>
    static string Keeper(GameTeam side) => side.Goalkeeper is Roles.GK keeper
        ? $"keeper {keeper.Position:0.0}{(keeper.Shield.IsOnJump ? " dives" : "")}{(keeper.LogicDisable ? " logic off" : "")}{(keeper.RunInNextLoop ? " waits" : "")}{(keeper.PlayerController.IsPhysicsEnabled ? "" : " untouchable")} {keeper.ActiveBehaviour?.GetType().Name} {keeper.PlayerController.Animator.animator.Current().Name}"
        : "no keeper";

    /// <summary>
    /// TeamId counts from 0 and the sides from 1, so TeamId 0 prints as 1/. A man without an active
    /// behaviour gets a dash.
    /// </summary>
    static string Man(PlayerBase player) => $"{player.GameTeam.TeamId + 1}/{player.MatchPlayer.Position} {player.MatchPlayer.Player.Name} ({player.ActiveBehaviour?.GetType().Name ?? "-"})";
}
