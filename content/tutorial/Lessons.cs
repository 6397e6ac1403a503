using System.Numerics;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Global.Tutorial.Steps;
using Drelan.SelectiveStrings;
using static Drelan.SelectiveStrings.TutorialStepName;

namespace Drelan.Kesh.Content.Tutorial;

/// <summary>
/// The lessons of the first quarter of an hour, from waking in the grass to the first page of the journal. Only lessons that can
/// begin in the open world, with the player awake, are saved. A player who leaves during another lesson begins again at the last
/// saved one.
/// </summary>
public static class Lessons
{
    private const string GoToTrash = "Tutorial/GoToTrashResources";

    /// <summary>
    /// The text for opening the building menu a second time. The post and the bed are built in the same way: if the text were the
    /// same too, players would think that the post had not counted.
    /// </summary>
    internal const string OpenBuildingAgain = "Tutorial/OpenBuildingAgain";

    /// <summary>Half the size in metres of the area around the start in which lessons place things.</summary>
    private static readonly Vector3 glade = new(34, 20, 34);

    /// <summary>
    /// The buttons of the tool bar. During the lessons only the one works that a lesson points at, so the others are hidden with their
    /// keys.
    /// </summary>
    private static readonly TutorialUiType[] all =
        [TutorialUiType.Menu, TutorialUiType.Craft, TutorialUiType.Inventory, TutorialUiType.Build, TutorialUiType.Emotions];

    public static TutorialScenario FirstGame => new("GameScene",
    [
        // Walking and looking round.
        Free(Movement, TutorialPointerType.ForMove, TutorialUIElementName.Movement, all),
        Free(CameraRotate, TutorialPointerType.ForCameraMove, TutorialUIElementName.CameraRotate, all),

        // Gathering, crafting and the bag.
        new(TakeTrashResources)
        {
            PointerType = TutorialPointerType.Empty,
            DescriptionKey = GoToTrash,
            DeactiveUiElements = all,
            Step = new SecondTutorialStep
            {
                HintKey = TakeTrashResources,
                SearchHintKey = GoToTrash,
                VolumeHalfSize = glade,
                Gifts = [new(ResourceType.Stick, 5), new(ResourceType.Rope, 1)],
                UnlockedCraftName = CraftType.WoodenSpear,
            },
        },
        Press(OpenCraft, TutorialPointerType.OpenCraftPanel, TutorialUIElementName.OpenCraft, AllBut(TutorialUiType.Craft)),
        new(CraftItem)
        {
            DontSaveStep = true,
            PointerType = TutorialPointerType.Empty,
            DeactiveUiElements = AllBut(TutorialUiType.Craft),
            Step = new CraftTutorialElementStep
            {
                ElementType = CraftType.WoodenSpear,
                CraftedWeaponType = WeaponType.WoodenSpear,
                PointerType = TutorialPointerType.ChangeCraftItem,
                ChooseHintKey = ChangeCraftedItem,
                ConfirmAgentKey = TutorialUIElementName.CraftItem,
                ConfirmHintKey = CraftItem,
                OpenedBy = [new(OpenCraft, OpenCraft)],
            },
        },
        Press(CloseCraft, TutorialPointerType.CloseCraftPanel, TutorialUIElementName.CloseCraft, AllBut(TutorialUiType.Craft)) with
        {
            DontSaveStep = true,
        },
        Press(OpenInventory, TutorialPointerType.ForOpenInventory, TutorialUIElementName.OpenInventory, AllBut(TutorialUiType.Inventory)),
        new(ApplyItem)
        {
            BackTo = OpenCraft,
            DontSaveStep = true,
            PointerType = TutorialPointerType.Empty,
            DeactiveUiElements = AllBut(TutorialUiType.Inventory),
            Step = new ChangeInventoryElementStep
            {
                ElementType = WeaponType.WoodenSpear,
                PointerType = TutorialPointerType.ChangeInventoryItem,
                ChooseHintKey = SelectItem,
                ConfirmAgentKey = TutorialUIElementName.ApplyItem,
                ConfirmHintKey = ApplyItem,
                OpenedBy = [new(OpenInventory, OpenInventory)],
            },
        },
        Press(CloseInventory, TutorialPointerType.CloseInventoryPanel, TutorialUIElementName.CloseInventory,
            AllBut(TutorialUiType.Inventory)) with { DontSaveStep = true },

        // A fight with a fox.
        new(SpawnEnemy)
        {
            PointerType = TutorialPointerType.ForFight,
            DescriptionKey = SpawnEnemy,
            DeactiveUiElements = all,
            Step = new MobSpawnTutorialStep { MobType = MobType.Fox, Delay = 2.5f, FreezePlayerStats = true },
        },
        new(KillEnemy)
        {
            BackTo = SpawnEnemy,
            DontSaveStep = true,
            PointerType = TutorialPointerType.ForFight,
            DescriptionKey = KillEnemy,
            DeactiveUiElements = all,
            Step = new MobKillTutorialStep { MobType = MobType.Fox, UnfreezePlayerStats = true, FollowPointerKey = "" },
        },
        new(GetLoot)
        {
            BackTo = SpawnEnemy,
            DontSaveStep = true,
            PointerType = TutorialPointerType.Empty,
            DescriptionKey = GetLoot,
            DeactiveUiElements = all,
            Step = new GetLootTutorialStep
            {
                FindContainer = [new(ConsumableType.FoxMeat), new(ResourceType.FoxSkin), new(ResourceType.Bones)],
                NeededDropItems = [ConsumableType.FoxMeat, ResourceType.FoxSkin, ResourceType.Bones],
                HintKey = GetLoot,
                UnlockedCraftName = CraftType.FriedFox,
            },
        },

        // A home: the boundary post and a bed.
        .. Build(BuildingType.BoundaryPost, OpenBuilding, ChangeBoundaryPost, BuildBoundaryPost),
        .. Build(BuildingType.CampingBed, OpenBuildingAgain, ChangeCouch, BuildBed),

        // Sleep, and the world of the spirits.
        new(GoToBed)
        {
            BackTo = OpenBuilding,
            PointerType = TutorialPointerType.Empty,
            DescriptionKey = GoToBed,
            DeactiveUiElements = all,
            Step = new GoToBedAndNavTutorialStep
            {
                SearchHintKey = GoToBed,
                SleepInBedHintKey = TeleportToNav,
                BedType = BuildingType.CampingBed,
            },
        },
        new(GoToVeles)
        {
            BackTo = GoToBed,
            DontSaveStep = true,
            PointerType = TutorialPointerType.Empty,
            DescriptionKey = GoToVeles,
            DeactiveUiElements = all,
            Step = new GoToTargetStep
            {
                TargetName = NPCName.Veles,
                IsDream = true,
                Home = StoryStates.Veles + new Vector3(0, 9, 0),
                ArrowHeight = VelesHill.Above(VelesHill.OnThrone),
                SearchHintKey = GoToVeles,
                HintKey = OpenDialog,
            },
        },
        new(CloseDialog)
        {
            BackTo = GoToVeles,
            DontSaveStep = true,
            PointerType = TutorialPointerType.Empty,
            DeactiveUiElements = all,
            Step = new WaitTutorialViewStep { HintKey = CloseDialog },
        },
        new(TeleportToYav)
        {
            DontSaveStep = true,
            PointerType = TutorialPointerType.TeleportToYavPanel,
            DescriptionKey = TeleportToYav,
            DeactiveUiElements = all,
            Step = new WorldStateStep { NavWalking = false },
        },

        // The journal, which tells where to go next.
        Press(OpenTasks, TutorialPointerType.OpenCraftPanel, TutorialUIElementName.OpenTasks, AllBut(TutorialUiType.Menu)),
        new(ChangeBuildingTask)
        {
            DontSaveStep = true,
            PointerType = TutorialPointerType.Empty,
            DeactiveUiElements = AllBut(TutorialUiType.Menu),
            Step = new FindQuestTutorialStep { HintKey = ChangeBuildingTask, OpenedBy = [new(OpenTasks, OpenTasks)] },
        },
        new(CloseTrackingTask)
        {
            DontSaveStep = true,
            PointerType = TutorialPointerType.Empty,
            Step = new CloseTrackingPanelStep { HintKey = CloseTrackingTask },
        },
    ])
    {
        IsGameTutorial = true,
        ScenarioPrefabs = [new(LessonBorder.Template)],
    };

