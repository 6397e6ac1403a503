using System.Collections.Concurrent;

namespace Drelan.Engine;

/// <summary>
/// What was given up on any thread and waits to be freed by the drawing thread. There is one graphics context in a process,
/// so the names in here belong to it.
/// </summary>
internal static unsafe class GpuWaste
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
