using Drelan.Kesh.Global.PanelManager.UI;

/// <summary>The panel that is shown while the player sleeps.</summary>
public interface ISleepUIController : IUIController
{
    void Open();

    void SetPanelVisibility(bool visible);

    bool HasTutorialActive();
}
