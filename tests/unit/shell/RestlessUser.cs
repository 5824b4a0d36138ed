/*
 * Plays a match with random input that a seed makes repeatable. Each call of Act draws one action
 * and carries it out, feeding keys and pointer through InputFeed and stepping the scene between
 * press and release so that the game sees both. Fouls go straight to the current match instead,
 * and are counted for the caller.
 */
using System.Numerics;

namespace Touchline.Tests;

/// <summary>Presses, taps and swipes without any sense, in a match with far more free kicks than usual.</summary>
sealed class RestlessUser(TestScene scene, int seed)
{
    static readonly Key[] Keys = [Key.S, Key.A, Key.D, Key.Q, Key.W, Key.Z, Key.X, Key.Up, Key.Down, Key.Left, Key.Right, Key.Enter, Key.Space];

    readonly Random _random = new(seed);

    public int Fouls { get; private set; }

    public void Act()
    {
        // The bounds add up: Escape has 1 chance in 100, a foul 3, another key 21, a button 30, a
        // free swipe 10, a swipe from the ball 15, and waiting the remaining 20.
        switch (_random.Next(100))
        {
            case < 1: Press(Key.Escape); break;
            case < 4: Foul(); break;
            case < 25: Press(Keys[_random.Next(Keys.Length)]); break;
            case < 55: PressButton(); break;
            case < 65: Drag(Anywhere(), default, frames: _random.Next(2, 18)); break;
            case < 80: Drag(AtBall() ?? Anywhere(), Anywhere() - Screen.Size / 2, frames: 10); break;
            default: scene.Step(_random.NextSingle() * 2); break;
        }
    }

    void Foul()
    {
        if (MatchManager.Current is not { MatchFlags: MatchStatus.Playing, WaitEndHalf: 0 } match || !match.IsPresent()) return;
        // Next leaves out its upper bound, so the second argument is 1 or 2, and one foul in three
        // is a penalty.
        match.SetFoul(new(_random.Next(20, 97), 0, _random.Next(10, 66)), _random.Next(1, 3), isPenalty: _random.Next(3) == 0);
        Fouls++;
    }

    void Press(Key key)
    {
        InputFeed.Key(key, true);
        scene.Step(0.06f);
        InputFeed.Key(key, false);
        scene.Step();
    }

    void PressButton()
    {
        var buttons = World.All<Button>();
        if (buttons.Count > 0) Drag(buttons[_random.Next(buttons.Count)].Rect.ToScreen(default), default, frames: 2);
    }

    Vector2 Anywhere() => Screen.Size * new Vector2(_random.NextSingle(), _random.NextSingle());

    static Vector2? AtBall() => Ball.Current.IsPresent() ? Camera.Main?.ToScreen(Ball.Current.Place.Position).AsVector2() : null;

    void Drag(Vector2 from, Vector2 way, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            // The way is divided by all frames but i stops one short, so ten frames cover nine
            // tenths of it.
            InputFeed.Pointer(from + way * i / frames);
            InputFeed.Button(0, true);
            scene.Step();
        }
        InputFeed.Button(0, false);
        scene.Step();
    }
}
