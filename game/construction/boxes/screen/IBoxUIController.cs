using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Box;

/// <summary>The screen that shows a box beside what the player carries.</summary>
public interface IBoxUIController : IUIController, IItemUIController
{
    void Open(BoxInstance box);

    bool IsActive();
}
