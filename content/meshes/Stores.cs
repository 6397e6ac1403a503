using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>The stores of a farm: a haystack and a woodpile.</summary>
public static class Stores
{
    public static readonly Mesh Haystack = new(BuildHaystack) { TwoSided = true };

    public static readonly Mesh Woodpile = new(BuildWoodpile);

    private static void BuildHaystack(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        mesh.Loft(
            [
                new(Vec(0, 0, 0), 1.15f, Palette.ThatchDark),
                new(Vec(0, 0.6f, 0), 1.35f, Palette.Thatch),
                new(Vec(0, 1.4f, 0), 1.05f, Palette.Thatch * 1.05f),
                new(Vec(0, 2.1f, 0), 0.5f, Palette.Thatch * 1.08f),
                new(Vec(0, 2.45f, 0), 0.1f, Palette.Thatch),
            ],
            11, 0);
        for (var i = 0; i < 120; i++)
        {
            var angle = random.Next() * 6.28f;
            var level = random.Between(0.1f, 2.1f);
            var radius = level < 0.6f ? 1.15f + 0.33f * level : Mix(1.37f, 0.42f, Maths.SmoothStep(0.4f, 2.2f, level));
            var place = Vec(MathF.Cos(angle) * radius, level, MathF.Sin(angle) * radius);
            var outwards = Vec(MathF.Cos(angle), 0.2f, MathF.Sin(angle));
            var across = Vec(-outwards.Z, 0, outwards.X) * 0.05f;
            mesh.Triangle(
                place - across, place + across, place + outwards * 0.16f - Vec(0, 0.3f, 0),
                Mix(Palette.Thatch, Palette.ThatchDark, random.Next() * 0.6f), place - outwards);
        }
        mesh.Log(Vec(0, 2.2f, 0), Vec(0.05f, 3.0f, 0), 0.04f, 0.03f, 5, Palette.LogDark);
    }

    private static void BuildWoodpile(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        for (var row = 0; row < 5; row++)
        {
            for (var i = 0; i < 9 - (row & 1); i++)
            {
                var x = (i - (8 - (row & 1)) / 2f) * 0.25f;
                var y = 0.13f + row * 0.215f;
                mesh.Log(
                    Vec(x, y, -0.42f + random.Spread(0.04f)), Vec(x, y, 0.42f + random.Spread(0.04f)), 0.125f, 0.12f, 7,
                    Mix(Palette.Log, Palette.LogDark, random.Next() * 0.7f), mesh.Vary(Palette.LogCut), 0, random.Next());
            }
        }
        foreach (var side in Sides)
        {
            mesh.Log(Vec(side * 1.2f, -0.1f, 0), Vec(side * 1.25f, 1.3f, 0), 0.06f, 0.05f, 5, Palette.LogDark);
        }
    }
}
