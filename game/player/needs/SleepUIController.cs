using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Tutorial;

namespace Drelan.Kesh.Mission.Effects;

[Singleton]
public sealed class SleepUIController : BaseUIController, ISleepUIController
{
    [Inject] private readonly ISleepView view = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;

    public void Open() => view.Open();

    public void SetPanelVisibility(bool visible) => view.SetPanelVisibility(visible);

    public bool HasTutorialActive() => tutorialManager.IsTutorialActive();
}
