using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Quests;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>A kind of character.</summary>
public interface INPCInfo : IInfo
{
    string GetIcon();

    string? GetInteractIcon();

    /// <summary>The stages of his life, in order.</summary>
    IReadOnlyList<NPCState> GetNPCStates();
}

public sealed record NPCInfo(string NpcName, string Icon, IReadOnlyList<NPCState> NpcStates) : INPCInfo, IQuestedInfo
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

    /// <summary>The first level of a character is to be found, the others are reached.</summary>
    public string TaskNameFormat(int need, int have, SceneContext context) => context.GetBean<ILocalizationManager>().Translate(
        new LocalizationManager.String(need == 1 ? "FIND_QUEST_TASK" : "UPGRADE_QUEST_TASK", new LocalizationManager.String($"{{{NpcName}}}"), need));

    public string TaskCountFormat(int need, int have, ILocalizationManager localizationManager) => have < need ? "" : DoneMark;
}

public sealed class NPCDatabase(IEnumerable<NPCInfo> entities) : Database<NPCInfo>(entities);
