using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;

namespace Drelan.Kesh.Global.Preferences;

/// <summary>Tells the player, while there is still something to be done, that his game can't be saved any more.</summary>
[Singleton]
public sealed class SaveWarning : Component, IBean
{
    private const string SavesNotKeptMessageKey = "Saves are not kept.";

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
