/*
 * Keeps what a peer needs besides its transport, which derived classes supply through IsConnected,
 * SendMessage and Disconnect. A request is registered with its callback and expiry before it is
 * sent. HandleDataReceived then matches answers to callbacks and passes other messages to
 * HandleMessage. One timer subscription for the process visits the peers in Waiting and times out
 * old requests. Whoever removes a callback from acknowledgements runs it, so an answer and a
 * time-out can't both do so.
 */
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using Turf;

namespace Touchline;

/// <summary>What all peers share: numbers, properties, extensions, and requests that wait for their answers.</summary>
public abstract class BasePeer : IPeer
{
    static readonly Lock idGenerationLock = new();
    static readonly ConcurrentDictionary<BasePeer, BasePeer> Waiting = []; // peers with open requests, so that a tick skips the idle ones
    static int peerIdGenerator;

    public static int DefaultTimeoutSecs { get; set; } = 60;

    readonly ConcurrentDictionary<int, ResponseCallback> acknowledgements = new(1, 1);
    /// <summary>
    /// Also the lock that guards itself and this peer's entry in Waiting during registration and
    /// ticks.
    /// </summary>
    readonly List<(int Id, long Expires)> ackTimeoutQueue = [];
    readonly ConcurrentDictionary<uint, object?> peerPropertyData = new(1, 1);
    readonly ConcurrentDictionary<Type, IPeerExtension?> extensionsList = new(1, 5);
    IIncomingMessage? timeoutMessage;
    /// <summary>
    /// -1 until Id is first read; volatile because that getter reads it without the lock.
    /// </summary>
    volatile int _id = -1;
    int nextAckId = 1;
    int disposedValue;

    static BasePeer() => VexTimer.OnTickEvent += static tick =>
    {
        // Keys is a snapshot, so peers may join or leave Waiting while the loop runs.
        foreach (var peer in Waiting.Keys) peer.HandleAckDisposalTick(tick);
    };

    protected BasePeer()
    {
        logger = Vex.Create.Logger(GetType().Name);
        LogLevel = LogLevel.Info;
        StartActivity = LastActivity = Now;
    }

    protected readonly Logger logger;

    public LogLevel LogLevel
    {
        get => logger.LogLevel;
        set => logger.LogLevel = value;
    }

    public event Action<IIncomingMessage>? OnMessageReceivedEvent;
    public event PeerActionHandler? OnConnectionOpenEvent, OnConnectionCloseEvent;

    public int Id
    {
        get
        {
            if (_id >= 0) return _id;
            // Checked again under the lock: two threads may both have seen -1, and the second must
            // take the number that the first one gave.
            lock (idGenerationLock) return _id >= 0 ? _id : _id = peerIdGenerator++;
        }
    }

    public IPeer? Peer => null;
    public DateTime StartActivity { get; set; }
    public DateTime LastActivity { get; set; }
    public ushort CloseCode { get; private set; }

    internal static DateTime Now => Clock.UtcNow.ToLocalTime();

    public abstract bool IsConnected { get; }
    public abstract void SendMessage(IOutgoingMessage message, DeliveryMethod deliveryMethod);
    public abstract void Disconnect(string reason = "");
    public abstract void Disconnect(ushort code, string reason);

    public int SendMessage(IOutgoingMessage message, ResponseCallback responseCallback, int timeoutSecs, DeliveryMethod deliveryMethod)
    {
        if (!IsConnected)
        {
            // Runs on the caller's thread, before this method returns.
            responseCallback(ResponseStatus.NotConnected, null);
            return -1;
        }
        int id = RegisterAck(message, responseCallback, timeoutSecs); // first, so that no answer can be faster
        SendMessage(message, deliveryMethod);
        return id;
    }

    public void SetProperty(uint id, object? data) => peerPropertyData[id] = data;
    public object? GetProperty(uint id) => peerPropertyData.GetValueOrDefault(id);
    /// <summary>
    /// A property stored as null gives the default too.
    /// </summary>
    public object? GetProperty(uint id, object? defaultValue) => GetProperty(id) ?? defaultValue;

    public T AddExtension<T>(T extension) where T : class, IPeerExtension
    {
        extensionsList[typeof(T)] = extension;
        return extension;
    }

    public bool ClearExtension<T>() where T : class, IPeerExtension
    {
        if (!HasExtension<T>()) return false;
        extensionsList[typeof(T)] = null;
        return true;
    }

