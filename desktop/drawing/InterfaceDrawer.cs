using System.Numerics;
using Raylib_cs;
using SkiaSharp;

namespace Turf.Desktop;

/// <summary>Lets the painter of the user interface paint on the window's own graphics context.</summary>
sealed class InterfaceDrawer : IDisposable
{
    const uint Rgba8 = 0x8058;
    const int MostSurfaces = 8;

    readonly TextureStore _textures;
    readonly GRContext _context = GRContext.CreateGl(GRGlInterface.Create()) ?? throw new NotSupportedException("The graphics driver can't paint the user interface");
    readonly Dictionary<(uint Buffer, int Width, int Height), SKSurface> _surfaces = [];

    public InterfaceDrawer(TextureStore textures)
    {
        _textures = textures;
        UiPainter.OnCard = PictureOnCard;
    }

    /// <summary>The overlay canvases, or those that one camera carries.</summary>
    public void Draw(Vector2 size, uint buffer = 0, Camera? camera = null)
    {
        Rlgl.DrawRenderBatchActive(); // what the library has gathered goes below
        _context.ResetContext();
        UiPainter.Paint(SurfaceOf(buffer, (int)size.X, (int)size.Y).Canvas, size, camera);
        _context.Flush();
        Restore();
    }

    /// <summary>Paints into a texture that stays on the graphics card.</summary>
    public void Paint(RenderTexture texture, uint buffer, Action<SKCanvas> paint)
    {
        Rlgl.DrawRenderBatchActive();
        _context.ResetContext();
        var canvas = SurfaceOf(buffer, texture.Width, texture.Height).Canvas;
        canvas.Save();
        paint(canvas);
        canvas.Restore();
        _context.Flush();
        Restore();
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, (int)Screen.Size.X, (int)Screen.Size.Y);
    }

    public void Dispose()
    {
        UiPainter.OnCard = null;
        UiPainter.Forget(); // its layers lie on this context
        foreach (var surface in _surfaces.Values) surface.Dispose();
        _context.Dispose();
    }

    SKSurface SurfaceOf(uint buffer, int width, int height)
    {
        if (_surfaces.TryGetValue((buffer, width, height), out var known)) return known;
        if (_surfaces.Count >= MostSurfaces) // old sizes of the window, textures that have gone
        {
            foreach (var old in _surfaces.Values) old.Dispose();
            _surfaces.Clear();
        }
        using var target = new GRBackendRenderTarget(width, height, 0, stencilBits: buffer == 0 ? 8 : 0, new GRGlFramebufferInfo(buffer, Rgba8));
        return _surfaces[(buffer, width, height)] = SKSurface.Create(_context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new NotSupportedException($"The user interface can't be painted at {width} x {height} pixels");
    }

    /// <summary>What a camera drew, without reading it back.</summary>
    SKImage? PictureOnCard(Texture texture)
    {
        var info = new GRGlTextureInfo(Gl.Texture2D, _textures.Of(texture), Rgba8);
        using var picture = new GRBackendTexture(texture.Width, texture.Height, false, info);
        return SKImage.FromTexture(_context, picture, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
    }

    /// <summary>What the painter leaves behind and the rest of the window takes for granted.</summary>
    static void Restore()
    {
        for (uint unit = 0; unit < 8; unit++) Gl.BindSampler(unit, 0); // else repeating textures turn into smeared edges
        Rlgl.DisableScissorTest();
        Gl.Switch(Gl.Dither, false);
        Rlgl.ColorMask(true, true, true, true);
        Rlgl.SetBlendMode(BlendMode.Additive); // the library skips a mode that it believes to be set
        CameraDrawer.LeaveClean();
    }
}
