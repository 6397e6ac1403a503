using System.Numerics;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Body parts that several folklore monsters have.</summary>
internal static class MonsterParts
{
    /// <summary>Adds round eyes that shine out of dark hollows.</summary>
    public static void Eyes(FigureBuilder mesh, Rig rig, Paint glow, float apart, float height, float forward, float size)
    {
        mesh.Softness = 1;
        foreach (var side in Symmetry.Sides)
        {
            var eye = rig[Head] + new Vector3(side * apart, height, forward) * rig.HeadScale;
            mesh.Bone(Head).At(eye, 0, side * 14, 0, rig.HeadScale).Paint(0x14110f).Ball(size * 1.45f, size * 1.2f, size * 0.8f, 9, 5);
            mesh.At(eye + new Vector3(side * 0.002f, 0, size * 0.42f) * rig.HeadScale, 0, side * 14, 0, rig.HeadScale).Paint(glow.Glowing())
                .Ball(size, size * 0.86f, size * 0.6f, 9, 5);
            mesh.At(eye + new Vector3(side * 0.002f, 0, size * 0.92f) * rig.HeadScale, 0, side * 14, 0, rig.HeadScale)
                .Paint(((Paint)0x120d0a).Glowing())
                .Ball(size * 0.26f, size * 0.62f, size * 0.2f, 6, 4);
        }
        mesh.Softness = FigureBuilder.Fabric;
    }

    /// <summary>Adds hands with long fingers and claws.</summary>
    public static void Claws(FigureBuilder mesh, Rig rig, Paint skin, Paint claw, float size) =>
        Symmetry.BothSides((side, arm, _) =>
        {
            mesh.Bone(arm + 2).At(rig[arm + 2], scale: size);
            mesh.Paint(skin)
                .Loft(8, Ring(-0.085f, 0.024f, 0.044f), Ring(-0.04f, 0.028f, 0.050f), Ring(0, 0.024f, 0.034f),
                    Ring(0.04f, 0.026f, 0.030f));
            for (var finger = 0; finger < 4; finger++)
            {
                var across = -0.036f + finger * 0.024f;
                mesh.Tube(
                    5,
                    [new(0, -0.075f, across), new(side * 0.004f, -0.125f, across * 1.2f), new(-side * 0.022f, -0.165f, across * 1.25f),
                        new(-side * 0.052f, -0.195f, across * 1.2f)],
                    [0.015f, 0.014f, 0.011f, 0.001f],
                    [skin, skin, claw, claw]);
            }
            mesh.Tube(5, [new(0, -0.03f, 0.034f), new(-side * 0.012f, -0.07f, 0.068f), new(-side * 0.034f, -0.11f, 0.076f)],
                [0.016f, 0.014f, 0.001f], [skin, claw]);
        });

    /// <summary>Adds broad feet with claws.</summary>
    public static void Paws(FigureBuilder mesh, Rig rig, Paint skin, Paint claw, float size) =>
        Symmetry.BothSides((_, _, thigh) =>
        {
            mesh.Bone(thigh + 2).At(rig[thigh + 2].X, 0, 0, scale: size);
            mesh.AlongZ = true;
            mesh.Paint(skin).Loft(
                8,
                Ring(-0.07f, 0.034f, 0.034f, 0.036f),
                Ring(0, 0.046f, 0.046f, 0.047f),
                Ring(0.09f, 0.060f, 0.032f, 0.033f),
                Ring(0.15f, 0.050f, 0.020f, 0.022f));
            mesh.AlongZ = false;
            for (var toe = -1; toe <= 1; toe++)
                mesh.Paint(claw)
                    .Tube(5, [new(toe * 0.034f, 0.026f, 0.135f), new(toe * 0.037f, 0.022f, 0.17f), new(toe * 0.039f, 0.004f, 0.20f)],
                        [0.013f, 0.010f, 0.001f]);
        });

    /// <summary>Adds an arm or a leg. It looks shaggy where the second paint differs from the first.</summary>
    public static void Limb(FigureBuilder mesh, Rig rig, int first, float thick, Paint skin, Paint tufts)
    {
        var (top, joint, end) = (rig[first], rig[first + 1], rig[first + 2]);
        mesh.Weights = Weighting.Limb(rig, first, 0.05f);
        mesh.At(0, 0, 0).Paint(skin);
        mesh.Loft(
            9,
            Ring(end.Y - 0.01f, thick * 0.52f, thick * 0.56f, 0, end.X),
            Ring(end.Y + 0.05f, thick * 0.72f, thick * 0.76f, 0, end.X, tufts),
            Ring(joint.Y - 0.06f, thick * 0.86f, thick * 0.92f, 0, joint.X, skin),
            Ring(joint.Y + 0.02f, thick * 0.78f, thick * 0.84f, 0, joint.X, tufts),
            Ring((top.Y + joint.Y) / 2, thick * 1.04f, thick * 1.12f, 0, (top.X + joint.X) / 2, skin),
            Ring(top.Y, thick * 1.16f, thick * 1.28f, 0, top.X * 0.96f, skin),
            Ring(top.Y + thick * 0.9f, thick * 0.7f, thick * 0.8f, 0, top.X * 0.86f));
    }
}
