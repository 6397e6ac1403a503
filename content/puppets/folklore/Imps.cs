using System.Numerics;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Pieces of the imps, which are small, horned and cheeky.</summary>
internal static class Imps
{
    private static readonly Paint Bone = 0xe8dec2;

    internal static void ImpsHead(FigureBuilder mesh, Rig rig, float girth)
    {
        var size = rig.HeadScale;
        mesh.Bone(Head).At(rig[Head], scale: size).Paint(Skin);
        mesh.Softness = 0.3f;
        mesh.Loft(
            11,
            Ring(-0.005f, 0.05f, 0.05f, 0.03f),
            Ring(0.03f, 0.082f, 0.09f, 0.02f),
            Ring(0.08f, 0.108f, 0.108f, 0.008f),
            Ring(0.14f, 0.120f, 0.112f, 0),
            Ring(0.19f, 0.105f, 0.104f, -0.005f),
            Ring(0.235f, 0.06f, 0.065f, -0.01f));
        mesh.Bone(Neck).At(rig[Neck]).Loft(7, Ring(-0.05f, 0.055f), Ring(0.08f, 0.045f));
        mesh.Bone(Head);

        mesh.At(rig[Head] + new Vector3(0, 0.085f, 0.105f) * size, 0, 0, 0, size);
        mesh.AlongZ = true;
        mesh.Squareness = 2.4f;
        mesh.Loft(
            9,
            Ring(-0.02f, 0.052f, 0.042f),
            Ring(0.035f, 0.038f, 0.032f),
            Ring(0.050f, 0.046f, 0.039f, 0, 0, Skin * 1.25f),
            Ring(0.062f, 0.042f, 0.035f, 0, 0, Skin * 1.25f));
        mesh.AlongZ = false;
        foreach (var side in Symmetry.Sides)
        {
            mesh.At(rig[Head] + new Vector3(side * 0.016f, 0.086f, 0.166f) * size, 0, 0, 0, size).Paint(0x3a1512)
                .Ball(0.008f, 0.012f, 0.005f, 6, 4);

            mesh.At(rig[Head] + new Vector3(side * 0.048f, 0.150f, 0.092f) * size, 0, side * 14, -side * 10, size).Paint(0x14110f)
                .Ball(0.030f, 0.024f, 0.018f, 9, 5);
            mesh.At(rig[Head] + new Vector3(side * 0.048f, 0.150f, 0.1025f) * size, 0, side * 10, 0, size)
                .Paint(((Paint)0xffd23c).Glowing()).Ball(0.021f, 0.0175f, 0.0125f, 9, 5);
            mesh.At(rig[Head] + new Vector3(side * 0.046f, 0.149f, 0.1135f) * size, 0, 0, 0, size).Paint(((Paint)0x1a0f08).Glowing())
                .Ball(0.0055f, 0.013f, 0.004f, 6, 4);

            mesh.At(rig[Head], scale: size).Paint(Hair * 0.8f).Tube(5, [
                new(side * 0.014f, 0.168f, 0.112f),
                new(side * 0.05f, 0.186f, 0.108f),
                new(side * 0.095f, 0.212f, 0.075f),
            ], [0.010f, 0.014f, 0.004f]);

            mesh.Tube(7, [
                new(side * 0.055f, 0.20f, 0.035f),
                new(side * 0.078f, 0.255f, 0.045f),
                new(side * 0.085f, 0.31f, 0.03f),
                new(side * 0.072f, 0.355f, 0.005f),
            ], [0.026f, 0.021f, 0.014f, 0.002f], [0x4a3a30, 0x6d5846, 0xa89272, Bone]);

            mesh.Bone(Ears).Paint(Skin * 0.95f).Tube(6, [
                new(side * 0.095f, 0.13f, -0.005f),
                new(side * 0.165f, 0.155f, -0.02f),
                new(side * 0.235f, 0.20f, -0.035f),
                new(side * 0.29f, 0.25f, -0.045f),
            ], [0.030f, 0.048f, 0.034f, 0.003f],
                default,
                0.35f);
            mesh.Paint(0xd98a78).Tube(5, [
                new(side * 0.12f, 0.140f, 0.004f),
                new(side * 0.175f, 0.160f, -0.002f),
                new(side * 0.23f, 0.195f, -0.015f),
            ], [0.015f, 0.027f, 0.012f],
                default,
                0.35f);
            mesh.Bone(Head);
        }

        mesh.At(rig[Head], scale: size).Paint(0x2a0f0c).Tube(6, [
            new(-0.075f, 0.055f, 0.075f),
            new(-0.035f, 0.034f, 0.108f),
            new(0, 0.028f, 0.115f),
            new(0.035f, 0.034f, 0.108f),
            new(0.075f, 0.055f, 0.075f),
        ], [0.004f, 0.010f, 0.012f, 0.010f, 0.004f]);
        foreach (float x in new[] { -0.045f, 0.045f })
        {
            mesh.At(rig[Head] + new Vector3(x, 0.045f, 0.108f) * size, 0, 0, 0, size).Paint(0xfaf2da)
                .Loft(5, Ring(-0.012f, 0.007f), Ring(0.016f, 0.001f));
        }

        mesh.At(rig[Head], scale: size).Paint(Hair)
            .Tube(5, [new(0, 0.225f, 0.03f), new(0.0f, 0.275f, 0.0f), new(0.02f, 0.28f, -0.05f)], [0.03f, 0.022f, 0.003f]);
        mesh.Tube(5, [new(0, 0.0f, 0.06f), new(0, -0.04f, 0.085f), new(0.01f, -0.085f, 0.095f)], [0.022f, 0.016f, 0.002f]);
    }

