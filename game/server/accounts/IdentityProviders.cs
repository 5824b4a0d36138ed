/*
 * Turns a token from a sign-in service into an e-mail address by asking that service over HTTP.
 * The base class holds the shared client and the request helper; each provider builds its own
 * query and checks that the token belongs to this game before it gives the address out. Ids,
 * secret and service addresses are fields whose values Created replaces with the server's
 * arguments where these are given.
 */
using System.Text.Json.Nodes;
using Turf;

namespace Touchline;

/// <summary>Confirms to whom an e-mail address belongs. Without a client id or app id of the deployment it confirms nobody.</summary>
public abstract class IdentityProvider : Component
{
    /// <summary>
    /// Shared so that connections are reused. A request that takes longer than 15 seconds throws
    /// instead of giving null.
    /// </summary>
    static readonly HttpClient Http = new() { Timeout = TimeSpan.FromSeconds(15) };

    public abstract string ProviderName { get; }
    public abstract bool IsConfigured { get; }

    /// <summary>The confirmed address behind a token that was made for this game; null for any other token.</summary>
    public abstract Task<string?> FindEmailAsync(string token);

    /// <summary>
    /// An error status becomes null, which callers treat as a refused token; a network failure
    /// still throws.
    /// </summary>
    protected static async Task<JsonObject?> AskAsync(string address)
    {
        using var answer = await Http.GetAsync(address);
        return answer.IsSuccessStatusCode ? Json.Parse(await answer.Content.ReadAsStringAsync()) : null;
    }
}

public sealed class GoogleIdentity : IdentityProvider
{
    public string address = "https://oauth2.googleapis.com/tokeninfo";
    public string clientId = "";

    public override string ProviderName => "google";
    public override bool IsConfigured => clientId != "";

    public override async Task<string?> FindEmailAsync(string token)
    {
        var info = await AskAsync($"{address}?id_token={Uri.EscapeDataString(token)}");
        // The audience must match, or a token issued to another application would sign its user in
        // here. The pattern covers both spellings, "true" and "1"; "false" gives null.
        return info.Text("aud") == clientId && info.Text("email_verified") is "true" or "1" ? info.Text("email") : null;
    }

    protected override void Created()
    {
        clientId = Vex.Args.AsString("-vexGoogleClientId", clientId);
        address = Vex.Args.AsString("-vexGoogleTokenInfo", address);
    }
}

public sealed class FacebookIdentity : IdentityProvider
{
    public string address = "https://graph.facebook.com";
    public string appId = "", appSecret = "";

    public override string ProviderName => "facebook";
    public override bool IsConfigured => appId != "" && appSecret != "";

    public override async Task<string?> FindEmailAsync(string token)
    {
        string user = Uri.EscapeDataString(token);
        // The app proves itself with its id and secret joined by "|", which is %7C when escaped.
        var check = await AskAsync($"{address}/debug_token?input_token={user}&access_token={appId}%7C{Uri.EscapeDataString(appSecret)}");
        // This has to come before the question for the address, which does not ask for which app
        // the token was made.
        if (check?["data"] is not { } data || data.Text("app_id") != appId || !data.Bool("is_valid")) return null;
        return (await AskAsync($"{address}/me?fields=email&access_token={user}")).Text("email") is { Length: > 0 } email ? email : null;
    }

    protected override void Created()
    {
        appId = Vex.Args.AsString("-vexFacebookAppId", appId);
        appSecret = Vex.Args.AsString("-vexFacebookAppSecret", appSecret);
        address = Vex.Args.AsString("-vexFacebookGraph", address);
    }
}
