/*
 * Builds an HTML page on top of an XmlDocument, which takes care of nesting and escaping. The
 * constructor lays out html, head and body; callers then fill Body, set Title, call AddMeta and
 * add to Links and Scripts. Those parts stay outside the tree until ToString puts them in their
 * places and returns the markup. Link and script objects create their nodes only then, through
 * ToNode, so they can be changed up to that moment.
 */
using System.Xml;

namespace Touchline;

/// <summary>An HTML page as a tree, written once.</summary>
public sealed class HtmlDocument
{
    readonly XmlDocument document = new();
    readonly XmlElement title;
    readonly List<XmlElement> metas = [];

    public HtmlDocument()
    {
        // An XmlDocument takes a single root element, and this is it; content goes below it, into
        // Head or Body.
        var html = AppendChild(CreateElement("html", true));
        html.SetAttribute("lang", "en");
        html.AppendChild(Head = CreateElement("head", true));
        // Created here but not attached, so that ToString can place it after the metas and links.
        title = CreateElement("title", true);
        title.InnerText = "New html document";
        html.AppendChild(Body = CreateElement("body", true));
    }

    public XmlElement Head { get; }
    public XmlElement Body { get; }
    public List<HtmlScriptElement> Scripts { get; } = [];
    public List<HtmlLinkElement> Links { get; } = [];

    public string Title
    {
        get => title.InnerText;
        set => title.InnerText = value;
    }

    /// <summary>A block always has an end tag, even when it is empty.</summary>
    public XmlElement CreateElement(string name, bool isBlock)
    {
        var element = document.CreateElement(name);
        // Even an empty text node counts as content, so the element is written as <p></p> and not
        // as <p />. HTML parsers ignore that slash on a block and would put what follows inside
        // it.
        if (isBlock) element.AppendChild(document.CreateTextNode(""));
        return element;
    }

    public XmlElement CreateElement(IHtmlElement element) => element.ToNode(document);

    public XmlElement AppendChild(XmlElement element) => (XmlElement)document.AppendChild(element)!;
    public XmlElement PrependChild(XmlElement element) => (XmlElement)document.PrependChild(element)!;

    /// <summary>
    /// One call makes one tag: ("name", "author"), ("content", "x") become two attributes of the
    /// same meta.
    /// </summary>
    public void AddMeta(params (string Name, string Value)[] attributes)
    {
        // Not a block, since meta has no end tag in HTML.
        var meta = CreateElement("meta", false);
        foreach (var (name, value) in attributes) meta.SetAttribute(name, value);
        metas.Add(meta);
    }

    public override string ToString()
    {
        // The metas come first because browsers look for the charset near the start of the page.
        // Metas and title are existing nodes that are attached here, but links and scripts get new
        // nodes at each call, so a second call would repeat them.
        foreach (var meta in metas) Head.AppendChild(meta);
        foreach (var link in Links) Head.AppendChild(link.ToNode(document));
        Head.AppendChild(title);
        // At the end of the body, so that the page's elements exist before the scripts run.
        foreach (var script in Scripts) Body.AppendChild(script.ToNode(document));
        // The doctype is put in front as text, as it isn't part of the tree.
        return "<!doctype html>" + document.OuterXml;
    }
}

public interface IHtmlElement
{
    XmlElement ToNode(XmlDocument document);
}

public abstract class HtmlElement : IHtmlElement
{
    public Dictionary<string, string> Attributes { get; } = [];

    public abstract XmlElement ToNode(XmlDocument document);

    /// <summary>The free attributes, then those of this kind of element that are set.</summary>
    protected void AssignAttributes(XmlElement element, params (string Name, string? Value)[] own)
    {
        // The free attributes go first, so a property such as Href wins over a free "href":
        // SetAttribute replaces a value of the same name. A property that is null or empty writes
        // nothing and leaves the free one standing.
        foreach (var (name, value) in Attributes) element.SetAttribute(name, value);
        foreach (var (name, value) in own)
            if (!string.IsNullOrEmpty(value)) element.SetAttribute(name, value);
    }
}

public sealed class HtmlLinkElement : HtmlElement
{
    public string? Href { get; set; }
    public string? Rel { get; set; }
    public string? Integrity { get; set; }
    public string? Crossorigin { get; set; }

    public override XmlElement ToNode(XmlDocument document)
    {
        // Gets no text node, because link has no end tag.
        var link = document.CreateElement("link");
        AssignAttributes(link, ("href", Href), ("rel", Rel), ("integrity", Integrity), ("crossorigin", Crossorigin));
        return link;
    }
}

public sealed class HtmlScriptElement : HtmlElement
{
    public string? Src { get; set; }
    public string? Integrity { get; set; }
    public string? Crossorigin { get; set; }

    /// <summary>Code of its own.</summary>
    public string? Script { get; set; }

    public override XmlElement ToNode(XmlDocument document)
    {
        var script = document.CreateElement("script");
        AssignAttributes(script, ("src", Src), ("integrity", Integrity), ("crossorigin", Crossorigin));
        script.AppendChild(document.CreateTextNode(Script ?? "")); // browsers skip a script without an end tag
        return script;
    }
}

/// <summary>Ids, classes and children of elements.</summary>
public static class XmlElementExtensions
{
    public static void SetId(this XmlElement element, string id) => element.SetAttribute("id", id);

    /// <summary>
    /// Takes several names at once, keeps their order and drops repeats: "row h-100" with "h-100
    /// p-2" added gives "row h-100 p-2".
    /// </summary>
    public static void AddClass(this XmlElement element, string className) => element.SetAttribute("class", string.Join(' ', ClassesOf(element).Union(Split(className))));

    public static void RemoveClass(this XmlElement element, string className)
    {
        // Compares whole names and takes one at a time: removing "row" leaves "row-2" alone. An
        // element without the attribute doesn't get an empty one.
        if (element.HasAttribute("class")) element.SetAttribute("class", string.Join(' ', ClassesOf(element).Where(name => name != className.Trim())));
    }

    /// <summary>Puts a new element at the end, with a class and a text where they are given.</summary>
    internal static XmlElement Add(this XmlElement parent, string name, string className = "", string text = "")
    {
        var child = parent.OwnerDocument.CreateElement(name);
        // Added even when the text is empty, for the sake of the end tag, as in CreateElement.
        child.AppendChild(parent.OwnerDocument.CreateTextNode(text));
        if (className != "") child.AddClass(className);
        parent.AppendChild(child);
        // The child and not the parent, so that chained calls go one level deeper each time.
        return child;
    }

    /// <summary>
    /// GetAttribute gives "" for a missing attribute, which splits into no names at all.
    /// </summary>
    static string[] ClassesOf(XmlElement element) => Split(element.GetAttribute("class"));
    static string[] Split(string names) => names.Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
