namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>Shows one of several panels at a time, and continues with the first after the last.</summary>
public sealed class PanelSwitcher : Component
{
    private int currentPanelIndex;

    public IReadOnlyList<RectTransform> Panels { get; set; } = [];

    public void SwitchPanel(bool next)
    {
        currentPanelIndex = (currentPanelIndex + (next ? 1 : -1) + Panels.Count) % Panels.Count;
        SetActivePanel(currentPanelIndex);
    }

    public void SetActivePanel(int index)
    {
        for (var i = 0; i < Panels.Count; i++)
            Panels[i].SceneObject.SetActive(i == index);
    }

    protected override void OnStart() => SetActivePanel(currentPanelIndex);
}
