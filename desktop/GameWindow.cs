/*
 * Ties the engine's loop to a native Raylib window. Open creates the window first and the object
 * after it, because the stores made in the constructor need a graphics context; from then on the
 * loop calls ReadDevices and DrawFrame through its events until Dispose. DrawCameras sends each
 * camera either to its own texture or to a shared stage, which is shown on the screen with the
 * interface on top. Screen.Size ties the parts together: it is measured before the devices are
 * read, and drawing, layout and pointer places depend on it.
 */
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
    readonly Stage _stage;
    readonly InterfaceDrawer _interface;
    readonly Devices _devices = new();
    readonly SoundOutput _sound = new();
    /// <summary>
    /// An entry doesn't keep its texture alive: it lasts as long as the texture is reachable from
    /// elsewhere.
    /// </summary>
    readonly ConditionalWeakTable<RenderTexture, RenderTarget> _targets = [];
    /// <summary>
    /// Reused for every frame, so that sorting leaves the engine's own list of cameras alone.
    /// </summary>
    readonly List<Camera> _order = [];

    GameWindow()
    {
        Gl.Load();
        if (Gl.Renderer.Contains("llvmpipe", StringComparison.OrdinalIgnoreCase)) Surroundings.AntiAliasing = 0; // software pays three times for it
        _textures = new();
        var shaders = new ShaderStore();
        _cameras = new(_textures, shaders);
        _stage = new(_textures, shaders);
        _interface = new(_textures);
        Screen.Window = this;
        (Ui.ReadClipboard, Ui.WriteClipboard) = (Raylib.GetClipboardText_, Raylib.SetClipboardText);
        Measure();
        Loop.Devices += ReadDevices;
        Loop.Drawing += DrawFrame;
    }

    public static GameWindow Open(string title, int width = 1280, int height = 720, bool hidden = false)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        var flags = ConfigFlags.ResizableWindow;
        if (hidden) flags |= ConfigFlags.HiddenWindow;
        // Raylib heeds these flags at the opening of the window, so they are set before
        // InitWindow.
        Raylib.SetConfigFlags(flags);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady()) throw new NotSupportedException("No window can be opened here");
        // Escape is the library's default exit key: it would make WindowShouldClose true, and
        // ReadDevices would end the game.
        Raylib.SetExitKey(KeyboardKey.Null);
        return new();
    }

    /// <summary>
    /// Leaves the loop's events before anything is freed, so that no frame draws with disposed
    /// parts. The window closes last, since freeing graphics objects needs its context.
    /// </summary>
    public void Dispose()
    {
        Loop.Devices -= ReadDevices;
        Loop.Drawing -= DrawFrame;
        Screen.Window = null;
        (Ui.ReadClipboard, Ui.WriteClipboard) = (null, null);
        _stage.Dispose();
        _interface.Dispose();
        _sound.Dispose();
        Raylib.CloseWindow();
    }

    void ReadDevices()
    {
        if (Raylib.WindowShouldClose()) Loop.Quit();
        // Follows a resized window, and comes before the devices because they convert pointer
        // places with Screen.Size.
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

    static void Measure() => Screen.Size = Vector2.Max(new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight()), Vector2.One); // a minimised window may have no size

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
        // Cameras that overlap need different Order values, as List.Sort promises no sequence for
        // equal ones.
        _order.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        // The last camera that fills the whole window hides the window cameras before it. With
        // Sky, Color and an overlay in this order, top is 1 and the first is skipped; without such
        // a camera it is -1 and nothing is.
        int top = _order.FindLastIndex(static camera => camera is { Target: null, IsOverlay: false, Clears: Clearing.Sky or Clearing.Color });
        // isDrawing: the stage holds cameras that aren't on the screen yet. isOver: the screen
        // already has a picture, so the next stage begins clear and is laid over it.
        bool isDrawing = false, isOver = false;
        for (int i = 0; i < _order.Count; i++)
        {
            var camera = _order[i];
            if (camera.Target != null)
            {
                // Comes before the test against top, because a texture is needed even when its
                // camera sorts below a covering one.
                DrawIntoTexture(camera, camera.Target);
                continue;
            }
            if (i < top) continue; // covered by that one, a close-up for example
            if (!isDrawing) BeginStage(size, isOver);
            isDrawing = true;
            _cameras.Draw(camera, size, _stage.Buffer);
            // A canvas lies right above its own camera's picture, so the stage has to be shown
            // first. Without a canvas the next camera draws on into the same stage.
            if (!HasCanvas(camera)) continue;

            _stage.Show(screen, isOver, _cameras.Figures);
            _interface.Draw(size, screen, camera);
            (isDrawing, isOver) = (false, true); // later cameras appear above it
        }
        // Shows what the last cameras left on the stage. If no camera drew to the window at all,
        // the screen is cleared to black.
        if (isDrawing) _stage.Show(screen, isOver, _cameras.Figures);
        else if (!isOver) RenderTarget.Clear(screen, size, Color.Black, Gl.ColorBit);
        _interface.Draw(size, screen);
    }

    void BeginStage(Vector2 size, bool isOver)
    {
        _stage.Begin(size, isClear: isOver);
        _cameras.Figures.Clear();
    }

    static bool HasCanvas(Camera camera)
    {
        foreach (var canvas in Canvas.InOrder)
            if (canvas.Mode == CanvasMode.Camera && canvas.Camera == camera) return true;
        return false;
    }

    /// <summary>
    /// Draws one camera at once, outside the sorted order and without any canvas.
    /// </summary>
    public void Draw(Camera camera)
    {
        if (camera.Target != null)
        {
            DrawIntoTexture(camera, camera.Target);
            return;
        }
        BeginStage(Screen.Size, isOver: false);
        _cameras.Draw(camera, Screen.Size, _stage.Buffer);
        _stage.Show(0, isOver: false, _cameras.Figures);
    }

    void DrawIntoTexture(Camera camera, RenderTexture texture)
    {
        var target = TargetOf(texture);
        var size = new Vector2(texture.Width, texture.Height);
        // Cameras draw into Smooth, while Read and Paint use Buffer, so Finish has to follow the
        // drawing.
        _cameras.Draw(camera, size, target.Smooth);
        target.Finish();
        texture.MarkDrawn();
        BackToWindow();
    }

    /// <summary>
    /// The viewport has to return to the window's size too, or later drawing would keep that of the
    /// texture.
    /// </summary>
    static void BackToWindow()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, (int)Screen.Size.X, (int)Screen.Size.Y);
    }

    public void Clear(RenderTexture texture, Color color)
    {
        var target = TargetOf(texture);
        RenderTarget.Clear(target.Smooth, new(texture.Width, texture.Height), color, Gl.ColorBit | Gl.DepthBit);
        target.Finish();
        texture.MarkDrawn();
        BackToWindow();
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
        // Divides the alpha out again: a stored 64 with alpha 128 becomes 64 * 255 / 128 = 127.
        // Alpha 0 would divide by zero and 255 changes nothing, so both are skipped; Min keeps a
        // colour slightly above its alpha from wrapping round in the byte.
        for (int i = 3; i < pixels.Length; i += 4) // cameras draw colours multiplied by alpha, pictures in memory have them plain
            if (pixels[i] is not (0 or 255) and var alpha)
                for (int k = i - 3; k < i; k++) pixels[k] = (byte)Math.Min(pixels[k] * 255 / alpha, 255);
        return pixels;
    }

    public Texture Shot(int times)
    {
        // A window of 1280 by 720 with times 2 gives a picture of 2560 by 1440, drawn at that size
        // and not stretched.
        var size = Screen.Size * times;
        int width = (int)size.X, height = (int)size.Y;
        if (times == 1)
        {
            DrawCameras(size, 0); // what has been shown can't be read on every card
            Rlgl.DisableFramebuffer();
            return new(width, height, Gl.ReadPixels(width, height));
        }
        using var target = new RenderTarget(_textures, new RenderTexture(width, height));
        var screen = Screen.Size;
        Screen.Size = size; // the user interface arranges itself for it
        UiLayout.Run();
        DrawCameras(size, target.Buffer);
        Rlgl.EnableFramebuffer(target.Buffer);
        byte[] pixels = Gl.ReadPixels(width, height);
        Rlgl.DisableFramebuffer();
        // The size and the layout are shared by the whole engine, so both return to the window's
        // before the next frame.
        Screen.Size = screen;
        UiLayout.Run();
        return new(width, height, pixels);
    }

    /// <summary>
    /// Makes a target at the first use of a texture and returns the same one for that object
    /// afterwards.
    /// </summary>
    RenderTarget TargetOf(RenderTexture texture)
    {
        RenderTarget.FreeLeft();
        return _targets.GetOrAdd(texture, static (texture, textures) => new(textures, texture), _textures);
    }
}
