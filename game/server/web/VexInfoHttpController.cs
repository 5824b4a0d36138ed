/*
 * Answers two requests about the running server: "info" with an HTML page and "info-json" with the
 * modules' JSON. Initialize registers both, takes the machine's figures once and starts the lookup
 * of the public address in the background. InfoPage builds a new document for each request, from
 * those stored figures and from server and module information read at that moment. The Add helpers
 * below it create the tables and rows.
 */
using System.Xml;
using Microsoft.AspNetCore.Http;

namespace Touchline;

/// <summary>Describes the running server and its modules, as a page and as JSON.</summary>
public sealed class VexInfoHttpController : HttpController
{
    const string Table = "table table-bordered table-striped table-hover table-sm";

    VexProperties systemInfo = new();
    /// <summary>
    /// Written by a pool thread and read by whichever thread builds a page, hence volatile. It
    /// stays empty until the lookup is done, and also if that fails, because nobody awaits the
    /// task.
    /// </summary>
    volatile string publicIp = "";

    public override void Initialize(HttpServerModule httpServer)
    {
        base.Initialize(httpServer);
        httpServer.RegisterHttpRequestHandler("info", (_, response) => response.AnswerAsync(InfoPage()));
        httpServer.RegisterHttpRequestHandler("info-json", ShowJson);
        // Taken once, so the page keeps showing the machine's figures as they were at this call.
        systemInfo = SystemInfoPacket.OfThisMachine("").ToProperties();
        _ = Task.Run(() => publicIp = Vex.Helper.GetPublicIp()); // may take a while, and the server shall start
    }

    Task ShowJson(HttpRequest request, HttpResponse response)
    {
        // Both headers get "*", which lets browser scripts from pages of other origins read this
        // answer.
        response.Headers.AccessControlAllowOrigin = response.Headers.AccessControlAllowMethods = "*";
        var json = VexJson.EmptyObject;
        json.AddField("modules", new VexJson(MasterServer.GetInitializedModules().Select(module => module.JsonInfo()).ToArray()));
        return response.AnswerJsonAsync(json);
    }

    string InfoPage()
    {
        var html = HttpServerModule.StyledPage("VEX Info");
        html.Body.AddClass("body");
        var container = html.Body.Add("div", "container-fluid pt-5");
        container.Add("h1", text: $"{Vex.Name} {Vex.Version}");
        var row = container.Add("div", "row");
        var left = row.Add("div", "col-md-4");

        left.Add("h2", text: "System Info");
        AddRows(AddTable(left, "mb-5", ("#", "200"), ("Name", "")), systemInfo);

        var serverInfo = MasterServer.Info();
        serverInfo.Set("Public Ip", publicIp);
        left.Add("h2", text: "Server Info");
        AddRows(AddTable(left, "mb-5", ("#", "200"), ("Value", "")), serverInfo);

        var right = row.Add("div", "col-md-8");
        right.Add("h2", text: "Modules");
        var modules = AddTable(right, "", ("#", "50"), ("Name", ""), ("Info", ""));
        int number = 0;
        // The number is raised before use, so the first module is 1.
        foreach (var module in MasterServer.GetInitializedModules()) AddModule(modules, ++number, module);
        return html.ToString();
    }

    static void AddModule(XmlElement modules, int number, IBaseServerModule module)
    {
        var row = modules.Add("tr");
        AddHead(row, number.ToString(), "");
        row.Add("td", text: module.GetType().Name);
        var cell = row.Add("td");
        try
        {
            // Modules run their own code here. One that throws only turns its own row red and
            // shows the exception there, and the rows after it are still added.
            var info = module.Info();
            AddRows(cell.Add("table", Table).Add("tbody"), info, "30%");
        }
        catch (Exception e)
        {
            row.AddClass("table-danger");
            cell.AddClass("text-break");
            // Setting InnerText replaces all children of the cell, so a table begun before the
            // exception disappears, and markup characters in the text are escaped.
            cell.InnerText = e.ToString();
        }
    }

    /// <summary>With a head; returns the body.</summary>
    static XmlElement AddTable(XmlElement parent, string className, params (string Text, string Width)[] columns)
    {
        var table = parent.Add("table", $"{Table} {className}");
        var head = table.Add("thead").Add("tr");
        foreach (var (text, width) in columns)
        {
            var cell = head.Add("th", text: text);
            // An empty width leaves out both attributes: ("#", "200") gets scope and width,
            // ("Name", "") gets neither.
            if (width == "") continue;
            cell.SetAttribute("scope", "col");
            cell.SetAttribute("width", width);
        }
        return table.Add("tbody");
    }

    static void AddRows(XmlElement body, VexProperties values, string width = "")
    {
        foreach (var (key, value) in values)
        {
            var row = body.Add("tr");
            AddHead(row, key, width);
            row.Add("td", text: value);
        }
    }

    static void AddHead(XmlElement row, string text, string width)
    {
        var head = row.Add("th", text: text);
        head.SetAttribute("scope", "row");
        // Here an empty width leaves out only the width; the scope is set in either case.
        if (width != "") head.SetAttribute("width", width);
    }
}
