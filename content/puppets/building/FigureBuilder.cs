using System.Numerics;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Returns the two bones that move a point of the rest pose, and the share of the second one, from 0 to 1.</summary>
public delegate (int First, int Second, float Share) BoneWeights(Vector3 place);

/// <summary>
/// Builds figures out of four shapes: lofts (skins over stacks of rings), tubes along points, balls, and panels that lie on the
/// front of a loft. The settings apply to all shapes that are added afterwards.
/// </summary>
public sealed class FigureBuilder
{
    /// <summary>The default <see cref="Softness"/>, which suits cloth: facets remain visible, but folds don't look like stains.</summary>
    internal const float Fabric = 0.62f;

    private readonly List<PuppetVertex> corners = new(20_000);

    public BoneWeights Weights { get; set; } = _ => (0, 0, 0);

    public Matrix4x4 Placement { get; set; } = Matrix4x4.Identity;

    /// <summary>Smoothness of the shading: 0 for flat facets, 1 for a smooth surface.</summary>
    public float Softness { get; set; } = Fabric;

    public Paint Current { get; set; } = 0xffffff;

    /// <summary>Shape of the rings: 2.2 is round, 7 a box with bevelled edges.</summary>
    public float Squareness { get; set; } = 2.4f;

    /// <summary>Whether rings are stacked along the z axis instead of the y axis.</summary>
    public bool AlongZ { get; set; }

    /// <summary>How often embroidery repeats around a loft.</summary>
    public float PatternRepeats { get; set; } = 6;

    /// <summary>Level of detail. Below 1, shapes get only this share of their sides.</summary>
    public float Detail { get; init; } = 1;

    /// <summary>Whether panels lie on the lower side of a shape, as on a belly, instead of on its front.</summary>
    public bool PanelsBelow { get; set; }

    /// <summary>How far forward a long beard has to hang to lie on the clothes, in metres.</summary>
    public float ChestPadding { get; init; }

    /// <summary>The edge of the hat that covers the shapes, or null if there is none.</summary>
    public Brim? Brim { get; set; }

    public static LoftRing Ring(
        float along, float halfWidth, float halfDepth = -1, float shiftZ = 0, float shiftX = 0, Paint? paint = null, int pattern = 0,
            float tilt = 0) =>
        new(along, halfWidth, halfDepth < 0 ? halfWidth : halfDepth, shiftZ, shiftX, paint, pattern, tilt);

    /// <summary>Restores the settings that every piece starts with.</summary>
    public void Reset()
    {
        (Placement, Softness, Squareness, PatternRepeats, AlongZ, PanelsBelow) = (Matrix4x4.Identity, Fabric, 2.4f, 6, false, false);
        (Current, Brim) = (0xffffff, null);
    }

    public FigureBuilder Bone(int bone)
    {
        Weights = _ => (bone, bone, 0);
        return this;
    }

    public FigureBuilder Paint(Paint paint)
    {
        Current = paint;
        return this;
    }

    /// <param name="pitch">Turn in degrees, like yaw and roll.</param>
    public FigureBuilder At(float x, float y, float z, float pitch = 0, float yaw = 0, float roll = 0, float scale = 1)
    {
        var turn = Matrix4x4.CreateFromYawPitchRoll(yaw * Maths.ToRadians, pitch * Maths.ToRadians, roll * Maths.ToRadians);
        Placement = Matrix4x4.CreateScale(scale) * turn * Matrix4x4.CreateTranslation(x, y, z);
        return this;
    }

    public FigureBuilder At(Vector3 place, float pitch = 0, float yaw = 0, float roll = 0, float scale = 1) =>
        At(place.X, place.Y, place.Z, pitch, yaw, roll, scale);

    /// <summary>Adds a skin over a stack of rounded rings, closed at both ends.</summary>
    public FigureBuilder Loft(int sides, params ReadOnlySpan<LoftRing> rings) => Loft(sides, -2, rings);

    /// <summary>Adds a panel that follows the front of a loft, such as an apron or the edge of a coat.</summary>
    /// <param name="arc">Lowest sine of the angle of the faces that the panel covers: 1 is the front, 0 the side, -1 the back.</param>
    /// <param name="grow">Distance between the panel and the loft, in metres.</param>
    public FigureBuilder Panel(
        int sides, float arc, float grow, Paint paint, ReadOnlySpan<LoftRing> rings, int from, int to, int firstPattern = 0,
            int lastPattern = 0)
    {
        var panel = rings[from..(to + 1)].ToArray();
        for (var i = 0; i < panel.Length; i++)
            panel[i] = panel[i] with
            {
                HalfWidth = panel[i].HalfWidth + grow,
                HalfDepth = panel[i].HalfDepth + grow,
                Paint = paint,
                Pattern = i == 0 ? firstPattern : i == panel.Length - 2 ? lastPattern : 0,
            };
        return Loft(sides, arc, panel);
    }

