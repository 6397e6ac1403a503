using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Quests;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Tabs of the build menu, which also tell where a building can stand.</summary>
public enum BuildingsTab
{
    General = 0,
    Machines = 1,

    /// <summary>On bare ground, outside any house, and without a village.</summary>
    Hiking = 2,
    Furniture = 3,
}

/// <summary>A kind of building.</summary>
public interface IBuildingInfo : IInfo
{
    string GetIcon();

    /// <summary>Has every building of the kind marked on the map that all players share; none for most.</summary>
    string? GetMapIcon();

    /// <summary>Text key of the name.</summary>
    string GetTitle();

    /// <summary>Text key of the description.</summary>
    string GetDescription();

    /// <summary>Short name in analytics.</summary>
    string GetCode();

    int GetComfortBonus();

    /// <summary>Metres.</summary>
    float GetComfortAreaRadius();

    /// <summary>Several of the kind add up.</summary>
    bool IsComfortStackable();

    /// <summary>Path of the template that is shown while it is placed.</summary>
    string GetPreviewObject();

    BuildingsTab GetCategory();

    bool IsFieldBuilding();

    /// <summary>Metres around it in which no grass grows; 0 leaves it.</summary>
    float GetGrassRemoveRadius();

    /// <summary>What one of it costs.</summary>
    IReadOnlyList<CraftComponentInfo> GetNeededResources();
}

/// <param name="BuildingType">Its content tag, which is also the path of its template.</param>
public sealed record BuildingInfo([property: SelectiveString("BuildingTypes")] string BuildingType) : IBuildingInfo, IQuestedInfo
{
    /// <summary>Progress of a quest's task that is done.</summary>
    public const string DoneMark = "✔";

    public string PreviewObject { get; init; } = "";

    public string Icon { get; init; } = "";

    public string Title { get; init; } = "";

    public string Description { get; init; } = "";

    public string Code { get; init; } = "";

    public string? MapIcon { get; init; }

    /// <summary>Where its own icon would be too small to tell what it is.</summary>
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

    /// <summary>One is to be built; more than one is the level it has to be raised to. Those of chests count from 0.</summary>
    public string TaskNameFormat(int need, int have, SceneContext context)
    {
        var level = context.GetBean<IBoxManager>().IsPlayerChest(BuildingType) ? need + 1 : need;
        return context.GetBean<ILocalizationManager>().Translate(
            new LocalizationManager.String((level == 1 ? "BUILD" : "UPGRADE") + "_QUEST_TASK", new LocalizationManager.String($"{{{Title}}}"), level));
    }

    public string TaskCountFormat(int need, int have, ILocalizationManager localizationManager) => have < need ? "" : DoneMark;
}

public sealed class BuildingsDatabase(IEnumerable<BuildingInfo> entities) : Database<BuildingInfo>(entities);
