using System.Globalization;

namespace Drelan.Kesh.Common.Kit;

/// <summary>A slot that shows an item: its icon, count and wear, and whether it is chosen.</summary>
public sealed class ItemSlot : Component
{
    private const float WornOut = 0.3f;
    private const float HalfWorn = 0.6f;

    public Image Icon { get; set; } = null!;

    public Label Count { get; set; } = null!;

    public Image Wear { get; set; } = null!;

    public Image Choice { get; set; } = null!;

    /// <summary>Image of the kind of item that belongs in the slot. Visible while the slot is empty.</summary>
    public Image Ghost { get; set; } = null!;

    public bool IsChosen
    {
        get => Choice.Enabled;
        set => Choice.Enabled = value;
    }

    /// <param name="icon">The icon of the item. Null empties the slot.</param>
    /// <param name="count">The number of items. Shown from 2 on.</param>
    /// <param name="durability">The remaining durability, from 0 to 1. Negative for items that don't wear out.</param>
    public void Show(Sprite? icon, int count = 1, float durability = -1)
    {
        Icon.Sprite = icon;
        Icon.Enabled = icon is not null;
        Ghost.Enabled = icon is null && Ghost.Sprite is not null;
        Count.Text = icon is not null && count > 1 ? count.ToString(CultureInfo.InvariantCulture) : "";
        ShowWear(icon is null ? -1 : durability);
    }

    public void Clear() => Show(null);

    private void ShowWear(float durability)
    {
        Wear.SceneObject.Parent!.SetActive(durability >= 0);
        Wear.FillAmount = durability;
        Wear.Color = durability < WornOut ? Theme.LightRed : durability < HalfWorn ? Theme.Honey : Theme.Moss;
    }
}
