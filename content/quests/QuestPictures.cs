using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Content.Quests;

/// <summary>How the journal shows each quest: an icon in its list, and a woodcut on its page.</summary>
internal static class QuestPictures
{
    private static readonly Color morning = Color.Hex("E3A650"), day = Color.Hex("78A9C4"), evening = Color.Hex("D98A4A"),
        night = Color.Hex("4B4A78"), thicket = Color.Hex("6E5A8C"), storm = Color.Hex("5F7F86");

    public static IReadOnlyList<(string Icon, Sprite Picture)> All { get; } =
    [
        ("campfire:honey", Cut(night, new("moon:cream", 0.13f, 0.5f, 0.4f), new("pine-tree:night", 0.28f, 0.16f, 0.74f), new("wolf-howl:night", 0.41f, 0.18f, 0.36f),
            new("campfire:red", 0.56f, 0.08f, 0.5f), new("person:honey", 0.66f, 0.1f, 0.42f), new("pine-tree:night", 0.8f, 0.18f, 0.74f),
            new("evil-eyes:honey", 0.92f, 0.34f, 0.16f))),
        ("sleeping-bag:hide", Cut(night, new("night-sky:cream", 0.16f, 0.46f, 0.5f), new("pine-tree:leaf", 0.31f, 0.18f, 0.66f), new("sleeping-bag:hide", 0.5f, 0.06f, 0.42f),
            new("sleepy:cream", 0.6f, 0.42f, 0.28f), new("small-fire:red", 0.7f, 0.08f, 0.3f), new("birch-trees:leaf", 0.86f, 0.18f, 0.72f))),
        ("stone-axe:stone", Cut(day, new("stone-pile:stone", 0.12f, 0.1f, 0.34f), new("stone-axe:stone", 0.32f, 0.22f, 0.56f), new("sun:honey", 0.49f, 0.5f, 0.38f),
            new("bone-knife:stone", 0.64f, 0.22f, 0.5f), new("axe-in-stump:wood", 0.84f, 0.1f, 0.56f))),
        ("mushrooms:cream", Cut(evening, new("mushrooms:cream", 0.12f, 0.1f, 0.42f), new("birch-trees:leaf", 0.28f, 0.18f, 0.7f), new("camp-cooking-pot:iron", 0.5f, 0.06f, 0.6f),
            new("person:red", 0.64f, 0.1f, 0.42f), new("spotted-mushroom:red", 0.78f, 0.1f, 0.34f), new("cross-mark:red", 0.78f, 0.42f, 0.2f),
            new("pine-tree:leaf", 0.91f, 0.18f, 0.66f))),
        ("totem:wood", Cut(morning, new("wolf-head:stone", 0.13f, 0.14f, 0.4f), new("wooden-fence:wood", 0.3f, 0.06f, 0.36f), new("totem:wood", 0.5f, 0.1f, 0.8f),
            new("wooden-fence:wood", 0.7f, 0.06f, 0.36f), new("person:red", 0.84f, 0.1f, 0.4f))),
        ("hut:honey", Cut(evening, new("pine-tree:leaf", 0.07f, 0.2f, 0.66f), new("pine-tree:leaf", 0.16f, 0.24f, 0.5f), new("sun:honey", 0.3f, 0.52f, 0.36f),
            new("round-straw-bale:honey", 0.35f, 0.12f, 0.27f), new("hut:honey", 0.53f, 0.13f, 0.72f), new("person:red", 0.69f, 0.1f, 0.36f),
            new("campfire:red", 0.79f, 0.09f, 0.26f), new("birch-trees:leaf", 0.92f, 0.18f, 0.7f))),
        ("person-in-bed:honey", Cut(storm, new("heavy-rain:frost", 0.13f, 0.4f, 0.5f), new("hut:honey", 0.32f, 0.14f, 0.66f), new("person-in-bed:honey", 0.56f, 0.08f, 0.5f),
            new("lantern-flame:honey", 0.73f, 0.12f, 0.4f), new("heavy-rain:frost", 0.88f, 0.4f, 0.5f))),
        ("crafting:wood", Cut(day, new("wood-pile:wood", 0.13f, 0.08f, 0.4f), new("hand-saw:iron", 0.31f, 0.26f, 0.36f), new("crafting:wood", 0.5f, 0.1f, 0.68f),
            new("packed-planks:wood", 0.7f, 0.08f, 0.42f), new("oak:leaf", 0.88f, 0.16f, 0.74f))),
        ("chest:wood", Cut(morning, new("knapsack:hide", 0.15f, 0.08f, 0.44f), new("shiny-apple:red", 0.28f, 0.1f, 0.24f), new("open-chest:wood", 0.5f, 0.06f, 0.66f),
            new("rope-coil:honey", 0.7f, 0.08f, 0.3f), new("hut:honey", 0.86f, 0.14f, 0.66f))),
        ("flint-spark:stone", Cut(storm, new("river:frost", 0.12f, 0.06f, 0.5f), new("minerals:iron", 0.27f, 0.08f, 0.3f), new("bone-knife:iron", 0.42f, 0.24f, 0.48f),
            new("flint-spark:honey", 0.56f, 0.3f, 0.42f), new("stone-spear:iron", 0.7f, 0.2f, 0.58f), new("pine-tree:leaf", 0.89f, 0.18f, 0.72f))),
        ("two-feathers:cream", Cut(morning, new("reed:leaf", 0.1f, 0.12f, 0.5f), new("duck:hide", 0.23f, 0.44f, 0.34f), new("two-feathers:cream", 0.4f, 0.24f, 0.4f),
            new("bowman:red", 0.56f, 0.08f, 0.56f), new("rabbit:stone", 0.76f, 0.08f, 0.38f), new("high-grass:leaf", 0.9f, 0.1f, 0.42f))),
        ("honeycomb:honey", Cut(day, new("tree-beehive:leaf", 0.14f, 0.14f, 0.78f), new("bee:honey", 0.28f, 0.5f, 0.22f), new("honey-jar:honey", 0.39f, 0.08f, 0.42f),
            new("mushroom:cream", 0.54f, 0.08f, 0.42f), new("curled-leaf:leaf", 0.67f, 0.1f, 0.36f), new("mortar:stone", 0.8f, 0.08f, 0.4f),
            new("butterfly:red", 0.91f, 0.5f, 0.24f))),
        ("fox-head:clay", Cut(evening, new("pine-tree:leaf", 0.08f, 0.18f, 0.7f), new("fox:clay", 0.25f, 0.08f, 0.48f), new("person:red", 0.48f, 0.08f, 0.46f), new("wooden-spear:wood", 0.55f, 0.14f, 0.44f),
            new("boar:hide", 0.75f, 0.06f, 0.54f), new("oak:leaf", 0.92f, 0.16f, 0.72f))),
        ("leather-vest:hide", Cut(storm, new("snowing:cream", 0.13f, 0.44f, 0.46f), new("leather-vest:clay", 0.33f, 0.14f, 0.56f), new("person:red", 0.5f, 0.08f, 0.52f),
            new("trousers:hide", 0.66f, 0.14f, 0.54f), new("wind-slap:frost", 0.86f, 0.4f, 0.44f))),
        ("wood-cabin:wood", Cut(day, new("wolf-howl:stone", 0.12f, 0.12f, 0.42f), new("wind-slap:frost", 0.25f, 0.36f, 0.3f), new("wood-cabin:wood", 0.5f, 0.1f, 0.8f),
            new("axe-in-log:wood", 0.72f, 0.08f, 0.36f), new("pine-tree:leaf", 0.88f, 0.18f, 0.76f))),
        ("wooden-chair:wood", Cut(evening, new("window:honey", 0.13f, 0.34f, 0.42f), new("bed:wood", 0.31f, 0.06f, 0.48f), new("table:wood", 0.53f, 0.06f, 0.46f), new("bread:honey", 0.53f, 0.44f, 0.22f),
            new("wooden-chair:wood", 0.7f, 0.06f, 0.46f), new("leather-boot:hide", 0.82f, 0.06f, 0.24f), new("fireplace:clay", 0.92f, 0.1f, 0.54f))),
        ("axe-in-stump:wood", Cut(morning, new("pine-tree:leaf", 0.08f, 0.2f, 0.74f), new("pine-tree:leaf", 0.18f, 0.16f, 0.62f), new("person:leaf", 0.35f, 0.08f, 0.5f), new("axe-in-stump:wood", 0.45f, 0.06f, 0.42f),
            new("wooden-chair:wood", 0.56f, 0.06f, 0.44f), new("falling-leaf:honey", 0.68f, 0.46f, 0.24f), new("tree-face:leaf", 0.83f, 0.14f, 0.78f))),
        ("cook:cream", Cut(evening, new("wolf-head:stone", 0.12f, 0.14f, 0.38f), new("cooking-pot:iron", 0.31f, 0.08f, 0.46f), new("cook:cream", 0.5f, 0.1f, 0.62f),
            new("furnace:clay", 0.69f, 0.08f, 0.56f), new("mushrooms-cluster:cream", 0.87f, 0.08f, 0.4f))),
        ("bowman:leaf", Cut(thicket, new("pine-tree:night", 0.09f, 0.16f, 0.72f), new("deer-track:cream", 0.24f, 0.06f, 0.26f), new("campfire:red", 0.37f, 0.08f, 0.34f),
            new("bowman:leaf", 0.52f, 0.08f, 0.62f), new("bear-face:hide", 0.71f, 0.14f, 0.52f), new("thought-bubble:cream", 0.61f, 0.56f, 0.26f),
            new("barn:wood", 0.89f, 0.12f, 0.6f))),
        ("thumb-up:honey", Cut(day, new("wood-pile:wood", 0.12f, 0.08f, 0.42f), new("huts-village:honey", 0.31f, 0.14f, 0.6f), new("person:leaf", 0.5f, 0.08f, 0.5f), new("axe-in-stump:wood", 0.59f, 0.06f, 0.4f),
            new("thumb-up:honey", 0.72f, 0.34f, 0.34f), new("oak:leaf", 0.88f, 0.16f, 0.78f))),
        ("gems:honey", Cut(thicket, new("pine-tree:night", 0.08f, 0.16f, 0.78f), new("gems:honey", 0.24f, 0.08f, 0.32f), new("evil-eyes:honey", 0.36f, 0.5f, 0.2f),
            new("person:red", 0.5f, 0.08f, 0.44f), new("torch:honey", 0.57f, 0.2f, 0.38f), new("wolf-head:night", 0.74f, 0.12f, 0.52f),
            new("pine-tree:night", 0.91f, 0.16f, 0.78f))),
        ("fern:leaf", Cut(thicket, new("fern:leaf", 0.1f, 0.08f, 0.56f), new("masked-spider:night", 0.28f, 0.42f, 0.4f), new("fern:leaf", 0.42f, 0.06f, 0.42f),
            new("person:red", 0.55f, 0.08f, 0.44f), new("troll:leaf", 0.74f, 0.08f, 0.6f), new("mushrooms-cluster:clay", 0.9f, 0.08f, 0.42f))),
        ("werewolf:night", Cut(night, new("moon:cream", 0.14f, 0.44f, 0.46f), new("werewolf:night", 0.33f, 0.08f, 0.66f), new("bowman:leaf", 0.55f, 0.08f, 0.5f),
            new("cook:cream", 0.69f, 0.1f, 0.44f), new("upgrade:honey", 0.78f, 0.44f, 0.26f), new("huts-village:honey", 0.9f, 0.14f, 0.54f))),
        ("stag-head:hide", Cut(storm, new("swamp:leaf", 0.12f, 0.06f, 0.5f), new("barbed-spear:bone", 0.29f, 0.18f, 0.6f), new("stag-head:hide", 0.5f, 0.1f, 0.84f),
            new("person:red", 0.72f, 0.08f, 0.34f), new("reed:leaf", 0.88f, 0.1f, 0.56f))),
        ("huts-village:honey", Cut(morning, new("three-friends:red", 0.12f, 0.08f, 0.4f), new("viking-longhouse:wood", 0.3f, 0.12f, 0.6f), new("bubbling-bowl:clay", 0.5f, 0.08f, 0.48f),
            new("wood-cabin:wood", 0.69f, 0.12f, 0.6f), new("party-flags:red", 0.5f, 0.62f, 0.34f), new("musical-notes:cream", 0.88f, 0.4f, 0.34f))),
        ("stairs:wood", Cut(day, new("palisade:wood", 0.12f, 0.06f, 0.46f), new("stairs:wood", 0.33f, 0.08f, 0.58f), new("watchtower:wood", 0.52f, 0.1f, 0.86f),
            new("stag-head:hide", 0.7f, 0.3f, 0.46f), new("sun:honey", 0.87f, 0.5f, 0.36f))),
        ("crown:honey", Cut(Color.Hex("2F6F73"), new("moon:cream", 0.1f, 0.5f, 0.34f), new("reed:leaf", 0.2f, 0.1f, 0.54f), new("meal:honey", 0.35f, 0.06f, 0.36f),
            new("throne-king:leaf", 0.55f, 0.08f, 0.82f), new("waves:frost", 0.55f, 0.02f, 0.26f), new("gems:honey", 0.73f, 0.08f, 0.3f),
            new("willow-tree:leaf", 0.9f, 0.14f, 0.8f))),
    ];

    private static LubokSprite Cut(Color sky, params Print[] prints) => new(sky, prints);
}
