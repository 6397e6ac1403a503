using System.Numerics;
using static System.MathF;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Builds the head of a four-legged animal with eyes, ears, horns and tusks.</summary>
internal sealed class AnimalHead(FigureBuilder builder, AnimalShape animal, Rig bones) : AnimalPart(builder, animal, bones)
{
    public override void Build()
    {
        mesh.Reset();
        AddHead();
        AddEyes();
        AddHorns();
    }

    private void AddHead()
    {
        mesh.Bone(Head).At(headBase).Paint(body);
        mesh.AlongZ = true;
        mesh.Squareness = 2.3f;
        mesh.Softness = 0.3f;

        mesh.Loft(
            10,
            Ring(-headWidth * 0.95f, headWidth * 0.45f, headHeight * 0.45f, 0),
            Ring(-headWidth * 0.55f, headWidth * 0.88f, headHeight * 0.90f, 0.0f),
            Ring(headWidth * 0.15f, headWidth, headHeight, 0),
            Ring(headWidth * 0.75f, headWidth * 0.86f, headHeight * 0.84f, -shape.Drop * 0.3f),
            Ring(headWidth * 1.05f, shape.SnoutWidth * 1.35f, shape.SnoutHeight * 1.35f, -shape.Drop * 0.75f),
            Ring(headWidth * 0.75f + snout * 0.75f, shape.SnoutWidth * 1.02f, shape.SnoutHeight * 1.05f, -shape.Drop * 1.1f),
            Ring(headWidth * 0.75f + snout, shape.SnoutWidth * 0.75f, shape.SnoutHeight * 0.8f, -shape.Drop * 1.15f));
        var chin = shape.Has(Traits.Hooves) ? body * 0.82f : light;
        mesh.Bone(Jaw).Loft(
            8,
            Ring(headWidth * 0.3f, headWidth * 0.55f, headHeight * 0.35f, -headHeight * 0.5f, 0, chin),
            Ring(headWidth * 0.9f, shape.SnoutWidth * 1.05f, shape.SnoutHeight * 0.8f, -shape.Drop - shape.SnoutHeight * 0.62f, 0, chin),
            Ring(headWidth * 0.75f + snout * 0.82f, shape.SnoutWidth * 0.7f, shape.SnoutHeight * 0.45f,
                -shape.Drop * 1.15f - shape.SnoutHeight * 0.66f, 0, chin));
        mesh.Bone(Head);

        if (shape.Has(Traits.Cheeks))
        {
            foreach (var side in Symmetry.Sides)
            {
                mesh.AlongZ = false;
                mesh.Paint(light).Tube(5, [
                    new(side * headWidth * 0.35f, -headHeight * 0.35f, headWidth * 0.55f),
                    new(side * headWidth * 0.95f, -headHeight * 0.30f, headWidth * 0.05f),
                    new(side * headWidth * 1.35f, -headHeight * 0.42f, -headWidth * 0.5f),
                ], [headHeight * 0.42f, headHeight * 0.42f, 0.002f]);
                mesh.AlongZ = true;
            }
        }

        if (shape.Has(Traits.SnoutDisc))
        {
            mesh.Loft(
                9,
                Ring(noseZ - 0.02f, shape.SnoutWidth * 0.9f, shape.SnoutHeight * 0.95f, -shape.Drop * 1.15f, 0, light),
                Ring(noseZ + 0.012f, shape.SnoutWidth * 1.12f, shape.SnoutHeight * 1.12f, -shape.Drop * 1.15f, 0, 0xc98a7c),
                Ring(noseZ + 0.022f, shape.SnoutWidth * 1.02f, shape.SnoutHeight * 1.0f, -shape.Drop * 1.15f, 0, 0xc98a7c));
        }
        mesh.AlongZ = false;

        if (shape.Has(Traits.SnoutDisc))
        {
            foreach (var side in Symmetry.Sides)
            {
                mesh.At(headBase + new Vector3(side * shape.SnoutWidth * 0.42f, -shape.Drop * 1.15f, noseZ + 0.022f)).Paint(0x4a2a26)
                    .Ball(0.008f, 0.012f, 0.004f, 5, 3);
            }
        }
        else
        {
            mesh.At(headBase + new Vector3(0, -shape.Drop * 1.15f + shape.SnoutHeight * 0.45f, noseZ - 0.002f)).Paint(0x241a17)
                .Ball(shape.SnoutWidth * 0.62f, shape.SnoutHeight * 0.5f, shape.SnoutWidth * 0.45f, 7, 4);
        }
    }

