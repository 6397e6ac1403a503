using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Birches: slender white trees with hanging tufts of leaves.</summary>
public static class Birch
{
    public static readonly Mesh[] Kinds =
        [.. Enumerable.Range(0, 3).Select(i => new Mesh(Build, (uint)(11 + i * 7), 34, 80, 300, 650) { TwoSided = true, Outline = 0.55f })];

    private static readonly (int Branches, int Leaves, float LeafSize, int Sides)[] details =
        [(17, 70, 0.33f, 9), (17, 11, 0.66f, 5), (14, 5, 0.9f, 3), (5, 3, 1.5f, 2), (3, 1, 2.2f, 2)];

    private static void Build(MeshBuilder mesh, int detail)
    {
        ref var random = ref mesh.Random;
        var (branches, leaves, leafSize, sides) = details[detail];
        var height = random.Between(7.8f, 9.6f);
        var trunk = Bend(height, random.Spread(0.1f), random.Spread(0.1f));
        mesh.ColourSpread = 0.03f;
        mesh.Trunk(
            detail >= 2 ? [trunk[0], trunk[9]] : trunk,
            share => Mix(0.165f, 0.035f, share) + (share < 0.01f && detail < 2 ? 0.07f : 0), sides,
            Palette.BirchBark, Palette.BirchMark, detail switch { 0 => 3, 1 => 2, _ => 0 },
            Mix(Palette.BirchBark, Palette.BirchMark, detail >= 2 ? 0.1f : 0.38f));
        var crown = trunk[6];
        mesh.FlexHeight = height;
        mesh.Flex = 0.3f;
        mesh.ColourSpread = 0.05f;
        var (middle, wide) = (crown + Vec(0, 0.1f, 0), Vec(0.62f, height * 0.25f, 0.62f));
        if (detail > 0)
            mesh.Clump(
                middle, Vec(0.8f, height * 0.2f, 0.8f), detail == 1 ? 1 : 0, Palette.BirchDark * 0.85f,
                Mix(Palette.BirchDark, Palette.BirchLight, 0.6f), crown, 0.4f);
        mesh.Leaves(
            middle, wide, detail == 0 ? 130 : leaves, leafSize * 1.3f,
            Palette.BirchDark * 0.8f, Mix(Palette.BirchDark, Palette.BirchLight, 0.35f), crown, 0.6f, -1);
        for (var i = 0; i < branches; i++)
        {
            mesh.BeginPart(i);
            var share = (i + 0.5f) / branches;
            var level = Mix(0.36f, 1, share);
            var root = trunk[Math.Min((int)(level * 9), 9)];
            var angle = i * 2.4f + random.Spread(0.3f);
            var reach = 0.8f * height * 0.19f * MathF.Pow(MathF.Sin(MathF.PI * Mix(0.16f, 0.97f, MathF.Pow(share, 0.8f))), 0.8f);
            var tuft = Vec(root.X + MathF.Cos(angle) * reach, level * height * 0.94f, root.Z + MathF.Sin(angle) * reach);
            var size = height * random.Between(0.072f, 0.092f) * (1.05f - 0.25f * share);
            mesh.Leaves(tuft, Vec(size, size * 0.95f, size), leaves, leafSize, Palette.BirchDark, Palette.BirchLight, crown, 0.75f, -1);
            if (detail > 0)
                continue;
            mesh.Log(root - Vec(0, 0.35f, 0), tuft, 0.03f, 0.012f, 3, Mix(Palette.BirchBark, Palette.BirchMark, 0.45f));
            if (share < 0.75f)
                HangingTwigs(mesh, tuft, angle, size, crown);
        }
    }

    private static Vector3[] Bend(float height, float x, float z)
    {
        var axis = new Vector3[10];
        for (var i = 0; i < axis.Length; i++)
        {
            var share = i / 9f;
            axis[i] = Vec(
                MathF.Sin(share * 2.2f) * x * height * 0.5f, share * height * 0.94f - 0.1f, MathF.Sin(share * 1.7f) * z * height * 0.5f);
        }
        return axis;
    }

    private static void HangingTwigs(MeshBuilder mesh, Vector3 tuft, float angle, float size, Vector3 crown)
    {
        ref var random = ref mesh.Random;
        for (var i = 0; i < 2; i++)
        {
            var (sine, cosine) = MathF.SinCos(angle + random.Spread(0.8f));
            var end = tuft + Vec(cosine * size * 0.75f, -size * random.Between(0.8f, 1.25f), sine * size * 0.75f);
            mesh.Leaves(end, Vec(0.2f, 0.62f, 0.2f), 15, 0.27f, Palette.BirchDark, Palette.BirchLight, crown, 0.95f, -1);
        }
    }
}
