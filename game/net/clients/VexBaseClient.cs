using Turf;

namespace Touchline;

/// <summary>Handlers that follow a connection.</summary>
public interface IVexBaseClient
{
    IClientSocket Connection { get; }
    bool IsConnected { get; }

    void ClearConnection(bool clearHandlers = true);
    void RegisterMessageHandler(IPacketHandler handler);
    void RegisterMessageHandler(ushort opCode, IncommingMessageHandler handler);
    void UnregisterMessageHandler(IPacketHandler handler);
    void ChangeConnection(IClientSocket socket);
    T? CastTo<T>() where T : class;
}

/// <summary>A service on a connection. Of two handlers for one operation the first stays.</summary>
public abstract class VexBaseClient(IClientSocket connection) : IVexBaseClient
{
    protected readonly Dictionary<ushort, IPacketHandler> handlers = [];

    public IClientSocket Connection { get; private set; } = connection;
    public bool IsConnected => Connection is { IsConnected: true };

    public void RegisterMessageHandler(ushort opCode, IncommingMessageHandler handler) => RegisterMessageHandler(new PacketHandler(opCode, handler));

    public virtual void RegisterMessageHandler(IPacketHandler handler)
    {
        if (handlers.TryAdd(handler.OpCode, handler)) Connection?.RegisterMessageHandler(handler);
        else Logs.Error($"Handler with opcode {handler.OpCode} is already registered");
    }

    public virtual void UnregisterMessageHandler(IPacketHandler handler) => Connection?.UnregisterMessageHandler(handler);

    public virtual void ChangeConnection(IClientSocket socket)
    {
        if (socket == Connection) return;
        ClearConnection(false);
        Connection = socket;
        foreach (var handler in handlers.Values) socket.RegisterMessageHandler(handler);
        socket.OnStatusChangedEvent += OnConnectionStatusChanged;
        OnConnectionSocketChanged(socket);
    }

    public virtual void ClearConnection(bool clearHandlers = true)
    {
        if (Connection == null) return;
        if (clearHandlers)
        {
            foreach (var handler in handlers.Values) Connection.UnregisterMessageHandler(handler);
            handlers.Clear();
        }
        Connection.OnStatusChangedEvent -= OnConnectionStatusChanged;
    }

    public T? CastTo<T>() where T : class => this as T;

    protected virtual void OnConnectionSocketChanged(IClientSocket socket) { }
    protected virtual void OnConnectionStatusChanged(ConnectionStatus status) { }
}

/// <summary>The same as a component, with modules below it. Of two handlers for one operation the latest stays.</summary>
public abstract class BaseClientBehaviour : Component, IVexBaseClient
{
    public LogLevel logLevel = LogLevel.Info;
    public bool initModulesAtStart = true;

    protected readonly Dictionary<ushort, IPacketHandler> handlers = [];
    protected Logger logger = null!;

    public IClientSocket Connection { get; private set; } = null!; // from the first start on
    public bool IsConnected => Connection is { IsConnected: true };

    protected override void Created() => logger = Vex.Create.Logger(GetType().Name, logLevel);

    protected override void Started()
    {
        ChangeConnection(ConnectionFactory());
        OnInitialize();
        if (initModulesAtStart) InitializeAllModules();
    }

    protected override void Destroyed() => ClearConnection(true);

    public void RegisterMessageHandler(ushort opCode, IncommingMessageHandler handler) => RegisterMessageHandler(new PacketHandler(opCode, handler));

    public virtual void RegisterMessageHandler(IPacketHandler handler)
    {
        handlers[handler.OpCode] = handler;
        Connection?.RegisterMessageHandler(handler);
    }

    public virtual void UnregisterMessageHandler(IPacketHandler handler) => Connection?.UnregisterMessageHandler(handler);

    public virtual void ChangeConnection(IClientSocket socket)
    {
        ClearConnection(false);
        Connection = socket;
        if (socket == null) return;
        foreach (var handler in handlers.Values) socket.RegisterMessageHandler(handler);
        socket.OnStatusChangedEvent += OnConnectionStatusChanged;
        OnConnectionSocketChanged(socket);
    }

    public virtual void ClearConnection(bool clearHandlers = true)
    {
        if (Connection == null) return;
        if (clearHandlers)
        {
            foreach (var handler in handlers.Values) Connection.UnregisterMessageHandler(handler);
            handlers.Clear();
        }
        Connection.OnStatusChangedEvent -= OnConnectionStatusChanged;
    }

    public T? CastTo<T>() where T : class => this as T;

    public void InitializeAllModules()
    {
        foreach (var module in Object.Below<IBaseClientModule>())
        {
            module.ParentBehaviour = this;
            module.OnInitialize(this);
        }
    }

    protected virtual IClientSocket ConnectionFactory() => Vex.Client.Connection;
    protected virtual void OnInitialize() { }
    protected virtual void OnConnectionSocketChanged(IClientSocket socket) { }
    protected virtual void OnConnectionStatusChanged(ConnectionStatus status) { }
}

public interface IBaseClientModule
{
    BaseClientBehaviour ParentBehaviour { get; set; }
    void OnInitialize(BaseClientBehaviour parentBehaviour);
}

/// <summary>A part of a client behaviour, on its object or below.</summary>
public abstract class BaseClientModule : Component, IBaseClientModule
{
    public LogLevel logLevel = LogLevel.Info;

    protected Logger logger = null!;

    public BaseClientBehaviour ParentBehaviour { get; set; } = null!; // before it is initialised

    protected override void Created() => logger = Vex.Create.Logger(GetType().Name, logLevel);

    public virtual void OnInitialize(BaseClientBehaviour parentBehaviour) { }
}
