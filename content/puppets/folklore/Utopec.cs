using System.Numerics;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>The figure of the Utopec: a drowned man, bloated, pale, and hung with water weeds.</summary>
internal static class Utopec
{
    private static readonly Paint weed = 0x4f7038;

    public static void Build(FigureBuilder mesh, Rig rig, float girth)
    {
        Bodies.Torso(mesh, rig, girth * 1.12f);
        Bodies.Arms(mesh, rig, girth * 1.05f);
        Bodies.Legs(mesh, rig, girth);
        Bodies.MansHead(mesh, rig, girth);
        MonsterParts.Claws(mesh, rig, Paint.Skin, 0x39463c, 0.92f);
        MonsterParts.Paws(mesh, rig, Paint.Skin, 0x39463c, 0.9f);
        MonsterParts.Eyes(mesh, rig, 0xdff7ff, 0.042f, 0.142f, 0.090f, 0.019f);
        Rags(mesh, rig, girth);
        Mouth(mesh, rig);
        Hairstyles.Long(mesh, rig, girth);
        Weeds(mesh, rig, girth);
    }

    private static void Rags(FigureBuilder mesh, Rig rig, float girth)
    {
        var (hip, torso) = (rig[ThighL].Y, rig[Neck].Y - rig[ThighL].Y);
        mesh.Weights = Weighting.Torso(rig, 0.7f);
        mesh.At(0, 0, 0).Paint(Paint.Cloth);
        mesh.Loft(
            14,
            Ring(hip - 0.34f, 0.155f * girth, 0.130f * girth, 0, 0, Paint.Cloth * 0.7f),
            Ring(hip - 0.24f, 0.178f * girth, 0.150f * girth, 0, 0, Paint.Cloth * 0.85f),
            Ring(hip + 0.02f, 0.184f * girth, 0.150f * girth),
            Ring(hip + torso * 0.30f, 0.168f * girth, 0.136f * girth, 0.004f, 0, Paint.Cloth * 0.9f),
            Ring(hip + torso * 0.52f, 0.190f * girth, 0.142f * girth, 0.006f),
            Ring(hip + torso * 0.60f, 0.172f * girth, 0.124f * girth, 0.006f));
        mesh.Tube(
            5,
            [new(0.13f, hip + torso * 0.56f, 0.10f * girth), new(0.12f, hip + torso * 0.92f, 0.05f),
                new(0.11f, hip + torso * 0.88f, -0.07f), new(0.12f, hip + torso * 0.55f, -0.11f * girth)],
            [0.030f, 0.026f, 0.026f, 0.030f]);
    }

    private static void Mouth(FigureBuilder mesh, Rig rig) =>
        mesh.Bone(Jaw).At(rig[Head], scale: rig.HeadScale).Paint(0x1c2a28)
            .Tube(6, [new(-0.034f, 0.058f, 0.092f), new(0, 0.046f, 0.108f), new(0.034f, 0.058f, 0.092f)], [0.006f, 0.016f, 0.006f]);

    private static void Weeds(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Weights = Weighting.Torso(rig, 0.4f);
        for (var i = 0; i < 9; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * 0.72f + 0.3f);
            var from = new Vector3(cosine * 0.19f * girth, rig[Neck].Y - 0.05f - 0.02f * (i % 3), sine * 0.115f * girth);
            var length = 0.28f + 0.13f * (i * 5 % 4);
            mesh.At(0, 0, 0).Paint(weed * (0.8f + 0.15f * (i % 3)))
                .Tube(4,
                    [from, from + new Vector3(cosine * 0.05f, -length * 0.4f, sine * 0.06f),
                        from + new Vector3(cosine * 0.03f, -length, sine * 0.05f)], [0.017f, 0.022f, 0.003f], default, 0.35f);
        }
    }
}
