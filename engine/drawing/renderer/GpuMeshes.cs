namespace Drelan.Engine;

/// <summary>
/// The meshes on the graphics card, at all levels of detail that have been asked for. Their recipes run on other threads, so a
/// mesh may be missing from the first pictures.
/// </summary>
internal sealed class GpuMeshes : IDisposable
{
    private readonly Dictionary<Mesh, Level[]> levels = [];

    /// <summary>Whether all meshes that were asked for since <see cref="BeginFrame"/> were ready.</summary>
    public bool IsComplete { get; private set; }

    public void BeginFrame() => IsComplete = true;

    /// <summary>Returns the mesh at a level of detail. While that is being built, returns another level that is ready, or null.</summary>
    public GpuMesh? Find(Mesh mesh, int level)
    {
        if (!levels.TryGetValue(mesh, out var found))
            levels[mesh] = found = new Level[mesh.AllLevels];
        if (Ready(mesh, found, level) is { } wanted)
            return wanted;
        foreach (var other in found)
            if (other.Gpu is not null)
                return other.Gpu;
        return null;
    }

    /// <summary>
    /// Whether the size of the mesh can be read without building the mesh now. If not, building starts on another thread.
    /// </summary>
    public bool IsKnown(Mesh mesh) => mesh.IsBuilt(0) || Find(mesh, 0) is not null;

    public void Dispose()
    {
        foreach (var mesh in levels.Values)
            foreach (var level in mesh)
                level.Gpu?.Dispose();
    }

    private GpuMesh? Ready(Mesh mesh, Level[] found, int level)
    {
        ref var wanted = ref found[level];
        if (wanted.Gpu is not null)
            return wanted.Gpu;
        if (wanted.Work is null && !mesh.IsAtHand(level))
            wanted.Work = Start(mesh, level);
        if (wanted.Work is { IsCompleted: false })
        {
            IsComplete = false;
            return null;
        }
        // If the recipe threw an exception, it is thrown again here, on the game's thread, where it is logged.
        var shape = wanted.Work is { IsCompletedSuccessfully: true } work ? work.Result : mesh.Level(level).Shape;
        wanted.Work = null;
        return wanted.Gpu = GpuMesh.Of(shape);
    }

    // A method of its own, so that the closure is allocated only when work starts.
    private static Task<MeshShape> Start(Mesh mesh, int level) => Task.Run(() => mesh.Level(level).Shape);

    private struct Level
    {
        public GpuMesh? Gpu;
        public Task<MeshShape>? Work;
    }
}
