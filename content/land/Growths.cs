using Drelan.Kesh.Mission.TreesManager;

namespace Drelan.Kesh.Content.Land;

/// <summary>All kinds of things that grow and lie on the land. They take their places in this order.</summary>
public static class Growths
{
    public static readonly IReadOnlyList<Growth> Standing =
    [
        .. Trees(),
        new("Refreshable/TreeWithHoney", 40, g => g.Forest * g.Leaves * 0.14f) { Room = 2.5f },
        new("Refreshable/TreeWithAmber", 40, g => g.Forest * (1 - g.Leaves) * 0.12f) { Room = 2.5f },
        new("Refreshable/MoldOnFallenTree", 60, g => g.Forest * 0.2f) { Room = 2.2f, IsLong = true },
        new("Refreshable/StumpWithMoss", 60, g => g.Forest * 0.22f + g.Edge * 0.08f) { Room = 1.2f },
        new("Refreshable/BoulderMossy", 60, g => (g.Forest + g.Edge) * 0.12f) { Room = 2, Scale = (0.8f, 1.35f) },
        new("NotRefreshable/StoneVein", 26, g => (g.Edge * 0.1f + g.Forest * 0.05f) * g.Dry) { Room = 2.4f, Scale = (0.85f, 1.25f) },
        new("Refreshable/Rock1", 60, g => (g.Edge * 0.16f + g.Meadow * 0.04f) * g.Dry) { Room = 1.8f, Scale = (0.8f, 1.3f) },
        .. Variants(
            2, i => new("Refreshable/Bush", 220, g => g.Edge * 0.42f + g.Wood * 0.12f + g.Meadow * 0.02f) { Variant = i, Room = 1.3f }),
        new("Refreshable/Wolfberry", 50, g => g.Edge * 0.22f) { Room = 1.1f },
        new("Refreshable/Honeysuckle", 50, g => g.Edge * 0.2f) { Room = 1.1f },
        // Players make rope of high grass, and need rope for the first axe.
        new("Refreshable/HighGrass", 240, g => g.Meadow * 0.075f + g.Home * g.Dry * 0.35f) { Room = 0.9f },
        new("Refreshable/Strawberry", 26, g => (g.Meadow * 0.25f + g.Edge * 0.3f) * g.Dry) { Together = 4 },
        new("Refreshable/Boletus", 20, g => g.Forest * g.Leaves * 0.35f) { Together = 3, Spread = 3 },
        new("Refreshable/Champignons", 18, g => g.Meadow * 0.16f) { Together = 5 },
        new("Refreshable/HoneyMushrooms", 18, g => g.Forest * 0.3f) { Together = 4, Spread = 1.5f },
    ];

    /// <summary>
    /// Kinds that were added after the first worlds had been saved. They look for free places and take none, so that everything else
    /// stays where it is, on every day.
    /// </summary>
    public static readonly IReadOnlyList<Growth> Later =
    [
        // Food for the first dinner grows near the start.
        new("Refreshable/Champignons", 200, g => g.Home * g.Meadow * 0.2f) { Variant = 2, Together = 5 },
        // New players see high grass from the place where they wake up.
        new("Refreshable/HighGrass", 300, g => g.Meadow * Maths.SmoothStep(0.9f, 1, g.Home) * 0.5f) { Variant = 2 },
    ];

    /// <summary>Decoration, which can't be gathered.</summary>
    public static readonly IReadOnlyList<Growth> Decor =
    [
        new("Decor/Reeds", 3600, g => g.Shore * Maths.SmoothStep(0.3f, 0.46f, g.Pond) * 0.3f)
        {
            Together = 6, Spread = 1.6f, Scale = (0.7f, 1.15f),
        },
        new("Decor/Lilies", 1300, g => g.Water * 0.3f) { Together = 5, Spread = 2.4f, Room = 0.8f, Floats = true, Scale = (0.8f, 1.3f) },
        .. Variants(3, i => new("Decor/Boulder", 34, g => (g.Edge * 0.5f + g.Shore * 0.3f + g.Meadow * 0.06f) * g.OffPath(1, 2))
        {
            Variant = i, Together = 2, Scale = (0.5f, 1.5f),
        }),
        new("Decor/Gravel", 900, g => (1 - g.OffPath(0.6f, 1.5f)) * g.Dry * 0.5f)
        {
            Together = 3, Spread = 0.8f, Room = 0, Scale = (0.5f, 1.6f),
        },
    ];

