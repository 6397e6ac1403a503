using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Map;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Waits until the map is open.</summary>
public sealed class MapTutorialAgent : BaseTutorialAgent
{
    [Inject] private readonly IMapView mapView = null!;

    public override void UpdateProcess()
    {
        if (mapView.IsActive())
            AgentProcessed();
    }
}

/// <summary>Waits for a click on the map, which can't be moved until then.</summary>
public sealed class MapClickTutorialAgent : ClickTutorialAgent
{
    [Inject] private readonly IMapManager mapManager = null!;

    public override void ActivateAgent()
    {
        base.ActivateAgent();
        mapManager.IsLocked = true;
    }

    public override void DisableAgent()
    {
        mapManager.IsLocked = false;
        base.DisableAgent();
    }
}