    public FigureBuilder Ball(float radiusX, float radiusY, float radiusZ, int sides = 8, int steps = 5)
    {
        steps = Fewer(steps, 3);
        var rings = new LoftRing[steps];
        for (var i = 0; i < steps; i++)
        {
            var (sine, cosine) = MathF.SinCos((i + 0.5f) / steps * MathF.PI);
            var along = i == 0 ? -0.93f : i == steps - 1 ? 0.93f : -cosine;
            rings[i] = Ring(along * radiusY, sine * radiusX, sine * radiusZ);
        }
        return Loft(sides, rings);
    }

    /// <param name="x">Half the width, as the other sizes are half the height and depth.</param>
    public FigureBuilder Box(float x, float y, float z, float taper = 1, float bevel = 0.15f)
    {
        var before = Squareness;
        Squareness = 7;
        var edge = MathF.Min(x, MathF.Min(y, z)) * bevel;
        Loft(
            8,
            Ring(-y, x - edge, z - edge),
            Ring(-y + edge, x, z),
            Ring(y - edge, x * taper, z * taper),
            Ring(y, (x - edge) * taper, (z - edge) * taper));
        Squareness = before;
        return this;
    }

    /// <param name="flatness">Depth of the cross section relative to its width.</param>
    public FigureBuilder Tube(int sides, ReadOnlySpan<Vector3> points, ReadOnlySpan<float> radii, ReadOnlySpan<Paint> paints = default,
        float flatness = 1)
    {
        sides = Fewer(sides, 3);
        var skin = new RingedSkin(points.Length + 2, sides);
        var across = Vector3.Zero;
        for (var i = 0; i < skin.Rings; i++)
        {
            var point = Math.Clamp(i - 1, 0, points.Length - 1);
            var direction = Maths.Normal(points[Math.Min(point + 1, points.Length - 1)] - points[Math.Max(point - 1, 0)]);
            if (across == Vector3.Zero)
                across = MathF.Abs(direction.X) > 0.9f ? Vector3.UnitY : Vector3.UnitX;
            across = Maths.Normal(across - direction * Vector3.Dot(across, direction));
            var beside = Vector3.Cross(direction, across) * flatness;
            var radius = i == 0 || i == skin.Rings - 1 ? 0 : radii[point];

            skin.Paints[i] = paints.IsEmpty ? Current : paints[Math.Min(point, paints.Length - 1)];
            skin.Centres[i] = Vector3.Transform(points[point], Placement);
            for (var side = 0; side < sides; side++)
            {
                var (sine, cosine) = MathF.SinCos((side + 0.5f) / sides * MathF.Tau);
                skin.Places[i, side] = Vector3.Transform(points[point] + (across * cosine + beside * sine) * radius, Placement);
            }
        }
        return Cover(skin, -2);
    }

    public PuppetMesh Finish()
    {
        var known = new Dictionary<PuppetVertex, ushort>(corners.Count / 3, new CornerComparer());
        var vertices = new List<PuppetVertex>(corners.Count / 3);
        var indices = new ushort[corners.Count];
        for (var i = 0; i < indices.Length; i++)
        {
            if (!known.TryGetValue(corners[i], out var index))
            {
                index = checked((ushort)vertices.Count);
                known.Add(corners[i], index);
                vertices.Add(corners[i]);
            }
            indices[i] = index;
        }
        return new([.. vertices], indices);
    }

    /// <summary>Adds all shapes to a common mesh, for things without bones.</summary>
    public void CopyTo(MeshBuilder mesh)
    {
        for (var i = 0; i < corners.Count; i += 3)
        {
            var (a, b, c) = (corners[i], corners[i + 1], corners[i + 2]);
            mesh.Triangle(a.Position, b.Position, c.Position, new(a.Red / 255f, a.Green / 255f, a.Blue / 255f));
        }
    }

    private int Fewer(int sides, int least) => Detail < 1 ? Math.Max(least, (int)(sides * Detail + 0.5f)) : sides;