    internal static void ImpsBody(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Weights = Weighting.Torso(rig, 0.6f);
        mesh.At(0, 0, 0).Paint(Skin);
        var hip = rig[ThighL].Y;
        var torso = rig[Neck].Y - hip;
        mesh.Loft(
            11,
            Ring(hip - 0.07f, 0.09f * girth, 0.08f * girth, 0, 0, Hair),
            Ring(hip - 0.02f, 0.125f * girth, 0.11f * girth, 0, 0, Hair),
            Ring(hip + torso * 0.25f, 0.130f * girth, 0.125f * girth, 0.014f, 0, Skin * 1.1f),
            Ring(hip + torso * 0.5f, 0.128f * girth, 0.112f * girth, 0.008f),
            Ring(hip + torso * 0.78f, 0.13f * girth, 0.092f * girth),
            Ring(hip + torso * 0.97f, 0.055f, 0.052f));

        foreach (int thigh in new[] { ThighL, ThighR })
        {
            mesh.Weights = Weighting.Limb(rig, thigh, 0.04f);
            mesh.At(0, 0, 0).Paint(Hair);
            var hipJoint = rig[thigh];
            var size = rig[thigh + 1];
            var ankle = rig[thigh + 2];
            mesh.Softness = 0;
            mesh.Loft(
                8,
                Ring(ankle.Y + 0.0f, 0.026f, 0.028f, 0, ankle.X),
                Ring(ankle.Y + 0.03f, 0.048f, 0.052f, 0, ankle.X, Hair * 0.85f),
                Ring(ankle.Y + 0.08f, 0.034f, 0.037f, 0, ankle.X, Hair * 1.1f),
                Ring(size.Y, 0.052f, 0.06f, 0, size.X, Hair * 0.9f),
                Ring(size.Y + 0.03f, 0.05f, 0.058f, 0, size.X),
                Ring(hipJoint.Y - 0.03f, 0.072f, 0.08f, 0, hipJoint.X),
                Ring(hipJoint.Y + 0.04f, 0.05f, 0.06f, 0, hipJoint.X * 0.8f));
            mesh.Softness = FigureBuilder.Fabric;

            mesh.Bone(thigh + 2).At(ankle.X, 0, 0);
            mesh.AlongZ = true;
            mesh.Loft(
                8,
                Ring(-0.035f, 0.03f, 0.032f, 0.034f, 0, 0x2e2622),
                Ring(0.03f, 0.034f, 0.030f, 0.031f, 0, 0x2e2622),
                Ring(0.085f, 0.026f, 0.016f, 0.017f, 0, 0x2e2622));
            mesh.AlongZ = false;
            mesh.At(ankle.X, ankle.Y, 0).Paint(Hair * 0.9f).Ball(0.04f, 0.035f, 0.045f, 7, 4);
        }
    }

    internal static void ImpsTail(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Weights = grip => (Tail, TailEnd, Math.Clamp((-0.12f - grip.Z) * 3.2f, 0, 1));
        mesh.At(rig[Tail] + new Vector3(0, 0.03f, 0.03f)).Paint(Skin * 0.9f).Tube(6, [
            new(0, 0, 0),
            new(0.03f, -0.06f, -0.11f),
            new(0.08f, -0.05f, -0.22f),
            new(0.12f, 0.06f, -0.29f),
            new(0.11f, 0.17f, -0.27f),
        ], [0.022f, 0.017f, 0.014f, 0.012f, 0.010f]);
        mesh.At(rig[Tail] + new Vector3(0.115f, 0.22f, -0.24f), -10, 0, 15).Paint(Hair)
            .Loft(6, Ring(-0.045f, 0.012f), Ring(-0.01f, 0.036f, 0.026f), Ring(0.07f, 0.002f));
    }

    internal static void Fork(FigureBuilder mesh, Rig rig, float girth)
    {
        var grip = rig[ItemR];
        mesh.Bone(ItemR).At(grip).Paint(0x6b4a30).Tube(5, [new(0, 0, -0.45f), new(0, 0, 0.5f)], [0.012f, 0.012f]);
        mesh.Paint(0x54595f);
        mesh.Tube(5, [
            new(0, -0.085f, 0.70f),
            new(0, -0.07f, 0.56f),
            new(0, 0, 0.50f),
            new(0, 0.07f, 0.56f),
            new(0, 0.085f, 0.70f),
        ], [0.002f, 0.012f, 0.014f, 0.012f, 0.002f]);
        mesh.Tube(5, [new(0, 0, 0.48f), new(0, 0, 0.72f)], [0.013f, 0.002f]);
    }

}
