using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Map;

/// <summary>The fog over one tile of the map's land: cells that nobody of the room has been near.</summary>
public sealed class TileFog : Component
{
    private ChartCover? cover;

    /// <summary>The tile it lies over.</summary>
    public TileCoord Coord { get; set; }

    /// <summary>Told by the map: what hides the cells on its picture.</summary>
    public void Init(ChartCover cover) => this.cover = cover;

    public void SetOpen(int i, int j, bool open) => cover?.Set(i, j, open);

    protected override void OnStart() => SceneContext.Instance.GetBean<IMapManager>().RegisterTileFog(this, Coord);
}
