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
    private const string TakeTrash = "Tutorial/TakeTrashResources";
    private const string GoToTrash = "Tutorial/GoToTrashResources";

    /// <summary>
    /// The text for opening the building menu a second time. The post and the bed are built in the same way: if the text were the
    /// same too, players would think that the post had not counted.
    /// </summary>
    internal const string OpenBuildingAgain = "Tutorial/OpenBuildingAgain";

    /// <summary>Half the size in metres of the area around the start in which lessons place things.</summary>
    private static readonly Vector3 glade = new(34, 20, 34);

    private static readonly TutorialUiType[] all = [TutorialUiType.Menu, TutorialUiType.Craft, TutorialUiType.Inventory, TutorialUiType.Build, TutorialUiType.Emotions];

    private static readonly TutorialUiType[] withoutCraft = [TutorialUiType.Menu, TutorialUiType.Inventory, TutorialUiType.Build, TutorialUiType.Emotions];

    private static readonly TutorialUiType[] withoutBag = [TutorialUiType.Menu, TutorialUiType.Build, TutorialUiType.Emotions];

    private static readonly TutorialUiType[] atHome = [TutorialUiType.Menu, TutorialUiType.Emotions];

    public static TutorialScenario FirstGame => new("GameScene",
    [
        // Walking and looking round.
        Free(Movement, TutorialPointerType.ForMove, TutorialUIElementName.Movement, all),
        Free(CameraRotate, TutorialPointerType.ForCameraMove, TutorialUIElementName.CameraRotate, all),

        // Gathering, crafting and the bag.
        new(GoToTrash)
        {
            PointerType = TutorialPointerType.Empty,
            DescriptionKey = GoToTrash,
            DeactiveUiElements = all,
            Step = new SecondTutorialStep
            {
                HintKey = TakeTrash,
                SearchHintKey = GoToTrash,
                VolumeHalfSize = glade,
                Gifts = [(ResourceType.Stick, 5), (ResourceType.Rope, 1)],
                UnlockedCraftName = CraftType.WoodenSpear,
            },
        },
        Press(OpenCraft, TutorialPointerType.OpenCraftPanel, TutorialUIElementName.OpenCraft, withoutCraft),
        new(CraftItem)
        {
            DontSaveStep = true,
            PointerType = TutorialPointerType.Empty,
            Step = new CraftTutorialElementStep
            {
                ElementType = CraftType.WoodenSpear,
                CraftedWeaponType = WeaponType.WoodenSpear,
                PointerType = TutorialPointerType.ChangeCraftItem,
                ChooseHintKey = ChangeCraftedItem,
                ConfirmAgentKey = TutorialUIElementName.CraftItem,
                ConfirmHintKey = CraftItem,
                OpenedBy = new(OpenCraft, OpenCraft),
            },
        },
        Press(CloseCraft, TutorialPointerType.CloseCraftPanel, TutorialUIElementName.CloseCraft, withoutCraft) with { DontSaveStep = true },
        Press(OpenInventory, TutorialPointerType.ForOpenInventory, TutorialUIElementName.OpenInventory, withoutBag),
        new(ApplyItem)
        {
            DontSaveStep = true,
            PointerType = TutorialPointerType.Empty,
            Step = new ChangeInventoryElementStep
            {
                ElementType = WeaponType.WoodenSpear,
                PointerType = TutorialPointerType.ChangeInventoryItem,
                ChooseHintKey = SelectItem,
                ConfirmAgentKey = TutorialUIElementName.ApplyItem,
                ConfirmHintKey = ApplyItem,
                OpenedBy = new(OpenInventory, OpenInventory),
            },
        },
        Press(CloseInventory, TutorialPointerType.CloseInventoryPanel, TutorialUIElementName.CloseInventory, withoutBag) with { DontSaveStep = true },

        // A fight with a fox.
        new(SpawnEnemy)
        {
            PointerType = TutorialPointerType.ForFight,
            DescriptionKey = SpawnEnemy,
            DeactiveUiElements = withoutBag,
            Step = new MobSpawnTutorialStep { MobType = MobType.Fox, Delay = 2.5f, FreezePlayerStats = true },
        },
        new(KillEnemy)
        {
            DontSaveStep = true,
            PointerType = TutorialPointerType.ForFight,
            DescriptionKey = KillEnemy,
            DeactiveUiElements = withoutBag,
            Step = new MobKillTutorialStep { MobType = MobType.Fox, ComesIn = SpawnEnemy, UnfreezePlayerStats = true, FollowPointerKey = "" },
        },
        new(GetLoot)
        {
            DontSaveStep = true,
            PointerType = TutorialPointerType.Empty,
            DescriptionKey = GetLoot,
            DeactiveUiElements = withoutBag,
            Step = new GetLootTutorialStep
            {
                FindContainer = [new(ConsumableType.FoxMeat), new(ResourceType.FoxSkin), new(ResourceType.Bones)],
                NeededDropItems = [ConsumableType.FoxMeat, ResourceType.FoxSkin, ResourceType.Bones],
                HintKey = GetLoot,
                UnlockedCraftName = CraftType.FriedFox,
                ComesFrom = SpawnEnemy,
            },
        },

        // A home: the boundary post and a bed.
        .. Build(BuildingType.BoundaryPost, OpenBuilding, ChangeBoundaryPost, BuildBoundaryPost),
        .. Build(BuildingType.CampingBed, OpenBuildingAgain, ChangeCouch, BuildBed),

        // Sleep, and the world of the spirits.
        new(GoToBed)
        {
            PointerType = TutorialPointerType.Empty,
            DescriptionKey = GoToBed,
            DeactiveUiElements = atHome,
            Step = new GoToBedAndNavTutorialStep
            {
                SearchHintKey = GoToBed,
                SleepInBedHintKey = TeleportToNav,
                BedType = BuildingType.CampingBed,
                BuiltIn = OpenBuilding,
            },
        },
        new(GoToVeles)
        {
            DontSaveStep = true,
            PointerType = TutorialPointerType.Empty,
            DescriptionKey = GoToVeles,
            DeactiveUiElements = atHome,
            Step = new GoToTargetStep
            {
                TargetName = NPCName.Veles,
                DreamtIn = GoToBed,
                Home = StoryStates.Veles + new Vector3(0, 9, 0),
                ArrowHeight = VelesHill.Above(VelesHill.OnThrone),
                SearchHintKey = GoToVeles,
                HintKey = OpenDialog,
            },
        },
        new(CloseDialog)
        {
            DontSaveStep = true,
            PointerType = TutorialPointerType.Empty,
            Step = new WaitTutorialViewStep { HintKey = CloseDialog, BegunIn = GoToVeles },
        },
        new(TeleportToYav)
        {
            DontSaveStep = true,
            PointerType = TutorialPointerType.TeleportToYavPanel,
            DescriptionKey = TeleportToYav,
            DeactiveUiElements = atHome,
            Step = new WorldStateStep { NavWalking = false },
        },

        // The journal, which tells where to go next.
        Press(OpenTasks, TutorialPointerType.OpenCraftPanel, TutorialUIElementName.OpenTasks, []),
        new(ChangeBuildingTask)
        {
            DontSaveStep = true,
            PointerType = TutorialPointerType.Empty,
            Step = new FindQuestTutorialStep { HintKey = ChangeBuildingTask, OpenedBy = new(OpenTasks, OpenTasks) },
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

    /// <summary>Returns a lesson that shows text over the open world until the player has done what it says.</summary>
    private static TutorialScenarioElement Free(string step, TutorialPointerType pointer, string agent, TutorialUiType[] hidden) =>
        new(step) { PointerType = pointer, UIElementKey = agent, DescriptionKey = step, DeactiveUiElements = hidden };

    private static TutorialScenarioElement Press(string step, TutorialPointerType pointer, string agent, TutorialUiType[] hidden) =>
        new(step) { PointerType = pointer, UIElementKey = agent, DescriptionKey = step, DeactiveUiElements = hidden };

    /// <summary>Returns the lessons for one building, from opening the menu until the building stands.</summary>
    private static IEnumerable<TutorialScenarioElement> Build(string building, string openHint, string chooseHint, string placeHint)
    {
        var opener = new PanelOpener(OpenBuilding, openHint);
        return
        [
            new(None) { DontSaveStep = true, PointerType = TutorialPointerType.Empty, Step = new UnlockBuildingSchemeStep { BuildingType = building } },
            Press(OpenBuilding, TutorialPointerType.OpenBuildingPanel, TutorialUIElementName.OpenBuilding, atHome) with { BuildingType = building, DescriptionKey = openHint },
            Press(ChangeHicking, TutorialPointerType.ChangeHickingSection, TutorialUIElementName.ChangeHicking, []) with
            {
                BuildingType = building,
                DontSaveStep = true,
                Step = new BackToPanelStep(TutorialUIElementName.ChangeHicking, opener),
            },
            new(chooseHint)
            {
                BuildingType = building,
                DontSaveStep = true,
                PointerType = TutorialPointerType.Empty,
                Step = new FindTutorialElementStep { ElementType = building, ChooseHintKey = chooseHint, PointerType = TutorialPointerType.ChangeCraftItem, OpenedBy = opener },
            },
            Press(ClickToBuild, TutorialPointerType.CreateCraftItem, TutorialUIElementName.BuildItem, []) with
            {
                BuildingType = building,
                DontSaveStep = true,
                Step = new BackToPanelStep(TutorialUIElementName.BuildItem, opener),
            },
            new(placeHint)
            {
                DontSaveStep = true,
                PointerType = TutorialPointerType.BuildPanel,
                DescriptionKey = placeHint,
                Step = new FindBuildingTutorialStep { BuildingType = building, ChosenIn = chooseHint, VolumeHalfSize = glade },
            },
        ];
    }
}
