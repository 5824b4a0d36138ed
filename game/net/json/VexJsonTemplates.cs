/*
 * Converts vectors, colours, rectangles, matrices and masks to VexJson objects and back. Writing
 * goes mostly through Fields, which leaves out parts equal to 0, and the readers take a missing
 * part as 0, so a zero vector becomes {} and returns as zero. The layer mask is the exception: its
 * value is written even when 0, and reading it back requires the field. Some readers take the
 * first of a repeated name through Read, others the last through LastField.
 */
using System.Drawing;
using System.Numerics;
using Turf;
using Color = Turf.Color;

namespace Touchline;

/// <summary>The engine's small values as JSON objects. Parts that are 0 are left out.</summary>
public static class VexJsonTemplates
{
    /// <summary>
    /// Row by row, so position i stands for row i / 4 and column i % 4: entry 6 is m12.
    /// FromMatrix4x4 and ToMatrix4x4 both rely on this order.
    /// </summary>
    static readonly string[] MatrixFields = [.. from row in Enumerable.Range(0, 4) from column in Enumerable.Range(0, 4) select $"m{row}{column}"];

    public static VexJson FromVector2(Vector2 v) => Fields(("x", v.X), ("y", v.Y));
    public static VexJson FromVector3(Vector3 v) => Fields(("x", v.X), ("y", v.Y), ("z", v.Z));
    public static VexJson FromVector4(Vector4 v) => Fields(("x", v.X), ("y", v.Y), ("z", v.Z), ("w", v.W));
    public static VexJson FromQuaternion(Quaternion q) => Fields(("w", q.W), ("x", q.X), ("y", q.Y), ("z", q.Z));
    public static VexJson FromColor(Color c) => Fields(("r", c.R), ("g", c.G), ("b", c.B), ("a", c.A));
    public static VexJson FromMatrix4x4(Matrix4x4 m) => Fields([.. MatrixFields.Select((name, i) => (name, m[i / 4, i % 4]))]);

    public static VexJson FromLayerMask(LayerMask mask)
    {
        var json = VexJson.EmptyObject;
        // Written even when 0, since ToLayerMask throws without it. A mask with all 32 bits set is
        // stored as -1, and the cast to uint there restores the bits.
        json.AddField("value", unchecked((int)mask.Bits));
        return json;
    }

    public static VexJson FromRect(RectangleF r) => Fields(("x", r.X), ("y", r.Y), ("height", r.Height), ("width", r.Width));

    public static VexJson FromRectOffset(RectOffset o)
    {
        var json = VexJson.EmptyObject;
        // The values stay int, so AddField makes integer nodes and fills LongValue, which
        // LastWhole reads back through IntValue.
        foreach (var (name, value) in ((string, int)[])[("bottom", o.Bottom), ("left", o.Left), ("right", o.Right), ("top", o.Top)])
            if (value != 0) json.AddField(name, value);
        return json;
    }

    public static VexJson ToJson(this RectangleF r) => FromRect(r);
    public static VexJson ToJson(this RectOffset o) => FromRectOffset(o);
    public static VexJson ToJson(this Vector2 v) => FromVector2(v);
    public static VexJson ToJson(this Vector3 v) => FromVector3(v);
    public static VexJson ToJson(this Vector4 v) => FromVector4(v);
    public static VexJson ToJson(this Quaternion q) => FromQuaternion(q);
    public static VexJson ToJson(this Color c) => FromColor(c);
    public static VexJson ToJson(this Matrix4x4 m) => FromMatrix4x4(m);
    public static VexJson ToJson(this LayerMask mask) => FromLayerMask(mask);

    public static Vector2 ToVector2(this VexJson json) => new(Read(json, "x"), Read(json, "y"));
    public static Vector3 ToVector3(this VexJson json) => new(Read(json, "x"), Read(json, "y"), Read(json, "z"));
    public static Vector4 ToVector4(this VexJson json) => new(Read(json, "x"), Read(json, "y"), Read(json, "z"), Read(json, "w"));
    public static Quaternion ToQuaternion(this VexJson json) => new(Read(json, "x"), Read(json, "y"), Read(json, "z"), Read(json, "w"));
    public static Color ToColor(this VexJson json) => new(Last(json, "r"), Last(json, "g"), Last(json, "b"), Last(json, "a"));
    /// <summary>
    /// A node that is no object also gives null for the name, and so ends in the same exception.
    /// </summary>
    public static LayerMask ToLayerMask(this VexJson json) => new(unchecked((uint)(json["value"] ?? throw new ArgumentException("A layer mask needs its value", nameof(json))).LongValue));
    public static RectangleF ToRect(this VexJson json) => new(Last(json, "x"), Last(json, "y"), Last(json, "width"), Last(json, "height"));
    public static RectOffset ToRectOffset(this VexJson json) => new(LastWhole(json, "left"), LastWhole(json, "right"), LastWhole(json, "top"), LastWhole(json, "bottom"));

    public static Matrix4x4 ToMatrix4x4(this VexJson json)
    {
        var matrix = new Matrix4x4();
        // All sixteen cells are assigned, and names left out give 0: an identity matrix is stored
        // as just m00, m11, m22 and m33.
        for (int i = 0; i < 16; i++) matrix[i / 4, i % 4] = Read(json, MatrixFields[i]);
        return matrix;
    }

    /// <summary>
    /// Fields are added in the order given, which is also the order they print in. Negative zero
    /// equals 0, so it is left out too and comes back as plain 0.
    /// </summary>
    static VexJson Fields(params ReadOnlySpan<(string Name, float Value)> fields)
    {
        var json = VexJson.EmptyObject;
        foreach (var (name, value) in fields)
            if (value != 0) json.AddField(name, value);
        return json;
    }

    /// <summary>
    /// Gives 0 when the node is no object or lacks the name, and also when the field is no number,
    /// as its DoubleValue is then normally untouched.
    /// </summary>
    static float Read(VexJson json, string name) => json.GetField(name)?.FloatValue ?? 0;

    // Of a repeated name the last counts here.
    static VexJson? LastField(VexJson json, string name) => json.Keys?.LastIndexOf(name) is >= 0 and var at ? json[at] : null;
    /// <summary>
    /// Goes by Keys alone and doesn't ask for the object type, unlike Read.
    /// </summary>
    static float Last(VexJson json, string name) => LastField(json, name)?.FloatValue ?? 0;
    static int LastWhole(VexJson json, string name) => LastField(json, name)?.IntValue ?? 0;
}

/// <summary>Distances from the four sides of a rectangle.</summary>
public readonly record struct RectOffset(int Left, int Right, int Top, int Bottom);
