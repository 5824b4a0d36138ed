/*
 * Carries JSON messages between WebSocket clients and the controllers' handlers. For each client a
 * WsControllerService runs RunAsync, which receives texts and puts them in a queue.
 * HttpServerModule_OnUpdateEvent empties that queue on the thread that calls it, parses each text
 * and passes it to the handler registered for its opCode. Controllers register those handlers in
 * Initialize, and answers leave through the service's sender.
 */
using System.Net.WebSockets;
using System.Text;
using Turf;

namespace Touchline;

/// <summary>A JSON message of the web server's WebSocket side: {"ackId":…,"opCode":…,"data":…,"error":…}.</summary>
public sealed class WsControllerMessage
{
    public WsControllerMessage() { }

    public WsControllerMessage(VexJson json)
    {
        // A field that the JSON lacks becomes null, or -1 for ackId, so a message can be built
        // from incomplete JSON and is checked only when it is handled.
        AckId = json["ackId"]?.LongValue ?? -1;
        OpCode = json["opCode"]?.StringValue;
        Data = json["data"];
        Error = json["error"]?.StringValue;
    }

    public long AckId { get; set; } = -1;
    public string? OpCode { get; set; }
    public VexJson? Data { get; set; }
    public string? Error { get; set; }

    /// <summary>
    /// An empty opCode counts as none, and ToString then leaves the field out.
    /// </summary>
    public bool HasOpCode() => !string.IsNullOrEmpty(OpCode);
    public bool HasData() => Data != null;
    public bool HasError() => !string.IsNullOrEmpty(Error);

    public override string ToString()
    {
        var json = VexJson.EmptyObject;
        json.AddField("ackId", AckId);
        if (HasOpCode()) json.AddField("opCode", OpCode!);
        json.AddField("data", Data);
        if (HasError()) json.AddField("error", Error!);
        return json.ToString();
    }
}

public delegate void WsControllerMessageEventHandler(WsControllerMessage message, WsControllerService service);

/// <summary>What is done with messages of one operation.</summary>
public sealed class WsControllerMessageHandler
{
    public event WsControllerMessageEventHandler? OnMessage;

    /// <summary>
    /// Adds to the event and replaces nothing: after two calls both handlers run, in the order they
    /// were added.
    /// </summary>
    public void SetHandler(WsControllerMessageEventHandler handler) => OnMessage += handler;
    public void Handle(WsControllerMessage message, WsControllerService service) => OnMessage?.Invoke(message, service);
}

public interface IWsController
{
    HttpServerModule HttpServer { get; set; }
    ServerBehaviour MasterServer { get; set; }

    /// <summary>Of the latest client.</summary>
    WsControllerService WsService { get; set; }

    /// <summary>For each client; handlers are registered on its service here.</summary>
    void Initialize(HttpServerModule httpServer, WsControllerService wsService);
}

/// <summary>Base of WebSocket controllers: they sit on the web server's object or below it.</summary>
public abstract class WsController : Component, IWsController
{
    public LogLevel logLevel = LogLevel.Info;

    protected Logger logger = null!; // from the first client on

    public HttpServerModule HttpServer { get; set; } = null!;
    public ServerBehaviour MasterServer { get; set; } = null!;
    public WsControllerService WsService { get; set; } = null!;

    /// <summary>
    /// Runs again for each client and overwrites WsService, so a handler that answers a sender
    /// should use the service passed to it. Overrides need this base call before they use logger or
    /// the properties.
    /// </summary>
    public virtual void Initialize(HttpServerModule httpServer, WsControllerService wsService)
    {
        (HttpServer, MasterServer, WsService) = (httpServer, httpServer.Server, wsService);
        logger = Vex.Create.Logger(GetType().Name, logLevel);
    }
}

/// <summary>One client of the controllers. Its messages wait until the main thread handles them.</summary>
public sealed class WsControllerService(System.Net.WebSockets.WebSocket socket, string id)
{
    /// <summary>
    /// In bytes: 1 &lt;&lt; 20 is 1,048,576.
    /// </summary>
    const int LargestMessage = 1 << 20;
    const string OnlyTexts = "Only text data can be used";

    readonly FrameSender _sender = new(socket);
    /// <summary>
    /// Filled by the receiving task and emptied by the update call, which is why both take the
    /// lock.
    /// </summary>
    readonly Queue<string> messageQueueData = []; // itself the lock
    readonly Dictionary<string, WsControllerMessageHandler> messageHandlers = [];
    HttpServerModule? httpServerModule;

    public void SetHttpServer(HttpServerModule module) => httpServerModule = module;

    public void RegisterHandler(string id, WsControllerMessageEventHandler handler)
    {
        // A new object each time, so registering an id again replaces its earlier handler, unlike
        // a second SetHandler on the same object.
        messageHandlers[id] = new();
        messageHandlers[id].SetHandler(handler);
    }

    public bool UnregisterHandler(string id) => messageHandlers.Remove(id);

    public void SendAsync(string data) => _sender.Send(data.ToBytes(), WebSocketMessageType.Text);
    /// <summary>
    /// 1000 is WebSocket's status code for a normal closure.
    /// </summary>
    public void CloseAsync(string reason) => _sender.Close(1000, reason);

    /// <summary>Handles what has arrived; whatever goes wrong is told to the client.</summary>
    public void HttpServerModule_OnUpdateEvent()
    {
        // The lock is held for the whole loop, so Receive waits with a new text until the handlers
        // of this pass have returned.
        lock (messageQueueData)
            while (messageQueueData.TryDequeue(out string? text))
            {
                // Each message has its own try, so a failing one does not keep the next from being
                // handled. Text without an opCode, for instance, is answered with ackId -1 and the
                // error "This message has no opcode".
                try { Handle(new(new VexJson(text))); }
                catch (Exception e) { SendAsync(new WsControllerMessage { Error = e.Message }.ToString()); }
            }
    }

    /// <summary>Until the client is gone.</summary>
    internal async Task RunAsync()
    {
        Logs.Info($"Ws controller service is opened for {id}");
        try
        {
            while (await FrameReceiver.ReceiveAsync(socket, LargestMessage) is var (data, type)) Receive(data, type);
            // Reached when the receiver gives null instead of a frame. The method then returns
            // only after the sender reports the closing as done.
            _sender.Close(1000, "");
            await _sender.Closed;
            Logs.Info($"Ws controller service is closed for {id} normaly");
        }
        catch (Exception e) when (e is WebSocketException or IOException or OperationCanceledException)
        {
            // Only socket, input/output and cancellation errors end here; other exceptions pass to
            // whoever awaits RunAsync.
            Logs.Info($"Ws controller service is closed for {id} with error");
            Logs.Error(e.Message);
        }
    }

    void Receive(byte[] data, WebSocketMessageType type)
    {
        // Other frames are not queued. The client gets a plain sentence, not a JSON message, and
        // the connection stays open.
        if (type != WebSocketMessageType.Text)
        {
            Logs.Error(OnlyTexts);
            SendAsync(OnlyTexts);
            return;
        }
        lock (messageQueueData) messageQueueData.Enqueue(Encoding.UTF8.GetString(data));
    }

    void Handle(WsControllerMessage message)
    {
        // Throwing is how a refusal reaches the client: the update loop catches it and sends its
        // message.
        if (!message.HasOpCode()) throw new InvalidDataException("This message has no opcode");
        if (!messageHandlers.TryGetValue(message.OpCode!, out var handler)) throw new InvalidDataException($"No handler with opcode [{message.OpCode}] found");
        handler.Handle(message, this);
    }
}