    private static TutorialUiType[] AllBut(TutorialUiType shown) => [.. all.Where(type => type != shown)];

    /// <summary>Returns a lesson that shows text over the open world until the player has done what it says.</summary>
    private static TutorialScenarioElement Free(string step, TutorialPointerType pointer, string agent, TutorialUiType[] hidden) =>
        new(step) { PointerType = pointer, UIElementKey = agent, DescriptionKey = step, DeactiveUiElements = hidden };

    private static TutorialScenarioElement Press(string step, TutorialPointerType pointer, string agent, TutorialUiType[] hidden) =>
        new(step) { PointerType = pointer, UIElementKey = agent, DescriptionKey = step, DeactiveUiElements = hidden };

    /// <summary>Returns the lessons for one building, from opening the menu until the building stands.</summary>
    private static IEnumerable<TutorialScenarioElement> Build(string building, string openHint, string chooseHint, string placeHint) =>
    [
        new(None)
        {
            DontSaveStep = true, PointerType = TutorialPointerType.Empty, Step = new UnlockBuildingSchemeStep { BuildingType = building },
        },
        Press(OpenBuilding, TutorialPointerType.OpenBuildingPanel, TutorialUIElementName.OpenBuilding, AllBut(TutorialUiType.Build)) with
        {
            BuildingType = building,
            DescriptionKey = openHint,
        },
        // The next lesson teaches these, too. They remain in the list, as the progress is saved as a position in it.
        new(ChangeHicking) { SkipStep = true },
        new(ClickToBuild) { SkipStep = true },
        new(chooseHint)
        {
            BuildingType = building,
            DontSaveStep = true,
            PointerType = TutorialPointerType.Empty,
            DeactiveUiElements = AllBut(TutorialUiType.Build),
            Step = new FindTutorialElementStep
            {
                ElementType = building,
                PointerType = TutorialPointerType.ChangeCraftItem,
                ChooseHintKey = chooseHint,
                ConfirmAgentKey = TutorialUIElementName.BuildItem,
                ConfirmHintKey = ClickToBuild,
                OpenedBy = [new(OpenBuilding, openHint), new(TutorialUIElementName.ChangeHicking, ChangeHicking)],
            },
        },
        new(placeHint)
        {
            BackTo = chooseHint,
            DontSaveStep = true,
            PointerType = TutorialPointerType.BuildPanel,
            DescriptionKey = placeHint,
            DeactiveUiElements = AllBut(TutorialUiType.Build),
            Step = new FindBuildingTutorialStep { BuildingType = building, VolumeHalfSize = glade },
        },
    ];
}
