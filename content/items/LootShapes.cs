using System.Numerics;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Meshes;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Items;

/// <summary>The meshes of things that lie on the ground. They are a hand or two wide, with the origin at their lower end.</summary>
public static class LootShapes
{
    private static readonly Color white = Color.Hex("F4EEDC");
    private static readonly Color bark = Palette.LogDark;

    [TemplateFamily]
    public static IEnumerable<Template> All =>
        from shape in Enum.GetValues<LootShape>()
        from tint in IconTint.All
        let mesh = new Lazy<Mesh>(() =>
            new(built => Build(built, shape, tint.Value.Top, tint.Value.Bottom), (uint)shape + 40) { TwoSided = true })
        select new Template(Name(shape, tint.Key), t => t.Piece(mesh.Value));

    /// <summary>Returns the name of the template for a shape, in the tone of an icon.</summary>
    internal static string Template(LootShape shape, string icon) => Name(shape, Things.TintOf(icon));

    private static string Name(LootShape shape, string tint) => $"Loot/{shape}Of{tint}";

    private static void Build(MeshBuilder mesh, LootShape shape, Color light, Color dark)
    {
        mesh.ColourSpread = 0.05f;
        switch (shape)
        {
            case LootShape.Log: Lying(mesh, 0.09f, 0.5f, 8, dark, Palette.LogCut); break;
            case LootShape.Beam: mesh.Box(Vec(0, 0.06f, 0), Vec(0.07f, 0.06f, 0.36f), light); break;
            case LootShape.Plank:
                for (var i = 0; i < 3; i++)
                    Turned(mesh, i * 17 - 14,
                        () => mesh.Box(Vec(0, 0.02f + i * 0.032f, 0), Vec(0.07f, 0.014f, 0.34f), i == 1 ? dark : light));
                break;
            case LootShape.Stick:
                for (var i = 0; i < 3; i++)
                    Turned(mesh, i * 34 - 30,
                        () => mesh.Log(Vec(0, 0.025f + i * 0.03f, -0.3f), Vec(0.03f, 0.03f + i * 0.03f, 0.3f), 0.02f, 0.013f, 5,
                        bark, light));
                break;
            case LootShape.Grass: Tuft(mesh, 40, 0.30f, light, dark, Palette.Ochre); break;
            case LootShape.Leaf: Tuft(mesh, 14, 0.26f, light, dark, null); break;
            case LootShape.Flower: Flower(mesh, light, dark); break;
            case LootShape.Moss:
                for (var i = 0; i < 4; i++)
                    mesh.Ball(Around(i, 0.08f) + Vec(0, 0.03f, 0), Vec(0.09f, 0.05f, 0.08f), 1, 0.12f, up => Mix(dark, light, up.Y));
                break;
            case LootShape.Stone: mesh.Ball(Vec(0, 0.09f, 0), Vec(0.16f, 0.11f, 0.13f), 1, 0.14f,
                up => Mix(dark, light, 0.5f + up.Y * 0.5f)); break;
            case LootShape.Flint: Shards(mesh, 4, 0.15f, dark * 0.8f, light); break;
            case LootShape.Gem:
                mesh.Glow = 60;
                Shards(mesh, 5, 0.17f, dark, light);
                break;
            case LootShape.Rope: Coil(mesh, light, dark); break;
            case LootShape.Hide: Hide(mesh, light, dark); break;
            case LootShape.Bundle:
                mesh.Box(Vec(0, 0.05f, 0), Vec(0.17f, 0.05f, 0.13f), light, 0.92f);
                mesh.Box(Vec(0, 0.125f, 0), Vec(0.15f, 0.03f, 0.115f), dark, 0.9f);
                mesh.Box(Vec(0, 0.08f, 0), Vec(0.02f, 0.085f, 0.14f), Palette.Red);
                break;
            case LootShape.Feather: Feathers(mesh, light, dark); break;
            case LootShape.Bone:
                foreach (var side in Sides)
                    Turned(mesh, side * 38, () => Bone(mesh, light));
                break;
            case LootShape.Tusk:
                foreach (var side in Sides)
                    Curve(mesh, side, 0.02f, light, dark);
                break;
            case LootShape.Antler: Antler(mesh, light, dark); break;
            case LootShape.Scale:
                for (var i = 0; i < 6; i++)
                    mesh.Ball(Around(i, 0.07f) + Vec(0, 0.02f + i * 0.006f, 0), Vec(0.06f, 0.012f, 0.045f), 1, 0,
                        up => up.Y > 0 ? light : dark);
                break;
            default: FoodShapes.Build(mesh, shape, light, dark); break;
        }
    }

