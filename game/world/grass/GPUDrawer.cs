using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Mission.IndirectDraw.GrassRender;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.IndirectDraw;

/// <summary>
/// Turns patches of grass into tufts that follow the ground, on a worker thread, and passes them to the renderer. Only tiles near the
/// player get tufts, as nobody could see them further away.
/// </summary>
[Singleton]
public sealed class GPUDrawer : Component, IGPUDrawer
{
    /// <summary>The distance from the player at which a tile gets its grass, and the one at which it loses it again. In metres.</summary>
    private const float GrowDistance = GrassField.Farthest + 20;
    private const float ForgetDistance = GrowDistance + 30;

    /// <summary>
    /// Grass on tiles that are nearer than this, in metres, appears at once. A walking player never comes this near to a tile without
    /// grass, so he must have just arrived.
    /// </summary>
    private const float ArrivalDistance = 40;

    [Inject] private readonly ITerrainManager terrainManager = null!;

    private readonly Dictionary<TileCoord, GrassPatch[]> patches = [];
    private readonly Dictionary<TileCoord, GrassField> fields = [];
    private readonly List<DrawInstanceRemover> removers = [];
    private readonly SlowUpdateProc lookAround;

    public GPUDrawer() => lookAround = new(LookAround, 0.25f);

    private Vector3 Player => terrainManager.GetGeneratorRoot()?.Focus() ?? default;

    public void AddInstances(TileCoord coord, List<DrawInstance> instances)
    {
        if (!patches.ContainsKey(coord))
            patches.Add(coord, [.. instances.Select(GrassPatch.Of)]);
    }

    public bool IsGrowingAt(Vector3 place) =>
        terrainManager.GetTile(place) is { } tile && fields.GetValueOrDefault(tile.Coord) is not { IsShown: true };

    public void RemoveCoord(TileCoord coord)
    {
        patches.Remove(coord);
        Forget(coord);
    }

    public void AddRemover(DrawInstanceRemover remover)
    {
        removers.Add(remover);
        foreach (var field in fields.Values)
            if (field.IsShown)
                field.Cut(remover);
    }

    protected override void OnUpdate()
    {
        lookAround.ProceedOnFixedUpdate();
        foreach (var field in fields.Values)
            field.Rise(Engine.Clock.Delta);
    }

    private static GrassField Grow(GrassField field, GrassPatch[] patches)
    {
        field.Grow(patches);
        return field;
    }

    private void LookAround()
    {
        var player = Player;
        foreach (var (coord, grass) in patches)
            if (terrainManager.GetTile(coord) is { Terrain: { } ground } tile)
            {
                var away = tile.Rect.DistanceTo(player.X, player.Z);
                if (away > ForgetDistance)
                    Forget(coord);
                else if (away < GrowDistance && !fields.ContainsKey(coord))
                    Begin(coord, ground, grass);
            }
    }

    private void Begin(TileCoord coord, LandTerrain ground, GrassPatch[] grass)
    {
        var known = removers.Count;
        var cuts = new GrassCuts();
        foreach (var remover in removers)
            cuts.Add(remover);
        var field = new GrassField(ground, cuts);
        fields.Add(coord, field);
        Engine.Background.Run(() => Grow(field, grass), grown => Show(coord, grown, known));
    }

    private void Show(TileCoord coord, GrassField field, int known)
    {
        // The tile may have been removed meanwhile.
        if (!this.IsAlive() || fields.GetValueOrDefault(coord) != field)
            return;
        var player = Player;
        field.PutOn(SceneObject);
        // The player has just arrived here, and should not see the grass come up.
        if (terrainManager.GetTile(coord)?.Rect.DistanceTo(player.X, player.Z) < ArrivalDistance)
            field.Rise(GrassField.RiseTime);
        foreach (var remover in removers.Skip(known))
            field.Cut(remover);
    }

    private void Forget(TileCoord coord)
    {
        if (fields.Remove(coord, out var field))
            field.Destroy();
    }
}
