using System.Numerics;
using static System.MathF;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>The figure of Vizuv, the lord of the pond: as broad as tall, with a beard of water plants.</summary>
internal static class Vizuv
{
    private static readonly Paint Belly = 0xc9cf9a;
    private static readonly Paint Gold = 0xe0b04a;

    internal static void Whole(FigureBuilder mesh, Rig rig, float girth)
    {
        Trunk(mesh, rig);
        Arms(mesh, rig);
        Legs(mesh, rig);
        Skull(mesh, rig);
        WaterPlants(mesh, rig);
        Finery(mesh, rig);
    }

    internal static void Anchor(FigureBuilder mesh, Rig rig, float girth)
    {
        var grip = rig[ItemR] + new Vector3(0, -0.06f, 0);
        mesh.Bone(ItemR).At(grip).Paint(0x5b6a63).Tube(7, [new(0, 0, -0.45f), new(0, 0, 0.95f)], [0.030f, 0.034f]);
        mesh.Tube(6, [
            new(0, -0.36f, 0.66f),
            new(0, -0.24f, 0.86f),
            new(0, 0, 0.97f),
            new(0, 0.24f, 0.86f),
            new(0, 0.36f, 0.66f),
        ], [0.012f, 0.036f, 0.042f, 0.036f, 0.012f]);
        mesh.Paint(0x4a5751);
        foreach (var side in Symmetry.Sides)
        {
            mesh.At(grip + new Vector3(0, side * 0.35f, 0.70f), 0, 0, 0)
                .Loft(4, Ring(-0.06f, 0.004f, 0.02f), Ring(0, 0.012f, 0.07f), Ring(0.06f, 0.004f, 0.02f));
        }
        mesh.At(grip).Paint(0x4a5751).Tube(5, [new(-0.16f, 0, -0.32f), new(0.16f, 0, -0.32f)], [0.022f, 0.022f]);
        mesh.Paint(0x8a6a3a).Ball(0.034f, 0.034f, 0.10f, 6, 4);
    }

    internal static void Trunk(FigureBuilder mesh, Rig rig)
    {
        var hip = rig[ThighL].Y;
        var torso = rig[Neck].Y - hip;
        mesh.Weights = Weighting.Torso(rig, 0.35f);
        mesh.At(0, 0, 0);
        mesh.Squareness = 2.15f;
        mesh.Softness = 0.4f;
        mesh.PatternRepeats = 10;

        LoftRing[] rings =
        [
            Ring(hip - 0.17f, 0.17f, 0.16f, 0.02f),
            Ring(hip - 0.12f, 0.27f, 0.26f, 0.03f, 0, Skin * 0.9f),
            Ring(hip + 0.0f, 0.345f, 0.335f, 0.055f, 0, Skin),
            Ring(hip + torso * 0.13f, 0.37f, 0.365f, 0.068f, 0, Skin),
            Ring(hip + torso * 0.26f, 0.378f, 0.372f, 0.07f, 0, Skin),
            Ring(hip + torso * 0.40f, 0.370f, 0.355f, 0.062f, 0, Skin),
            Ring(hip + torso * 0.54f, 0.355f, 0.325f, 0.045f, 0, Skin),
            Ring(hip + torso * 0.72f, 0.335f, 0.27f, 0.01f, 0, Skin * 0.95f, Stitches.Scales),
            Ring(hip + torso * 0.90f, 0.29f, 0.21f, -0.02f, 0, Skin * 0.9f, Stitches.Scales),
            Ring(hip + torso * 1.04f, 0.19f, 0.15f, -0.01f, 0, Skin * 0.9f),
            Ring(hip + torso * 1.08f, 0.1f, 0.09f),
        ];
        mesh.Loft(16, rings);

        for (var i = 1; i < 8; i++)
            mesh.Panel(16, 0.3f, 0.012f - 0.002f * (i & 1), Belly * (i % 2 == 0 ? 1f : 0.9f), rings, i, i + 1);
    }

