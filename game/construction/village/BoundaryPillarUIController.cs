using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;

namespace Drelan.Kesh.Mission.UiBoundaryPillar;

[Singleton]
public sealed class BoundaryPillarUIController : BaseUIController, IBoundaryPillarUIController
{
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly BoundaryPillarView view = null!;

    /// <summary>Level of the village that the open screen shows. Null while it is closed.</summary>
    private int? shownLevel;

    public void RefreshContent(BoundaryPostTrigger post)
    {
        // A friend may have enlarged the village just before the player clicks.
        if (shownLevel is { } before && before != post.CurrentLevel)
            view.UpgradeButton.NoteChange();
        shownLevel = post.CurrentLevel;
        var levels = databaseManager.GetAllInfoByType<IBoundaryPostLevelInfo>();
        var next = post.CurrentLevel + 1;
        view.FillContent(post, Rows(levels[post.CurrentLevel], isNow: true), next < levels.Count ? Rows(levels[next], isNow: false) : []);
    }

    public override void OnClose()
    {
        base.OnClose();
        shownLevel = null;
    }

    public void Upgrade(BoundaryPostTrigger post)
    {
        var before = post.CurrentLevel;
        post.Upgrade();
        if (post.CurrentLevel == before)
            return;
        RefreshContent(post);
        // Places the announcement above the paper of the screen.
        var screen = Engine.Module<Screen>();
        announcementsManager.ShowAnnouncement(
            localizationManager.Translate("VILLAGE_GREW"), new(screen.Width / 2, screen.Height * 0.89f, 0), isCurved: false);
        analyticsManager.SendEvent(AnalyticsEventType.BuyBoundaryUpdate, $"POST_TO{post.CurrentLevel + 1}LVL");
    }

    private List<BoundaryPillarItem> Rows(IBoundaryPostLevelInfo level, bool isNow) =>
    [
        .. level.GetResourcesLimits().Select(limit => new BoundaryPillarItem(
            localizationManager.Translate(limit.ResourceType.GetTitle()), Icons.Get(limit.ResourceType.GetIcon()),
            buildingManager.GetResourceUsedAmount(limit.ResourceType.GetName()), limit.MaxAmount, isNow)),
    ];
}