    /// <summary>Things that are picked up by hand. The last number is the chance around the start, on every day.</summary>
    public static readonly IReadOnlyList<Growth> Forage =
    [
        Forages("Branch", 150, g => g.Forest * 0.28f + g.Edge * 0.35f, 0.5f),
        Forages("PebbleSmall", 70, g => g.Meadow * 0.14f + g.Shore * 0.6f, 0.55f),
        Forages("PebbleMiddle", 60, g => g.Meadow * 0.1f + g.Shore * 0.4f, 0.4f),
        Forages("PebbleBig", 40, g => g.Meadow * 0.08f + g.Shore * 0.3f, 0.3f),
        Forages("FlintSmall", 50, g => g.Edge * 0.12f + g.Shore * 0.4f, 0.35f),
        Forages("FlintMiddle", 36, g => g.Edge * 0.1f + g.Shore * 0.3f, 0.2f),
        Forages("FlintBig", 24, g => g.Edge * 0.08f + g.Shore * 0.25f, 0.1f),
        Forages("Log1", 30, g => g.Forest * 0.2f + g.Edge * 0.12f, 0.12f, room: 1.2f),
        Forages("Log2", 24, g => g.Forest * 0.2f + g.Edge * 0.1f, 0.1f, room: 1.2f),
        Forages("Log3", 20, g => g.Forest * 0.2f, room: 1.2f),
        Forages("MushroomWhite", 26, g => g.Forest * 0.22f + g.Edge * 0.15f, together: 3),
        Forages("Amanita", 26, g => g.Forest * 0.2f + g.Edge * 0.12f, together: 3),
        Forages("Cedar\u0421one", 40, g => g.Forest * (1 - g.Leaves) * 0.3f, together: 2),
        Forages("Plantain", 50, g => g.Meadow * 0.16f + (1 - g.OffPath(1, 3)) * g.Dry * 0.3f, 0.35f),
        Forages("WildOnion", 36, g => g.Meadow * 0.14f + g.Shore * 0.1f, 0.16f, together: 3),
        Forages("Dandelions", 40, g => g.Meadow * 0.16f, 0.2f, together: 4),
        Forages("Bell", 30, g => g.Meadow * 0.12f + g.Edge * 0.12f, 0.08f, together: 3),
        Forages("Speedwell", 30, g => g.Meadow * 0.12f, 0.08f, together: 3),
        Forages("FlowerSiberian", 26, g => g.Meadow * 0.1f + g.Edge * 0.1f, together: 2),
        Forages("FlowerZharok", 22, g => g.Edge * 0.25f, together: 2),
        Forages("FlowerForgetMeNot", 130, g => g.Shore * 0.5f + g.Edge * 0.05f, together: 4),
        Forages("FlowerLoosestrife", 160, g => g.Shore * 0.6f, together: 3),
        Forages("Grasshopper", 40, g => g.Meadow * 0.14f, 0.2f),
    ];

    /// <summary>
    /// Kinds of grass. Each small square of the ground gets one patch: of the kind with the highest number, multiplied by luck.
    /// </summary>
    public static readonly IReadOnlyList<Growth> Grass =
    [
        Grasses(1, g => g.Meadow * 0.9f),
        Grasses(2, g => g.Meadow * 0.75f * (1 - 0.7f * g.Home)),
        Grasses(3, g => g.Meadow * 0.55f),
        Grasses(4, g => g.Meadow * (0.5f + 0.2f * g.Edge)),
        Grasses(5, g => g.Meadow * 0.42f),
        Grasses(6, g => g.Meadow * 0.36f),
        Grasses(7, g => g.Meadow * 0.3f),
        Grasses(8, g => g.Forest * 0.8f),
        Grasses(9, g => g.Shore * 1.6f * Maths.SmoothStep(0.3f, 0.7f, g.Woods + 0.3f)),
        Grasses(10, g => g.Forest * 0.6f + g.Edge * 0.5f),
    ];

    /// <summary>Returns the templates of all looks of a kind.</summary>
    public static IReadOnlyList<TreePrefab> LooksOf(string tag) =>
    [
        .. All.Where(growth => growth.Tag == tag).Select(growth =>
            new TreePrefab((TreeVariant)(growth.Variant - 1), growth.TemplateName, Growth.NameOf(tag, growth.Variant, !growth.IsSource))),
    ];

    public static IEnumerable<Growth> All => [.. Standing, .. Later, .. Forage, .. Decor, .. Grass];

    /// <summary>Returns the trees: dense woods with clear edges, and single trees in the meadows.</summary>
    private static IEnumerable<Growth> Trees()
    {
        foreach (var (size, tries, room) in new[] { ("Big", 420, 2.9f), ("Middle", 460, 2.4f), ("Small", 420, 1.6f) })
        {
            yield return new($"Refreshable/Tree{size}", tries, g => g.Wood * Maths.Lerp(0.95f, 0.06f, g.Leaves))
                { Variant = 1, Room = room, Scale = (0.85f, 1.3f) };
            yield return new($"Refreshable/Tree{size}", tries, g => g.Wood * g.Leaves * 0.7f + g.Fringe * 0.16f + g.Lone * 0.014f)
                { Variant = 2, Room = room, Scale = (0.85f, 1.2f) };
            yield return new($"Refreshable/Tree{size}", tries / 2, g => g.Wood * g.Leaves * 0.22f + g.Fringe * 0.1f + g.Lone * 0.012f)
                { Variant = 3, Room = room * 1.5f, Scale = (0.85f, 1.15f) };
        }
    }

    private static IEnumerable<Growth> Variants(int count, Func<int, Growth> make) => Enumerable.Range(1, count).Select(make);

    private static Growth Forages(string name, int tries, Func<Ground, float> where, float home = 0, float room = 0.4f, int together = 1)
    {
        // Four times the tries with a quarter of the chance each. Around the start the chance is not divided, so things lie close
        // together there.
        const int Dice = 4;
        return new($"Trash/{name}", tries * Dice, g => where(g) / Dice + g.Home * home)
        {
            Room = room, Together = together, IsForage = true, IsLong = name.StartsWith("Log", StringComparison.Ordinal),
        };
    }

    private static Growth Grasses(int kind, Func<Ground, float> where) =>
        new($"Grass/Grass{kind}", 0, where) { Scale = (0.85f, 1.2f) };
}
