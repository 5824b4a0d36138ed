/*
 * Accepts WebSocket connections and gives each a WsControllerService. Web server threads run the
 * connection, while its controllers are set up, its messages handled and the list of services
 * changed on the main thread, so the list needs no lock.
 */
using Microsoft.AspNetCore.Http;

namespace Touchline;

// Clients of the web server's controllers talk to it on this path; their messages are handled once a frame.
public partial class HttpServerModule
{
    const string ControllersPath = "/ws";

    readonly List<WsControllerService> _services = []; // of the main thread

    async Task ServeControllersAsync(HttpContext context)
    {
        if (context.Request.Path != ControllersPath)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        var service = new WsControllerService(socket, context.Connection.Id);
        service.SetHttpServer(this);
        VexTimer.RunInMainThread(() =>
        {
            foreach (var controller in Object.Below<IWsController>()) controller.Initialize(this, service);
            _services.Add(service);
        });
        try { await service.RunAsync(); }
        finally
        {
            // Queued like the adding, so it also runs when the connection ends with an error.
            VexTimer.RunInMainThread(() => _services.Remove(service));
        }
    }

    protected override void EachFrame()
    {
        if (_services.Count == 0) return;
        // Loops over a copy, as handling a message may change the list.
        foreach (var service in _services.ToArray()) service.HttpServerModule_OnUpdateEvent();
    }
}