    private void AddEyes()
    {
        foreach (var side in Symmetry.Sides)
        {
            var eye = headBase + new Vector3(side * headWidth * 0.80f, headHeight * 0.22f, headWidth * 0.56f);
            var radius = Max(0.010f, headWidth * 0.20f);
            mesh.At(eye, 0, side * 52).Paint(0x17110e).Ball(radius * 1.25f, radius * 1.15f, radius * 0.7f, 8, 4);
            if (shape.Iris is { } iris)
            {
                mesh.At(eye + new Vector3(side * 0.25f, 0, 0.2f) * radius, 0, side * 52).Paint(iris.Glowing())
                    .Ball(radius * 0.95f, radius * 0.9f, radius * 0.62f, 8, 4);
                mesh.At(eye + new Vector3(side * 0.55f, 0, 0.42f) * radius, 0, side * 52).Paint(0x100c0a)
                    .Ball(radius * 0.42f, radius * 0.6f, radius * 0.4f, 6, 4);
            }
            mesh.At(eye + new Vector3(side * 0.55f, 0.42f, 0.62f) * radius).Paint(((Paint)0xffffff).Glowing())
                .Ball(radius * 0.24f, radius * 0.24f, radius * 0.2f, 5, 3);

            AddEar(side);
        }
    }

    private void AddEar(float side)
    {
        mesh.Bone(Ears);
        var length = shape.EarLength;
        Vector3 root = headBase + new Vector3(side * headWidth * 0.55f, headHeight * 0.72f, -headWidth * 0.25f);
        switch (shape.Ears)
        {
            case EarKind.Pointed:
            mesh.At(root, -8, side * 18, -side * 14).Paint(body).Loft(
                5,
                Ring(-0.02f, length * 0.40f, length * 0.22f),
                Ring(length * 0.35f, length * 0.33f, length * 0.15f),
                Ring(length, 0.004f, 0.003f, 0, 0, dark));
            mesh.At(root + new Vector3(0, 0, length * 0.13f), -8, side * 18, -side * 14).Paint(light)
                .Loft(4, Ring(0, length * 0.25f, length * 0.06f), Ring(length * 0.72f, 0.003f));
            break;
            case EarKind.Long:
            mesh.At(root, -14, side * 12, -side * 9).Paint(body).Loft(
                7,
                Ring(-0.01f, length * 0.09f, length * 0.06f),
                Ring(length * 0.3f, length * 0.15f, length * 0.055f),
                Ring(length * 0.7f, length * 0.135f, length * 0.045f, 0, 0, body),
                Ring(length * 0.86f, length * 0.09f, length * 0.035f, 0, 0, dark),
                Ring(length, 0.004f, 0.003f, 0, 0, dark));
            mesh.At(root + new Vector3(0, 0.0f, length * 0.035f), -14, side * 12, -side * 9).Paint(0xe3b9a2).Loft(
                5,
                Ring(0.02f, length * 0.05f, length * 0.03f),
                Ring(length * 0.45f, length * 0.10f, length * 0.035f),
                Ring(length * 0.8f, 0.004f));
            break;
            case EarKind.Leaf:
            mesh.At(root, -5, side * 25, -side * 62).Paint(body).Loft(
                6,
                Ring(-0.01f, length * 0.14f, length * 0.10f),
                Ring(length * 0.45f, length * 0.28f, length * 0.12f),
                Ring(length, 0.004f, 0.003f));
            mesh.At(root + new Vector3(0, 0.0f, length * 0.07f), -5, side * 25, -side * 62).Paint(light).Loft(
                5,
                Ring(0.02f, length * 0.10f, length * 0.05f),
                Ring(length * 0.45f, length * 0.18f, length * 0.07f),
                Ring(length * 0.85f, 0.004f));
            break;
            case EarKind.Hanging:
            mesh.At(root + new Vector3(side * headWidth * 0.25f, 0, 0), 14, side * 10, -side * 152).Paint(dark).Loft(
                6,
                Ring(-0.01f, length * 0.20f, length * 0.14f),
                Ring(length * 0.5f, length * 0.34f, length * 0.10f),
                Ring(length * 0.95f, length * 0.14f, length * 0.05f),
                Ring(length, 0.01f));
            break;
        }
        mesh.Bone(Head);
    }

