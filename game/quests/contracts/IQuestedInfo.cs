using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Mission.Quests;

/// <summary>How anything that a quest can ask for shows itself.</summary>
public interface IQuestedInfo
{
    string GetIcon();

    string? GetMapIcon();

    string? GetTrackWidgetIcon();

    string? GetInteractIcon();

    /// <summary>Text key of the name.</summary>
    string GetTitle();

    /// <summary>The translated name of a task about it.</summary>
    string TaskNameFormat(int need, int have, SceneContext context);

    /// <summary>The progress of such a task.</summary>
    string TaskCountFormat(int need, int have, ILocalizationManager localizationManager);
}
