/*
 * Compiles one pair of vertex and fragment shaders and feeds its uniforms. The constructor sorts
 * the inputs that the text declares into plain values and textures, and gives each texture a unit
 * that it keeps. To draw, call Use first, then Show for a material or Set for single values,
 * because uniforms go to whichever program is in use. Locations are looked up by name once and
 * remembered, and Show remembers its last material so that unchanged inputs aren't sent again.
 */
using System.Globalization;
using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Turf.Desktop;

/// <summary>A linked shader. Inputs that begin with "_" come from materials, then from the values all shaders share.</summary>
sealed unsafe class ShaderProgram
{
    /// <summary>Texture units below this one belong to the renderer.</summary>
    const int FirstMaterialUnit = 2;
    /// <summary>
    /// GLSL wants the version ahead of all other text, so the constructor puts it before the
    /// defines.
    /// </summary>
    const string Version = "#version 330\n";

    readonly record struct Input(string Name, int Location, ShaderUniformDataType Type);
    readonly record struct TextureInput(string Name, int Location, int Unit);

    readonly uint _id;
    readonly Dictionary<string, int> _locations = [];
    readonly Input[] _inputs;
    readonly TextureInput[] _textures;
    /// <summary>
    /// Room for Show, which collects the ids here before it binds them; entry i belongs to
    /// _textures[i].
    /// </summary>
    readonly uint[] _ids;
    /// <summary>
    /// While this and the version below match, Show skips the material's inputs; null makes the
    /// next Show send them again.
    /// </summary>
    Material? _shown;
    int _shownVersion;

    public readonly string Name;

    /// <summary>Drawn after the sky, from far to near.</summary>
    public readonly bool Blends;
    public readonly bool IsTwoSided, KeepsDepth;

    /// <summary>What usually covers much comes early: lower is drawn first.</summary>
    public readonly int Order;

    /// <summary>The camera pass whose values it already has.</summary>
    public int Pass;

    public ShaderProgram(string name, ShaderText text, string defines)
    {
        Name = name;
        _id = Raylib.LoadShaderFromMemory(Version + defines + text.Vertex, Version + defines + text.Fragment).Id;
        // Raylib hands back its default shader when compiling fails, so that id counts as a
        // failure too. ShaderStore.Get catches the exception and remembers null.
        if (_id == 0 || _id == Rlgl.GetShaderIdDefault()) throw new InvalidDataException($"The shader {name} doesn't compile");

        Blends = text.Pragma("blend") != null;
        IsTwoSided = text.Pragma("twosided") != null;
        KeepsDepth = text.Pragma("keepdepth") != null;
        Order = int.Parse(text.Pragma("order") ?? "50", CultureInfo.InvariantCulture);

        var inputs = new List<Input>();
        var textures = new List<TextureInput>();
        foreach (var (input, type, _) in text.Inputs.Values)
        {
            int location = Location(input);
            if (location < 0) continue; // nothing reads it
            // Units follow the order of the samplers that are really read: the first gets 2, the
            // next 3. One skipped above takes none.
            if (type == "sampler2D") textures.Add(new(input, location, FirstMaterialUnit + textures.Count));
            else inputs.Add(new(input, location, TypeOf(type)));
        }
        (_inputs, _textures) = ([.. inputs], [.. textures]);
        _ids = new uint[_textures.Length];

        // A sampler's unit is a uniform and stays with the program, so setting it once is enough,
        // but only while the program is in use.
        Use();
        foreach (var texture in _textures) Set(texture.Location, texture.Unit);
        Set("mainTexture", 0);
        Set("shadowMap", 1);
    }

    public void Use() => Rlgl.EnableShader(_id);

