/*
 * Hosts the WebSocket endpoint on Kestrel. Listen stops a former server, loads the certificate if
 * one is needed and starts a KestrelHost that passes requests to ServeAsync. That checks the
 * request, accepts the socket and stays with it until the conversation ends, either in an
 * EchoService or in a WsService with its WsServerPeer. The running WsService sessions are kept in
 * sessions, so that Stop can say goodbye to them.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Security.Authentication;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;

namespace Touchline;

/// <summary>Listens for WebSockets: the framework's own path, and an echo for tests by hand.</summary>
public sealed class WsServerSocket : IServerSocket
{
    readonly Logger logger = Vex.Create.Logger(nameof(WsServerSocket));
    LogLevel logLevel = LogLevel.Info;
    KestrelHost? server;
    /// <summary>
    /// Serves as a set; the bool carries no meaning. Requests add and remove their sessions
    /// concurrently.
    /// </summary>
    readonly ConcurrentDictionary<WsService, bool> sessions = [];

    public event Action<IServerSocket>? OnBeforeServerStart;
    public event PeerActionHandler? OnPeerConnectedEvent, OnPeerDisconnectedEvent;

    public bool UseSecure { get; set; }
    public string CertificatePath { get; set; } = "";
    public string CertificatePassword { get; set; } = "";
    public string Service { get; set; } = VexAdvancedSettings.ClientKey;
    public SslProtocols SslProtocols { get; set; }

    public LogLevel LogLevel
    {
        get => logLevel;
        set => logger.LogLevel = logLevel = value;
    }

    public void Listen(int port) => Listen(VexArgs.Loopback, port);

    public void Listen(string address, int port)
    {
        Stop();
        if (UseSecure && string.IsNullOrWhiteSpace(CertificatePath))
        {
            logger.Error("You are using secure connection, but no path to certificate defined. Stop connection process.");
            return;
        }
        try
        {
            // A blank password is passed as null. Loading comes before the event, so a certificate
            // that fails with a CryptographicException is logged, and neither the event nor the
            // server follows.
            var certificate = UseSecure ? X509CertificateLoader.LoadPkcs12FromFile(CertificatePath, string.IsNullOrWhiteSpace(CertificatePassword) ? null : CertificatePassword) : null;
            OnBeforeServerStart?.Invoke(this);
            server = KestrelHost.Start(options =>
            {
                // The name localhost listens on all addresses of the machine, not just on
                // loopback. Anything else goes through AddressOf.
                if (address.Trim() == "localhost") options.ListenAnyIP(port, Secure);
                else options.Listen(AddressOf(address.Trim()), port, Secure);
            }, ServeAsync, webSockets: true);

            void Secure(ListenOptions listen)
            {
                if (certificate == null) return;
                listen.UseHttps(https => (https.ServerCertificate, https.SslProtocols) = (certificate, SslProtocols));
            }
        }
        catch (Exception e) when (e is CryptographicException or PlatformNotSupportedException)
        {
            logger.Error(e.Message);
        }
    }

    public void Stop()
    {
        // The goodbyes come before the host is disposed, as they need its connections.
        foreach (var session in sessions.Keys) session.Disconnect(1001, "The server stops");
        server?.Dispose();
        server = null;
    }

    /// <summary>
    /// A literal address is taken as it is; a name is looked up, and the first address found is
    /// used.
    /// </summary>
    static IPAddress AddressOf(string name) => IPAddress.TryParse(name, out var address) ? address : Dns.GetHostAddresses(name)[0];

    async Task ServeAsync(HttpContext context)
    {
        string path = context.Request.Path.Value ?? "";
        if (!context.WebSockets.IsWebSocketRequest || path != "/" + Service && path != "/echo")
        {
            // A plain HTTP request gets 400 whatever its path. A WebSocket request gets 501 when
            // its path is neither the service nor the echo.
            context.Response.StatusCode = context.WebSockets.IsWebSocketRequest ? StatusCodes.Status501NotImplemented : StatusCodes.Status400BadRequest;
            return;
        }
        // The socket is disposed when this method returns, so both branches have to await the end
        // of their session.
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        if (path == "/echo") await new EchoService(socket).RunAsync();
        else await ServePeerAsync(new(socket));
    }

    async Task ServePeerAsync(WsService session)
    {
        // The peer subscribes to the session in its constructor. It has to exist, with its
        // listeners attached, before RunAsync, which starts by raising OnOpenEvent.
        var peer = new WsServerPeer(session) { LogLevel = logLevel };
        peer.OnConnectionOpenEvent += opened => OnPeerConnectedEvent?.Invoke(opened);
        peer.OnConnectionCloseEvent += closed => OnPeerDisconnectedEvent?.Invoke(closed);
        sessions[session] = true;
        await session.RunAsync();
        sessions.TryRemove(session, out _);
    }
}
