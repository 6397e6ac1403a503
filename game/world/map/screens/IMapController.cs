using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Map;

/// <summary>The map over the whole screen.</summary>
public interface IMapController : IUIController, IMapMarkController
{
    bool IsOpen();

    void SetMapSize(int w, int h);

    /// <param name="v">0 shows the least land.</param>
    void SetZoom(float v);

    /// <summary>The map shows that much land now.</summary>
    void SetZoomSlider(float v);

    /// <summary>Makes the chosen mark one of that kind, or sets a new one.</summary>
    void MarkTypeSelect(MarkType markType);

    void MarkDeleteClick(MapMark mark);

    /// <summary>The pixel at which new marks are set.</summary>
    Vector2 GetTargetPosition();

    void MoveTo(MapMark mark);

    PlayerListElement? GetPlayerListElementPrefab();
}
