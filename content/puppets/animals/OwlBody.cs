using System.Numerics;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Builds the body of a round owl with ear tufts.</summary>
internal static class OwlBody
{
    internal static void Build(FigureBuilder mesh, Rig rig)
    {
        var hip = rig[Hips].Y;
        mesh.Weights = Weighting.Between(Hips, Chest, hip - 0.02f, hip + 0.09f);
        var (body, light, dark) = (Skin, Cloth, Leather);

        mesh.At(0, 0, 0);
        mesh.PatternRepeats = 8;
        mesh.Loft(
            12,
            Ring(hip - 0.075f, 0.035f, 0.035f, -0.02f, 0, light),
            Ring(hip - 0.04f, 0.080f, 0.075f, -0.012f, 0, light, Stitches.Scales),
            Ring(hip + 0.03f, 0.105f, 0.098f, 0, 0, light, Stitches.Scales),
            Ring(hip + 0.09f, 0.108f, 0.100f, 0.002f, 0, light, Stitches.Scales),
            Ring(hip + 0.15f, 0.095f, 0.088f, 0, 0, body),
            Ring(hip + 0.20f, 0.06f, 0.06f));
        mesh.At(0, 0, -0.022f).Loft(
            12,
            Ring(hip - 0.07f, 0.045f, 0.035f, -0.02f, 0, body),
            Ring(hip - 0.03f, 0.085f, 0.075f, -0.01f, 0, body),
            Ring(hip + 0.09f, 0.112f, 0.098f, 0, 0, body),
            Ring(hip + 0.18f, 0.07f, 0.07f));

        mesh.Bone(Head).At(rig[Head]).Paint(body).Loft(
            12,
            Ring(-0.045f, 0.070f, 0.065f),
            Ring(-0.01f, 0.105f, 0.088f),
            Ring(0.05f, 0.110f, 0.090f),
            Ring(0.10f, 0.085f, 0.075f),
            Ring(0.125f, 0.04f, 0.04f));
        foreach (var side in Symmetry.Sides)
        {
            mesh.At(rig[Head] + new Vector3(side * 0.045f, 0.038f, 0.062f), 0, side * 16);
            mesh.AlongZ = true;
            mesh.Squareness = 2;
            mesh.Loft(
                12,
                Ring(-0.01f, 0.055f, 0.058f, 0, 0, light * 0.8f),
                Ring(0.018f, 0.056f, 0.059f, 0, 0, light),
                Ring(0.030f, 0.045f, 0.047f, 0, 0, light),
                Ring(0.032f, 0.028f, 0.028f, 0, 0, dark),
                Ring(0.036f, 0.026f, 0.026f, 0, 0, dark));
            mesh.AlongZ = false;
            mesh.At(rig[Head] + new Vector3(side * 0.052f, 0.038f, 0.098f), 0, side * 16).Paint(((Paint)0xffb52a).Glowing())
                .Ball(0.0215f, 0.0215f, 0.010f, 10, 5);
            mesh.At(rig[Head] + new Vector3(side * 0.0545f, 0.038f, 0.1075f), 0, side * 16).Paint(((Paint)0x120d0a).Glowing())
                .Ball(0.0115f, 0.0115f, 0.006f, 8, 4);
            mesh.At(rig[Head] + new Vector3(side * 0.0545f + 0.005f, 0.045f, 0.113f)).Paint(((Paint)0xffffff).Glowing())
                .Ball(0.0032f, 0.0032f, 0.002f, 5, 3);

            mesh.At(rig[Head] + new Vector3(side * 0.072f, 0.10f, 0.02f), -12, 0, -side * 28).Paint(dark)
                .Loft(5, Ring(-0.03f, 0.028f, 0.020f), Ring(0.07f, 0.002f));
            mesh.At(rig[Head] + new Vector3(side * 0.04f, 0.088f, 0.088f), 0, side * 20, side * 26).Paint(dark)
                .Ball(0.042f, 0.010f, 0.014f, 7, 4);
        }
        mesh.Squareness = 2.2f;
        mesh.At(rig[Head] + new Vector3(0, 0.022f, 0.105f)).Paint(0xd9a23c)
            .Tube(6, [new(0, 0.010f, -0.01f), new(0, 0.0f, 0.012f), new(0, -0.028f, 0.008f)], [0.013f, 0.012f, 0.001f]);

        mesh.Bone(Tail);
        for (var i = -2; i <= 2; i++)
        {
            mesh.At(rig[Tail] + new Vector3(i * 0.018f, -0.02f, 0), 55, 0, i * 5).Paint(i % 2 == 0 ? dark : body)
                .Loft(4, Ring(-0.12f, 0.014f, 0.004f), Ring(0.03f, 0.018f, 0.008f));
        }
    }
}
