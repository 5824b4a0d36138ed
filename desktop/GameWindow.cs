using System.Numerics;
using System.Runtime.CompilerServices;
using Raylib_cs;
using SkiaSharp;

namespace Turf.Desktop;

/// <summary>The native window: draws every frame of the loop, plays its sounds and feeds it devices.</summary>
public sealed class GameWindow : IWindow, IDisposable
{
    readonly TextureStore _textures;
    readonly CameraDrawer _cameras;
    readonly InterfaceDrawer _interface;
    readonly Devices _devices = new();
    readonly SoundOutput _sound = new();
    readonly ConditionalWeakTable<RenderTexture, RenderTarget> _targets = [];
    readonly List<Camera> _order = [];

    GameWindow()
    {
        Gl.Load();
        _textures = new();
        _cameras = new(_textures);
        _interface = new(_textures);
        Screen.Window = this;
        Measure();
        Loop.Devices += ReadDevices;
        Loop.Drawing += DrawFrame;
    }

    public static GameWindow Open(string title, int width = 1280, int height = 720, bool hidden = false)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        var flags = ConfigFlags.ResizableWindow;
        if (Surroundings.AntiAliasing > 1) flags |= ConfigFlags.Msaa4xHint;
        if (hidden) flags |= ConfigFlags.HiddenWindow;
        Raylib.SetConfigFlags(flags);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady()) throw new NotSupportedException("No window can be opened here");
        Raylib.SetExitKey(KeyboardKey.Null);
        return new();
    }

    public void Dispose()
    {
        Loop.Devices -= ReadDevices;
        Loop.Drawing -= DrawFrame;
        Screen.Window = null;
        _interface.Dispose();
        _sound.Dispose();
        Raylib.CloseWindow();
    }

    void ReadDevices()
    {
        if (Raylib.WindowShouldClose()) Loop.Quit();
        Measure();
        ShowSystemCursor(Cursor.Picture == null);
        _devices.Read();
    }

    static void ShowSystemCursor(bool shows)
    {
        if (shows == !Raylib.IsCursorHidden()) return;
        if (shows) Raylib.ShowCursor();
        else Raylib.HideCursor();
    }

    static void Measure() => Screen.Size = new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    void DrawFrame()
    {
        Raylib.BeginDrawing();
        DrawCameras(Screen.Size, 0);
        Raylib.EndDrawing();
    }

    void DrawCameras(Vector2 size, uint screen)
    {
        _order.Clear();
        _order.AddRange(Shown<Camera>.All);
        if (_order.Count == 0 || _order.TrueForAll(camera => camera.Target != null)) Clear(screen, size, Color.Black, Gl.ColorBit | Gl.DepthBit);
        _order.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        foreach (var camera in _order)
        {
            Draw(camera, size, screen);
            if (camera.Target == null && HasCanvas(camera)) _interface.Draw(size, screen, camera); // later cameras appear above it
        }
        _interface.Draw(size, screen);
    }

    static bool HasCanvas(Camera camera)
    {
        foreach (var canvas in Canvas.InOrder)
            if (canvas.Mode == CanvasMode.Camera && canvas.Camera == camera) return true;
        return false;
    }

    public void Draw(Camera camera) => Draw(camera, Screen.Size, 0);

    void Draw(Camera camera, Vector2 screenSize, uint screen)
    {
        if (camera.Target is { } texture)
        {
            var target = TargetOf(texture);
            _cameras.Draw(camera, new(texture.Width, texture.Height), () => Begin(camera, target.Smooth, new(texture.Width, texture.Height)));
            target.Finish();
            texture.MarkDrawn();
        }
        else _cameras.Draw(camera, screenSize, () => Begin(camera, screen, screenSize));
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, (int)Screen.Size.X, (int)Screen.Size.Y);
    }

    static void Begin(Camera camera, uint buffer, Vector2 size)
    {
        uint bits = camera.Clears switch
        {
            Clearing.Nothing => 0,
            Clearing.Depth => Gl.DepthBit,
            Clearing.Sky => Gl.DepthBit,
            _ => Gl.ColorBit | Gl.DepthBit
        };
        Clear(buffer, size, camera.Background, camera.IsOverlay ? bits & Gl.DepthBit : bits);
    }

    static void Clear(uint buffer, Vector2 size, Color color, uint bits)
    {
        if (buffer == 0) Rlgl.DisableFramebuffer();
        else Rlgl.EnableFramebuffer(buffer);
        Rlgl.Viewport(0, 0, (int)size.X, (int)size.Y);
        Rlgl.EnableDepthMask();
        Gl.ClearColor(new(color.R * color.A, color.G * color.A, color.B * color.A, color.A));
        if (bits != 0) Gl.Clear(bits);
    }

    public void Clear(RenderTexture texture, Color color)
    {
        var target = TargetOf(texture);
        Clear(target.Smooth, new(texture.Width, texture.Height), color, Gl.ColorBit | Gl.DepthBit);
        target.Finish();
        texture.MarkDrawn();
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, (int)Screen.Size.X, (int)Screen.Size.Y);
    }

    public void Paint(RenderTexture texture, Action<SKCanvas> paint) 
    {
        _interface.Paint(texture, TargetOf(texture).Buffer, paint);
        texture.MarkDrawn();
    }

    public byte[] Read(RenderTexture texture)
    {
        Rlgl.EnableFramebuffer(TargetOf(texture).Buffer);
        byte[] pixels = Gl.ReadPixels(texture.Width, texture.Height);
        Rlgl.DisableFramebuffer();
        for (int i = 3; i < pixels.Length; i += 4) // cameras draw colours multiplied by alpha, pictures in memory have them plain
            if (pixels[i] is not (0 or 255) and var alpha)
                for (int k = i - 3; k < i; k++) pixels[k] = (byte)Math.Min(pixels[k] * 255 / alpha, 255);
        return pixels;
    }

    public Texture Shot(int times)
    {
        var size = Screen.Size * times;
        int width = (int)size.X, height = (int)size.Y;
        if (times == 1)
        {
            Rlgl.DisableFramebuffer();
            return new(width, height, Gl.ReadPixels(width, height));
        }
        using var target = new RenderTarget(_textures, new RenderTexture(width, height));
        var screen = Screen.Size;
        Screen.Size = size; // the user interface arranges itself for it
        UiLayout.Run();
        DrawCameras(size, target.Smooth);
        target.Finish();
        Rlgl.EnableFramebuffer(target.Buffer);
        byte[] pixels = Gl.ReadPixels(width, height);
        Rlgl.DisableFramebuffer();
        Screen.Size = screen;
        UiLayout.Run();
        return new(width, height, pixels);
    }

    RenderTarget TargetOf(RenderTexture texture)
    {
        RenderTarget.FreeLeft();
        return _targets.GetValue(texture, t => new(_textures, t));
    }
}