    public T? GetExtension<T>() where T : class, IPeerExtension => extensionsList.GetValueOrDefault(typeof(T)) as T;
    public bool TryGetExtension<T>([NotNullWhen(true)] out T? extension) where T : class, IPeerExtension => (extension = GetExtension<T>()) != null;
    public bool HasExtension<T>() where T : class, IPeerExtension => extensionsList.ContainsKey(typeof(T));

    public void HandleReceivedData(byte[] buffer) => HandleDataReceived(buffer, 0);

    public void HandleDataReceived(byte[] buffer, int start)
    {
        if (MessageHelper.FromBytes(buffer, start, this) is not { } message) return;
        if (message.AckRequestId is { } request)
        {
            // An answer that comes after its time-out finds no callback and is dropped. Answers
            // reach neither the traffic statistics nor HandleMessage.
            if (acknowledgements.TryRemove(request, out var answered)) answered(message.Status, message);
            return;
        }
        Vex.TrafficStatistics.RegisterOpCodeTrafic(message.OpCode, message.Data.Length, TrafficType.Incoming);
        HandleMessage(message);
    }

    public virtual void HandleMessage(IIncomingMessage message) => OnMessageReceivedEvent?.Invoke(message);

    public void NotifyConnectionOpenEvent()
    {
        OnConnectionOpenEvent?.Invoke(this);
        logger.Debug($"Peer [{Id}] opened connection");
    }

    public void NotifyConnectionCloseEvent(ushort code, string reason)
    {
        // Set before the event, so that its handlers can read it.
        CloseCode = code;
        OnConnectionCloseEvent?.Invoke(this);
        logger.Debug($"Peer [{Id}] closed connection with code {code}. Reason is: {reason}");
    }

    /// <summary>From now on open requests are never answered, not even with a time-out.</summary>
    public void Dispose()
    {
        // Only the first call gets past this, even when several threads dispose at once.
        if (Interlocked.Exchange(ref disposedValue, 1) != 0) return;
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// An override should call this, or the timer keeps visiting the peer while requests are open.
    /// </summary>
    protected virtual void Dispose(bool disposing) => Waiting.TryRemove(this, out _);

    int RegisterAck(IOutgoingMessage message, ResponseCallback callback, int timeoutSecs)
    {
        // Increment returns the new value, so the first request gets 1 and leaves 2 behind.
        int id = Interlocked.Increment(ref nextAckId) - 1;
        acknowledgements[id] = callback;
        message.AckRequestId = id;
        lock (ackTimeoutQueue)
        {
            // The time-out is counted in ticks. The extra one makes up for the tick already
            // running: 60 at tick 100 expires at 161.
            ackTimeoutQueue.Add((id, VexTimer.CurrentTick + timeoutSecs + 1));
            // Must share the lock with the tick. Otherwise a tick that saw an empty queue could
            // remove the peer just after this added it, and the request would not time out.
            if (disposedValue == 0) Waiting.TryAdd(this, this);
        }
        return id;
    }

    void HandleAckDisposalTick(long currentTick)
    {
        int[] expired;
        lock (ackTimeoutQueue)
        {
            // Answered requests stay queued until they expire; CancelAck finds no callback for
            // them and returns.
            expired = [.. ackTimeoutQueue.Where(entry => entry.Expires <= currentTick).Select(entry => entry.Id)];
            ackTimeoutQueue.RemoveAll(entry => entry.Expires <= currentTick);
            if (ackTimeoutQueue.Count == 0) Waiting.TryRemove(this, out _);
        }
        // Outside the lock, so that a slow callback doesn't hold up threads that register
        // requests.
        foreach (int id in expired) CancelAck(id, ResponseStatus.Timeout);
    }

    void CancelAck(int id, ResponseStatus status)
    {
        if (!acknowledgements.TryRemove(id, out var callback)) return;
        // Built at the first time-out and shared by later ones of this peer.
        timeoutMessage ??= new IncomingMessage("-1".ToUint16Hash(), 0, "Time out".ToBytes(), this) { Status = ResponseStatus.Timeout };
        // A callback that throws must not keep the other expired requests, or the peers after this
        // one, from their turn.
        try { callback(status, timeoutMessage); }
        catch (Exception e) { Logs.Error(e); }
    }
}
