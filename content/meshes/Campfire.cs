using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>
/// A campfire: a ring of stones with logs to sit on and a kettle on a pole, and the flames and embers to show while it burns.
/// </summary>
public static class Campfire
{
    public static readonly Mesh Place = new(BuildPlace);

    /// <summary>The ring of stones with the wood in it.</summary>
    public static readonly Mesh Hearth = new(BuildHearth);

    /// <summary>The flames and the embers below them.</summary>
    public static readonly Mesh Flames = new(BuildFlames) { TwoSided = true };

    /// <summary>The logs to sit on: the middle of each, and the way from there to its end.</summary>
    public static readonly (Vector3 Place, Vector3 Half)[] Seats = [Seat(-1.9f, 0.3f, 1.75f), Seat(1.7f, 1, -0.95f), Seat(0.2f, 2, 0.1f)];

    /// <summary>How deep the wood reaches into the ground, in metres. Otherwise, the lower side would hang in the air on a slope.</summary>
    private const float Depth = 0.8f;

    private static (Vector3, Vector3) Seat(float x, float z, float angle) =>
        (Vec(x, 0.2f, z), Vec(MathF.Cos(angle), 0, MathF.Sin(angle)) * 0.85f);

    private static void BuildHearth(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        for (var i = 0; i < 11; i++)
        {
            var angle = i * MathF.Tau / 11;
            var size = random.Between(0.12f, 0.17f);
            mesh.Ball(
                Vec(MathF.Cos(angle) * 0.62f, 0.06f, MathF.Sin(angle) * 0.62f), Vec(size, size * 0.85f, size), 1, 0.1f,
                normal => Mix(Palette.StoneDark, Palette.Char, 0.3f) * (0.9f + 0.3f * normal.Y));
        }
        for (var i = 0; i < 7; i++)
        {
            var angle = i * 0.9f;
            mesh.Log(
                Vec(MathF.Cos(angle) * 0.48f, 0.05f, MathF.Sin(angle) * 0.48f),
                Vec(-MathF.Cos(angle) * 0.06f, 0.44f, -MathF.Sin(angle) * 0.06f), 0.065f, 0.055f, 6,
                Mix(Palette.LogDark, Palette.Char, 0.55f), Palette.Char);
        }
    }

    private static void BuildPlace(MeshBuilder mesh)
    {
        BuildHearth(mesh);
        foreach (var (place, half) in Seats)
            mesh.Log(place - half, place + half, 0.21f, 0.20f, 8, Palette.Log, Palette.LogCut);

        foreach (var side in Sides)
        {
            mesh.Log(Vec(side * 1, -Depth, 0), Vec(side * 0.85f, 1.35f, 0), 0.035f, 0.03f, 5, Palette.LogDark);
        }
        mesh.Log(Vec(-1.05f, 1.3f, 0), Vec(1.05f, 1.3f, 0), 0.028f, 0.028f, 5, Palette.LogDark, Palette.LogCut);
        mesh.Log(Vec(0, 1.3f, 0), Vec(0, 0.98f, 0), 0.008f, 0.008f, 3, Palette.Char);
        mesh.Loft(
            [
                new(Vec(0, 0.62f, 0), 0.12f, Palette.Char),
                new(Vec(0, 0.70f, 0), 0.20f, Palette.Char * 1.2f),
                new(Vec(0, 0.86f, 0), 0.19f, Palette.Char * 1.3f),
                new(Vec(0, 0.93f, 0), 0.21f, Palette.Char * 1.5f),
            ],
            9, 0, true, true);

        foreach (var (place, half) in Seats)
            foreach (var end in Sides)
            {
                var foot = place + half * 0.6f * end;
                mesh.Log(foot with { Y = -Depth }, foot, 0.11f, 0.11f, 6, Palette.LogDark);
            }
    }

    private static void BuildFlames(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        mesh.Glow = 126;
        mesh.Flex = 0.0f;
        for (var i = 0; i < 9; i++)
        {
            var angle = i * 2.4f;
            var away = i == 0 ? 0 : random.Between(0.08f, 0.26f);
            var height = random.Between(0.45f, 0.8f) * (1 - away) * (i == 0 ? 1.25f : 1);
            var width = random.Between(0.09f, 0.15f);
            var foot = Vec(MathF.Cos(angle) * away, 0.10f, MathF.Sin(angle) * away);
            var tip = foot + Vec(random.Spread(0.08f), height, random.Spread(0.08f));
            var colour = i < 3 ? Color.Hex("FFD873") : Color.Hex("FF8A30");
            for (var k = 0; k < 5; k++)
            {
                var from = k * MathF.Tau / 5;
                var to = (k + 1) * MathF.Tau / 5;
                var left = foot + Vec(MathF.Cos(from) * width, height * 0.25f, MathF.Sin(from) * width);
                var right = foot + Vec(MathF.Cos(to) * width, height * 0.25f, MathF.Sin(to) * width);
                mesh.Triangle(left, right, tip, colour, foot);
                mesh.Triangle(left, right, foot, Color.Hex("FFE9A0"), foot + Vec(0, height * 0.3f, 0));
            }
        }
        mesh.Glow = 120;
        mesh.Ball(Vec(0, 0.07f, 0), Vec(0.36f, 0.07f, 0.36f), 1, 0.1f, normal => Color.Hex("FF7A2A"));
    }
}
