using Drelan.Kesh.Global.PanelManager.UI;

/// <summary>The panel over a sleeping player.</summary>
public interface ISleepUIController : IUIController
{
    void Open();

    void SetPanelVisibility(bool visible);

    bool HasTutorialActive();
}
