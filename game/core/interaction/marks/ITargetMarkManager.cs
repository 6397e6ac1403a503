using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>
/// Shows marks on the screen for places in the world. A mark lies over its place, or at the edge of the screen if the place is out
/// of view.
/// </summary>
public interface ITargetMarkManager : IBean
{
    /// <summary>Makes the default mark follow an object.</summary>
    /// <param name="shift">Offset of the marked point from the object's position, in metres.</param>
    void SetDefaultTarget(SceneObject target, Vector3 shift);

    /// <summary>Makes the default mark follow the point one metre above an object.</summary>
    void SetDefaultTarget(SceneObject target);

    /// <summary>Shows the default mark at a point for half a second.</summary>
    void UpdateSetDefaultTargetPoint(Vector3 point);

    void ClearDefaultTarget();

    /// <summary>
    /// Reports the position of a target, and creates its mark if needed. A mark that is not reported for half a second of game time
    /// disappears.
    /// </summary>
    /// <param name="targetType">
    /// One of <see cref="SelectiveStrings.TargetMarkType"/>. If it differs from the last report, the mark is replaced.
    /// </param>
    /// <param name="offset">Offset of the marked point from the position, in metres. Only the first report of a mark sets it.</param>
    void SetTarget(string targetType, int targetID, Vector3 position, Vector3 offset);

    void SetTarget(string targetType, int targetID, Vector3 position);

    /// <param name="value">The remaining health, from 0 to 1.</param>
    void UpdateHealthBar(int targetID, float value);

    TargetMarkInfo? GetTargetMarkInfo(string targetName);
}
