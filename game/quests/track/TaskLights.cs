using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Quest.Task.task;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>Lights the way to what the followed quest wants next: the button, the tab, the cell, and the button that begins.</summary>
internal sealed class TaskLights(TrackedElements elements) : IPostInject
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IBuildingUIController buildingUIController = null!;
    [Inject] private readonly ICraftUIController craftUIController = null!;

    private static readonly string[] neighbours = ["NPC/Cook", "NPC/Hunter", "NPC/Woodman"];

    private static readonly (BuildingsTab Tab, TrackUIElement Element)[] tabs =
    [
        (BuildingsTab.General, TrackUIElement.BuildTabGeneral), (BuildingsTab.Machines, TrackUIElement.BuildTabMachines),
        (BuildingsTab.Hiking, TrackUIElement.BuildTabHiking), (BuildingsTab.Furniture, TrackUIElement.BuildTabFurniture),
    ];

    private readonly NPCUnit neighbour = new();
    private readonly BuildConstructTaskUnit construction = new();
    private readonly BuildUpgradeTaskUnit upgrade = new();
    private readonly HandCraftTaskUnit handCraft = new();
    private readonly HashSet<string> litUpgrades = [];

    public static TrackUIElement ElementOf(BuildingsTab tab) => Array.Find(tabs, known => known.Tab == tab).Element;

    public void PostInject()
    {
        foreach (var checker in (Task.UnitAction[])[neighbour, construction, upgrade, handCraft])
            context.InjectDependenciesTo(checker);
    }

    /// <summary>It asks for a neighbour, or for a level of his.</summary>
    public bool IsNeighbour(TaskUnit task) => databaseManager.ContainsInfo(task.Name) && neighbour.IsNeedAction(task, null);

    public bool IsUpgrade(TaskUnit task) => databaseManager.ContainsInfo(task.Name) && upgrade.IsNeedAction(task, typeof(OnBuildEvent));

    /// <param name="quest">None puts all lights out.</param>
    public void ShowNeighbours(Quest? quest)
    {
        foreach (var name in neighbours)
            elements.SetTrack(name, false);
        foreach (var task in TasksOf(quest).Where(task => task.Value > 1 && IsNeighbour(task)))
            elements.SetTrack(task.Name, true);
    }

    /// <param name="quest">None, or one that is done, puts all lights out.</param>
    public void Show(Quest? quest)
    {
        // What is done needs no light. Of all that is left, the first is shown, as on the quest's page.
        var left = TasksOf(quest is { completed: false } ? quest : null)
            .Where(task => databaseManager.ContainsInfo(task.Name) && !quest!.progress.GetValueOrDefault(task.Name).IsDone).ToArray();
        ShowConstruction(Array.Find(left, task => construction.IsNeedAction(task, typeof(OnBuildEvent)))?.Name);
        ShowHandCraft(Array.Find(left, task => handCraft.IsNeedAction(task, null))?.Name);
        litUpgrades.UnionWith(left.Where(IsUpgrade).Select(task => task.Name));
        foreach (var building in litUpgrades)
            elements.SetTrack(building, quest is not null);
        if (quest is null)
            litUpgrades.Clear();
    }

    private static IReadOnlyList<TaskUnit> TasksOf(Quest? quest) => quest?.GetInfo()?.Tasks ?? [];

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

    private void ShowHandCraft(string? item)
    {
        var (isOpen, chosen) = (craftUIController.IsActive(), craftUIController.GetCurrentElementName());
        elements.SetTrack(TrackUIElement.HandCraftButtonTrack, item is not null && !isOpen);
        elements.SetCellsTrack("Craft/", recipe => Makes(recipe) && recipe != chosen);
        elements.SetTrack(TrackUIElement.CraftChooseButtonTrack, isOpen && Makes(chosen));

        bool Makes(string recipe) => item is not null && databaseManager.IsInfoType(recipe, typeof(ICraftScheme))
            && databaseManager.GetInfo<ICraftScheme>(recipe)!.GetCraftResult().Item.GetName() == item;
    }
}
