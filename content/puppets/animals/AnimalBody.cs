using System.Numerics;
using static System.MathF;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Builds the trunk, neck, legs and tail of a four-legged animal.</summary>
internal sealed class AnimalBody(FigureBuilder builder, AnimalShape animal, Rig bones) : AnimalPart(builder, animal, bones)
{
    public override void Build()
    {
        mesh.Reset();
        AddTrunk();
        AddNeck();
        AddLegs();
        AddTail();
    }

    private void AddTrunk()
    {
        mesh.Weights = place =>
            place.Z < rig[Spine].Z
            ? (Hips, Spine, Maths.SmoothStep(rig[Hips].Z, rig[Spine].Z + 0.02f, place.Z))
            : (Spine, Chest, Maths.SmoothStep(rig[Spine].Z, rig[Chest].Z + 0.05f, place.Z));
        mesh.Softness = 0.25f;
        mesh.Squareness = 2.2f;
        mesh.AlongZ = true;
        mesh.PatternRepeats = 8;

        var rings = new LoftRing[]
        {
            Ring(-length * 0.5f - shape.Rump * 0.95f, shape.Rump * 0.35f, shape.Rump * 0.4f, spineHeight + shape.Rump * 0.1f, 0, body),
            Ring(-length * 0.5f - shape.Rump * 0.55f, shape.Rump * 0.82f, shape.Rump * 0.9f, spineHeight + shape.Rump * 0.0f, 0, body),
            Ring(-length * 0.5f + shape.Rump * 0.2f, shape.Rump * 0.98f, shape.Rump * 1.08f, spineHeight - shape.Rump * 0.05f, 0, body),
            Ring(-length * 0.14f, shape.Belly * (0.95f - shape.Tuck * 0.4f), shape.Belly * (1.0f - shape.Tuck),
                spineHeight - shape.Belly * (0.12f - shape.Tuck * 0.7f), 0, body),
            Ring(length * 0.16f, shape.Belly * 1.0f, shape.Belly * 1.08f, spineHeight - shape.Belly * 0.14f, 0, body),
            Ring(length * 0.38f, shape.Chest * 0.92f, shape.Chest * 1.12f, spineHeight - shape.Chest * 0.08f, 0, body),
            Ring(length * 0.5f + shape.Chest * 0.15f, shape.Chest * 0.72f, shape.Chest * 0.92f, spineHeight + shape.Chest * 0.02f, 0,
                body),
            Ring(length * 0.5f + shape.Chest * 0.48f, shape.Chest * 0.38f, shape.Chest * 0.5f, spineHeight + shape.Chest * 0.08f, 0,
                body),
        };

        mesh.Loft(12, rings);
        mesh.PanelsBelow = true;
        mesh.Panel(12, 0.55f, 0.004f, light, rings, 1, 6);
        mesh.PanelsBelow = false;
        mesh.AlongZ = false;

        if (shape.Has(Traits.Ridge))
        {
            for (var i = 0; i < 9; i++)
            {
                var share = i / 8f;
                var z = -length * 0.35f + share * length * 0.95f;
                var y = spineHeight + shape.Belly * 0.82f + 0.05f * Sin(share * PI);
                mesh.At(0, y, z, -38).Paint(dark * (i % 2 == 0 ? 1 : 1.25f))
                    .Loft(4, Ring(-0.04f, 0.028f, 0.06f), Ring(0.075f + 0.03f * Sin(share * PI), 0.003f, 0.012f));
            }
        }
    }

