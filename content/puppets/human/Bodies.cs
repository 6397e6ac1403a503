using System.Numerics;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Heads, faces, hands and bare skin of people.</summary>
internal static class Bodies
{
    /// <summary>A man's whole head, without hair and beard.</summary>
    internal static void Face(FigureBuilder mesh, Rig rig, float girth)
    {
        MansHead(mesh, rig, girth);
        MansEyes(mesh, rig, girth);
        MansBrows(mesh, rig, girth);
        MansMouth(mesh, rig, girth);
    }

    internal static void MansHead(FigureBuilder mesh, Rig rig, float girth) =>
        HeadPart(mesh, rig, 1);

    internal static void WomansHead(FigureBuilder mesh, Rig rig, float girth) =>
        HeadPart(mesh, rig, 0.88f);

    internal static void MansEyes(FigureBuilder mesh, Rig rig, float girth) =>
        Eyes(mesh, rig, 0);

    internal static void WomansEyes(FigureBuilder mesh, Rig rig, float girth) =>
        Eyes(mesh, rig, 1);

    internal static void MansBrows(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Head).At(rig[Head], scale: rig.HeadScale).Paint(Hair * 0.8f);
        foreach (var side in Symmetry.Sides)
        {
            mesh.Tube(6, [
                new(side * 0.018f, 0.1865f, 0.107f),
                new(side * 0.044f, 0.1935f, 0.103f),
                new(side * 0.076f, 0.179f, 0.083f),
            ], [0.0075f, 0.0095f, 0.004f]);
        }
    }

    internal static void WomansBrows(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Head).At(rig[Head], scale: rig.HeadScale).Paint(Hair * 0.75f);
        foreach (var side in Symmetry.Sides)
        {
            mesh.Tube(5, [
                new(side * 0.022f, 0.1935f, 0.106f),
                new(side * 0.046f, 0.2005f, 0.102f),
                new(side * 0.074f, 0.186f, 0.085f),
            ], [0.004f, 0.0058f, 0.0025f]);
        }
    }

    internal static void MansMouth(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Head).At(rig[Head], scale: rig.HeadScale);
        mesh.Softness = 0.8f;
        mesh.Paint(Skin * new Vector3(0.80f, 0.52f, 0.48f)).Tube(6, [
            new(-0.031f, 0.066f, 0.094f),
            new(-0.015f, 0.0565f, 0.1080f),
            new(0, 0.0550f, 0.1112f),
            new(0.015f, 0.0565f, 0.1080f),
            new(0.031f, 0.066f, 0.094f),
        ], [0.002f, 0.0050f, 0.0062f, 0.0050f, 0.002f]);
        mesh.Softness = FigureBuilder.Fabric;
    }

    internal static void WomansMouth(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Head).At(rig[Head], scale: rig.HeadScale);
        mesh.Softness = 0.8f;
        mesh.Paint(0xb8423c).Tube(6, [
            new(-0.026f, 0.062f, 0.092f),
            new(-0.012f, 0.0535f, 0.1040f),
            new(0, 0.0520f, 0.1072f),
            new(0.012f, 0.0535f, 0.1040f),
            new(0.026f, 0.062f, 0.092f),
        ], [0.002f, 0.0062f, 0.0078f, 0.0062f, 0.002f]);
        mesh.Softness = FigureBuilder.Fabric;
    }

    internal static void Hands(FigureBuilder mesh, Rig rig, float girth) => Hands(mesh, rig, girth, Skin);

    internal static void Hands(FigureBuilder mesh, Rig rig, float girth, Paint skin)
    {
        Symmetry.BothSides((side, arm, thigh) =>
        {
            var hand = rig[arm + 2];
            mesh.Bone(arm + 2).Paint(skin);
            mesh.Softness = 0.4f;
            mesh.At(hand);
            var width = 1 + (girth - 1) * 0.6f;
            mesh.Squareness = 3;

            mesh.Loft(
                8,
                Ring(-0.075f, 0.020f * width, 0.036f * width, 0.002f, -side * 0.002f),
                Ring(-0.045f, 0.023f * width, 0.043f * width, 0.002f),
                Ring(-0.01f, 0.021f * width, 0.031f * width),
                Ring(0.03f, 0.023f * width, 0.026f * width));
            mesh.Squareness = 2.4f;

            for (var finger = 0; finger < 4; finger++)
            {
                var across = (-0.030f + finger * 0.0205f) * width;
                var length =
                    finger == 0 ? 0.85f
                    : finger == 2 ? 1.05f
                    : 1;
                mesh.Tube(5, [
                    new(0, -0.066f, across),
                    new(-side * 0.004f, -0.092f * length, across * 1.03f),
                    new(-side * 0.020f, -0.112f * length, across),
                    new(-side * 0.036f, -0.108f * length, across * 0.97f),
                ], [0.0115f * width, 0.0118f * width, 0.0108f * width, 0.008f * width]);
            }

            mesh.Tube(5, [
                new(0, -0.022f, 0.026f * width),
                new(-side * 0.010f, -0.045f, 0.052f * width),
                new(-side * 0.024f, -0.070f, 0.056f * width),
            ], [0.014f * width, 0.0135f * width, 0.0095f * width]);
        });
}

