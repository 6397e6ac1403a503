using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>Shows arrows above places in the world, and a pointer in front of the camera that turns to the nearest of them.</summary>
public interface IWorldTargetMarkManager : IBean
{
    /// <param name="offsetY">Height of the arrow above the target, in metres.</param>
    void AddTarget(SceneObject target, WorldTargetMarkGroup group, float offsetY);

    /// <returns>
    /// A number that identifies the arrow. -1 if the place is already marked, was reached before, or is too near to the player.
    /// </returns>
    int AddTarget(Vector3 worldPos, WorldTargetMarkGroup group, float offsetY);

    /// <summary>Removes an arrow for good: the same place can't be marked again for its group.</summary>
    void RemoveMark(WorldTargetMark worldTargetMark, bool refreshHorizontalPointer);

    /// <inheritdoc cref="RemoveMark"/>
    void RemoveMarkByTarget(SceneObject target);

    /// <summary>Removes an arrow, if it still exists. The same place can be marked again, even if the player has reached it.</summary>
    void RemoveMarkByHash(int hash);

    /// <summary>Removes all arrows of the group for good: their places can't be marked again for it.</summary>
    void RemoveMarksByGroup(WorldTargetMarkGroup group);

    /// <summary>Whether marks on the screen are not wanted in addition to the arrows.</summary>
    bool IsUIArrowsDisabled();

    /// <summary>Returns all arrows. The pointer turns to the first.</summary>
    IReadOnlyList<WorldTargetMark> GetMarks();
}
