using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Small groups of flowers; the blossoms glow in the spirit world.</summary>
public static class Flowers
{
    public static readonly Mesh Daisies = Group(1, Palette.Linen, Palette.Ochre);

    public static readonly Mesh Cornflowers = Group(2, Palette.Blue, Color.Hex("2E4470"));

    public static readonly Mesh Poppies = Group(3, Palette.Red, Palette.Char);

    private static Mesh Group(uint seed, Color petal, Color heart) =>
        new((mesh, detail) => Build(mesh, petal, heart, isFar: detail > 0), seed, 24) { TwoSided = true, Outline = 0 };

    private static void Build(MeshBuilder mesh, Color petal, Color heart, bool isFar)
    {
        ref var random = ref mesh.Random;
        for (var i = 0; i < 6; i++)
        {
            mesh.BeginPart(i);
            var root = Vec(random.Spread(0.36f), 0, random.Spread(0.36f));
            var height = random.Between(0.28f, 0.5f);
            var top = root + Vec(random.Spread(0.08f), height, random.Spread(0.08f));
            mesh.Flex = 0.5f;
            mesh.FlexHeight = 0.5f;
            if (isFar)
                mesh.Stalk(root, top, 0.014f * (i % 2 * 2 - 1), Palette.MeadowLush);
            else
                mesh.Log(root, top, 0.008f, 0.006f, 3, Palette.MeadowLush);
            var petals = isFar ? 5 : 6;
            var (size, half) = (random.Between(0.042f, 0.058f) * (isFar ? 1.2f : 1), isFar ? 0.46f : 0.42f);
            var (across, beside) = Solids.Across(Vector3.Normalize(Vec(random.Spread(0.5f), 1, random.Spread(0.5f) - 0.4f)));
            var normal = Vector3.Cross(beside, across);
            if (normal.Y < 0)
                normal = -normal;

            mesh.Glow = 140;
            for (var k = 0; k < petals; k++)
            {
                var angle = k * MathF.Tau / petals;
                var after = angle + half;
                var before = angle - half;
                mesh.SoftTriangle(
                    top, top + (across * MathF.Cos(after) + beside * MathF.Sin(after)) * size,
                    top + (across * MathF.Cos(before) + beside * MathF.Sin(before)) * size, petal * 0.9f, petal, petal, normal);
                if (isFar)
                    continue;
                mesh.SoftTriangle(
                    top + (across * MathF.Cos(after) + beside * MathF.Sin(after)) * size,
                    top + (across * MathF.Cos(angle) + beside * MathF.Sin(angle)) * size * 1.35f,
                    top + (across * MathF.Cos(before) + beside * MathF.Sin(before)) * size, petal, petal, petal, normal);
            }
            mesh.Glow = 0;
            if (isFar)
                mesh.SoftTriangle(
                    top + across * 0.02f + normal * 0.008f, top + (beside - across) * 0.016f + normal * 0.008f,
                    top - (beside + across) * 0.016f + normal * 0.008f, heart, heart, heart, normal);
            else
                mesh.Ball(top + normal * 0.008f, Vec(0.016f, 0.016f, 0.016f), 0, 0, _ => heart);
        }
    }

    /// <summary>Adds a stem of one triangle, for flowers that are not looked at closely.</summary>
    /// <param name="half">Half the width in metres. Negative values turn the stem round: of many stems, some face each side.</param>
    public static void Stalk(this MeshBuilder mesh, Vector3 root, Vector3 top, float half, Color colour) =>
        mesh.SoftTriangle(root - Vec(half, 0, MathF.Abs(half)), root + Vec(half, 0, MathF.Abs(half)), top, colour * 0.8f, colour * 0.8f,
            colour, Vec(0, 1, 0));
}
