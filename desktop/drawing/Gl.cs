/*
 * Reaches OpenGL through unmanaged function pointers and wraps each pointer in a thin method. Load
 * has to run once a graphics context is current and before the other members that call OpenGL,
 * because the pointers are null until then and a call through a null pointer isn't caught by any
 * check here. Load gets its addresses from Find, which picks the lookup for the platform and
 * throws when a name is missing. The wrappers work on whatever the context has bound at that
 * moment and don't ask OpenGL for errors, so callers must keep the order of binding.
 */
using System.Runtime.InteropServices;

namespace Turf.Desktop;

/// <summary>The few calls of OpenGL that the drawing library doesn't offer.</summary>
static unsafe class Gl
{
    /// <summary>
    /// These go to the driver unchanged, so each must keep its number from the OpenGL headers.
    /// Framebuffer binds for reading and drawing at once, while ReadFramebuffer and DrawFramebuffer
    /// bind one side each, which Copy needs.
    /// </summary>
    public const uint Texture2D = 0x0DE1, MinFilter = 0x2801, MagFilter = 0x2800, Linear = 0x2601, CompareMode = 0x884C, CompareFunction = 0x884D,
        CompareToReference = 0x884E, LessOrEqual = 0x0203, Dither = 0x0BD0, PolygonOffsetFill = 0x8037,
        ColorBit = 0x4000, DepthBit = 0x0100, ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9, Framebuffer = 0x8D40,
        Renderbuffer = 0x8D41, ColorPlace = 0x8CE0, DepthPlace = 0x8D00, Rgba8 = 0x8058, Depth24 = 0x81A6;

    /// <summary>
    /// The types must match the native signatures in the number, order and size of their
    /// parameters. The casts in Load aren't checked, so a mismatch corrupts the call instead of
    /// failing to compile.
    /// </summary>
    static delegate* unmanaged<uint, uint, void> _bindSampler, _bindTexture, _bindFramebuffer;
    static delegate* unmanaged<uint, uint, int, void> _texParameter;
    static delegate* unmanaged<uint, void> _enable, _disable, _clear, _depthFunction;
    static delegate* unmanaged<float, float, float, float, void> _clearColor;
    static delegate* unmanaged<float, float, void> _polygonOffset;
    static delegate* unmanaged<uint, nint> _text;
    static delegate* unmanaged<uint, int*, void> _number;
    static delegate* unmanaged<int, int, int, int, uint, uint, void*, void> _readPixels;
    static delegate* unmanaged<uint, int, void> _pixelStore;
    static delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> _blit;
    static delegate* unmanaged<int, uint*, void> _makeRenderbuffers, _deleteRenderbuffers;
    static delegate* unmanaged<uint, uint, void> _bindRenderbuffer;
    static delegate* unmanaged<uint, int, uint, int, int, void> _sampledStorage;
    static delegate* unmanaged<uint, uint, uint, uint, void> _attachRenderbuffer;

    /// <summary>Once the window is open.</summary>
    public static void Load()
    {
        // A missing name throws here and leaves the pointers after it null, so a failed Load
        // leaves nothing to go on with.
        _bindSampler = (delegate* unmanaged<uint, uint, void>)Find("glBindSampler");
        _bindTexture = (delegate* unmanaged<uint, uint, void>)Find("glBindTexture");
        _bindFramebuffer = (delegate* unmanaged<uint, uint, void>)Find("glBindFramebuffer");
        _texParameter = (delegate* unmanaged<uint, uint, int, void>)Find("glTexParameteri");
        _enable = (delegate* unmanaged<uint, void>)Find("glEnable");
        _disable = (delegate* unmanaged<uint, void>)Find("glDisable");
        _clear = (delegate* unmanaged<uint, void>)Find("glClear");
        _depthFunction = (delegate* unmanaged<uint, void>)Find("glDepthFunc");
        _clearColor = (delegate* unmanaged<float, float, float, float, void>)Find("glClearColor");
        _polygonOffset = (delegate* unmanaged<float, float, void>)Find("glPolygonOffset");
        _text = (delegate* unmanaged<uint, nint>)Find("glGetString");
        _number = (delegate* unmanaged<uint, int*, void>)Find("glGetIntegerv");
        _readPixels = (delegate* unmanaged<int, int, int, int, uint, uint, void*, void>)Find("glReadPixels");
        _pixelStore = (delegate* unmanaged<uint, int, void>)Find("glPixelStorei");
        _blit = (delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)Find("glBlitFramebuffer");
        _makeRenderbuffers = (delegate* unmanaged<int, uint*, void>)Find("glGenRenderbuffers");
        _deleteRenderbuffers = (delegate* unmanaged<int, uint*, void>)Find("glDeleteRenderbuffers");
        _bindRenderbuffer = (delegate* unmanaged<uint, uint, void>)Find("glBindRenderbuffer");
        _sampledStorage = (delegate* unmanaged<uint, int, uint, int, int, void>)Find("glRenderbufferStorageMultisample");
        _attachRenderbuffer = (delegate* unmanaged<uint, uint, uint, uint, void>)Find("glFramebufferRenderbuffer");
    }

