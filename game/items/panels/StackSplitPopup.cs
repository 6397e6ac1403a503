using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Asks for an amount, when a stack is split or a batch is crafted.</summary>
[Singleton]
public sealed class StackSplitPopup : BaseView, IBackButtonListener
{
    private Action<int>? answer;
    private Func<int>? findMost;

    public Slider Slider { get; set; } = null!;

    public Label Amount { get; set; } = null!;

    public Image Icon { get; set; } = null!;

    public override void PostResolved()
    {
        base.PostResolved();
        Slider.WholeNumbers = true;
        Slider.Changed = value => Amount.Text = value.ToString(CultureInfo.InvariantCulture);
    }

    public override IUIController? GetCurrentController() => null;

    public override ViewType GetViewType() => ViewType.PopUp;

    /// <summary>Asks how to split the selected stack of a grid. Does nothing if it can't be split.</summary>
    public void Open(IItemUIController controller)
    {
        if (controller.GetSelectedItem() is { stackSize: > 1 } && controller.GetSelectedItemInfo() is { } item)
            Ask(item, () => (controller.GetSelectedItem()?.stackSize ?? 0) - 1, 1, controller.SplitSelectedItem);
    }

    /// <param name="findMost">
    /// Returns the largest amount, which changes if items come into the bag or leave it meanwhile. The smallest is 1.
    /// </param>
    public void Ask(IItemInfo item, Func<int> findMost, int value, Action<int> answer)
    {
        (this.findMost, this.answer) = (findMost, answer);
        Open();
        Icon.Sprite = Icons.Get(item.GetIcon());
        (Slider.Min, Slider.Max, Slider.Value) = (1, findMost(), value);
        Slider.Changed!(Slider.Value);
    }

    public void Plus() => Slider.Value++;

    public void Minus() => Slider.Value--;

    public void Apply()
    {
        Close();
        answer?.Invoke((int)Slider.Value);
    }

    public void BackButtonClicked(bool isSceneContext) => Close();

    protected override void OnUpdate()
    {
        if (IsOpened && findMost?.Invoke() is { } most && most != Slider.Max)
            Slider.Max = most;
    }
}
