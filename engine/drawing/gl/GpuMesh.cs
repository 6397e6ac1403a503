using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>A mesh in the graphics card's memory.</summary>
internal sealed unsafe class GpuMesh : IDisposable
{
    private readonly uint vertexArray;
    private readonly uint vertices;
    private readonly uint indices;
    private readonly uint indexType;

    private GpuMesh(ReadOnlySpan<byte> vertexBytes, ReadOnlySpan<byte> indexBytes, uint indexType, int indexCount)
    {
        (this.indexType, IndexCount) = (indexType, indexCount);
        uint made;
        Gl.GenVertexArrays(1, &made);
        vertexArray = made;
        Gl.BindVertexArray(vertexArray);
        vertices = Buffer(GlName.VertexBuffer, vertexBytes);
        indices = Buffer(GlName.IndexBuffer, indexBytes);
    }

    public int IndexCount { get; }

    public static GpuMesh Of(MeshShape shape)
    {
        var (vertices, indices) = shape;
        var corners = MemoryMarshal.AsBytes(vertices.AsSpan());
        var mesh = vertices.Length > ushort.MaxValue
            ? new GpuMesh(corners, MemoryMarshal.AsBytes(indices.AsSpan()), GlName.UnsignedInt, indices.Length)
            : new GpuMesh(corners, MemoryMarshal.AsBytes(Short(indices)), GlName.UnsignedShort, indices.Length);
        DescribeMeshVertex();
        Gl.BindVertexArray(0);
        return mesh;
    }

    public static GpuMesh Of(PuppetMesh data)
    {
        var (vertices, indices) = (data.Vertices, data.Indices);
        var mesh = new GpuMesh(
            MemoryMarshal.AsBytes(vertices.AsSpan()), MemoryMarshal.AsBytes(indices.AsSpan()), GlName.UnsignedShort, indices.Length);
        Attribute(0, 3, GlName.Float, false, PuppetVertex.Size, 0);
        Attribute(1, 4, GlName.Byte, true, PuppetVertex.Size, 12);
        Attribute(2, 2, GlName.Float, false, PuppetVertex.Size, 16);
        Attribute(3, 4, GlName.UnsignedByte, true, PuppetVertex.Size, 24);
        Attribute(4, 3, GlName.UnsignedByte, false, PuppetVertex.Size, 28);
        Gl.BindVertexArray(0);
        return mesh;
    }

    /// <summary>Describes the layout of a <see cref="MeshVertex"/> for the bound vertex array and the bound buffer.</summary>
    public static void DescribeMeshVertex()
    {
        Attribute(0, 3, GlName.Float, false, MeshVertex.Size, 0);
        Attribute(1, 4, GlName.Byte, true, MeshVertex.Size, 12);
        Attribute(2, 4, GlName.UnsignedByte, true, MeshVertex.Size, 16);
    }

    public static void Attribute(uint location, int parts, uint type, bool normalised, int stride, int offset)
    {
        Gl.VertexAttribPointer(location, parts, type, normalised ? (byte)1 : (byte)0, stride, offset);
        Gl.EnableVertexAttribArray(location);
    }

    public void Bind() => Gl.BindVertexArray(vertexArray);

    /// <summary>Draws the mesh, which has to be bound.</summary>
    public void Draw() => Gl.DrawElements(GlName.Triangles, IndexCount, indexType, 0);

    public void DrawMany(int count) => Gl.DrawElementsInstanced(GlName.Triangles, IndexCount, indexType, 0, count);

    public void Dispose()
    {
        var (array, first, second) = (vertexArray, vertices, indices);
        Gl.DeleteVertexArrays(1, &array);
        Gl.DeleteBuffers(1, &first);
        Gl.DeleteBuffers(1, &second);
    }

    private static Span<ushort> Short(uint[] indices) => Array.ConvertAll(indices, static index => (ushort)index);

    private static uint Buffer(uint kind, ReadOnlySpan<byte> bytes)
    {
        uint buffer;
        Gl.GenBuffers(1, &buffer);
        Gl.BindBuffer(kind, buffer);
        fixed (void* first = bytes)
            Gl.BufferData(kind, bytes.Length, first, GlName.StaticDraw);
        return buffer;
    }
}
