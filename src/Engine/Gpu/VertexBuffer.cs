/*
 * Holds a dynamic vertex buffer and the vertex array that tells shaders how to read it. Fill
 * writes from the start of the buffer, and when the vertices don't fit, it first replaces both GPU
 * objects, so array has to be read after Fill.
 */
using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>A vertex buffer in GPU memory that grows when necessary.</summary>
internal sealed unsafe class VertexBuffer : IDisposable
{
    private uint id;
    private int capacity;

    public uint array { get; private set; }

    public void Fill(ReadOnlySpan<Vertex> vertices)
    {
        if (vertices.Length > capacity)
            Grow(vertices.Length);
        // An empty span is pinned as null; then nothing is uploaded and the old contents stay.
        fixed (Vertex* data = vertices)
            if (data != null)
                Rlgl.UpdateVertexBuffer(id, data, vertices.Length * sizeof(Vertex), 0);
    }

    private void Grow(int needed)
    {
        Dispose();
        // At least doubling keeps reallocations rare: 7000 vertices after a capacity of 6144 give
        // 12288.
        capacity = Math.Max(needed, Math.Max(6 * 1024, capacity * 2));
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        id = Rlgl.LoadVertexBuffer(null, capacity * sizeof(Vertex), true);
        Describe(0, 2, Rlgl.FLOAT, 0);
        Describe(1, 2, Rlgl.FLOAT, sizeof(Vector2));
        Describe(2, 4, Rlgl.UNSIGNED_BYTE, 2 * sizeof(Vector2));
        Rlgl.DisableVertexArray();
    }

    private static void Describe(uint attribute, int parts, int type, int offset)
    {
        Rlgl.SetVertexAttribute(attribute, parts, type, type == Rlgl.UNSIGNED_BYTE, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(attribute);
    }

    public void Dispose()
    {
        if (array == 0)
            return;
        Rlgl.UnloadVertexBuffer(id);
        Rlgl.UnloadVertexArray(array);
        array = 0;
    }
}
