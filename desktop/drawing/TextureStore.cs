/*
 * Keeps one GL texture for each Texture object and uploads it again when its version changes.
 * Callers ask Of just before binding, since a new upload changes the id. When a Texture is
 * collected, its entry's finalizer puts the id into a queue, and FreeLeft deletes what waits
 * there. Of and FreeLeft talk to GL, so both belong on the main thread.
 */
using System.Buffers;
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Turf.Desktop;

/// <summary>The pictures on the graphics card. They go when nobody holds the texture any more.</summary>
sealed unsafe class TextureStore
{
    /// <summary>
    /// Holds its keys weakly, so being listed here doesn't keep a texture alive.
    /// </summary>
    readonly ConditionalWeakTable<Texture, Uploaded> _textures = [];
    /// <summary>
    /// The finalizer's thread adds and the main thread takes, hence a concurrent queue.
    /// </summary>
    readonly ConcurrentQueue<uint> _left = [];
    readonly uint _white;

    sealed class Uploaded(TextureStore store)
    {
        /// <summary>
        /// Zero until the first upload; Of and FreeLeft both skip the unloading then.
        /// </summary>
        public uint Id;
        public int Version = -1;

        ~Uploaded() => store._left.Enqueue(Id); // the graphics card belongs to the main thread
    }

    public TextureStore()
    {
        uint white = uint.MaxValue;
        // All bits set make one opaque white pixel in RGBA.
        _white = Rlgl.LoadTexture(&white, 1, 1, PixelFormat.UncompressedR8G8B8A8, 1);
    }

    /// <summary>Uploads what is new or changed. White stands in for a missing texture.</summary>
    public uint Of(Texture? texture)
    {
        if (texture == null) return _white;
        if (_textures.TryGetValue(texture, out var known) && known.Version == texture.Version) return known.Id;
        // A camera's picture has no pixels in memory to upload, so this must come before the check
        // for null.
        if (texture is RenderTexture) return Target(texture, ref known);
        if (texture.Pixels == null) return _white;

        known ??= Remember(texture);
        // The entry holds a single id, so the old one would be lost, and its memory with it, once
        // overwritten.
        if (known.Id != 0) Rlgl.UnloadTexture(known.Id);
        known.Id = Upload(texture);
        known.Version = texture.Version;
        return known.Id;
    }

    public void FreeLeft()
    {
        while (_left.TryDequeue(out uint id))
            if (id != 0) Rlgl.UnloadTexture(id);
    }

    Uploaded Remember(Texture texture)
    {
        var uploaded = new Uploaded(this);
        _textures.Add(texture, uploaded);
        return uploaded;
    }

    uint Target(Texture texture, ref Uploaded? known)
    {
        known ??= Remember(texture);
        if (known.Id == 0)
        {
            // Null reserves the memory without filling it. There are no smaller levels, so the
            // filter mustn't ask for them: GL treats such a texture as incomplete.
            known.Id = Rlgl.LoadTexture(null, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
            Filter(known.Id, texture.Repeats, false);
        }
        known.Version = texture.Version;
        return known.Id;
    }

    static uint Upload(Texture texture)
    {
        uint id;
        // The rented array may be longer than asked for and hold old bytes at its end; only the
        // front part, as long as Pixels, is written.
        byte[] multiplied = ArrayPool<byte>.Shared.Rent(texture.Pixels!.Length);
        Premultiply(texture.Pixels, multiplied);
        fixed (byte* pixels = multiplied) id = Rlgl.LoadTexture(pixels, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        // GL has copied the pixels by the time LoadTexture returns, so the array can go back.
        ArrayPool<byte>.Shared.Return(multiplied);
        int levels;
        Rlgl.GenTextureMipmaps(id, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        Filter(id, texture.Repeats, true);
        return id;
    }

    /// <summary>So that a clear pixel's colour doesn't bleed into its neighbours.</summary>
    static void Premultiply(byte[] pixels, byte[] result)
    {
        pixels.CopyTo(result, 0);
        // Steps from alpha to alpha, the last of four bytes. (200, 100, 50, 128) becomes (100, 50,
        // 25, 128); division rounds down.
        for (int i = 3; i < pixels.Length; i += 4)
        {
            int alpha = pixels[i];
            if (alpha == 255) continue;
            for (int k = i - 3; k < i; k++) result[k] = (byte)(pixels[k] * alpha / 255);
        }
    }

    static void Filter(uint id, bool repeats, bool hasLevels)
    {
        int wrap = repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        // Blending two levels costs as much again, and in a repeating pattern nobody sees it.
        int smaller = !hasLevels ? Rlgl.TEXTURE_FILTER_LINEAR : repeats ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_MIP_LINEAR;
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, smaller);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, wrap);
    }
}
