using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>A well with a bucket under its own roof.</summary>
public static class Well
{
    public static readonly Mesh Mesh = new(Build);

    private static void Build(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        for (var i = 0; i < 5; i++)
        {
            var level = 0.12f + i * 0.2f;
            var half = 0.85f;
            foreach (var side in Sides)
            {
                mesh.Log(
                    Vec(-half, level, side * 0.6f), Vec(half, level, side * 0.6f), 0.11f, 0.11f, 7,
                    Mix(Palette.Log, Palette.LogDark, random.Next() * 0.6f), Palette.LogCut);
                mesh.Log(
                    Vec(side * 0.6f, level + 0.1f, -half), Vec(side * 0.6f, level + 0.1f, half), 0.11f, 0.11f, 7,
                    Mix(Palette.Log, Palette.LogDark, random.Next() * 0.6f), Palette.LogCut);
            }
        }
        mesh.Box(Vec(0, 0.5f, 0), Vec(0.52f, 0.3f, 0.52f), Color.Hex("2A3B40"));
        foreach (var side in Sides)
            mesh.Log(Vec(side * 0.75f, 0, 0), Vec(side * 0.75f, 2.2f, 0), 0.08f, 0.07f, 6, Palette.Log);
        mesh.Log(Vec(-0.9f, 1.6f, 0), Vec(0.95f, 1.6f, 0), 0.09f, 0.09f, 8, Palette.LogDark, Palette.LogCut);
        foreach (var side in Sides)
        {
            mesh.Quad(Vec(-1.22f, 2.7f, 0), Vec(1.22f, 2.7f, 0), Vec(1.22f, 1.95f, side), Vec(-1.22f, 1.95f, side),
                Palette.LogDark * 0.7f, Vec(0, 9, 0));
            for (var i = 0; i < 9; i++)
            {
                var x = -1.1f + i * 0.275f;
                var top = Vec(x, 2.75f, 0);
                var bottom = Vec(x, 2, side);
                // The boards share their corners. From afar, a gap between them would look like a row of dots.
                var half = Vec(0.1375f, 0, 0);
                mesh.Quad(
                    top - half, top + half, bottom + half, bottom - half, Mix(Palette.Plank, Palette.PlankGrey, random.Next()),
                    Vec(0, 1, 0));
            }
        }
        mesh.Log(Vec(0, 1.5f, 0), Vec(0, 1.15f, 0), 0.01f, 0.01f, 3, Palette.Linen);
        mesh.Loft([new(Vec(0, 0.9f, 0), 0.12f, Palette.Log), new(Vec(0, 1.15f, 0), 0.16f, Palette.Log)], 8, 0, true, true);
    }
}
