using Drelan.Kesh.Global.PanelManager.UI;

/// <summary>What is seen while the player sleeps, or walks the spirit world from a bed.</summary>
public interface ISleepView : IView
{
    void SetPanelVisibility(bool visible);

    /// <summary>Shows the panel of what the player does now.</summary>
    void SetPanels();
}
