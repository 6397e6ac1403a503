using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.UiBoundaryPillar;

/// <summary>The screen of the boundary post: what the village may contain, and what its next level costs.</summary>
public interface IBoundaryPillarView : IView
{
    void Open(BoundaryPostTrigger post);
}

/// <summary>Fills the screen of the boundary post.</summary>
public interface IBoundaryPillarUIController : IUIController
{
    void RefreshContent(BoundaryPostTrigger post);
}
