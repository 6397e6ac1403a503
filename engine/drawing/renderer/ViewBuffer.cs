namespace Drelan.Engine;

/// <summary>The buffer through which all shaders read <see cref="ViewData"/>.</summary>
internal sealed unsafe class ViewBuffer : IDisposable
{
    private readonly uint id;

    public ViewBuffer()
    {
        uint made;
        Gl.GenBuffers(1, &made);
        id = made;
    }

    public void Upload(ref ViewData data)
    {
        Gl.BindBuffer(GlName.UniformBuffer, id);
        fixed (ViewData* first = &data)
            Gl.BufferData(GlName.UniformBuffer, sizeof(ViewData), first, GlName.StreamDraw);
        Gl.BindBufferBase(GlName.UniformBuffer, 0, id);
    }

    public void Dispose()
    {
        var buffer = id;
        Gl.DeleteBuffers(1, &buffer);
    }
}