    /// <summary>Gives it a material's values. The program must be in use.</summary>
    public void Show(Material material, TextureStore textures)
    {
        // Uploading a texture unbinds another, so all are ready before the first is bound.
        uint main = textures.Of(material.MainTexture);
        // What the material lacks comes from the shared values; if it is missing there too,
        // Of(null) gives white.
        for (int i = 0; i < _textures.Length; i++) _ids[i] = textures.Of(material.Texture(_textures[i].Name) ?? ShaderValues.Texture(_textures[i].Name));
        // Bindings belong to the GL context, not to the program. Another draw may have replaced
        // them, so they are made before the early return below.
        Bind(0, main);
        for (int i = 0; i < _textures.Length; i++) Bind(_textures[i].Unit, _ids[i]);
        Set("mainColour", (Vector4)material.MainColor);
        Set("textureFrame", new Vector4(material.TextureScale, material.TextureOffset.X, material.TextureOffset.Y));
        if (_shown == material && _shownVersion == material.Version) return;

        (_shown, _shownVersion) = (material, material.Version);
        foreach (var input in _inputs)
        {
            var value = material.Vector(input.Name);
            // The type decides how many floats are read from the address: a vec2 takes the first
            // two and ignores the rest.
            Rlgl.SetUniform(input.Location, &value, (int)input.Type, 1);
        }
    }

    static void Bind(int unit, uint id)
    {
        Rlgl.ActiveTextureSlot(unit);
        Rlgl.EnableTexture(id);
    }

    /// <summary>Shared values may have changed since the last pass.</summary>
    public void ForgetMaterial() => _shown = null;

    /// <summary>
    /// A name that the shader doesn't use has location -1 and is passed over, so callers needn't
    /// know what each shader reads.
    /// </summary>
    public void Set(string name, float value) { if (Location(name) is >= 0 and var at) Rlgl.SetUniform(at, &value, (int)ShaderUniformDataType.Float, 1); }
    public void Set(string name, int value) => Set(Location(name), value);
    public void Set(string name, Vector2 value) { if (Location(name) is >= 0 and var at) Rlgl.SetUniform(at, &value, (int)ShaderUniformDataType.Vec2, 1); }
    public void Set(string name, Vector3 value) { if (Location(name) is >= 0 and var at) Rlgl.SetUniform(at, &value, (int)ShaderUniformDataType.Vec3, 1); }
    public void Set(string name, Vector4 value) { if (Location(name) is >= 0 and var at) Rlgl.SetUniform(at, &value, (int)ShaderUniformDataType.Vec4, 1); }

    /// <summary>The library's matrices are columns, ours are rows.</summary>
    public void Set(string name, in Matrix4x4 value) { if (Location(name) is >= 0 and var at) Rlgl.SetUniformMatrix(at, Matrix4x4.Transpose(value)); }

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        // Pinning an empty span gives a null pointer, so nothing is sent and the shader's array
        // keeps its earlier values.
        if (values.Length == 0 || Location(name) is not (>= 0 and var at)) return;
        fixed (Vector4* p = values) Rlgl.SetUniform(at, p, (int)ShaderUniformDataType.Vec4, values.Length);
    }

    static void Set(int location, int value)
    {
        if (location >= 0) Rlgl.SetUniform(location, &value, (int)ShaderUniformDataType.Int, 1);
    }

    int Location(string name)
    {
        // Absent names are remembered as -1, so they don't ask GL again either.
        if (_locations.TryGetValue(name, out int known)) return known;
        // GL expects a C string, and GetBytes adds no closing zero.
        fixed (byte* text = Encoding.ASCII.GetBytes(name + "\0")) return _locations[name] = Rlgl.GetLocationUniform(_id, (sbyte*)text);
    }

    /// <summary>
    /// A type not named here is sent as vec4; sampler2D was sorted out by the constructor.
    /// </summary>
    static ShaderUniformDataType TypeOf(string type) => type switch
    {
        "float" => ShaderUniformDataType.Float,
        "vec2" => ShaderUniformDataType.Vec2,
        "vec3" => ShaderUniformDataType.Vec3,
        _ => ShaderUniformDataType.Vec4
    };
}