    private void AddHorns()
    {
        if (shape.Has(Traits.Antlers))
        {
            foreach (var side in Symmetry.Sides)
            {
                mesh.At(headBase + new Vector3(side * headWidth * 0.4f, headHeight * 0.8f, -headWidth * 0.1f)).Paint(0xa98a5e);
                Paint tip = 0xe3d3ae;
                var size = shape.HeadWidth / 0.085f;
                Vector3 At(float x, float y, float z) => new Vector3(side * x, y, z) * size;
                Paint antler = 0x9a7a50;
                mesh.Tube(6, [
                    At(0, -0.02f, 0),
                    At(0.07f, 0.10f, -0.06f),
                    At(0.16f, 0.23f, -0.08f),
                    At(0.19f, 0.37f, -0.03f),
                    At(0.16f, 0.48f, 0.04f),
                ], [0.021f * size, 0.018f * size, 0.015f * size, 0.012f * size, 0.002f], [antler, antler, antler * 1.15f, tip]);
                mesh.Tube(5, [At(0.02f, 0.04f, -0.02f), At(0.05f, 0.10f, 0.08f), At(0.05f, 0.18f, 0.13f)],
                    [0.014f * size, 0.011f * size, 0.002f], [antler, tip]);
                mesh.Tube(5, [At(0.12f, 0.17f, -0.07f), At(0.14f, 0.25f, 0.05f), At(0.12f, 0.33f, 0.10f)],
                    [0.013f * size, 0.010f * size, 0.002f], [antler, tip]);
                mesh.Tube(5, [At(0.18f, 0.30f, -0.06f), At(0.26f, 0.40f, -0.09f), At(0.27f, 0.48f, -0.06f)],
                    [0.012f * size, 0.009f * size, 0.002f], [antler, tip]);
            }
        }

        if (shape.Has(Traits.PalmedAntlers))
        {
            foreach (var side in Symmetry.Sides)
            {
                mesh.At(headBase + new Vector3(side * headWidth * 0.5f, headHeight * 0.8f, -headWidth * 0.2f));
                Paint antler = 0x8f7350;
                Paint tip = 0xdccba4;
                mesh.Paint(antler)
                    .Tube(7, [new(0, -0.02f, 0), new(side * 0.16f, 0.03f, -0.02f), new(side * 0.28f, 0.09f, -0.04f)],
                        [0.030f, 0.026f, 0.04f]);
                mesh.At(headBase + new Vector3(side * (headWidth * 0.5f + 0.34f), headHeight * 0.8f + 0.20f, -headWidth * 0.2f - 0.05f),
                    -22, -side * 18, -side * 28).Paint(antler * 1.1f).Loft(
                    8,
                    Ring(-0.17f, 0.05f, 0.03f),
                    Ring(-0.06f, 0.15f, 0.028f),
                    Ring(0.08f, 0.19f, 0.022f),
                    Ring(0.17f, 0.16f, 0.012f));
                for (var i = 0; i < 6; i++)
                {
                    var x = -0.16f + i * 0.064f;
                    mesh.Paint(tip).Tube(5, [
                        new(x, 0.10f, 0),
                        new(x * 1.18f, 0.21f, 0.01f),
                        new(x * 1.35f, 0.27f + 0.03f * (i % 2), 0.035f),
                    ], [0.026f, 0.018f, 0.002f]);
                }
                mesh.Tube(5, [
                    new(-side * 0.10f, -0.12f, 0.02f),
                    new(-side * 0.10f, -0.08f, 0.15f),
                    new(-side * 0.08f, 0.02f, 0.24f),
                ], [0.022f, 0.017f, 0.002f]);
            }
        }

        if (shape.Has(Traits.Tusks))
        {
            foreach (var side in Symmetry.Sides)
            {
                mesh.At(headBase).Paint(0xf0e6cc).Tube(5, [
                    new(side * shape.SnoutWidth * 0.9f, -shape.Drop - shape.SnoutHeight * 0.6f, noseZ * 0.70f),
                    new(side * shape.SnoutWidth * 1.6f, -shape.Drop - shape.SnoutHeight * 0.2f, noseZ * 0.78f),
                    new(side * shape.SnoutWidth * 1.55f, -shape.Drop + shape.SnoutHeight * 1.0f, noseZ * 0.76f),
                ], [0.013f, 0.011f, 0.002f]);
            }
        }

        if (shape.Has(Traits.Bell))
        {
            mesh.Weights = place => (Neck, Head, 0.7f);
            mesh.At(headBase + new Vector3(0, -headHeight * 1.0f, headWidth * 0.1f)).Paint(dark)
                .Loft(6, Ring(-0.20f, 0.01f), Ring(-0.08f, 0.035f, 0.05f), Ring(0.04f, 0.04f, 0.06f));
        }
    }
}
