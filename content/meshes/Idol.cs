using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>A carved pole with a horned face; its bands and eyes glow in the spirit world.</summary>
public static class Idol
{
    public static readonly Mesh Mesh = new(Build) { TwoSided = true };

    private static void Build(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        mesh.ColourSpread = 0.05f;
        var wood = Mix(Palette.Log, Color.Hex("8C7B66"), 0.45f);
        var darkWood = wood * 0.72f;
        mesh.Shade = place => Mix(0.6f, 1, Maths.SmoothStep(0, 1.2f, place.Y));

        mesh.Loft(
            [
                new(Vec(0, -0.2f, 0), 0.42f, 0.38f, darkWood),
                new(Vec(0, 0.5f, 0), 0.38f, 0.34f, wood),
                new(Vec(0, 1.35f, 0), 0.36f, 0.32f, wood),
                new(Vec(0, 2.05f, 0), 0.40f, 0.34f, wood),
                new(Vec(0, 2.25f, 0), 0.33f, 0.30f, wood),
                new(Vec(0, 2.4f, 0), 0.34f, 0.33f, wood * 1.05f),
                new(Vec(0, 3.0f, 0), 0.36f, 0.34f, wood * 1.05f),
                new(Vec(0, 3.15f, 0), 0.40f, 0.38f, darkWood),
                new(Vec(0, 3.32f, 0), 0.34f, 0.32f, wood),
                new(Vec(0, 3.62f, 0), 0.16f, 0.15f, wood),
            ],
            8, 0.39f);

        // Carved bands that glow in the spirit world
        void Band(float level, float height, float radius)
        {
            for (var i = 0; i < 16; i++)
            {
                var from = i * MathF.Tau / 16;
                var middle = (i + 0.5f) * MathF.Tau / 16;
                var to = (i + 1) * MathF.Tau / 16;
                Vector3 Around(float angle, float y) =>
                    Vec(MathF.Cos(angle) * radius, y, MathF.Sin(angle) * radius * 0.92f);
                mesh.Glow = 235;
                mesh.Triangle(Around(from, level), Around(to, level), Around(middle, level + height), Palette.Red, Vec(0, level, 0));
                mesh.Glow = 0;
            }
        }

        Band(1.18f, 0.16f, 0.395f);
        Band(0.72f, 0.16f, 0.40f);
        mesh.Glow = 200;
        mesh.Log(Vec(0, 1.08f, 0), Vec(0, 1.12f, 0), 0.40f, 0.40f, 12, Palette.Ochre);
        mesh.Glow = 0;

        // The face, which looks along -z
        var front = -0.335f;
        void Panel(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color colour)
        {
            mesh.Quad(a, b, c, d, colour, (a + b + c + d) / 4 + Vec(0, 0, 1));
        }

        mesh.Box(Vec(0, 2.8f, front - 0.03f), Vec(0.30f, 0.055f, 0.07f), darkWood);
        foreach (var side in Sides)
        {
            mesh.Box(Vec(side * 0.13f, 2.7f, front - 0.005f), Vec(0.085f, 0.045f, 0.03f), Palette.Char);
            mesh.Glow = 250;
            mesh.Box(Vec(side * 0.13f, 2.7f, front - 0.035f), Vec(0.042f, 0.028f, 0.01f), Palette.Ochre);
            mesh.Glow = 0;

            Panel(
                Vec(side * 0.02f, 2.5f, front - 0.07f),
                Vec(side * 0.10f, 2.55f, front - 0.09f),
                Vec(side * 0.34f, 2.36f, front - 0.02f),
                Vec(side * 0.12f, 2.42f, front - 0.09f),
                Palette.Linen * 0.8f
            ); // moustache

            Vector3 hornRoot = Vec(side * 0.30f, 3.12f, -0.04f);
            var horn = new[]
            {
                hornRoot,
                Vec(side * 0.55f, 3.22f, -0.06f),
                Vec(side * 0.74f, 3.45f, -0.10f),
                Vec(side * 0.76f, 3.75f, -0.18f),
                Vec(side * 0.66f, 3.98f, -0.26f),
            };
            float[] thickness = [0.115f, 0.10f, 0.08f, 0.055f, 0.012f];
            for (var i = 0; i < 4; i++)
            {
                mesh.Log(horn[i], horn[i + 1], thickness[i], thickness[i + 1], 6, Mix(Palette.Linen * 0.85f, darkWood, 0.25f + 0.1f * i));
            }
        }

        mesh.Box(Vec(0, 2.62f, front - 0.06f), Vec(0.055f, 0.13f, 0.07f), wood * 0.95f, 0.6f);

        for (var row = 0; row < 4; row++)
        {
            for (var i = -3 + row / 2; i <= 3 - row / 2; i++)
            {
                var x = i * 0.085f;
                var a = Vec(x, 2.44f - row * 0.13f, front - 0.05f - 0.02f * (3 - row));
                mesh.Triangle(
                    a - Vec(0.055f, 0, 0), a + Vec(0.055f, 0, 0), a - Vec(0, 0.28f, -0.03f),
                    Mix(Palette.Linen * 0.72f, wood, 0.3f + 0.15f * random.Next()), a + Vec(0, 0, 1));
            }
        }

        // Folded arms with a horn
        foreach (var side in Sides)
        {
            mesh.Log(Vec(side * 0.42f, 2.0f, -0.05f), Vec(side * 0.42f, 1.62f, -0.22f), 0.085f, 0.075f, 6, wood * 0.93f, wood);
            mesh.Log(
                Vec(side * 0.42f, 1.62f, -0.22f), Vec(side * 0.06f, 1.7f + side * 0.07f, -0.40f), 0.075f, 0.06f, 6, wood * 0.97f, wood);
        }
        mesh.Log(Vec(0.05f, 1.55f, -0.44f), Vec(0.02f, 1.95f, -0.46f), 0.03f, 0.075f, 6, Palette.Ochre, Palette.Char);

        mesh.Shade = null;
        for (var i = 0; i < 11; i++)
        {
            var angle = i * MathF.Tau / 11 + random.Spread(0.1f);
            var away = random.Between(0.85f, 1.0f);
            var size = random.Between(0.15f, 0.27f);
            mesh.Ball(
                Vec(MathF.Cos(angle) * away, size * 0.35f, MathF.Sin(angle) * away), Vec(size, size * 0.85f, size), 1, 0.1f,
                normal => normal.Y > 0.5f ? Palette.Moss : Palette.Stone * (0.85f + 0.2f * normal.Y));
        }

        // Offerings: bread, a bowl, ribbons
        mesh.Ball(Vec(0.25f, 0.10f, -0.62f), Vec(0.15f, 0.09f, 0.15f), 1, 0.02f, normal => Color.Hex("C98A48"));
        mesh.Loft(
            [new(Vec(-0.28f, 0.0f, -0.62f), 0.06f, Palette.LogDark), new(Vec(-0.28f, 0.12f, -0.62f), 0.14f, Palette.Log)], 8, 0,
            true);
        foreach (
            var (level, c, angle) in new[]
            {
                (2.28f, Palette.Red, -0.5f),
                (2.28f, Palette.Linen, -0.9f),
                (2.28f, Palette.Red, -2.4f),
            }
        )
        {
            var place = Vec(MathF.Cos(angle) * 0.37f, level, MathF.Sin(angle) * 0.36f);
            mesh.Flex = 0.25f;
            var outwards = Vec(MathF.Cos(angle), 0, MathF.Sin(angle));
            var across = Vec(-outwards.Z, 0, outwards.X) * 0.045f;
            mesh.Quad(
                place - across, place + across, place + across - Vec(0, 0.85f, 0) + outwards * 0.12f,
                place - across - Vec(0, 0.95f, 0) + outwards * 0.12f, c, Vec(0, 1.9f, 0));
            mesh.Flex = 0;
        }
    }
}
