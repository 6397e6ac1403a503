/*
 * Fills a card with a recipe's icon, title, description and parts, scaled to the number of items
 * to make. CraftView and WorkbenchCraftView inject its dependencies in PostResolved, which must
 * come before the first Show. Each Show overwrites the card's contents, so it also serves as a
 * refresh after the amount or the inventory changes.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>Shows what a recipe makes and what it costs.</summary>
public sealed class RecipeCard : Component, ISubBean
{
    private const int MaxItemDescSymbols = 30;
    private const int CutItemDescSymbols = 25;

    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IItemInfoView itemInfoView = null!;
    [Inject] private readonly IItemTipUIController itemTips = null!;

    /// <summary>
    /// Part lines are reused between recipes; the list grows to the longest recipe shown and never
    /// shrinks.
    /// </summary>
    private readonly List<CraftPartSlot> parts = [];

    public Image Icon { get; set; } = null!;

    public Label Title { get; set; } = null!;

    public Label Description { get; set; } = null!;

    /// <summary>Replaces <see cref="Description"/> when the text is too long for it.</summary>
    public Label Story { get; set; } = null!;

    public Button InfoButton { get; set; } = null!;

    public SceneObject PartsPlace { get; set; } = null!;

    /// <summary>Template of a line with a component.</summary>
    public Template Part { get; set; } = null!;

    public void Show(ICraftScheme scheme, int amount)
    {
        var result = scheme.GetCraftResult().Item;
        Icon.Sprite = Icons.Get(result.GetIcon());
        Title.Text = localizationManager.Translate(result.GetTitle());
        var description = localizationManager.TryTranslate(result.GetDescription(), "");
        Description.Text = Short(description);
        Story.Text = description;
        var isCut = description.Length > MaxItemDescSymbols;
        Story.SceneObject.SetActive(isCut);
        Description.SceneObject.SetActive(!isCut);
        InfoButton.Clicked = () => itemInfoView.OpenItemInfo(result);
        var needed = scheme.GetNeededParts();
        while (parts.Count < needed.Count)
            parts.Add(Part.Instantiate(PartsPlace).Get<CraftPartSlot>()!);
        for (var i = 0; i < parts.Count; i++)
        {
            parts[i].SceneObject.SetActive(i < needed.Count);
            if (i < needed.Count)
                parts[i].SetData(needed[i].Item, localizationManager.Translate(needed[i].Item.GetTitle()), needed[i].NeededAmount * amount,
                    inventoryManager.GetItemInventoryCount(needed[i].Item), itemTips);
        }
    }

    /// <summary>
    /// A text of 30 characters stays whole; one of 31 becomes its first 25 plus three dots, 28 in
    /// all.
    /// </summary>
    internal static string Short(string text) => text.Length > MaxItemDescSymbols ? $"{text[..CutItemDescSymbols]}..." : text;
}
