/*
 * Builds one HTML page from text resources and serves it, together with JSON figures about the
 * servers that the dashboard module knows. Started puts the page together by replacing markers and
 * keeps it in appHtml. Initialize ties request names to answers. The page handler reads appHtml at
 * each request, so it answers with an empty text until Started has finished, while the JSON
 * handlers go through the module's collections anew each time.
 */
using Microsoft.AspNetCore.Http;
using Turf;

namespace Touchline;

/// <summary>A part of the dashboard page: its name stands in the main script where its own script goes.</summary>
public sealed class VexDashboardComponent
{
    public string name = "";
    public string htmlTemplate = ""; // addresses of texts
    public string vueScript = "";
}

/// <summary>The dashboard page, and the figures of all reporting servers that it shows.</summary>
public sealed class VexDashboardHttpController : HttpController
{
    const string VEX_TITLE = "#vexTitle", VEX_VERSION = "#vexVersion", VEX_LOGO = "#vexLogo", JS_OUTPUT = "#jsOutput", VUE_COMPONENT_TEMPLATE = "#vueComponentTemplate";

    public DashboardModule dashboardModule = null!;
    public string appHtmlFile = ""; // addresses of texts
    public string appVueFile = "";
    public List<VexDashboardComponent> appComponents = [];
    public Texture? logoImage;

    string appHtml = "";

    /// <summary>The page is put together once.</summary>
    protected override void Started()
    {
        string appVue = TextOf(appVueFile);
        // Of several components with one name the first counts. Each replacement works on the text
        // so far, so a component's script may hold the name of a later component, which is then
        // filled in too.
        foreach (var component in appComponents.DistinctBy(component => component.name))
            appVue = appVue.Replace(component.name, TextOf(component.vueScript).Replace(VUE_COMPONENT_TEMPLATE, TextOf(component.htmlTemplate)));
        // The script goes in first, so title, version and logo markers inside scripts and
        // templates are replaced as well. Without a logo image the data address ends after its
        // comma.
        appHtml = TextOf(appHtmlFile).Replace(JS_OUTPUT, appVue).Replace(VEX_TITLE, Vex.Name).Replace(VEX_VERSION, Vex.Version)
            .Replace(VEX_LOGO, "data:image/png;base64," + Convert.ToBase64String(logoImage?.ToPng() ?? []));
    }

    public override void Initialize(HttpServerModule httpServer)
    {
        base.Initialize(httpServer);
        httpServer.RegisterHttpRequestHandler("dashboard", (_, response) => response.AnswerAsync(appHtml));
        httpServer.RegisterHttpRequestHandler("get-system-info", (_, response) => ShowAsync(response, dashboardModule.SystemInfo, packet => packet.ToJson()));
        httpServer.RegisterHttpRequestHandler("get-server-info", (_, response) => ShowAsync(response, dashboardModule.ServerInfo, packet => packet.ToJson()));
        httpServer.RegisterHttpRequestHandler("get-modules-info", (_, response) => ShowAsync(response, dashboardModule.ModulesInfo, modules => new(modules.Select(module => module.Data).ToArray())));
    }

    /// <summary>A field for every reporting server.</summary>
    static Task ShowAsync<T>(HttpResponse response, IEnumerable<KeyValuePair<string, T>> sources, Func<T, VexJson> toJson)
    {
        var json = new VexJson();
        foreach (var (source, info) in sources) json.AddField(source, toJson(info));
        return response.AnswerJsonAsync(json);
    }

    /// <summary>
    /// A missing text throws out of Started before appHtml is assigned.
    /// </summary>
    static string TextOf(string address) => Content.Resource<string>(address) ?? throw new FileNotFoundException($"There is no text \"{address}\" for the dashboard");
}
