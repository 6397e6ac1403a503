using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.IndirectDraw.GrassRender;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.IndirectDraw;

/// <summary>
/// Turns patches of grass into tufts that follow the ground, and hands them to the renderer, which knows what is seen and how
/// finely.
/// </summary>
[Singleton]
public sealed class GPUDrawer : Component, IGPUDrawer
{
    /// <summary>Patches that grow in one frame.</summary>
    private const int OutputPortionSize = 500;

    /// <summary>Metres along the squares by which cut places are found.</summary>
    private const float SectorSize = 16;

    [Inject] private readonly ITerrainManager terrainManager = null!;

    private readonly OrderedDictionary<TileCoord, (List<DrawInstance> Patches, int Done)> pending = [];
    private readonly Dictionary<TileCoord, GrassField> fields = [];
    private readonly Dictionary<(int X, int Z), List<DrawInstanceRemover>> removers = [];

    public void AddInstances(TileCoord coord, List<DrawInstance> instances)
    {
        if (!fields.ContainsKey(coord))
            pending[coord] = (instances, 0);
    }

    public void RemoveCoord(TileCoord coord)
    {
        pending.Remove(coord);
        if (fields.Remove(coord, out var field))
            field.Holder.Destroy();
    }

    public void AddRemover(DrawInstanceRemover remover)
    {
        var (low, high) = (SectorOf(remover.Position - new Vector3(remover.Radius)), SectorOf(remover.Position + new Vector3(remover.Radius)));
        for (var z = low.Z; z <= high.Z; z++)
            for (var x = low.X; x <= high.X; x++)
            {
                if (!removers.TryGetValue((x, z), out var here))
                    removers.Add((x, z), here = []);
                here.Add(remover);
            }
        foreach (var field in fields.Values)
            field.Cut(remover);
    }

    protected override void OnUpdate()
    {
        if (pending.Count == 0)
            return;
        var (coord, (patches, done)) = pending.GetAt(0);
        if (terrainManager.GetTile(coord)?.Terrain is not { } ground || !ground.IsAlive())
        {
            pending.RemoveAt(0);
            return;
        }
        if (!fields.TryGetValue(coord, out var field))
            fields.Add(coord, field = new(SceneObject, ground, IsCut));
        var end = Math.Min(done + OutputPortionSize, patches.Count);
        for (var i = done; i < end; i++)
            field.Grow(patches[i]);
        if (end == patches.Count)
            pending.RemoveAt(0);
        else
            pending.SetAt(0, (patches, end));
    }

    private static (int X, int Z) SectorOf(Vector3 place) => ((int)MathF.Floor(place.X / SectorSize), (int)MathF.Floor(place.Z / SectorSize));

    private bool IsCut(Vector3 place)
    {
        if (removers.Count > 0 && removers.TryGetValue(SectorOf(place), out var here))
            foreach (var remover in here)
                if (Vector3.DistanceSquared(place, remover.Position) < remover.Radius * remover.Radius)
                    return true;
        return false;
    }
}
