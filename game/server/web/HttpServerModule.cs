/*
 * Runs a small web server with a table of handlers keyed by method and path. Created reads the
 * settings, Initialize starts the heartbeat timer and, with autostart, calls Listen, which
 * registers the built-in pages, lets each controller add its own and then opens the port.
 * HandleAsync checks the credentials of a request and passes it to the WebSocket path or to the
 * handler found in the table. The heartbeat requests a page of this same server and calls Listen
 * again when that fails. Stop empties the table and the controllers, so that each start begins
 * afresh.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Http.Headers;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Turf;

namespace Touchline;

/// <summary>The administrative web server: asks for credentials and hands requests to its controllers.</summary>
public partial class HttpServerModule : BaseServerModule
{
    public enum HttpMethod { GET, POST, PUT, DELETE }

    /// <summary>
    /// Default for both name and password. Listen refuses to leave the loopback address while both
    /// still have it.
    /// </summary>
    const string BuiltInCredentials = "qorvu";
    static readonly TimeSpan HeartbeatLimit = TimeSpan.FromSeconds(5);
    /// <summary>
    /// Shared by all checks. Running into its time limit surfaces as an OperationCanceledException,
    /// which CheckHeartbeatAsync treats as a dead server.
    /// </summary>
    static readonly HttpClient Heart = new() { Timeout = HeartbeatLimit };

    public float heartBeatCheckInterval = 5; // s
    public bool autostart = true;
    public string httpAddress = VexArgs.Loopback;
    public int httpPort = 5056;
    public List<string> defaultIndexPage = ["index", "home"];
    public bool useCredentials = true;
    public string username = BuiltInCredentials;
    public string password = BuiltInCredentials;

    string checkHeartBeatUrl = "";
    KestrelHost? httpServer;
    Pending? _heartbeats;
    /// <summary>
    /// Concurrent, because requests look handlers up on the web server's threads while Listen and
    /// Stop change the table. Keys look like "get/info".
    /// </summary>
    readonly ConcurrentDictionary<string, OnHttpRequestDelegate> httpRequestActions = [];

    /// <summary>One of each type.</summary>
    public Dictionary<Type, IHttpController> Controllers { get; } = [];

    protected override void Created()
    {
        base.Created();
        username = Vex.Args.AsString(VexArgNames.WebUsername, username);
        password = Vex.Args.AsString(VexArgNames.WebPassword, password);
        // Kept between 2 and 120 seconds: an argument of 0 gives 2, one of 600 gives 120.
        heartBeatCheckInterval = Math.Clamp(Vex.Args.AsFloat(VexArgNames.WebServerHeartbeatCheckInterval, heartBeatCheckInterval), 2, 120);
        // Unless an argument names the page, its name holds a new GUID, so it won't collide with a
        // controller's page.
        checkHeartBeatUrl = Vex.Args.AsString(VexArgNames.WebServerHeartbeatCheckPage, "live-" + Vex.Helper.CreateGuidString());
        httpPort = Vex.Args.AsInt(VexArgNames.WebPort, httpPort);
        httpAddress = Vex.Args.AsString(VexArgNames.WebAddress, httpAddress);
    }

    public override void Initialize(IServer server)
    {
        // A repeated Initialize would otherwise leave two timers running.
        _heartbeats?.Cancel();
        _heartbeats = Later.Every(heartBeatCheckInterval, heartBeatCheckInterval, () => Log.Watch(CheckHeartbeatAsync(), "The heartbeat of the web server"), this);
        if (autostart) Listen();
    }

    protected override void Destroyed() => Stop();

    public void Listen()
    {
        // Also makes Listen usable as a restart. With the old entries still there, registering "/"
        // would throw and the controllers would be passed over as already present.
        Stop();
        if (useCredentials && username == BuiltInCredentials && password == BuiltInCredentials && !VexArgs.IsLoopback(httpAddress))
        {
            logger.Error($"Http server is not started: everybody knows its built-in credentials. Set {VexArgNames.WebUsername} and {VexArgNames.WebPassword} to listen on {httpAddress}.");
            return;
        }
        logger.Info($"Starting http server: {httpAddress}:{httpPort}");
        // Every route is in place before the port opens. The built-in ones come first, so a
        // controller that registers "/" or "index" gets an exception.
        RegisterHttpRequestHandler("/", ShowIndexPage);
        RegisterHttpRequestHandler(checkHeartBeatUrl, (_, response) => response.AnswerAsync("Ok"));
        foreach (string page in defaultIndexPage) RegisterHttpRequestHandler(page, ShowIndexPage);
        RegisterStyles();
        // A second controller of the same type is neither kept nor initialized.
        foreach (var controller in Object.Below<IHttpController>())
            if (Controllers.TryAdd(controller.GetType(), controller)) controller.Initialize(this);
        try
        {
            // Takes a literal address as it is; for a host name, the first address found for it. A
            // failed lookup throws a SocketException and ends in the catch below, like a port
            // already in use.
            var address = IPAddress.TryParse(httpAddress, out var ip) ? ip : Dns.GetHostAddresses(httpAddress)[0];
            httpServer = KestrelHost.Start(options => options.Listen(address, httpPort), HandleAsync, webSockets: true);
            logger.Info($"Http server is started and listening: {httpAddress}:{httpPort}");
        }
        catch (Exception e) when (e is IOException or System.Net.Sockets.SocketException)
        {
            logger.Error($"Http server is not started: {e.Message}");
        }
    }

    public void Stop()
    {
        // The host goes before the controllers and routes that its requests rely on.
        httpServer?.Dispose();
        // Tells a heartbeat still waiting for its answer that this server is no longer the current
        // one.
        httpServer = null;
        foreach (var controller in Controllers.Values) (controller as IDisposable)?.Dispose();
        Controllers.Clear();
        httpRequestActions.Clear();
        logger.Info("Http server stopped");
    }

    public void RegisterHttpRequestHandler(string path, OnHttpRequestDelegate handler) => RegisterHttpRequestHandler(path, HttpMethod.GET, handler);

    /// <summary>While the server starts, from a controller's Initialize.</summary>
    public void RegisterHttpRequestHandler(string path, HttpMethod method, OnHttpRequestDelegate handler)
    {
        if (string.IsNullOrWhiteSpace(path)) throw new ArgumentException("A page needs a path", nameof(path));
        string key = CreateHttpRequestHandlerKey(path, method is HttpMethod.POST or HttpMethod.PUT ? method : HttpMethod.GET);
        // Two handlers for one page are an error at the start, instead of one silently replacing
        // the other.
        if (!httpRequestActions.TryAdd(key, handler)) throw new InvalidOperationException($"Handler [{key}] already exists");
    }

    /// <summary>The full address of a page.</summary>
    public string CreateHttpRequestPrefix(string path, string? address = null, int? port = null)
    {
        if (string.IsNullOrWhiteSpace(path)) throw new ArgumentException("A page needs a path", nameof(path));
        return "http://" + $"{address ?? httpAddress}:{port ?? httpPort}/{path.Trim()}/".Replace("//", "/").ToLowerInvariant();
    }

    /// <summary>
    /// Used both for registering and for finding, so the two agree. "info" and "/Info" with GET
    /// both give "get/info", but "info/" keeps its last slash and is another key.
    /// </summary>
    public string CreateHttpRequestHandlerKey(string path, HttpMethod method) => $"{method}/{path.Trim()}".Replace("//", "/").ToLowerInvariant();

    /// <summary>As it was sent, without its query.</summary>
    public string ClearRawUrl(HttpRequest request) =>
        request.HttpContext.Features.Get<IHttpRequestFeature>()!.RawTarget.Split('?', StringSplitOptions.RemoveEmptyEntries).FirstOrDefault() ?? "";

    async Task HandleAsync(HttpContext context)
    {
        var (request, response) = (context.Request, context.Response);
        try
        {
            // Comes before the branches, so WebSocket connections need the credentials as well.
            if (!await ValidateRequest(request, response)) return;
            // Asked before the methods, since a WebSocket handshake can itself be a GET and would
            // be taken for a page.
            if (context.WebSockets.IsWebSocketRequest) await ServeControllersAsync(context);
            else if (HttpMethods.IsGet(request.Method)) await HttpGetRequestHandler(request, response);
            else if (HttpMethods.IsPost(request.Method)) await HttpPostRequestHandler(request, response);
            else if (HttpMethods.IsPut(request.Method)) await HttpPutRequestHandler(request, response);
            else response.StatusCode = StatusCodes.Status405MethodNotAllowed;
        }
        catch (Exception e) when (!context.RequestAborted.IsCancellationRequested)
        {
            logger.Error(e);
            // Once the answer has begun, its status and headers can't be changed, and the error is
            // only logged. The text is encoded so that markup in a message is shown and not
            // interpreted.
            if (!response.HasStarted) await response.AnswerAsync(WebUtility.HtmlEncode(e.ToString()), status: StatusCodes.Status500InternalServerError);
        }
    }

    /// <summary>Whether the request may pass; otherwise it has been answered.</summary>
    async Task<bool> ValidateRequest(HttpRequest request, HttpResponse response)
    {
        if (!useCredentials) return true;
        // Compares the encoded texts, so nothing sent by the client has to be decoded.
        // FixedTimeEquals takes the same time wherever texts of equal length differ, and gives
        // false for different lengths.
        if (AuthenticationHeaderValue.TryParse(request.Headers.Authorization, out var given) && given is { Scheme: "Basic", Parameter: { } credentials } &&
            CryptographicOperations.FixedTimeEquals(credentials.ToBytes(), Credentials.ToBytes())) return true;

        // This header makes a browser ask for name and password. It has to be set before the body
        // is written.
        response.Headers.WWWAuthenticate = $"Basic realm=\"{Vex.Name}\", charset=\"UTF-8\"";
        await response.AnswerAsync(Default401Page(), status: StatusCodes.Status401Unauthorized);
        return false;
    }

    /// <summary>
    /// What a client sends after "Basic": the name "a" with the password "b" gives "YTpi". Worked
    /// out at each use, so changed fields count from the next request on.
    /// </summary>
    string Credentials => Convert.ToBase64String($"{username}:{password}".ToBytes());

    /// <summary>
    /// Without a handler, Find gives null, the call is skipped, and the 404 page is sent.
    /// </summary>
    protected virtual Task HttpGetRequestHandler(HttpRequest request, HttpResponse response) =>
        Find(request, HttpMethod.GET)?.Invoke(request, response) ?? response.AnswerAsync(Default404Page(), status: StatusCodes.Status404NotFound);

    protected virtual Task HttpPostRequestHandler(HttpRequest request, HttpResponse response)
    {
        logger.Debug($"HTTP Post Request: [{ClearRawUrl(request)}]");
        return Find(request, HttpMethod.POST)?.Invoke(request, response) ?? NoController(response);
    }

    protected virtual Task HttpPutRequestHandler(HttpRequest request, HttpResponse response)
    {
        logger.Debug($"HTTP Put Request: [{ClearRawUrl(request)}]");
        return Find(request, HttpMethod.PUT)?.Invoke(request, response) ?? NoController(response);
    }

    OnHttpRequestDelegate? Find(HttpRequest request, HttpMethod method) => httpRequestActions.GetValueOrDefault(CreateHttpRequestHandlerKey(ClearRawUrl(request), method));

    static Task NoController(HttpResponse response) => response.AnswerAsync("There is no such controller", "application/json", StatusCodes.Status400BadRequest);

    /// <summary>
    /// Builds the page anew for each request, so an override may show current values.
    /// </summary>
    Task ShowIndexPage(HttpRequest request, HttpResponse response) => response.AnswerAsync(DefaultIndexPageHtml());

    /// <summary>A server that listens but no longer answers is started again.</summary>
    async Task CheckHeartbeatAsync()
    {
        // Nothing to check while the server is stopped or was not started. The reference is kept
        // to recognize the same server after the wait.
        if (httpServer is not { } checkedServer) return;
        // The prefix ends with a slash that the registered key doesn't have; left there, the check
        // would find no handler and get a 404.
        using var request = new HttpRequestMessage(System.Net.Http.HttpMethod.Get, CreateHttpRequestPrefix(checkHeartBeatUrl, IPAddress.TryParse(httpAddress, out _) ? httpAddress : VexArgs.Loopback).TrimEnd('/'));
        // The check passes through ValidateRequest like any other request, and a 401 would count
        // as a dead server.
        request.Headers.Authorization = new("Basic", Credentials);
        try
        {
            using var answer = await Heart.SendAsync(request);
            // Turns any status outside 200 to 299 into an HttpRequestException, so an error page
            // counts as a failure too.
            answer.EnsureSuccessStatusCode();
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException)
        {
            // While the answer was awaited, the server may have been stopped or replaced, or this
            // module destroyed. A late failure must not restart anything then.
            if (httpServer != checkedServer || !this.IsPresent()) return;
            logger.Error($"Web server is dead: {e.Message}. Restarting...");
            Listen();
        }
    }

    public override VexProperties Info()
    {
        var info = base.Info();
        info.Set("Local Ip", httpAddress);
        info.Set("Port", httpPort);
        // Full type names here; JsonInfo gives the short ones.
        info.Set("Surface Controllers", string.Join(", ", Controllers.Keys.Select(type => type.FullName)));
        return info;
    }

    public override VexJson JsonInfo()
    {
        var json = base.JsonInfo();
        json.AddField("localIp", httpAddress);
        json.AddField("port", httpPort);
        json.AddField("checkHeartBeatUrl", checkHeartBeatUrl);
        json.AddField("controllers", new VexJson(Controllers.Keys.Select(type => VexJson.Create(type.Name)).ToArray()));
        // Lists the keys of the table, method included, such as "get/index".
        json.AddField("requestActions", new VexJson(httpRequestActions.Keys.Select(VexJson.Create).ToArray()));
        return json;
    }
}
