using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Oaks: broad trees with clouds of leaves.</summary>
public static class Oak
{
    public static readonly Mesh[] Kinds =
        [.. Enumerable.Range(0, 2).Select(i => new Mesh(Build, (uint)(11 + i * 7), 36, 90, 300, 650) { TwoSided = true, Outline = 0.6f })];

    /// <summary>An oak that is made to be drawn twice as large, so it keeps its details up to twice the distance.</summary>
    public static readonly Mesh Old = new(Build, 11, 76, 190, 630, 1360) { TwoSided = true, Outline = 0.6f };

    private static readonly (int Branches, int Leaves, float LeafSize, int Fineness)[] details =
        [(7, 210, 0.5f, 1), (7, 46, 0.74f, 0), (6, 18, 0.86f, 0), (3, 4, 1.7f, 0), (2, 2, 2.4f, 0)];

    private static void Build(MeshBuilder mesh, int detail)
    {
        ref var random = ref mesh.Random;
        var (branches, leaves, leafSize, fineness) = details[detail];
        var height = random.Between(7.2f, 9);
        mesh.ColourSpread = 0.06f;
        if (detail == 0)
            Roots(mesh);
        var sides = Math.Max(3, 8 - detail * 2);
        // At a distance, a wide foot replaces the roots.
        var (foot, wobble, turn) = detail == 0 ? (0.52f, 0.1f, 0.3f) : (0.78f, 0, 0);
        mesh.Log(Vec(0, -0.2f, 0), Vec(0.08f, 1.2f, 0), foot, 0.4f, sides, Palette.OakBark, wobble: wobble);
        mesh.Log(Vec(0.08f, 1.2f, 0), Vec(0, height * 0.4f, 0.1f), 0.4f, 0.33f, sides, Palette.OakBark, turn: turn, wobble: wobble * 0.8f);
        var crown = Vec(0, height * 0.62f, 0);
        for (var i = 0; i < branches; i++)
        {
            mesh.BeginPart(i);
            var angle = i * MathF.Tau / branches + random.Spread(0.25f);
            var spread = height * random.Between(0.26f, 0.34f);
            var end = Vec(MathF.Cos(angle) * spread, height * random.Between(0.5f, 0.68f), MathF.Sin(angle) * spread);
            mesh.Flex = 0;
            if (detail < 2)
                mesh.Log(Vec(0, height * 0.36f, 0.1f), end, 0.17f, 0.06f, 5 - detail, Palette.OakBark);
            mesh.Flex = 0.15f;
            if (branches > 1)
                Cloud(end, Vec(1, 0.78f, 1) * height * random.Between(0.17f, 0.22f) * (detail > 1 ? 1.2f : 1), leaves);
        }
        var top = branches > 1 ? Vec(height * 0.27f, height * 0.19f, height * 0.27f) : Vec(height * 0.44f, height * 0.27f, height * 0.44f);
        Cloud(Vec(0, height * (branches > 1 ? 0.8f : 0.7f), 0), top, leaves * 10 / 7);

        void Cloud(Vector3 centre, Vector3 radii, int leaves)
        {
            if (detail > 0)
                mesh.Clump(centre, radii * 0.8f, fineness, Palette.OakDark * 0.85f, Mix(Palette.OakDark, Palette.OakLight, 0.5f), crown);
            mesh.Leaves(centre, radii, leaves, leafSize, Palette.OakDark, Palette.OakLight, crown, 0.25f, detail == 0 ? fineness : -1);
        }
    }

    private static void Roots(MeshBuilder mesh)
    {
        for (var i = 0; i < 6; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * 1.05f + mesh.Random.Spread(0.3f));
            var (end, start) = (Vec(cosine * 0.95f, -0.12f, sine * 0.95f), Vec(cosine * 0.15f, 0.75f, sine * 0.15f));
            mesh.Log(end, start, 0.1f, 0.26f, 5, Palette.OakBark * 0.92f);
        }
    }
}