    internal static void Arms(FigureBuilder mesh, Rig rig)
    {
        foreach (int arm in new[] { ArmL, ArmR })
        {
            var side = arm == ArmL ? 1 : -1;
            mesh.Weights = Weighting.Limb(rig, arm, 0.09f);
            mesh.At(0, 0, 0).Paint(Skin);
            mesh.PatternRepeats = 5;
            var shoulder = rig[arm];
            var elbow = rig[arm + 1];
            var wrist = rig[arm + 2];
            mesh.Loft(
                10,
                Ring(wrist.Y - 0.02f, 0.05f, 0.055f, 0, wrist.X),
                Ring(wrist.Y + 0.05f, 0.065f, 0.07f, 0, wrist.X),
                Ring(wrist.Y + 0.15f, 0.10f, 0.105f, 0, wrist.X, Skin, Stitches.Scales),
                Ring(elbow.Y - 0.02f, 0.092f, 0.098f, 0, elbow.X),
                Ring(elbow.Y + 0.1f, 0.105f, 0.115f, 0, elbow.X, Skin, Stitches.Scales),
                Ring(shoulder.Y - 0.05f, 0.135f, 0.145f, 0, shoulder.X),
                Ring(shoulder.Y + 0.06f, 0.115f, 0.125f, 0, shoulder.X - side * 0.02f),
                Ring(shoulder.Y + 0.11f, 0.05f, 0.06f, 0, shoulder.X - side * 0.04f));

            mesh.Bone(arm + 1);
            for (var i = 0; i < 3; i++)
            {
                mesh.At(wrist.X + side * 0.0f, wrist.Y + 0.10f + i * 0.075f, -0.08f, -50, 0, 0).Paint(Accent)
                    .Loft(4, Ring(-0.02f, 0.010f, 0.05f), Ring(0.10f - 0.02f * i, 0.002f, 0.012f));
            }

            mesh.Bone(arm + 2).At(wrist.X, wrist.Y, 0).Paint(Skin * 0.92f);
            mesh.Ball(0.05f, 0.06f, 0.075f, 8, 5);
            for (var finger = 0; finger < 4; finger++)
            {
                var across = -0.075f + finger * 0.05f;
                mesh.Tube(6, [
                    new(0, -0.04f, across * 0.6f),
                    new(-side * 0.01f, -0.12f, across * 1.15f),
                    new(-side * 0.05f, -0.20f, across * 1.6f),
                ], [0.028f, 0.024f, 0.020f]);
                mesh.At(wrist.X - side * 0.062f, wrist.Y - 0.225f, across * 1.7f).Paint(0x2c2a22)
                    .Loft(5, Ring(-0.045f, 0.001f), Ring(0.01f, 0.014f));
                mesh.At(wrist.X, wrist.Y, 0).Paint(Skin * 0.92f);
            }
            mesh.Paint(Accent * 0.9f)
                .Tube(6, [new(0, -0.05f, 0), new(-side * 0.015f, -0.12f, 0), new(-side * 0.03f, -0.165f, 0)], [0.05f, 0.10f, 0.11f],
                default,
                0.08f);
            mesh.Paint(Skin * 0.92f)
                .Tube(6, [new(0, -0.02f, 0.05f), new(-side * 0.03f, -0.07f, 0.10f), new(-side * 0.06f, -0.12f, 0.11f)],
                    [0.025f, 0.023f, 0.018f]);
        }
    }

    internal static void Legs(FigureBuilder mesh, Rig rig)
    {
        foreach (int thigh in new[] { ThighL, ThighR })
        {
            mesh.Weights = Weighting.Limb(rig, thigh, 0.07f);
            mesh.At(0, 0, 0).Paint(Skin * 0.93f);
            var hip = rig[thigh];
            var knee = rig[thigh + 1];
            var ankle = rig[thigh + 2];
            mesh.Loft(
                10,
                Ring(ankle.Y - 0.02f, 0.06f, 0.07f, 0, ankle.X),
                Ring(ankle.Y + 0.08f, 0.085f, 0.09f, 0, ankle.X),
                Ring(knee.Y, 0.12f, 0.125f, 0.01f, knee.X, Skin * 0.93f, Stitches.Scales),
                Ring(knee.Y + 0.08f, 0.125f, 0.135f, 0.01f, knee.X),
                Ring(hip.Y - 0.02f, 0.15f, 0.17f, 0, hip.X),
                Ring(hip.Y + 0.06f, 0.1f, 0.1f, 0, hip.X * 0.8f));

            mesh.Bone(thigh + 2).At(ankle.X, 0, 0);
            mesh.AlongZ = true;
            mesh.Loft(
                10,
                Ring(-0.11f, 0.05f, 0.045f, 0.05f),
                Ring(-0.05f, 0.085f, 0.07f, 0.07f),
                Ring(0.06f, 0.10f, 0.055f, 0.055f),
                Ring(0.16f, 0.14f, 0.03f, 0.03f, 0, Accent * 0.9f),
                Ring(0.25f, 0.17f, 0.014f, 0.015f, 0, Accent * 0.9f));
            mesh.AlongZ = false;
            for (var toe = -1; toe <= 1; toe++)
            {
                mesh.Paint(Skin * 0.9f).Tube(6, [
                    new(toe * 0.04f, 0.05f, 0.05f),
                    new(toe * 0.095f, 0.035f, 0.17f),
                    new(toe * 0.14f, 0.02f, 0.29f),
                ], [0.035f, 0.030f, 0.016f]);
            }
        }
    }

