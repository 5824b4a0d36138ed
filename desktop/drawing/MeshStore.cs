/*
 * Uploads a mesh when it is first drawn and again when its version changes, then draws one part or
 * all of it. Draw gets the shared buffers from Of, and for a skinned figure with a changed shape
 * OwnPlaces adds a buffer of its own places, joined to the shared rest and indices. The tables
 * hold their keys weakly, so buffers go when their mesh or renderer is collected. Finalizers only
 * queue the ids, and FreeLeft, called on the thread with the graphics context, deletes them.
 */
using System.Buffers;
using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Turf.Desktop;

/// <summary>The meshes on the graphics card. A figure with a changed face has places of its own and shares the rest.</summary>
sealed unsafe class MeshStore
{
    readonly ConditionalWeakTable<Mesh, Uploaded> _meshes = [];
    /// <summary>
    /// A figure may wear several meshes, hence a dictionary for each renderer.
    /// </summary>
    readonly ConditionalWeakTable<MeshRenderer, Dictionary<Mesh, Shaped>> _shaped = [];
    /// <summary>
    /// Filled by the finalizer thread and emptied by FreeLeft, so it must bear both at once.
    /// </summary>
    readonly ConcurrentQueue<(uint Array, uint[] Buffers)> _left = [];

    /// <summary>
    /// 20 bytes a corner, with the parts at 0, 8, 12 and 16. Join repeats these offsets.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Fixed // what stays when a shape moves the places
    {
        public Vector2 TexturePlace;
        public uint Colour, Bones, Weights;
    }

    sealed class Uploaded(MeshStore store)
    {
        /// <summary>
        /// The -1 makes a new entry differ from the mesh's version, so that Of fills it.
        /// </summary>
        public int Version = -1, Count;
        public uint Array, Places, Rest, Indices;

        ~Uploaded() => store._left.Enqueue((Array, [Places, Rest, Indices]));
    }

    sealed class Shaped(MeshStore store)
    {
        public int Version = -1, MeshVersion = -1;
        public uint Array, Places;

        /// <summary>
        /// Leaves out the rest and the indices, which belong to Uploaded and may serve other
        /// figures.
        /// </summary>
        ~Shaped() => store._left.Enqueue((Array, [Places]));
    }

    public void Draw(MeshRenderer renderer, Mesh mesh, int part = 0)
    {
        // Must come before OwnPlaces, which joins its places to the buffers that are current after
        // this call.
        var uploaded = Of(mesh);
        if (uploaded.Count == 0) return;
        uint array = renderer is SkinnedRenderer { ShapeVersion: > 0 } skinned && mesh.Shapes.Count > 0 ? OwnPlaces(skinned, mesh, uploaded) : uploaded.Array;
        Rlgl.EnableVertexArray(array);
        // A part beyond the list means the whole mesh, which also covers a mesh without parts.
        var (first, count) = part < mesh.Parts.Length ? mesh.Parts[part] : (0, uploaded.Count);
        // The same range fits both ways of drawing, since without indices the corners are laid out
        // in the order of the triangles.
        if (uploaded.Indices != 0) Rlgl.DrawVertexArrayElements(first, count, null);
        else Rlgl.DrawVertexArray(first, count);
    }

    public void FreeLeft()
    {
        while (_left.TryDequeue(out var left)) Free(left.Array, left.Buffers);
    }

    static void Free(uint array, params uint[] buffers)
    {
        // An id of 0 means nothing was made yet, as at the first upload.
        if (array != 0) Rlgl.UnloadVertexArray(array);
        foreach (uint buffer in buffers)
            if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
    }

    Uploaded Of(Mesh mesh)
    {
        var known = _meshes.GetOrAdd(mesh, static (_, store) => new(store), this);
        if (known.Version == mesh.Version) return known;
        // Vertex arrays in Shaped may still refer to these buffers. They are rebuilt before use,
        // because OwnPlaces compares the mesh's version too.
        Free(known.Array, known.Places, known.Rest, known.Indices);
        known.Version = mesh.Version;

        // Indices have 16 bits; a larger mesh is drawn corner by corner.
        bool indexed = mesh.Places.Length <= ushort.MaxValue;
        // Null means one entry for each place, with indices. Otherwise every triangle corner gets
        // an entry, and a place used by six corners is stored six times.
        var corners = indexed ? null : mesh.Triangles;
        known.Count = mesh.Triangles.Length;
        known.Places = LoadPlaces(mesh.Places, mesh.Normals, corners);
        known.Rest = LoadRest(mesh, corners);
        known.Indices = indexed ? LoadIndices(mesh.Triangles) : 0;
        known.Array = Join(known.Places, known.Rest, known.Indices);
        return known;
    }

    uint OwnPlaces(SkinnedRenderer renderer, Mesh mesh, Uploaded uploaded)
    {
        var meshes = _shaped.GetValue(renderer, _ => []);
        if (!meshes.TryGetValue(mesh, out var shaped)) meshes[mesh] = shaped = new(this);
        // Either a new shape or a new mesh makes the places stale.
        if (shaped.Version == renderer.ShapeVersion && shaped.MeshVersion == mesh.Version) return shaped.Array;

        Free(shaped.Array, shaped.Places);
        // A rented array may be longer than asked for, so only the first part is passed on below.
        var places = ArrayPool<Vector3>.Shared.Rent(mesh.Places.Length); // this happens during play, whenever a man first comes nearer
        renderer.Shape(mesh, places);
        // Must choose between places and corners as Of did, or the entries wouldn't line up with
        // the shared rest and indices.
        shaped.Places = LoadPlaces(places.AsSpan(0, mesh.Places.Length), mesh.Normals, uploaded.Indices != 0 ? null : mesh.Triangles);
        ArrayPool<Vector3>.Shared.Return(places);
        shaped.Array = Join(shaped.Places, uploaded.Rest, uploaded.Indices);
        (shaped.Version, shaped.MeshVersion) = (renderer.ShapeVersion, mesh.Version);
        return shaped.Array;
    }

