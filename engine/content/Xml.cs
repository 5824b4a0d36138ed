using System.Xml;
using System.Xml.Serialization;

namespace Turf;

/// <summary>Tables and settings that come as XML texts. Document types are refused.</summary>
public static class Xml
{
    static readonly Dictionary<(Type, string?), XmlSerializer> Serializers = [];
    static readonly XmlReaderSettings Safe = new() { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null };

    /// <summary>A document for absolute paths such as "/GameDataConfig/MediaServer"; inner texts keep their spaces.</summary>
    public static XmlDocument Parse(string text)
    {
        var document = new XmlDocument { XmlResolver = null };
        using var reader = XmlReader.Create(new StringReader(text), Safe);
        document.Load(reader);
        return document;
    }

    /// <summary>An object by the rules of <see cref="XmlSerializer"/>; flat repeated elements are lists marked [XmlElement].</summary>
    public static T Read<T>(string text, string? root = null) where T : class
    {
        using var reader = XmlReader.Create(new StringReader(text), Safe);
        return (T)SerializerOf(typeof(T), root).Deserialize(reader)!;
    }

    // Kept, because each one made with its own root holds on to generated code.
    static XmlSerializer SerializerOf(Type type, string? root)
    {
        lock (Serializers)
        {
            if (!Serializers.TryGetValue((type, root), out var known))
                Serializers[(type, root)] = known = root == null ? new(type) : new(type, new XmlRootAttribute(root));
            return known;
        }
    }
}
