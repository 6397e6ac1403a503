using System.Collections.Concurrent;

namespace Drelan.Engine;

/// <summary>
/// Graphics resources that were given up on any thread and wait until the drawing thread frees them. A process has a single
/// graphics context, to which all the ids belong.
/// </summary>
internal static unsafe class GpuDisposalQueue
{
    public static ConcurrentQueue<uint> Textures { get; } = new();

    public static ConcurrentQueue<GpuMesh> Meshes { get; } = new();

    public static ConcurrentQueue<RenderTarget> Targets { get; } = new();

    public static void Free()
    {
        while (Targets.TryDequeue(out var target))
            target.Dispose();
        while (Textures.TryDequeue(out var texture))
            Gl.DeleteTextures(1, &texture);
        while (Meshes.TryDequeue(out var mesh))
            mesh.Dispose();
    }
}
