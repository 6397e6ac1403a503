using Drelan.Kesh.Content.Meshes;

namespace Drelan.Kesh.Content.Land;

/// <summary>The templates of all that grows and lies on the land, full and empty.</summary>
public static class GrowthTemplates
{
    /// <summary>Templates of one kind each, which only the land's plan names.</summary>
    public static void Register(Templates templates)
    {
        foreach (var growth in Growths.All.DistinctBy(growth => growth.TemplateName))
            templates.Add($"Land/{growth.TemplateName}", t => Build(t, growth));
    }

    private static SceneObject Build(TemplateBuilder t, Growth growth)
    {
        var (mesh, scale, trunk) = LookOf(growth);
        if (mesh is not null)
            t.Piece(mesh);
        if (trunk > 0)
            t.With<CapsuleCollider>(collider => collider.Radius = trunk);
        return t.Scaled(scale);
    }

    private static (Mesh? Mesh, float Scale, float Trunk) LookOf(Growth growth) => growth.Tag.Split('/') switch
    {
        ["Refreshable", "TreeBig"] => (Tree(growth.Variant, 0), 1.15f, 0.3f),
        ["Refreshable", "TreeMiddle"] => (Tree(growth.Variant, 1), 0.85f, 0.24f),
        ["Refreshable", "TreeSmall"] => (Tree(growth.Variant, 2), 0.55f, 0.16f),
        ["Refreshable", "TreeWithHoney"] => (Oak.Kinds[1], 0.9f, 0.3f),
        ["Refreshable", "TreeWithAmber"] => (Spruce.Kinds[1], 1, 0.25f),
        ["Refreshable", "Bush"] => (growth.Variant == 1 ? Bush.Plain : Bush.WithBerries, 0.9f, 0),
        ["Refreshable", "Wolfberry" or "Honeysuckle"] => (Bush.WithBerries, 0.65f, 0),
        ["Refreshable", "Rock1" or "BoulderMossy"] => (Stones.Boulders[0], 1.1f, 0.5f),
        ["Refreshable", "Boletus" or "Champignons" or "HoneyMushrooms"] => (Mushrooms.Group, 1, 0),
        ["Trash", "Amanita" or "MushroomWhite"] => (Mushrooms.Group, 0.8f, 0),
        ["Trash", { } name] when name.StartsWith("Pebble", StringComparison.Ordinal) || name.StartsWith("Flint", StringComparison.Ordinal) => (Stones.Pebble, 1, 0),
        ["Trash", { } name] when name.StartsWith("Flower", StringComparison.Ordinal) => (Flowers.Cornflowers, 1, 0),
        _ => (null, 1, 0),
    };

    private static Mesh Tree(int variant, int size) => variant switch
    {
        1 => Spruce.Kinds[size % Spruce.Kinds.Length],
        2 => Birch.Kinds[size % Birch.Kinds.Length],
        _ => Oak.Kinds[size % Oak.Kinds.Length],
    };
}
