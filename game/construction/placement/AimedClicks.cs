using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Recognises the second click of a double click while the player aims with the camera. A quick click after a turn is a click of its own,
/// so players can build or take down piece after piece as fast as they aim.
/// </summary>
internal sealed class AimedClicks : ISubBean
{
    /// <summary>
    /// Cosine of the angle by which the player has to turn to aim at something else: 4 degrees, more than a hand shakes during a double
    /// click.
    /// </summary>
    private const float SameAim = 0.9976f;

    [Inject] private readonly ICameraManager cameraManager = null!;

    private readonly ClickTimer sinceChange = new();
    private Vector3 aim;

    public bool IsDoubleClick => sinceChange.IsDoubleClick && Vector3.Dot(aim, cameraManager.GetGameCameraForward()) > SameAim;

    /// <summary>Has to be called when a click would now do something else than before.</summary>
    public void NoteChange()
    {
        sinceChange.Restart();
        aim = cameraManager.GetGameCameraForward();
    }
}
