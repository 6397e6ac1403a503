using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager;

namespace Drelan.Kesh.Common.BackButton;

/// <summary>Hands the back key to the most important open view of each canvas.</summary>
public interface IBackButtonManager : IBean
{
    /// <summary>Does what one press of the key does.</summary>
    void BackButtonClicked();

    void PanelManagerResolved(IPanelManager panelManager);
}
