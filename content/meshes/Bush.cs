using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Bushes with and without berries.</summary>
public static class Bush
{
    public static readonly Mesh WithBerries =
        new((mesh, detail) => Build(mesh, detail, berries: true), 3, 16) { TwoSided = true, Outline = 0.4f };

    /// <summary>Bushes without berries, so that players don't look for any on them.</summary>
    public static readonly Mesh[] Kinds =
        [.. new[] { 5u, 3u }.Select(seed =>
            new Mesh((mesh, detail) => Build(mesh, detail, berries: false), seed, 16) { TwoSided = true, Outline = 0.4f })];

    public static readonly Mesh Plain = Kinds[0];

    private static void Build(MeshBuilder mesh, int detail, bool berries)
    {
        ref var random = ref mesh.Random;
        mesh.Flex = 0.2f;
        for (var i = 0; i < 4; i++)
        {
            mesh.BeginPart(i);
            var angle = i * 1.7f + random.Next();
            var radius = random.Between(0.42f, 0.62f);
            var centre = Vec(MathF.Cos(angle) * 0.42f, radius * 0.75f, MathF.Sin(angle) * 0.42f);
            var (leaves, size) = detail == 0 ? (125, 0.215f) : (22, 0.5f);
            mesh.Leaves(centre, Vec(radius, radius * 0.85f, radius), leaves, size, Palette.BushDark, Palette.BushLight, Vec(0, 0.2f, 0),
                0.2f, 1 - detail);
            if (berries)
                Berries(mesh, centre, radius, detail == 0 ? 13 : 5);
        }
    }

    private static void Berries(MeshBuilder mesh, Vector3 centre, float radius, int count)
    {
        ref var random = ref mesh.Random;
        for (var i = 0; i < count; i++)
        {
            var direction = random.Direction();
            direction.Y = MathF.Abs(direction.Y) * 0.9f;
            var place = centre + Vector3.Normalize(direction) * radius * 1.04f;
            var size = random.Between(0.035f, 0.055f) * (count < 10 ? 1.5f : 1);
            var colour = random.Next() < 0.8f ? Palette.Red : Color.Hex("D8583A");
            mesh.Loft(
                [new(place - Vec(0, size, 0), 0, colour * 0.8f), new(place, size, colour), new(place + Vec(0, size, 0), 0, colour * 1.2f)],
                5, top: false);
        }
    }
}
