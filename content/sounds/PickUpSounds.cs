using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Content.Sounds;

/// <summary>Plays a sound when the player picks something up. What he picks up in the same frame is heard once.</summary>
[Singleton]
public sealed class PickUpSounds : Component, IPostResolved
{
    [Inject] private readonly AnnouncementsManager announcements = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;

    private bool hasPicked;

    public void PostResolved() => announcements.PickedUp = () => hasPicked = true;

    protected override void OnLateUpdate()
    {
        if (hasPicked)
            playerManager.GetLocalPlayer()?.SceneObject.Get<FigureSounds>()?.Pick();
        hasPicked = false;
    }
}
