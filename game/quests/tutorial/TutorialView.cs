using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Nothing is pointed at.</summary>
[Singleton]
public sealed class TutorialView : AbsentView, ITutorialView
{
    public SceneObject? GetLastTargetTransform() => null;
}
