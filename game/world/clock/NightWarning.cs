using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.SpiritManager;

namespace Drelan.Kesh.Global.Clock;

/// <summary>
/// Warns the player of the night once each evening, while there is still light to go home or to make a fire. Players who enter the world
/// during these hours are warned, too, as they may not know what time it is there.
/// </summary>
[Singleton]
public sealed class NightWarning : Component, IBean
{
    /// <summary>The hour at which the evening's colours begin to show. Four minutes are left until it is dark at 21:00.</summary>
    private const float FirstHour = 19;

    /// <summary>The hour from which the player could no longer do much before it is dark.</summary>
    private const float LastHour = 20.25f;

    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly ILoadingUIController loadingUIController = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;
    [Inject] private readonly ISpiritManager spiritManager = null!;

    private bool isWarned;

    private bool IsEvening => Engine.Module<Renderer>().Day.Hour is >= FirstHour and < LastHour;

    protected override void OnUpdate()
    {
        if (!IsEvening)
            isWarned = false;
        else if (!isWarned && CanAct())
        {
            isWarned = true;
            announcementsManager.TellInTurn(localizationManager.Translate("NIGHT COMES"), Theme.Honey, () => IsEvening);
        }
    }

    /// <summary>
    /// Whether the player is in the world of the living and free to do what he likes. While the world is loading, the hour may still be
    /// that of another world.
    /// </summary>
    private bool CanAct() =>
        !loadingUIController.IsOpen() && !tutorialManager.IsTutorialActive() && spiritManager.GetActive() == WorldType.Real;
}