    private FigureBuilder Loft(int sides, float arc, ReadOnlySpan<LoftRing> rings)
    {
        sides = Fewer(sides, 4);
        var skin = new RingedSkin(rings.Length + 2, sides);
        var power = 2 / Squareness;
        for (var i = 0; i < skin.Rings; i++)
        {
            var isCap = i == 0 || i == skin.Rings - 1;
            var ring = rings[Math.Clamp(i - 1, 0, rings.Length - 1)];
            skin.Paints[i] = ring.Paint ?? Current;
            skin.Patterns[i] = isCap ? 0 : ring.Pattern;
            skin.Centres[i] = Place(ring, 0, 0);
            for (var side = 0; side < sides; side++)
            {
                var (sine, cosine) = MathF.SinCos((side + 0.5f) / sides * MathF.Tau);
                skin.Places[i, side] = isCap
                    ? skin.Centres[i]
                    : Place(ring, Bulge(cosine, power) * ring.HalfWidth, Bulge(sine, power) * ring.HalfDepth);
            }
        }
        return Cover(skin, arc);
    }

    private static float Bulge(float value, float power) => MathF.Sign(value) * MathF.Pow(MathF.Abs(value), power);

    private Vector3 Place(in LoftRing ring, float x, float z)
    {
        var along = ring.Along + ring.Tilt * z;
        var place = AlongZ ? new Vector3(x + ring.ShiftX, z + ring.ShiftZ, along) : new(x + ring.ShiftX, along, z + ring.ShiftZ);
        return Vector3.Transform(place, Placement);
    }

    private FigureBuilder Cover(RingedSkin skin, float arc)
    {
        skin.Orient();
        // Compute each vertex once, though up to six triangles share it.
        var places = new PuppetVertex[skin.Rings * skin.Sides];
        for (var i = 0; i < places.Length; i++)
            places[i] = Corner(skin, i / skin.Sides, i % skin.Sides);
        for (var ring = 0; ring < skin.Rings - 1; ring++)
            for (var side = 0; side < skin.Sides; side++)
            {
                var front = MathF.Sin((side + 1) * MathF.Tau / skin.Sides) * (PanelsBelow ? -1 : 1);
                if (skin.HasFace(ring, side) && front >= arc)
                    Quad(skin, places, ring, side);
            }
        return this;
    }

    private void Quad(RingedSkin skin, ReadOnlySpan<PuppetVertex> places, int ring, int side)
    {
        // Stitches fill the band. Faces without a pattern use an empty corner of the texture.
        var row = skin.Patterns[ring];
        var (low, high) = row > 0 ? ((row + 0.97f) / Stitches.Rows, (row + 0.03f) / Stitches.Rows) : (0.01f, 0.01f);
        var (left, right) = row > 0 ? (side * PatternRepeats / skin.Sides, (side + 1) * PatternRepeats / skin.Sides) : (0.01f, 0.01f);

        var (here, next) = (ring * skin.Sides + side, ring * skin.Sides + (side + 1) % skin.Sides);
        var (a, b, c, d) = (places[here], places[next], places[next + skin.Sides], places[here + skin.Sides]);
        (a.Pattern, b.Pattern, c.Pattern, d.Pattern) = (new(left, low), new(right, low), new(right, high), new(left, high));
        // The whole band has the paint of its first ring.
        (c.Red, c.Green, c.Blue, c.Group) = (d.Red, d.Green, d.Blue, d.Group) = (a.Red, a.Green, a.Blue, a.Group);
        if (skin.IsInsideOut)
            (b, d) = (d, b);
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    private void Triangle(in PuppetVertex a, in PuppetVertex b, in PuppetVertex c)
    {
        if (a.Position == b.Position || b.Position == c.Position || a.Position == c.Position)
            return;
        if (Brim is null)
        {
            corners.AddRange(a, b, c);
            return;
        }
        Span<PuppetVertex> left = stackalloc PuppetVertex[4];
        var count = Brim.Cut([a, b, c], left);
        for (var i = 2; i < count; i++)
            corners.AddRange(left[0], left[i - 1], left[i]);
    }

    private PuppetVertex Corner(RingedSkin skin, int ring, int side)
    {
        var place = skin.Places[ring, side];
        var normal = skin.Normal(ring, side) * 127;
        var (first, second, share) = Weights(place);
        var (red, green, blue) = skin.Paints[ring].Bytes();
        return new()
        {
            Position = place,
            NormalX = (sbyte)normal.X,
            NormalY = (sbyte)normal.Y,
            NormalZ = (sbyte)normal.Z,
            Softness = (sbyte)(Softness * 127),
            Red = red,
            Green = green,
            Blue = blue,
            Group = (byte)skin.Paints[ring].Tint,
            BoneA = (byte)first,
            BoneB = (byte)second,
            Weight = (byte)(Math.Clamp(share, 0, 1) * 255),
        };
    }
}
