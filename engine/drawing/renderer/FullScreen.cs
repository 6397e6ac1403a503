namespace Drelan.Engine;

/// <summary>One triangle over the whole picture. It needs no corners, but the driver wants an array.</summary>
internal sealed unsafe class FullScreen : IDisposable
{
    private readonly uint vertexArray;

    public FullScreen()
    {
        uint made;
        Gl.GenVertexArrays(1, &made);
        vertexArray = made;
    }

    public void Draw()
    {
        Gl.BindVertexArray(vertexArray);
        Gl.DrawArrays(GlName.Triangles, 0, 3);
    }

    public void Dispose()
    {
        var array = vertexArray;
        Gl.DeleteVertexArrays(1, &array);
    }
}
