using System.Numerics;
using Raylib_cs;

namespace Turf.Desktop;

/// <summary>
/// The screen's picture while cameras draw it. With several samples a pixel all its edges are smooth; without them, which suits
/// computers that draw in software, a cheap pass smooths the figures alone.
/// </summary>
sealed unsafe class Stage(TextureStore textures, ShaderStore shaders) : IDisposable
{
    const int MostFigures = 64;

    readonly Vector3[] _corners = new Vector3[MostFigures * 6];
    RenderTexture? _texture;
    RenderTarget? _target;
    int _samples;
    uint _array, _buffer;

    /// <summary>Where cameras draw.</summary>
    public uint Buffer => _target!.Smooth;

    /// <summary>Call it before cameras draw. What lies over something else begins with a clear picture.</summary>
    public void Begin(Vector2 size, bool isClear)
    {
        if (_texture == null || _texture.Width != (int)size.X || _texture.Height != (int)size.Y || _samples != Surroundings.AntiAliasing)
        {
            _target?.Dispose();
            _texture = new((int)size.X, (int)size.Y);
            _target = new(textures, _texture);
            _samples = Surroundings.AntiAliasing;
        }
        if (!isClear) return;
        Rlgl.EnableFramebuffer(Buffer);
        Gl.ClearColor(Color.Clear);
        Gl.Clear(Gl.ColorBit | Gl.DepthBit);
    }

    /// <summary>Brings the picture to a framebuffer, over what is there or in its place.</summary>
    /// <param name="figures">Their rectangles, from -1 to 1: left, bottom, right, top.</param>
    public void Show(uint screen, bool isOver, List<Vector4> figures)
    {
        int width = _texture!.Width, height = _texture.Height;
        if (!isOver)
        {
            Gl.BindFramebuffer(Gl.ReadFramebuffer, Buffer);
            Gl.BindFramebuffer(Gl.DrawFramebuffer, screen);
            Gl.Copy(width, height, width, height, Gl.ColorBit);
        }
        else _target!.Finish();

        Gl.BindFramebuffer(Gl.Framebuffer, screen);
        Rlgl.Viewport(0, 0, width, height);
        Rlgl.DisableDepthTest();
        if (isOver)
        {
            Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
            Draw("over", [new(-1, -1, 1, 1)]);
        }
        else if (_samples <= 1)
        {
            Rlgl.DisableColorBlend();
            Draw("smooth", figures);
        }
        CameraDrawer.LeaveClean();
    }

    public void Dispose() => _target?.Dispose();

    void Draw(string shaderName, List<Vector4> rectangles)
    {
        if (rectangles.Count == 0 || shaders.Get(shaderName) is not { } shader) return;
        int count = 0;
        foreach (var r in rectangles)
        {
            if (count == _corners.Length) break;
            Vector3 a = new(r.X, r.Y, 0), b = new(r.Z, r.Y, 0), c = new(r.Z, r.W, 0), d = new(r.X, r.W, 0);
            (_corners[count], _corners[count + 1], _corners[count + 2]) = (a, b, c);
            (_corners[count + 3], _corners[count + 4], _corners[count + 5]) = (a, c, d);
            count += 6;
        }
        if (_array == 0) Make();
        shader.Use();
        shader.Set("pixel", new Vector2(1f / _texture!.Width, 1f / _texture.Height));
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(textures.Of(_texture));
        fixed (Vector3* corners = _corners) Rlgl.UpdateVertexBuffer(_buffer, corners, count * sizeof(Vector3), 0);
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, count);
    }

    void Make()
    {
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        _buffer = Rlgl.LoadVertexBuffer(null, _corners.Length * sizeof(Vector3), true);
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, sizeof(Vector3), 0);
        Rlgl.EnableVertexAttribute(0);
    }
}
