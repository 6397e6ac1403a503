using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Boulders, some with moss, and pebbles.</summary>
public static class Stones
{
    public static readonly Mesh[] Boulders = [.. Enumerable.Range(0, 3).Select(i => new Mesh(mesh => Build(mesh, moss: i != 1), (uint)(5 + i)))];

    public static readonly Mesh Pebble = new(mesh => Build(mesh, moss: false), 9) { Outline = 0 };

    private static void Build(MeshBuilder mesh, bool moss)
    {
        ref var random = ref mesh.Random;
        var stones = random.Next() < 0.5f ? 1 : 3;
        mesh.ColourSpread = 0.045f;
        for (var i = 0; i < stones; i++)
        {
            var radius = i == 0 ? 1 : random.Between(0.3f, 0.5f);
            var angle = random.Next() * 6.28f;
            var centre = i == 0 ? Vec(0, 0.22f, 0) : Vec(MathF.Cos(angle) * 1.1f, 0.05f, MathF.Sin(angle) * 1.1f);
            var colour = Mix(Palette.Stone, Palette.StoneDark, random.Next() * 0.6f);

            mesh.Ball(
                centre,
                Vec(radius * random.Between(0.8f, 1.1f), radius * random.Between(0.5f, 0.75f), radius * random.Between(0.75f, 1f)),
                i == 0 ? 2 : 1, 0.09f,
                normal => normal.Y > 0.52f && moss ? Mix(Palette.Moss, Palette.MeadowLush, 0.4f - normal.Y * 0.3f) : colour * (0.78f + 0.3f * normal.Y));
        }
    }
}
