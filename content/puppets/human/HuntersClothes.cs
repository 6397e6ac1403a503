using System.Numerics;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Clothes that players make out of hides, fur and horn, and the linen that they start with.</summary>
internal static class HuntersClothes
{
    private static readonly Paint linen = 0xe6dcc2;

    /// <summary>The plain shirt that every player starts with.</summary>
    internal static void LinenShirt(FigureBuilder mesh, Rig rig, float girth)
    {
        Shirts.Tunic(mesh, rig, girth * 0.96f, 0.20f, linen);
        Shirts.Sleeves(mesh, rig, girth * 0.96f, linen, true);
    }

    internal static void LinenTrousers(FigureBuilder mesh, Rig rig, float girth) => Trousers(mesh, rig, girth * 1.08f, 0xb7a684, 0x9c8b6a,
        0.22f);

    internal static void BareFeet(FigureBuilder mesh, Rig rig, float girth)
    {
        Shins(mesh, rig, girth);
        Symmetry.BothSides((_, _, thigh) =>
        {
            var ankle = rig[thigh + 2];
            mesh.Bone(thigh + 2).At(ankle.X, 0, 0).Paint(Paint.Skin);
            mesh.AlongZ = true;
            mesh.Squareness = 2.6f;
            mesh.Loft(
                9,
                Ring(-0.068f, 0.026f, 0.028f, 0.032f),
                Ring(-0.05f, 0.036f, 0.036f, 0.038f),
                Ring(0.02f, 0.038f, 0.040f, 0.040f),
                Ring(0.09f, 0.046f, 0.026f, 0.027f),
                Ring(0.135f, 0.044f, 0.019f, 0.021f),
                Ring(0.158f, 0.028f, 0.014f, 0.018f));
            mesh.AlongZ = false;
        });
    }

    internal static void BoarPants(FigureBuilder mesh, Rig rig, float girth)
    {
        Trousers(mesh, rig, girth * 1.16f, 0x6d4c36, 0x3d2b20, 0.28f);
        KneePads(mesh, rig, girth, 0x4c3325);
    }

    internal static void MoosePants(FigureBuilder mesh, Rig rig, float girth)
    {
        Trousers(mesh, rig, girth * 1.15f, 0x92704b, 0xd8c8a6, 0.26f);
        // Fringes along the seams, from the hem of a shirt downwards.
        Symmetry.BothSides((side, _, thigh) =>
        {
            var (hip, knee, ankle) = (rig[thigh], rig[thigh + 1], rig[thigh + 2]);
            mesh.Weights = Weighting.Limb(rig, thigh, 0.07f);
            mesh.Softness = 0;
            for (var i = 0; i < 6; i++)
            {
                var height = hip.Y - 0.245f - i * 0.055f;
                if (height < ankle.Y + 0.24f)
                    break;
                mesh.At(knee.X + side * 0.078f * girth, height, 0, roll: side * 18).Paint(i % 2 == 0 ? 0xd8c8a6 : 0xb89468)
                    .Box(0.006f, 0.032f, 0.014f, 0.4f);
            }
            mesh.Softness = FigureBuilder.Fabric;
        });
    }

    internal static void FoxskinVest(FigureBuilder mesh, Rig rig, float girth)
    {
        Shirts.Undershirt(mesh, rig, girth);
        OverClothes.Vest(mesh, rig, girth, 0xc8642a, 0xf0e4cc);
        OverClothes.CoatBelt(mesh, rig, girth);
    }

    /// <summary>Plates of thick hide over the fur of a werewolf, with its teeth on the chest.</summary>
    internal static void VolkolakArmor(FigureBuilder mesh, Rig rig, float girth)
    {
        Shirts.Sleeves(mesh, rig, girth, 0x4d4640, false);
        OverClothes.Vest(mesh, rig, girth * 1.02f, 0x3a3532, 0x8b8a88);
        Paint hide = 0x5c4a3c;
        var (hip, torso) = (rig[ThighL].Y, rig[Neck].Y - rig[ThighL].Y);
        mesh.Weights = Weighting.Torso(rig);
        mesh.At(0, 0, 0);
        for (var row = 0; row < 4; row++)
        {
            var (low, wide) = (hip + torso * (0.10f + row * 0.15f), 0.196f + 0.007f * row);
            // With as many sides as the vest, and outside the fur down its front, so that neither shows through.
            mesh.Loft(
                16,
                Ring(low, (wide + 0.018f) * girth, (0.166f + 0.002f * row) * girth, 0.011f, 0, hide * (row % 2 == 0 ? 1 : 0.86f)),
                Ring(low + 0.012f, (wide + 0.020f) * girth, (0.168f + 0.002f * row) * girth, 0.011f, 0,
                    hide * (row % 2 == 0 ? 1.05f : 0.92f)),
                Ring(low + 0.085f, wide * girth * 0.98f, 0.162f * girth, 0.011f, 0, hide));
        }
        Symmetry.BothSides((side, arm, _) =>
        {
            mesh.Bone(arm);
            mesh.Softness = 0;
            for (var tuft = 0; tuft < 5; tuft++)
                mesh.At(rig[arm] + new Vector3(side * (0.02f + 0.012f * tuft), 0.055f - 0.022f * tuft, (tuft % 2 - 0.5f) * 0.05f),
                    roll: side * (20 + tuft * 14))
                    .Paint(tuft % 2 == 0 ? 0x77757a : 0x98979a).Ball(0.062f, 0.034f, 0.072f, 7, 4);
            mesh.Softness = FigureBuilder.Fabric;
        });
        mesh.Bone(Chest);
        for (var tooth = -3; tooth <= 3; tooth++)
        {
            var inwards = 3 - MathF.Abs(tooth);
            mesh.At(tooth * 0.024f, rig[Neck].Y - 0.065f - 0.012f * inwards, (0.128f + 0.008f * inwards) * girth, 180).Paint(0xf0e9d6)
                .Loft(5, Ring(0, 0.008f), Ring(0.045f, 0.001f));
        }
    }

