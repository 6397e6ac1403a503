using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Parts that trees and bushes are made of: leaves, trunks and bark.</summary>
internal static class Foliage
{
    /// <summary>
    /// Adds a soft mass of leaves: a dark core and many small kites. All leaves take their normal from the middle of the whole crown:
    /// with normals of their own they would glitter.
    /// </summary>
    /// <param name="droop">How much the leaves hang, from 0 to 1.</param>
    /// <param name="core">Fineness of the ball inside; below 0 there is none.</param>
    public static void Leaves(
        this MeshBuilder mesh, Vector3 centre, Vector3 radii, int count, float size, Color dark, Color light, Vector3 crown,
        float droop = 0.3f, int core = 1)
    {
        if (core >= 0)
            mesh.Ball(centre, radii * 0.8f, core, 0.08f, facing =>
                Mix(dark, light, 0.2f * Math.Clamp(facing.Y * 0.5f + 0.5f, 0, 1)) * 0.82f);
        ref var random = ref mesh.Random;
        for (var i = 0; i < count; i++)
        {
            // The leaves follow a spiral from top to bottom, which spreads them evenly.
            var height = 1 - 2 * (i + 0.5f) / count;
            var angle = i * 2.39996f + random.Spread(0.4f);
            var ring = MathF.Sqrt(1 - height * height);
            var direction = Vector3.Normalize(Vec(ring * MathF.Cos(angle), height, ring * MathF.Sin(angle)) + random.Direction() * 0.18f);
            var place = centre + direction * radii * random.Between(0.8f, 1.04f);
            var normal = Vector3.Normalize(direction * 0.7f + Vector3.Normalize(place - crown) * 0.8f + Vector3.UnitY * 0.15f);
            var brightness = Math.Clamp(0.4f + 0.46f * normal.Y + random.Spread(0.24f), 0, 1);
            mesh.Leaf(place, direction, normal, size * random.Between(0.7f, 1.25f), droop, mesh.Vary(Mix(dark, light, brightness)));
        }
    }

    /// <summary>
    /// Adds a soft mass of leaves for views from some distance: one ragged skin, bright where a twig sticks out and dark between twigs.
    /// </summary>
    /// <param name="hang">How far twigs hang below the clump, as a share of half its height.</param>
    public static void Clump(
        this MeshBuilder mesh, Vector3 centre, Vector3 radii, int fineness, Color dark, Color light, Vector3 crown, float hang = 0)
    {
        var shade = mesh.Random.Spread(0.08f);
        mesh.Skin(fineness, direction =>
        {
            ref var random = ref mesh.Random;
            var reach = random.Between(0.8f, 1.15f);
            var place = centre + direction * radii * reach;
            if (direction.Y < 0.3f)
                place.Y -= radii.Y * hang * random.Next();
            var normal = Vector3.Normalize(direction * 0.6f + Vector3.Normalize(place - crown) * 0.8f + Vector3.UnitY * 0.3f);
            var brightness = Math.Clamp(0.42f + 0.4f * normal.Y + (reach - 0.97f) * 0.9f + shade, 0, 1);
            return (place, normal, Mix(dark, light, brightness));
        });
    }

    /// <summary>Adds a trunk along a bent axis, with dark marks that lie on the faces of the bark.</summary>
    /// <param name="radius">Returns the radius in metres for a share of the way up.</param>
    public static void Trunk(
        this MeshBuilder mesh, ReadOnlySpan<Vector3> axis, Func<float, float> radius, int sides, Color bark, Color mark,
        int marks, Color root)
    {
        for (var part = 0; part + 1 < axis.Length; part++)
        {
            var (bottom, top) = (axis[part], axis[part + 1]);
            var (bottomRadius, topRadius) = (radius(part / (axis.Length - 1f)), radius((part + 1) / (axis.Length - 1f)));
            // A trunk with two sides needs only one face: two would lie in each other and flicker.
            for (var i = 0; i < (sides == 2 ? 1 : sides); i++)
            {
                var a = bottom + Around(i, sides) * bottomRadius;
                var b = bottom + Around(i + 1, sides) * bottomRadius;
                var c = top + Around(i + 1, sides) * topRadius;
                var d = top + Around(i, sides) * topRadius;
                Bark(mesh, a, b, c, d, part == 0 ? root : bark, bark, sides > 3 ? 0 : 0.8f);
                for (var number = 0; number < marks; number++)
                    if (mesh.Random.Next() < 0.4f)
                        mesh.Mark(a, b, c, d, bottom, top, mark, part == 0 ? 1.8f : 1);
            }
        }
    }

    /// <summary>Adds one face of a trunk, whose colour changes from below to above.</summary>
    /// <param name="up">How far the normal is tilted upwards. With few faces, each would be all white or all dark otherwise.</param>
    private static void Bark(MeshBuilder mesh, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color below, Color above, float up)
    {
        var normal = Vector3.Normalize(Vector3.Normalize(Vector3.Cross(d - a, b - a)) + Vector3.UnitY * up);
        var light = 1 + mesh.Random.Spread(mesh.ColourSpread);
        mesh.SoftTriangle(a, b, c, below * light, below * light, above * light, normal);
        mesh.SoftTriangle(a, c, d, below * light, above * light, above * light, normal);
    }

    private static Vector3 Around(int side, int sides)
    {
        var (sine, cosine) = MathF.SinCos(side % sides * MathF.Tau / sides);
        return new(cosine, 0, sine);
    }

    private static void Leaf(this MeshBuilder mesh, Vector3 place, Vector3 direction, Vector3 normal, float size, float droop, Color colour)
    {
        ref var random = ref mesh.Random;
        var (across, beside) = Solids.Across(direction);
        var (sine, cosine) = MathF.SinCos(random.Next() * MathF.Tau);
        // Large leaves, which stand for many, stick out less: they would look like cards in the air.
        var upright = 0.75f * MathF.Min(1, 0.42f / size);
        var forward =
            Vector3.Normalize(across * cosine + beside * sine + direction * random.Between(-0.1f, upright) - Vector3.UnitY * droop);
        var side = Vector3.Normalize(Vector3.Cross(forward, direction)) * size * 0.36f;
        var stem = place - forward * size * 0.45f;
        var tip = place + forward * size * 0.62f;
        var middle = place - forward * size * 0.12f;
        mesh.SoftTriangle(stem, middle + side, tip, colour * 0.9f, colour, colour * 1.07f, normal);
        mesh.SoftTriangle(stem, tip, middle - side, colour * 0.9f, colour * 1.07f, colour, normal);
    }

    private static void Mark(
        this MeshBuilder mesh, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 bottom, Vector3 top, Color colour, float size)
    {
        ref var random = ref mesh.Random;
        var up = random.Between(0.1f, 0.9f);
        var half = Vector3.UnitY * random.Between(0.012f, 0.035f) * size;
        var (left, right) = (Vector3.Lerp(a, d, up), Vector3.Lerp(b, c, up));
        var lift = Vector3.Normalize((left + right) / 2 - Vector3.Lerp(bottom, top, up)) * 0.004f;
        var first = Vector3.Lerp(left, right, random.Between(-0.05f, 0.3f)) + lift;
        var last = Vector3.Lerp(left, right, random.Between(0.6f, 1.05f)) + lift;
        var middle = (first + last) / 2;
        mesh.Quad(first, middle - half, last, middle + half, colour, (bottom + top) / 2);
    }
}
