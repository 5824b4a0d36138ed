/*
 * Turns character records in JSON into FaceLook values. Named searches a table that is filled from
 * the configuration at first use, while Read takes a single record as text; both rely on Look,
 * which starts from the default look and replaces what the record gives. FootballerFigure tries
 * Read first and falls back to Named.
 */
using System.Text.Json;
using Turf;

namespace Touchline;

/// <summary>Reads how a head looks from the saved characters: the authored ones by name, or a record of its own.</summary>
static class Faces
{
    static readonly Lazy<Dictionary<string, FaceLook>> Authored = new(ReadAuthored);

    /// <summary>
    /// An unknown name gets the default look, so callers needn't handle null.
    /// </summary>
    public static FaceLook Named(string name) => Authored.Value.GetValueOrDefault(name) ?? new();

    /// <summary>None when the text is no character record.</summary>
    public static FaceLook? Read(string json)
    {
        try
        {
            using var document = JsonDocument.Parse(json);
            return document.RootElement.ValueKind == JsonValueKind.Object ? Look(document.RootElement) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static Dictionary<string, FaceLook> ReadAuthored()
    {
        var looks = new Dictionary<string, FaceLook>();
        if (Content.Resource<string>("Configs/CharacterCustomizer") is not { } text) return looks;
        using var document = JsonDocument.Parse(text);
        // If a name occurs twice, the later record wins.
        foreach (var character in document.RootElement.GetProperty("SavedCharacters").EnumerateArray())
            looks[character.GetProperty("CharacterName").GetString() ?? ""] = Look(character);
        return looks;
    }

    static FaceLook Look(JsonElement character)
    {
        var look = new FaceLook();
        // Beards share this list with hair and are told apart by their prefix; of several names of
        // one kind the last counts.
        foreach (var hair in Items(character, "HairNames"))
            if (hair.GetString() is { } name) look = name.StartsWith("Beard_", StringComparison.Ordinal) ? look with { Beard = name } : look with { Hair = name };

        var shapes = new Dictionary<string, float>();
        // Without the prefix the key can match FaceShapes.Names, by which FootballerFigure looks
        // up the weights.
        foreach (var shape in Items(character, "Blendshapes")) shapes[Name(shape).Replace("mod_", "")] = shape.GetProperty("floatValue").GetSingle();
        look = look with { Shapes = shapes };

        foreach (var color in Items(character, "ColorProperties"))
            look = Name(color) switch
            {
                "_Hair_Tint" => look with { HairColor = Value(color) },
                "_Eye_Color" => look with { EyeColor = Value(color) },
                _ => look
            };
        return look;
    }

    /// <summary>
    /// A missing list, or a value that is no array, counts as empty, so the defaults stay.
    /// </summary>
    static IEnumerable<JsonElement> Items(JsonElement of, string name) =>
        of.TryGetProperty(name, out var list) && list.ValueKind == JsonValueKind.Array ? list.EnumerateArray() : [];

    static string Name(JsonElement property) => property.GetProperty("propertyName").GetString() ?? "";

    static Color Value(JsonElement property)
    {
        var color = property.GetProperty("colorValue");
        return new(color.GetProperty("r").GetSingle(), color.GetProperty("g").GetSingle(), color.GetProperty("b").GetSingle());
    }
}
