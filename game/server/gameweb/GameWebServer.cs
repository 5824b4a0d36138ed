/*
 * Serves the game's files over HTTP and stores the saves that users upload. Started reads the
 * settings, prepares the folder, the optional database access and the seed saves, and only then
 * listens. HandleAsync sends each request either to TakeSaveAsync, which finds the user by his
 * token and writes his save, or to SendAsync, which finds the file to send. FileOf gives uploads,
 * downloads and seeds the same file for a name, so all three must go through it.
 */
using System.Net;
using System.Net.Http.Headers;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Turf;

namespace Touchline;

/// <summary>The game's web server: users' saves, and the files for version, news and market. A save is taken only from the user who is signed in to its account.</summary>
public sealed class GameWebServer : Component
{
    /// <summary>
    /// 8 &lt;&lt; 20 is 8388608, or 8 MiB. The limit is for the whole request body, so the JSON
    /// around a save counts too.
    /// </summary>
    const int LargestSave = 8 << 20; // bytes
    const string ProfileMark = "_profile";

    public string address = VexArgs.Loopback;
    public int port = 8080; // 0: this server has no web server
    public string path = "/kickvault";
    public string savesFolder = "saves"; // below the server's own
    public bool hasSeeds = true;
    public Sql.AccountsDatabaseAccessorFactory? databaseAccessorFactory; // for a web server away from the master server

    /// <summary>
    /// Stays null when the port is 0 or the address can't be used, which is how IsRunning tells.
    /// </summary>
    KestrelHost? _server;

    public bool IsRunning => _server != null;

    protected override void Started()
    {
        (address, port) = (Vex.Args.AsString("-vexGameWebAddress", address), Vex.Args.AsInt("-vexGameWebPort", port));
        if (port == 0) return;
        Directory.CreateDirectory(savesFolder);
        if (databaseAccessorFactory != null)
        {
            // A missing file throws here, before anything listens.
            databaseAccessorFactory.Configure(DataFolder.Text("MasterConfig.xml") ?? throw new FileNotFoundException("There is no MasterConfig.xml"));
            databaseAccessorFactory.CreateAccessors();
        }
        // Done before listening, so the first request already finds the seeds.
        if (hasSeeds) SaveSeeds();
        try
        {
            _server = KestrelHost.Start(options =>
            {
                options.Limits.MaxRequestBodySize = LargestSave;
                // The address may be an IP address or a host name; for a name, the first address
                // it resolves to is used.
                options.Listen(IPAddress.TryParse(address, out var ip) ? ip : Dns.GetHostAddresses(address)[0], port);
            }, HandleAsync);
        }
        catch (IOException e)
        {
            // A port in use does not stop the rest of the server: the failure is logged, and it
            // goes on without web server.
            Log.Error($"The game's web server can't listen on {address}:{port}: {e.Message}");
            return;
        }
        Log.Debug($"The game's web server listens on http://{address}:{port}{path}");
    }

    protected override void Destroyed() => _server?.Dispose();

    void SaveSeeds()
    {
        // Files that exist are left alone, or each start would throw away what a seed user has
        // saved since.
        foreach (var user in SeedUser.All())
            if (FileOf(user.Name + ProfileMark) is var file && !File.Exists(file)) Write(file, user.PackedSave());
    }

    async Task HandleAsync(HttpContext context)
    {
        // The query is cut off before decoding, so an escaped question mark stays part of the
        // name: "/kickvault/data/a%3Fb.txt?x=1" becomes "/kickvault/data/a?b.txt".
        string target = Uri.UnescapeDataString(context.Features.Get<IHttpRequestFeature>()!.RawTarget.Split('?')[0]);
        // The added slash keeps out paths that merely begin alike, such as "/kickvaults/x".
        if (!target.StartsWith(path + "/", StringComparison.Ordinal)) context.Response.StatusCode = StatusCodes.Status404NotFound;
        else if (HttpMethods.IsPost(context.Request.Method) && target == path + "/upload1.php") await TakeSaveAsync(context);
        else if (HttpMethods.IsGet(context.Request.Method)) await SendAsync(context.Response, target[(path.Length + 1)..]);
        else context.Response.StatusCode = StatusCodes.Status405MethodNotAllowed;
    }

