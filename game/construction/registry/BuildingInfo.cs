using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Quests;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Tabs of the build menu. The tab also decides where a building can stand.</summary>
public enum BuildingsTab
{
    General = 0,
    Machines = 1,

    /// <summary>Buildings that stand on bare ground and need no village.</summary>
    Hiking = 2,
    Furniture = 3,
}

/// <summary>A kind of building, as its content describes it.</summary>
public interface IBuildingInfo : IInfo
{
    string GetIcon();

    /// <summary>Icon of the marks that buildings of this kind get on the shared map; null for no marks.</summary>
    string? GetMapIcon();

    /// <summary>Text key of the name.</summary>
    string GetTitle();

    /// <summary>Text key of the description.</summary>
    string GetDescription();

    /// <summary>Short name in analytics.</summary>
    string GetCode();

    int GetComfortBonus();

    /// <summary>Radius in which the building gives comfort, in metres.</summary>
    float GetComfortAreaRadius();

    /// <summary>Whether the comfort of several buildings of this kind adds up.</summary>
    bool IsComfortStackable();

    /// <summary>Path of the template for the preview.</summary>
    string GetPreviewObject();

    BuildingsTab GetCategory();

    bool IsFieldBuilding();

    /// <summary>Radius around the building in which no grass grows, in metres; 0 keeps the grass.</summary>
    float GetGrassRemoveRadius();

    /// <summary>The items that the building costs.</summary>
    IReadOnlyList<CraftComponentInfo> GetNeededResources();
}

/// <param name="BuildingType">Content tag of the kind, which is also the path of its template.</param>
public sealed record BuildingInfo([property: SelectiveString("BuildingTypes")] string BuildingType) : IBuildingInfo, IQuestedInfo
{
    /// <summary>Shown as the progress of a finished quest task.</summary>
    public const string DoneMark = "✔";

    public string PreviewObject { get; init; } = "";

    public string Icon { get; init; } = "";

    public string Title { get; init; } = "";

    public string Description { get; init; } = "";

    public string Code { get; init; } = "";

    public string? MapIcon { get; init; }

    /// <summary>Icon for the quest tracker, for buildings whose normal icon is too small to recognise there.</summary>
    public string? TrackWidgetIcon { get; init; }

    public int ComfortBonus { get; init; }

    public float ComfortAreaRadius { get; init; }

    public bool StackableComfort { get; init; }

    public IReadOnlyList<CraftComponentInfo> NeededComponents { get; init; } = [];

    public BuildingsTab Category { get; init; } = BuildingsTab.Hiking;

    public float GrassRemoveRadius { get; init; }

    public string GetName() => BuildingType;

    public string GetIcon() => Icon;

    public string? GetMapIcon() => MapIcon;

    public string? GetTrackWidgetIcon() => TrackWidgetIcon;

    public string? GetInteractIcon() => null;

    public string GetTitle() => Title;

    public string GetDescription() => Description;

    public string GetCode() => Code;

    public int GetComfortBonus() => ComfortBonus;

    public float GetComfortAreaRadius() => ComfortAreaRadius;

    public bool IsComfortStackable() => StackableComfort;

    public string GetPreviewObject() => PreviewObject;

    public BuildingsTab GetCategory() => Category;

    public bool IsFieldBuilding() => Category == BuildingsTab.Hiking;

    public float GetGrassRemoveRadius() => GrassRemoveRadius;

    public IReadOnlyList<CraftComponentInfo> GetNeededResources() => NeededComponents;

    /// <summary>
    /// Text of the quest task. Level 1 means to build one, a higher level means to upgrade to it. The levels of chests count from 0.
    /// </summary>
    public string TaskNameFormat(int need, int have, SceneContext context)
    {
        var level = context.GetBean<IBoxManager>().IsPlayerChest(BuildingType) ? need + 1 : need;
        return context.GetBean<ILocalizationManager>().Translate(
            new LocalizationManager.String(
                (level == 1 ? "BUILD" : "UPGRADE") + "_QUEST_TASK", new LocalizationManager.String($"{{{Title}}}"), level));
    }

    public string TaskCountFormat(int need, int have, ILocalizationManager localizationManager) => have < need ? "" : DoneMark;
}

public sealed class BuildingsDatabase(IEnumerable<BuildingInfo> entities) : Database<BuildingInfo>(entities);
