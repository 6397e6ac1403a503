using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Map;

public interface IMapView : IView
{
    void SetZoomSlider(float v);

    Vector2 GetTargetPosition();

    void SetMark(MapMark mark);

    /// <summary>The mark under the ring, to which the buttons apply; null if there is none.</summary>
    MapMark? GetActiveMark();

    float CanvasScaleFactor();

    void SetBiomName(string text);

    /// <summary>Adds a player's row to the list.</summary>
    void SetPlayer(PlayerListElement player);

    /// <summary>Moves the map to a mark.</summary>
    void MarkSelect(MapMark mark);

    Vector2 GetMapOffset();

    Vector2 GetMapSize();
}
