using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>A popup that shows the details of an item above any screen.</summary>
public interface IItemInfoView : IView
{
    void OpenItemInfo(IItemInfo itemInfo);
}

[Singleton]
public sealed class ItemInfoView : BaseView, IItemInfoView, IBackButtonListener
{
    [Inject] private readonly SceneContext context = null!;

    public ItemCard Card { get; set; } = null!;

    public override void PostResolved()
    {
        base.PostResolved();
        context.InjectDependenciesTo(Card);
    }

    public override IUIController? GetCurrentController() => null;

    public override ViewType GetViewType() => ViewType.PopUp;

    public void OpenItemInfo(IItemInfo itemInfo)
    {
        Open();
        Card.Show(itemInfo);
    }

    public void BackButtonClicked(bool isSceneContext) => Close();
}
