using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>
/// Scales the name over an avatar's head by its distance to the camera, so that it is readable from afar and not huge up close.
/// </summary>
public sealed class NameTag : Component
{
    /// <summary>
    /// Height of the letters per metre of distance to the camera. They take up about a twenty-fifth of the picture's height.
    /// </summary>
    private const float HeightPerMetre = 0.044f;

    private const float MaxHeight = 4;

    /// <summary>
    /// Distance to the camera, in metres, up to which the name is hidden. A player who stands this close is mostly below the picture, and
    /// his name would lie over the buttons at its lower edge. The name has its full size from one metre further away.
    /// </summary>
    private const float HiddenDistance = 1;

    /// <summary>
    /// Distance to the camera, in metres, from which the name is drawn on top of everything, so that trees don't hide it.
    /// </summary>
    private const float OnTopDistance = 14;

    private ICameraManager cameraManager = null!;
    private WorldText text = null!;

    protected override void OnStart() =>
        (cameraManager, text) = (SceneContext.Instance.GetBean<ICameraManager>(), SceneObject.Get<WorldText>()!);

    protected override void OnLateUpdate()
    {
        if (!text.Enabled)
            return;
        var distance = Vector3.Distance(cameraManager.GetGameCameraPosition(), Transform.Position);
        text.Height = Math.Min(distance * HeightPerMetre, MaxHeight) * Math.Clamp(distance - HiddenDistance, 0, 1);
        // Keep the lower edge in place: the text grows upwards, away from the head.
        text.Offset = new(0, text.Height / 2, 0);
        text.OnTop = distance > OnTopDistance;
    }
}
