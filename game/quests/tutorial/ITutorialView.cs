using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Points at what the tutorial speaks of.</summary>
public interface ITutorialView : IView
{
    /// <summary>What it points at now.</summary>
    SceneObject? GetLastTargetTransform();
}