    static uint Join(uint places, uint rest, uint indices)
    {
        uint array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        // Each attribute remembers the buffer bound when it is set, so places must be bound for
        // slots 0 and 1, and rest for the others.
        Rlgl.EnableVertexBuffer(places);
        Attribute(0, 3, Rlgl.FLOAT, false, 24, 0);
        Attribute(1, 3, Rlgl.FLOAT, false, 24, 12);
        Rlgl.EnableVertexBuffer(rest);
        Attribute(2, 2, Rlgl.FLOAT, false, sizeof(Fixed), 0);
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(Fixed), 8);
        // Bone numbers stay whole, so 7 arrives as 7, while colours and weights are scaled from
        // 0..255 to 0..1.
        Attribute(4, 4, Rlgl.UNSIGNED_BYTE, false, sizeof(Fixed), 12);
        Attribute(5, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(Fixed), 16);
        // The vertex array keeps this binding, so it has to happen while the array is still bound.
        if (indices != 0) Rlgl.EnableVertexBufferElement(indices);
        Rlgl.DisableVertexArray();
        return array;
    }

    static void Attribute(uint index, int size, int type, bool normalised, int stride, int offset)
    {
        Rlgl.SetVertexAttribute(index, size, type, normalised, stride, offset);
        Rlgl.EnableVertexAttribute(index);
    }

    static uint LoadPlaces(ReadOnlySpan<Vector3> places, Vector3[] normals, int[]? corners)
    {
        int count = corners?.Length ?? places.Length;
        // Place and normal alternate, 24 bytes a corner. The rented array may be longer, so the
        // upload below counts its bytes from count.
        var both = ArrayPool<Vector3>.Shared.Rent(count * 2);
        for (int i = 0; i < count; i++)
        {
            int k = corners?[i] ?? i;
            both[2 * i] = places[k];
            // A corner without a normal gets one pointing up.
            both[2 * i + 1] = k < normals.Length ? normals[k] : Vector3.UnitY;
        }
        Rlgl.DisableVertexArray();
        uint buffer;
        fixed (Vector3* p = both) buffer = Rlgl.LoadVertexBuffer(p, count * 2 * sizeof(Vector3), false);
        ArrayPool<Vector3>.Shared.Return(both);
        return buffer;
    }

    static uint LoadRest(Mesh mesh, int[]? corners)
    {
        var rest = new Fixed[corners?.Length ?? mesh.Places.Length];
        for (int i = 0; i < rest.Length; i++)
        {
            // Missing data falls back to white, bone 0 and a weight of 255 in the first byte, so a
            // mesh without bones hangs wholly on the first one.
            int k = corners?[i] ?? i;
            rest[i] = new()
            {
                TexturePlace = k < mesh.TexturePlaces.Length ? mesh.TexturePlaces[k] : default,
                Colour = k < mesh.Colors.Length ? Bytes(mesh.Colors[k]) : uint.MaxValue,
                Bones = k < mesh.Bones.Length ? Pack(mesh.Bones[k].A, mesh.Bones[k].B, mesh.Bones[k].C, mesh.Bones[k].D) : 0,
                Weights = k < mesh.Weights.Length ? WeightBytes(mesh.Weights[k]) : 255
            };
        }
        Rlgl.DisableVertexArray();
        fixed (Fixed* p = rest) return Rlgl.LoadVertexBuffer(p, rest.Length * sizeof(Fixed), false);
    }

    static uint LoadIndices(int[] triangles)
    {
        // Nothing is cut off, because Of asks for indices only up to 65535 places, whose highest
        // index is 65534.
        var indices = Array.ConvertAll(triangles, i => (ushort)i);
        // Binding an index buffer changes the vertex array that is bound, so none may be.
        Rlgl.DisableVertexArray();
        fixed (ushort* p = indices) return Rlgl.LoadVertexBufferElement(p, indices.Length * 2, false);
    }

    static uint Bytes(Color c) => Pack(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));

    static int Byte(float share) => (int)MathF.Round(Math.Clamp(share, 0, 1) * 255);

    /// <summary>Exactly 255 together, or the figure would shrink.</summary>
    static uint WeightBytes(Vector4 w)
    {
        int b = Byte(w.Y), c = Byte(w.Z), d = Byte(w.W);
        // The first weight is what the others leave, not its own rounded value: 0.5 and 0.5 become
        // 127 and 128, where rounding both would give 256.
        return Pack(255 - b - c - d, b, c, d);
    }

    /// <summary>
    /// Each value must lie within 0..255, or its bits spill into its neighbours. The first ends up
    /// in the lowest byte.
    /// </summary>
    static uint Pack(int a, int b, int c, int d) => (uint)(a | b << 8 | c << 16 | d << 24);
}
