using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Shirts, dresses and their sleeves.</summary>
internal static class Shirts
{
    internal static void Shirt(FigureBuilder mesh, Rig rig, float girth)
    {
        Tunic(mesh, rig, girth, 0.26f, Cloth);
        Sleeves(mesh, rig, girth, Cloth, true);
    }

    internal static void Undershirt(FigureBuilder mesh, Rig rig, float girth)
    {
        Tunic(mesh, rig, girth * 0.92f, 0.26f, Cloth, false);
        Sleeves(mesh, rig, girth, Cloth, true);
    }

    internal static void Blouse(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Weights = Weighting.Torso(rig);
        mesh.At(0, 0, 0).Paint(Cloth);
        mesh.Squareness = 2.45f;
        mesh.PatternRepeats = 12;
        var hip = rig[ThighL].Y;
        var torso = rig[Neck].Y - hip;
        mesh.Loft(
            16,
            Ring(hip + torso * 0.50f, 0.10f * girth, 0.09f * girth),
            Ring(hip + torso * 0.58f, 0.176f * girth, 0.126f * girth, 0.004f),
            Ring(hip + torso * 0.74f, 0.188f * girth, 0.120f * girth, 0.003f),
            Ring(hip + torso * 0.86f, 0.176f * girth, 0.098f * girth, 0),
            Ring(hip + torso * 0.93f, 0.124f * girth, 0.082f * girth, 0),
            Ring(hip + torso * 0.97f, 0.082f * rig.HeadScale, 0.076f * rig.HeadScale, 0.002f),
            Ring(hip + torso * 0.975f, 0.070f * rig.HeadScale, 0.070f * rig.HeadScale, 0.004f, 0, Cloth, Stitches.Zigzag),
            Ring(hip + torso * 1.045f, 0.064f * rig.HeadScale, 0.066f * rig.HeadScale, 0.006f),
            Ring(hip + torso * 1.05f, 0.05f, 0.05f, 0.006f));
        mesh.PatternRepeats = 6;
        Sleeves(mesh, rig, girth * 0.95f, Cloth, true);
    }

    internal static void WideSleeves(FigureBuilder mesh, Rig rig, float girth) =>
        Sleeves(mesh, rig, girth * 1.15f, Cloth, true);

    internal static void Dress(FigureBuilder mesh, Rig rig, float girth)
    {
        Tunic(mesh, rig, girth, 0.66f, Cloth);
        Sleeves(mesh, rig, girth, Cloth, true);
    }

    internal static void Sarafan(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Weights = Weighting.Torso(rig, 0.62f);
        mesh.At(0, 0, 0).Paint(SecondCloth);
        mesh.Squareness = 2.2f;
        mesh.PatternRepeats = 12;
        mesh.Loft(16, SarafanRings(rig, girth));

        var torso = rig[Neck].Y - rig[ThighL].Y;
        var hip = rig[ThighL].Y;
        foreach (var side in Symmetry.Sides)
        {
            mesh.Tube(5, [
                new(side * 0.085f, hip + torso * 0.62f, 0.130f * girth),
                new(side * 0.10f, hip + torso * 0.84f, 0.100f * girth),
                new(side * 0.105f, hip + torso * 0.94f, 0),
                new(side * 0.095f, hip + torso * 0.82f, -0.108f * girth),
                new(side * 0.08f, hip + torso * 0.6f, -0.128f * girth),
            ], [0.018f, 0.018f, 0.018f, 0.018f, 0.018f]);
        }
        mesh.PatternRepeats = 6;
    }

    internal static void Tunic(FigureBuilder mesh, Rig rig, float girth, float length, Paint cloth, bool hasStrip = true)
    {
        mesh.Weights = Weighting.Torso(rig, length > 0.4f ? 0.62f : 0.95f);
        mesh.At(0, 0, 0).Paint(cloth);
        mesh.Squareness = 2.45f;
        mesh.PatternRepeats = 12;
        var hip = rig[ThighL].Y;
        var torso = rig[Neck].Y - hip;
        var flare = length > 0.4f ? 1.25f : 1;

        mesh.Loft(
            16,
            Ring(hip - length, 0.185f * girth * flare, 0.152f * girth * flare, 0, 0, cloth),
            Ring(hip - length + 0.002f, 0.192f * girth * flare, 0.160f * girth * flare, 0, 0, cloth, Stitches.Stars),
            Ring(hip - length + 0.065f, 0.186f * girth * flare, 0.153f * girth * flare, 0, 0, cloth),
            Ring(hip - length * 0.45f, 0.186f * girth, 0.152f * girth),
            Ring(hip + 0.0f, 0.176f * girth, 0.140f * girth),
            Ring(rig[Spine].Y - 0.02f, 0.149f * girth, 0.118f * girth, 0.003f),
            Ring(rig[Spine].Y + 0.05f, 0.162f * girth, 0.128f * girth, 0.005f),
            Ring(hip + torso * 0.58f, 0.184f * girth, 0.134f * girth, 0.006f),
            Ring(hip + torso * 0.74f, 0.196f * girth, 0.128f * girth, 0.003f),
            Ring(hip + torso * 0.86f, 0.182f * girth, 0.104f * girth, 0),
            Ring(hip + torso * 0.93f, 0.128f * girth, 0.086f * girth, 0),
            Ring(hip + torso * 0.97f, 0.082f * rig.HeadScale, 0.076f * rig.HeadScale, 0.002f),
            Ring(hip + torso * 0.975f, 0.070f * rig.HeadScale, 0.070f * rig.HeadScale, 0.004f, 0, cloth, Stitches.Zigzag),
            Ring(hip + torso * 1.045f, 0.064f * rig.HeadScale, 0.066f * rig.HeadScale, 0.006f),
            Ring(hip + torso * 1.05f, 0.05f, 0.05f, 0.006f));
        mesh.PatternRepeats = 6;

        // Embroidered placket, left of the centre as seen from the front, as on a kosovorotka.
        if (hasStrip && length < 0.5f)
        {
            mesh.Bone(Chest).At(0.034f, rig[Chest].Y + 0.060f, 0.1325f * girth, -4, 8, 0);
            mesh.PatternRepeats = 4;
            mesh.Squareness = 8;
            mesh.Softness = 0;
            var rings = new LoftRing[8];
            for (var i = 0; i < 8; i++)
                rings[i] = Ring(-0.12f + i * 0.036f, 0.019f, 0.008f, i > 5 ? -0.012f * (i - 5) : 0, 0, cloth, i < 7 ? 8 : 0);
            mesh.Loft(4, rings);
            mesh.PatternRepeats = 6;
            mesh.Squareness = 2.4f;
            mesh.Softness = FigureBuilder.Fabric;
        }
    }

