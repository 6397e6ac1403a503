using Drelan.Kesh.Content.Meshes;

namespace Drelan.Kesh.Content.Land;

/// <summary>The meshes of a growth, full and empty.</summary>
/// <param name="Full">The meshes while there is something to gather.</param>
/// <param name="Empty">The meshes that remain afterwards.</param>
/// <param name="Trunk">Radius in metres that nobody can enter; 0 if players can walk through.</param>
public sealed record GrowthLook(Mesh[] Full, Mesh[] Empty, float Scale = 1, float Trunk = 0)
{
    private static readonly float[] treeSizes = [1.2f, 0.85f, 0.55f];

    public static GrowthLook Of(string tag, int variant) => tag.Split('/') switch
    {
        ["Refreshable", "TreeBig"] => Tree(variant, 0),
        ["Refreshable", "TreeMiddle"] => Tree(variant, 1),
        ["Refreshable", "TreeSmall"] => Tree(variant, 2),
        ["Refreshable", "TreeWithHoney"] => new([Oak.Kinds[1], SourceMeshes.Hive], [Oak.Kinds[1]], 0.95f, 0.5f),
        ["Refreshable", "TreeWithAmber"] => new([Spruce.Kinds[1], SourceMeshes.Amber], [Spruce.Kinds[1]], 1.15f, 0.28f),
        ["Refreshable", "Bush"] => new([Bush.Kinds[variant - 1]], [SourceMeshes.Twigs], 0.95f),
        ["Refreshable", "Wolfberry"] => new([SourceMeshes.RedBerries], [SourceMeshes.NoBerries]),
        ["Refreshable", "Honeysuckle"] => new([SourceMeshes.BlueBerries], [SourceMeshes.NoBerries]),
        ["Refreshable", "HighGrass"] => new([HighGrassMeshes.Tuft], [HighGrassMeshes.Stubble], 1.15f),
        ["Refreshable", "Strawberry"] => new([SourceMeshes.Strawberries], [SourceMeshes.StrawberryLeaves]),
        ["Refreshable", "Rock1"] => new([RockMeshes.Rock], [RockMeshes.Rubble], 0.9f, 0.7f),
        ["Refreshable", "BoulderMossy"] => new([RockMeshes.MossyBoulder], [RockMeshes.BareBoulder], 0.95f, 0.85f),
        ["Refreshable", "StumpWithMoss"] => new([SourceMeshes.StumpWithMoss], [SourceMeshes.StumpWithoutMoss], 1, 0.45f),
        ["Refreshable", "MoldOnFallenTree"] => new([SourceMeshes.FallenLogWithMold], [SourceMeshes.FallenLog], 1, 0.35f),
        ["Refreshable", "Boletus"] => new([ForageMeshes.Boletus], []),
        ["Refreshable", "Champignons"] => new([ForageMeshes.Champignons], []),
        ["Refreshable", "HoneyMushrooms"] => new([ForageMeshes.HoneyMushrooms], []),
        ["NotRefreshable", "StoneVein"] => new([RockMeshes.Vein], [RockMeshes.Rubble], 1, 0.75f),
        ["Decor", "Lilies"] => new([WaterPlants.Lilies], []),
        ["Decor", "Reeds"] => new([WaterPlants.Reeds], []),
        ["Decor", "Boulder"] => new([Stones.Boulders[variant - 1]], [], 0.55f),
        ["Decor", "Gravel"] => new([Stones.Pebble], [], 0.09f),
        ["Trash", var name] => Forage(name),
        _ => throw new ArgumentException($"{tag} has no look."),
    };

    private static GrowthLook Tree(int variant, int size) => variant switch
    {
        1 => new([Spruce.Kinds[size]], [SourceMeshes.Stumps[0]], treeSizes[size], 0.27f),
        2 => new([Birch.Kinds[size]], [SourceMeshes.Stumps[1]], treeSizes[size], 0.2f),
        _ => new([Oak.Kinds[size % Oak.Kinds.Length]], [SourceMeshes.Stumps[2]], treeSizes[size], 0.5f),
    };

    /// <summary>Returns the look of a thing that is picked up, which leaves nothing behind.</summary>
    private static GrowthLook Forage(string name) => name switch
    {
        "Branch" => Of(ForageMeshes.Branch),
        "PebbleSmall" => Of(ForageMeshes.Pebbles[0]),
        "PebbleMiddle" => Of(ForageMeshes.Pebbles[1]),
        "PebbleBig" => Of(ForageMeshes.Pebbles[2]),
        "FlintSmall" => Of(ForageMeshes.Flints[0]),
        "FlintMiddle" => Of(ForageMeshes.Flints[1]),
        "FlintBig" => Of(ForageMeshes.Flints[2]),
        "Log1" => Of(ForageMeshes.Logs[0]),
        "Log2" => Of(ForageMeshes.Logs[1]),
        "Log3" => Of(ForageMeshes.Logs[2]),
        "MushroomWhite" => Of(ForageMeshes.WhiteMushrooms),
        "Amanita" => Of(Mushrooms.Group),
        "Plantain" => Of(FlowerMeshes.Plantain),
        "WildOnion" => Of(FlowerMeshes.WildOnion),
        "Dandelions" => Of(FlowerMeshes.Dandelions),
        "Bell" => Of(FlowerMeshes.Bells),
        "Speedwell" => Of(FlowerMeshes.Speedwell),
        "FlowerSiberian" => Of(FlowerMeshes.Siberian),
        "FlowerZharok" => Of(FlowerMeshes.Zharok),
        "FlowerForgetMeNot" => Of(FlowerMeshes.ForgetMeNots),
        "FlowerLoosestrife" => Of(FlowerMeshes.Loosestrife),
        "Grasshopper" => Of(ForageMeshes.Grasshopper),
        "Cedar\u0421one" => Of(ForageMeshes.Cones),
        _ => throw new ArgumentException($"Trash/{name} has no look."),
    };

    private static GrowthLook Of(Mesh mesh) => new([mesh], [], 1.15f);
}
