/*
 * Gathers quads as six corners each in one array in memory, then uploads and draws them with one
 * material. Quad adds to the array, and Flush draws what is there and empties it, so quads of
 * different materials must have a Flush between them. DrawDecals joins neighbours of the same
 * material into one batch, while DrawFloating flushes after each line, effect and text. Flush
 * hands the chosen shader to the caller's Ready before drawing. Both drawing methods stop writing
 * depth while they work and switch it on again at the end.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Turf.Desktop;

/// <summary>Draws what is made of quads that change every frame: decals, lines, texts and particles.</summary>
sealed unsafe class MarkDrawer(ShaderStore shaders)
{
    /// <summary>
    /// One batch holds 2048 quads, or 12288 corners. Quad drops what goes beyond that.
    /// </summary>
    const int MostQuads = 2048, MostTexts = 200;
    const float Capitals = 0.54f; // share of a text picture's height

    /// <summary>
    /// The layout is read by the graphics card: 12 bytes of place, 8 of texture place and 4 of
    /// colour, 24 in all. Make repeats these offsets, so the two must change together.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly record struct Corner(Vector3 Place, Vector2 TexturePlace, uint Colour);

    readonly Corner[] _corners = new Corner[MostQuads * 6];
    /// <summary>
    /// Keyed by text and colour, so a text that stays the same keeps its picture from frame to
    /// frame.
    /// </summary>
    readonly Dictionary<(string, Color), Material> _texts = [];
    /// <summary>
    /// Corners waiting for Flush, always a multiple of six.
    /// </summary>
    int _count;
    uint _array, _buffer;

    public delegate void Ready(ShaderProgram shader, Material material);

    /// <summary>Flat on the ground, wherever their objects are above it.</summary>
    public void DrawDecals(LayerMask seen, in View view, Ready ready)
    {
        // Leaves before any state of the graphics card is changed.
        if (Shown<Decal>.All.Count == 0) return;
        Rlgl.DisableDepthMask();
        Gl.Switch(Gl.PolygonOffsetFill, true);
        // The quads lie at height 0 like the ground, and the offset lets them win the depth test
        // against it instead of flickering.
        Gl.PolygonOffset(-1, -6);
        Material? material = null;
        foreach (var decal in Shown<Decal>.All)
        {
            var place = decal.Place;
            var at = place.Position with { Y = 0 };
            // The reach passed on is the whole diagonal, twice the way from the centre to a
            // corner: a decal of 3 by 4 gives 5.
            if (!seen.Has(decal.Object.Layer) || !view.Sees(at, decal.Size.Length())) continue;
            // Keeps the order of the list: materials A, A, B, A make three batches.
            if (material != null && material != decal.Material) Flush(material, ready);
            material = decal.Material;
            var ahead = Geometry.Direction(place.Forward with { Y = 0 });
            // Needs ahead before the next line scales it. An ahead of (0, 0, 1) gives a right of
            // (1, 0, 0).
            var right = new Vector3(ahead.Z, 0, -ahead.X) * decal.Size.X / 2;
            ahead *= decal.Size.Y / 2;
            Quad(at - right - ahead, at + right - ahead, at + right + ahead, at - right + ahead, uint.MaxValue, uint.MaxValue);
        }
        // The loop flushes only when the material changes, so the last batch is still waiting.
        if (material != null) Flush(material, ready);
        Gl.Switch(Gl.PolygonOffsetFill, false);
        Rlgl.EnableDepthMask();
    }

    public void DrawFloating(LayerMask seen, in View view, Ready ready)
    {
        Rlgl.DisableDepthMask();
        // Ribbons and texts may turn either side to the camera.
        Rlgl.DisableBackfaceCulling();
        foreach (var line in Shown<LineRenderer>.All)
            if (seen.Has(line.Object.Layer) && line.Points.Count > 1)
            {
                Ribbon(line, view.Eye);
                Flush(line.Material, ready);
            }
        foreach (var effect in Shown<ParticleEffect>.All)
            if (seen.Has(effect.Object.Layer))
            {
                Grains(effect, view);
                Flush(effect.Kind.Material, ready);
            }
        foreach (var text in Shown<WorldText>.All)
            if (text.Text != "" && seen.Has(text.Object.Layer) && view.Sees(text.Place.Position, text.Size * text.Text.Length)) Write(text, view, ready);
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthMask();
    }

    void Ribbon(LineRenderer line, Vector3 eye)
    {
        // A closed line has one more piece, back to its start: four points make four pieces closed
        // and three open.
        int count = line.Points.Count, steps = line.IsClosed ? count : count - 1;
        for (int i = 0; i < steps; i++)
        {
            float from = (float)i / steps, to = (float)(i + 1) / steps;
            uint start = Pack(Color.Blend(line.StartColor, line.EndColor, from)), end = Pack(Color.Blend(line.StartColor, line.EndColor, to));
            Vector3 a = At(i), b = At(i + 1), sideA = Side(i), sideB = Side(i + 1);
            // The texture runs once along the whole line, from 0 to 1, however many pieces there
            // are.
            Quad(a - sideA, a + sideA, b + sideB, b - sideB, start, end, from, to);
        }

        // The remainder brings the index past the last point of a closed line back to the first.
        Vector3 At(int i) => line.InWorld ? line.Points[i % count] : line.Place.ToWorld(line.Points[i % count]);

        Vector3 Side(int i)
        {
            // Adding count keeps the index from going negative at point 0. An open line uses its
            // end point itself in place of the missing neighbour.
            var before = At(line.IsClosed ? i + count - 1 : Math.Max(i - 1, 0));
            var after = At(line.IsClosed ? i + 1 : Math.Min(i + 1, count - 1));
            float width = float.Lerp(line.StartWidth, line.EndWidth, (float)i / steps);
            // At right angles to both the line and the view, so the ribbon faces the eye.
            // Neighbouring pieces get the same side at their common point and leave no gap.
            return Geometry.Direction(Vector3.Cross(after - before, eye - At(i))) * width / 2;
        }
    }

    /// <summary>Every grain's flight follows from its number and its age, so nothing is remembered.</summary>
    void Grains(ParticleEffect effect, in View view)
    {
        var kind = effect.Kind;
        var place = effect.Place;
        float now = Clock.GameTime - effect.StartedAt, cycle = MathF.Max(kind.Over, kind.Life);
        if (!kind.Repeats && now > kind.Over + kind.Life) return;

        var (middle, speed) = (place.Position, place.DirectionToWorld(kind.Speed));
        for (int i = 0; i < kind.Count; i++)
        {
            // Grains start one after another: with Over 2 and Count 10, grain 5 starts after 1
            // second.
            float age = now - kind.Over * i / kind.Count;
            if (age < 0) continue;
            // With a cycle of 3 seconds, an age of 7 is turn 2 at age 1.
            int turn = kind.Repeats ? (int)(age / cycle) : 0;
            age -= turn * cycle;
            if (age > kind.Life) continue;

            // The turn is part of the seed, so a grain flies differently each time but steadily
            // within one flight.
            uint seed = (uint)(i * 7919 + turn * 104729 + 17);
            var way = new Vector3(Random(ref seed), Random(ref seed), Random(ref seed));
            // The fourth random number scales the speed to between 0.5 and 1 of its value. The
            // order of the draws decides the flight.
            var at = middle + way * kind.Radius + (speed * (0.75f + 0.25f * Random(ref seed)) + way * kind.Spread) * age;
            at.Y -= kind.Gravity / 2 * age * age;
            if (kind.Gravity > 0) at.Y = MathF.Max(at.Y, 0.01f); // it lies on the grass
            float share = age / kind.Life, half = float.Lerp(kind.StartSize, kind.EndSize, share) / 2;
            uint color = Pack(kind.Colors.At(share));
            Quad(at - (view.Right + view.Up) * half, at + (view.Right - view.Up) * half, at + (view.Right + view.Up) * half, at - (view.Right - view.Up) * half, color, color);
        }

        static float Random(ref uint seed) // -1..1
        {
            seed = seed * 1664525 + 1013904223;
            // The upper 24 bits give 0 to 16777215, which becomes -1 up to just under 1.
            return (seed >> 8) / 8388608f - 1;
        }
    }

    void Write(WorldText text, in View view, Ready ready)
    {
        if (!_texts.TryGetValue((text.Text, text.Color), out var material))
        {
            // Drops all pictures at once; those still shown are made again as they are drawn.
            if (_texts.Count >= MostTexts) _texts.Clear();
            _texts[(text.Text, text.Color)] = material = new("text") { MainTexture = TextPicture.Fitting(text.Text, text.Color) };
        }
        var place = text.Place;
        // Size measures the capitals: 0.27 at scale 1 makes a picture 0.5 high.
        float height = text.Size * place.Scale.Y / Capitals, width = height * material.MainTexture!.Width / material.MainTexture.Height;
        var (right, up) = text.FacesCamera ? (view.Right, view.Up) : (place.Right, place.Up);
        (right, up) = (right * width / 2, up * height / 2);
        var at = place.Position;
        Quad(at - right - up, at + right - up, at + right + up, at - right + up, uint.MaxValue, uint.MaxValue);
        Flush(material, ready);
    }

    /// <summary>a and b at the near end, c and d at the far one.</summary>
    void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, uint near, uint far, float v0 = 0, float v1 = 1)
    {
        if (_count + 6 > _corners.Length) return;
        Corner p = new(a, new(0, v0), near), q = new(b, new(1, v0), near), r = new(c, new(1, v1), far), s = new(d, new(0, v1), far);
        (_corners[_count], _corners[_count + 1], _corners[_count + 2]) = (p, q, r);
        (_corners[_count + 3], _corners[_count + 4], _corners[_count + 5]) = (p, r, s);
        _count += 6;
    }

    void Flush(Material material, Ready ready)
    {
        if (_count == 0) return;
        var shader = shaders.For(material, skinned: false);
        ready(shader, material);
        // Three rows that change nothing, so the bones leave the corners where they are.
        shader.Set("bones", GroundShadows.NoBone);
        // Made at the first drawing, when the graphics context is there.
        if (_array == 0) Make();
        fixed (Corner* corners = _corners) Rlgl.UpdateVertexBuffer(_buffer, corners, _count * sizeof(Corner), 0);
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, _count);
        _count = 0;
    }

    void Make()
    {
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        _buffer = Rlgl.LoadVertexBuffer(null, _corners.Length * sizeof(Corner), true);
        // Place, texture place and colour use slots 0, 2 and 3 as in MeshStore; slot 1, the
        // normals there, isn't supplied.
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, sizeof(Corner), 0);
        Rlgl.EnableVertexAttribute(0);
        Rlgl.SetVertexAttribute(2, 2, Rlgl.FLOAT, false, sizeof(Corner), 12);
        Rlgl.EnableVertexAttribute(2);
        Rlgl.SetVertexAttribute(3, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(Corner), 20);
        Rlgl.EnableVertexAttribute(3);
    }

    static uint Pack(Color c)
    {
        static uint Byte(float share) => (uint)MathF.Round(Math.Clamp(share, 0, 1) * 255);
        // Red goes into the lowest byte. Color (1, 0.5, 0, 1) becomes 0xFF0080FF.
        return Byte(c.R) | Byte(c.G) << 8 | Byte(c.B) << 16 | Byte(c.A) << 24;
    }
}
