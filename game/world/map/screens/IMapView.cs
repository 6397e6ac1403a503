using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Map;

public interface IMapView : IView
{
    void SetZoomSlider(float v);

    Vector2 GetTargetPosition();

    void SetMark(MapMark mark);

    /// <summary>The mark under the ring in the middle, on which the buttons work.</summary>
    MapMark? GetActiveMark();

    float CanvasScaleFactor();

    void SetBiomName(string text);

    /// <summary>Puts a player's row into the list.</summary>
    void SetPlayer(PlayerListElement player);

    /// <summary>Brings a mark to the middle.</summary>
    void MarkSelect(MapMark mark);

    Vector2 GetMapOffset();

    Vector2 GetMapSize();
}
