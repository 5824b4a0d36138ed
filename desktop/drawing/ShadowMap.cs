/*
 * Holds a depth texture drawn from the sun's side and the matrix that leads to it. Aim comes
 * first: it cuts the ground in view down to where casters stand and fits a box around it. If it
 * returns true, Begin directs drawing into the texture, Covers tells which casters matter, and
 * ToLight takes world points into the picture. When Aim returns false, the values of its last
 * success remain.
 */
using System.Numerics;
using Raylib_cs;

namespace Turf.Desktop;

/// <summary>What the sun sees of the ground before the camera: a picture of depths.</summary>
sealed class ShadowMap
{
    const float Tall = 2.6f; // m above the ground; what casts a shadow on the part seen isn't taller

    readonly int _size;
    readonly uint _buffer;

    public readonly uint Picture;
    public Matrix4x4 ToLight { get; private set; }
    public Vector3 Middle { get; private set; }
    public Vector2 Half { get; private set; }

    public ShadowMap(int size)
    {
        _size = size;
        Picture = Rlgl.LoadTextureDepth(size, size, false);
        Gl.BindTexture(Gl.Texture2D, Picture);
        Gl.TextureParameter(Gl.MagFilter, Gl.Linear); // the card blends four comparisons
        Gl.TextureParameter(Gl.MinFilter, Gl.Linear);
        // Reading the texture now yields the result of a comparison with a given depth instead of
        // the depth itself.
        Gl.TextureParameter(Gl.CompareMode, Gl.CompareToReference);
        Gl.TextureParameter(Gl.CompareFunction, Gl.LessOrEqual);
        Gl.BindTexture(Gl.Texture2D, 0);

        _buffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(_buffer);
        Rlgl.FramebufferAttach(_buffer, Picture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        if (!Rlgl.FramebufferComplete(_buffer)) throw new NotSupportedException("The shadow map can't be drawn to");
        Rlgl.DisableFramebuffer();
    }

    /// <summary>Covers the ground that the camera sees, as far as casters stand there.</summary>
    public bool Aim(in View view, Vector3 toSun, Vector2 castersLow, Vector2 castersHigh)
    {
        var (low, high) = Footprint(view);
        low = Vector2.Max(low, castersLow);
        high = Vector2.Min(high, castersHigh);
        // Nothing to draw when the two areas don't overlap or the sun stands below about 3
        // degrees, where shadows grow extremely long.
        if (low.X >= high.X || low.Y >= high.Y || toSun.Y < 0.05f) return false;

        // Half the extent plus a margin of 1.5 m, but at least 3 m: an overlap of 10 by 2 m gives
        // 6.5 and 3. Y stands for the world's Z here.
        Half = Vector2.Max((high - low) / 2 + new Vector2(1.5f), new(3));
        Middle = new((low.X + high.X) / 2, 0, (low.Y + high.Y) / 2);
        var look = Matrix4x4.CreateLookToLeftHanded(Middle + toSun * 80, -toSun, Vector3.UnitY);
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        // The bits of the number choose the corner: 5 is 101 in binary, so high X, on the ground,
        // high Z.
        for (int corner = 0; corner < 8; corner++)
        {
            var at = Middle + new Vector3((corner & 1) == 0 ? -Half.X : Half.X, (corner & 2) == 0 ? 0 : Tall, (corner & 4) == 0 ? -Half.Y : Half.Y);
            var seen = Vector3.Transform(at, look);
            least = Vector2.Min(least, new(seen.X, seen.Y));
            most = Vector2.Max(most, new(seen.X, seen.Y));
        }
        // Row vectors go through look first, then the box. The eye is 80 m from Middle, which puts
        // Middle about halfway between 1 and 160.
        ToLight = look * View.Box(least.X, most.X, least.Y, most.Y, 1, 160);
        return true;
    }

    /// <summary>
    /// Tests the rectangle on the ground, widened by the radius; height plays no part.
    /// </summary>
    public bool Covers(Vector3 point, float radius) =>
        MathF.Abs(point.X - Middle.X) < Half.X + radius && MathF.Abs(point.Z - Middle.Z) < Half.Y + radius;

    public void Begin()
    {
        Rlgl.EnableFramebuffer(_buffer);
        Rlgl.Viewport(0, 0, _size, _size);
        Rlgl.EnableDepthTest();
        // Clearing obeys the depth mask, so without this line an earlier pass that switched it off
        // would leave old depths standing.
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Gl.Clear(Gl.DepthBit);
    }

    /// <summary>The corners of the picture followed to the ground; far beyond the eye shadows are a few pixels.</summary>
    static (Vector2 Low, Vector2 High) Footprint(in View view)
    {
        // The reach grows with the eye's height: 14 m at the ground, 84 m from 10 m up.
        float farthest = 14 + MathF.Max(view.Eye.Y, 0) * 7;
        var eye = new Vector2(view.Eye.X, view.Eye.Z);
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (int corner = 0; corner < 4; corner++)
        {
            var way = view.Ahead + view.Right * view.Slope.X * ((corner & 1) == 0 ? -1 : 1) + view.Up * view.Slope.Y * ((corner & 2) == 0 ? -1 : 1);
            // How many times way fits until it meets the ground. From 10 m up, a way that sinks
            // 0.5 takes 20 steps; one that is level or rises never arrives, and the limit below
            // decides.
            float toGround = way.Y < -1e-4f ? view.Eye.Y / -way.Y : float.MaxValue;
            var flat = new Vector2(way.X, way.Z);
            // Dividing by the flat length turns metres into steps; the small floor prevents a
            // division by zero when looking straight down.
            var reach = flat * MathF.Min(toGround, farthest / MathF.Max(flat.Length(), 1e-4f));
            low = Vector2.Min(low, eye + reach);
            high = Vector2.Max(high, eye + reach);
        }
        return (low, high);
    }
}
