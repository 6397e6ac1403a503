using Drelan.Kesh.Mission.Loot;
using Drelan.SelectiveStrings;
using static Drelan.SelectiveStrings.ConsumableType;
using static Drelan.SelectiveStrings.ResourceType;

namespace Drelan.Kesh.Content.Items;

/// <summary>What creatures leave behind, and what trees, stones and plants give.</summary>
public static class LootTables
{
    public static IEnumerable<LootInfo> All =>
    [
        // Animals.
        Of(LootType.Hare, (HareMeat, 1, 1, 2), (HareSkin, 1, 1, 1), (ResourceType.Bones, 0.4f, 1, 1)),
        Of(LootType.Duck, (DuckMeat, 1, 1, 2), (Feathers, 1, 2, 5)),
        Of(LootType.Fox, (FoxMeat, 1, 1, 2), (FoxSkin, 1, 1, 1), (ResourceType.Bones, 0.6f, 1, 2)),
        Of(LootType.Wolf, (WolfMeat, 1, 1, 3), (WolfSkin, 0.9f, 1, 1), (Fangs, 0.5f, 1, 2), (ResourceType.Bones, 0.8f, 1, 3)),
        Of(LootType.Boar, (BoarMeat, 1, 2, 4), (BoarSkin, 1, 1, 1), (BoarTusks, 1, 1, 2), (ResourceType.Bones, 0.8f, 1, 3)),
        Of(LootType.Deer, (DeerMeat, 1, 2, 4), (DeerSkin, 1, 1, 1), (ResourceType.Bones, 1, 1, 3)),
        Of(LootType.Elk, (MooseMeat, 1, 3, 6), (MooseSkin, 1, 1, 2), (ElkAntler, 1, 1, 1), (ResourceType.Bones, 1, 2, 5)),
        Of(LootType.Bear, (BoarMeat, 1, 3, 5), (WolfSkin, 1, 1, 2), (Fangs, 1, 1, 3), (ResourceType.Bones, 1, 3, 6), (Honey, 0.3f, 1, 1)),
        Of(LootType.Owl, (Feathers, 1, 3, 7), (SquirrelMeat, 0.5f, 1, 1), (SquirrelSkin, 0.5f, 1, 1), (ResourceType.Bones, 0.5f, 1, 1)),

        // Monsters.
        Of(LootType.Tsytsoha, (TsytsokhaSkin, 1, 1, 2), (Moss, 0.7f, 1, 3), (ResourceType.Bones, 0.6f, 1, 2)),
        Of(LootType.Utopets, (Scales, 1, 4, 7), (Fish, 0.6f, 1, 2), (Amber, 0.15f, 1, 1)),
        Of(LootType.Devil, (Fangs, 0.7f, 1, 2), (Amber, 0.25f, 1, 1), (Flint, 0.6f, 1, 3)),
        Of(LootType.Baga, (Mold, 1, 1, 3), (Moss, 1, 1, 3), (Amanita, 0.5f, 1, 2)),
        Of(LootType.Pushevyk, (Fern, 1, 1, 3), (Moss, 0.8f, 2, 4), (Amber, 0.2f, 1, 1)),
        Of(LootType.Volkolak, (VolkolakHide, 1, 1, 2), (Fangs, 1, 2, 4), (Amber, 0.4f, 1, 2)),
        Of(LootType.Mob1, (ResourceType.Bones, 1, 1, 2)),
        Of(LootType.Mob2, (ResourceType.Bones, 1, 1, 3), (Fangs, 0.3f, 1, 1)),

        // Trees and stones.
        Of(LootType.TreeSmall, (Stick, 1, 2, 4), (ResourceType.Log, 0.5f, 1, 1)),
        Of(LootType.TreeMiddle, (ResourceType.Log, 1, 2, 3), (Stick, 0.8f, 1, 3)),
        Of(LootType.TreeBig, (ResourceType.Log, 1, 3, 5), (Stick, 1, 2, 4)),
        Of(LootType.Branch, (Stick, 1, 1, 3)),
        Of(LootType.Log1, (ResourceType.Log, 1, 1, 2), (Stick, 0.5f, 1, 2)),
        Of(LootType.Log2, (ResourceType.Log, 1, 2, 3), (Moss, 0.5f, 1, 2)),
        Of(LootType.Log3, (ResourceType.Log, 1, 2, 4), (Moss, 0.7f, 1, 2)),
        Of(LootType.PebbleSmall, (Stone, 1, 1, 1)),
        Of(LootType.PebbleMiddle, (Stone, 1, 1, 3)),
        Of(LootType.PebbleBig, (Stone, 1, 2, 4)),
        Of(LootType.BoulderMossy, (Stone, 1, 3, 6), (Moss, 1, 1, 3)),
        Of(LootType.StoneVein, (Stone, 1, 2, 4), (Flint, 0.5f, 1, 3)),
        Of(LootType.FlintSmall, (Flint, 1, 1, 2)),
        Of(LootType.FlintMiddle, (Flint, 1, 2, 3)),
        Of(LootType.FlintBig, (Flint, 1, 3, 5)),
        Of(LootType.Amber, (Amber, 1, 1, 1)),

        // Plants of the meadow and the undergrowth.
        Of(LootType.Grass, (Grass, 1, 8, 12)),
        Of(LootType.Plantain, (Plantago, 1, 1, 2)),
        Of(LootType.Dandelions, (Dandelion, 1, 1, 3)),
        Of(LootType.ForgetMeNot, (Flower, 1, 1, 2)),
        Of(LootType.Loosestrife, (Flower, 1, 1, 2)),
        Of(LootType.Speedwell, (Flower, 1, 1, 2)),
        Of(LootType.Bell, (Bell, 1, 1, 2)),
        Of(LootType.FlowerSiberian, (Kandyk, 1, 1, 2)),
        Of(LootType.FlowerZharok, (Trollius, 1, 1, 2)),
        Of(LootType.MoldOnFallenTree, (Mold, 1, 1, 2)),

        // Plants and mushrooms to eat.
        Of(LootType.WildOnion, (WildOnion, 1, 1, 2)),
        Of(LootType.Strawberry, (Strawberry, 1, 2, 4)),
        Of(LootType.Wolfberry, (Wolfberry, 1, 1, 3)),
        Of(LootType.Honeysuckle, (Honeysuckle, 1, 2, 4)),
        Of(LootType.Amanita, (Amanita, 1, 1, 1)),
        Of(LootType.MushroomWhite, (MushroomWhite, 1, 1, 1)),
        Of(LootType.HoneyMushroom, (HoneyMushroom, 1, 2, 4)),
        Of(LootType.Champignon, (Champignon, 1, 1, 2)),
        Of(LootType.BoletuMushroom, (BoletuMushroom, 1, 1, 2)),
        Of(LootType.CedarCone, (Pinenut, 1, 2, 5)),
        Of(LootType.Honey, (Honey, 1, 1, 2)),
        Of(LootType.Grasshopper, (Grasshopper, 1, 1, 1)),
        Of(LootType.Fish, (Fish, 1, 2, 3)),
        Of(LootType.Crayfish, (Crayfish, 1, 1, 2)),
    ];

    /// <param name="rows">The items, each with its chance from 0 to 1, and the smallest and the largest amount.</param>
    private static LootInfo Of(string tag, params (string Item, float Chance, int From, int To)[] rows) => new(tag)
    {
        Units = [.. rows.Select(row => new LootUnit(row.Item, row.Chance, row.From, row.To + 1))],
    };
}
