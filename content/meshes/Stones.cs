using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Boulders, some with moss, and pebbles.</summary>
public static class Stones
{
    public static readonly Mesh[] Boulders =
        [.. Enumerable.Range(0, 3).Select(i => new Mesh((mesh, detail) => Build(mesh, detail, moss: i != 1), (uint)(5 + i), 25))];

    public static readonly Mesh Pebble = new(BuildPebble, 9) { Outline = 0 };

    private static void Build(MeshBuilder mesh, int detail, bool moss)
    {
        ref var random = ref mesh.Random;
        var stones = random.Next() < 0.5f ? 1 : 3;
        mesh.ColourSpread = 0.045f;
        for (var i = 0; i < stones; i++)
        {
            var radius = i == 0 ? 1 : random.Between(0.3f, 0.5f);
            var (sine, cosine) = MathF.SinCos(random.Next() * MathF.Tau);
            var centre = i == 0 ? Vec(0, 0.22f, 0) : Vec(cosine * 1.1f, 0.05f, sine * 1.1f);
            var size = Vec(radius * random.Between(0.8f, 1.1f), radius * random.Between(0.5f, 0.75f), radius * random.Between(0.75f, 1));
            var stone = Mix(Palette.Stone, Palette.StoneDark, random.Next() * 0.6f);
            mesh.Ball(centre, size, (i == 0 ? 2 : 1) - detail, 0.09f, facing => facing.Y > 0.52f && moss
                ? Mix(Palette.Moss, Palette.MeadowLush, 0.4f - facing.Y * 0.3f)
                : stone * (0.78f + 0.3f * facing.Y));
        }
    }

    private static void BuildPebble(MeshBuilder mesh) =>
        mesh.Ball(Vec(0, 0.2f, 0), Vec(1, 0.65f, 0.85f), 0, 0.12f, facing => Palette.Stone * (0.8f + 0.3f * facing.Y));
}
