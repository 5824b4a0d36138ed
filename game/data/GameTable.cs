/*
 * Turns an XML table into records: Read loads the text, Rows finds the elements at a path, and the
 * caller's function builds a record from each Row. A Row reads child elements, not attributes, and
 * throws InvalidDataException on a bad one.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Turf;

namespace Touchline;

/// <summary>Reads the XML tables in content/Configs. What is missing or no number is named with file and line.</summary>
static class GameTable
{
    /// <summary>One record for each element at an absolute path such as "GameDataConfig/ClubList/Club".</summary>
    public static List<T> Read<T>(string resource, string path, Func<Row, T> read)
    {
        string text = Content.Resource<string>(resource) ?? throw new FileNotFoundException($"There is no game table {resource}");
        return [.. Rows(resource, text, path).Select(read)];
    }

    public static IEnumerable<Row> Rows(string name, string text, string path)
    {
        using var reader = XmlReader.Create(new StringReader(text), new() { DtdProcessing = DtdProcessing.Prohibit });
        // Line numbers are kept for Fault. The document is loaded whole, so the rows outlive the
        // reader.
        var root = XDocument.Load(reader, LoadOptions.SetLineInfo | LoadOptions.PreserveWhitespace).Root!;
        string[] names = path.Split('/');
        // A root of another name gives no rows and no error.
        IEnumerable<XElement> found = root.Name == names[0] ? [root] : [];
        foreach (string below in names[1..]) found = found.Elements(below);
        return found.Select(element => new Row(name, element));
    }

    public readonly struct Row(string table, XElement element)
    {
        /// <summary>
        /// An empty element gives empty text; only a missing one is a fault here.
        /// </summary>
        public string Text(string name) => element.Element(name)?.Value ?? throw Fault($"has no {name}");

        /// <summary>
        /// A sign may lead, as in -5; blanks, 5.0 or a number too big for int are faults.
        /// </summary>
        public int Int(string name) =>
            int.TryParse(Text(name), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) ? number : throw Fault($"{name} is no number");

        /// <summary>
        /// The decimal sign is a point, whatever the computer's language.
        /// </summary>
        public float Float(string name) =>
            float.TryParse(Text(name), NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : throw Fault($"{name} is no number");

        InvalidDataException Fault(string what) => new($"{table}, line {((IXmlLineInfo)element).LineNumber}: {element.Name} {what}");
    }
}
