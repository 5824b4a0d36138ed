/*
 * Renders one camera's view into a framebuffer with Raylib's low-level calls. Draw fixes the
 * order: lights, then Gather, which sorts visible parts into solid and blended lists and collects
 * the shadow casters, then the shadow map, and after clearing the target the solid parts, sky,
 * ground shadows, decals, blended parts and floating marks. The fields from _pass to _lamps
 * describe the current pass and are filled by the early steps for the later ones, so the steps
 * can't be swapped freely. Ready gives a shader the view once a pass and the material at each use.
 * Figures grows from camera to camera until the caller clears it.
 */
using System.Numerics;
using Raylib_cs;

namespace Turf.Desktop;

/// <summary>Draws what one camera sees: shadows, solid things, sky, and what blends.</summary>
sealed class CameraDrawer
{
    const int MostLamps = 4;
    const float NearShadow = 150; // pixels a metre; farther away the coarsest mesh casts the shadow

    /// <summary>
    /// One draw call. Mesh is the level of detail chosen for this view and may differ from the
    /// renderer's own.
    /// </summary>
    readonly record struct Item(MeshRenderer Renderer, Mesh Mesh, int Part, Material Material, ShaderProgram Shader, float Depth);

    readonly ShaderStore _shaders;
    readonly TextureStore _textures;
    readonly MeshStore _meshes = new();
    readonly MarkDrawer _marks;
    readonly MarkDrawer.Ready _ready;
    /// <summary>
    /// By edge length in pixels, so a change of quality keeps the map made before.
    /// </summary>
    readonly Dictionary<int, ShadowMap> _shadowMaps = [];
    readonly List<Item> _solid = [], _blended = [];
    readonly List<MeshRenderer> _casters = [];
    readonly GroundShadows _groundShadows = new();
    /// <summary>
    /// Three rows for each of the 32 matrices below: the two lengths have to change together.
    /// </summary>
    readonly Vector4[] _bones = new Vector4[96];
    readonly Matrix4x4[] _matrices = new Matrix4x4[32];
    readonly Vector4[] _lampPlaces = new Vector4[MostLamps], _lampColours = new Vector4[MostLamps], _lampCones = new Vector4[MostLamps];
    readonly uint _screenTriangle;

    /// <summary>
    /// Counts the calls of Draw. A shader whose Pass differs still holds the values of an earlier
    /// view.
    /// </summary>
    int _pass;
    View _view;
    Light? _sun;
    ShadowMap? _shadows;
    int _lamps;

    /// <summary>Rectangles of the skinned figures drawn so far, from -1 to 1: left, bottom, right, top.</summary>
    public readonly List<Vector4> Figures = [];

    public CameraDrawer(TextureStore textures, ShaderStore shaders)
    {
        (_textures, _shaders) = (textures, shaders);
        _marks = new(_shaders);
        // Kept as a field, so that handing it to the marks makes no new delegate each time.
        _ready = Ready;
        _screenTriangle = ScreenTriangle();
    }

    /// <summary>Into a framebuffer, which is cleared as the camera wishes.</summary>
    public void Draw(Camera camera, Vector2 size, uint buffer)
    {
        _pass++;
        _view = new(camera, size);
        _textures.FreeLeft();
        _meshes.FreeLeft();
        // Sends off what Raylib has collected so far, before the state under it changes.
        Rlgl.DrawRenderBatchActive();

        FindLights(camera);
        // Set before Gather, which asks the store for shaders.
        _shaders.Lamps = _lamps;
        Gather(camera);
        // Has to precede the solid parts, as Ready and SetView hand the finished map to their
        // shaders.
        DrawShadows();
        RenderTarget.Clear(buffer, size, camera.Background, ClearedBits(camera));

        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableColorBlend();
        Draw(_solid);
        // After the solid things, so that the depth test spares the sky's pixels behind them.
        if (camera is { Clears: Clearing.Sky, IsOverlay: false }) DrawSky();
        Rlgl.SetBlendMode(BlendMode.Alpha); // the library skips a mode that it believes to be set
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.EnableColorBlend();
        DrawGroundShadows();
        _marks.DrawDecals(camera.Sees, _view, _ready);
        Draw(_blended);
        _marks.DrawFloating(camera.Sees, _view, _ready);
        LeaveClean();
    }

