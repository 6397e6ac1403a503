using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Quest.Task.task;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>
/// Highlights the way to the next task of the tracked quest: the menu button, the tab, the cell, and the button that confirms.
/// </summary>
internal sealed class TaskHighlights(TrackedElements elements) : IPostInject
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IBuildingUIController buildingUIController = null!;
    [Inject] private readonly ICraftUIController craftUIController = null!;
    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;

    private static readonly string[] neighbours = ["NPC/Cook", "NPC/Hunter", "NPC/Woodman"];

    private static readonly (BuildingsTab Tab, TrackUIElement Element)[] tabs =
    [
        (BuildingsTab.General, TrackUIElement.BuildTabGeneral), (BuildingsTab.Machines, TrackUIElement.BuildTabMachines),
        (BuildingsTab.Hiking, TrackUIElement.BuildTabHiking), (BuildingsTab.Furniture, TrackUIElement.BuildTabFurniture),
    ];

    private readonly NPCUnit neighbour = new();
    private readonly BuildConstructTaskUnit construction = new();
    private readonly BuildUpgradeTaskUnit upgrade = new();
    private readonly HashSet<string> litUpgrades = [];

    public static TrackUIElement ElementOf(BuildingsTab tab) => Array.Find(tabs, known => known.Tab == tab).Element;

    public void PostInject()
    {
        foreach (var checker in (Task.UnitAction[])[neighbour, construction, upgrade])
            context.InjectDependenciesTo(checker);
    }

    /// <summary>Whether the task asks for a neighbour, or for a level of his.</summary>
    public bool IsNeighbour(TaskUnit task) => databaseManager.ContainsInfo(task.Name) && neighbour.IsNeedAction(task, null);

    public bool IsUpgrade(TaskUnit task) => databaseManager.ContainsInfo(task.Name) && upgrade.IsNeedAction(task, typeof(OnBuildEvent));

    /// <summary>
    /// Tag of the workshop that a neighbour needs for the quest. Null if he has not arrived, lacks nothing, or the player doesn't know the
    /// plan.
    /// </summary>
    public string? FindMissingWorkshop(Quest? quest) => Left(quest).Where(task => IsNeighbour(task) && LacksWorkshop(task))
        .Select(task => skillManager.GetNeededNPCBuilding(task.Name))
        .FirstOrDefault(plan => plan is not null && buildingManager.IsSchemeUnlocked(plan));

    /// <param name="quest">Null or a completed quest turns all highlights off.</param>
    public void Show(Quest? quest)
    {
        // Completed tasks need no highlight. Of the others, the first one is highlighted, as on the quest's page.
        var left = Left(quest).ToArray();
        var building = Array.Find(left, task => construction.IsNeedAction(task, typeof(OnBuildEvent)))?.Name ?? FindMissingWorkshop(quest);
        // A chest that stands already is upgraded, not built again.
        var chest = building is not null && boxManager.IsPlayerChest(building) && boxManager.GetCurrBoxesCount() > 0;
        elements.SetThingTrack(BuildingType.Chest, chest);
        ShowConstruction(chest ? null : building);
        ShowCraft([.. NextRecipes(left, byHand: true), .. NextRecipes(left, byHand: false)]);
        foreach (var name in neighbours)
            elements.SetTrack(name, Array.Exists(left, task => task.Name == name && task.Value > 1));
        litUpgrades.UnionWith(left.Where(IsUpgrade).Select(task => task.Name));
        foreach (var name in litUpgrades)
            elements.SetTrack(name, quest is not null);
        if (quest is null)
            litUpgrades.Clear();
    }

    /// <summary>Whether a neighbour has no workplace, or needs further buildings for the level that the task asks for.</summary>
    private bool LacksWorkshop(TaskUnit task) => npcManager.IsInvited(task.Name)
        && (!skillManager.IsMainNPCBuildingPlaced(task.Name)
            || (task.Value > 1 && !skillManager.CanBeUpgraded(task.Name) && !skillManager.IsMoreComfortNeeded(task.Name)));

    private IEnumerable<TaskUnit> Left(Quest? quest) => quest is { completed: false } && quest.GetInfo() is { } info
        ? info.Tasks.Where(task => databaseManager.ContainsInfo(task.Name) && !quest.progress.GetValueOrDefault(task.Name).IsDone) : [];

    private void ShowConstruction(string? building)
    {
        var (isOpen, chosen) = (buildingUIController.IsOpen(), buildingUIController.GetCurrentElementName());
        var tab = building is null ? null : databaseManager.GetInfo<IBuildingInfo>(building)?.GetCategory();
        elements.SetTrack(TrackUIElement.BuildButtonTrack, building is not null && !isOpen);
        foreach (var (known, element) in tabs)
            elements.SetTrack(element, known == tab && known != buildingUIController.GetCurrentTab());
        elements.SetCellsTrack("Buildings/", plan => plan == building && plan != chosen);
        elements.SetTrack(TrackUIElement.BuildChooseButtonTrack, isOpen && building is not null && building == chosen);
    }

    private void ShowCraft(ICraftScheme[] recipes)
    {
        var (isOpen, chosen) = (craftUIController.IsActive(), craftUIController.GetCurrentElementName());
        elements.SetTrack(TrackUIElement.HandCraftButtonTrack, !isOpen && Array.Exists(recipes, recipe => !recipe.IsWorkbenchCraft()));
        elements.SetCellsTrack("Craft/", cell => cell != chosen && IsNext(cell));
        elements.SetTrack(TrackUIElement.CraftChooseButtonTrack, isOpen && IsNext(chosen));
        CraftingStations.ForEach(recipes, elements.SetThingTrack);

        bool IsNext(string tag) => Array.Exists(recipes, recipe => recipe.GetName() == tag);
    }

    /// <summary>The recipes for the first task whose item is crafted by hand or, if not by hand, at a workbench or cooking place.</summary>
    private ICraftScheme[] NextRecipes(TaskUnit[] left, bool byHand) => left
        .Select(task => (craftManager.CraftedBySchemes(task.Name) ?? Enumerable.Empty<string>())
            .Select(databaseManager.FindInfo<ICraftScheme>).OfType<ICraftScheme>()
            .Where(recipe => recipe.IsWorkbenchCraft() != byHand).ToArray())
        .FirstOrDefault(recipes => recipes.Length > 0) ?? [];
}
