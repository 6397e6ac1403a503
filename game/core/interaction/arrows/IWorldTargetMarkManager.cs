using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>Puts arrows over places in the world, and a pointer before the camera that turns to the nearest.</summary>
public interface IWorldTargetMarkManager : IBean
{
    /// <param name="offsetY">How many metres above the target it hangs.</param>
    void AddTarget(SceneObject target, WorldTargetMarkGroup group, float offsetY);

    /// <returns>What the arrow is known by, or -1 when the place is marked already, was reached before, or is too near.</returns>
    int AddTarget(Vector3 worldPos, WorldTargetMarkGroup group, float offsetY);

    /// <summary>Removes it for good: its place is never marked again for that group.</summary>
    void RemoveMark(WorldTargetMark worldTargetMark, bool refreshHorizontalPointer);

    /// <inheritdoc cref="RemoveMark"/>
    void RemoveMarkByTarget(SceneObject target);

    /// <summary>Removes it for now: the same place can be marked again, even if it has been reached.</summary>
    void RemoveMarkByHash(int hash);

    /// <summary>Removes all arrows of the group for good.</summary>
    void RemoveMarksByGroup(WorldTargetMarkGroup group);

    /// <summary>Whether arrows are enough, and no marks on the screen are wanted beside them.</summary>
    bool IsUIArrowsDisabled();

    /// <summary>All arrows; the pointer turns to the first.</summary>
    IReadOnlyList<WorldTargetMark> GetMarks();
}
