using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace Turf;

/// <summary>Writes what one XML file says into the public fields of objects, and reports what doesn't fit with file and line.</summary>
sealed class ContentReader(string file)
{
    /// <summary>What "#Name" and "#/Path/Name" mean where the reader is; absent outside of scenes and templates.</summary>
    public Func<string, SceneObject?>? FindObject;

    public static XElement Parse(string text)
    {
        using var reader = XmlReader.Create(new StringReader(text), new() { DtdProcessing = DtdProcessing.Prohibit });
        return XDocument.Load(reader, LoadOptions.SetLineInfo).Root!;
    }

    public void Fault(XObject at, string what) => Content.Report(new(file, ((IXmlLineInfo)at).LineNumber, what));

    /// <summary>Attributes and child elements go to the members of their names.</summary>
    public void Fill(object target, XElement element)
    {
        foreach (var attribute in element.Attributes())
            if (!attribute.IsNamespaceDeclaration) Set(target, attribute.Name.LocalName, attribute);
        foreach (var child in element.Elements())
            if (child.Name.LocalName != "on" || target is not Component) Set(target, child.Name.LocalName, child);
    }

    /// <summary>Sets one member from an attribute or an element.</summary>
    public void Set(object target, string name, XObject source)
    {
        if (Members.Of(target.GetType()).Find(name) is not { CanBeRead: true } member)
        {
            string hint = target is Component && target.GetType().GetProperty(name) != null ? " that content may write; mark the property [Authored]" : "";
            Fault(source, $"{target.GetType().Name} has no field \"{name}\"{hint}");
            return;
        }
        try
        {
            object? value = source is XElement element ? Read(member.Type, element, member.Get(target)) : Read(member.Type, ((XAttribute)source).Value);
            if (member.IsReadOnly) Refill((IList)member.Get(target)!, (IList)value!);
            else member.Set(target, value);
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            Fault(source, $"{target.GetType().Name}.{member.Name}: {e.Message}");
        }
    }

    /// <summary>Names every field that may not stay empty and did.</summary>
    public void ReportForgotten(object target, XElement element)
    {
        foreach (var member in Members.Of(target.GetType()).Values)
            if (member.MustBeSet && member.Get(target) == null) Fault(element, $"{target.GetType().Name}.{member.Name} isn't set");
    }

    object? Read(Type type, XElement element, object? present)
    {
        if (ItemType(type) is { } item)
        {
            if (!element.HasElements) return Read(type, element.Value);
            return Collect(type, item, [.. element.Elements().Select(child => ReadItem(item, child))]);
        }
        if (!IsRecord(type) || (!element.HasElements && !element.HasAttributes && element.Value.Trim() != "")) return Read(type, element.Value);

        object record = present ?? Activator.CreateInstance(type)!;
        Fill(record, element);
        return record;
    }

    /// <summary>An item's element may name a class derived from the list's.</summary>
    object? ReadItem(Type item, XElement element) =>
        Read(IsRecord(item) && !item.IsValueType && Classes.Find(element.Name.LocalName, item) is { } derived ? derived : item, element, null);

    public object? Read(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return text;
        if (ItemType(type) is { } item) return Collect(type, item, [.. Split(text, item).Select(word => Read(item, word))]);
        if (text == "" && !type.IsValueType) return null;
        if (text.StartsWith('#') && FindObject != null && !type.IsValueType) return Refer(type, text);
        if (HasSimpleForm(type)) return ReadSimple(type, text);
        if (Content.Get(type, text) is { } asset) return asset;

        if (typeof(SceneObject).IsAssignableFrom(type) || typeof(Component).IsAssignableFrom(type) || type.IsInterface)
            if (Content.Get(typeof(Template), text) is Template template && Part(type, template.Source) is { } part) return part;
        throw new FormatException($"there is no {type.Name} \"{text}\"");
    }

    object Refer(Type type, string text)
    {
        var found = FindObject!(text[1..]) ?? throw new FormatException($"there is no object \"{text}\"");
        return Part(type, found) ?? throw new FormatException($"{text} has no {type.Name}");
    }

    static object? Part(Type type, SceneObject o) => type.IsAssignableFrom(typeof(SceneObject)) ? o : type == typeof(Template) ? new Template(o) : o.Get(type);

    /// <summary>Numbers, texts, enumerations, vectors and everything with a Parse of its own.</summary>
    public static object? ReadSimple(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string) || type == typeof(object)) return text;
        text = text.Trim();
        if (type.IsEnum)
            return Enum.TryParse(type, text, out object? exact) || Enum.TryParse(type, text, ignoreCase: true, out exact) ? exact : throw new FormatException($"no {type.Name} \"{text}\"");
        if (type == typeof(bool))
            return text is "yes" or "true" or "True" or "1" || (text is "no" or "false" or "False" or "0" ? false : throw new FormatException($"\"{text}\" is neither yes nor no"));
        if (type.IsPrimitive) return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        if (type == typeof(Vector2)) return new Vector2(Numbers(text, 2));
        if (type == typeof(Vector3)) return new Vector3(Numbers(text, 3));
        if (type == typeof(Vector4)) return new Vector4(Numbers(text, 4));
        if (type == typeof(Quaternion)) return Geometry.FromEuler(new Vector3(Numbers(text, 3)));
        if (ParserOf(type) is { } parse) return parse.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text], null);
        throw new FormatException($"a {type.Name} can't be read from a text");
    }

    static bool HasSimpleForm(Type type) => type.IsValueType || type == typeof(object) || ParserOf(type) != null;

    static MethodInfo? ParserOf(Type type) => type.GetMethod("Parse", BindingFlags.Static | BindingFlags.Public, [typeof(string)]);

    static float[] Numbers(string text, int count)
    {
        string[] words = text.Split([' ', ',', '\n', '\t'], StringSplitOptions.RemoveEmptyEntries);
        if (words.Length != count) throw new FormatException($"\"{text}\" should be {count} numbers");
        return [.. words.Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
    }

    /// <summary>"; " between items; numbers and names of enumerations may also be parted by spaces or commas.</summary>
    static string[] Split(string text, Type item) =>
        text.Split(item.IsPrimitive || item.IsEnum ? [';', ',', ' ', '\n', '\t'] : [';'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    static Type? ItemType(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        if (!type.IsGenericType) return null;
        var kind = type.GetGenericTypeDefinition();
        return kind == typeof(List<>) || kind == typeof(IReadOnlyList<>) || kind == typeof(IList<>) || kind == typeof(IEnumerable<>) ? type.GetGenericArguments()[0] : null;
    }

    static object Collect(Type type, Type item, object?[] values)
    {
        var array = Array.CreateInstance(item, values.Length);
        for (int i = 0; i < values.Length; i++) array.SetValue(values[i], i);
        return type.IsArray ? array : Activator.CreateInstance(typeof(List<>).MakeGenericType(item), array)!;
    }

    static void Refill(IList list, IList values)
    {
        list.Clear();
        foreach (object? value in values) list.Add(value);
    }

    /// <summary>A plain group of fields, written as an element.</summary>
    static bool IsRecord(Type type) =>
        Classes.IsOurs(type) && !type.IsEnum && !type.IsAbstract && !typeof(Component).IsAssignableFrom(type) && ParserOf(type) == null
        && (type.IsValueType || type.GetConstructor([]) != null);
}