    internal static void Shoes(FigureBuilder mesh, Rig rig, float girth)
    {
        Shins(mesh, rig, girth);
        Legwear.Boots(mesh, rig, girth, 0x7a5233, 0.17f);
    }

    internal static void TsytsohaShoes(FigureBuilder mesh, Rig rig, float girth)
    {
        Legwear.Boots(mesh, rig, girth, 0x4f6b52, 0.36f);
        Symmetry.BothSides((_, _, thigh) =>
        {
            var top = rig.AnkleHeight + rig.LegLength * 0.36f;
            mesh.Bone(thigh + 1).At(rig[thigh + 2].X, top, -0.006f).Paint(0x2f3f36);
            mesh.Loft(9, Ring(-0.05f, 0.068f * girth, 0.074f * girth), Ring(-0.02f, 0.084f * girth, 0.088f * girth),
                Ring(0.012f, 0.07f * girth, 0.075f * girth));
        });
    }

    internal static void HareGloves(FigureBuilder mesh, Rig rig, float girth) => Gloves(mesh, rig, girth, 0xcbb89c, 0xf2ecdf, 0.056f);

    internal static void LeatherGloves(FigureBuilder mesh, Rig rig, float girth) => Gloves(mesh, rig, girth, 0x5e3f29, 0x7a5435, 0.046f);

    /// <summary>The bare part of the legs between trousers and shoes.</summary>
    private static void Shins(FigureBuilder mesh, Rig rig, float girth) =>
        Symmetry.BothSides((_, _, thigh) =>
        {
            var ankle = rig[thigh + 2];
            mesh.Weights = Weighting.Between(thigh + 1, thigh + 2, ankle.Y + 0.05f, ankle.Y);
            mesh.At(0, 0, 0).Paint(Paint.Skin);
            mesh.Squareness = 2.2f;
            mesh.Loft(
                9,
                Ring(ankle.Y - 0.03f, 0.036f, 0.042f, 0, ankle.X),
                Ring(ankle.Y + 0.04f, 0.034f, 0.038f, 0, ankle.X),
                Ring(ankle.Y + 0.26f, 0.048f * girth, 0.054f * girth, -0.006f, ankle.X));
        });

    private static void Gloves(FigureBuilder mesh, Rig rig, float girth, Paint hide, Paint cuff, float width)
    {
        Bodies.Hands(mesh, rig, 1 + (girth - 1) * 0.6f + 0.12f, hide);
        Symmetry.BothSides((_, arm, _) =>
        {
            mesh.Bone(arm + 1).At(rig[arm + 2]).Paint(cuff);
            mesh.Softness = 0.1f;
            mesh.Loft(
                10,
                Ring(-0.014f, 0.032f, 0.036f),
                Ring(-0.006f, width * girth, (width + 0.004f) * girth),
                Ring(0.055f, (width + 0.004f) * girth, (width + 0.008f) * girth),
                Ring(0.066f, 0.036f * girth, 0.04f * girth));
            mesh.Softness = FigureBuilder.Fabric;
        });
    }

    private static void Trousers(FigureBuilder mesh, Rig rig, float girth, Paint hide, Paint cuff, float bottom) =>
        Symmetry.BothSides((_, _, thigh) =>
        {
            mesh.Weights = Weighting.Limb(rig, thigh, 0.07f);
            mesh.At(0, 0, 0).Paint(hide);
            var low = rig.AnkleHeight + rig.LegLength * bottom;
            Legwear.LegPart(mesh, rig, thigh, girth, low, Stitches.Plain, mostAtHip: 0.9f);
            mesh.Paint(cuff);
            mesh.Loft(
                10,
                Ring(low - 0.012f, 0.050f * girth, 0.054f * girth, -0.004f, rig[thigh + 2].X),
                Ring(low, 0.058f * girth, 0.062f * girth, -0.004f, rig[thigh + 2].X),
                Ring(low + 0.04f, 0.060f * girth, 0.065f * girth, -0.005f, rig[thigh + 2].X),
                Ring(low + 0.05f, 0.050f * girth, 0.055f * girth, -0.005f, rig[thigh + 2].X));
        });

    private static void KneePads(FigureBuilder mesh, Rig rig, float girth, Paint leather) =>
        Symmetry.BothSides((_, _, thigh) =>
            mesh.Bone(thigh + 1).At(rig[thigh + 1] + new Vector3(0, -0.012f, 0.050f * girth)).Paint(leather)
                .Ball(0.048f * girth, 0.058f, 0.034f, 8, 5));
}
