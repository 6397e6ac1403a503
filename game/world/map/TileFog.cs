using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Map;

/// <summary>The fog over one tile of the map. It covers the cells that no player of the room has been near.</summary>
public sealed class TileFog : Component
{
    private ExploredCells? cover;

    /// <summary>The tile that the fog covers.</summary>
    public TileCoord Coord { get; set; }

    /// <summary>Sets what hides the cells in the map's picture. Called by the map.</summary>
    public void Init(ExploredCells cover) => this.cover = cover;

    public void SetOpen(int i, int j, bool open) => cover?.Set(i, j, open);

    protected override void OnStart() => SceneContext.Instance.GetBean<IMapManager>().RegisterTileFog(this, Coord);
}