    /// <summary>The state that the window's library and the painter of the interface expect.</summary>
    public static void LeaveClean()
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.EnableDepthMask();
        Rlgl.DisableDepthTest();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableColorBlend();
    }

    /// <summary>The sky covers all colours by itself.</summary>
    static uint ClearedBits(Camera camera) => camera.Clears switch
    {
        Clearing.Nothing => 0,
        Clearing.Color when !camera.IsOverlay => Gl.ColorBit | Gl.DepthBit,
        _ => Gl.DepthBit
    };

    void FindLights(Camera camera)
    {
        _sun = null;
        _lamps = 0;
        foreach (var light in Shown<Light>.All)
        {
            // The first directional light is the sun, whatever its layer or intensity; further
            // ones are ignored. Of the other lights the first four that are lit and on a visible
            // layer count, not the nearest or brightest.
            if (light.Kind == LightKind.Directional) _sun ??= light;
            else if (_lamps < MostLamps && light.Intensity > 0 && camera.Sees.Has(light.Object.Layer))
            {
                var colour = Linear(light.Color) * light.Intensity;
                // The fourth value is 0.01 for a range of 10: multiplied by a squared distance it
                // reaches 1 just at the end of the range.
                _lampPlaces[_lamps] = new(light.Place.Position, 1 / (light.Range * light.Range));
                // SpotAngle is the whole opening, so 60 degrees give the cosine of 30, about 0.87.
                // The -2 for other kinds lies below every cosine, so no direction falls outside.
                _lampCones[_lamps] = new(light.Place.Forward, light.Kind == LightKind.Spot ? MathF.Cos(float.DegreesToRadians(light.SpotAngle) / 2) : -2);
                // The count goes up in the last of the three lines, so that all of them fill the
                // same slot.
                _lampColours[_lamps++] = new(colour, 0);
            }
        }
    }

    void Gather(Camera camera)
    {
        _solid.Clear();
        _blended.Clear();
        _casters.Clear();
        foreach (var renderer in Shown<MeshRenderer>.All)
        {
            if (renderer.Mesh is not { } mesh || !camera.Sees.Has(renderer.Object.Layer)) continue;
            // Before the test against the view: something out of sight can still throw its shadow
            // into it.
            if (renderer.CastsShadow) _casters.Add(renderer);

            var (centre, radius) = Around(renderer, mesh);
            if (!_view.Sees(centre, radius)) continue;
            if (renderer is SkinnedRenderer) Figures.Add(Rectangle(centre));
            var shown = Level(renderer, mesh, centre);
            float depth = _view.Depth(centre);
            var materials = renderer.ShownMaterials;
            // A mesh without parts counts as one, and surplus materials or parts are skipped:
            // three materials on a mesh without parts make one item.
            for (int part = 0; part < materials.Length && part < Math.Max(shown.Parts.Length, 1); part++)
            {
                var shader = _shaders.For(materials[part], renderer is SkinnedRenderer, isSmall: shown != mesh);
                (shader.Blends ? _blended : _solid).Add(new(renderer, shown, part, materials[part], shader, depth));
            }
        }
        // Within one shader order near things come first, so that the depth test can drop hidden
        // pixels behind them.
        _solid.Sort(static (a, b) => a.Shader.Order != b.Shader.Order ? a.Shader.Order.CompareTo(b.Shader.Order) : a.Depth.CompareTo(b.Depth));
        // The other way round for what blends: far things first, since each mixes with the colours
        // already there.
        _blended.Sort(static (a, b) => a.Shader.Order != b.Shader.Order ? a.Shader.Order.CompareTo(b.Shader.Order) : b.Depth.CompareTo(a.Depth));
    }

    /// <summary>Room for a man who stretches.</summary>
    Vector4 Rectangle(Vector3 centre)
    {
        const float halfWidth = 1, halfHeight = 1.15f; // m
        var seen = Vector4.Transform(new Vector4(centre, 1), _view.ViewProjection);
        // The lower limit keeps the division from zero and from a negative depth when the centre
        // is at or behind the eye.
        float depth = MathF.Max(seen.W, 0.1f), x = seen.X / depth, y = seen.Y / depth;
        // The slope times the depth is half the view's extent there: with slope 0.5 at 10 m that
        // is 5 m, so the half width of 1 becomes 0.2.
        float wide = halfWidth / (_view.Slope.X * depth), tall = halfHeight / (_view.Slope.Y * depth);
        return Vector4.Clamp(new(x - wide, y - tall, x + wide, y + tall), new(-1), new(1));
    }

    /// <summary>
    /// A sphere around the renderer in world space. A skinned one is measured from its root bone,
    /// or its object if it has none, with bounds of its own.
    /// </summary>
    static (Vector3 Centre, float Radius) Around(MeshRenderer renderer, Mesh mesh)
    {
        var (from, bounds) = renderer is SkinnedRenderer skinned ? (skinned.Root ?? skinned.Object, skinned.Bounds) : (renderer.Object, mesh.Bounds);
        var scale = Vector3.Abs(from.Place.Scale);
        // The half diagonal times the largest scale still encloses an unevenly scaled box: half
        // sizes (1, 2, 2) have length 3, and a scale of (1, 2, 1) makes it 6.
        return (from.Place.ToWorld(bounds.Centre), bounds.Half.Length() * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
    }

    Mesh Level(MeshRenderer renderer, Mesh mesh, Vector3 centre)
    {
        if (mesh.Coarser == null) return mesh;
        var group = renderer.Object.Above<LodGroup>(alsoHidden: true);
        int forced = group?.ForcedLevel ?? -1;
        // At the lowest quality things count as smaller than they are, so coarser meshes come in
        // sooner.
        float size = _view.PixelsPerMetre(centre) * (group?.Size ?? 1) * (Surroundings.Quality == 0 ? 0.6f : 1);
        for (int level = 0; mesh.Coarser is { } coarser; level++)
        {
            // A forced level 2 takes two steps, or fewer if the chain ends. Otherwise a size of
            // 100 passes a mesh with a limit of 150 and stops at the next one if its limit is 100
            // or less.
            if (forced >= 0 ? level >= forced : size >= mesh.CoarserBelow) break;
            mesh = coarser;
        }
        return mesh;
    }

    void DrawShadows()
    {
        _shadows = null;
        // With _shadows left null, DrawGroundShadows does nothing and SetView sends a strength of
        // 0.
        if (_sun is not { Shadows: not ShadowKind.None, Intensity: > 0 } || _casters.Count == 0 || Surroundings.Quality == 0) return;

        int size = Surroundings.Quality > 2 ? 2048 : 1024;
        if (!_shadowMaps.TryGetValue(size, out var map)) _shadowMaps[size] = map = new(size);
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var caster in _casters)
        {
            var at = caster.Place.Position;
            // The area on the ground reaches 4 m beyond the casters' places: casters at x 0 and 10
            // give -4 to 14.
            low = Vector2.Min(low, new(at.X - 4, at.Z - 4));
            high = Vector2.Max(high, new(at.X + 4, at.Z + 4));
        }
        if (!map.Aim(_view, -_sun.Place.Forward, low, high)) return;

        _shadows = map;
        map.Begin();
        _groundShadows.Begin(-_sun.Place.Forward);
        foreach (var caster in _casters)
        {
            var (centre, radius) = Around(caster, caster.Mesh!);
            if (!map.Covers(centre, radius + 2)) continue;
            _groundShadows.Cast(centre, radius);
            if (_shaders.Get("shadow", caster is SkinnedRenderer) is not { } shader) return;
            shader.Use();
            // This shader needs the light's matrix in place of the camera's view, so it doesn't go
            // through Ready, but it uses the same pass number to set it once.
            if (shader.Pass != _pass)
            {
                shader.Pass = _pass;
                shader.Set("viewProjection", map.ToLight);
            }
            // Shadows get by with less detail: one level coarser at least, where there is one. The
            // scale doesn't change within the loop, so below NearShadow it runs on to the coarsest
            // mesh.
            var mesh = caster.Mesh!.Coarser ?? caster.Mesh!;
            while (mesh.Coarser != null && _view.PixelsPerMetre(centre) < NearShadow) mesh = mesh.Coarser;
            SetPlace(shader, caster);
            _meshes.Draw(caster, mesh);
        }
    }

    /// <summary>Darkens the ground only where a shadow can lie: looking it up for every pixel would cost a quarter of the frame.</summary>
    void DrawGroundShadows()
    {
        if (_shadows == null || _shaders.Get("groundshadow") is not { } shader) return;
        Ready(shader, GroundShadowMaterial);
        // Takes the place of SetPlace, as no renderer belongs to this geometry.
        shader.Set("bones", GroundShadows.NoBone);
        shader.Set("blur", _sun!.Shadows == ShadowKind.Soft ? 1.3f / 1024 : 0);
        // The patches lie on ground that is already drawn. The negative offset pulls them towards
        // the eye so that they pass the depth test there, and with the mask off they leave the
        // depth as it was.
        Rlgl.DisableDepthMask();
        Gl.Switch(Gl.PolygonOffsetFill, true);
        Gl.PolygonOffset(-1, -4);
        _groundShadows.Draw();
        Gl.Switch(Gl.PolygonOffsetFill, false);
        Rlgl.EnableDepthMask();
    }

    void Draw(List<Item> items)
    {
        // Both start as Draw(Camera) has set the state, which is switched only where neighbouring
        // items differ. The assignments inside the conditions are meant: they store the new value
        // and test it.
        bool twoSided = false, keepsDepth = false;
        foreach (var (renderer, mesh, part, material, shader, _) in items)
        {
            if (shader.IsTwoSided != twoSided)
            {
                if (twoSided = shader.IsTwoSided) Rlgl.DisableBackfaceCulling();
                else Rlgl.EnableBackfaceCulling();
            }
            if (shader.KeepsDepth != keepsDepth)
            {
                // KeepsDepth means that the depth buffer is left alone, so the mask goes off.
                if (keepsDepth = shader.KeepsDepth) Rlgl.DisableDepthMask();
                else Rlgl.EnableDepthMask();
            }
            Ready(shader, material);
            SetPlace(shader, renderer);
            _meshes.Draw(renderer, mesh, part);
        }
        // The next step relies on culling and depth writing being on again.
        if (twoSided) Rlgl.EnableBackfaceCulling();
        if (keepsDepth) Rlgl.EnableDepthMask();
    }

    void DrawSky()
    {
        if (_shaders.Get("sky") is not { } shader) return;
        Ready(shader, SkyMaterial);
        // Scaled by the slopes, right and up reach from the middle of the view to its edges at
        // distance 1 ahead.
        shader.Set("right", _view.Right * _view.Slope.X);
        shader.Set("up", _view.Up * _view.Slope.Y);
        shader.Set("ahead", _view.Ahead);
        Rlgl.EnableVertexArray(_screenTriangle);
        // The triangle's depth equals the farthest value the buffer can hold, which a strict
        // comparison would reject.
        Gl.DepthFunction(Gl.LessOrEqual); // it lies at the far end
        Rlgl.DrawVertexArray(0, 3);
    }

    static readonly Material SkyMaterial = new("sky"), GroundShadowMaterial = new("groundshadow");

    /// <summary>Puts a shader to use with this pass's view and light, and a material's values.</summary>
    void Ready(ShaderProgram shader, Material material)
    {
        shader.Use();
        // The first use in a pass sets the view and drops the remembered material; later items
        // with this shader only bring their material.
        if (shader.Pass != _pass)
        {
            shader.Pass = _pass;
            shader.ForgetMaterial();
            SetView(shader);
        }
        shader.Show(material, _textures);
        if (_shadows == null) return;
        Rlgl.ActiveTextureSlot(1);
        Rlgl.EnableTexture(_shadows.Picture);
    }

    void SetView(ShaderProgram shader)
    {
        shader.Set("viewProjection", _view.ViewProjection);
        shader.Set("eye", _view.Eye);

        var sunlight = _sun == null ? Vector3.Zero : Linear(_sun.Color) * _sun.Intensity;
        var ambient = Linear(Surroundings.Ambient);
        // Without a sun its colour is black, and straight up merely keeps the direction a valid
        // one.
        shader.Set("sun", _sun == null ? Vector3.UnitY : -_sun.Place.Forward);
        shader.Set("sunColour", sunlight);
        shader.Set("skyColour", ambient);
        shader.Set("groundColour", ambient * new Vector3(0.34f, 0.38f, 0.27f) + sunlight * new Vector3(0.022f, 0.036f, 0.014f));
        shader.Set("fogColour", Linear(Surroundings.FogColor));
        // Squared, so that fog can be found from a squared distance without a root. From 10 to 50
        // gives 100 and 1 / 2400, and a squared distance of 1300 lies halfway. Max covers an end
        // at or before the start, and without fog the factor is 0.
        float start = Surroundings.FogStart * Surroundings.FogStart, end = Surroundings.FogEnd * Surroundings.FogEnd;
        shader.Set("fogReach", Surroundings.HasFog ? new Vector2(start, 1 / MathF.Max(end - start, 1)) : Vector2.Zero);

        shader.Set("lampPlaces", _lampPlaces);
        shader.Set("lampColours", _lampColours);
        shader.Set("lampCones", _lampCones);

        shader.Set("shadowStrength", _shadows == null ? 0 : _sun!.ShadowStrength);
        if (_shadows != null) shader.Set("toLight", _shadows.ToLight);
    }

    /// <summary>Three rows a bone; a plain mesh has one bone, its place.</summary>
    void SetPlace(ShaderProgram shader, MeshRenderer renderer)
    {
        int count = 1;
        if (renderer is SkinnedRenderer skinned)
        {
            // Bones beyond the length of _matrices aren't sent.
            count = Math.Min(skinned.Mesh!.InverseBind.Length, _matrices.Length);
            skinned.BonesNow(_matrices);
        }
        else _matrices[0] = renderer.Place.ToWorldMatrix();

        for (int i = 0; i < count; i++)
        {
            // System.Numerics keeps the translation in the fourth row. Reading columns as rows
            // moves it into the last value of each: a place of (5, 0, 2) ends the first row with 5
            // and the third with 2. The fourth column is left out, as it is constant for such
            // matrices.
            ref var m = ref _matrices[i];
            _bones[3 * i] = new(m.M11, m.M21, m.M31, m.M41);
            _bones[3 * i + 1] = new(m.M12, m.M22, m.M32, m.M42);
            _bones[3 * i + 2] = new(m.M13, m.M23, m.M33, m.M43);
        }
        shader.Set("bones", _bones.AsSpan(0, count * 3));
    }

    /// <summary>Colours are squared before light is added up, and their root is shown.</summary>
    static Vector3 Linear(Color c) => new(c.R * c.R, c.G * c.G, c.B * c.B);

    static unsafe uint ScreenTriangle()
    {
        uint array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        // One triangle that reaches past the view covers the whole square from -1 to 1 without a
        // diagonal seam. Its z of 1 puts it at the far end.
        var corners = stackalloc Vector3[] { new(-1, -1, 1), new(3, -1, 1), new(-1, 3, 1) };
        Rlgl.LoadVertexBuffer(corners, 3 * sizeof(Vector3), false);
        // Three floats a corner, so the next one starts 12 bytes on.
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, 12, 0);
        Rlgl.EnableVertexAttribute(0);
        Rlgl.DisableVertexArray();
        return array;
    }
}
