/*
 * Fills its widgets in a single SetData call, which can be repeated to show another component in
 * the same slot.
 */
using System.Globalization;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>Shows a component of a recipe, how many the player has, and how many are needed.</summary>
public sealed class CraftPartSlot : Component
{
    public ItemSlot Face { get; set; } = null!;

    public Label Amount { get; set; } = null!;

    public Label Name { get; set; } = null!;

    public SlotWidget Widget { get; set; } = null!;

    public void SetData(IItemInfo item, string name, int needed, int held, IItemTipUIController tips)
    {
        Face.Show(Icons.Get(item.GetIcon()));
        Name.Text = name;
        Amount.Text = string.Create(CultureInfo.InvariantCulture, $"{held}/{needed}");
        Amount.Color = held < needed ? Theme.Red : Theme.Ink;
        // Assigning replaces the handler of the component shown before. The position is read on
        // the click, so the tip follows a slot that has moved since.
        Widget.Clicked = () => tips.ShowItemTip(item.GetName(), new(Transform.Position.X, Transform.Position.Y), true, needed);
    }
}
