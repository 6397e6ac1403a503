using Drelan.Kesh.Global.PanelManager.UI;

/// <summary>The screen while the player sleeps, or walks through the spirit world from a bed.</summary>
public interface ISleepView : IView
{
    void SetPanelVisibility(bool visible);

    /// <summary>Shows the panel for sleeping or the one for walking through the spirit world.</summary>
    void SetPanels();
}
