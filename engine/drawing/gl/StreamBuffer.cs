using System.Runtime.CompilerServices;

namespace Drelan.Engine;

/// <summary>A vertex buffer whose contents change with every frame. They are collected in main memory and uploaded in one go.</summary>
internal sealed unsafe class StreamBuffer<T> : IDisposable where T : unmanaged
{
    private T[] items = new T[1024];
    private readonly uint id;

    public StreamBuffer()
    {
        uint made;
        Gl.GenBuffers(1, &made);
        id = made;
    }

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    public void Add(in T item) => Take(1)[0] = item;

    public void Add(ReadOnlySpan<T> more) => more.CopyTo(Take(more.Length));

    /// <summary>Adds room for more items and returns it for the caller to fill.</summary>
    public Span<T> Take(int count)
    {
        if (Count + count > items.Length)
            Array.Resize(ref items, Math.Max(items.Length * 2, Count + count));
        Count += count;
        return items.AsSpan(Count - count, count);
    }

    public void Upload()
    {
        if (Count == 0)
            return;
        Bind();
        // Allocates a new store each time, as the graphics card may still be reading the old one.
        fixed (T* first = items)
            Gl.BufferData(GlName.VertexBuffer, (nint)Count * Unsafe.SizeOf<T>(), first, GlName.StreamDraw);
    }

    public void Bind() => Gl.BindBuffer(GlName.VertexBuffer, id);

    public void Dispose()
    {
        var buffer = id;
        Gl.DeleteBuffers(1, &buffer);
    }
}
