using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>
/// Collects the triangles of a mesh. A face is visible from the side to which <c>cross(b - a, c - a)</c> points. Settings hold
/// for everything that is added after them. Whole shapes are in <see cref="Solids"/>.
/// </summary>
public sealed class MeshBuilder(uint seed = 1)
{
    private readonly List<MeshVertex> corners = new(4096);

    /// <summary>The recipe's random numbers. A field, so that a recipe can hold it by reference.</summary>
    public SeededRandom Random = new(seed);

    /// <summary>Where the following shapes are placed.</summary>
    public Matrix4x4 Placement { get; set; } = Matrix4x4.Identity;

    /// <summary>How far the wind bends the following shapes, 0 to 1.</summary>
    public float Flex { get; set; }

    /// <summary>Height in metres over which flex grows from nothing at the root. With 0, all corners have the whole flex.</summary>
    public float FlexHeight { get; set; }

    /// <summary>How much faces differ from each other in brightness and warmth.</summary>
    public float ColourSpread { get; set; } = 0.06f;

    /// <summary>Glow of the following shapes, see <see cref="MeshVertex.Glow"/>.</summary>
    public byte Glow { get; set; }

    /// <summary>Returns the brightness at a place, for instance to darken the foot of walls. Null leaves colours as they are.</summary>
    public Func<Vector3, float>? Shade { get; set; }

    /// <summary>
    /// Begins a part, such as a branch or a flower. It gets random numbers of its own, so that it is at the same place at all levels of
    /// detail, however many numbers the parts before it have used.
    /// </summary>
    public void BeginPart(int number) => Random = new(seed * 100 + (uint)number);

    public MeshData Finish() => new(CollectionsMarshal.AsSpan(corners));

    public Color Vary(Color colour)
    {
        var value = 1 + Random.Spread(ColourSpread);
        var warmth = Random.Spread(ColourSpread) * 0.35f;
        return new(colour.R * (value + warmth), colour.G * value, colour.B * (value - warmth));
    }

    /// <param name="centre">If given, the face is turned so that it looks away from this point.</param>
    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Color colour, Vector3? centre = null) =>
        ExactTriangle(a, b, c, Vary(colour), centre);

    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color colour, Vector3? centre = null)
    {
        colour = Vary(colour);
        ExactTriangle(a, b, c, colour, centre);
        ExactTriangle(a, c, d, colour, centre);
    }

    /// <summary>Adds a triangle that is lit as if it faced along the given normal, as leaves and grass are.</summary>
    public void SoftTriangle(Vector3 a, Vector3 b, Vector3 c, Color colourA, Color colourB, Color colourC, Vector3 normal)
    {
        normal = Vector3.Normalize(Vector3.TransformNormal(normal, Placement));
        Emit(Vector3.Transform(a, Placement), normal, colourA);
        Emit(Vector3.Transform(b, Placement), normal, colourB);
        Emit(Vector3.Transform(c, Placement), normal, colourC);
    }

    /// <summary>
    /// Adds a triangle that shares its corners with its neighbours, for things that are too far away to show single faces.
    /// </summary>
    public void SharedTriangle(
        (Vector3 Place, Vector3 Normal, Color Colour) a, (Vector3 Place, Vector3 Normal, Color Colour) b,
        (Vector3 Place, Vector3 Normal, Color Colour) c)
    {
        foreach (var (place, normal, colour) in (ReadOnlySpan<(Vector3, Vector3, Color)>)[a, b, c])
            Emit(Vector3.Transform(place, Placement), Vector3.Normalize(Vector3.TransformNormal(normal, Placement)), colour);
    }

    private void ExactTriangle(Vector3 a, Vector3 b, Vector3 c, Color colour, Vector3? centre)
    {
        a = Vector3.Transform(a, Placement);
        b = Vector3.Transform(b, Placement);
        c = Vector3.Transform(c, Placement);
        var normal = Maths.Normal(Vector3.Cross(b - a, c - a) * 1000);
        if (normal == Vector3.Zero)
            return;
        if (centre is { } inside && Vector3.Dot(normal, (a + b + c) / 3 - Vector3.Transform(inside, Placement)) < 0)
            (b, c, normal) = (c, b, -normal);
        Emit(a, normal, colour);
        Emit(b, normal, colour);
        Emit(c, normal, colour);
    }

    private void Emit(Vector3 place, Vector3 normal, Color colour)
    {
        var shade = Shade?.Invoke(place) ?? 1;
        var flex = FlexHeight > 0 ? Flex * MathF.Pow(Math.Clamp(place.Y / FlexHeight, 0, 1), 1.5f) : Flex;
        corners.Add(new()
        {
            Position = place,
            NormalX = (sbyte)(normal.X * 127),
            NormalY = (sbyte)(normal.Y * 127),
            NormalZ = (sbyte)(normal.Z * 127),
            Flex = (sbyte)(flex * 127),
            Red = ToByte(colour.R * shade),
            Green = ToByte(colour.G * shade),
            Blue = ToByte(colour.B * shade),
            Glow = Glow,
        });
    }

    private static byte ToByte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255);
}
