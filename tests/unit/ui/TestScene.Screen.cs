using System.Numerics;

namespace Touchline.Tests;

public sealed partial class TestScene
{
    /// <summary>A canvas on a screen of 1920 x 1080 with these objects on it.</summary>
    public SceneObject LoadScreen(string objects) => Load($"<object name=\"Screen\"><Canvas/>{objects}</object>");

    /// <summary>Also below something that is off.</summary>
    public static T Find<T>(string name) where T : class => World.First<Canvas>()!.Object.Find(name)!.Get<T>()!;

    /// <summary>Moves the pointer, in pixels from the top left corner as screens are written.</summary>
    public void Point(float x, float y)
    {
        InputFeed.Pointer(new(x, 1080 - y));
        Step();
    }

    public void Press()
    {
        InputFeed.Button(0, true);
        Step();
    }

    public void Release()
    {
        InputFeed.Button(0, false);
        Step();
    }

    public void Click(float x, float y)
    {
        Point(x, y);
        Press();
        Release();
    }

    public void Type(string text)
    {
        InputFeed.Text(text);
        Step();
    }

    public void Tap(Key key)
    {
        InputFeed.Key(key, true);
        Step();
        InputFeed.Key(key, false);
        Step();
    }
}
