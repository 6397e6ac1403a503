using System.Numerics;
using System.Reflection;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Meshes;

namespace Drelan.Kesh.Tests.Engine.Drawing;

public sealed class MeshTests
{
    [Fact]
    public void Faces_of_solids_point_outwards_and_share_their_corners()
    {
        var builder = new MeshBuilder { ColourSpread = 0 };
        builder.Box(new(1, 2, 3), new(1, 2, 0.5f), Color.White);
        var box = builder.Finish();

        Assert.Equal(12, box.Triangles);
        Assert.Equal(24, box.Corners.Count);
        Assert.Equal((new Vector3(0, 0, 2.5f), new Vector3(2, 4, 3.5f)), (box.Low, box.High));
        for (var i = 0; i < box.Shape.Indices.Length; i += 3)
        {
            var (a, b, c) = (Corner(i), Corner(i + 1), Corner(i + 2));
            Assert.True(Vector3.Dot(Vector3.Cross(b - a, c - a), a - box.Centre) > 0);
        }

        Vector3 Corner(int index) => box.Corners[(int)box.Shape.Indices[index]].Position;
    }

    [Fact]
    public void An_exclamation_mark_has_a_dark_gap_above_its_dot()
    {
        using var game = new TestGame();
        MeshRenderer sign = null!;
        game.In(() => new ObjectBuilder(new SceneObject("Villager")).Calls(0, built => sign = built));
        Assert.DoesNotContain(sign.Mesh!.Data.Corners, corner => corner is { Glow: > 0, Position.Y: > 0.14f and < 0.19f });
    }

    [Fact]
    public void A_campfire_without_flames_does_not_glow() =>
        Assert.DoesNotContain(Campfire.Place.Data.Corners, corner => corner.Glow > 0);

    public static TheoryData<string> Recipes => [.. All().Keys];

    [Theory]
    [MemberData(nameof(Recipes))]
    public void Every_mesh_of_the_land_builds_and_gets_simpler_with_distance(string name)
    {
        foreach (var mesh in All()[name])
        {
            var before = 12_000;
            for (var level = 0; level < mesh.Levels; level++)
            {
                var data = mesh.Level(level);
                Assert.InRange(data.Triangles, 1, before - 1);
                Assert.True(data.Radius is > 0 and < 20);
                before = data.Triangles;
            }
            for (var level = mesh.Levels; level < mesh.AllLevels; level++)
            {
                var simplified = mesh.Level(level);
                Assert.InRange(simplified.Triangles, 1, before);
                Assert.InRange(simplified.Radius, mesh.Level(mesh.Levels - 1).Radius * 0.6f, mesh.Level(mesh.Levels - 1).Radius * 1.1f);
            }
        }
    }

    private static Dictionary<string, Mesh[]> All() => (
        from type in typeof(Palette).Assembly.GetTypes()
        where type.Namespace == typeof(Palette).Namespace
        from field in type.GetFields(BindingFlags.Static | BindingFlags.Public)
        let meshes = field.GetValue(null) switch
        {
            Mesh mesh => [mesh],
            Mesh[] several => several,
            LogHouse house => [house.Mesh],
            _ => Array.Empty<Mesh>(),
        }
        where meshes.Length > 0
        select (Name: $"{type.Name}.{field.Name}", Meshes: meshes)).ToDictionary(found => found.Name, found => found.Meshes);
}
