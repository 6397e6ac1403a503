using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>A low mass of leaves.</summary>
public static class Bush
{
    public static readonly Mesh WithBerries = new(mesh => Build(mesh, berries: true), 3) { TwoSided = true, Outline = 0.4f };

    public static readonly Mesh Plain = new(mesh => Build(mesh, berries: false), 5) { TwoSided = true, Outline = 0.4f };

    private static void Build(MeshBuilder mesh, bool berries)
    {
        ref var random = ref mesh.Random;
        mesh.Flex = 0.2f;
        for (var i = 0; i < 4; i++)
        {
            var angle = i * 1.7f + random.Next();
            var radius = random.Between(0.42f, 0.62f);
            var centre = Vec(MathF.Cos(angle) * 0.42f, radius * 0.75f, MathF.Sin(angle) * 0.42f);
            mesh.Leaves(
                centre, Vec(radius, radius * 0.85f, radius), 125, 0.215f, Palette.BushDark, Palette.BushLight, Vec(0, 0.2f, 0), 0.2f, 1);

            if (berries)
            {
                for (var k = 0; k < 13; k++)
                {
                    var direction = random.Direction();
                    direction.Y = MathF.Abs(direction.Y) * 0.9f;
                    var place = centre + Vector3.Normalize(direction) * radius * 1.02f;
                    var size = random.Between(0.035f, 0.055f);
                    var colour = random.Next() < 0.8f ? Palette.Red : Color.Hex("D8583A");
                    mesh.Ball(place, Vec(size, size, size), 0, 0, normal => colour * (1 + 0.25f * normal.Y));
                }
            }
        }
    }
}
