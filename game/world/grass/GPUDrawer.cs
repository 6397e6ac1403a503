using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Mission.IndirectDraw.GrassRender;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.IndirectDraw;

/// <summary>
/// Turns patches of grass into tufts that follow the ground, on a worker thread, and hands them to the renderer, which knows what
/// is seen and how finely. Only tiles near the player have tufts: further away nobody sees them.
/// </summary>
[Singleton]
public sealed class GPUDrawer : Component, IGPUDrawer
{
    /// <summary>Metres to a tile at which its grass grows, and at which it goes again.</summary>
    private const float GrowDistance = GrassField.Farthest + 20;
    private const float ForgetDistance = GrowDistance + 30;

    /// <summary>Metres to a tile of which the player sees each tuft at once. Walking, he is never this near to one without grass.</summary>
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
        var cuts = new CutPlaces();
        foreach (var remover in removers)
            cuts.Add(remover);
        var field = new GrassField(ground, cuts);
        fields.Add(coord, field);
        Engine.Background.Run(() => Grow(field, grass), grown => Show(coord, grown, known));
    }

    private void Show(TileCoord coord, GrassField field, int known)
    {
        // The tile may be gone again.
        if (!this.IsAlive() || fields.GetValueOrDefault(coord) != field)
            return;
        var player = Player;
        field.PutOn(SceneObject);
        // Where the player has just arrived, nobody is to see it come up.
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
