/*
 * Drives the home side through the game's input instead of calling the players directly. Play
 * waits until time is frozen with someone on the ball, picks an order and a target, and feeds keys
 * or pointer through Give. Watch then follows the outcome beside it, while Play is already waiting
 * for the next choice. The counts are static, so they run on over all matches of the process until
 * Tell prints them.
 */
using System.Collections;
using System.Numerics;

namespace Touchline.Soak;

/// <summary>Plays the home side through keys and pointer, as a person does: answers every frozen choice, and counts what comes of his orders.</summary>
sealed class ScriptedUser : Component
{
    public enum Order { PassKey, CrossKey, ShootKey, Swipe, BentSwipe, SwipeShot, HeldPress, DoubleTap }

    /// <summary>
    /// Measured in real time, since the game's clock stands still at a choice.
    /// </summary>
    const float Thinks = 0.8f, Patience = 1.5f, LongestFlight = 5; // s
    const float ShootsWithin = 26, SwipeOff = 15; // m; degrees

    sealed class Tally
    {
        /// <summary>
        /// Lost counts only orders that weren't done, Kept only those that were.
        /// </summary>
        public int Given, Done, Lost, Kept;
    }

    /// <summary>
    /// Indexed by the order's number, so Order must count up from zero without gaps.
    /// </summary>
    static readonly Tally[] Tallies = [.. Enum.GetValues<Order>().Select(_ => new Tally())];

    /// <summary>
    /// Looked up at each use, because every match brings a new manager and a new ball.
    /// </summary>
    static MatchManager Match => MatchManager.Current;
    static Ball Ball => Match.ball;
    static Vector3 Goal => Match.goalNet2.Position;

    protected override void Started() => Run(Play());

    IEnumerator Play()
    {
        while (true)
        {
            yield return Wait.Until(() => Clock.Scale == 0 && Ball.HolderPlayer != null);
            yield return Wait.Real(Thinks);
            // The holder may have changed or lost the ball while the user was thinking.
            if (Ball.HolderPlayer is not { } man) continue;
            var order = Choose(man);
            var target = order is Order.ShootKey or Order.SwipeShot ? Goal : order == Order.DoubleTap ? Ahead(man) : FreeMate(man).Position;
            yield return Run(Give(order, target));
            // Run without yield, so it goes on side by side with this loop. A cross key that left
            // nobodyFree on isn't counted as given.
            if (order != Order.CrossKey || !InputMobile.Instance!.nobodyFree.IsOn) Run(Watch(order, man, target));
            yield return Wait.Real(0.2f);
        }
    }

    static Order Choose(PlayerBase man)
    {
        // Nearness to the goal comes first, then the zone beyond X 85; only elsewhere is the order
        // left to chance.
        if (Vector3.Distance(man.Position, Goal) < ShootsWithin) return Chance.Pick([Order.ShootKey, Order.SwipeShot]);
        if (man.Position.X > 85 && !InputMobile.Instance!.nobodyFree.IsOn) return Order.CrossKey;
        return Chance.Pick([Order.PassKey, Order.Swipe, Order.BentSwipe, Order.HeldPress, Order.DoubleTap]);
    }

    static Vector3 Ahead(PlayerBase man) => man.Position + Geometry.Direction(Goal - man.Position) * 8;

    /// <summary>Of those whom he sees: far from opponents, and rather forward.</summary>
    static PlayerBase FreeMate(PlayerBase man) => man.GameTeam.GamePlayers.Where(mate => mate != man).MaxBy(mate =>
        (IsOpenGrass(mate.Position) && Vector3.Distance(mate.Position, man.Position) > 6 ? 100 : 0) + 0.2f * (mate.Position.X - man.Position.X)
        + Match.GameTeam2.GamePlayers.Min(opponent => Vector3.Distance(opponent.Position, Vector3.Lerp(man.Position, mate.Position, 0.7f))))!;

    /// <summary>
    /// Clamping leaves a point on the screen unchanged, so equality means it is inside. Where the
    /// interface lies on top, a tap wouldn't reach the pitch.
    /// </summary>
    static bool IsOpenGrass(Vector3 place) =>
        OnScreen(place) is var at && at == Vector2.Clamp(at, default, Screen.Size) && Ui.At(at).Count == 0;