internal static void Torso(FigureBuilder mesh, Rig rig, float girth)
{
    mesh.Weights = Weighting.Torso(rig);
    mesh.At(0, 0, 0).Paint(Skin);
    mesh.Squareness = 2.5f;
    var hip = rig[ThighL].Y;
    var torso = rig[Neck].Y - hip;
    mesh.Loft(
        12,
        Ring(hip - 0.06f, 0.10f * girth, 0.09f * girth),
        Ring(hip, 0.155f * girth, 0.11f * girth),
        Ring(hip + torso * 0.3f, 0.138f * girth, 0.10f * girth, 0.005f),
        Ring(hip + torso * 0.55f, 0.165f * girth, 0.115f * girth, 0.006f),
        Ring(hip + torso * 0.75f, 0.19f * girth, 0.118f * girth, 0.004f),
        Ring(hip + torso * 0.88f, 0.17f * girth, 0.09f * girth),
        Ring(hip + torso * 0.97f, 0.07f, 0.065f));
}

internal static void Arms(FigureBuilder mesh, Rig rig, float girth) =>
    Symmetry.BothSides((side, arm, thigh) =>
    {
        mesh.Weights = Weighting.Limb(rig, arm);
        mesh.At(0, 0, 0).Paint(Skin);
        var shoulder = rig[arm];
        var x = shoulder.X;
        mesh.Loft(
            9,
            Ring(rig[arm + 2].Y - 0.01f, 0.025f, 0.029f, 0, rig[arm + 2].X),
            Ring(rig[arm + 2].Y + 0.08f, 0.034f * girth, 0.037f * girth, 0, rig[arm + 2].X),
            Ring(rig[arm + 1].Y - 0.05f, 0.042f * girth, 0.045f * girth, 0, rig[arm + 1].X),
            Ring(rig[arm + 1].Y + 0.02f, 0.038f * girth, 0.041f * girth, 0, rig[arm + 1].X),
            Ring(shoulder.Y - 0.10f, 0.048f * girth, 0.052f * girth, 0, x),
            Ring(shoulder.Y, 0.054f * girth, 0.06f * girth, 0, x),
            Ring(shoulder.Y + 0.045f, 0.035f * girth, 0.042f * girth, 0, x - side * 0.01f));
        });

    internal static void Legs(FigureBuilder mesh, Rig rig, float girth) =>
        Symmetry.BothSides((side, arm, thigh) =>
        {
            mesh.Weights = Weighting.Limb(rig, thigh, 0.06f);
            mesh.At(0, 0, 0).Paint(Skin);
            Legwear.LegPart(mesh, rig, thigh, girth * 0.86f, rig.AnkleHeight - 0.02f);
        });

    private static void HeadPart(FigureBuilder mesh, Rig rig, float jaw)
    {
        var size = rig.HeadScale;
        mesh.Bone(Head);
        mesh.Softness = 0.8f;
        mesh.Squareness = 2.3f;
        mesh.At(rig[Head], scale: size).Paint(Skin);

        mesh.Loft(
            16,
            Ring(-0.012f, 0.035f * jaw, 0.035f, 0.014f),
            Ring(0.0f, 0.058f * jaw, 0.062f, 0.028f),
            Ring(0.028f, 0.078f * jaw, 0.084f * (0.5f + 0.5f * jaw), 0.021f),
            Ring(0.065f, 0.091f * (0.35f + 0.65f * jaw), 0.097f, 0.012f),
            Ring(0.11f, 0.102f * (0.6f + 0.4f * jaw), 0.107f, 0.004f),
            Ring(0.155f, 0.104f, 0.109f, 0),
            Ring(0.205f, 0.102f, 0.110f, -0.004f),
            Ring(0.245f, 0.084f, 0.092f, -0.008f),
            Ring(0.268f, 0.045f, 0.05f, -0.01f));

        mesh.Bone(Neck).At(rig[Neck]);
        var neck = jaw < 1 ? 0.82f : 1;
        mesh.Loft(
            10,
            Ring(-0.06f, 0.06f * neck, 0.058f * neck),
            Ring(0.0f, 0.052f * neck, 0.052f * neck),
            Ring(0.07f, 0.05f * neck, 0.05f * neck, 0.004f));
        mesh.Bone(Head);
        var nose = jaw < 1 ? 0.80f : 1;
        mesh.Softness = 1;

        mesh.At(rig[Head], scale: size);
        mesh.Tube(8, [
            new(0, 0.160f, 0.100f),
            new(0, 0.130f, 0.108f + 0.005f * nose),
            new(0, 0.108f, 0.112f + 0.011f * nose),
            new(0, 0.096f, 0.104f + 0.004f * nose),
        ], [0.008f, 0.0115f * nose, 0.0175f * nose, 0.011f * nose], [Skin, Skin, Skin * 0.96f]);

        foreach (var side in Symmetry.Sides)
        {
            mesh.At(rig[Head] + new Vector3(side * 0.106f, 0.128f, -0.008f) * size, 0, side * 18, 0, size).Paint(Skin * 0.96f)
                .Ball(0.013f, 0.032f, 0.021f, 7, 5);
        }
        mesh.Softness = FigureBuilder.Fabric;
    }

    private static void Eyes(FigureBuilder mesh, Rig rig, int isWoman)
    {
        var size = rig.HeadScale;
        mesh.Softness = 1;
        foreach (var side in Symmetry.Sides)
        {
            var eye = rig[Head] + new Vector3(side * 0.042f, 0.143f, 0.0885f) * size;
            mesh.Bone(Head);

            mesh.At(eye, 0, side * 14, 0, size).Paint(0xfdf9f0).Ball(0.0268f, 0.0208f, 0.0185f, 12, 6);
            mesh.At(eye + new Vector3(side * 0.0005f, -0.0005f, 0.0112f) * size, 0, side * 8, 0, size).Paint(Paint.Eyes)
                .Ball(0.0152f, 0.0172f, 0.0092f, 12, 4);
            mesh.At(eye + new Vector3(side * 0.0005f, -0.0005f, 0.0162f) * size, 0, side * 8, 0, size).Paint(0x1a1410)
                .Ball(0.0085f, 0.0100f, 0.0062f, 10, 4);

            mesh.At(eye + new Vector3(0.0055f, 0.0068f, 0.0212f) * size, 0, 0, 0, size).Paint(((Paint)0xffffff).Glowing())
                .Ball(0.0036f, 0.0036f, 0.0022f, 6, 3);

            mesh.At(eye, 0, side * 14, 0, size).Paint(0x3a2418);
            var lash = isWoman > 0 ? 0.0045f : 0.0034f;
            mesh.Tube(5, [
                new(-side * 0.0265f, 0.002f, 0.0075f),
                new(-side * 0.014f, 0.0168f, 0.0135f),
                new(side * 0.004f, 0.0202f, 0.0150f),
                new(side * 0.020f, 0.0142f, 0.0115f),
                new(side * (0.029f + 0.004f * isWoman), 0.004f + 0.006f * isWoman, 0.003f),
            ], [0.0015f, lash, lash * 1.1f, lash, 0.0015f]);

            mesh.Paint(Skin * 0.93f).Tube(6, [
                new(-side * 0.026f, 0.010f, 0.004f),
                new(-side * 0.012f, 0.0235f, 0.009f),
                new(side * 0.006f, 0.0268f, 0.010f),
                new(side * 0.026f, 0.0180f, 0.003f),
            ], [0.004f, 0.0075f, 0.0075f, 0.003f]);

            // The closed eyelid. It covers the whole eye with its glint and upper lashes, and has lashes at its lower edge.
            mesh.Bone(Lids).At(eye + new Vector3(0, 0.003f, 0.0012f) * size, 0, side * 14, 0, size).Paint(Skin * 0.93f)
                .Ball(0.030f, 0.030f, 0.031f, 12, 6);
            mesh.Paint(0x3a2418).Tube(5, [
                new(-side * 0.0265f, -0.002f, 0.0134f),
                new(-side * 0.013f, -0.0115f, 0.0243f),
                new(side * 0.004f, -0.0145f, 0.0258f),
                new(side * 0.020f, -0.0095f, 0.0199f),
                new(side * 0.0275f, -0.001f, 0.0114f),
            ], [0.0015f, lash * 0.8f, lash * 0.9f, lash * 0.8f, 0.0015f]);
        }
        mesh.Softness = FigureBuilder.Fabric;
    }
}
