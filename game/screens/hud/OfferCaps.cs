using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Shows the keys of the interaction menu at the objects on which they act.</summary>
public sealed class OfferCaps : Component, IBean
{
    /// <summary>Height of a key above its object's position, in metres.</summary>
    private const float Height = 0.45f;

    [Inject] private readonly ICameraManager cameraManager = null!;

    public InteractMenuController Menu { get; set; } = null!;

    /// <summary>The images of the keys, one for each key of the menu.</summary>
    public IReadOnlyList<SceneObject> Caps { get; set; } = [];

    protected override void OnLateUpdate()
    {
        for (var i = 0; i < Caps.Count; i++)
        {
            var screen = Menu.GetPlace(i) is { } place ? cameraManager.WorldToScreenPoint(place + Vector3.UnitY * Height) : default;
            Caps[i].SetActive(screen.Z > 0);
            if (screen.Z > 0)
                Caps[i].Transform.Position = screen with { Z = 0 };
        }
    }
}
