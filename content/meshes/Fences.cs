using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>A wattle fence with pots on its poles, and a palisade.</summary>
public static class Fences
{
    public static readonly Mesh Wattle = new(BuildWattle);

    public static readonly Mesh Palisade = new((mesh, detail) => BuildPalisade(mesh, 8, detail == 0 ? 7 : 4), 4, 40);

    private static void BuildWattle(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        for (var i = 0; i < 5; i++)
        {
            var x = -1.2f + i * 0.6f;
            mesh.Log(
                Vec(x, -0.2f, 0), Vec(x + random.Spread(0.04f), 1.1f + random.Spread(0.1f), random.Spread(0.03f)), 0.045f, 0.035f, 5,
                Palette.LogDark, Palette.LogCut);
        }
        for (var row = 0; row < 7; row++)
        {
            for (var i = 0; i < 5; i++)
            {
                var x = -1.5f + i * 0.6f;
                var y = 0.14f + row * 0.125f;
                var z = ((i + row) & 1) == 0 ? 0.06f : -0.06f;
                mesh.Log(
                    Vec(x, y, -z), Vec(x + 0.6f, y + random.Spread(0.02f), z), 0.035f, 0.035f, 4,
                    Mix(Palette.Plank, Palette.MeadowDry, random.Next() * 0.5f));
            }
        }
        foreach (var (x, colour) in new[] { (-0.6f, Palette.Ochre), (0.6f, Color.Hex("A2573F")) })
        {
            mesh.Loft(
                [
                    new(Vec(x, 1.02f, 0), 0.06f, colour),
                    new(Vec(x, 1.1f, 0), 0.12f, colour),
                    new(Vec(x, 1.22f, 0), 0.11f, colour * 1.05f),
                    new(Vec(x, 1.28f, 0), 0.07f, colour),
                ],
                8, 0);
        }
    }

    private static void BuildPalisade(MeshBuilder mesh, int stakes, int sides)
    {
        ref var random = ref mesh.Random;
        mesh.Shade = place => Mix(0.6f, 1, Maths.SmoothStep(-0.2f, 1.4f, place.Y));
        for (var i = 0; i < stakes; i++)
        {
            var x = (i - (stakes - 1) / 2f) * 0.36f;
            var height = 2.35f + random.Spread(0.16f);
            mesh.Log(
                Vec(x, -0.4f, random.Spread(0.04f)), Vec(x + random.Spread(0.03f), height, random.Spread(0.04f)), 0.185f, 0.165f, sides,
                Mix(Palette.Log, Palette.LogDark, random.Next() * 0.75f), Palette.LogCut * 0.95f, 0.34f, random.Next());
        }
        mesh.Log(
            Vec(-stakes * 0.18f, 1.75f, 0.2f), Vec(stakes * 0.18f, 1.75f, 0.2f), 0.06f, 0.06f, sides - 1, Palette.LogDark, Palette.LogCut);
        mesh.Log(
            Vec(-stakes * 0.18f, 0.8f, 0.2f), Vec(stakes * 0.18f, 0.8f, 0.2f), 0.06f, 0.06f, sides - 1, Palette.LogDark, Palette.LogCut);
    }
}
