using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Tufts of grass. The blades are nearly white, as each instance adds the colour of the ground on which it grows.</summary>
public static class Grass
{
    private static readonly Color shadeColour = new(0.59f, 0.62f, 0.59f);
    private static readonly Color lightColour = new(0.98f, 0.98f, 0.84f);

    public static readonly Mesh Short = Tuft(3, 1);

    public static readonly Mesh Ragged = Tuft(4, 1);

    public static readonly Mesh Tall = Tuft(5, 1.5f);

    private static Mesh Tuft(uint seed, float tall) =>
        new((mesh, detail) => Build(mesh, detail, tall), seed, 20, 55) { TwoSided = true, Outline = 0 };

    private static void Build(MeshBuilder mesh, int detail, float tall)
    {
        mesh.Flex = 0.8f;
        mesh.FlexHeight = 0.55f * tall;
        // At a distance, fewer and wider blades are enough.
        var (blades, wide) = detail switch { 0 => (13, 1), 1 => (8, 1.8f), _ => (4, 3) };
        for (var i = 0; i < blades; i++)
            Blade(mesh, detail, tall, wide);
    }

    private static void Blade(MeshBuilder mesh, int detail, float tall, float wide)
    {
        ref var random = ref mesh.Random;
        var (sine, cosine) = MathF.SinCos(random.Next() * MathF.Tau);
        var away = MathF.Sqrt(random.Next()) * 0.3f;
        var height = random.Between(0.2f, 0.46f) * tall * (1 - away);
        var root = Vec(cosine * away, -0.02f, sine * away);
        var turn = random.Next() * MathF.Tau;
        var side = Vec(MathF.Cos(turn), 0, MathF.Sin(turn)) * random.Between(0.018f, 0.03f) * wide;
        var lean = Vec(cosine * 0.5f + random.Spread(0.5f), 0, sine * 0.5f + random.Spread(0.5f)) * height * 0.55f;
        var shade = 1 + random.Spread(0.1f);
        var (dark, bright) = (shadeColour * shade, lightColour * shade);
        var normal = Vector3.Normalize(Vec(lean.X * 0.4f, 1, lean.Z * 0.4f));
        var middle = root + lean * 0.35f + Vec(0, height * 0.6f, 0);
        var tip = root + lean + Vec(0, height, 0);
        if (detail > 0)
        {
            mesh.SoftTriangle(root - side, root + side, tip, dark, dark, bright, normal);
            return;
        }
        var half = bright * 0.95f;
        mesh.SoftTriangle(root - side, root + side, middle + side * 0.7f, dark, dark, half, normal);
        mesh.SoftTriangle(root - side, middle + side * 0.7f, middle - side * 0.7f, dark, half, half, normal);
        mesh.SoftTriangle(middle - side * 0.7f, middle + side * 0.7f, tip, half, half, bright, normal);
    }
}