    internal static Vector3 Around(int number, float radius) =>
        Vec(MathF.Cos(number * 2.4f) * radius, 0, MathF.Sin(number * 2.4f) * radius);

    internal static void Turned(MeshBuilder mesh, float degrees, Action build)
    {
        var before = mesh.Placement;
        mesh.Placement = Matrix4x4.CreateRotationY(degrees * Maths.ToRadians) * before;
        build();
        mesh.Placement = before;
    }

    internal static void Lying(MeshBuilder mesh, float radius, float length, int sides, Color colour, Color cut) =>
        mesh.Log(Vec(0, radius * 0.95f, -length / 2), Vec(0, radius * 0.95f, length / 2), radius, radius * 0.92f, sides, colour, cut);

    /// <summary>Adds blades of grass or herbs that are bound in the middle.</summary>
    private static void Tuft(MeshBuilder mesh, int blades, float length, Color light, Color dark, Color? band)
    {
        for (var i = 0; i < blades; i++)
        {
            var side = mesh.Random.Spread(0.05f);
            var tip = Vec(side * 3 + mesh.Random.Spread(0.04f), 0.05f + mesh.Random.Next() * 0.06f,
                (i % 2 * 2 - 1) * length * mesh.Random.Between(0.7f, 1));
            var root = Vec(side, 0.03f + mesh.Random.Next() * 0.05f, 0);
            mesh.Triangle(root - Vec(0.012f, 0, 0), root + Vec(0.012f, 0, 0), tip, Mix(dark, light, mesh.Random.Next()),
                root - Vec(0, 1, 0));
        }
        if (band is { } rope)
            mesh.Log(Vec(0, 0.055f, -0.025f), Vec(0, 0.055f, 0.025f), 0.06f, 0.06f, 8, rope, rope);
    }

    private static void Flower(MeshBuilder mesh, Color light, Color dark)
    {
        for (var i = 0; i < 3; i++)
        {
            var head = Around(i, 0.06f) + Vec(0, 0.2f + i * 0.03f, 0);
            mesh.Log(Vec(0, 0, 0), head, 0.008f, 0.006f, 4, Palette.BirchDark);
            for (var petal = 0; petal < 6; petal++)
            {
                var (sine, cosine) = MathF.SinCos(petal * MathF.Tau / 6);
                mesh.Ball(head + Vec(cosine * 0.035f, 0, sine * 0.035f), Vec(0.024f, 0.010f, 0.024f), 0, 0, up => up.Y > 0 ? light : dark);
            }
            mesh.Ball(head + Vec(0, 0.008f, 0), 0.018f, 0, Palette.Ochre);
        }
    }

    private static void Shards(MeshBuilder mesh, int count, float size, Color dark, Color light)
    {
        for (var i = 0; i < count; i++)
        {
            var foot = Around(i, i == 0 ? 0 : 0.08f);
            var height = size * (i == 0 ? 1 : mesh.Random.Between(0.4f, 0.7f));
            mesh.Log(foot, foot + Vec(mesh.Random.Spread(0.05f), height * 0.6f, mesh.Random.Spread(0.05f)), 0.045f, 0.035f, 5,
                Mix(dark, light, i * 0.25f), light, tip: height * 0.4f, turn: i);
        }
    }

    private static void Coil(MeshBuilder mesh, Color light, Color dark)
    {
        const int Steps = 14;
        for (var ring = 0; ring < 3; ring++)
            for (var i = 0; i < Steps; i++)
                mesh.Log(At(i, ring), At(i + 1, ring), 0.022f, 0.022f, 5, (i + ring) % 2 == 0 ? light : dark);

        static Vector3 At(int step, int ring)
        {
            var (sine, cosine) = MathF.SinCos(step * MathF.Tau / Steps);
            var radius = 0.13f - ring * 0.012f;
            return Vec(cosine * radius, 0.022f + ring * 0.036f, sine * radius);
        }
    }

