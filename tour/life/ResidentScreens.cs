using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Quests;
using Drelan.Kesh.Global.CanvasManager;
using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Menu.OptionsUI;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Cheats;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.CommonGameUI.RewardScreen;
using Drelan.Kesh.Mission.CommonGameUI.UIBlackout;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.InviteFriend;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.MenuUI;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Quest;
using Drelan.SelectiveStrings;
using static Drelan.Kesh.Tour.Life.Resident;

namespace Drelan.Kesh.Tour.Life;

/// <summary>Every screen of the running game.</summary>
internal static class ResidentScreens
{
    private static readonly Vector2 middle = new(640, 400);

    public static IEnumerable<Stop> All =>
    [
        Opens("screen-hud", static () => { }),
        Opens("screen-hud-meanings", () => GameEngine.Current.Module<InputDevices>().Script.Press(Key.Tab)),
        Opens("screen-hud-called-back", () =>
        {
            GameEngine.Current.Module<InputDevices>().Script.Release(Key.Tab);
            ((CommonGameView)Bean<ICommonGameView>()).MainQuestPanelClicked();
            Bean<ICommonGameUIController>().SetReturnToBattlefieldTimer(17);
        }),
        Opens("screen-hud-said", () =>
        {
            Bean<ICommonGameUIController>().HideReturnToBattlefieldTimer();
            Bean<IAnnouncementsManager>().ShowAnnouncement(Words("InventoryFull"));
        }, frames: 12),
        .. Belongings, .. Village, .. Knowledge, .. Quests.All.Select((quest, i) => Opens($"quest-{i + 1}", () => OpenQuest(quest))),
        .. Figures, .. Questions, Opens("screen-fall", () => Bean<IBlackoutPanelView>().MakeScreenDark(3.5f, "YOU DIED", 0.1f), frames: 60),
        Opens("screen-developer", () => Bean<ICheatController>().Open()),
    ];

    private static IEnumerable<Stop> Belongings =>
    [
        Opens("screen-bag", () =>
        {
            var bag = Bean<IInventoryUIController>();
            bag.OpenCloseInventory();
            bag.SelectItem(8);
            bag.PointerUp();
        }),
        Opens("screen-bag-self", () => Bean<IInventoryUIController>().OpenCloseInventory()),
        Opens("screen-bag-split", () =>
        {
            var bag = Bean<IInventoryUIController>();
            bag.OpenCloseInventory();
            bag.SelectItem(1);
            bag.PointerUp();
            Bean<StackSplitPopup>().Open(bag);
        }),
        Opens("screen-thing", () => Bean<IItemInfoView>().OpenItemInfo(Thing(EquipmentNames.WolfHelmet))),
        Opens("screen-thing-tip", () => Bean<IItemTipUIController>().ShowItemTip(ResourceType.Rope, middle, true, 4)),
        Opens("screen-effect-tip", () => Bean<IEffectTipUIController>().ShowEffectTip(EffectType.Poison, middle)),
        Opens("screen-ground", () =>
        {
            var ground = Bean<IWorldInventoryManager>();
            foreach (var item in (string[])[ResourceType.Rope, ConsumableType.Fish, WeaponType.FlintKnife, ResourceType.Amber])
                ground.Add(Thing(item), 3, Bean<IPlayerManager>().GetLocalPlayerPosition(), Quaternion.Identity);
            Bean<ILootUIController>().Open(ground.GetNearLoots());
        }),
        Opens("screen-chest", () => OpenChest()),
        Opens("screen-crafting", () => Bean<ICraftUIController>().OpenCloseCraft(null)),
        Opens("screen-workbench", () => OpenBench(BuildingType.StrawWorkbench, CraftType.Plank, CraftType.Timber)),
        Opens("screen-cooking", () => OpenBench(BuildingType.Bonfire, CraftType.FriedFish, CraftType.FriedChampignons)),
    ];

    private static IEnumerable<Stop> Village =>
    [
        Opens("screen-plans", () => Bean<IBuildingUIController>().OpenCloseCraft()),
        Opens("screen-placing", () =>
            Bean<IBuildApplyUIController>().OpenCloseBuildApplyToolbar(BuildingType.WoodenWallWithWindow, moveBoundaryPost: false)),
        Opens("screen-taking-down", () => Bean<IBuildingUIController>().OpenClearBuildView()),
        Opens("screen-village", () => Bean<IBuildingManager>().GetBoundaryPosts()[0].OpenBoundaryPillarView()),
        Opens("screen-sleep", () => LieDown(goToNav: false), frames: 60),
        Opens("screen-spirits", () => LieDown(goToNav: true), frames: 60),
    ];

