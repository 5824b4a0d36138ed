/*
 * Turns a POST to "notify" into a notice for everybody. Initialize registers the route, and
 * NotifyAsync reads the JSON body, passes the message to NotificationModule and answers with JSON.
 * Exceptions on the way are answered with status 500 and their message.
 */
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Turf;

namespace Touchline;

/// <summary>Lets administrators tell everybody something: POST "notify" with {"message": "…"}.</summary>
public sealed class NotificationHttpController : HttpController
{
    public NotificationModule? notificationModule;

    public override void Initialize(HttpServerModule httpServer)
    {
        base.Initialize(httpServer);
        httpServer.RegisterHttpRequestHandler("notify", HttpServerModule.HttpMethod.POST, NotifyAsync);
    }

    async Task NotifyAsync(HttpRequest request, HttpResponse response)
    {
        try
        {
            using var body = new StreamReader(request.Body);
            // A body that parses to null, a missing "message" and a "message" of null all fail
            // this pattern.
            if (Json.Parse(await body.ReadToEndAsync())?["message"] is not { } message) throw new InvalidOperationException("[message] parameter is not defined");
            if (notificationModule == null) throw new InvalidOperationException("[NotificationModule] not found");
            // The true also keeps the notice for users who log in later.
            notificationModule.NoticeToAll(message.ToString(), true);
            await response.AnswerAsync(Json.Document(new JsonObject { ["message"] = "ok" }), "application/json");
        }
        catch (Exception failure)
        {
            await response.AnswerAsync(Json.Document(new JsonObject { ["error"] = failure.Message }), "application/json", StatusCodes.Status500InternalServerError);
        }
    }
}
