using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Quest;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour;

/// <summary>Every way in which the lessons point at something.</summary>
internal static class LessonScreens
{
    private const int Walk = 0, Forage = 2, OpenCraft = 3, ChooseRecipe = 4, ChooseThing = 7, Fight = 9, OpenPlans = 12, ToVeles = 25,
        Journal = 28;

    public static IEnumerable<Stop> All =>
    [
        Lesson("lesson-walk", Walk),
        Lesson("lesson-forage", Forage),
        Lesson("lesson-craft", OpenCraft),
        Lesson("lesson-recipe", ChooseRecipe, () => Bean<ICraftUIController>().OpenCloseCraft(null)),
        Lesson("lesson-bag", ChooseThing, () =>
        {
            Bean<IInventoryManager>().AddToInventory(WeaponType.WoodenSpear, 1, default);
            Bean<IInventoryUIController>().OpenCloseInventory();
        }),
        Lesson("lesson-fight", Fight),
        Lesson("lesson-plans", OpenPlans, () => Bean<IBuildingUIController>().OpenCloseCraft()),
        Lesson("lesson-talk", ToVeles, () =>
        {
            Bean<IDialogsManager>().StartDialog(DialogName.VelesIntro, static () => { }, "", "", "");
            Bean<ITutorialManager>().NextScenarioStep();
        }),
        Lesson("lesson-journal", Journal, () => Bean<IQuestUIController>().Open()),
    ];

    private static Stop Lesson(string name, int lesson, Action? then = null) =>
        new(name, "MenuScene", _ => GameScreensTour.PlayAlone(then, lesson, shown: 120), GameScreensTour.Game);

    private static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();
}
