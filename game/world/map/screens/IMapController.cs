using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Map;

/// <summary>Controls the large map, which covers the whole screen.</summary>
public interface IMapController : IUIController, IMapMarkController
{
    bool IsOpen();

    void SetMapSize(int w, int h);

    /// <param name="v">0 shows the least land, 1 the most.</param>
    void SetZoom(float v);

    /// <summary>Moves the zoom slider to the map's current zoom.</summary>
    void SetZoomSlider(float v);

    /// <summary>Changes the selected mark to this type, or adds a new mark if none is selected.</summary>
    void MarkTypeSelect(MarkType markType);

    void MarkDeleteClick(MapMark mark);

    /// <summary>The pixel at which new marks are added.</summary>
    Vector2 GetTargetPosition();

    void MoveTo(MapMark mark);

    PlayerListElement? GetPlayerListElementPrefab();
}
