using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Keeps the name over a head readable from afar, and from growing into the picture from near.</summary>
public sealed class NameTag : Component
{
    /// <summary>Height of the letters for each metre to the camera: about a twenty-fifth of the picture.</summary>
    private const float Share = 0.044f;

    private const float Least = 0.14f;
    private const float Most = 4;

    /// <summary>Metres from which on trees don't hide it.</summary>
    private const float Far = 14;

    private ICameraManager cameraManager = null!;
    private WorldText text = null!;

    protected override void OnStart() =>
        (cameraManager, text) = (SceneContext.Instance.GetBean<ICameraManager>(), SceneObject.Get<WorldText>()!);

    protected override void OnLateUpdate()
    {
        if (!text.Enabled)
            return;
        var distance = Vector3.Distance(cameraManager.GetGameCameraPosition(), Transform.Position);
        text.Height = Math.Clamp(distance * Share, Least, Most);
        // It grows upwards, away from the head.
        text.Offset = new(0, text.Height / 2, 0);
        text.OnTop = distance > Far;
    }
}
