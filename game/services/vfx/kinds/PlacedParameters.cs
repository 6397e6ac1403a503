/*
 * Holds the data that placed effects and their renderers read. An object can be reused: the Set
 * overloads overwrite its values in place, and those without a type keep the key and instance
 * number. LightningRendererController holds on to the object it was given, so later changes to
 * that object reach a running flash.
 */
using System.Numerics;

namespace Drelan.Kesh.Global.VFX;

public class SimplePointVFXParameters : VFXParameters
{
    public Vector3 Position;

    /// <summary>
    /// Leaves the key at "None", which VFXManager ignores, until a type is set.
    /// </summary>
    public SimplePointVFXParameters() { }

    public SimplePointVFXParameters(string type) : base(type, 1) { }

    public void Set(Vector3 position) => Position = position;
}

public class SimpleDirectedVFXParameters : VFXParameters
{
    public Vector3 Position;
    public Vector3 Direction;

    public SimpleDirectedVFXParameters() { }

    public SimpleDirectedVFXParameters(string type) : base(type, 0) { }

    public void Set(Vector3 position, Vector3 direction) => (Position, Direction) = (position, direction);
}

public class SizedExplosionParametrs : SimplePointVFXParameters
{
    /// <summary>Radius of the explosion, in metres.</summary>
    public float Radius;

    /// <summary>
    /// The inherited overload that takes just a position keeps the previous radius.
    /// </summary>
    public void Set(Vector3 position, float radius) => (Position, Radius) = (position, radius);
}

public enum VoidZonePlacementType
{
    Round = 0,
    Box = 1,
}

/// <summary>
/// The overload of Set chooses the shape: a size makes a box, a radius makes a round zone. Values
/// of the other shape stay as they were, but VoidZoneRendererController does not read them. After a
/// box is reset as round, for example, its old Rotation remains and the renderer uses identity.
/// </summary>
public class VoidZoneEffectParametrs : SimplePointVFXParameters
{
    public VoidZonePlacementType PlacementType;
    public Quaternion Rotation = Quaternion.Identity;
    public float Radius;
    public Vector3 Size;

    public void Set(Vector3 position, Quaternion rotation, Vector3 size) =>
        (PlacementType, Position, Rotation, Size) = (VoidZonePlacementType.Box, position, rotation, size);

    public void Set(Vector3 position, float radius) => (PlacementType, Position, Radius) = (VoidZonePlacementType.Round, position, radius);
}

public class ShotTracerVFXParameters : VFXParameters
{
    public ShotTracerVFXParameters() { }

    public ShotTracerVFXParameters(string type) : base(type, 0) { }

    public Vector3 Position { get; set; }

    public Vector3 Direction { get; set; }

    /// <summary>Distance that the shot flies, in metres.</summary>
    public float Length { get; set; }

    /// <summary>Factor for the width of the template. -1 leaves the width unchanged.</summary>
    public float WidthMultiplier { get; set; } = -1;

    /// <summary>The muzzle, at which the trace begins while it is visible.</summary>
    public Transform? Muzzle { get; set; }

    public void Set(Vector3 position, Vector3 direction, float length, Transform? muzzle, float widthMultiplier)
    {
        (Position, Direction, Length, Muzzle) = (position, direction, length, muzzle);
        WidthMultiplier = widthMultiplier;
    }

    /// <summary>
    /// Leaves WidthMultiplier alone, so a reused object keeps the factor from its last change,
    /// while the overload without a type replaces it.
    /// </summary>
    public void Set(string type, int identificator, Vector3 position, Vector3 direction, float length, Transform? muzzle)
    {
        Set(type, identificator);
        (Position, Direction, Length, Muzzle) = (position, direction, length, muzzle);
    }
}

public class SimpleLightningVFXParameters(string type) : VFXParameters(type, 0)
{
    public Vector3 Start { get; set; }

    public Vector3 End { get; set; }

    /// <summary>
    /// The renderer reads both ends anew for each bolt, so a call during a flash moves the bolts
    /// still to come.
    /// </summary>
    public void Set(Vector3 start, Vector3 end) => (Start, End) = (start, end);
}
