/*
 * Puts terrain into the simulation as one proxy in the broad phase, plus a static body without
 * shapes that serves as the ground's side of each contact. When the tree pairs the tile with a
 * shape, ContactFilter calls Carry and rejects the pair, so the usual narrow phase skips it. Carry
 * searches the shape's deepest points through ProbeAlong and Probe, which registers a contact for
 * a point below the ground. Queries read the same grid: rays walk its squares, while overlaps and
 * sweeps test triangles as convex GroundPieces. HeightsChanged must follow a change of heights,
 * since the box and the kept contacts depend on them.
 */
using System.Numerics;
using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>
/// Terrain in the simulation. It makes its own contacts, from the ground's planes below a shape's deepest points. So nothing
/// catches on edges between triangles, and it costs a thousandth of a mesh.
/// </summary>
internal sealed class HeightTile : ITouchable
{
    /// <summary>Thickness of the solid ground below the lowest point, in metres.</summary>
    private const float Depth = 4;

    /// <summary>How far the search direction is tilted to find the other bottom corners of a box.</summary>
    private const float Tilt = 0.02f;

    private readonly World world;
    private readonly RigidBody staticBody;
    /// <summary>
    /// Stands in for a shape's id in the key of an arbiter, as the tile is no shape itself.
    /// </summary>
    private readonly ulong id = World.RequestId();

    public HeightTile(TerrainCollider owner, World world, GroundGrid grid)
    {
        (Owner, this.world, Grid) = (owner, world, grid);
        staticBody = world.CreateRigidBody();
        staticBody.MotionType = MotionType.Static;
        // CollisionPass finds the ground's collider by this tag, because the body has no shapes to
        // match with a contact's key.
        staticBody.Tag = owner;
        staticBody.Friction = WalkerFriction.Ground;
        world.DynamicTree.AddProxy(this, false);
    }

    public Collider Owner { get; }

    public GroundGrid Grid { get; }

    public int NodePtr { get; set; }

    public int SetIndex { get; set; } = -1;

    public JVector Velocity => JVector.Zero;

    public JBoundingBox WorldBoundingBox => new(
        Grid.Origin with { Y = Grid.Lowest - Depth },
        new Vector3(Grid.Origin.X + Grid.Width, Grid.Highest, Grid.Origin.Z + Grid.Length));

    public void Remove()
    {
        world.DynamicTree.RemoveProxy(this);
        world.Remove(staticBody);
    }

    /// <summary>
    /// The new heights must already be in the grid's array. Measure only widens the range, so
    /// lowering a peak leaves the box as tall as before.
    /// </summary>
    public void HeightsChanged(int column, int row, int columns, int rows)
    {
        if (Grid.Measure(column, row, columns, rows))
            world.DynamicTree.Update(this);
        foreach (var arbiter in staticBody.Contacts)
        {
            // Both corners are the body's centre, so this gives the one square below it. If
            // columns 10 to 12 changed, bodies centred in columns 7 to 15 are refreshed.
            var (left, right, near, far) = Grid.Squares(arbiter.Body2.Position, arbiter.Body2.Position);
            // Two squares more on each side, as a body is wider than its centre.
            if (right >= column - 2 && left <= column + columns + 2 && far >= row - 2 && near <= row + rows + 2)
            {
                // Old contacts would hold the body at the former height of the ground.
                arbiter.Body2.ClearContactCache();
                // Carry ignores sleeping bodies, so one left asleep would get no new contacts and
                // could hang in the air.
                arbiter.Body2.SetActivationState(true);
            }
        }
    }

    /// <summary>Creates the contacts between the ground and a shape that touches it.</summary>
    public void Carry(ColliderShape shape)
    {
        ref var data = ref shape.RigidBody!.Data;
        if (data.MotionType != MotionType.Dynamic || !data.IsActive)
            return;
        // Created by the first probe that finds the shape in the ground, then shared by the later
        // ones.
        Arbiter? arbiter = null;
        Probe(shape, -Vector3.UnitY, ref arbiter);
        var box = shape.WorldBoundingBox;
        var (left, right, near, far) = Grid.Squares(box.Min, box.Max);
        var last = Vector3.UnitY;
        for (var row = near; row < far; row++)
            for (var column = left; column < right; column++)
            {
                if (box.Min.Y > Grid.HighestOf(column, row))
                    continue;
                for (var side = 0; side < 2; side++)
                {
                    // The face only supplies a search direction. Probe then uses the plane below
                    // the point it finds, which may belong to another face.
                    var normal = Grid.Face(column, row, first: side == 0).Normal;
                    // Equal normals in a row lead to the same deepest points, so probing again
                    // would find nothing new.
                    if (normal == last && arbiter is not null)
                        continue;
                    last = normal;
                    ProbeAlong(shape, normal, ref arbiter);
                }
            }
    }

    public bool Cast(in JVector origin, in JVector direction, out JVector normal, out float way)
    {
        // Only faces that the ray passes downwards count, so a ray can leave the ground from
        // below. On a miss, the way may be 0 or infinite.
        var hit = Grid.Cast(origin, direction, out var up, out way);
        normal = up;
        return hit;
    }

