using System.Numerics;

namespace Drelan.Kesh.Content.Scenery;

/// <summary>
/// A meadow with a house at a pond, and a village behind the woods. It is the land behind the menu, and the scene by which the look
/// and the speed of the drawing are judged.
/// </summary>
public static class Meadow
{
    private const float TileSize = 100;
    private const int Samples = 97;

    /// <summary>The position of the camera that looks over the meadow.</summary>
    public static readonly Vector3 Viewpoint = new(0.65f, 2.45f, -5.3f);

    public static readonly Vector2 Village = MeadowLand.Village;

    public static float HeightAt(float x, float z) => MeadowLand.Height(x, z);

    [Scene("Meadow")]
    public static void Build(SceneBuilder scene) => Build(scene, grassInVillage: true);

    /// <summary>Builds only what is visible from the viewpoint.</summary>
    public static void BuildForViewpoint(SceneBuilder scene) => Build(scene, grassInVillage: false);

    private static void Build(SceneBuilder scene, bool grassInVillage)
    {
        var land = new MeadowLand();
        var planting = new Planting(scene, land);
        var woods = new MeadowWoods(planting, land);
        var things = new MeadowThings(planting);
        woods.Declare();
        woods.PlantForest();
        things.BuildHome();
        things.BuildVillage();
        woods.PlantPonds();
        // The grass comes last, because it takes the colour of the ground with its shade.
        woods.PlantGrass(0, 10, 28000);
        if (grassInVillage)
            woods.PlantGrass(Village.X, Village.Y - 14, 28000);
        LayGround(scene, land);
        LayWater(scene);
    }

    private static void LayGround(SceneBuilder scene, MeadowLand land)
    {
        var tiles = new List<(TerrainSurface Surface, Vector3 Corner)>();
        for (var column = -1.5f; column < 1; column++)
            for (var row = -1.5f; row < 1; row++)
            {
                var corner = new Vector3(column, 0, row) * TileSize;
                scene.Object("Ground", made => made.At(corner).With<TerrainSurface>(surface => tiles.Add((surface, corner))));
            }
        Parallel.ForEach(tiles, tile => tile.Surface.Fill(tile.Corner, TileSize, Samples, MeadowLand.Height, land.Colour));
    }

    private static void LayWater(SceneBuilder scene)
    {
        foreach (var (x, z, radius) in MeadowLand.Ponds)
        {
            var reach = new Vector2(radius + 7);
            scene.Object("Pond", made => made
                .At(x, MeadowLand.WaterLevel, z)
                .With<WaterSurface>(water => water.Fill(new Vector2(x, z) - reach, new Vector2(x, z) + reach, 1, DepthAt)));
        }
    }

    private static float DepthAt(float x, float z) => MeadowLand.WaterLevel - MeadowLand.Height(x, z);
}