    private static IEnumerable<Stop> Knowledge =>
    [
        Opens("screen-journal", () => Bean<IQuestUIController>().Open()),
        Opens("screen-journal-claim", () => Bean<IQuestUIController>().Open(Quests.All[7].Name)),
        Opens("screen-map", () => Bean<IMapManager>().OpenMapView()),
        .. new[] { DialogName.CookIntro, DialogName.WoodmanUpgrade, DialogName.VelesMain }.Select(dialog => Opens(
            $"screen-talk-{dialog.Split('/')[^1]}", () =>
            {
                Bean<IDialogsManager>().StartDialog(dialog, static () => { }, "", "", "");
                GlobalContext.Instance.After(0.2f, () => GameEngine.Current.Module<InputDevices>().Script.Tap(Key.Space));
            })),
        Opens("screen-reward", () => Bean<IRewardScreenUIController>().ShowQuestRewards([.. Quests.All[24].Rewards]), frames: 220),
        Opens("screen-bought", () =>
            Bean<IRewardScreenUIController>().ShowRewardsFromProduct(Bean<IInAppStoreUIController>().GetAllProducts()[^1]), frames: 110),
    ];

    private static IEnumerable<Stop> Figures =>
    [
        Opens("screen-pets", () => Bean<IPetsPanelView>().Open(), frames: 60),
        .. Enum.GetValues<CustomizationTab>().Except([CustomizationTab.Eyebrows]).Select(tab => Opens($"screen-looks-{tab}", () =>
        {
            Bean<ICustomizationUIController>().OpenClose();
            Bean<ICustomizationUIController>().OnTabSelected((int)tab);
        }, frames: 60)),
        .. Enumerable.Range(0, 3).Select(kind => Opens($"screen-shop-{kind}", () =>
        {
            Bean<IInAppStoreUIController>().OpenStore();
            ((InAppStoreView)Bean<IInAppStoreView>()).Customization.Gallery.Kinds[kind].IsOn = true;
        }, frames: 60)),
        Opens("screen-graves-none", () => Bean<IInAppStoreUIController>().OpenStoreOnTab(InAppStoreTab.Graves)),
        Opens("screen-graves", () =>
        {
            Die();
            Bean<IInAppStoreUIController>().OpenStoreOnTab(InAppStoreTab.Graves);
        }, frames: 60),
    ];

    private static IEnumerable<Stop> Questions =>
    [
        Opens("screen-menu", () => Bean<IGameplayMenuView>().Open()),
        .. Enum.GetValues<TabType>().Select(tab => Opens($"screen-options-{tab}", () =>
        {
            Bean<IOptionsView>().Open();
            ((OptionsView)Bean<IOptionsView>()).OpenTab(tab);
        })),
        Opens("screen-invite", Invite(view => view.OpenInviteYesNo())),
        Opens("screen-invite-code", Invite(view => view.OpenCopyCodePanel())),
        Opens("screen-invite-alone", Invite(view => view.OpenMakeOfflineYesNo())),
        Opens("screen-leave", () => Bean<IGameplayMenuUiController>().OpenMenu()),
        Opens("screen-waiting", () => Bean<ISceneCanvas>().ToggleWaitingPanel(true, Words("ONE MOMENT"), 5)),
    ];

    private static Action Invite(Action<InviteFriendView> turn) => () =>
    {
        Bean<IInviteFriendView>().Open();
        turn((InviteFriendView)Bean<IInviteFriendView>());
    };

    private static void LieDown(bool goToNav)
    {
        if (Bean<ITutorialManager>().GetBedsList() is [{ } bed, ..])
            (goToNav ? (Action)bed.GoToNav : bed.UseBed)();
        else
            HomeTour.Sleep(Bean<IPlayerManager>().GetLocalPlayerPosition() + 2 * Vector3.UnitZ, BuildingType.CampingBed, goToNav);
    }

    private static string Words(string key) => GlobalContext.Instance.GetBean<Global.Localization.ILocalizationManager>().Translate(key);
}
