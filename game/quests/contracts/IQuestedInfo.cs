using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Mission.Quests;

/// <summary>Anything that a quest can ask for: an item, a building, a creature and so on.</summary>
public interface IQuestedInfo
{
    string GetIcon();

    string? GetMapIcon();

    string? GetTrackWidgetIcon();

    string? GetInteractIcon();

    /// <summary>Text key of the name.</summary>
    string GetTitle();

    /// <summary>Translated text of a task about the thing.</summary>
    string TaskNameFormat(int need, int have, SceneContext context);

    /// <summary>Text for the progress of the task; may be empty.</summary>
    string TaskCountFormat(int need, int have, ILocalizationManager localizationManager);
}