    internal static void Skull(FigureBuilder mesh, Rig rig)
    {
        var size = rig.HeadScale;
        mesh.Bone(Head).At(rig[Head], scale: size).Paint(Skin);
        mesh.Squareness = 2.3f;
        mesh.PatternRepeats = 10;
        mesh.Loft(
            14,
            Ring(-0.03f, 0.09f, 0.08f, 0.02f, 0, Belly),
            Ring(0.0f, 0.145f, 0.125f, 0.03f, 0, Belly),
            Ring(0.045f, 0.168f, 0.145f, 0.032f, 0, Belly * 0.95f),
            Ring(0.062f, 0.165f, 0.142f, 0.03f, 0, 0x35201c),
            Ring(0.075f, 0.170f, 0.150f, 0.032f, 0, Skin),
            Ring(0.13f, 0.155f, 0.135f, 0.02f, 0, Skin),
            Ring(0.185f, 0.115f, 0.105f, 0.0f, 0, Skin * 0.95f),
            Ring(0.215f, 0.06f, 0.06f, -0.01f));

        for (var i = -3; i <= 3; i++)
        {
            if (i != 0)
            {
                mesh.At(rig[Head] + new Vector3(i * 0.040f, 0.058f, 0.185f - 0.0042f * i * i) * size, 0, 0, 0, size).Paint(0xf3ead0)
                    .Loft(5, Ring(-0.006f, 0.012f), Ring(0.030f + 0.01f * (Abs(i) == 2 ? 1 : 0), 0.001f));
            }
        }

        foreach (var side in Symmetry.Sides)
        {
            mesh.At(rig[Head] + new Vector3(side * 0.088f, 0.182f, 0.072f) * size, 0, side * 10, 0, size).Paint(Skin * 0.95f)
                .Ball(0.052f, 0.050f, 0.048f, 9, 6);
            mesh.At(rig[Head] + new Vector3(side * 0.092f, 0.186f, 0.092f) * size, 0, side * 14, 0, size)
                .Paint(((Paint)0xffdf6a).Glowing()).Ball(0.036f, 0.034f, 0.034f, 10, 6);
            mesh.At(rig[Head] + new Vector3(side * 0.095f, 0.186f, 0.1205f) * size, 0, side * 14, 0, size)
                .Paint(((Paint)0x14120c).Glowing()).Ball(0.020f, 0.0085f, 0.008f, 8, 4);
            mesh.At(rig[Head] + new Vector3(side * 0.09f, 0.212f, 0.088f) * size, 12, side * 10, side * 14, size).Paint(Skin * 0.7f)
                .Ball(0.050f, 0.016f, 0.048f, 9, 4);

            mesh.At(rig[Head] + new Vector3(side * 0.022f, 0.115f, 0.158f) * size, 0, 0, 0, size).Paint(0x2b3a2c)
                .Ball(0.009f, 0.006f, 0.005f, 6, 4);

            mesh.Weights = place => (Head, Jaw, Math.Clamp((rig[Head].Y + 0.05f - place.Y) * 3, 0, 1));
            mesh.At(rig[Head], scale: size).Paint(Hair);
            mesh.Tube(6, [
                new(side * 0.055f, 0.088f, 0.178f),
                new(side * 0.13f, 0.075f, 0.165f),
                new(side * 0.20f, 0.0f, 0.155f),
                new(side * 0.215f, -0.10f, 0.16f),
                new(side * 0.19f, -0.17f, 0.175f),
            ], [0.014f, 0.017f, 0.014f, 0.010f, 0.002f]);
            mesh.Bone(Head);

            mesh.At(rig[Head], scale: size).Paint(Accent).Tube(5, [
                new(side * 0.145f, 0.12f, -0.01f),
                new(side * 0.205f, 0.165f, -0.03f),
                new(side * 0.255f, 0.22f, -0.06f),
            ], [0.055f, 0.06f, 0.004f],
                default,
                0.12f);
        }
    }

