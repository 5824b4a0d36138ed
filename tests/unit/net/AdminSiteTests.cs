/*
 * Tests the HTTP pages of a server and its dashboard over real connections on 127.0.0.1.
 * StartServer brings up the modules on a free port, and Ask sends one request and returns status
 * and body. StartWithDashboard loads the dashboard scene first, then the connector that points at
 * its port, then the server that reports. Connections and reports move on only while the scene is
 * stepped, which is why the dashboard tests wait with Until before they look.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Http.Headers;

namespace Touchline.Tests;

/// <summary>The administrative pages of a server and of the dashboard that it reports to.</summary>
public sealed class AdminSiteTests : IDisposable
{
    const string Credentials = "qorvu:qorvu";

    readonly TestScene _scene = new();
    readonly HttpClient _browser = new();

    public void Dispose()
    {
        Loop.Reset();
        _browser.Dispose();
    }

    /// <summary>
    /// Paths match without regard to case and with a query, but not with a slash at the end:
    /// INDEX?x=1 gives 200 and index/ gives 404. A page that exists only for GET answers a POST
    /// with 400.
    /// </summary>
    [Theory]
    [InlineData("GET", "", Credentials, 200, "Home Page")]
    [InlineData("GET", "INDEX?x=1", Credentials, 200, "Home Page")]
    [InlineData("GET", "index/", Credentials, 404, "404 Page")]
    [InlineData("GET", "info", Credentials, 200, "Hello, Pong!")]
    [InlineData("GET", "info", null, 401, "Input valid credentials")]
    [InlineData("GET", "info", "qorvu:wrong", 401, "Input valid credentials")]
    [InlineData("GET", "info-json", Credentials, 200, "\"name\":\"PingModule\"")]
    [InlineData("POST", "info", Credentials, 400, "There is no such controller")]
    [InlineData("POST", "broken", Credentials, 500, "on purpose")]
    [InlineData("DELETE", "info", Credentials, 405, "")]
    public void Pages_answer_whoever_has_the_credentials(string method, string page, string? credentials, int status, string text)
    {
        var web = StartServer();
        // Throws a message of its own, so that the row for this page can check that the exception
        // becomes a 500 with that text in the body.
        web.RegisterHttpRequestHandler("broken", HttpServerModule.HttpMethod.POST, (_, _) => throw new InvalidOperationException("on purpose"));

        var (answered, body) = Ask(web, new(method), page, credentials);
        Assert.Equal(status, (int)answered);
        // Decoded first, since encoded quotes in the page would keep a text such as
        // "name":"PingModule" from being found.
        Assert.Contains(text, WebUtility.HtmlDecode(body));
        Assert.Equal(HttpStatusCode.OK, Ask(web, HttpMethod.Get, "", Credentials).Status); // whatever came before
    }

    [Fact]
    public void Built_in_credentials_serve_on_this_machine_only()
    {
        // Listening on all addresses with the built-in credentials is refused: the error names the
        // argument for a password, and even a request from this machine finds no server.
        var web = StartServer(web => web.httpAddress = "0.0.0.0");
        Assert.Contains(_scene.Errors, error => error.Contains("-vexWebServerPassword"));
        Assert.Throws<HttpRequestException>(() => Ask(web, HttpMethod.Get, "", Credentials));
    }

    [BrowserFact]
    public void A_browser_shows_the_pages_with_live_figures()
    {
        string pictures = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pages")).FullName; // they stay, to look at
        var (web, dashboard) = StartWithDashboard();
        // The page can list PingModule only after a first report has arrived.
        _scene.Until(() => dashboard.ModulesInfo.Values.Any(modules => modules.Exists(module => module.Module == "PingModule")));

        Assert.Contains("Home Page", Browse(web.httpPort, "home", Path.Combine(pictures, "home.png")));
        Assert.Contains("PingModule", Browse(web.httpPort, "info", Path.Combine(pictures, "info.png")));
        string page = Browse(WebOf(dashboard).httpPort, "dashboard", Path.Combine(pictures, "dashboard.png"));
        Assert.Contains("Server_", page);
        Assert.Contains("<summary>PingModule</summary>", page);
        // GetFiles doesn't enter subfolders, so the browser's own profile beside the pictures
        // isn't counted. The size tells a real picture from an empty file.
        Assert.Equal(3, Directory.GetFiles(pictures).Count(file => new FileInfo(file).Length > 5_000));
    }

    [Fact]
    public void Who_stays_away_disappears_from_the_dashboard()
    {
        var (_, dashboard) = StartWithDashboard();
        _scene.Until(() => dashboard.ServerInfo.Values.Any(info => info.InitializedModules > 0));

        // A reconnect must not leave a second entry: after a second of steps there is still
        // exactly one server.
        DashboardConnectionHelper.Instance!.Connection!.Reconnect();
        _scene.Step(seconds: 1);
        Assert.Single(dashboard.ServerInfo);
        // Instance is used once more after its object is removed, so it has to keep its connection
        // beyond that.
        DashboardConnectionHelper.Instance.Object.Remove();
        DashboardConnectionHelper.Instance.Connection.Close();
        _scene.Until(() => dashboard.ServerInfo.IsEmpty && dashboard.SystemInfo.IsEmpty && dashboard.ModulesInfo.IsEmpty);
    }

    [Fact]
    public void Who_is_back_before_his_old_connection_ends_stays_on_the_dashboard()
    {
        var server = TestServer.Start(modules => modules.Add<DashboardModule>());
        // Both connections join the dashboard, yet they share one entry. Closing the older one
        // must not take that entry away from the newer one.
        var (old, _) = (Join(), Join());
        old.Close();
        _scene.Until(() => server.CurrentPeersCount == 1);
        // Leaves time for a delayed clean-up of the closed connection, which would show as a
        // missing entry below.
        _scene.Step(seconds: 12);
        Assert.Single(server.GetModule<DashboardModule>()!.ServerInfo);

        IClientSocket Join()
        {
            var connection = server.Connect();
            _scene.Until(() => connection.Status == ConnectionStatus.Connected);
            Assert.Equal(ResponseStatus.Success, _scene.Ask(connection, MessageHelper.Create(VexOpCodes.JoinDashboard, "master")).Status);
            return connection;
        }
    }

    static HttpServerModule StartServer(Action<HttpServerModule>? wire = null)
    {
        var server = TestServer.Start(modules =>
        {
            modules.Add<PingModule>();
            modules.Add<HttpServerModule>(web =>
            {
                // Set before wire runs, so a caller can still override the port or any other
                // setting.
                web.httpPort = TestServer.FreePort();
                wire?.Invoke(web);
            });
            modules.Add<VexInfoHttpController>();
            modules.Add<AnalyticsModule>();
        });
        return server.GetModule<HttpServerModule>()!;
    }

    /// <summary>The dashboard as its scene has it, on free ports, and a server that reports to it.</summary>
    (HttpServerModule Web, DashboardModule Dashboard) StartWithDashboard()
    {
        int port = TestServer.FreePort();
        // The ports are swapped as plain text: 5100 is replaced wherever it stands in the scene,
        // so no other value there may contain these digits.
        _scene.Load(File.ReadAllText(Path.Combine(Content.Root, "scenes/DashboardServer.xml")).Replace("<scene>", "").Replace("</scene>", "")
            .Replace("5100", port.ToString()).Replace("5057", TestServer.FreePort().ToString()));
        new SceneObject("To the dashboard").Add<DashboardConnectionHelper>(helper => (helper.serverPort, helper.timeout) = (port, 60));
        _scene.Step();
        // The server starts before the dashboard is looked up, but its reports arrive only with
        // later steps.
        return (StartServer(), World.First<DashboardModule>()!);
    }

    static HttpServerModule WebOf(DashboardModule dashboard) => dashboard.Server.GetModule<HttpServerModule>()!;

    (HttpStatusCode Status, string Body) Ask(HttpServerModule web, HttpMethod method, string page, string? credentials)
    {
        using var request = new HttpRequestMessage(method, $"http://127.0.0.1:{web.httpPort}/{page}");
        // A null sends no header at all, a case of its own beside wrong credentials, though both
        // end in 401.
        if (credentials != null) request.Headers.Authorization = new AuthenticationHeaderValue("Basic", Convert.ToBase64String(credentials.ToBytes()));
        using var answer = _browser.Send(request);
        return (answer.StatusCode, new StreamReader(answer.Content.ReadAsStream()).ReadToEnd());
    }

    /// <summary>The page as its scripts have left it.</summary>
    static string Browse(int port, string page, string picture)
    {
        // The time budget gives the page's scripts up to 3000 ms of virtual time before the DOM is
        // written out, so live figures can be in it.
        string[] arguments = ["--headless", "--no-sandbox", "--disable-gpu", "--window-size=1280,900", "--virtual-time-budget=3000", $"--user-data-dir={Path.GetDirectoryName(picture)}/browser",
            $"--screenshot={picture}", "--dump-dom", $"http://{Credentials}@127.0.0.1:{port}/{page}"];
        using var browser = Process.Start(new ProcessStartInfo(BrowserFactAttribute.Path!, arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        // Error output has to be drained while the other stream is read. If its pipe filled up,
        // the browser would block and ReadToEnd would not return.
        browser.ErrorDataReceived += static (_, _) => { };
        browser.BeginErrorReadLine();
        string text = browser.StandardOutput.ReadToEnd();
        browser.WaitForExit();
        return text;
    }
}

/// <summary>Runs where there is a chromium.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class BrowserFactAttribute : FactAttribute
{
    /// <summary>
    /// The first file named chromium in the folders of PATH, or null if there is none. The property
    /// hides System.IO.Path within this class, hence the full names.
    /// </summary>
    public static string? Path { get; } = (Environment.GetEnvironmentVariable("PATH") ?? "").Split(System.IO.Path.PathSeparator)
        .Select(folder => System.IO.Path.Combine(folder, "chromium")).FirstOrDefault(File.Exists);

    public BrowserFactAttribute()
    {
        // A test with Skip set is reported as skipped and not as failed, so machines without the
        // browser still pass.
        if (Path == null) Skip = "There is no chromium on this machine";
    }
}
