using System.Numerics;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>The figure of the Baga: a lump of the bog with a light in it that leads people astray.</summary>
internal static class Baga
{
    private static readonly Paint mud = Paint.Skin;

    public static void Build(FigureBuilder mesh, Rig rig, float girth)
    {
        var (hip, torso) = (rig[ThighL].Y, rig[Neck].Y - rig[ThighL].Y);
        mesh.Weights = Weighting.Torso(rig, 0.35f);
        mesh.Softness = 0.3f;
        mesh.At(0, 0, 0).Paint(mud);
        mesh.Loft(
            12,
            Ring(hip - 0.16f, 0.15f * girth, 0.15f * girth, 0, 0, mud * 0.75f),
            Ring(hip - 0.08f, 0.235f * girth, 0.225f * girth),
            Ring(hip + torso * 0.25f, 0.255f * girth, 0.245f * girth, 0.01f, 0, mud * 1.08f),
            Ring(hip + torso * 0.6f, 0.220f * girth, 0.205f * girth),
            Ring(hip + torso * 0.95f, 0.150f * girth, 0.140f * girth, 0, 0, mud * 0.92f));
        Symmetry.BothSides((_, arm, thigh) =>
        {
            MonsterParts.Limb(mesh, rig, arm, 0.050f * girth, mud, mud * 0.85f);
            MonsterParts.Limb(mesh, rig, thigh, 0.075f * girth, mud * 0.9f, mud * 0.8f);
        });
        MonsterParts.Claws(mesh, rig, mud * 1.1f, 0xb9b08a, 1.0f);
        MonsterParts.Paws(mesh, rig, mud * 0.9f, 0xb9b08a, 1.05f);
        Hood(mesh, rig);
        Growth(mesh, rig, girth);
    }

    private static void Hood(FigureBuilder mesh, Rig rig)
    {
        var size = rig.HeadScale;
        mesh.Bone(Head).At(rig[Head], scale: size).Paint(mud);
        mesh.Loft(
            12,
            Ring(-0.07f, 0.135f, 0.125f, -0.01f, 0, mud * 0.85f),
            Ring(0.00f, 0.140f, 0.135f, -0.004f),
            Ring(0.10f, 0.128f, 0.125f, -0.006f, 0, mud * 1.06f),
            Ring(0.19f, 0.095f, 0.095f, -0.014f),
            Ring(0.27f, 0.045f, 0.050f, -0.040f, 0, mud * 0.9f),
            Ring(0.32f, 0.008f, 0.008f, -0.075f, 0, mud * 0.9f));
        // The face is a dark hollow.
        mesh.At(rig[Head] + new Vector3(0, 0.075f, 0.092f) * size, scale: size).Paint(0x15130f).Ball(0.082f, 0.078f, 0.044f, 12, 6);
        MonsterParts.Eyes(mesh, rig, 0xa8ff6a, 0.036f, 0.090f, 0.124f, 0.017f);
        mesh.Softness = 0.3f;
        mesh.Bone(Jaw);
        for (var tooth = -2; tooth <= 2; tooth++)
            mesh.At(rig[Head] + new Vector3(tooth * 0.018f, 0.026f + 0.002f * tooth * tooth, 0.134f - 0.003f * tooth * tooth) * size,
                scale: size).Paint(0xd9d0a6)
                .Loft(4, Ring(-0.006f, 0.007f), Ring(0.022f, 0.001f));
    }

    private static void Growth(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Chest);
        for (var i = 0; i < 7; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.PI + i / 6f * MathF.PI);
            var from = new Vector3(cosine * 0.15f * girth, rig[Neck].Y - 0.06f, sine * 0.14f * girth);
            var tip = from + new Vector3(cosine * 0.10f, 0.36f + 0.09f * (i % 3), sine * 0.10f);
            mesh.At(0, 0, 0).Paint(0x6f8a3c).Tube(4, [from, Vector3.Lerp(from, tip, 0.5f), tip], [0.010f, 0.009f, 0.004f]);
            if (i % 2 == 0)
                mesh.At(tip).Paint(0x6a4326).Loft(6, Ring(-0.06f, 0.012f), Ring(-0.05f, 0.019f), Ring(0.03f, 0.019f), Ring(0.04f, 0.010f));
        }
        mesh.Bone(ItemR).At(rig[ItemR]).Paint(0x5b4630).Tube(5, [new(0, 0, -0.12f), new(0, 0, 0.34f)], [0.012f, 0.010f]);
        mesh.At(rig[ItemR] + new Vector3(0, -0.07f, 0.34f)).Paint(0x4a3a26)
            .Loft(7, Ring(-0.055f, 0.030f), Ring(-0.045f, 0.040f), Ring(-0.035f, 0.034f));
        mesh.Paint(((Paint)0xc8ff7a).Glowing()).Ball(0.034f, 0.040f, 0.034f, 8, 6);
    }
}
