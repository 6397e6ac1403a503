using System.Numerics;

namespace Drelan.Engine;

/// <summary>An object's position, rotation and scale, relative to its parent. World values are computed when they are read.</summary>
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

    /// <summary>The position in the world.</summary>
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

    /// <summary>The scale in the world. Only exact if no rotated object lies below an unevenly scaled parent.</summary>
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

    /// <summary>Pitch (x), yaw (y) and roll (z) in the world, in degrees.</summary>
    public Vector3 Angles
    {
        get => Maths.ToEuler(Rotation);
        set => Rotation = Maths.Euler(value);
    }

    /// <summary>Transforms from the object's space to the world, for row vectors.</summary>
    public Matrix4x4 Matrix =>
        Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(worldRotation) * Matrix4x4.CreateTranslation(worldPosition);

    /// <summary>
    /// Like <see cref="Matrix"/>, but for drawing: an object with a <see cref="Body"/>, or below one, is shown between the poses of the
    /// last two physics steps.
    /// </summary>
    public Matrix4x4 ShownMatrix
    {
        get
        {
            IsShownLate(out var matrix);
            return matrix;
        }
    }

    /// <summary>
    /// Whether <see cref="ShownMatrix"/> differs from <see cref="Matrix"/>, because a body on the way is shown between two physics steps.
    /// It then changes from frame to frame although no transform does.
    /// </summary>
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

    /// <summary>The object's own body while that is active, otherwise null.</summary>
    internal Body? Carrier { get; set; }

    /// <summary>Called when the world pose becomes outdated, also through a parent. Called again only after that pose was read.</summary>
    internal Action<Transform>? Moved { get; set; }

    public void SetPose(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    /// <param name="above">World scale of the previous parent. The object keeps its size below the new one.</param>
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

    /// <summary>Converts a position from the object's space to the world.</summary>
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

    /// <summary>Marks the world pose of this object and of everything below it as outdated.</summary>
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

    /// <summary>Called when children were added, removed, switched on or off, or reordered.</summary>
    protected internal virtual void ChildrenChanged() { }

    /// <summary>Whether the world pose is outdated.</summary>
    protected bool IsStale => stale;

    internal void Attach(SceneObject owner) => SceneObject = owner;

    /// <summary>Makes the last world pose the local one, for an object that is destroyed and has left its parent.</summary>
    internal void Detach()
    {
        Refresh();
        (localPosition, localRotation) = (worldPosition, worldRotation);
    }

    private static float Divide(float value, float by) => by == 0 ? 0 : value / by;

    /// <summary>Computes the world pose if it is outdated, after those of the parents.</summary>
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
