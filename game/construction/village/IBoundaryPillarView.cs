using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.UiBoundaryPillar;

/// <summary>The screen of the boundary post: what the village can carry, and what it takes to enlarge it.</summary>
public interface IBoundaryPillarView : IView
{
    void Open(BoundaryPostTrigger post);
}

/// <summary>Knows what it shows.</summary>
public interface IBoundaryPillarUIController : IUIController
{
    void RefreshContent(BoundaryPostTrigger post);
}