    /// <summary>Adds a hide that is spread out flat: four short legs and a neck, darker along the back.</summary>
    private static void Hide(MeshBuilder mesh, Color light, Color dark)
    {
        Vector2[] half =
        [
            new(0, 0.27f), new(0.05f, 0.25f), new(0.07f, 0.18f), new(0.17f, 0.2f), new(0.2f, 0.15f), new(0.14f, 0.09f),
            new(0.14f, -0.1f), new(0.21f, -0.17f), new(0.18f, -0.22f), new(0.08f, -0.2f), new(0, -0.22f),
        ];
        foreach (var side in Sides)
            for (var i = 0; i + 1 < half.Length; i++)
            {
                var (from, to) = (Edge(half[i], side), Edge(half[i + 1], side));
                var (back, next) = (Vec(0, 0.035f, half[i].Y * 0.8f), Vec(0, 0.035f, half[i + 1].Y * 0.8f));
                mesh.Quad(from, to, Mix2(to, next), Mix2(from, back), light, Vec(0, -1, 0));
                mesh.Quad(Mix2(from, back), Mix2(to, next), next, back, dark, Vec(0, -1, 0));
            }

        static Vector3 Edge(Vector2 point, int side) => Vec(point.X * side, 0.012f, point.Y);

        static Vector3 Mix2(Vector3 edge, Vector3 middle) => Vector3.Lerp(edge, middle, 0.65f) + Vec(0, 0.008f, 0);
    }

    private static void Feathers(MeshBuilder mesh, Color light, Color dark)
    {
        for (var i = 0; i < 3; i++)
            Turned(mesh, i * 40 - 40, () =>
            {
                var level = 0.015f + i * 0.012f;
                mesh.Log(Vec(0, level, -0.2f), Vec(0, level, 0.12f), 0.005f, 0.003f, 4, white);
                foreach (var side in Sides)
                    mesh.Quad(Vec(0, level, -0.1f), Vec(side * 0.04f, level + 0.012f, -0.02f), Vec(side * 0.032f, level + 0.012f, 0.12f),
                        Vec(0, level, 0.19f),
                        side > 0 ? light : dark, Vec(0, -1, 0));
            });
    }

    private static void Bone(MeshBuilder mesh, Color colour)
    {
        mesh.Log(Vec(0, 0.035f, -0.15f), Vec(0, 0.035f, 0.15f), 0.02f, 0.02f, 6, colour);
        foreach (var end in Sides)
            foreach (var side in Sides)
                mesh.Ball(Vec(side * 0.022f, 0.035f, end * 0.165f), 0.03f, 0, colour);
    }

    private static void Curve(MeshBuilder mesh, int side, float radius, Color light, Color dark)
    {
        var before = Vec(side * 0.05f, 0.03f, -0.14f);
        for (var i = 1; i <= 5; i++)
        {
            var next = Vec(side * (0.05f + 0.07f * MathF.Sin(i * 0.55f)), 0.03f + i * 0.008f, -0.14f + i * 0.06f);
            mesh.Log(before, next, radius * (1.3f - i * 0.2f), radius * (1.1f - i * 0.2f), 6, Mix(dark, light, i / 5f), dark);
            before = next;
        }
    }

    private static void Antler(MeshBuilder mesh, Color light, Color dark)
    {
        mesh.Log(Vec(0, 0.03f, -0.24f), Vec(0.05f, 0.06f, 0.02f), 0.03f, 0.024f, 6, dark, light);
        for (var i = 0; i < 5; i++)
            mesh.Log(Vec(0.05f, 0.06f, 0.02f), Vec(-0.14f + i * 0.09f, 0.1f + i % 2 * 0.03f, 0.15f + 0.05f * (2 - Math.Abs(i - 2))),
                0.022f, 0.008f, 5, Mix(dark, light, 0.5f), light, tip: 0.03f);
    }
}
