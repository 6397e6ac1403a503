using Drelan.Bindwell.Core;

/// <summary>The panel over a sleeping player.</summary>
public interface ISleepUIController : IBean
{
    void Open();

    void SetPanelVisibility(bool visible);

    bool HasTutorialActive();
}
