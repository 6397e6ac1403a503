using System.Numerics;
using static System.MathF;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Trousers and shoes.</summary>
internal static class Legwear
{
    internal static void Trousers(FigureBuilder mesh, Rig rig, float girth) =>
        Symmetry.BothSides((side, arm, thigh) =>
        {
            mesh.Weights = Weighting.Limb(rig, thigh, 0.07f);
            mesh.At(0, 0, 0).Paint(SecondCloth);
            mesh.PatternRepeats = 6;
            LegPart(mesh, rig, thigh, girth * 1.12f, rig.AnkleHeight + rig.LegLength * 0.25f, 4);
        });

    internal static void BastShoes(FigureBuilder mesh, Rig rig, float girth) =>
        Symmetry.BothSides((side, arm, thigh) =>
        {
            var knee = rig[thigh + 1];
            var ankle = rig[thigh + 2];
            mesh.Weights = place => (thigh + 1, thigh + 2, Maths.SmoothStep(ankle.Y + 0.05f, ankle.Y - 0.0f, place.Y));
            mesh.At(0, 0, 0);
            mesh.Squareness = 2.2f;
            Paint wrap = 0xe9dfc6;
            var top = rig.AnkleHeight + rig.LegLength * 0.30f;

            mesh.Loft(
                9,
                Ring(ankle.Y - 0.02f, 0.042f, 0.046f, 0, ankle.X, wrap),
                Ring(ankle.Y + 0.04f, 0.040f, 0.044f, 0, ankle.X, wrap),
                Ring(ankle.Y + 0.13f, 0.050f * girth, 0.055f * girth, -0.006f, ankle.X, wrap),
                Ring(top, 0.056f * girth, 0.060f * girth, -0.006f, ankle.X, wrap),
                Ring(top + 0.012f, 0.05f * girth, 0.054f * girth, -0.006f, ankle.X, wrap));
            for (var way = -1; way <= 1; way += 2)
            {
                var points = new Vector3[14];
                var radii = new float[14];
                for (var i = 0; i < 14; i++)
                {
                    var share = i / 13f;
                    var angle = way * (share * Tau * 1.5f) + PI / 2;
                    var y = ankle.Y + 0.03f + share * (top - ankle.Y - 0.04f);
                    var radius = 0.049f + 0.014f * girth * share;
                    points[i] = new(
                        ankle.X + Cos(angle) * radius,
                        y,
                        Sin(angle) * (radius + 0.004f) - 0.005f * share);
                    radii[i] = 0.0055f;
                }
                mesh.Paint(0x8a5f33).Tube(4, points, radii);
            }

            mesh.Bone(thigh + 2).At(ankle.X, 0, 0);
            mesh.AlongZ = true;
            mesh.Squareness = 2.8f;
            mesh.PatternRepeats = 10;
            Paint bast = 0xd3a55a;

            mesh.Loft(
                10,
                Ring(-0.075f, 0.030f, 0.030f, 0.036f, 0, bast, Stitches.Bast),
                Ring(-0.06f, 0.042f, 0.040f, 0.042f, 0, bast, Stitches.Bast),
                Ring(0.0f, 0.046f, 0.045f, 0.045f, 0, bast, Stitches.Bast),
                Ring(0.06f, 0.052f, 0.040f, 0.040f, 0, bast, Stitches.Bast),
                Ring(0.12f, 0.054f, 0.034f, 0.034f, 0, bast, Stitches.Bast),
                Ring(0.165f, 0.044f, 0.027f, 0.030f, 0, bast, Stitches.Bast),
                Ring(0.182f, 0.025f, 0.018f, 0.03f, 0, bast));
            mesh.AlongZ = false;
            mesh.PatternRepeats = 6;
            mesh.Squareness = 2.4f;
        });

    internal static void Boots(FigureBuilder mesh, Rig rig, float girth) => Boots(mesh, rig, girth, Leather, 0.33f);