    static Vector2 OnScreen(Vector3 place) => Camera.Main!.ToScreen(place).AsVector2();

    static IEnumerator Give(Order order, Vector3 target) => order switch
    {
        Order.PassKey => Press(Key.S),
        Order.CrossKey => Press(Key.A),
        Order.ShootKey => Press(Key.D),
        Order.HeldPress => Tap(target, times: 1, seconds: 0.35f),
        Order.DoubleTap => Tap(target, times: 2, seconds: 0.06f),
        _ => Swipe(target, bend: order == Order.BentSwipe ? 0.2f : 0)
    };

    static IEnumerator Press(Key key)
    {
        InputFeed.Key(key, true);
        yield return Wait.Real(0.08f);
        InputFeed.Key(key, false);
    }

    static IEnumerator Tap(Vector3 place, int times, float seconds)
    {
        InputFeed.Pointer(OnScreen(place));
        // HeldPress is down once for 0.35 s; DoubleTap goes down twice, 0.12 s apart.
        for (int i = 0; i < times; i++)
        {
            InputFeed.Button(0, true);
            yield return Wait.Real(seconds);
            InputFeed.Button(0, false);
            yield return Wait.Real(0.06f);
        }
    }

    static IEnumerator Swipe(Vector3 target, float bend)
    {
        var from = Ball.Place.Position.Flat();
        // Sideways to the pass and in proportion to its length: a bend of 0.2 over 30 m bows out 6
        // m in the middle, and the sine brings both ends back to zero.
        var aside = Vector3.Cross(Vector3.UnitY, target - from) * bend;
        for (float share = 0; share < 1.01f; share += 1 / 16f)
        {
            // The pointer moves before the button goes down, so the swipe starts on the ball. The
            // place on screen is worked out anew each frame, as the camera may move.
            InputFeed.Pointer(OnScreen(Vector3.Lerp(from, target, share) + aside * MathF.Sin(share * MathF.PI)));
            InputFeed.Button(0, true);
            yield return null;
        }
        InputFeed.Button(0, false);
    }

    static IEnumerator Watch(Order order, PlayerBase man, Vector3 target)
    {
        var tally = Tallies[(int)order];
        var (from, given) = (Ball.Place.Position, Clock.RealTime);
        tally.Given++;
        // A double tap waits out the whole Patience, because losing hold of the ball says nothing
        // there.
        yield return Wait.Until(() => order != Order.DoubleTap && Ball.HolderPlayer != man || Clock.RealTime > given + Patience); // a runner knocks the ball ahead
        yield return null;
        bool isKicked = Ball.HolderPlayer == null && Ball.HitballPlayer == man && Ball.Velocity.Length() > 4;
        bool isDone = order switch
        {
            Order.DoubleTap => Ball.LastTouchedPlayer == man && Vector3.Distance(man.Position, target) < Vector3.Distance(from, target) - 2,
            Order.PassKey or Order.CrossKey or Order.ShootKey => isKicked,
            _ => isKicked && Geometry.Angle(Ball.Velocity.Flat(), (target - from).Flat()) < SwipeOff
        };
        if (!isDone)
        {
            // Orders that fail without an opponent's touch count as neither done nor lost.
            if (Ball.LastTouchedPlayer?.GameTeam != man.GameTeam) tally.Lost++;
            yield break;
        }
        tally.Done++;
        yield return Wait.Until(() => Ball.HolderPlayer != null || Clock.RealTime > given + LongestFlight);
        // A ball that nobody holds by the end of LongestFlight isn't kept.
        if (Ball.HolderPlayer?.GameTeam == man.GameTeam) tally.Kept++;
    }

    /// <summary>Over all matches of the run.</summary>
    public static void Tell()
    {
        foreach (var order in Enum.GetValues<Order>())
            if (Tallies[(int)order] is { Given: > 0 } tally)
                Console.WriteLine($"{order,-10} given {tally.Given,4}  done as meant {100 * tally.Done / tally.Given,3} %  stopped by an opponent {100 * tally.Lost / tally.Given,3} %"
                    + $"  side keeps the ball {100 * tally.Kept / Math.Max(1, tally.Done),3} %");
    }
}
