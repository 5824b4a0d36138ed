using System.Collections.Concurrent;
using Raylib_cs;

namespace Turf.Desktop;

/// <summary>A framebuffer that draws into a texture. It goes with the texture.</summary>
sealed class RenderTarget : IDisposable
{
    static readonly ConcurrentQueue<uint> Left = [];

    public readonly uint Buffer;

    public RenderTarget(TextureStore textures, RenderTexture texture)
    {
        Buffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(Buffer);
        Rlgl.FramebufferAttach(Buffer, textures.Of(texture), FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        uint depth = Rlgl.LoadTextureDepth(texture.Width, texture.Height, true);
        Rlgl.FramebufferAttach(Buffer, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        if (!Rlgl.FramebufferComplete(Buffer)) throw new NotSupportedException($"Nothing can be drawn into a texture of {texture.Width} x {texture.Height} pixels");
        Rlgl.DisableFramebuffer();
    }

    ~RenderTarget() => Left.Enqueue(Buffer); // the graphics card belongs to the main thread

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        Rlgl.UnloadFramebuffer(Buffer); // takes the depth buffer along
    }

    public static void FreeLeft()
    {
        while (Left.TryDequeue(out uint buffer)) Rlgl.UnloadFramebuffer(buffer);
    }
}
