using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Shows the details of an item: picture, name, description and stats.</summary>
public sealed class ItemCard : Component, ISubBean, IPostInject
{
    private static readonly Color good = Color.Hex("4F7A2A");

    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;

    private ItemStats stats = null!;

    public Image Icon { get; set; } = null!;

    public Label Title { get; set; } = null!;

    public Label Description { get; set; } = null!;

    public Label Rarity { get; set; } = null!;

    public Image RarityBack { get; set; } = null!;

    public StatRows Rows { get; set; } = null!;

    /// <summary>Separates the description from the stats.</summary>
    public SceneObject Line { get; set; } = null!;

    public void PostInject() => stats = SceneContext.Instance.InjectDependenciesTo(new ItemStats());

    public void Show(IItemInfo item)
    {
        Icon.Sprite = Icons.Get(item.GetIcon());
        Title.Text = localizationManager.Translate(item.GetTitle());
        Description.Text = localizationManager.TryTranslate(item.GetDescription(), "");
        Rarity.Text = localizationManager.Translate($"RARITY_{item.GetRarity().ToString().ToUpperInvariant()}");
        RarityBack.Color = inventoryManager.GetRarityColor(item.GetRarity());
        var rows = stats.RowsOf(item);
        Line.SetActive(rows.Count > 0);
        Rows.Show([.. rows.Select(row =>
            new StatRows.Row(row.Icon, row.Name, row.Value, row.IsGood switch { true => good, false => Theme.Red, _ => Theme.Ink }))]);
    }
}
