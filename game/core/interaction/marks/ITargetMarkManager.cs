using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>
/// Points at places in the world from the flat screen: marks sit on what is seen and slide to the edge for the rest.
/// </summary>
public interface ITargetMarkManager : IBean
{
    /// <summary>Lets the default mark follow an object.</summary>
    /// <param name="shift">From the object's place to the marked point.</param>
    void SetDefaultTarget(SceneObject target, Vector3 shift);

    /// <summary>Marks the place a metre above the object.</summary>
    void SetDefaultTarget(SceneObject target);

    /// <summary>Puts the default mark there for half a second.</summary>
    void UpdateSetDefaultTargetPoint(Vector3 point);

    void ClearDefaultTarget();

    /// <summary>Reports where a target is. A mark goes when it has not been reported for half a second of game time.</summary>
    /// <param name="targetType">One of <see cref="SelectiveStrings.TargetMarkType"/>; another one than before makes a new mark.</param>
    /// <param name="offset">Kept from the first report.</param>
    void SetTarget(string targetType, int targetID, Vector3 position, Vector3 offset);

    void SetTarget(string targetType, int targetID, Vector3 position);

    /// <param name="value">The share of health that is left.</param>
    void UpdateHealthBar(int targetID, float value);

    TargetMarkInfo? GetTargetMarkInfo(string targetName);
}
