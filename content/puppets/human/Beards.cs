using System.Numerics;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Beards and moustaches. They have a tint of their own.</summary>
internal static class Beards
{
    internal static void OnlyMoustache(FigureBuilder mesh, Rig rig, float girth) =>
        Moustache(mesh, rig, 0.085f);

    internal static void Short(FigureBuilder mesh, Rig rig, float girth)
    {
        OnChin(mesh, rig, 0.035f, 0.8f);
        Moustache(mesh, rig, 0.055f);
    }

    internal static void Full(FigureBuilder mesh, Rig rig, float girth)
    {
        OnChin(mesh, rig, 0.115f, 1.0f);
        Moustache(mesh, rig, 0.065f);
    }

    internal static void LongBeard(FigureBuilder mesh, Rig rig, float girth)
    {
        OnChin(mesh, rig, 0.27f, 1.05f);
        Moustache(mesh, rig, 0.10f);
    }

    /// <summary>A wide, unkempt beard.</summary>
    internal static void Shaggy(FigureBuilder mesh, Rig rig, float girth)
    {
        OnChin(mesh, rig, 0.07f, 1.18f);
        Moustache(mesh, rig, 0.07f);
    }

    /// <summary>A beard with two plaits and rings.</summary>
    internal static void Plaited(FigureBuilder mesh, Rig rig, float girth)
    {
        OnChin(mesh, rig, 0.06f, 1.0f);
        Moustache(mesh, rig, 0.12f);
        mesh.Weights = Weighting.Between(Head, Jaw, rig[Head].Y, rig[Head].Y - 0.05f);
        for (var i = 0; i < 5; i++)
        {
            var below = 0.050f + i * 0.032f;
            foreach (var side in Symmetry.Sides)
                mesh.At(rig[Head] + new Vector3(side * (0.030f + 0.002f * i), -below, 0.082f + OverChest(mesh, below)) * rig.HeadScale,
                    0, 0, i % 2 == 0 ? 20 : -20, rig.HeadScale)
                    .Paint(i == 3 ? 0xd2a23f : Beard * (i % 2 == 0 ? 1 : 0.88f)).Ball(0.021f - 0.002f * i, 0.021f, 0.018f, 6, 4);
        }
    }

    /// <summary>Whiskers and a moustache, with a bare chin.</summary>
    internal static void Whiskers(FigureBuilder mesh, Rig rig, float girth)
    {
        Moustache(mesh, rig, 0.05f);
        mesh.At(rig[Head], scale: rig.HeadScale).Paint(Beard);
        mesh.Softness = 0.1f;
        foreach (var side in Symmetry.Sides)
            mesh.Tube(6, [
                new(side * 0.106f, 0.168f, 0.012f),
                new(side * 0.104f, 0.110f, 0.030f),
                new(side * 0.088f, 0.058f, 0.062f),
                new(side * 0.058f, 0.064f, 0.092f),
            ], [0.010f, 0.022f, 0.030f, 0.012f]);
        mesh.Softness = FigureBuilder.Fabric;
    }

    /// <summary>A pointed beard without a moustache.</summary>
    internal static void Pointed(FigureBuilder mesh, Rig rig, float girth) => OnChin(mesh, rig, 0.15f, 0.72f);

    private static void OnChin(FigureBuilder mesh, Rig rig, float length, float width)
    {
        var size = rig.HeadScale;
        mesh.Weights = place => (Head, Jaw, Maths.SmoothStep(rig[Head].Y + 0.04f * size, rig[Head].Y - 0.05f * size, place.Y));
        mesh.At(rig[Head], scale: size).Paint(Beard);
        mesh.Softness = 0.1f;
        mesh.Squareness = 2.2f;

        mesh.Loft(
            11,
            Ring(-length - 0.01f, 0.012f, 0.010f, 0.075f + length * 0.05f + OverChest(mesh, length)),
            Ring(-length * 0.72f, 0.040f * width, 0.028f, 0.070f + length * 0.05f + OverChest(mesh, length * 0.72f), 0, Beard * 0.93f),
            Ring(-length * 0.3f, 0.066f * width, 0.045f, 0.058f + OverChest(mesh, length * 0.3f), 0, Beard),
            Ring(-0.002f, 0.080f * width, 0.070f, 0.040f, 0, Beard * 0.95f),
            Ring(0.030f, 0.088f, 0.092f, 0.021f, 0, Beard),
            Ring(0.048f, 0.085f, 0.094f, 0.014f, 0, Beard),
            Ring(0.050f, 0.07f, 0.08f, 0.01f));

        foreach (var side in Symmetry.Sides)
        {
            mesh.Tube(5, [
                new(side * 0.055f, 0.035f, 0.082f),
                new(side * 0.086f, 0.058f, 0.050f),
                new(side * 0.103f, 0.110f, 0.020f),
                new(side * 0.106f, 0.165f, 0.012f),
            ], [0.020f, 0.022f, 0.014f, 0.010f]);
        }
        mesh.Softness = FigureBuilder.Fabric;
    }

    /// <summary>Returns how far forward a part of a beard has to hang to lie on the clothes, in metres.</summary>
    /// <param name="below">Distance below the joint of the head, in metres.</param>
    private static float OverChest(FigureBuilder mesh, float below) => mesh.ChestPadding * Maths.SmoothStep(0.02f, 0.16f, below);

    private static void Moustache(FigureBuilder mesh, Rig rig, float length)
    {
        mesh.Bone(Head).At(rig[Head], scale: rig.HeadScale).Paint(Beard * 1.07f);
        foreach (var side in Symmetry.Sides)
        {
            mesh.Tube(5, [
                new(side * 0.004f, 0.081f, 0.115f),
                new(side * 0.024f, 0.079f, 0.115f),
                new(side * 0.046f, 0.066f, 0.103f),
                new(side * (0.05f + length * 0.12f), 0.066f - length * 0.55f, 0.097f),
            ], [0.010f, 0.0135f, 0.011f, 0.003f]);
        }
    }
}
