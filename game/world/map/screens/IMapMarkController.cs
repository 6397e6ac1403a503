using System.Numerics;

namespace Drelan.Kesh.Mission.Map;

/// <summary>A screen that shows the map with the marks on it: the whole one, or the small one.</summary>
public interface IMapMarkController
{
    void Open();

    /// <summary>The map's middle, less half of <see cref="GetMapSize"/>.</summary>
    Vector2 GetMapOffset();

    /// <summary>Pixels for the whole map, units of the interface for the small one.</summary>
    Vector2 GetMapSize();

    /// <summary>Takes a mark's icon over from the other screen.</summary>
    void SetMark(MapMark mark);

    /// <summary>A new record has taken over the icon of the old one.</summary>
    void UpdateMark(MapMark oldMark, MapMark newMark);

    void RemoveMark(MapMark mark);

    /// <summary>Pixels in a unit.</summary>
    float CanvasScaleFactor();
}
