namespace Drelan.Kesh.Common.PanelManager.UI;

/// <summary>A component of a view that is notified when the view gets or loses the focus.</summary>
public interface IFocusHandler
{
    void OnFocus();

    void OnFocusLost();
}
