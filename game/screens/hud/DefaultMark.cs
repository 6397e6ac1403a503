using System.Numerics;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>The mark on the screen for the one place that matters now.</summary>
public sealed class DefaultMark : Component
{
    public Label DistanceText { get; set; } = null!;

    public void Place(Vector3 screenPoint)
    {
        SceneObject.SetActive(true);
        Transform.Position = new(screenPoint.X, screenPoint.Y, 0);
    }

    public void Clear() => SceneObject.SetActive(false);
}
