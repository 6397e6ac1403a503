using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Content.Items;

/// <summary>All items by their tags, and what the records of all kinds of items have in common.</summary>
public static class Things
{
    /// <summary>
    /// Gems for each point of an item's worth. In the shop, a lost grave costs as much as the items in it: a few gems for the bag
    /// of a first evening, about thirty for the full equipment of an experienced player.
    /// </summary>
    private const float GemsPerWorth = 0.04f;

    private static readonly Lazy<Dictionary<string, ItemInfoBase>> byTag = new(() => new ItemInfoBase[][]
    {
        [.. Resources.All], [.. Consumables.All], [.. Clothes.All], [.. Weapons.All], [.. Weapons.Tools],
    }.SelectMany(items => items).ToDictionary(item => item.GetName()));

    /// <summary>Returns the record of an item. Recipes and prices refer to the record itself, not to its tag.</summary>
    public static ItemInfoBase Get(string tag) => byTag.Value[tag];

    /// <summary>
    /// Sets what all items have in common. An item's tag is the key of its texts, and the tag's last part is the item's short
    /// name.
    /// </summary>
    internal static T Named<T>(this T item, string icon, float cost, ItemRarity rarity) where T : ItemInfoBase => item with
    {
        Icon = icon,
        Title = item.GetName(),
        Code = item.GetName()[(item.GetName().LastIndexOf('/') + 1)..],
        Cost = cost * GemsPerWorth,
        ItemRarity = rarity,
    };

    /// <summary>Returns the tone of an icon, which stands behind the colon in its name and tells the item's material.</summary>
    internal static string TintOf(string icon) => icon[(icon.IndexOf(':') + 1)..];
}
