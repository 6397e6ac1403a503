using System.Numerics;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Tests.Building;

namespace Drelan.Kesh.Tests.World.Land;

public sealed class SpruceTests
{
    /// <summary>Looks at spruces from all sides. Only the core is nearly upright.</summary>
    [Fact]
    public void Branches_hide_the_dark_core_of_a_spruce_at_every_level_of_detail()
    {
        foreach (var tree in Spruce.Kinds)
            for (var level = 0; level < tree.Levels; level++)
            {
                var (looks, bare, height) = (0, 0, tree.Data.High.Y);
                Shell.Face[] faces = [.. tree.Level(level).Shape.Indices.Select(i => tree.Level(level).Corners[(int)i].Position).Chunk(3)
                    .Select(corners => new Shell.Face(corners[0], corners[1], corners[2], default))];
                for (var turn = 0; turn < 360; turn += 23)
                    for (var y = 0.2f * height; y < 0.7f * height; y += 0.13f, looks++)
                    {
                        var way = Vector3.Transform(Vector3.UnitZ, Maths.Yaw(turn));
                        var seen = faces.MinBy(face => face.Meet(new Vector3(0, y, 0) - way * 9, way, out _) ?? float.MaxValue);
                        bare += MathF.Abs(seen.Normal.Y) < 0.2f ? 1 : 0;
                    }
                Assert.InRange(bare / (float)looks, 0, 0.1f);
            }
    }

    /// <summary>Branches dissolve where they hide the player. The core behind them is always in the shade.</summary>
    [Fact]
    public void The_core_of_a_near_spruce_is_brighter_than_its_darkest_branches()
    {
        foreach (var tree in Spruce.Kinds)
            foreach (var level in new[] { 0, 1 })
            {
                var crown = tree.Level(level).Corners.Where(corner => corner.Flex > 0).ToLookup(corner => corner.NormalY is > -20 and < 20);
                Assert.True(crown[true].Min(core => core.Green) > crown[false].Min(branch => branch.Green));
            }
    }

    [Fact]
    public void Trees_do_not_change_their_shape_right_in_front_of_the_player()
    {
        foreach (var tree in Spruce.Kinds.Concat(Birch.Kinds).Concat(Oak.Kinds))
            Assert.InRange(new RenderView().EndOf(tree, level: 0, Quality.Low), 12, 40);
    }

    /// <summary>Compares the two finest levels of detail: neither branches nor flowers may jump to another place between them.</summary>
    [Fact]
    public void Trees_and_flowers_keep_their_outline_when_the_player_comes_nearer()
    {
        foreach (var (plants, least) in new (Mesh[], float)[]
        {
            ([.. Birch.Kinds, .. Oak.Kinds], 0.85f),
            ([Flowers.Daisies, Flowers.Cornflowers, Flowers.Poppies, MeadowMeshes.Tansy, MeadowMeshes.Willowherb], 0.65f),
        })
            foreach (var plant in plants)
            {
                var (near, far) = (Outline(plant, 0), Outline(plant, 1));
                Assert.InRange(near.Intersect(far).Count() / (float)near.Union(far).Count(), least, 1);
            }
    }

    /// <summary>Each level of detail begins where the one before it ends. If it ended even nearer, the next one would overlap that.</summary>
    [Fact]
    public void No_tree_is_drawn_in_two_shapes_at_once_at_the_lowest_level_of_detail_that_players_can_choose()
    {
        var (view, quality) = (new RenderView(), Quality.Low with { DetailDistance = 0.1f });
        foreach (var tree in Spruce.Kinds.Concat(Birch.Kinds).Concat(Oak.Kinds))
            for (var level = 1; level < tree.Levels; level++)
                Assert.True(view.EndOf(tree, level, quality) >= view.EndOf(tree, level - 1, quality));
    }

    /// <summary>Returns the squares that a plant covers as seen from the side. Sixteen of them are as high as the plant.</summary>
    private static HashSet<(int, int)> Outline(Mesh plant, int level)
    {
        const int Steps = 20;
        var (data, covered) = (plant.Level(level), new HashSet<(int, int)>());
        foreach (var corners in data.Shape.Indices.Select(i => data.Corners[(int)i].Position * 16 / plant.Data.High.Y).Chunk(3))
            for (var a = 0; a <= Steps; a++)
                for (var b = 0; a + b <= Steps; b++)
                {
                    var place = (corners[0] * a + corners[1] * b + corners[2] * (Steps - a - b)) / Steps;
                    covered.Add(((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y)));
                }
        return covered;
    }
}
