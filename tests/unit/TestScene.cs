using Turf;

namespace Touchline.Tests;

/// <summary>A fresh world whose time passes only with <see cref="Step"/>. Tests add the objects they need.</summary>
public sealed partial class TestScene
{
    static readonly List<string> ErrorLines = [];

    static TestScene() => Log.Written += (level, line) =>
    {
        if (level == Turf.LogLevel.Error) lock (ErrorLines) ErrorLines.Add(line);
    };

    public TestScene()
    {
        Loop.Reset();
        ErrorLines.Clear();
    }

    /// <summary>Error lines since the scene was made.</summary>
    public IReadOnlyList<string> Errors => ErrorLines;

    /// <summary>Runs frames of 0.02 s, each with one physics step at normal speed.</summary>
    public void Step(float seconds = 0.02f)
    {
        for (int frames = (int)MathF.Round(seconds / 0.02f); frames > 0; frames--) Loop.RunFrame(0.02f);
    }

    /// <summary>Steps until something holds. Frames pass about 20 times faster than life, so that sockets can keep up.</summary>
    public void Until(Func<bool> holds)
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        while (!holds())
        {
            Assert.True(watch.Elapsed.TotalSeconds < 30, "the awaited work doesn't end");
            Step();
            Thread.Sleep(1);
        }
    }

    /// <summary>Steps until the work is done, and fails with its failure.</summary>
    public void Await(Task work)
    {
        Until(() => work.IsCompleted);
        work.GetAwaiter().GetResult();
    }

    public T Await<T>(Task<T> work)
    {
        Await((Task)work);
        return work.Result;
    }

    public T Add<T>(string name = "") where T : Component, new() => new SceneObject(name).Add<T>();

    /// <summary>Brings objects into the scene as a file would.</summary>
    public SceneObject Load(string xml)
    {
        var roots = SceneReader.Read("test.xml", ContentReader.Parse(xml));
        foreach (var root in roots) root.CallWired();
        SceneObject.Enter(World.Active, roots);
        return roots[0];
    }
}
