using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Red caps with pale dots. They glow in the spirit world.</summary>
public static class Mushrooms
{
    public static readonly Mesh Group = new(Build, 3);

    private static void Build(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        for (var i = 0; i < 5; i++)
        {
            var angle = i * 1.9f + random.Next();
            var away = i == 0 ? 0 : random.Between(0.10f, 0.24f);
            var size = i == 0 ? 1 : random.Between(0.45f, 0.8f);
            var foot = Vec(MathF.Cos(angle) * away, 0, MathF.Sin(angle) * away);
            var stem = Vec(random.Spread(0.04f), 0.17f * size, random.Spread(0.04f));
            mesh.Glow = 0;
            mesh.Log(foot - Vec(0, 0.03f, 0), foot + stem, 0.028f * size, 0.02f * size, 6, Palette.Linen);
            mesh.Glow = (byte)170;

            mesh.Loft(
                [
                    new(foot + stem + Vec(0, -0.012f * size, 0), 0.095f * size, 0.095f * size, Palette.Red),
                    new(foot + stem + Vec(0, 0.035f * size, 0), 0.075f * size, 0.075f * size, Palette.Red * 1.08f),
                    new(foot + stem + Vec(0, 0.062f * size, 0), 0.03f * size, 0.03f * size, Palette.Red * 1.15f),
                ],
                8, 0, true, true);
            mesh.Glow = 0;

            for (var k = 0; k < 6; k++)
            {
                var turn = k * 1.05f;
                mesh.Ball(
                    foot + stem + Vec(MathF.Cos(turn) * 0.072f * size, 0.030f * size, MathF.Sin(turn) * 0.072f * size),
                    Vec(0.013f, 0.010f, 0.013f) * size, 0, 0, _ => Palette.Linen);
            }
        }
    }
}
