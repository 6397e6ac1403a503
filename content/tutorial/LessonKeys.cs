using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Screens;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Tutorial;

/// <summary>The keys that lessons speak of, in the order in which their texts name them.</summary>
internal static class LessonKeys
{
    private static readonly string deed = HudTemplates.DeedKeys[0].Name, find = HudTemplates.FindKeys[0].Name;

    private static readonly Dictionary<string, string[]> keys = new()
    {
        [TutorialStepName.Movement] = ["W A S D"],
        [TutorialStepName.CameraRotate] = [KeyHints.Move],
        ["Tutorial/TakeTrashResources"] = [deed],
        [TutorialStepName.OpenCraft] = [GameKeys.Name(GameKeys.Crafting)],
        [TutorialStepName.CloseCraft] = [GameKeys.Name(GameKeys.Crafting)],
        [TutorialStepName.OpenInventory] = [GameKeys.Name(GameKeys.Bag)],
        [TutorialStepName.CloseInventory] = [GameKeys.Name(GameKeys.Bag)],
        [TutorialStepName.Fight] = [KeyHints.Click],
        [TutorialStepName.KillEnemy] = [KeyHints.Click, GameKeys.Name(GameKeys.Run)],
        [TutorialStepName.GetLoot] = [find],
        [TutorialStepName.OpenBuilding] = [GameKeys.Name(GameKeys.Building)],
        [TutorialStepName.ApplyBuildClick] = [KeyHints.Click, "R"],
        [TutorialStepName.BuildBoundaryPost] = [KeyHints.Click],
        [TutorialStepName.BuildBed] = [KeyHints.Click],
        [TutorialStepName.TeleportToNav] = [deed],
        [TutorialStepName.OpenDialog] = [deed],
        [TutorialStepName.CloseDialog] = ["1"],
        [TutorialStepName.TeleportToYav] = ["Enter"],
        [TutorialStepName.OpenTasks] = [GameKeys.Name(GameKeys.Journal)],
        [TutorialStepName.CloseTrackingTask] = [GameKeys.Name(GameKeys.Journal)],
    };

    public static IReadOnlyList<string> Of(string text) => keys.GetValueOrDefault(text, []);
}
