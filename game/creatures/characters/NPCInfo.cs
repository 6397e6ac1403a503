using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Quests;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>The data of a type of character.</summary>
public interface INPCInfo : IInfo
{
    string GetIcon();

    string? GetInteractIcon();

    /// <summary>The stages of the character's life, in order.</summary>
    IReadOnlyList<NPCState> GetNPCStates();
}

public sealed record NPCInfo([property: SelectiveString("NPCNames")] string NpcName, string Icon, IReadOnlyList<NPCState> NpcStates)
    : INPCInfo, IQuestedInfo
{
    private const string DoneMark = "✔";

    public string? MapIcon { get; init; }

    public string? TrackWidgetIcon { get; init; }

    public string? InteractIcon { get; init; }

    public string GetName() => NpcName;

    public string GetTitle() => NpcName;

    public string GetIcon() => Icon;

    public string? GetMapIcon() => MapIcon;

    public string? GetTrackWidgetIcon() => TrackWidgetIcon;

    public string? GetInteractIcon() => InteractIcon;

    public IReadOnlyList<NPCState> GetNPCStates() => NpcStates;

    /// <summary>
    /// The text of a quest task. For level 1, the character has to be found and then employed. Higher levels are upgrades.
    /// </summary>
    public string TaskNameFormat(int need, int have, SceneContext context)
    {
        var task = need > 1 ? "UPGRADE_QUEST_TASK"
            : context.GetBean<INPCManager>().IsInvited(NpcName) ? "EMPLOY_QUEST_TASK"
            : "FIND_QUEST_TASK";
        return context.GetBean<ILocalizationManager>().Translate(
            new LocalizationManager.String(task, new LocalizationManager.String($"{{{NpcName}}}"), need));
    }

    public string TaskCountFormat(int need, int have, ILocalizationManager localizationManager) => have < need ? "" : DoneMark;
}

public sealed class NPCDatabase(IEnumerable<NPCInfo> entities) : Database<NPCInfo>(entities);
