/*
 * Runs enumerator routines on a component and keeps an exception they throw, so that the waiting
 * code can inspect it. StartSafeCoroutine wraps the routine in Steps, runs that on the component
 * and returns the holder; the caller waits on WaitCoroutine and only then reads Exception or
 * Value. WaitAndCatchException passes the exception to a callback on a shared runner object, while
 * WaitOrException throws it in the waiting routine.
 */
using System.Collections;
using Turf;

namespace Touchline;

/// <summary>A running routine whose failure is kept instead of lost.</summary>
public sealed class SafeCoroutine<T>
{
    T? _value;

    public Routine WaitCoroutine { get; internal set; } = null!; // once it runs
    public Exception? Exception { get; private set; }

    /// <summary>The first T that the routine yields ends it and is kept here.</summary>
    public T? Value => Exception == null ? _value : throw Exception;

    internal IEnumerator Steps(IEnumerator routine)
    {
        while (true)
        {
            // Only MoveNext stands inside the try, because C# allows no yield return in a try
            // block that has a catch.
            try
            {
                if (!routine.MoveNext()) yield break;
            }
            catch (Exception e)
            {
                Exception = e;
                yield break;
            }
            // The type must match exactly: with T as string, a yielded "ok" ends the routine,
            // while null or a wait instruction is passed on below.
            if (routine.Current is T value && value.GetType() == typeof(T))
            {
                _value = value;
                yield break;
            }
            yield return routine.Current;
        }
    }
}

/// <summary>Routines that nobody's component needs to live for.</summary>
public sealed class SafeCoroutine : Component
{
    public delegate void InvokeCallbackHandler(Exception? exception);

    static SafeCoroutine? _runner, _permanentRunner;

    /// <summary>Goes with the scene.</summary>
    public static SafeCoroutine Runner => _runner.IsPresent() ? _runner : _runner = new SceneObject("--COROUTINE_RUNNER").Add<SafeCoroutine>();

    public static SafeCoroutine PermanentRunner
    {
        get
        {
            if (_permanentRunner.IsPresent()) return _permanentRunner;
            _permanentRunner = new SceneObject("--PERMANENT_COROUTINE_RUNNER").Add<SafeCoroutine>();
            _permanentRunner.Object.SurvivesSceneLoads = true;
            return _permanentRunner;
        }
    }

    public static void WaitAndCatchException(IEnumerator routine, InvokeCallbackHandler callback, bool usePermanentRunner = false)
    {
        var runner = usePermanentRunner ? PermanentRunner : Runner;
        runner.Run(Steps());

        IEnumerator Steps()
        {
            // The inner routine catches and the outer one waits, so the callback runs on success
            // too and then gets null.
            var safe = runner.StartSafeCoroutine(routine);
            yield return safe.WaitCoroutine;
            callback(safe.Exception);
        }
    }
}

/// <summary>Starts safe routines on any component.</summary>
public static class MonoBehaviorExtensions
{
    public static SafeCoroutine<T> StartSafeCoroutine<T>(this Component component, IEnumerator routine)
    {
        var safe = new SafeCoroutine<T>();
        safe.WaitCoroutine = component.Run(safe.Steps(routine));
        return safe;
    }

    /// <summary>
    /// T is string here, so a routine started this way ends at the first string it yields.
    /// </summary>
    public static SafeCoroutine<string> StartSafeCoroutine(this Component component, IEnumerator routine) => component.StartSafeCoroutine<string>(routine);

    /// <summary>Raises the routine's failure in the one that waits.</summary>
    public static IEnumerator WaitOrException(this Component component, IEnumerator routine)
    {
        var safe = component.StartSafeCoroutine(routine);
        yield return safe.WaitCoroutine;
        if (safe.Exception != null) throw safe.Exception;
    }
}
