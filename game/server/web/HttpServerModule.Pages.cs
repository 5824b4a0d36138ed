/*
 * Makes the built-in pages of the web server and serves their style sheet and script. StyledPage
 * gives an empty HtmlDocument with the common look; Page fills it with a heading, a text and
 * links, and the index, 401 and 404 pages are made from that. Listen calls RegisterStyles at each
 * start, since Stop clears the routes.
 */
using Turf;

namespace Touchline;

public partial class HttpServerModule
{
    /// <summary>
    /// Both the routes and the addresses in StyledPage are built from these names, so the two can't
    /// drift apart.
    /// </summary>
    const string StyleFile = "bootstrap.min.css", ScriptFile = "bootstrap.bundle.min.js";

    /// <summary>Served from here, so that the pages look right where there is no way to the internet.</summary>
    void RegisterStyles()
    {
        foreach (var (file, type) in ((string, string)[])[(StyleFile, "text/css"), (ScriptFile, "text/javascript")])
        {
            // Resources are looked up without the last extension: "bootstrap.min.css" is found as
            // "web/admin/bootstrap.min". A missing one is served as an empty body. The bytes are
            // read once per start and kept by the handler.
            byte[] content = Content.Resource<byte[]>("web/admin/" + Path.GetFileNameWithoutExtension(file)) ?? [];
            RegisterHttpRequestHandler(file, (_, response) =>
            {
                // Browsers may keep the file for a day before they ask again.
                response.Headers.CacheControl = "max-age=86400";
                return response.AnswerAsync(content, type);
            });
        }
    }

    protected virtual string DefaultIndexPageHtml() => Page("Home", "Home Page",
        "This is default Index page. You can override it by overloading DefaultIndexPageHtml method in HttpServerModule",
        ("Open master server info page", "info"), ("Open 404 page", "somwhere"));

    protected virtual string Default404Page() => Page("404", "404 Page",
        "This is default 404 page. You can override it by overloading Default404Page method in HttpServerModule",
        ("Open master server info page", "info"), ("Open home page", "/"));

    /// <summary>
    /// The pair of empty texts makes an empty list item, which serves as a gap above the link.
    /// </summary>
    protected virtual string Default401Page() => Page("401", "401 Unauthorized request",
        "This is default 401 page. You can override it by overloading Default401Page method in HttpServerModule",
        ("", ""), ("Input valid credentials", "/"));

    /// <summary>An empty page in the style of all of them.</summary>
    internal static HtmlDocument StyledPage(string title)
    {
        var html = new HtmlDocument { Title = title };
        html.AddMeta(("charset", "utf-8"));
        html.AddMeta(("name", "viewport"), ("content", "width=device-width, initial-scale=1"));
        // The leading slash makes the address work from a page at any depth. Browsers refuse a
        // file whose hash differs from Integrity, so whoever replaces the resource must replace
        // the hash here too, and likewise for the script below.
        html.Links.Add(new() { Href = "/" + StyleFile, Rel = "stylesheet", Integrity = "sha384-1BmE4kWBq78iYhFldvKuhfTAU6auU8tT94WrHftjDbrCEXSU1oBoqyl2QvZ6jIW3", Crossorigin = "anonymous" });
        html.Scripts.Add(new() { Src = "/" + ScriptFile, Integrity = "sha384-ka7Sk0Gln4gmtz2MlQnikT1wXgYsOg+OMhuP+IlRH9sENBO0LRn5q+8nbTov4+1p", Crossorigin = "anonymous" });
        return html;
    }

    static string Page(string word, string heading, string text, params (string Text, string Href)[] links)
    {
        var html = StyledPage($"{word} | {Vex.Name} {Vex.Version}");
        html.AddMeta(("name", "description"), ("content", "Relay Mere runs the servers of the game: accounts, rooms, matchmaking, rankings and chat."));
        html.AddMeta(("name", "author"), ("content", "Relay Mere"));
        html.Body.AddClass("vh-100");
        // Three nested blocks; the variable holds the innermost, which centres the content.
        var column = html.Body.Add("div", "container h-100").Add("div", "row h-100").Add("div", "col align-self-center text-center");
        column.Add("h2", text: $"{Vex.Name} {Vex.Version}");
        column.Add("h3", "display-3", heading);
        column.Add("p", text: text);
        column.Add("p");
        var list = column.Add("ul", "list-unstyled");
        foreach (var (link, href) in links)
        {
            var item = list.Add("li");
            // A link without a text leaves its item empty.
            if (link != "") item.Add("a", text: link).SetAttribute("href", href);
        }
        return html.ToString();
    }
}