    /// <param name="height">Height of the boots above the ankle, in leg lengths.</param>
    internal static void Boots(FigureBuilder mesh, Rig rig, float girth, Paint leather, float height) =>
        Symmetry.BothSides((side, arm, thigh) =>
        {
            var ankle = rig[thigh + 2];
            mesh.Weights = place => (thigh + 1, thigh + 2, Maths.SmoothStep(ankle.Y + 0.05f, ankle.Y, place.Y));
            mesh.At(0, 0, 0).Paint(leather);
            var top = rig.AnkleHeight + rig.LegLength * height;
            mesh.Squareness = 2.2f;

            mesh.Loft(
                10,
                Ring(ankle.Y - 0.03f, 0.046f, 0.052f, 0, ankle.X),
                Ring(ankle.Y + 0.04f, 0.045f, 0.050f, 0, ankle.X),
                Ring(Min(ankle.Y + 0.14f, top - 0.06f), 0.056f * girth, 0.062f * girth, -0.006f, ankle.X),
                Ring(top - 0.03f, 0.064f * girth, 0.069f * girth, -0.006f, ankle.X, leather * 1.25f),
                Ring(top, 0.068f * girth, 0.072f * girth, -0.006f, ankle.X, leather * 0.6f),
                Ring(top + 0.004f, 0.055f * girth, 0.058f * girth, -0.006f, ankle.X, leather * 0.5f));

            mesh.Bone(thigh + 2).At(ankle.X, 0, 0);
            mesh.AlongZ = true;
            mesh.Squareness = 2.8f;
            mesh.Loft(
                10,
                Ring(-0.08f, 0.030f, 0.034f, 0.040f),
                Ring(-0.062f, 0.044f, 0.048f, 0.049f),
                Ring(0.0f, 0.047f, 0.056f, 0.056f),
                Ring(0.06f, 0.052f, 0.044f, 0.044f),
                Ring(0.12f, 0.054f, 0.036f, 0.036f),
                Ring(0.17f, 0.042f, 0.028f, 0.031f),
                Ring(0.188f, 0.022f, 0.018f, 0.033f));
            mesh.Paint(leather * 0.45f);
            mesh.Squareness = 5;
            mesh.Loft(
                8,
                Ring(-0.083f, 0.040f, 0.009f, 0.008f),
                Ring(0.10f, 0.056f, 0.009f, 0.008f),
                Ring(0.18f, 0.036f, 0.009f, 0.010f));
            mesh.AlongZ = false;
            mesh.Squareness = 2.4f;
        });

    /// <param name="mostAtHip">Largest girth at the hip, so that a raised thigh does not stick through the shirt.</param>
    internal static void LegPart(
        FigureBuilder mesh, Rig rig, int thigh, float girth, float bottom, int pattern = 0, float mostAtHip = float.PositiveInfinity)
    {
        var atHip = Min(girth, mostAtHip);
        var hip = rig[thigh];
        var knee = rig[thigh + 1];
        var ankle = rig[thigh + 2];
        mesh.Squareness = 2.3f;
        mesh.Loft(
            10,
            Ring(bottom - 0.004f, 0.040f * girth, 0.043f * girth, 0, ankle.X),
            Ring(bottom, 0.052f * girth, 0.056f * girth, -0.004f, ankle.X, null, pattern),
            Ring(Max(knee.Y - 0.10f, bottom + 0.02f), 0.062f * girth, 0.068f * girth, -0.006f, knee.X, null, pattern),
            Ring(knee.Y, 0.062f * girth, 0.068f * girth, 0.002f, knee.X, null, pattern),
            Ring((hip.Y + knee.Y) / 2, (pattern > 0 ? 0.066f : 0.074f) * girth, (pattern > 0 ? 0.073f : 0.082f) * girth, 0.002f,
                (hip.X + knee.X) / 2, null, pattern),
            Ring(hip.Y - 0.06f, (pattern > 0 ? 0.064f : 0.078f) * atHip, (pattern > 0 ? 0.070f : 0.090f) * atHip, 0, hip.X * 0.95f, null,
                pattern),
            Ring(hip.Y + 0.03f, (pattern > 0 ? 0.050f : 0.062f) * atHip, (pattern > 0 ? 0.060f : 0.082f) * atHip, 0, hip.X * 0.80f),
            Ring(hip.Y + 0.06f, 0.04f * atHip, 0.05f * atHip, 0, hip.X * 0.7f));
    }
}