    /// <summary>Saves come from the server's own folder, everything else from there or from what the game ships.</summary>
    Task SendAsync(HttpResponse response, string name)
    {
        // Cuts 5 characters in front and 4 at the end: "data/user1_profile.txt" asks for the save
        // "user1_profile", which FileOf maps to its file.
        if (name.StartsWith("data/", StringComparison.Ordinal) && name.EndsWith(".txt", StringComparison.Ordinal)) return SendFileAsync(response, name, FileOf(name[5..^4]));
        // The first place wins, so a file in the server's own web folder hides the shipped one of
        // that name.
        string[] places = [Path.GetFullPath("web"), Path.Combine(Path.GetFullPath(Content.Root), "web")];
        // GetFullPath resolves "..", and the result must still begin with the folder and a
        // separator. So "../x" is dropped, and so is a path into a neighbour such as "web2".
        string? file = places.Select(place => (place, file: Path.GetFullPath(Path.Combine(place, name))))
            .Where(found => found.file.StartsWith(found.place + Path.DirectorySeparatorChar, StringComparison.Ordinal) && File.Exists(found.file)).Select(found => found.file).FirstOrDefault();
        return SendFileAsync(response, name, file ?? "");
    }

    static async Task SendFileAsync(HttpResponse response, string name, string file)
    {
        if (!File.Exists(file))
        {
            response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        response.ContentType = Path.GetExtension(name) switch { ".png" => "image/png", ".xml" => "text/xml; charset=utf-8", _ => "text/plain; charset=utf-8" };
        await response.SendFileAsync(file);
    }

    async Task TakeSaveAsync(HttpContext context)
    {
        // Comes before the body is read, so an upload without a valid token costs no reading or
        // parsing.
        string? user = await FindUserAsync(context.Request);
        if (user == null)
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return;
        }
        using var body = new StreamReader(context.Request.Body);
        var save = Json.Parse(await body.ReadToEndAsync());
        string name = save.Text("name"), data = save.Text("data");
        // A user may write two names, his own and that with the mark: "user1" may save "user1" and
        // "user1_profile", but not "user2".
        if (name == "" || data == "") context.Response.StatusCode = StatusCodes.Status400BadRequest;
        else if (name != user && name != user + ProfileMark) context.Response.StatusCode = StatusCodes.Status403Forbidden;
        else
        {
            Write(FileOf(name), data);
            await context.Response.AnswerAsync("ok", "text/plain");
        }
    }

    /// <summary>The sign-in token in "Authorization: Bearer …" proves the account.</summary>
    static async Task<string?> FindUserAsync(HttpRequest request)
    {
        // A missing header, another scheme or an empty token gives null, which the caller answers
        // with 403.
        if (!AuthenticationHeaderValue.TryParse(request.Headers.Authorization, out var proof) || proof is not { Scheme: "Bearer", Parameter: { Length: > 0 } token }) return null;
        var store = Vex.Server.DbAccessors.GetAccessor<IAccountsDatabaseAccessor>();
        // Without an account store nobody can be confirmed, so uploads are refused.
        return store == null ? null : (await store.GetAccountByTokenAsync(token))?.Username;
    }

    /// <summary>One file for each name, whatever signs it has.</summary>
    string FileOf(string name) => Path.Combine(savesFolder, Uri.EscapeDataString(name) + ".txt");

    /// <summary>Beside the old file first, then in its place: nobody reads half a save, and a crash loses neither.</summary>
    static void Write(string file, string data)
    {
        // The random part gives each write its own file, so two uploads of one save don't collide;
        // the last one moved stays.
        string fresh = $"{file}.{Guid.NewGuid():N}";
        // The block closes the stream before the move, which could otherwise fail on a file still
        // open.
        using (var stream = new FileStream(fresh, FileMode.CreateNew, FileAccess.Write))
        {
            stream.Write(data.ToBytes());
            // The bytes must be on the disk before the move, or a crash could leave the new name
            // on an incomplete file.
            stream.Flush(flushToDisk: true);
        }
        File.Move(fresh, file, overwrite: true);
    }
}
