namespace Drelan.Engine;

/// <summary>One triangle over the whole picture. It needs no corners, but the driver wants an array.</summary>
internal sealed unsafe class FullScreen : IDisposable
{
    public FullScreen()
    {
        uint made;
        Gl.GenVertexArrays(1, &made);
        VertexArray = made;
    }

    /// <summary>Empty: for whatever is drawn from the numbers of its corners alone.</summary>
    public uint VertexArray { get; }

    public void Draw()
    {
        Gl.BindVertexArray(VertexArray);
        Gl.DrawArrays(GlName.Triangles, 0, 3);
    }

    public void Dispose()
    {
        var array = VertexArray;
        Gl.DeleteVertexArrays(1, &array);
    }
}
