using System.Globalization;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.CommonGameUI;

[Singleton]
public sealed class ItemTipView : TipView, IItemTipView
{
    [Inject] private readonly IItemTipUIController controller = null!;

    public Label AmountLabel { get; set; } = null!;

    public override IUIController GetCurrentController() => controller;

    public void SetData(string title, int neededAmount, int currAmount, string desc, Vector2 position)
    {
        Show(title, desc, position);
        AmountLabel.Color = currAmount < neededAmount ? Theme.Red : Theme.Ink;
        AmountLabel.Text = (neededAmount, currAmount) switch
        {
            ( > 0, _) => string.Create(CultureInfo.InvariantCulture, $"{currAmount}/{neededAmount}"),
            (_, > 0) => currAmount.ToString(CultureInfo.InvariantCulture),
            _ => "",
        };
    }

    protected override void OnUpdate() => StaysOpen();
}
