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

    /// <summary>The tool bar. A key on it or at its edge would look like one of its own, and is hidden.</summary>
    public SceneObject ToolBar { get; set; } = null!;

    protected override void OnLateUpdate()
    {
        var aside = 0f;
        for (var i = 0; i < Caps.Count; i++)
        {
            var screen = Menu.GetPlace(i) is { } place ? cameraManager.WorldToScreenPoint(place + Vector3.UnitY * Height) : default;
            // A thing with several options, such as a bed, has their keys side by side.
            aside = i > 0 && Menu.GetPlace(i) == Menu.GetPlace(i - 1) ? aside + Caps[i].Rect().ScreenRect.Width : 0;
            screen.X += aside;
            var isShown = screen.Z > 0
                && !ToolBar.Rect().ScreenRect.Shrink(-Caps[i].Rect().ScreenRect.Height).Contains(new(screen.X, screen.Y));
            Caps[i].SetActive(isShown);
            if (isShown)
                Caps[i].Transform.Position = screen with { Z = 0 };
        }
    }
}
