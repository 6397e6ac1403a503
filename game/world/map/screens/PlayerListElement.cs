using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>A player in the map's list. A click moves the map to him.</summary>
public sealed class PlayerListElement : Component, ISubBean
{
    [Inject] private readonly IMapView mapView = null!;

    private MapMark mark = null!;

    public Image Icon { get; set; } = null!;

    public Label Name { get; set; } = null!;

    /// <summary>Shown while the player's mark is selected.</summary>
    public SceneObject Active { get; set; } = null!;

    public NetworkPlayer? Player => mark.Player;

    public void Init(MapMark mark)
    {
        this.mark = mark;
        (Icon.Color, Name.Text) = (mark.mapMarkUI!.Icon.Color, mark.GetName());
        Active.SetActive(false);
    }

    public void Click() => mapView.MarkSelect(mark);
}
