/*
 * Builds HTTP requests, hands each to a pool thread and returns a WebRequest at once, whose
 * outcome arrives later on the main thread. The message is made by a delegate that runs inside
 * that task, so a malformed address ends as a failed request instead of an exception at the
 * caller. PingAsync stands apart: it measures a round trip with a ping and falls back to timing a
 * TCP connection.
 */
using System.Diagnostics;
using System.Net.Http.Headers;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Turf;

/// <summary>Asks web servers and measures the way to them. Limits are seconds.</summary>
public static class Web
{
    /// <summary>
    /// 64 &lt;&lt; 20 is 67,108,864 bytes; a longer answer makes the client throw while buffering,
    /// and the request ends as NoConnection.
    /// </summary>
    const long LargestAnswer = 64 << 20;

    /// <summary>
    /// Shared by the requests, so it has no time limit of its own: one here would cut short a
    /// request that was given a longer limit.
    /// </summary>
    static readonly HttpClient Client = new() { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = LargestAnswer };

    public static WebRequest Get(string url, float? limit = null) => Send(() => new(HttpMethod.Get, url), limit);

    public static WebRequest GetPicture(string url, float? limit = null) => Send(() => new(HttpMethod.Get, url), limit, isPicture: true);

    /// <summary>
    /// The body is wrapped later on another thread and not copied, so the caller must leave the
    /// array unchanged until the request is done.
    /// </summary>
    public static WebRequest Post(string url, byte[] body, string type, float? limit = null) => Send(() =>
    {
        var content = new ByteArrayContent(body);
        content.Headers.ContentType = MediaTypeHeaderValue.Parse(type);
        return new(HttpMethod.Post, url) { Content = content };
    }, limit);

    /// <summary>One file of a form.</summary>
    public static WebRequest PostFile(string url, string field, string fileName, byte[] file, float? limit = null) => Send(() =>
        new(HttpMethod.Post, url) { Content = new MultipartFormDataContent { { new ByteArrayContent(file), field, fileName } } }, limit);

    /// <summary>Milliseconds to a host and back; null without an answer in time.</summary>
    public static async Task<int?> PingAsync(string host, float limit = 5)
    {
        try
        {
            using var ping = new Ping();
            var reply = await ping.SendPingAsync(host, TimeSpan.FromSeconds(limit));
            return reply.Status == IPStatus.Success ? (int)reply.RoundtripTime : null;
        }
        catch (Exception e) when (e is PlatformNotSupportedException or PingException { InnerException: not SocketException })
        {
            // The knock gets the full limit anew, on top of what the ping has already used.
            return await KnockAsync(host, limit);
        }
        catch (PingException)
        {
            return null; // no such host
        }
    }

    // Where pings need rights: even a refused connection has been there and back.
    static async Task<int?> KnockAsync(string host, float limit)
    {
        // Started before the connection, so looking up the host's name counts in the time.
        var watch = Stopwatch.StartNew();
        using var client = new TcpClient();
        using var late = new CancellationTokenSource(TimeSpan.FromSeconds(limit));
        try { await client.ConnectAsync(host, 7, late.Token); }
        catch (SocketException e) when (e.SocketErrorCode == SocketError.ConnectionRefused) { }
        catch (Exception e) when (e is SocketException or OperationCanceledException) { return null; }
        return (int)watch.ElapsedMilliseconds;
    }

    static WebRequest Send(Func<HttpRequestMessage> make, float? limit, bool isPicture = false)
    {
        var request = new WebRequest();
        Log.Watch(Task.Run(() => request.SendAsync(Client, make, limit, isPicture)), "A web request");
        return request;
    }
}
