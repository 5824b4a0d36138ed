namespace Turf;

public enum WebResult { Running, Success, NoConnection, HttpError, Unreadable }

/// <summary>A request that a routine or a task can wait for.</summary>
public sealed class WebRequest : ICanBeAwaited
{
    public WebResult Result { get; internal set; }
    public int Status { get; internal set; }
    public string Error { get; internal set; } = "";
    public byte[] Bytes { get; internal set; } = [];
    public string Text => System.Text.Encoding.UTF8.GetString(Bytes);
    public Texture? Picture { get; internal set; }
    public bool IsDone => Result != WebResult.Running;
    public bool IsSuccess => Result == WebResult.Success;
    public Task<WebRequest> Task { get; internal set; } = null!;

    public void Cancel() { }
}

public static class Web
{
    public static WebRequest Get(string url, float? limit = null) => throw new NotImplementedException();
    public static WebRequest GetPicture(string url, float? limit = null) => throw new NotImplementedException();
    public static WebRequest Post(string url, byte[] body, string type, float? limit = null) => throw new NotImplementedException();
    public static WebRequest PostFile(string url, string field, string fileName, byte[] file, float? limit = null) => throw new NotImplementedException();
}
