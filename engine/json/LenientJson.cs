/*
 * Supplies the converters that Json adds to its options, so that a number, flag or text is read
 * from whichever plain JSON form arrives. Plain turns the current token into text, and Parse turns
 * that text into the wanted number type. Writing isn't lenient: each type has one fixed form.
 * FloatsJson builds on these, passing every component through the same options. Unfit values are
 * reported as JsonException, which Json catches where it has a fallback.
 */
using System.Globalization;
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Turf;

/// <summary>Reads numbers, flags and texts in whatever form a peer sends them.</summary>
static class LenientJson
{
    public static IEnumerable<JsonConverter> Converters =>
    [
        new Number<int>(), new Number<long>(), new Number<short>(), new Number<byte>(), new Number<uint>(), new Number<ulong>(), new Number<ushort>(),
        new Fraction<float>(), new Fraction<double>(), new Flag(), new Words()
    ];

    /// <summary>
    /// Numbers are taken as their raw digits, so nothing is rounded on the way. A token that spans
    /// several buffers is found only in ValueSequence, hence the two sources. Flags become "1" and
    /// "0" so that Parse can read them as numbers. Null, objects and arrays throw.
    /// </summary>
    static string Plain(ref Utf8JsonReader reader) => reader.TokenType switch
    {
        JsonTokenType.String => reader.GetString()!,
        JsonTokenType.Number => System.Text.Encoding.UTF8.GetString(reader.HasValueSequence ? System.Buffers.BuffersExtensions.ToArray(reader.ValueSequence) : reader.ValueSpan),
        JsonTokenType.True => "1",
        JsonTokenType.False => "0",
        _ => throw new JsonException($"a {reader.TokenType} is no plain value")
    };

    static T Parse<T>(ref Utf8JsonReader reader) where T : struct, INumber<T>
    {
        string text = Plain(ref reader);
        // The direct parse goes first because a double can't hold every long: 9007199254740993
        // would come out as ...992.
        if (T.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var exact)) return exact;
        if (!double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number)) throw new JsonException($"\"{text}\" is no number");
        // Reached by whole types given a fraction or too large a number. Math.Round takes halves
        // to the even neighbour: 2.5 gives 2 and 3.5 gives 4. For a byte, 300 overflows and is
        // turned into a JsonException, the kind that callers in Json handle.
        try { return T.CreateChecked(Math.Round(number)); }
        catch (OverflowException) { throw new JsonException($"{text} is too large for {typeof(T).Name}"); }
    }

    sealed class Number<T> : JsonConverter<T> where T : struct, INumber<T>
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => Parse<T>(ref reader);

        /// <summary>
        /// The writer has no generic overload; decimal holds every value of the whole types
        /// registered above exactly.
        /// </summary>
        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteNumberValue(decimal.CreateChecked(value));

        /// <summary>
        /// Dictionary keys aren't read leniently: "2.5" is no key for an int and throws.
        /// </summary>
        public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => T.Parse(reader.GetString()!, CultureInfo.InvariantCulture);

        public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WritePropertyName(value.ToString(null, CultureInfo.InvariantCulture));
    }

    /// <summary>A whole amount is written with its fraction: 100.0.</summary>
    sealed class Fraction<T> : JsonConverter<T> where T : struct, IFloatingPointIeee754<T>
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => Parse<T>(ref reader);

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options)
        {
            // Culture-free, or a decimal comma could break the JSON. 100 becomes "100.0", while
            // "0.5" and "1E+20" already show that they are fractions and stay as they are.
            string text = value.ToString(null, CultureInfo.InvariantCulture);
            // JSON has no number for NaN or infinity, so they go out as text, which Parse reads
            // back. The rest is already a valid number and is written raw, since the writer's own
            // form would drop the ".0".
            if (!T.IsFinite(value)) writer.WriteStringValue(text);
            else writer.WriteRawValue(text.AsSpan().ContainsAny('.', 'E') ? text : text + ".0", skipInputValidation: true);
        }
    }

    sealed class Flag : JsonConverter<bool>
    {
        /// <summary>
        /// The texts "true" and "false" pass the first test in any case. A real flag arrives from
        /// Plain as "1" or "0" and goes on to Parse, as numbers do, where all but 0 is true. Plain
        /// doesn't advance the reader, so the token can be read twice.
        /// </summary>
        public override bool Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            bool.TryParse(Plain(ref reader), out bool flag) ? flag : Parse<double>(ref reader) != 0;

        public override void Write(Utf8JsonWriter writer, bool value, JsonSerializerOptions options) => writer.WriteBooleanValue(value);
    }

    sealed class Words : JsonConverter<string>
    {
        /// <summary>
        /// Flags are handled before Plain, which would make them "1" and "0". A number keeps its
        /// spelling: 1.50 becomes "1.50".
        /// </summary>
        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.TokenType switch
        {
            JsonTokenType.True => "true",
            JsonTokenType.False => "false",
            _ => Plain(ref reader)
        };

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);

        public override string ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetString()!;

        public override void WriteAsPropertyName(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WritePropertyName(value);
    }
}

/// <summary>Vectors and colours as objects of their letters.</summary>
sealed class FloatsJson<T>(string letters, Func<T, float[]> take, Func<float[], T> make) : JsonConverter<T>
{
    public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        // Takes the whole value off the reader, nested content included, before its kind is
        // checked.
        using var document = JsonDocument.ParseValue(ref reader);
        float[] values = new float[letters.Length];
        if (document.RootElement.ValueKind != JsonValueKind.Object) throw new JsonException($"a {typeof(T).Name} is an object of {letters}");
        // Missing letters stay 0 and other keys are ignored: {"x":3} gives a Vector2 of (3, 0).
        // Each component goes through the options, so "1.5" as text is accepted.
        for (int i = 0; i < letters.Length; i++)
            if (document.RootElement.TryGetProperty(letters.AsSpan(i, 1), out var value)) values[i] = value.Deserialize<float>(options);
        return make(values);
    }

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        // Must give at least one number per letter, in the order of the letters.
        float[] values = take(value);
        for (int i = 0; i < letters.Length; i++)
        {
            writer.WritePropertyName(letters.AsSpan(i, 1));
            // The options bring in Fraction, so a Vector2 of (1, 0) is written as
            // {"x":1.0,"y":0.0}.
            JsonSerializer.Serialize(writer, values[i], options);
        }
        writer.WriteEndObject();
    }
}
