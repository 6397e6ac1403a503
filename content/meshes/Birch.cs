using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Bends a little, and its tufts hang.</summary>
public static class Birch
{
    public static readonly Mesh[] Kinds = [.. Enumerable.Range(0, 3).Select(i => new Mesh(Build, (uint)(11 + i * 7), 34) { TwoSided = true, Outline = 0.55f })];

    private static void Build(MeshBuilder mesh, int detail)
    {
        ref var random = ref mesh.Random;
        var height = random.Between(7.8f, 9.6f);
        mesh.ColourSpread = 0.03f;
        var trunk = new Vector3[10];
        var bendX = random.Spread(0.10f);
        var bendZ = random.Spread(0.10f);

        for (var i = 0; i < 10; i++)
        {
            var share = i / 9f;
            trunk[i] = Vec(
                MathF.Sin(share * 2.2f) * bendX * height * 0.5f, share * height * 0.94f - 0.1f,
                MathF.Sin(share * 1.7f) * bendZ * height * 0.5f);
        }

        mesh.Trunk(
            trunk, share => Mix(0.165f, 0.035f, share) + (share < 0.01f ? 0.07f : 0), detail == 0 ? 9 : 5, Palette.BirchBark,
            Palette.BirchMark, detail == 0 ? 3 : 0, Mix(Palette.BirchBark, Palette.BirchMark, 0.38f));
        var crown = trunk[6];
        mesh.FlexHeight = height;
        mesh.Flex = 0.30f;
        mesh.ColourSpread = 0.05f;

        mesh.Leaves(
            trunk[6] + Vec(0, 0.1f, 0), Vec(0.62f, height * 0.25f, 0.62f), detail == 0 ? 130 : 16, detail == 0 ? 0.46f : 0.9f,
            Palette.BirchDark * 0.80f, Mix(Palette.BirchDark, Palette.BirchLight, 0.35f), crown, 0.6f, -1);

        var branches = detail == 0 ? 17 : 9;
        for (var i = 0; i < branches; i++)
        {
            var share = (i + 0.5f) / branches;
            var level = Mix(0.36f, 1.0f, share);
            var root = trunk[Math.Min((int)(level * 9), 9)];
            var angle = i * 2.4f + random.Spread(0.3f);
            float reach =
                height * 0.19f * MathF.Pow(MathF.Sin(MathF.PI * Mix(0.16f, 0.97f, MathF.Pow(share, 0.80f))), 0.8f);
            var tuft = new Vector3(
                root.X + MathF.Cos(angle) * reach * 0.80f, level * height * 0.94f, root.Z + MathF.Sin(angle) * reach * 0.80f);
            var size = height * random.Between(0.072f, 0.092f) * (1.05f - 0.25f * share);

            if (detail == 0)
            {
                mesh.Log(root - Vec(0, 0.35f, 0), tuft, 0.03f, 0.012f, 3, Mix(Palette.BirchBark, Palette.BirchMark, 0.45f));
            }
            mesh.Leaves(
                tuft, Vec(size, size * 0.95f, size), detail == 0 ? 70 : 13, detail == 0 ? 0.33f : 0.78f, Palette.BirchDark,
                Palette.BirchLight, crown, 0.75f, -1);

            if (detail == 0 && share < 0.75f)
            {
                for (var k = 0; k < 2; k++)
                {
                    var side = angle + random.Spread(0.8f);
                    var hanging =
                        tuft
                        + Vec(MathF.Cos(side) * size * 0.75f, -size * random.Between(0.8f, 1.25f), MathF.Sin(side) * size * 0.75f);
                    mesh.Leaves(hanging, Vec(0.2f, 0.62f, 0.2f), 15, 0.27f, Palette.BirchDark, Palette.BirchLight, crown, 0.95f, -1);
                }
            }
        }
    }
}
