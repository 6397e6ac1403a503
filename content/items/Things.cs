using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Content.Items;

/// <summary>Everything that can be carried, and what all of it has in common.</summary>
public static class Things
{
    /// <summary>
    /// Gems for each point of worth. A grave costs what lies in it: a first evening's bag a few gems, all that a hero wears about thirty.
    /// </summary>
    private const float GemsPerWorth = 0.04f;

    private static readonly Lazy<Dictionary<string, ItemInfoBase>> byTag = new(() => new ItemInfoBase[][]
    {
        [.. Resources.All], [.. Consumables.All], [.. Clothes.All], [.. Weapons.All], [.. Weapons.Tools],
    }.SelectMany(items => items).ToDictionary(item => item.GetName()));

    /// <summary>The record itself, as recipes and prices hold it.</summary>
    public static ItemInfoBase Get(string tag) => byTag.Value[tag];

    /// <summary>Texts are found by the tag; the last part of it is the short name.</summary>
    internal static T Named<T>(this T item, string icon, float cost, ItemRarity rarity) where T : ItemInfoBase => item with
    {
        Icon = icon,
        Title = item.GetName(),
        Code = item.GetName()[(item.GetName().LastIndexOf('/') + 1)..],
        Cost = cost * GemsPerWorth,
        ItemRarity = rarity,
    };

    /// <summary>What its icon says it is made of.</summary>
    internal static string TintOf(string icon) => icon[(icon.IndexOf(':') + 1)..];
}
