using System.Collections;
using System.Numerics;
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;

namespace Turf;

/// <summary>The ways in which the game's texts are written and read; names, order and null rules are contracts with saves and peers.</summary>
/// <remarks>Mark what isn't written with [JsonIgnore] and other names with [JsonPropertyName].</remarks>
public static class Json
{
    static readonly JsonSerializerOptions
        Records = Options(OnlyFields, InDeclaredOrder, WithoutNulls),
        Mapping = Options(InDeclaredOrder, RefillsLists),
        Indented = new(Mapping) { WriteIndented = true },
        IndentedRecords = new(Records) { WriteIndented = true };

    /// <summary>Public fields in declared order; an absent text is "", an absent list [].</summary>
    public static string Record(object o, bool indent = false) => JsonSerializer.Serialize(o, o.GetType(), indent ? IndentedRecords : Records);

    /// <summary>Properties as well, and null for whatever is absent.</summary>
    public static string Mapped(object o, bool indent = false) => JsonSerializer.Serialize(o, o.GetType(), indent ? Indented : Mapping);

    /// <summary>A document built key by key.</summary>
    public static string Document(JsonNode document, bool indent = false) => document.ToJsonString(indent ? Indented : Mapping);

    /// <summary>A missing key keeps the constructor's value, an unknown one is ignored, lists are replaced. Malformed text throws a <see cref="JsonException"/>.</summary>
    public static T? Read<T>(string text) where T : class => JsonSerializer.Deserialize<T>(text, Mapping);

    public static object? Read(Type type, string text) => JsonSerializer.Deserialize(text, type, Mapping);

    /// <summary>One value out of a document.</summary>
    public static T? Read<T>(JsonNode? node) => node == null ? default : node.Deserialize<T>(Mapping);

    /// <summary>Changes only what the text names.</summary>
    public static void ReadInto(string text, object target)
    {
        using var document = JsonDocument.Parse(text);
        foreach (var member in Mapping.GetTypeInfo(target.GetType()).Properties)
            if (member.Set != null && document.RootElement.TryGetProperty(member.Name, out var value))
                member.Set(target, value.Deserialize(member.PropertyType, Mapping));
    }

    /// <summary>Null for what is no JSON object.</summary>
    public static JsonObject? Parse(string? text)
    {
        try { return string.IsNullOrWhiteSpace(text) ? null : JsonNode.Parse(text) as JsonObject; }
        catch (JsonException) { return null; }
    }

    // Peers aren't strict about types: a number may come as text, a flag as a number.
    public static int Int(this JsonNode? document, string key, int otherwise = 0) => Value(document, key, otherwise);
    public static long Long(this JsonNode? document, string key, long otherwise = 0) => Value(document, key, otherwise);
    public static float Float(this JsonNode? document, string key, float otherwise = 0) => Value(document, key, otherwise);
    public static double Double(this JsonNode? document, string key, double otherwise = 0) => Value(document, key, otherwise);
    public static bool Bool(this JsonNode? document, string key, bool otherwise = false) => Value(document, key, otherwise);
    public static string Text(this JsonNode? document, string key, string otherwise = "") => Value(document, key, otherwise);

    static T Value<T>(JsonNode? document, string key, T otherwise)
    {
        if (document is not JsonObject o || o[key] is not JsonValue value) return otherwise;
        try { return value.Deserialize<T>(Mapping) ?? otherwise; }
        catch (JsonException) { return otherwise; }
    }

    static JsonSerializerOptions Options(params Action<JsonTypeInfo>[] rules)
    {
        var resolver = new DefaultJsonTypeInfoResolver();
        foreach (var rule in rules) resolver.Modifiers.Add(rule);
        var options = new JsonSerializerOptions
        {
            TypeInfoResolver = resolver,
            IncludeFields = true,
            IgnoreReadOnlyProperties = true,
            AllowTrailingCommas = true,
            ReadCommentHandling = JsonCommentHandling.Skip,
            Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping
        };
        foreach (var converter in LenientJson.Converters) options.Converters.Add(converter);
        options.Converters.Add(new FloatsJson<Vector2>("xy", v => [v.X, v.Y], n => new(n[0], n[1])));
        options.Converters.Add(new FloatsJson<Vector3>("xyz", v => [v.X, v.Y, v.Z], n => new(n[0], n[1], n[2])));
        options.Converters.Add(new FloatsJson<Quaternion>("xyzw", q => [q.X, q.Y, q.Z, q.W], n => new(n[0], n[1], n[2], n[3])));
        options.Converters.Add(new FloatsJson<Color>("rgba", c => [c.R, c.G, c.B, c.A], n => new(n[0], n[1], n[2], n[3])));
        return options;
    }

    /// <summary>Base classes first. The library's own order parts fields from properties.</summary>
    static void InDeclaredOrder(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object) return;
        var ordered = type.Properties.OrderBy(property => Depth(property.AttributeProvider)).ThenBy(property => Place(property.AttributeProvider)).ToList();
        for (int i = 0; i < ordered.Count; i++) ordered[i].Order = i;

        static int Depth(object? member)
        {
            int depth = 0;
            for (var at = (member as MemberInfo)?.DeclaringType; at != null; at = at.BaseType) depth++;
            return depth;
        }

        // A property without code of its own stands where its hidden field stands.
        static int Place(object? member) => member switch
        {
            FieldInfo field => field.MetadataToken,
            PropertyInfo property => property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic)?.MetadataToken ?? int.MaxValue,
            _ => int.MaxValue
        };
    }

    static void OnlyFields(JsonTypeInfo type)
    {
        for (int i = type.Properties.Count - 1; i >= 0; i--)
            if (type.Properties[i].AttributeProvider is not FieldInfo) type.Properties.RemoveAt(i);
    }

    /// <summary>A read-only list is written, so it is read as well: its items are replaced.</summary>
    static void RefillsLists(JsonTypeInfo type)
    {
        foreach (var property in type.Properties)
        {
            if (property is not { Set: null, Get: { } get } || !typeof(IList).IsAssignableFrom(property.PropertyType)) continue;
            property.Set = (o, read) =>
            {
                if (get(o) is not IList { IsFixedSize: false } list) return;
                list.Clear();
                foreach (object? item in (IList?)read ?? Array.Empty<object>()) list.Add(item);
            };
        }
    }

    static void WithoutNulls(JsonTypeInfo type)
    {
        foreach (var property in type.Properties)
        {
            if (property.Get is not { } get) continue;
            if (property.PropertyType == typeof(string)) property.Get = o => get(o) ?? "";
            else if (typeof(IList).IsAssignableFrom(property.PropertyType)) property.Get = o => get(o) ?? Empty(property.PropertyType);
        }

        static object Empty(Type list) => list.IsArray ? Array.CreateInstance(list.GetElementType()!, 0) : Activator.CreateInstance(list)!;
    }
}
