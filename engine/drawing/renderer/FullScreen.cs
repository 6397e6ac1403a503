namespace Drelan.Engine;

/// <summary>Draws one triangle over the whole picture. The shader computes its corners, but drivers require a vertex array.</summary>
internal sealed unsafe class FullScreen : IDisposable
{
    public FullScreen()
    {
        uint made;
        Gl.GenVertexArrays(1, &made);
        VertexArray = made;
    }

    /// <summary>An empty vertex array, for shaders that compute corners from their numbers alone.</summary>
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
