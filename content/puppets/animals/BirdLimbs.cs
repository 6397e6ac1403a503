using System.Numerics;
using static System.MathF;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Builds the wings and feet of birds.</summary>
internal static class BirdLimbs
{
    internal static void Wings(FigureBuilder mesh, Rig rig, float span, bool owl)
    {
        var (body, dark) = (Skin, Leather);
        foreach (var arm in (ReadOnlySpan<int>)[ArmL, ArmR])
        {
            var side = arm == ArmL ? -1 : 1;
            var shoulder = rig[arm];
            mesh.Weights = place =>
                (arm, arm + 1, Maths.SmoothStep(rig[arm + 1].X * side - 0.02f, rig[arm + 1].X * side + 0.02f, place.X * side));
            var cover = owl ? body : dark * 1.35f;
            mesh.At(shoulder).Paint(cover);
            var chord = owl ? 0.17f : 0.12f;

            mesh.Tube(6, [
                new(-side * (owl ? 0.02f : 0.05f), 0, -0.02f),
                new(side * span * 0.2f, 0.004f, -0.02f),
                new(side * span * 0.45f, 0.006f, -0.012f),
                new(side * span * 0.8f, 0.004f, -0.02f),
            ], [0.028f, 0.030f, 0.026f, 0.012f],
                default,
                0.5f);
            // The cover of the wing. On a folded wing it hides the flank like a shield, and the feathers stick out below it.
            mesh.At(shoulder + new Vector3(side * span * 0.40f, 0.012f, -chord * 0.42f)).Ball(span * 0.46f, 0.020f, chord * 0.62f, 9, 4);
            mesh.At(shoulder);
            var feathers = 9;
            for (var i = 0; i < feathers; i++)
            {
                var share = i / (feathers - 1f);
                var along = span * (0.05f + 0.82f * share);
                var length = chord * (1.0f + 0.25f * Sin(share * PI));
                var fan = share * share * 0.9f;
                var direction = new Vector3(side * Sin(fan), 0, -Cos(fan));
                var root = new Vector3(side * along, -0.002f * i, -0.015f);
                Paint featherColour = i % 2 == 0 ? dark : dark * 1.3f;
                if (!owl && i > 1 && i < 5)
                    featherColour = 0x3a6fb0;
                mesh.Paint(featherColour)
                    .Tube(4, [root, root + direction * length * 0.55f, root + direction * length], [0.020f, 0.034f, 0.014f],
                    default,
                    0.16f);
                mesh.Paint(cover * (i % 2 == 0 ? 1f : 0.9f)).Tube(4, [
                    root + new Vector3(0, 0.006f, 0),
                    root + direction * length * 0.32f + new Vector3(0, 0.006f, 0),
                    root + direction * length * 0.5f + new Vector3(0, 0.004f, 0),
                ], [0.021f, 0.025f, 0.012f],
                    default,
                    0.2f);
            }
    }}

    internal static void Feet(FigureBuilder mesh, Rig rig, bool owl)
    {
        var (body, light) = (Skin, Cloth);
        foreach (var thigh in (ReadOnlySpan<int>)[ThighL, ThighR])
        {
            var hipJoint = rig[thigh];
            mesh.Weights = place =>
                (thigh, thigh + 1, Maths.SmoothStep(rig[thigh + 1].Y + 0.01f, rig[thigh + 1].Y - 0.01f, place.Y));
            mesh.At(0, 0, 0);
            Paint legColour = owl ? light : 0xe08a2c;
            mesh.Loft(
                6,
                Ring(0.016f, owl ? 0.016f : 0.008f, -1, 0, rig[thigh + 2].X, legColour),
                Ring(rig[thigh + 1].Y, owl ? 0.022f : 0.009f, -1, 0, rig[thigh + 1].X, legColour),
                Ring(hipJoint.Y + 0.02f, owl ? 0.04f : 0.026f, -1, 0, hipJoint.X, owl ? light : body));
            mesh.Bone(thigh + 2).At(rig[thigh + 2].X, 0.0f, 0);
            if (owl)
            {
                for (var toe = -1; toe <= 1; toe++)
                {
                    mesh.Paint(0x3a2f28).Tube(5, [
                        new(toe * 0.005f, 0.016f, 0),
                        new(toe * 0.018f, 0.012f, 0.030f),
                        new(toe * 0.022f, 0.002f, 0.044f),
                    ], [0.010f, 0.008f, 0.001f]);
                }
            }
            else
            {
                mesh.AlongZ = true;
                mesh.Paint(legColour).Loft(
                    6,
                    Ring(-0.012f, 0.006f, 0.006f, 0.008f),
                    Ring(0.05f, 0.034f, 0.004f, 0.005f),
                    Ring(0.056f, 0.028f, 0.003f, 0.004f));
                mesh.AlongZ = false;
            }
    }}
}
