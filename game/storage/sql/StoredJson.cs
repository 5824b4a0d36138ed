/*
 * Converts between VexJson trees and JSON text, by way of the framework's own JSON types. Write
 * builds a JsonNode tree with ToNode and prints it; Read parses the text and copies it into a new
 * VexJson tree with FromElement. Both walk the tree by recursion, and neither keeps any state.
 */
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Touchline;

/// <summary>The framework's JSON as the strict text that a JSON column takes, and back.</summary>
static class StoredJson
{
    static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string Write(VexJson json) => ToNode(json)?.ToJsonString(Plain) ?? "null";

    /// <summary>Null when the text is no JSON.</summary>
    public static VexJson? Read(string text)
    {
        try
        {
            using var document = JsonDocument.Parse(text);
            return FromElement(document.RootElement);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// Cases are tried from the top, so whole numbers stay exact as long values, and NaN or an
    /// infinity, which JSON can't express, becomes a string. Of fields with the same name the first
    /// wins, since JsonObject refuses duplicates. Baked text is parsed again, so broken text throws
    /// here instead of reaching the column.
    /// </summary>
    static JsonNode? ToNode(VexJson? json) => json?.Type switch
    {
        VexJson.ValueType.String => JsonValue.Create(json.StringValue),
        VexJson.ValueType.Bool => JsonValue.Create(json.BoolValue),
        VexJson.ValueType.Number when json.IsInteger => JsonValue.Create(json.LongValue),
        VexJson.ValueType.Number when double.IsFinite(json.DoubleValue) => JsonValue.Create(json.DoubleValue),
        VexJson.ValueType.Number => JsonValue.Create(json.DoubleValue.ToString(CultureInfo.InvariantCulture)),
        VexJson.ValueType.Array => new JsonArray([.. (json.Values ?? []).Select(ToNode)]),
        VexJson.ValueType.Object => new JsonObject((json.Keys ?? []).Zip(json.Values ?? []).DistinctBy(field => field.First).Select(field => KeyValuePair.Create(field.First, ToNode(field.Second)))),
        VexJson.ValueType.Baked => JsonNode.Parse(json.StringValue!),
        _ => null
    };

    /// <summary>
    /// Everything is copied out of the element, because Read disposes of the document as soon as
    /// this returns. A JSON null gives NullObject, which callers can tell from the plain null of
    /// unreadable text.
    /// </summary>
    static VexJson FromElement(JsonElement element)
    {
        switch (element.ValueKind)
        {
            case JsonValueKind.String:
                string text = element.GetString()!;
                // A number that JSON has no sign for is stored as its text.
                double.TryParse(text, CultureInfo.InvariantCulture, out double number);
                return new(VexJson.ValueType.String) { StringValue = text, DoubleValue = number };
            case JsonValueKind.Number:
                // 7 becomes a long, while 7.5, 7.0 and whole numbers beyond the range of a long
                // become doubles.
                return element.TryGetInt64(out long whole) ? new(whole) : new(element.GetDouble());
            case JsonValueKind.True or JsonValueKind.False:
                return new(element.GetBoolean());
            case JsonValueKind.Array:
                var array = VexJson.EmptyArray;
                foreach (var item in element.EnumerateArray()) array.Add(FromElement(item));
                return array;
            case JsonValueKind.Object:
                var o = VexJson.EmptyObject;
                foreach (var field in element.EnumerateObject()) o.AddField(field.Name, FromElement(field.Value));
                return o;
            default:
                return VexJson.NullObject;
        }
    }
}
