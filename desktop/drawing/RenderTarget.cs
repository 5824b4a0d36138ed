using System.Collections.Concurrent;
using System.Numerics;
using Raylib_cs;

namespace Turf.Desktop;

/// <summary>Draws into a texture with smooth edges. It goes with the texture.</summary>
sealed class RenderTarget : IDisposable
{
    static readonly ConcurrentQueue<(uint Buffer, uint Smooth, uint Color, uint Depth)> Left = [];

    readonly int _width, _height;
    readonly uint _color, _depth;

    /// <summary>The texture itself.</summary>
    public readonly uint Buffer;

    /// <summary>Where cameras draw; <see cref="Finish"/> brings it into the texture. It is the same where edges aren't smoothed.</summary>
    public readonly uint Smooth;

    public RenderTarget(TextureStore textures, RenderTexture texture)
    {
        (_width, _height) = (texture.Width, texture.Height);
        Buffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(Buffer);
        Rlgl.FramebufferAttach(Buffer, textures.Of(texture), FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        int samples = Math.Min(Surroundings.AntiAliasing, Gl.MostSamples);
        if (samples > 1)
        {
            Smooth = Rlgl.LoadFramebuffer();
            Rlgl.EnableFramebuffer(Smooth);
            _color = Gl.AttachSampled(Gl.ColorPlace, Gl.Rgba8, samples, _width, _height);
            _depth = Gl.AttachSampled(Gl.DepthPlace, Gl.Depth24, samples, _width, _height);
        }
        else
        {
            Smooth = Buffer;
            Rlgl.EnableFramebuffer(Buffer); // attaching has unbound it
            _depth = Gl.AttachSampled(Gl.DepthPlace, Gl.Depth24, 0, _width, _height);
        }
        Check(Smooth);
        Clear(Smooth, new(_width, _height), Color.Clear, Gl.ColorBit | Gl.DepthBit); // new memory of the card holds anything
        Finish();
        Rlgl.DisableFramebuffer();
    }

    void Check(uint buffer)
    {
        if (!Rlgl.FramebufferComplete(buffer)) throw new NotSupportedException($"Nothing can be drawn into a texture of {_width} x {_height} pixels");
    }

    public void Finish()
    {
        if (Smooth == Buffer) return;
        Gl.BindFramebuffer(Gl.ReadFramebuffer, Smooth);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, Buffer);
        Gl.Copy(_width, _height, _width, _height, Gl.ColorBit);
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
    }

    /// <summary>Binds a framebuffer, 0 for the window's own, and clears what the bits say.</summary>
    public static void Clear(uint buffer, Vector2 size, Color color, uint bits)
    {
        if (buffer == 0) Rlgl.DisableFramebuffer();
        else Rlgl.EnableFramebuffer(buffer);
        Rlgl.Viewport(0, 0, (int)size.X, (int)size.Y);
        Rlgl.EnableDepthMask();
        Gl.ClearColor(new(color.R * color.A, color.G * color.A, color.B * color.A, color.A));
        if (bits != 0) Gl.Clear(bits);
    }

    ~RenderTarget() => Left.Enqueue((Buffer, Smooth, _color, _depth)); // the graphics card belongs to the main thread

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        Free(Buffer, Smooth, _color, _depth);
    }

    public static void FreeLeft()
    {
        while (Left.TryDequeue(out var left)) Free(left.Buffer, left.Smooth, left.Color, left.Depth);
    }

    static void Free(uint buffer, uint smooth, uint color, uint depth)
    {
        Rlgl.UnloadFramebuffer(buffer);
        if (smooth != buffer) Rlgl.UnloadFramebuffer(smooth);
        if (color != 0) Gl.DeleteRenderbuffer(color);
        Gl.DeleteRenderbuffer(depth);
    }
}
