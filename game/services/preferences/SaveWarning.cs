using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;

namespace Drelan.Kesh.Global.Preferences;

/// <summary>Warns the player as soon as the game can no longer be saved, while there is still time to do something about it.</summary>
[Singleton]
public sealed class SaveWarning : Component, IBean
{
    public const string SavesNotKeptMessageKey = "Saves are not kept.";

    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private bool keptSaves = true;

    protected override void OnUpdate()
    {
        var keepsSaves = Engine.Module<SaveStore>().KeepsSaves;
        if (keptSaves && !keepsSaves)
            announcementsManager.TellInTurn(localizationManager.Translate(SavesNotKeptMessageKey));
        keptSaves = keepsSaves;
    }
}
