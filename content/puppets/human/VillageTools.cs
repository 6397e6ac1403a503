using System.Numerics;
using static System.MathF;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Tools and weapons that are part of a villager's figure.</summary>
internal static class VillageTools
{
    internal static void SmallAxe(FigureBuilder mesh, Rig rig, float girth) =>
        Axe(mesh, rig, 1);

    internal static void BigAxe(FigureBuilder mesh, Rig rig, float girth) =>
        Axe(mesh, rig, 1.25f);

    internal static void Ladle(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(ItemR).At(rig[ItemR]).Paint(0xb98a4a)
            .Tube(5, [new(0, 0, -0.10f), new(0, 0, 0.26f), new(0, -0.015f, 0.30f)], [0.010f, 0.009f, 0.009f]);
        mesh.At(rig[ItemR] + new Vector3(0, -0.022f, 0.33f)).Ball(0.045f, 0.03f, 0.045f, 8, 4);
    }

    internal static void Bow(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(ItemL).At(rig[ItemL]).Paint(0x8a5a2e);
        var points = new Vector3[9];
        var radii = new float[9];
        for (var i = 0; i < 9; i++)
        {
            var share = i / 4f - 1;
            points[i] = new(
                0,
                    -0.02f + 0.13f * share * share * 1.1f - 0.05f * share * share * share * share,
                share * 0.52f);
            radii[i] = 0.015f - 0.008f * Abs(share);
        }
        mesh.Tube(6, points, radii);
        mesh.Paint(0xf0e6d0).Tube(3, [points[0], points[8]], [0.003f, 0.003f]);
    }

    internal static void Shield(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(ForearmL).At(rig[HandL] + new Vector3(-0.055f, 0.07f, 0), 0, 0, 90).Paint(0x9b3527);
        mesh.Squareness = 2;
        mesh.Loft(
            16,
            Ring(-0.016f, 0.27f, -1, 0, 0, 0x6d4427),
            Ring(-0.01f, 0.285f, -1, 0, 0, 0xb9b2a3),
            Ring(0.006f, 0.285f, -1, 0, 0, 0xb9b2a3),
            Ring(0.008f, 0.255f, -1, 0, 0, Accent),
            Ring(0.014f, 0.16f, -1, 0, 0, 0xefe3c4),
            Ring(0.018f, 0.09f, -1, 0, 0, 0xb9b2a3),
            Ring(0.05f, 0.05f, -1, 0, 0, 0xb9b2a3),
            Ring(0.058f, 0.02f));
        mesh.Squareness = 2.4f;
    }

    internal static void Axe(FigureBuilder mesh, Rig rig, float size)
    {
        mesh.Bone(ItemR).At(rig[ItemR], scale: size).Paint(0x9a6a3a)
            .Tube(6, [new(0, 0.0f, -0.26f), new(0, 0.006f, 0), new(0, 0.0f, 0.30f), new(0, 0, 0.44f)], [0.014f, 0.0135f, 0.014f, 0.015f]);
        mesh.Squareness = 4;

        mesh.At(rig[ItemR] + new Vector3(0, 0, 0.385f) * size, 0, 0, 0, size);
        mesh.Paint(0x6f757c);
        mesh.Loft(
            8,
            Ring(0.045f, 0.020f, 0.034f),
            Ring(0.0f, 0.022f, 0.036f),
            Ring(-0.05f, 0.014f, 0.036f, 0.0f, 0, 0x858c94),
            Ring(-0.10f, 0.008f, 0.055f, -0.012f, 0, 0xd5dade),
            Ring(-0.135f, 0.0025f, 0.080f, -0.022f, 0, 0xe6eaec));
        mesh.Squareness = 2.4f;
        mesh.Paint(0xb5382c).Loft(6, Ring(0, 0));
    }
}
