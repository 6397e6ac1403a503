using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Screens;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Tutorial;

/// <summary>
/// The keys that lessons speak of, and the on-screen controls that do the same, in the order in which their texts name them.
/// </summary>
internal static class LessonKeys
{
    private static readonly string deed = HudTemplates.InteractionKeys[0].Name, find = HudTemplates.LootKeys[0].Name;

    /// <summary>Mouse buttons, each with the key that players without a mouse can use instead.</summary>
    private static readonly string strike = $"{KeyHints.Click}{KeyHints.Or}{GameKeys.Name(GameKeys.Strike)}",
        place = $"{KeyHints.Click}{KeyHints.Or}Enter";

    private static readonly Dictionary<string, string[]> keys = new()
    {
        [TutorialStepName.Movement] = ["W A S D"],
        [TutorialStepName.CameraRotate] = [$"{KeyHints.Move}{KeyHints.Or}{KeyHints.Arrows}"],
        ["Tutorial/TakeTrashResources"] = [deed],
        [TutorialStepName.OpenCraft] = [GameKeys.Name(GameKeys.Crafting)],
        [TutorialStepName.ChangeCraftedItem] = [KeyHints.Arrows],
        [TutorialStepName.CraftItem] = ["Enter"],
        [TutorialStepName.CloseCraft] = [GameKeys.Name(GameKeys.Crafting)],
        [TutorialStepName.OpenInventory] = [GameKeys.Name(GameKeys.Bag)],
        [TutorialStepName.SelectItem] = [KeyHints.Arrows],
        [TutorialStepName.ApplyItem] = ["Enter"],
        [TutorialStepName.CloseInventory] = [GameKeys.Name(GameKeys.Bag)],
        [TutorialStepName.Fight] = [strike],
        [TutorialStepName.KillEnemy] = [strike, GameKeys.Name(GameKeys.Run)],
        [TutorialStepName.GetLoot] = [find],
        [TutorialStepName.OpenBuilding] = [GameKeys.Name(GameKeys.Building)],
        [Lessons.OpenBuildingAgain] = [GameKeys.Name(GameKeys.Building)],
        [TutorialStepName.ChangeHicking] = ["Tab"],
        [TutorialStepName.ChangeBoundaryPost] = [KeyHints.Arrows],
        [TutorialStepName.ChangeCouch] = [KeyHints.Arrows],
        [TutorialStepName.ClickToBuild] = ["Enter"],
        [TutorialStepName.ApplyBuildClick] = [place, "R"],
        [TutorialStepName.BuildBoundaryPost] = [place],
        [TutorialStepName.BuildBed] = [place],
        [TutorialStepName.TeleportToNav] = [deed],
        [TutorialStepName.OpenDialog] = [deed],
        [TutorialStepName.CloseDialog] = ["1"],
        [TutorialStepName.TeleportToYav] = ["Enter"],
        [TutorialStepName.OpenTasks] = [GameKeys.Name(GameKeys.Journal)],
        [TutorialStepName.ChangeBuildingTask] = [KeyHints.Arrows],
        [TutorialStepName.CloseTrackingTask] = [GameKeys.Name(GameKeys.Journal)],
    };

    /// <summary>The controls for those lessons in which the player does not simply tap what is framed.</summary>
    private static readonly Dictionary<string, Sprite[]> controls = new()
    {
        [TutorialStepName.Movement] = [ControlSigns.Stick],
        [TutorialStepName.CameraRotate] = [ControlSigns.Drag],
        [TutorialStepName.OpenCraft] = [Icons.Get(ControlIcons.Crafting)],
        [TutorialStepName.OpenInventory] = [Icons.Get(ControlIcons.Bag)],
        [TutorialStepName.Fight] = [Icons.Get(ControlIcons.Strike)],
        [TutorialStepName.KillEnemy] = [Icons.Get(ControlIcons.Strike), Icons.Get(ControlIcons.Run)],
        [TutorialStepName.OpenBuilding] = [Icons.Get(ControlIcons.Building)],
        [Lessons.OpenBuildingAgain] = [Icons.Get(ControlIcons.Building)],
        [TutorialStepName.ApplyBuildClick] = [ControlIcons.PutUp, ControlIcons.Turn],
        [TutorialStepName.BuildBoundaryPost] = [ControlIcons.PutUp],
        [TutorialStepName.BuildBed] = [ControlIcons.PutUp],
        [TutorialStepName.OpenTasks] = [Icons.Get(ControlIcons.Journal)],
        [TutorialStepName.CloseTrackingTask] = [Icons.Get(ControlIcons.Close)],
    };

    public static IReadOnlyList<string> Of(string text) => keys.GetValueOrDefault(text, []);

    public static IReadOnlyList<Sprite> ControlsOf(string text) =>
        controls.GetValueOrDefault(text) ?? [.. Of(text).Select(_ => ControlSigns.Tap)];
}