    /// <summary>A buffer with several samples a pixel, attached to the framebuffer that is bound.</summary>
    public static uint AttachSampled(uint place, uint format, int samples, int width, int height)
    {
        // The caller must have bound the framebuffer already, since the last call attaches to the
        // bound one. The caller also owns the id that comes back and has to give it to
        // DeleteRenderbuffer. With 0 samples this makes ordinary storage, as RenderTarget uses for
        // depth without smoothing.
        uint id;
        _makeRenderbuffers(1, &id);
        _bindRenderbuffer(Renderbuffer, id);
        _sampledStorage(Renderbuffer, samples, format, width, height);
        _attachRenderbuffer(Framebuffer, place, Renderbuffer, id);
        return id;
    }

    /// <summary>
    /// The parameter lives on the stack, so its address can be taken without pinning.
    /// </summary>
    public static void DeleteRenderbuffer(uint id) => _deleteRenderbuffers(1, &id);

    public static int MostSamples
    {
        // Asks the driver at every read. RenderTarget takes the smaller of this and the wanted
        // number, because storage with more samples than the driver allows is refused.
        get
        {
            int samples;
            _number(0x8D57, &samples);
            return samples;
        }
    }

    /// <summary>What draws: a graphics card, or a program that does its work.</summary>
    public static string Renderer => Marshal.PtrToStringAnsi(_text(0x1F01)) ?? "";

    public static void BindSampler(uint unit, uint sampler) => _bindSampler(unit, sampler);
    public static void BindTexture(uint target, uint id) => _bindTexture(target, id);
    public static void BindFramebuffer(uint target, uint id) => _bindFramebuffer(target, id);
    /// <summary>
    /// Changes the texture bound to the active unit, so BindTexture comes first. OpenGL takes the
    /// value as a signed number, hence the cast.
    /// </summary>
    public static void TextureParameter(uint name, uint value) => _texParameter(Texture2D, name, (int)value);
    public static void Switch(uint what, bool on) { if (on) _enable(what); else _disable(what); }
    public static void Clear(uint bits) => _clear(bits);
    /// <summary>
    /// Passes the colour on as it is. RenderTarget.Clear multiplies it by its alpha beforehand.
    /// </summary>
    public static void ClearColor(Color color) => _clearColor(color.R, color.G, color.B, color.A);
    public static void DepthFunction(uint function) => _depthFunction(function);
    /// <summary>
    /// Has an effect on filled triangles only while PolygonOffsetFill is switched on. Negative
    /// numbers bring them nearer to the viewer in the depth test without moving them on the screen.
    /// </summary>
    public static void PolygonOffset(float slope, float units) => _polygonOffset(slope, units);

    /// <summary>From the framebuffer bound for reading, rows from the bottom.</summary>
    public static byte[] ReadPixels(int width, int height)
    {
        // Four bytes a pixel, so 640 x 480 pixels take 1228800 bytes.
        var pixels = new byte[width * height * 4];
        // This setting stays in the context after the method returns.
        _pixelStore(0x0D05, 1);
        // The array is pinned so that the garbage collector can't move it while the driver writes
        // into it.
        fixed (byte* p = pixels) _readPixels(0, 0, width, height, 0x1908, 0x1401, p);
        return pixels;
    }

    /// <summary>Copies between the framebuffers bound for reading and drawing.</summary>
    public static void Copy(int width, int height, int toWidth, int toHeight, uint bits) =>
        _blit(0, 0, width, height, 0, 0, toWidth, toHeight, bits, width == toWidth && height == toHeight ? 0x2600u : Linear);

    /// <summary>
    /// Returns a usable address or throws. NativeLibrary.GetExport throws by itself when a name is
    /// missing, so the test for 0 serves the lookup through glXGetProcAddressARB.
    /// </summary>
    static nint Find(string name)
    {
        nint found = OperatingSystem.IsWindows() ? FindOnWindows(name)
            : OperatingSystem.IsMacOS() ? NativeLibrary.GetExport(NativeLibrary.Load("/System/Library/Frameworks/OpenGL.framework/OpenGL"), name)
            : glXGetProcAddressARB(name);
        return found != 0 ? found : throw new NotSupportedException($"The graphics driver lacks {name}");
    }

    static nint FindOnWindows(string name)
    {
        // The lookup depends on the context current on this thread, which is why Load waits for
        // the window.
        nint found = wglGetProcAddress(name); // only what came after OpenGL 1.1
        // Failure can come back as 0, 1, 2, 3 or -1, and all of these lead to the exports of the
        // system library, where old calls such as glClear are found. Other negative numbers are
        // accepted, because a high address looks negative as a signed number.
        return found is > 3 or < -1 ? found : NativeLibrary.GetExport(NativeLibrary.Load("opengl32.dll"), name);
    }

    [DllImport("libGL.so.1", CharSet = CharSet.Ansi)] static extern nint glXGetProcAddressARB(string name);
    [DllImport("opengl32.dll", CharSet = CharSet.Ansi)] static extern nint wglGetProcAddress(string name);
}
