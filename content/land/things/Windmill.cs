using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Land;

/// <summary>An abandoned post mill, whose sails still turn in the wind. It is visible from afar and faces -z.</summary>
public static class Windmill
{
    private const float Floor = 2.1f, Eaves = 6.6f, HalfWidth = 1.7f, HalfDepth = 2;

    private static readonly Vector3 hub = Vec(0, 5.7f, -HalfDepth - 0.55f);

    private static readonly Mesh body = new(BuildBody, 107) { TwoSided = true };

    private static readonly Mesh sails = new(BuildSails, 108) { TwoSided = true };

    [Template("Land/Windmill")]
    public static SceneObject Build(TemplateBuilder t) => t.Firm()
        .Piece(body)
        .With<CapsuleCollider>(post => (post.Radius, post.Height, post.Offset) = (1.1f, 4, Vector3.UnitY))
        .Child("Sails", wheel => wheel.At(hub).Piece(sails).With<InWind>());

    private static void BuildBody(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        mesh.ColourSpread = 0.06f;
        mesh.Log(Vec(0, -0.3f, 0), Vec(0, Floor + 0.3f, 0), 0.36f, 0.32f, 9, Palette.LogDark);
        foreach (var x in Sides)
            foreach (var z in Sides)
            {
                mesh.Log(Vec(x * 2, -0.2f, z * 2), Vec(x * 0.25f, 1.75f, z * 0.25f), 0.15f, 0.13f, 7, Palette.LogDark);
                mesh.Ball(Vec(x * 2.05f, 0, z * 2.05f), Vec(0.45f, 0.22f, 0.45f), 1, 0.12f, _ => Palette.Stone);
            }
        // Upright boards, some of which have fallen off.
        mesh.Box(Vec(0, (Floor + Eaves) / 2, 0), Vec(HalfWidth - 0.06f, (Eaves - Floor) / 2, HalfDepth - 0.06f), Palette.Char * 1.3f);
        for (var i = 0; i < 12; i++)
            foreach (var side in Sides)
            {
                var (share, fallen) = ((i + 0.5f) / 6 - 1, random.Next() < 0.09f);
                var length = fallen ? 0.9f : (Eaves - Floor) / 2 + random.Spread(0.06f);
                var level = fallen ? Eaves - 0.9f : (Floor + Eaves) / 2;
                mesh.Box(Vec(share * HalfWidth, level, side * HalfDepth), Vec(HalfWidth / 12.6f, length, 0.035f),
                    Mix(Palette.PlankGrey, Palette.Plank, random.Next()));
                mesh.Box(Vec(side * HalfWidth, level, share * HalfDepth), Vec(0.035f, length, HalfDepth / 12.6f),
                    Mix(Palette.PlankGrey, Palette.Plank, random.Next()));
            }
        foreach (var side in Sides)
        {
            mesh.Triangle(Vec(-HalfWidth, Eaves, side * HalfDepth), Vec(HalfWidth, Eaves, side * HalfDepth),
                Vec(0, Eaves + 1.7f, side * HalfDepth), Palette.PlankGrey * 0.9f, Vec(0, Eaves, 0));
            for (var row = 0; row < 6; row++)
                for (var i = 0; i < 9; i++)
                {
                    var (low, high) = (row / 6f, (row + 1.35f) / 6f);
                    Vector3 At(float share, float z) =>
                        Vec(side * (HalfWidth + 0.35f) * (1 - share), Eaves - 0.25f + share * 2.05f + row * 0.012f, z);
                    var (from, to) = (-HalfDepth - 0.3f + i * 0.51f, -HalfDepth - 0.3f + (i + 0.96f) * 0.51f);
                    if (random.Next() > 0.05f)
                        mesh.Quad(At(low, from), At(low, to), At(high, to), At(high, from),
                            Mix(Palette.ThatchDark, Palette.PlankGrey, random.Next()), Vec(0, Eaves, 0));
                }
        }
        // The tail with which the mill was turned into the wind, and a ladder to the dark door.
        mesh.Log(Vec(0, Floor + 0.3f, HalfDepth), Vec(0.5f, 0.1f, HalfDepth + 4.6f), 0.11f, 0.08f, 6, Palette.Log, Palette.LogCut);
        mesh.Box(Vec(-0.6f, Floor + 1, HalfDepth + 0.02f), Vec(0.45f, 0.95f, 0.04f), Palette.Char);
        foreach (var side in Sides)
            mesh.Log(Vec(-0.6f + side * 0.32f, Floor + 0.1f, HalfDepth + 0.1f), Vec(-0.6f + side * 0.34f, -0.1f, HalfDepth + 1.4f),
                0.05f, 0.05f, 5, Palette.LogDark);
        for (var i = 0; i < 7; i++)
            mesh.Box(Vec(-0.6f, 0.15f + i * 0.3f, HalfDepth + 1.25f - i * 0.17f), Vec(0.34f, 0.025f, 0.06f), Palette.Log);
        mesh.Log(Vec(0, hub.Y, -HalfDepth + 0.2f), hub + Vec(0, 0, -0.25f), 0.17f, 0.2f, 8, Palette.LogDark, Palette.LogCut);
        mesh.Box(Vec(0, 3.6f, -HalfDepth - 0.04f), Vec(0.35f, 0.4f, 0.03f), Palette.Char);
        foreach (var side in Sides)
            mesh.Box(Vec(side * 0.6f, 3.6f, -HalfDepth - 0.06f), Vec(0.2f, 0.42f, 0.025f), Palette.Red * 0.8f);
    }

    private static void BuildSails(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        for (var arm = 0; arm < 4; arm++)
        {
            mesh.Placement = Matrix4x4.CreateRotationZ(arm * MathF.PI / 2);
            mesh.Log(Vec(0, 0, 0), Vec(0, 4.7f, 0), 0.1f, 0.055f, 6, Palette.Log, Palette.LogCut);
            mesh.Log(Vec(0.85f, 0.9f, 0.06f), Vec(0.85f, 4.6f, 0.06f), 0.03f, 0.025f, 5, Palette.Log);
            for (var i = 0; i < 9; i++)
                mesh.Log(Vec(-0.08f, 0.9f + i * 0.46f, 0.02f), Vec(0.88f, 0.9f + i * 0.46f, 0.06f), 0.022f, 0.02f, 4, Palette.LogDark);
            // The remains of the cloth on the sails.
            for (var i = 0; i < 8; i++)
                if (random.Next() < 0.62f)
                    mesh.Quad(
                        Vec(0.03f, 0.92f + i * 0.46f, 0.03f), Vec(0.84f - random.Next() * 0.25f, 0.92f + i * 0.46f, 0.08f),
                        Vec(0.84f, 1.37f + i * 0.46f, 0.08f),
                        Vec(0.03f, 1.37f + i * 0.46f, 0.03f), Palette.Linen * random.Between(0.78f, 0.95f), Vec(0.4f, 2, 1));
        }
        mesh.Placement = Matrix4x4.Identity;
    }
}

/// <summary>Turns the sails of the mill: slowly, and faster in gusts.</summary>
public sealed class InWind : Component
{
    protected override void OnUpdate()
    {
        var time = Engine.Clock.WaveTime;
        Transform.LocalRotation = Maths.Euler(0, 0, time * 9 + 14 * MathF.Sin(time * 0.31f) + 5 * MathF.Sin(time * 0.83f));
    }
}