    internal static void WaterPlants(FigureBuilder mesh, Rig rig)
    {
        var size = rig.HeadScale;

        mesh.Weights = place => (Head, Jaw, Math.Clamp((rig[Head].Y + 0.02f - place.Y) * 3, 0, 1));
        for (var i = -5; i <= 5; i++)
        {
            var x = i * 0.029f;
            var length = 0.20f - 0.009f * i * i * 0.6f + 0.03f * ((i & 1));
            mesh.At(rig[Head], scale: size).Tube(5, [
                new(x, 0.018f, 0.155f - 0.0028f * i * i),
                new(x * 1.12f, -0.07f, 0.190f - 0.003f * i * i),
                new(x * 1.05f, -0.07f - length * 0.55f, 0.205f - 0.002f * i * i),
                new(x * 0.8f, -0.07f - length, 0.19f),
            ], [0.019f, 0.025f, 0.020f, 0.003f], [Hair * ((i & 1) == 0 ? 1 : 0.82f), Hair * ((i & 1) == 0 ? 1.1f : 0.9f)]);
        }
    }

    internal static void Finery(FigureBuilder mesh, Rig rig)
    {
        var size = rig.HeadScale;
        var hip = rig[ThighL].Y;
        var torso = rig[Neck].Y - hip;

        mesh.Bone(Head).At(rig[Head] + new Vector3(0, 0.215f, -0.02f) * size, -8, 0, 0, size).Paint(Gold)
            .Loft(12, Ring(-0.015f, 0.082f), Ring(-0.015f, 0.092f), Ring(0.018f, 0.096f), Ring(0.018f, 0.084f));
        for (var i = 0; i < 9; i++)
        {
            var angle = i / 9f * Tau;
            var root = new Vector3(Cos(angle) * 0.09f, 0.0f, Sin(angle) * 0.09f);
            mesh.At(rig[Head] + new Vector3(0, 0.215f, -0.02f) * size, -8, 0, 0, size).Paint(i % 3 == 0 ? Gold : Hair * 1.1f).Tube(4, [
                root,
                root * 1.25f + new Vector3(0, i % 3 == 0 ? 0.06f : 0.10f, 0),
                root * 1.45f + new Vector3(0, i % 3 == 0 ? 0.10f : 0.17f, 0),
            ], [0.013f, 0.012f, 0.002f]);
            if (i % 3 == 1)
            {
                mesh.Paint(0x7a4a28)
                    .Tube(5, [root * 1.2f + new Vector3(0, 0.09f, 0), root * 1.35f + new Vector3(0, 0.18f, 0)], [0.015f, 0.014f]);
            }
        }

        for (var i = 0; i < 14; i++)
        {
            var angle = PI * 0.0f + i / 13f * PI + PI;
            var level = hip + torso * 0.93f + 0.03f * (i % 3);
            mesh.Bone(Chest).At(Cos(angle) * 0.30f, level, Sin(angle) * 0.20f, 0, i * 50, 0).Paint(Hair * (i % 2 == 0 ? 0.95f : 1.15f))
                .Ball(0.095f, 0.055f, 0.085f, 7, 4);
            mesh.Tube(4, [new(0, -0.02f, 0), new(0.02f, -0.14f, -0.03f), new(0.0f, -0.26f - 0.05f * (i % 3), -0.02f)],
                [0.028f, 0.026f, 0.003f],
                default,
                0.35f);
        }

        mesh.Bone(Chest).At(0.27f, hip + torso * 0.97f, 0.09f, 25, 20, -10).Paint(0x7fa552)
            .Loft(9, Ring(-0.006f, 0.095f), Ring(0.006f, 0.105f), Ring(0.012f, 0.09f));
        mesh.At(0.28f, hip + torso * 1.03f, 0.10f).Paint(0xf3c3d2).Loft(6, Ring(-0.01f, 0.02f), Ring(0.025f, 0.045f), Ring(0.03f, 0.02f));
        mesh.Paint(0xf6d66a).Ball(0.018f, 0.04f, 0.018f, 5, 4);
        mesh.PatternRepeats = 6;
    }
}
