using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Where an object is, as local values below its parent. World values are worked out when they are read.
/// </summary>
public class Transform
{
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Vector3 worldPosition;
    private Quaternion worldRotation = Quaternion.Identity;
    private Vector3 worldScale = Vector3.One;
    private bool stale = true;

    public SceneObject SceneObject { get; private set; } = null!;

    public Transform? Parent => SceneObject.Parent?.Transform;

    /// <summary>Where the object's origin lies in its parent's space.</summary>
    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value)
                return;
            localPosition = value;
            Changed();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            value = Maths.OrIdentity(value);
            if (localRotation == value)
                return;
            localRotation = value;
            Changed();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value)
                return;
            localScale = value;
            Changed();
        }
    }

    /// <summary>Place in the world.</summary>
    public Vector3 Position
    {
        get
        {
            Refresh();
            return worldPosition;
        }
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    public Quaternion Rotation
    {
        get
        {
            Refresh();
            return worldRotation;
        }
        set => LocalRotation = Parent is { } parent
            ? Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * Maths.OrIdentity(value))
            : value;
    }

    /// <summary>Scale in the world, exact as long as no turned child lies below an unevenly scaled parent.</summary>
    public Vector3 Scale
    {
        get
        {
            Refresh();
            return worldScale;
        }
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>Pitch, yaw and roll in degrees.</summary>
    public Vector3 Angles
    {
        get => Maths.ToEuler(Rotation);
        set => Rotation = Maths.Euler(value);
    }

    /// <summary>From local values to the world, for row vectors.</summary>
    public Matrix4x4 Matrix =>
        Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(worldRotation) * Matrix4x4.CreateTranslation(worldPosition);

    /// <summary>
    /// The same for drawing: what a <see cref="Body"/> carries is shown between its last two physics steps. Plain
    /// <see cref="Matrix"/> for all that stands still.
    /// </summary>
    public Matrix4x4 ShownMatrix
    {
        get
        {
            IsShownLate(out var matrix);
            return matrix;
        }
    }

    /// <summary>Whether <see cref="ShownMatrix"/> is still on its way, so that it changes though nothing is moved.</summary>
    internal bool IsShownLate(out Matrix4x4 matrix)
    {
        matrix = Matrix;
        for (var at = this; at is not null; at = at.Parent)
            if (at.Carrier is { } body && body.Link.IsShownElsewhere(out var way))
            {
                matrix *= way;
                return true;
            }
        return false;
    }

    /// <summary>The object's own body, while it is active.</summary>
    internal Body? Carrier { get; set; }

    /// <summary>
    /// Told when the world pose goes out of date, also through a parent. Told again only after somebody has read the new pose.
    /// </summary>
    internal Action<Transform>? Moved { get; set; }

    public void SetPose(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    /// <param name="above">World scale of the parent before: it keeps its size below the new one.</param>
    internal void SetPose(Vector3 position, Quaternion rotation, Vector3 above)
    {
        var parent = Parent;
        var now = parent?.Scale ?? Vector3.One;
        if (now != above)
        {
            var scale = localScale * above;
            LocalScale = new(Divide(scale.X, now.X), Divide(scale.Y, now.Y), Divide(scale.Z, now.Z));
        }
        SetPose(position, rotation);
    }

    /// <summary>From this object's space to the world.</summary>
    public Vector3 ToWorld(Vector3 local)
    {
        Refresh();
        return worldPosition + Vector3.Transform(worldScale * local, worldRotation);
    }

    public Vector3 ToLocal(Vector3 world)
    {
        Refresh();
        var turned = Vector3.Transform(world - worldPosition, Quaternion.Conjugate(worldRotation));
        return new(Divide(turned.X, worldScale.X), Divide(turned.Y, worldScale.Y), Divide(turned.Z, worldScale.Z));
    }

    public Vector3 ToWorldDirection(Vector3 local) => Vector3.Transform(local, Rotation);

    public Vector3 ToLocalDirection(Vector3 world) => Vector3.Transform(world, Quaternion.Conjugate(Rotation));

    public void LookAt(Vector3 target) => Rotation = Maths.Look(target - Position);

    /// <summary>The world pose must be worked out again, here and below.</summary>
    protected internal void Changed()
    {
        if (stale)
            return;
        stale = true;
        Moved?.Invoke(this);
        foreach (var child in SceneObject.ChildList)
            child.Transform.Changed();
    }

    protected internal virtual void ParentChanged() => Changed();

    /// <summary>Children came, went, woke, fell asleep or changed places.</summary>
    protected internal virtual void ChildrenChanged() { }

    /// <summary>Whether the world pose must be worked out before it is read.</summary>
    protected bool IsStale => stale;

    internal void Attach(SceneObject owner) => SceneObject = owner;

    /// <summary>Keeps the last world pose when the object leaves its parent for good.</summary>
    internal void Detach()
    {
        Refresh();
        (localPosition, localRotation) = (worldPosition, worldRotation);
    }

    private static float Divide(float value, float by) => by == 0 ? 0 : value / by;

    /// <summary>Works the world pose out if it is out of date, the parents' first.</summary>
    protected void Refresh()
    {
        if (!stale)
            return;
        if (Parent is { } parent)
        {
            parent.Refresh();
            worldPosition = parent.ToWorld(LocalPosition);
            worldRotation = Quaternion.Normalize(parent.worldRotation * localRotation);
            worldScale = parent.worldScale * localScale;
        }
        else
            (worldPosition, worldRotation, worldScale) = (LocalPosition, localRotation, localScale);
        stale = false;
    }
}
