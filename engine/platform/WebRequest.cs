/*
 * Carries one HTTP exchange from a pool thread to the main thread. SendAsync gathers the outcome
 * in locals, turning exceptions of the exchange into a WebResult, and then queues one callback
 * that fills the properties and completes the task. Until that callback runs, Result is Running
 * and the other properties keep their starting values, so wait for IsDone or Task before reading
 * them.
 */
namespace Turf;

/// <summary>
/// NoConnection also covers a time-out and failures such as a malformed address; Unreadable is only
/// for pictures.
/// </summary>
public enum WebResult { Running, Success, NoConnection, HttpError, Unreadable, Cancelled }

/// <summary>A request that a routine or a task can wait for. It ends on the main thread.</summary>
public sealed class WebRequest : ICanBeAwaited
{
    readonly CancellationTokenSource _stop = new();
    readonly TaskCompletionSource<WebRequest> _task = new();

    public WebResult Result { get; private set; }

    /// <summary>The server's HTTP status; 0 without an answer.</summary>
    public int Status { get; private set; }

    /// <summary>What went wrong; empty after a success.</summary>
    public string Error { get; private set; } = "";

    public byte[] Bytes { get; private set; } = [];
    /// <summary>
    /// Decodes the bytes anew at each read, so keep the string if it is needed often.
    /// </summary>
    public string Text => System.Text.Encoding.UTF8.GetString(Bytes);
    public Texture? Picture { get; private set; }

    public bool IsDone => Result != WebResult.Running;
    public bool IsSuccess => Result == WebResult.Success;

    /// <summary>Ends with the request itself whatever the result; it never fails.</summary>
    public Task<WebRequest> Task => _task.Task;

    /// <summary>
    /// Only a signal: the request still ends through the callback, and a result already chosen
    /// stays as it is.
    /// </summary>
    public void Cancel() => _stop.Cancel();

    internal async Task SendAsync(HttpClient client, Func<HttpRequestMessage> make, float? limit, bool isPicture)
    {
        WebResult result;
        int status = 0;
        string error = "";
        byte[] bytes = [];
        Texture? picture = null;
        // One clock of 100 seconds by default covers both the sending and the reading of the
        // answer.
        using var late = new CancellationTokenSource(TimeSpan.FromSeconds(limit ?? 100));
        using var either = CancellationTokenSource.CreateLinkedTokenSource(late.Token, _stop.Token);
        try
        {
            using var message = make();
            using var answer = await client.SendAsync(message, either.Token).ConfigureAwait(false);
            status = (int)answer.StatusCode;
            // Read before the status is judged, so a 404 still delivers the server's body in
            // Bytes.
            bytes = await answer.Content.ReadAsByteArrayAsync(either.Token).ConfigureAwait(false);
            if (!answer.IsSuccessStatusCode) (result, error) = (WebResult.HttpError, $"HTTP {status} {answer.ReasonPhrase}");
            else if (isPicture && (picture = Texture.FromBytes(bytes)) == null) (result, error) = (WebResult.Unreadable, "the answer is no picture");
            else result = WebResult.Success;
        }
        catch (OperationCanceledException)
        {
            (result, error) = _stop.IsCancellationRequested ? (WebResult.Cancelled, "cancelled") : (WebResult.NoConnection, "no answer in time");
        }
        catch (Exception e) // whatever it is, the request ends
        {
            (result, error) = (WebResult.NoConnection, e.Message);
        }

        Loop.OnMainThread(() =>
        {
            (Status, Error, Bytes, Picture, Result) = (status, error, bytes, picture, result);
            _task.SetResult(this);
        });
    }
}
