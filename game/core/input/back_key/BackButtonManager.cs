using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.PanelManager;

namespace Drelan.Kesh.Common.BackButton;

[Singleton]
public sealed class BackButtonManager : Component, IBackButtonManager, IPostResolved
{
    [Inject] private readonly ILoadingUIController loading = null!;

    private readonly List<IPanelManager> panelManagersList = [];
    private InputDevices devices = null!;
    private bool isSceneContext;

    public void PostResolved() => isSceneContext = false;

    public void PanelManagerResolved(IPanelManager panelManager)
    {
        DropGone();
        if (!panelManagersList.Contains(panelManager))
            panelManagersList.Add(panelManager);
    }

    public void BackButtonClicked()
    {
        DropGone();
        // Iterates over a copy: a listener may add panel managers by loading another canvas.
        foreach (var panelManager in panelManagersList.ToArray())
            if (!panelManager.IsUIHidden() && panelManager.GetOpenedViewByImportance() is IBackButtonListener listener)
                listener.BackButtonClicked(isSceneContext);
    }

    protected override void OnCreated() => devices = Engine.Module<InputDevices>();

    protected override void OnUpdate()
    {
        // While a world is loading, the player must not open anything in it.
        if (devices.Keys.WentDown(Key.Escape) && !loading.IsOpen())
            BackButtonClicked();
    }

    private void DropGone() => panelManagersList.RemoveAll(panelManager => !panelManager.IsAlive());
}
