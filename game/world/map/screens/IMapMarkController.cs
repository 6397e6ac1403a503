using System.Numerics;

namespace Drelan.Kesh.Mission.Map;

/// <summary>Controls a view of the map with its marks: the large one or the small one.</summary>
public interface IMapMarkController
{
    void Open();

    /// <summary>The position of the map's middle, less half of <see cref="GetMapSize"/>.</summary>
    Vector2 GetMapOffset();

    /// <summary>The size of the map: in pixels for the large one, in canvas units for the small one.</summary>
    Vector2 GetMapSize();

    /// <summary>Moves the icon of a mark to this view.</summary>
    void SetMark(MapMark mark);

    /// <summary>Called when a new record has taken the icon of the old one.</summary>
    void UpdateMark(MapMark oldMark, MapMark newMark);

    void RemoveMark(MapMark mark);

    /// <summary>How many pixels a canvas unit has.</summary>
    float CanvasScaleFactor();
}
