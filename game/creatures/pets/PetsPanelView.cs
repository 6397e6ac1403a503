using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>There are no pets yet.</summary>
[Singleton]
public sealed class PetsPanelView : AbsentView, IPetsPanelView
{
    public void ClosePanel() { }
}
