using Raylib_cs;

namespace Turf.Desktop;

/// <summary>A framebuffer that draws into a texture.</summary>
sealed class RenderTarget : IDisposable
{
    readonly uint _depth;

    public readonly uint Buffer;

    public RenderTarget(TextureStore textures, RenderTexture texture)
    {
        Buffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(Buffer);
        Rlgl.FramebufferAttach(Buffer, textures.Of(texture), FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        _depth = Rlgl.LoadTextureDepth(texture.Width, texture.Height, true);
        Rlgl.FramebufferAttach(Buffer, _depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        if (!Rlgl.FramebufferComplete(Buffer)) throw new NotSupportedException($"Nothing can be drawn into a texture of {texture.Width} x {texture.Height} pixels");
        Rlgl.DisableFramebuffer();
    }

    public void Dispose() => Rlgl.UnloadFramebuffer(Buffer); // takes the depth buffer along
}
