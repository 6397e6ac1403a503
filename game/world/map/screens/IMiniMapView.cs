using System.Numerics;

namespace Drelan.Kesh.Mission.Map;

public interface IMiniMapView
{
    void SetMark(MapMark mark);

    Vector2 GetMapOffset();

    Vector2 GetMapSize();

    float CanvasScaleFactor();
}
