namespace Drelan.Kesh.Common.PanelManager.UI;

/// <summary>A component in a view that follows the view's focus.</summary>
public interface IFocusHandler
{
    void OnFocus();

    void OnFocusLost();
}
