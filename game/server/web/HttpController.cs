using Microsoft.AspNetCore.Http;
using Turf;

namespace Touchline;

/// <summary>Writes the whole answer to one request, on a thread of the web server.</summary>
public delegate Task OnHttpRequestDelegate(HttpRequest request, HttpResponse response);

/// <summary>Some pages of the administrative web server.</summary>
public interface IHttpController
{
    HttpServerModule HttpServer { get; set; }
    ServerBehaviour MasterServer { get; set; }

    /// <summary>At each start of the web server; routes are registered here.</summary>
    void Initialize(HttpServerModule httpServer);
}

/// <summary>Base of controllers: they sit on the web server's object or below it.</summary>
public abstract class HttpController : Component, IHttpController, IDisposable
{
    public LogLevel logLevel = LogLevel.Info;

    protected Logger logger = null!; // from the start of the web server on

    public HttpServerModule HttpServer { get; set; } = null!;
    public ServerBehaviour MasterServer { get; set; } = null!;

    public virtual void Initialize(HttpServerModule httpServer)
    {
        HttpServer = httpServer;
        MasterServer = httpServer.Server;
        logger = Vex.Create.Logger(GetType().Name, logLevel);
    }

    public virtual void Dispose() => GC.SuppressFinalize(this);
}

/// <summary>Answers as texts.</summary>
static class HttpAnswers
{
    public static Task AnswerAsync(this HttpResponse response, string body, string contentType = "text/html", int status = StatusCodes.Status200OK) =>
        response.AnswerAsync(body.ToBytes(), contentType, status);

    public static Task AnswerAsync(this HttpResponse response, byte[] bytes, string contentType, int status = StatusCodes.Status200OK)
    {
        response.StatusCode = status;
        response.ContentType = contentType + "; charset=utf-8";
        response.ContentLength = bytes.Length;
        return response.Body.WriteAsync(bytes).AsTask();
    }

    public static Task AnswerJsonAsync(this HttpResponse response, VexJson json) => response.AnswerAsync(json.ToString(), "application/json");
}
