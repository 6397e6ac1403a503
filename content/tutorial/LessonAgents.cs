using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Input.Desktop;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Quest;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Tutorial;

/// <summary>Marks the parts of the game's screens that lessons wait for or hide.</summary>
internal static class LessonAgents
{
    public static void AddTo(SceneObject canvas, HudParts hud)
    {
        Uses(hud.Controls, TutorialUIElementName.Movement, 1.2f, InputType.VerticalMove, InputType.HorizontalMove);
        Uses(hud.Controls, TutorialUIElementName.CameraRotate, 0.8f, InputType.Horizontal);

        // While a lesson darkens everything but one button, the player needs the mouse for that button.
        hud.Controls.GetBelow<MouseLookInput>(inactiveToo: true)!.IsCursorNeeded = () => Bean<ITutorialView>().IsCovering();

        Opens(hud.CraftButton, TutorialUIElementName.OpenCraft, () => Bean<ICraftUIController>().IsActive());
        Opens(hud.InventoryButton, TutorialUIElementName.OpenInventory, () => Bean<IInventoryUIController>().IsActive());
        Opens(hud.BuildButton, TutorialUIElementName.OpenBuilding, () => Bean<IBuildingUIController>().IsOpen());
        Opens(hud.QuestButton, TutorialUIElementName.OpenTasks, () => Bean<IQuestUIController>().IsOpened());

        var tabs = canvas.FindBelow("Tabs")!;
        Closes<ICraftUIController>(tabs.FindBelow("Crafting")!, TutorialUIElementName.CloseCraft, craft => craft.IsActive(), craft =>
            craft.Close());
        Closes<IInventoryUIController>(tabs.FindBelow("Bag")!, TutorialUIElementName.CloseInventory, bag => bag.IsActive(), bag =>
            bag.Close());
        Shows(canvas.Find("Crafting")!.FindBelow("Craft")!, TutorialUIElementName.CraftItem);
        Shows(canvas.Find("Inventory")!.FindBelow("Apply")!, TutorialUIElementName.ApplyItem);

        var plans = canvas.Find("Plans")!;
        Shows(plans.FindBelow("BUILD_HIKING")!, TutorialUIElementName.ChangeHicking);
        Shows(plans.FindBelow("Choose")!, TutorialUIElementName.BuildItem);

        Hides(hud.QuestButton, TutorialUiType.Menu);
        Hides(hud.InventoryButton, TutorialUiType.Inventory);
        Hides(hud.CraftButton, TutorialUiType.Craft);
        Hides(hud.BuildButton, TutorialUiType.Build);
        Hides(hud.EmoteButton, TutorialUiType.Emotions);
    }

    private static T Bean<T>() where T : class, IBean => SceneContext.Instance.GetBean<T>();

    private static void Uses(SceneObject control, string key, float seconds, params InputType[] channels) =>
        control.Add<InputTutorialAgent>(agent =>
            (agent.AgentKey, agent.TrackTime, agent.TrackedInputs, agent.IsAnyEnough) = (key, seconds, channels, true));

    private static void Opens(SceneObject button, string key, Func<bool> isReached) => button.Add<ClickTutorialAgent>(agent =>
        (agent.AgentKey, agent.IsReached) = (key, isReached));

    /// <summary>The lesson closes the screen when its tab is pressed, as the tab of an open screen does nothing by itself.</summary>
    private static void Closes<T>(SceneObject tab, string key, Func<T, bool> isOpen, Action<T> close) where T : class, IBean =>
        tab.Add<ClickTutorialAgent>(agent =>
            (agent.AgentKey, agent.IsReached, agent.Pressed) = (key, () => !isOpen(Bean<T>()), () => close(Bean<T>())));

    private static void Shows(SceneObject control, string key) => control.Add<SimpleHintTutorialAgent>(agent => agent.AgentKey = key);

    private static void Hides(SceneObject group, TutorialUiType type) => group.Add<TutorialUiElement>(element => element.UiType = type);
}
