/*
 * Hands work from other threads and from awaits over to one main thread. Claim makes the calling
 * thread the main one and installs a context whose Post goes through Queue. Work waits in
 * Arriving, under a lock, until RunQueue moves it to Due once a frame and runs it. Due has no
 * lock, so only the main thread may touch it.
 */
using System.Net.Sockets;

namespace Turf;

/// <summary>The queue through which awaited work and other threads reach the main thread.</summary>
static class MainThread
{
    static readonly Lock Guard = new();
    static readonly Queue<Action> Arriving = new(), Due = new();
    static readonly Context Awaits = new();
    static int _thread = -1;
    static bool _running;

    public static bool IsCurrent => Environment.CurrentManagedThreadId == _thread;

    static MainThread()
    {
        TaskScheduler.UnobservedTaskException += (_, e) =>
        {
            e.SetObserved();
            // One real failure among several goodbyes is enough to be logged.
            if (!e.Exception.Flatten().InnerExceptions.All(IsGoodbye)) Log.Error("A task that nobody awaits failed", e.Exception);
        };
    }

    /// <summary>What was called off on purpose, such as the listening of a server that has stopped.</summary>
    static bool IsGoodbye(Exception e) =>
        e is OperationCanceledException or ObjectDisposedException or SocketException { SocketErrorCode: SocketError.OperationAborted };

    public static void Claim()
    {
        if (IsCurrent && SynchronizationContext.Current == Awaits) return;
        _thread = Environment.CurrentManagedThreadId;
        SynchronizationContext.SetSynchronizationContext(Awaits);
    }

    public static void Queue(Action action)
    {
        if (_running && IsCurrent) Due.Enqueue(action); // runs in the same pass
        else lock (Guard) Arriving.Enqueue(action);
    }

    /// <summary>In order; when one action fails the rest wait for the next frame.</summary>
    public static void RunQueue()
    {
        // The lock is held only for the move, so other threads can go on queueing while the
        // actions run.
        lock (Guard)
            while (Arriving.TryDequeue(out var action)) Due.Enqueue(action);

        _running = true;
        try
        {
            while (Due.TryDequeue(out var action)) action();
        }
        catch (Exception e)
        {
            Log.Error("Queued work failed", e);
        }
        finally
        {
            _running = false;
        }
    }

    public static void Clear()
    {
        lock (Guard) Arriving.Clear();
        Due.Clear();
    }

    sealed class Context : SynchronizationContext
    {
        public override void Post(SendOrPostCallback callback, object? state) => Queue(() => callback(state));

        public override void Send(SendOrPostCallback callback, object? state)
        {
            if (IsCurrent) callback(state);
            else
            {
                // The sender blocks until the main thread runs its queue; the finally wakes it
                // even when the callback throws.
                using var done = new ManualResetEventSlim();
                Queue(() => { try { callback(state); } finally { done.Set(); } });
                done.Wait();
            }
        }

        /// <summary>
        /// The base class would return a plain context, which posts to the thread pool instead of
        /// this queue.
        /// </summary>
        public override SynchronizationContext CreateCopy() => this;
    }
}
