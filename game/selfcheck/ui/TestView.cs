using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.PanelManager.Test;

public interface ITestView : IView;

/// <summary>An empty screen.</summary>
public sealed class TestView : BaseView, ITestView
{
    public override IUIController? GetCurrentController() => null;

    public override ViewType GetViewType() => ViewType.Content;
}