    public bool Overlaps<T>(in T shape, in JQuaternion rotation, in JVector position) where T : ISupportMappable
    {
        ShapeHelper.CalculateBoundingBox(shape, rotation, position, out var box);
        var (left, right, near, far) = Grid.Squares(box.Min, box.Max);
        for (var row = near; row < far; row++)
            for (var column = left; column < right; column++)
                if (box.Min.Y <= Grid.HighestOf(column, row))
                    for (var side = 0; side < 2; side++)
                    {
                        // The depth makes a shape that is wholly below the surface still overlap,
                        // down to 4 m under the triangle.
                        var piece = new GroundPiece(Grid.Corners(column, row, first: side == 0), Depth);
                        if (NarrowPhase.Overlap(shape, piece, rotation, JQuaternion.Identity, position, JVector.Zero))
                            return true;
                    }
        return false;
    }

    public bool Sweep<T>(
        in T shape, in JQuaternion rotation, in JVector position, in JVector sweep, out JVector point, out JVector normal, out float way)
        where T : ISupportMappable
    {
        (point, normal, way) = (default, default, float.PositiveInfinity);
        ShapeHelper.CalculateBoundingBox(shape, rotation, position, out var box);
        // Covers the start and the end of the sweep, so squares passed in between are searched
        // too.
        box = JBoundingBox.CreateMerged(box, new(box.Min + sweep, box.Max + sweep));
        var (left, right, near, far) = Grid.Squares(box.Min, box.Max);
        for (var row = near; row < far; row++)
            for (var column = left; column < right; column++)
                if (box.Min.Y <= Grid.HighestOf(column, row))
                    for (var side = 0; side < 2; side++)
                    {
                        // Without depth, neighbouring pieces have no side walls to run into. A
                        // shape wholly below the surface doesn't touch them.
                        var piece = new GroundPiece(Grid.Corners(column, row, first: side == 0), 0);
                        if (NarrowPhase.Sweep(
                                shape, piece, rotation, JQuaternion.Identity, position, JVector.Zero, sweep, JVector.Zero,
                                out _, out var at, out var towards, out var free) && free < way)
                            (point, normal, way) = (at, towards, free);
                    }
        // The way stays infinite without a hit, and a hit at 1.3 lies beyond the sweep's end.
        return way <= 1;
    }

    /// <summary>
    /// Finds how deep a shape is in the ground, in metres along the ground's normal. Returns whether it is in the ground at all.
    /// </summary>
    public static bool FindDepth(
        GroundGrid grid, RigidBodyShape shape, Quaternion rotation, Vector3 position, out Vector3 normal, out float depth)
    {
        (normal, depth) = (Vector3.UnitY, 0);
        // The first pass looks straight down, the second against the normal of the face found. If
        // the second finds no point in the ground, the first result stands.
        for (var pass = 0; pass < 2; pass++)
        {
            shape.SupportMap(Vector3.Transform(-normal, Quaternion.Conjugate(rotation)), out var local);
            var point = Vector3.Transform(local, rotation) + position;
            if (!grid.FaceUnder(point.X, point.Z, out var face) || face.HeightAt(point.X, point.Z) <= point.Y)
                break;
            normal = face.Normal;
            depth = Vector3.Dot(normal, face.Corner - point);
        }
        return depth > 0;
    }

    private void ProbeAlong(ColliderShape shape, Vector3 normal, ref Arbiter? arbiter)
    {
        Probe(shape, -normal, ref arbiter);
        if (shape.OriginalShape is SphereShape || shape.Owner.AttachedBody is { NeverTips: true })
            return;
        // The other axis is used for steep normals, as a cross product with a nearly parallel
        // vector can't be normalised reliably. For a normal of (0, 1, 0), the four directions are
        // (±0.02, -1, ±0.02), one for each bottom corner of an upright box.
        var side = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.X) < 0.7f ? Vector3.UnitX : Vector3.UnitZ)) * Tilt;
        var other = Vector3.Cross(normal, side);
        Probe(shape, side + other - normal, ref arbiter);
        Probe(shape, side - other - normal, ref arbiter);
        Probe(shape, other - side - normal, ref arbiter);
        Probe(shape, -side - other - normal, ref arbiter);
    }

    private void Probe(ColliderShape shape, Vector3 direction, ref Arbiter? arbiter)
    {
        var point = shape.Farthest(direction);
        if (!Grid.FaceUnder(point.X, point.Z, out var face))
            return;
        var normal = face.Normal;
        // At a slope of 1, a point 0.2 m straight below the plane is 0.14 m deep along the normal.
        var depth = Vector3.Dot(normal, face.Corner - point);
        if (depth <= 0)
            return;
        if (arbiter is null)
            world.GetOrCreateArbiter(id, shape.ShapeId, staticBody, shape.RigidBody!, out arbiter);
        // The ground is the first body, so its point on the plane comes first and the normal
        // points towards the shape. HeightsChanged relies on this order too.
        world.RegisterContact(arbiter, point + depth * normal, point, normal);
    }

    /// <summary>A triangle of the ground with the solid ground below it.</summary>
    private readonly struct GroundPiece((Vector3 A, Vector3 B, Vector3 C) corners, float depth) : ISupportMappable
    {
        public void SupportMap(in JVector direction, out JVector result)
        {
            var (a, b, c) = (Vector3.Dot(corners.A, direction), Vector3.Dot(corners.B, direction), Vector3.Dot(corners.C, direction));
            result = a >= b && a >= c ? corners.A : b >= c ? corners.B : corners.C;
            // The solid extends straight down, so the same corner is farthest at the top and the
            // bottom, and only downward directions need the lower one.
            if (direction.Y < 0)
                result.Y -= depth;
        }

        public void GetCenter(out JVector point) =>
            point = (corners.A + corners.B + corners.C) / 3 - new Vector3(0, depth / 2, 0);
    }
}
