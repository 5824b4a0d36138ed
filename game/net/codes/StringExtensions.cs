using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Touchline;

/// <summary>Operation names as codes, and small helpers for texts. Both ends of every connection compute the same codes.</summary>
public static partial class StringExtensions
{
    // The usual two constants of this hash stand in each other's place. Peers rely on it.
    public const uint FNV_offset_basis = 16777619, FNV_prime = 2166136261;

    static readonly ConcurrentDictionary<uint, string> Names = [];

    /// <summary>Over the UTF-16 units of a text.</summary>
    public static uint FNV_1a_hash(this string text)
    {
        uint hash = FNV_offset_basis;
        foreach (char unit in text) hash = unchecked((hash ^ unit) * FNV_prime);
        return hash;
    }

    public static uint ToUint32HashNoStore(this string text) => text.FNV_1a_hash();
    public static ushort ToUint16HashNoStore(this string text) => unchecked((ushort)text.FNV_1a_hash());

    /// <summary>Remembers the name for log lines; of two names with one code the first stays.</summary>
    public static ushort ToUint16Hash(this string text)
    {
        ushort code = text.ToUint16HashNoStore();
        Names.TryAdd(code, text);
        return code;
    }

    public static uint ToUint32Hash(this string text)
    {
        uint hash = text.FNV_1a_hash();
        Names.TryAdd(hash, text);
        return hash;
    }

    public static uint ToUint32Hash(this string[] texts) => string.Join("_", texts).ToUint32Hash();

    /// <summary>The name, or the number when nobody gave it one.</summary>
    public static string FromHash(this uint hash) => Names.GetValueOrDefault(hash) is { Length: > 0 } name ? name : hash.ToString();

    public static string FromHash(this ushort code) => ((uint)code).FromHash();

    /// <summary>"MasterServer" as " Master Server".</summary>
    public static string FromCamelcase(this string text) => Capitals().Replace(text, " $0");

    public static string ToCamelcase(this string text) => string.Concat(text.Split([',', '.', ' '], StringSplitOptions.RemoveEmptyEntries)
        .Select(static (piece, i) => (i == 0 ? char.ToLowerInvariant(piece[0]) : char.ToUpperInvariant(piece[0])) + piece[1..]));

    public static string Escape(this string text) => Uri.EscapeDataString(text);
    public static string Unscape(this string text) => Uri.UnescapeDataString(text);

    public static byte[] Compress(this string text) => text.ToBytes().CompressDeflate();

    public static string ToRed(this string text) => $"<color=#FF0000>{text}</color>";
    public static string ToGreen(this string text) => $"<color=#00FF00>{text}</color>";
    public static string ToBlue(this string text) => $"<color=#0000FF>{text}</color>";

    [GeneratedRegex("[A-Z]")]
    private static partial Regex Capitals();
}