    internal static void Sleeves(FigureBuilder mesh, Rig rig, float girth, Paint cloth, bool isEmbroidered) =>
        Symmetry.BothSides((side, arm, thigh) =>
        {
            mesh.Weights = Weighting.Limb(rig, arm, 0.055f);
            mesh.At(0, 0, 0).Paint(cloth);
            var shoulder = rig[arm];
            var wrist = rig[arm + 2];
            var x = shoulder.X;
            mesh.Squareness = 2.2f;
            mesh.PatternRepeats = 8;

            mesh.Loft(
                11,
                Ring(wrist.Y - 0.004f, 0.030f, 0.033f, 0, wrist.X, cloth),
                Ring(wrist.Y, 0.038f * girth, 0.041f * girth, 0, wrist.X, isEmbroidered ? cloth : 0xeadfc4, isEmbroidered ? 1 : 0),
                Ring(wrist.Y + 0.058f, 0.041f * girth, 0.044f * girth, 0, wrist.X, cloth),
                Ring(wrist.Y + 0.085f, 0.060f * girth, 0.063f * girth, 0, wrist.X),
                Ring(rig[arm + 1].Y - 0.05f, 0.062f * girth, 0.066f * girth, 0, rig[arm + 1].X),
                Ring(rig[arm + 1].Y + 0.03f, 0.058f * girth, 0.063f * girth, 0, rig[arm + 1].X, cloth, 0),
                Ring(shoulder.Y - 0.13f, 0.063f * girth, 0.069f * girth, 0, x, cloth, isEmbroidered ? 2 : 0),
                Ring(shoulder.Y - 0.08f, 0.066f * girth, 0.074f * girth, 0, x, cloth),
                Ring(shoulder.Y - 0.01f, 0.067f * girth, 0.080f * girth, 0, x - side * 0.004f),
                Ring(shoulder.Y + 0.03f, 0.055f * girth, 0.068f * girth, 0, x - side * 0.016f),
                Ring(shoulder.Y + 0.055f, 0.034f * girth, 0.045f * girth, 0, x - side * 0.032f),
                Ring(shoulder.Y + 0.064f, 0.01f, 0.02f, 0, x - side * 0.04f));
            mesh.PatternRepeats = 6;
        });

    internal static LoftRing[] SarafanRings(Rig rig, float girth)
    {
        var hip = rig[ThighL].Y;
        var torso = rig[Neck].Y - hip;
        var length = rig.LegLength * 0.80f;
        return
        [
            Ring(hip - length, 0.275f * girth, 0.25f * girth, 0, 0, Accent, Stitches.Stars),
            Ring(hip - length + 0.085f, 0.262f * girth, 0.238f * girth, 0, 0, Accent),
            Ring(hip - length + 0.105f, 0.258f * girth, 0.235f * girth),
            Ring(hip - length + 0.19f, 0.246f * girth, 0.222f * girth),
            Ring(hip - length * 0.5f, 0.215f * girth, 0.185f * girth),
            Ring(hip - 0.02f, 0.182f * girth, 0.145f * girth),
            Ring(hip + torso * 0.27f, 0.150f * girth, 0.121f * girth, 0, 0, Accent),
            Ring(hip + torso * 0.34f, 0.152f * girth, 0.123f * girth),
            Ring(hip + torso * 0.56f, 0.186f * girth, 0.140f * girth, 0.012f, 0, Accent, Stitches.Zigzag),
            Ring(hip + torso * 0.66f, 0.190f * girth, 0.141f * girth, 0.012f),
        ];
    }
}
