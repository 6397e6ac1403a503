using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;

namespace Drelan.Engine;

/// <summary>
/// A shape that others touch. It belongs to the nearest <see cref="Drelan.Engine.Body"/> on its object or above, and stands
/// still without one. It is on its own object's layer and grows with the object's scale.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>No shape is thinner: metres.</summary>
    private protected const float Thinnest = 0.001f;

    private readonly Action<Transform> noteMove;
    private ColliderShape? shape;
    private RigidBody? stand;
    private Vector3 builtScale;
    private int builtLayer;
    private Vector3 offset;
    private bool isTrigger;
    private bool isStale;

    private protected Collider() => noteMove = _ => NoteMove();

    /// <summary>Lets everything through and reports who is inside.</summary>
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

    /// <summary>Of the shape's middle from the object's origin, in the object's space.</summary>
    public Vector3 Offset
    {
        get => offset;
        set
        {
            offset = value;
            MarkStale();
        }
    }

    /// <summary>The body it moves with, if any.</summary>
    public Body? Body => Home ?? SceneObject.GetAbove<Body>();

    /// <summary>The corners of the smallest upright box round it in the world.</summary>
    public virtual (Vector3 Lowest, Vector3 Highest) Bounds
    {
        get
        {
            World.Settle();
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

    /// <summary>Counts up with every activation, so that one that was off for a moment is told from one that stayed.</summary>
    internal uint Number { get; private set; }

    /// <summary>The last look for triggers that it has changed before, see <see cref="PhysicsWorld.NoteChange"/>.</summary>
    internal uint ChangedIn { get; set; }

    /// <summary>The body it has been counted to.</summary>
    internal Body? Home { get; private set; }

    /// <summary>What stands in the world for it, if anything does.</summary>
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

    /// <summary>Makes the bare shape, its middle at the origin.</summary>
    private protected abstract RigidBodyShape CreateShape(Vector3 scale);

    /// <summary>Puts the collider where its object is now.</summary>
    private protected virtual void Place()
    {
        var body = FindBody();
        if (body != Home)
        {
            LeaveBody();
            Home = body;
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
        else if (Home is null)
            PlaceAlone();
        else
            PlaceInBody(Home);
    }

    /// <summary>Takes it out of the world.</summary>
    private protected virtual void Withdraw()
    {
        if (shape is null)
            return;
        if (stand is not null)
            World.Solid.Remove(stand);
        else if (shape.RigidBody is { } rigid)
        {
            rigid.RemoveShape(shape, MassInertiaUpdateMode.Preserve);
            Home?.Link.ShapesChanged();
        }
        else
            World.Triggers.RemoveProxy(shape);
        (shape, stand) = (null, null);
    }

    /// <summary>The shape has other measures now.</summary>
    private protected void Reshape()
    {
        Withdraw();
        MarkStale();
    }

    /// <summary>Its place is looked at again before anybody asks.</summary>
    internal void MarkStale()
    {
        if (isStale || !IsActive)
            return;
        isStale = true;
        World.Await(this);
    }

    internal void Settle()
    {
        isStale = false;
        if (IsActive)
            Place();
    }

    internal void LeaveBody()
    {
        Withdraw();
        Home?.Colliders.Remove(this);
        Home = null;
    }

    /// <summary>The bare shape for a comparison at any pose, also of a collider that is in no world.</summary>
    internal RigidBodyShape ShapeAnywhere() => shape?.OriginalShape ?? CreateShape(Transform.Scale);

    private void NoteMove()
    {
        // Below the body that moves by itself, only what stands apart from it has to look where it is now.
        if (isTrigger || Home is not { Link.IsWriting: true } || Home.SceneObject != SceneObject)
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
        if (stand is not null)
        {
            if (position == (Vector3)stand.Data.Position && rotation == (Quaternion)stand.Data.Orientation)
                return;
            PhysicsWorld.Teleport(stand, position, rotation);
            World.NoteChange(this);
            return;
        }
        shape = new ColliderShape(this, CreateShape(builtScale));
        stand = World.CreateStand(this, position, rotation);
        // Last, since every later change of the pose would put it into the tree anew.
        stand.AddShape(shape, MassInertiaUpdateMode.Preserve);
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