    private void AddNeck()
    {
        mesh.Weights = place =>
        {
            var share = Math.Clamp(
                Vector3.Dot(place - neckBase, headBase - neckBase)
                / Max(1e-4f, (headBase - neckBase).LengthSquared()),
                0,
                1);
            return share < 0.5f
                ? (Chest, Neck, Maths.SmoothStep(-0.3f, 0.45f, share))
                : (Neck, Head, Maths.SmoothStep(0.5f, 1f, share));
        };

        mesh.At(0, 0, 0).Paint(body).Tube(10, [
            neckBase + new Vector3(0, -shape.Chest * 0.35f, -shape.Chest * 0.55f),
            neckBase + new Vector3(0, -0.02f, -0.0f),
            Vector3.Lerp(neckBase, headBase, 0.55f),
            headBase + new Vector3(0, -shape.HeadHeight * 0.1f, -shape.HeadWidth * 0.2f),
        ], [shape.Chest * 0.80f, shape.NeckRadius * 1.35f, shape.NeckRadius * 1.02f, shape.NeckRadius * 0.85f]);

        if (shape.Has(Traits.Bib))
        {
            mesh.Paint(light).Tube(8, [
                neckBase + new Vector3(0, -shape.Chest * 0.55f, shape.Chest * 0.02f),
                Vector3.Lerp(neckBase, headBase, 0.5f)
                    + new Vector3(0, -shape.NeckRadius * 0.45f, shape.NeckRadius * 0.35f),
                headBase + new Vector3(0, -shape.HeadHeight * 0.45f, shape.HeadWidth * 0.1f),
            ], [shape.Chest * 0.5f, shape.NeckRadius * 0.8f, shape.NeckRadius * 0.6f]);
        }

        if (shape.Has(Traits.Mane))
        {
            for (var i = 0; i < 7; i++)
            {
                var angle = i / 6f * Tau;
                var place =
                    Vector3.Lerp(neckBase, headBase, 0.35f)
                    + new Vector3(Sin(angle) * shape.NeckRadius * 1.05f, Cos(angle) * shape.NeckRadius * 1.0f, -0.01f);
                mesh.Paint(body * (i % 2 == 0 ? 0.8f : 1.08f))
                    .Tube(5, [place, place + new Vector3(Sin(angle) * 0.025f, Cos(angle) * 0.02f - 0.03f, -0.10f)],
                        [shape.NeckRadius * 0.55f, 0.004f]);
            }
        }
    }

    private void AddLegs()
    {
        foreach (int limb in new[] { ArmL, ArmR, ThighL, ThighR })
        {
            bool front = limb < ThighL;
            mesh.Weights = place =>
                (limb, limb + 1, Maths.SmoothStep(rig[limb + 1].Y + 0.035f, rig[limb + 1].Y - 0.035f, place.Y));
            mesh.At(0, 0, 0).Paint(body);
            mesh.Squareness = 2.2f;
            var top = rig[limb];
            var knee = rig[limb + 1];
            var foot = rig[limb + 2];
            var radius = shape.LegRadius;
            var thickness = front ? 1.9f : 2.7f;
            Paint low =
                shape.Has(Traits.Socks) ? dark
                : shape.Has(Traits.PaleLegs) ? light
                : body;
            var shift = front ? 0 : -radius * 0.35f;

            mesh.Loft(
                8,
                Ring(foot.Y - 0.005f, radius * 0.66f, radius * 0.70f, foot.Z, foot.X, low),
                Ring(foot.Y + (knee.Y - foot.Y) * 0.5f, radius * 0.60f, radius * 0.68f, foot.Z, foot.X, low),
                Ring(knee.Y - 0.02f, radius * 0.86f, radius * 1.0f, knee.Z + shift, knee.X, low),
                Ring(knee.Y + 0.03f, radius * 0.95f, radius * 1.2f, knee.Z, knee.X, body),
                Ring(knee.Y + (top.Y - knee.Y) * 0.5f, radius * 1.35f, radius * thickness * 0.85f, top.Z, top.X * 0.98f),
                Ring(top.Y, radius * 1.35f, radius * thickness * 1.1f, top.Z, top.X * 0.85f),
                Ring(top.Y + radius * 1.1f, radius * 0.8f, radius * thickness * 0.7f, top.Z, top.X * 0.6f));

            mesh.Bone(limb + 2).At(foot.X, 0, foot.Z);
            mesh.AlongZ = true;
            if (shape.Has(Traits.Hooves))
            {
                Paint hoof = 0x2c2420;
                foreach (float half in new[] { 0.42f, -0.42f })
                {
                    mesh.Loft(
                        6,
                        Ring(-radius * 0.7f, radius * 0.38f, foot.Y * 0.52f, foot.Y * 0.55f, half * radius, hoof),
                        Ring(radius * 0.3f, radius * 0.42f, foot.Y * 0.55f, foot.Y * 0.56f, half * radius, hoof),
                        Ring(radius * 1.25f, radius * 0.25f, foot.Y * 0.28f, foot.Y * 0.30f, half * radius, hoof));
                }
            }
            else
            {
                mesh.Loft(
                    8,
                    Ring(-radius * 0.9f, radius * 0.65f, foot.Y * 0.45f, foot.Y * 0.48f, 0, low),
                    Ring(radius * 0.2f, radius * 1.0f, foot.Y * 0.58f, foot.Y * 0.60f, 0, low),
                    Ring(radius * 1.35f, radius * 1.05f, foot.Y * 0.42f, foot.Y * 0.44f, 0, low),
                    Ring(radius * 1.9f, radius * 0.7f, foot.Y * 0.25f, foot.Y * 0.28f, 0, low));
            }
            mesh.AlongZ = false;
        }
    }

