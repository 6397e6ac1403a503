using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Effects;

[Singleton]
public sealed class SleepView : BaseView, ISleepView
{
    [Inject] private readonly ISleepUIController controller = null!;
    [Inject] private readonly ISleepManager sleepManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private int shownComfort = int.MinValue;
    private bool walks;

    public Label ComfortText { get; set; } = null!;

    public ValueBar SleepBar { get; set; } = null!;

    public SceneObject SleepingPanel { get; set; } = null!;

    public SceneObject NavWalkingPanel { get; set; } = null!;

    public SceneObject Background { get; set; } = null!;

    public SleepingSky Sky { get; set; } = null!;

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.PopUp;

    /// <summary>False while the player walks through the spirit world, so that he can still move.</summary>
    public override bool IsOverlapFocus() => !walks;

    public override void Open()
    {
        walks = sleepManager.IsNavWalking();
        // The language may have changed since the last sleep.
        shownComfort = int.MinValue;
        base.Open();
        SetPanels();
        // The first frame is drawn before the first update.
        ShowSleep();
    }

    public void SetPanels()
    {
        SleepingPanel.SetActive(!walks);
        Background.SetActive(!walks);
        NavWalkingPanel.SetActive(walks && !controller.HasTutorialActive());
    }

    public void SetPanelVisibility(bool visible)
    {
        SleepingPanel.SetActive(visible && !sleepManager.IsNavWalking());
        NavWalkingPanel.SetActive(visible && sleepManager.IsNavWalking());
    }

    public void WakeUpClick()
    {
        sleepManager.EndSleeping(freeBed: true);
        Close();
    }

    protected override void OnUpdate()
    {
        if (sleepManager.IsNavWalking())
            return;
        ShowSleep();
        if (sleepManager.GetSleepProgress() >= 1 || !sleepManager.IsLocalPlayerSleeping())
            Close();
    }

    private void ShowSleep()
    {
        SleepBar.Value = sleepManager.GetSleepProgress();
        Sky.Show(Engine.Module<Renderer>().Day.Hour);
        ShowComfort(sleepManager.GetCurrentComfort());
    }

    private void ShowComfort(int comfort)
    {
        if (comfort == shownComfort)
            return;
        shownComfort = comfort;
        ComfortText.Text = localizationManager.Fill("Comfort level: {0}", comfort);
    }
}
