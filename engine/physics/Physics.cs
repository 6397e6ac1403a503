using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// A game's physical world. All questions see the poses of this moment, take a mask of layers and leave triggers out unless
/// asked for them; none allocates.
/// </summary>
public sealed class Physics(GameEngine engine) : EngineModule(engine)
{
    public const int AllLayers = -1;

    /// <summary>Metres a second, each second.</summary>
    public Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    /// <summary>Whether colliders of the two layers touch and set off each other's triggers. All do at first.</summary>
    public void SetTouching(int layer, int other, bool touching) { }

    public bool AreTouching(int layer, int other) => true;

    /// <summary>The nearest collider on the way. Colliders that contain the origin don't count.</summary>
    public bool Raycast(Vector3 origin, Vector3 direction, out RayHit hit, float distance = float.PositiveInfinity, int mask = AllLayers, bool triggers = false)
    {
        hit = default;
        return false;
    }

    /// <summary>Fills the list with all colliders on the way, nearest first.</summary>
    public int RaycastAll(Vector3 origin, Vector3 direction, List<RayHit> hits, float distance = float.PositiveInfinity, int mask = AllLayers, bool triggers = false)
    {
        hits.Clear();
        return 0;
    }

    /// <summary>A ray against this collider alone.</summary>
    public bool Raycast(Collider collider, Vector3 origin, Vector3 direction, out RayHit hit, float distance = float.PositiveInfinity)
    {
        hit = default;
        return false;
    }

    /// <summary>Fills the list with all colliders that reach into the sphere.</summary>
    public int OverlapSphere(Vector3 centre, float radius, List<Collider> found, int mask = AllLayers, bool triggers = false)
    {
        found.Clear();
        return 0;
    }

    /// <summary>Fills the list with all colliders that reach into the box.</summary>
    /// <param name="size">Whole lengths of the edges.</param>
    public int OverlapBox(Vector3 centre, Vector3 size, Quaternion rotation, List<Collider> found, int mask = AllLayers, bool triggers = false)
    {
        found.Clear();
        return 0;
    }

    /// <summary>The first collider that a moving box meets.</summary>
    /// <param name="size">Whole lengths of the edges.</param>
    public bool SweepBox(Vector3 centre, Vector3 size, Quaternion rotation, Vector3 direction, out RayHit hit, float distance, int mask = AllLayers, bool triggers = false)
    {
        hit = default;
        return false;
    }

    /// <summary>Whether two colliders, each at a pose of its object, reach into each other.</summary>
    /// <param name="direction">The shortest way out for the first one.</param>
    /// <param name="depth">How far it is that way, in metres.</param>
    public bool Penetration(
        Collider collider, Vector3 position, Quaternion rotation,
        Collider other, Vector3 otherPosition, Quaternion otherRotation,
        out Vector3 direction, out float depth)
    {
        (direction, depth) = (default, 0);
        return false;
    }
}