    private void AddTail()
    {
        var root = rig[Tail];
        mesh.Weights = place => (Tail, TailEnd, Maths.SmoothStep(0, shape.TailLength * 0.7f, Vector3.Distance(place, root)));
        mesh.At(root).Paint(body);
        var length = shape.TailLength;
        switch (shape.Tail)
        {
            case TailKind.Bushy:
            mesh.Tube(8, [
                new(0, 0.02f, 0.05f),
                new(0, -0.03f * length, -0.22f * length),
                new(0, -0.18f * length, -0.50f * length),
                new(0, -0.30f * length, -0.78f * length),
                new(0, -0.34f * length, -1.0f * length),
            ], [0.03f, 0.105f * length + 0.01f, 0.16f * length + 0.01f, 0.12f * length, 0.004f], [body, body, body, light, light]);
            break;
            case TailKind.Puff:
            mesh.Paint(light).Ball(length, length, length * 0.95f, 7, 5);
            break;
            case TailKind.Thin:
            mesh.Tube(6, [
                new(0, 0, 0.05f),
                new(0, 0.10f * length, -0.35f * length),
                new(0, 0.32f * length, -0.60f * length),
                new(0, 0.62f * length, -0.62f * length),
                new(0, 0.80f * length, -0.48f * length),
            ], [0.022f, 0.020f, 0.019f, 0.018f, 0.010f], [body, body, body, dark, dark]);
            break;
            case TailKind.Curled:
            {
                var points = new Vector3[9];
                var radii = new float[9];
                var colours = new Paint[9];
                for (var i = 0; i < 9; i++)
                {
                    var share = i / 8f;
                    var angle = -0.5f + share * 5.0f;
                    var radius = length * (0.42f - 0.16f * share);
                    points[i] = new(
                        0.10f * length * share,
                        length * 0.40f - Cos(angle) * radius,
                            -length * 0.20f - Sin(angle) * radius * 0.95f + length * 0.02f);
                    radii[i] = length * (0.12f + 0.10f * Sin(share * PI));
                    if (i == 8)
                        radii[i] = 0.004f;
                    colours[i] = share < 0.5f ? body : light;
                }
                mesh.Tube(7, points, radii, colours);
                break;
            }
            case TailKind.Tufted:
            mesh.Tube(5, [new(0, 0, 0.04f), new(0, -0.3f * length, -0.2f * length), new(0, -0.8f * length, -0.2f * length)],
                [0.016f, 0.010f, 0.009f]);
            mesh.At(root + new Vector3(0, -0.95f * length, -0.2f * length)).Paint(dark)
                .Loft(5, Ring(-0.05f, 0.004f), Ring(0, 0.022f), Ring(0.04f, 0.008f));
            break;
        }
    }
}
