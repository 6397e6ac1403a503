using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager;

namespace Drelan.Kesh.Common.BackButton;

/// <summary>Sends the back key to the most important open view of each canvas.</summary>
public interface IBackButtonManager : IBean
{
    /// <summary>Acts as if the back key had been pressed once.</summary>
    void BackButtonClicked();

    void PanelManagerResolved(IPanelManager panelManager);
}
