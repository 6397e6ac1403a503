using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>One of the things in an <see cref="InstanceField"/>, placed in the world.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct FieldInstance
{
    public readonly Vector3 Position;
    public readonly float Scale;

    /// <summary>
    /// Two values in one: the fraction is the rotation as a share of a whole turn, the integer the slope of the ground ahead in
    /// steps of 0.05. See world.vert.
    /// </summary>
    private readonly float turnAndRise;
    private readonly Vector3 tint;

    /// <param name="yaw">Rotation about the vertical axis, in degrees.</param>
    /// <param name="tint">Factor for the mesh's colours. Grass takes the colour of the ground this way.</param>
    /// <param name="slope">Rise of the ground for each metre along x and z. The thing is tilted to lie close to the ground, and
    /// may be turned for that.</param>
    public FieldInstance(Vector3 position, float scale = 1, float yaw = 0, Color? tint = null, Vector2 slope = default)
    {
        var colour = tint ?? Color.White;
        (Position, Scale, turnAndRise, this.tint) =
            (position, scale, AlignWithSlope(Maths.Repeat(yaw / 360, 1), slope), new(colour.R, colour.G, colour.B));
    }

    private FieldInstance(in FieldInstance other, Vector3 position, float scale, float turnAndRise) =>
        (Position, Scale, this.turnAndRise, tint) = (position, scale, turnAndRise, other.tint);

    public float Yaw => Turn * 360;

    private float Turn => turnAndRise - MathF.Floor(turnAndRise);

    /// <summary>Returns the same thing at another height.</summary>
    public FieldInstance AtHeight(float height, Vector2 slope = default) =>
        new(this, Position with { Y = height }, Scale, AlignWithSlope(Turn, slope));

    /// <summary>Returns the same thing with its scale multiplied by a factor.</summary>
    internal FieldInstance Scaled(float factor) => new(this, Position, Scale * factor, turnAndRise);

    // Turns the thing up or down the slope, whichever is nearer to its own direction.
    private static float AlignWithSlope(float turn, Vector2 slope)
    {
        var rise = MathF.Round(MathF.Min(slope.Length(), 1) * 20);
        if (rise == 0)
            return turn;
        var ahead = MathF.Atan2(slope.X, slope.Y) / MathF.Tau;
        var isDown = MathF.Abs(Maths.Repeat(turn - ahead + 0.5f, 1) - 0.5f) > 0.25f;
        return Maths.Repeat(isDown ? ahead + 0.5f : ahead, 1) + (isDown ? -rise : rise);
    }

    internal const int Size = 32;
}

/// <summary>
/// Thousands of equal things that stand still, such as trees, grass or stones. They are no objects, so each takes 32 bytes and
/// next to no time. Their places are in the world, whatever the component's own object does.
/// </summary>
public sealed class InstanceField : Component
{
    private const float CellSize = 16;

    private readonly Dictionary<(int X, int Z), FieldCell> cells = [];
    private readonly List<Place> places = [];
    private readonly List<FieldCell> order = [];
    private Renderer? renderer;

    public Mesh Mesh { get; set; } = null!;

    /// <summary>Distance in metres at which the things have shrunk to nothing.</summary>
    public float Farthest { get; set; } = 600;

    public bool CastsShadow { get; set; } = true;

    /// <summary>Whether the things are reflected in water.</summary>
    public bool IsReflected { get; set; } = true;

    /// <summary>Whether slow machines may leave out some of the things, as of grass. Those added last are left out first.</summary>
    public bool MayThinOut { get; set; }

    public int Count => places.Count;

    internal List<FieldCell> Cells => order;

    /// <summary>Adds a thing and returns its number, which stays the same.</summary>
    public int Add(in FieldInstance instance)
    {
        var key = CellOf(instance.Position.X, instance.Position.Z);
        if (!cells.TryGetValue(key, out var cell))
        {
            cells[key] = cell = new FieldCell(order.Count);
            order.Add(cell);
        }
        places.Add(new(checked((ushort)cell.Order), checked((ushort)cell.Add(instance))));
        return places.Count - 1;
    }

    /// <summary>Frees spare memory after many things were added. Works on any thread as long as the component is not enabled yet.</summary>
    public void Settle()
    {
        places.TrimExcess();
        foreach (var cell in order)
            cell.Trim();
    }

    /// <summary>Shows or hides a thing, such as a tree that is felled and grows again.</summary>
    public void SetVisible(int number, bool visible) => order[places[number].Cell].SetVisible(places[number].Number, visible);

    /// <summary>A thing by its number, whether it is hidden or not.</summary>
    public FieldInstance this[int number]
    {
        get => order[places[number].Cell][places[number].Number];
        set => order[places[number].Cell][places[number].Number] = value;
    }

    /// <summary>Changes all things in a rectangle of the map, hidden or not. They have to keep their x and z.</summary>
    /// <param name="low">Smallest x and z of the rectangle.</param>
    /// <param name="change">Returns what stands there instead, or null to hide the thing.</param>
    public void Change(Vector2 low, Vector2 high, Func<FieldInstance, FieldInstance?> change)
    {
        var (first, last) = (CellOf(low.X, low.Y), CellOf(high.X, high.Y));
        for (var x = first.X; x <= last.X; x++)
            for (var z = first.Z; z <= last.Z; z++)
                if (cells.TryGetValue((x, z), out var cell))
                    cell.Change(low, high, change);
    }

    public void Clear()
    {
        cells.Clear();
        places.Clear();
        order.Clear();
    }

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        // Fields with the same mesh are kept side by side, so that they are drawn in one call.
        var last = renderer.Fields.FindLastIndex(other => other.Mesh == Mesh && other.Farthest == Farthest);
        renderer.Fields.Insert(last < 0 ? renderer.Fields.Count : last + 1, this);
    }

    protected override void OnDisabled() => renderer?.Fields.Remove(this);

    private static (int X, int Z) CellOf(float x, float z) => ((int)MathF.Floor(x / CellSize), (int)MathF.Floor(z / CellSize));

    /// <summary>
    /// Where a thing is stored: the index of its cell, and its index there. A land has hundreds of thousands, so this has to be small.
    /// </summary>
    private readonly record struct Place(ushort Cell, ushort Number);
}
