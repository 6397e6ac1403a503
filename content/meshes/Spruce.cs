using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Layers of pointed branches with drooping tips; a dark core hides the gaps.</summary>
public static class Spruce
{
    public static readonly Mesh[] Kinds = [.. Enumerable.Range(0, 3).Select(i => new Mesh(Build, (uint)(11 + i * 7), 38) { TwoSided = true })];

    private static void Build(MeshBuilder mesh, int detail)
    {
        ref var random = ref mesh.Random;
        var height = random.Between(9.5f, 13f);
        var baseRadius = height * random.Between(0.19f, 0.235f);
        mesh.Log(Vec(0, -0.2f, 0), Vec(0, height * 0.5f, 0), 0.23f, 0.1f, 6, Palette.SpruceBark);
        var layers = detail == 0 ? 13 : 7;
        var branches = detail == 0 ? 13 : 8;

        mesh.Flex = 0.12f;
        mesh.Log(Vec(0, height * 0.10f, 0), Vec(0, height * 0.97f, 0), baseRadius * 0.42f, 0.02f, 7, Palette.SpruceDark * 0.8f);

        for (var layer = 0; layer < layers; layer++)
        {
            var share = layer / (float)layers;
            var level = height * (0.13f + 0.85f * MathF.Pow(share, 0.93f));
            var radius = baseRadius * MathF.Pow(1 - share, 0.82f) + 0.12f;
            var droop = radius * 0.52f + 0.12f;
            var turn = random.Next() * 6;
            var count = Math.Max(6, (int)(branches * (1 - share * 0.4f)));

            for (var i = 0; i < count; i++)
            {
                var angle = turn + (i + random.Spread(0.22f)) * MathF.Tau / count;
                var reach = radius * random.Between(0.82f, 1.12f);
                var half = MathF.Tau / count * 0.72f;
                var outwards = Vec(MathF.Cos(angle), 0, MathF.Sin(angle));
                Vector3 Around(float shift, float away, float y) =>
                    Vec(MathF.Cos(angle + shift) * away, y, MathF.Sin(angle + shift) * away);

                var top = Vec(0, level + droop * 0.75f, 0);
                var middle = outwards * reach * 0.60f + Vec(0, level + droop * 0.12f, 0);
                var tip = outwards * reach + Vec(0, level - droop * random.Between(0.40f, 0.62f), 0);
                var left = Around(-half, reach * 0.66f, level - droop * 0.28f);
                var right = Around(half, reach * 0.66f, level - droop * 0.28f);

                var light = random.Between(-0.12f, 0.12f) + share * 0.25f;
                var dark = mesh.Vary(Mix(Palette.SpruceDark, Palette.SpruceLight, 0.10f + light));
                var bright = mesh.Vary(Mix(Palette.SpruceDark, Palette.SpruceLight, 0.62f + light));
                var tipColour = mesh.Vary(Mix(Palette.SpruceDark, Palette.SpruceLight, 0.95f + light));

                var leftNormal = Vector3.Normalize(Around(-0.5f, 1, 0.55f));
                var rightNormal = Vector3.Normalize(Around(0.5f, 1, 0.55f));

                mesh.SoftTriangle(top, middle, left, dark, bright, dark, leftNormal);
                mesh.SoftTriangle(top, right, middle, dark, dark, bright, rightNormal);
                mesh.SoftTriangle(middle, tip, left, bright, tipColour, dark, leftNormal);
                mesh.SoftTriangle(middle, right, tip, bright, dark, tipColour, rightNormal);
            }
        }
    }
}
