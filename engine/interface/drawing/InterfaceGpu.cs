namespace Drelan.Engine;

/// <summary>Holds the page and the quads in the graphics card's memory.</summary>
internal sealed class InterfaceGpu : IPageTexture, IDisposable
{
    public void Draw(QuadBatch batch, Screen screen, bool changed) { }

    public void Reset(int size) { }

    public void Update(int x, int y, int width, int height, ReadOnlySpan<byte> pixels) { }

    public void Dispose() { }
}
