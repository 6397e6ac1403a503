using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;

namespace Drelan.Engine;

/// <summary>
/// A shape that others collide with. It belongs to the nearest <see cref="Drelan.Engine.Body"/> on its object or above, and
/// stands still if there is none. It uses the layer and the scale of its own object.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>Smallest thickness of a shape, in metres.</summary>
    private protected const float Thinnest = 0.001f;

    private readonly Action<Transform> noteMove;
    private ColliderShape? shape;
    private RigidBody? staticBody;
    private Vector3 builtScale;
    private int builtLayer;
    private Vector3 offset;
    private bool isTrigger;
    private bool isStale;

    private protected Collider() => noteMove = _ => NoteMove();

    /// <summary>Whether the collider lets everything through and only reports who is inside.</summary>
    public bool IsTrigger
    {
        get => isTrigger;
        set
        {
            if (isTrigger == value)
                return;
            isTrigger = value;
            Reshape();
        }
    }

    /// <summary>Offset of the shape's centre from the object's origin, in the object's space.</summary>
    public Vector3 Offset
    {
        get => offset;
        set
        {
            offset = value;
            MarkStale();
        }
    }

    /// <summary>Opposite corners of the smallest box round the collider that is parallel to the axes of the world.</summary>
    public virtual (Vector3 Lowest, Vector3 Highest) Bounds
    {
        get
        {
            World.SyncToSimulation();
            var at = shape;
            if (at is null)
            {
                at = new(this, CreateShape(Transform.Scale));
                at.Put(Transform.ToWorld(offset), Transform.Rotation);
            }
            at.UpdateWorldBoundingBox();
            return (at.WorldBoundingBox.Min, at.WorldBoundingBox.Max);
        }
    }

    /// <summary>
    /// Number of the last activation; every activation gets a higher one. Shows whether the collider was disabled for a moment.
    /// </summary>
    internal uint Number { get; private set; }

    /// <summary>The trigger pass for which the collider was last marked as changed, see <see cref="PhysicsWorld.NoteChange"/>.</summary>
    internal uint ChangedIn { get; set; }

    /// <summary>
    /// The body that the collider is attached to, or null. Unlike <see cref="Body"/>, not up to date until the collider is placed.
    /// </summary>
    internal Body? AttachedBody { get; private set; }

    /// <summary>What queries can find of this collider, or null while it is not placed.</summary>
    internal virtual ITouchable? Touchable => shape;

    private protected PhysicsWorld World => Engine.Physics.World;

    protected sealed override void OnEnabled()
    {
        Number = World.NextNumber();
        Transform.Moved += noteMove;
        MarkStale();
    }

    protected sealed override void OnDisabled()
    {
        Transform.Moved -= noteMove;
        LeaveBody();
    }

    /// <summary>Creates the shape, centred on the origin.</summary>
    private protected abstract RigidBodyShape CreateShape(Vector3 scale);

    /// <summary>Puts the collider where its object is now.</summary>
    private protected virtual void Place()
    {
        var body = FindBody();
        if (body != AttachedBody)
        {
            LeaveBody();
            AttachedBody = body;
            body?.Colliders.Add(this);
        }
        PhysicsWorld.Check(Transform.Position);
        var scale = Transform.Scale;
        if (shape is not null && scale != builtScale)
            Withdraw();
        builtScale = scale;
        if (shape is null || builtLayer != SceneObject.Layer)
            World.NoteChange(this);
        builtLayer = SceneObject.Layer;
        if (isTrigger)
            PlaceTrigger();
        else if (AttachedBody is null)
            PlaceAlone();
        else
            PlaceInBody(AttachedBody);
    }

    /// <summary>Removes the shape from the simulation.</summary>
    private protected virtual void Withdraw()
    {
        if (shape is null)
            return;
        if (staticBody is not null)
            World.Solid.Remove(staticBody);
        else if (shape.RigidBody is { } rigid)
        {
            rigid.RemoveShape(shape, MassInertiaUpdateMode.Preserve);
            AttachedBody?.Link.ShapesChanged();
        }
        else
            World.Triggers.RemoveProxy(shape);
        (shape, staticBody) = (null, null);
    }

    /// <summary>Builds the shape again, after its size or kind has changed.</summary>
    private protected void Reshape()
    {
        Withdraw();
        MarkStale();
    }

    /// <summary>Lets the collider be placed again before the next physics step or query.</summary>
    internal void MarkStale()
    {
        if (isStale || !IsActive)
            return;
        isStale = true;
        World.Await(this);
    }

    internal void SyncToSimulation()
    {
        isStale = false;
        if (IsActive)
            Place();
    }

    internal void LeaveBody()
    {
        Withdraw();
        AttachedBody?.Colliders.Remove(this);
        AttachedBody = null;
    }

    /// <summary>Returns the shape for a comparison at any pose. Works for colliders that are not in the world, too.</summary>
    internal RigidBodyShape ShapeAnywhere() => shape?.OriginalShape ?? CreateShape(Transform.Scale);

    private void NoteMove()
    {
        // While the physics move the body, solid colliders on the body's own object move with it by themselves.
        if (isTrigger || AttachedBody is not { Link.IsWriting: true } || AttachedBody.SceneObject != SceneObject)
            MarkStale();
    }

    private Body? FindBody()
    {
        for (var at = Transform; at is not null; at = at.Parent)
            if (at.Carrier is { } body)
                return body;
        return null;
    }

    private void PlaceTrigger()
    {
        var isNew = shape is null;
        shape ??= new ColliderShape(this, CreateShape(builtScale));
        if (!shape.Put(Transform.ToWorld(offset), Transform.Rotation) && !isNew)
            return;
        World.NoteChange(this);
        if (isNew)
        {
            shape.UpdateWorldBoundingBox();
            World.Triggers.AddProxy(shape, false);
        }
        else
            World.Triggers.Update(shape);
    }

    private void PlaceAlone()
    {
        var (position, rotation) = (Transform.ToWorld(offset), Transform.Rotation);
        if (staticBody is not null)
        {
            if (position == (Vector3)staticBody.Data.Position && rotation == (Quaternion)staticBody.Data.Orientation)
                return;
            PhysicsWorld.Teleport(staticBody, position, rotation);
            World.NoteChange(this);
            return;
        }
        shape = new ColliderShape(this, CreateShape(builtScale));
        staticBody = World.CreateStaticBody(this, position, rotation);
        // The shape is added last, as every later change of the pose would update the tree again.
        staticBody.AddShape(shape, MassInertiaUpdateMode.Preserve);
    }

    private void PlaceInBody(Body body)
    {
        var turnBack = Quaternion.Conjugate(body.Transform.Rotation);
        var position = Vector3.Transform(Transform.ToWorld(offset) - body.Transform.Position, turnBack) - body.Link.Centre;
        var rotation = body.SceneObject == SceneObject ? Quaternion.Identity : Quaternion.Normalize(turnBack * Transform.Rotation);
        if (shape is null)
        {
            shape = new ColliderShape(this, CreateShape(builtScale));
            shape.Put(position, rotation);
            body.Link.RigidOrNew.AddShape(shape, MassInertiaUpdateMode.Preserve);
            body.Link.ShapesChanged();
        }
        else if (shape.Put(position, rotation))
        {
            World.Solid.DynamicTree.Update(shape);
            World.NoteChange(this);
        }
    }
}
