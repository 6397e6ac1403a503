using System.Runtime.CompilerServices;

namespace Drelan.Engine;

/// <summary>
/// Keeps the interface's shared texture and its quads in graphics memory. What is painted before there is a window waits for
/// <see cref="Open"/>.
/// </summary>
internal sealed unsafe class InterfaceGpu : IPageTexture, IDisposable
{
    private readonly ShaderProgram shader = new("interface.vert", "interface.frag");
    private readonly List<(int X, int Y, int Width, int Height, byte[] Pixels)> waiting = [];
    private (int Width, int Height) size;
    private uint vertexArray;
    private uint vertices;
    private uint indices;
    private uint page;
    private int quadsIndexed;
    private bool isOpen;

    /// <summary>Called when there is a window. From then on, everything goes straight to the graphics card.</summary>
    public void Open()
    {
        if (isOpen)
            return;
        isOpen = true;
        uint made;
        Gl.GenVertexArrays(1, &made);
        vertexArray = made;
        Gl.GenBuffers(1, &made);
        vertices = made;
        Gl.GenBuffers(1, &made);
        indices = made;
        Gl.BindVertexArray(vertexArray);
        Gl.BindBuffer(GlName.VertexBuffer, vertices);
        Gl.BindBuffer(GlName.IndexBuffer, indices);
        var stride = Unsafe.SizeOf<QuadVertex>();
        GpuMesh.Attribute(0, 2, GlName.Float, false, stride, 0);
        GpuMesh.Attribute(1, 2, GlName.Float, false, stride, 8);
        GpuMesh.Attribute(2, 4, GlName.UnsignedByte, true, stride, 16);
        Gl.BindVertexArray(0);
        if (size.Width == 0)
            return;
        Reset(size.Width, size.Height);
        foreach (var (x, y, width, height, pixels) in waiting)
            Update(x, y, width, height, pixels);
        waiting.Clear();
    }

    /// <summary>How often the shared texture has been replaced by an empty one.</summary>
    public int Pages { get; private set; }

    /// <param name="changed">Whether the quads have changed since the last call.</param>
    public void Draw(QuadBatch batch, Screen screen, bool changed)
    {
        if (batch.Count == 0)
            return;
        Gl.BindVertexArray(vertexArray);
        if (changed)
            Upload(batch);
        Gl.Viewport(0, 0, screen.Width, screen.Height);
        Gl.Disable(GlName.DepthTest);
        Gl.Disable(GlName.FaceCulling);
        Gl.Enable(GlName.Blending);
        Gl.BlendFunc(GlName.One, GlName.OneMinusSourceAlpha);
        shader.Use();
        shader.Set("screen", screen.Size);
        for (var i = 0; i < batch.Parts.Count; i++)
        {
            var (start, texture) = batch.Parts[i];
            var end = i + 1 < batch.Parts.Count ? batch.Parts[i + 1].Start : batch.Count;
            DrawPart(texture, start / 4 * 6, (end - start) / 4 * 6);
        }
        Gl.BindVertexArray(0);
    }

    public void Reset(int width, int height)
    {
        if (!isOpen)
        {
            size = (width, height);
            waiting.Clear();
            return;
        }
        DeletePage();
        Pages++;
        page = GpuTextures.CreateEmpty(width, height, GlName.TwoBytes, GlName.TwoParts, GlName.UnsignedByte);
        Gl.BindTexture(GlName.Texture2D, 0);
    }

    public void Update(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        if (!isOpen)
        {
            waiting.Add((x, y, width, height, pixels.ToArray()));
            return;
        }
        Gl.BindTexture(GlName.Texture2D, page);
        Gl.PixelStorei(GlName.UnpackAlignment, 1);
        fixed (byte* first = pixels)
            Gl.TexSubImage2D(GlName.Texture2D, 0, x, y, width, height, GlName.TwoParts, GlName.UnsignedByte, first);
        Gl.PixelStorei(GlName.UnpackAlignment, 4);
        Gl.BindTexture(GlName.Texture2D, 0);
    }

    public void Dispose()
    {
        if (!isOpen)
            return;
        var array = vertexArray;
        Gl.DeleteVertexArrays(1, &array);
        var buffers = stackalloc uint[] { vertices, indices };
        Gl.DeleteBuffers(2, buffers);
        DeletePage();
        shader.Dispose();
    }

    private void DrawPart(Texture? texture, int firstIndex, int count)
    {
        if (count == 0 || texture is { IsDisposed: true })
            return;
        shader.SetTexture("picture", 0, texture?.Id ?? page);
        shader.Set("kind", texture is null ? 0 : texture is RenderTexture ? 2 : 1);
        Gl.DrawElements(GlName.Triangles, count, GlName.UnsignedInt, firstIndex * sizeof(uint));
    }

    private void Upload(QuadBatch batch)
    {
        Gl.BindBuffer(GlName.VertexBuffer, vertices);
        fixed (QuadVertex* first = batch.Vertices)
            Gl.BufferData(GlName.VertexBuffer, (nint)batch.Count * Unsafe.SizeOf<QuadVertex>(), first, GlName.StreamDraw);
        if (batch.Count / 4 > quadsIndexed)
            IndexQuads(Math.Max(2048, batch.Count / 2));
    }

    /// <summary>Creates the indices for this many quads: two triangles each. They don't depend on what is drawn.</summary>
    private void IndexQuads(int quads)
    {
        var numbers = new uint[quads * 6];
        for (var quad = 0; quad < quads; quad++)
            for (var corner = 0; corner < 6; corner++)
                numbers[quad * 6 + corner] = (uint)(quad * 4 + (corner < 3 ? corner : (corner - 1) % 4));
        fixed (uint* first = numbers)
            Gl.BufferData(GlName.IndexBuffer, numbers.Length * sizeof(uint), first, GlName.StaticDraw);
        quadsIndexed = quads;
    }

    private void DeletePage()
    {
        var old = page;
        if (old != 0)
            Gl.DeleteTextures(1, &old);
        page = 0;
    }
}
