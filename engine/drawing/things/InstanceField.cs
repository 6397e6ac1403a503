using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>One of the many of an <see cref="InstanceField"/>, in the world.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct FieldInstance
{
    public readonly Vector3 Position;
    public readonly float Scale;

    /// <summary>Behind the point how far it is turned, before it how steeply the ground rises ahead of it: see world.vert.</summary>
    private readonly float turnAndRise;
    private readonly Vector3 tint;

    /// <param name="yaw">Degrees.</param>
    /// <param name="tint">Multiplies the mesh's colours. Grass takes the ground's colour this way.</param>
    /// <param name="slope">How fast the ground rises along x and z, for what is to lie close to it and may be turned for that.</param>
    public FieldInstance(Vector3 position, float scale = 1, float yaw = 0, Color? tint = null, Vector2 slope = default)
    {
        var colour = tint ?? Color.White;
        (Position, Scale, turnAndRise, this.tint) = (position, scale, Lie(Maths.Repeat(yaw / 360, 1), slope), new(colour.R, colour.G, colour.B));
    }

    private FieldInstance(in FieldInstance other, Vector3 position, float scale, float turnAndRise) =>
        (Position, Scale, this.turnAndRise, tint) = (position, scale, turnAndRise, other.tint);

    public float Yaw => Turn * 360;

    private float Turn => turnAndRise - MathF.Floor(turnAndRise);

    /// <summary>The same, at another height.</summary>
    public FieldInstance AtHeight(float height, Vector2 slope = default) => new(this, Position with { Y = height }, Scale, Lie(Turn, slope));

    /// <summary>The same, so many times as large.</summary>
    internal FieldInstance Scaled(float factor) => new(this, Position, Scale * factor, turnAndRise);

    // It looks up or down the slope, whichever is nearer to where it looked.
    private static float Lie(float turn, Vector2 slope)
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
/// Thousands of one kind that stand still: trees, grass, stones. They are no objects, so each costs 32 bytes and next to no
/// time. Places are in the world, whatever the component's own object does.
/// </summary>
public sealed class InstanceField : Component
{
    private const float CellSize = 16;

    private readonly Dictionary<(int X, int Z), FieldCell> cells = [];
    private readonly List<Place> places = [];
    private readonly List<FieldCell> order = [];
    private Renderer? renderer;

    public Mesh Mesh { get; set; } = null!;

    /// <summary>Metres at which they have shrunk to nothing.</summary>
    public float Farthest { get; set; } = 600;

    public bool CastsShadow { get; set; } = true;

    /// <summary>Seen in the water.</summary>
    public bool IsReflected { get; set; } = true;

    /// <summary>Weak machines may leave some of them out, as with grass. Those added last go first.</summary>
    public bool MayThinOut { get; set; }

    public int Count => places.Count;

    internal List<FieldCell> Cells => order;

    /// <summary>Adds one and gives its number, which stays the same.</summary>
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

    /// <summary>All have been added for now: keeps no room for more. On any thread as long as the component is not enabled yet.</summary>
    public void Settle()
    {
        places.TrimExcess();
        foreach (var cell in order)
            cell.Trim();
    }

    /// <summary>Shows or hides one, as a tree that is felled and grows again.</summary>
    public void SetVisible(int number, bool visible) => order[places[number].Cell].SetVisible(places[number].Number, visible);

    /// <summary>Where and how it stands, also while it is hidden.</summary>
    public FieldInstance this[int number]
    {
        get => order[places[number].Cell][places[number].Number];
        set => order[places[number].Cell][places[number].Number] = value;
    }

    /// <summary>Changes all that stand in an upright area, hidden or not. They must stay at their place on the map.</summary>
    /// <param name="low">Smallest x and z.</param>
    /// <param name="change">Gives what is to stand there instead; nothing hides it.</param>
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
        // Fields of one mesh stand together: they are drawn in one call.
        var last = renderer.Fields.FindLastIndex(other => other.Mesh == Mesh && other.Farthest == Farthest);
        renderer.Fields.Insert(last < 0 ? renderer.Fields.Count : last + 1, this);
    }

    protected override void OnDisabled() => renderer?.Fields.Remove(this);

    private static (int X, int Z) CellOf(float x, float z) => ((int)MathF.Floor(x / CellSize), (int)MathF.Floor(z / CellSize));

    /// <summary>One instance: its cell in the order of cells, and its number there. A whole land has hundreds of thousands.</summary>
    private readonly record struct Place(ushort Cell, ushort Number);
}
