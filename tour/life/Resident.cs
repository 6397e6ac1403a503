using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Quests;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.RewardScreen;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.Kesh.Tour.Building;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour.Life;

/// <summary>A player who has lived in his world for some evenings, so that every screen has something to show.</summary>
internal static class Resident
{
    private static readonly string[] clothes = [EquipmentNames.FoxskinVest, EquipmentNames.BoarSkinPants, EquipmentNames.BastShoes];

    private static readonly (string Item, int Count)[] things =
    [
        (ResourceType.Log, 14), (ResourceType.Stick, 40), (ResourceType.Stone, 16), (ResourceType.Flint, 7), (ResourceType.Rope, 9),
        (ResourceType.Plank, 12), (ResourceType.HareSkin, 3), (ConsumableType.Fish, 4), (ConsumableType.Amanita, 6),
        (ConsumableType.Champignon, 11),
        (ConsumableType.FriedFish, 2), (WeaponType.FlintKnife, 1), (EquipmentNames.WolfHelmet, 1), (ResourceType.Amber, 2),
        (ConsumableType.Bandage, 3), (ResourceType.Feathers, 8), (ResourceType.Grass, 30),
    ];

    private static string? chest;

    /// <summary>The running game in which all its screens are opened.</summary>
    public static Stop Life { get; } = new("life", "MenuScene", _ => GameScreensTour.PlayAlone(Settle), GameScreensTour.Game + 60);

    /// <summary>Returns a stop for a screen, which opens after all others have been closed.</summary>
    public static Stop Opens(string name, Action open, int frames = 30) => new(name, "", _ =>
    {
        Bean<ISleepManager>().EndSleeping(freeBed: true);
        Bean<IPanelManager>().CloseAllPanels();
        Bean<ICommonGameUIController>().Open();
        open();
    }, frames) { From = Life };

    /// <summary>
    /// Sets the quests as they are some evenings later: one waits for its claim, several run, and one of them is half done.
    /// </summary>
    public static void DoQuests()
    {
        DoFirstQuests(7);
        Bean<IQuestManager>().CompleteQuest(Quests.All[7].Name);
        Bean<IQuestTrackManager>().ToggleTrack(QuestName.HelpQuest11);
        Bean<IMainQuestManager>().SetState(MainQuestStateName.FindTemple);
    }

    /// <summary>Does all earlier quests, and opens the journal at the page of this one.</summary>
    public static void OpenQuest(QuestInfo quest)
    {
        DoFirstQuests(Quests.All.ToList().IndexOf(quest));
        Bean<IQuestUIController>().Open(quest.Name);
    }

    /// <summary>Leaves a tomb with all that the player wears and carries, unless there is one.</summary>
    public static void Die()
    {
        if (Bean<IBoxManager>().GetMyTombsWithPrices().Count > 0)
            return;
        Bean<IInventoryManager>().DropTomb();
        Dress();
    }

    public static void OpenChest()
    {
        var boxes = Bean<IBoxManager>();
        if (chest is null || boxes.GetBox(chest) is null)
        {
            chest = boxes.NewBox(BoxType.Chest, BuildingType.Chest, Beside(2), Quaternion.Identity, default);
            foreach (var (item, count) in things[..9])
                boxes.GetBox(chest)!.AddItem(new() { itemId = item, stackSize = count }, null);
        }
        boxes.Open(boxes.GetBox(chest)!);
    }

    public static void OpenBench(string building, params string[] recipes)
    {
        var benches = Bean<IWorkbenchCraftManager>();
        if (Bench() is null)
        {
            benches.NewWorkbench(building, Beside(-2), Quaternion.Identity);
            foreach (var recipe in recipes)
                benches.AddCraftToQueue(Bench()!, recipe, 2);
        }
        benches.UseWorkbench(Bench()!);

        WorkbenchInstance? Bench() => benches.GetWorkbenchInstances().Find(bench => bench.buildingName == building);
    }

    public static IItemInfo Thing(string tag) => Bean<IDatabaseManager>().GetInfo<IItemInfo>(tag)!;

    public static void Dress()
    {
        var bag = Bean<IInventoryManager>();
        foreach (var worn in clothes)
            bag.EquipItem(Thing(worn));
        bag.EquipItem(Thing(WeaponType.StoneAxe));
        foreach (var (item, count) in things)
            if (bag.GetItemInventoryCount(item) < count)
                bag.AddToInventory(item, count, default);
    }

    public static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();

    private static void DoFirstQuests(int count)
    {
        var quests = Bean<IQuestManager>();
        foreach (var quest in Quests.All.Take(count))
        {
            quests.CompleteQuest(quest.Name);
            quests.ClaimReward(quest.Name);
        }
        Bean<IRewardScreenView>().ClosePanel();
    }

    private static Vector3 Beside(float right) => Bean<IPlayerManager>().GetLocalPlayerPosition() + new Vector3(right, 0, 3);

    private static void Settle()
    {
        DoQuests();
        Bean<ICurrenciesManager>().AddCurrencyAmount(CurrencyType.Gems, 40);
        BuilderTour.Settle();
        BuilderTour.Raise(HouseDrawings.Cabin, new(4, 0, 16), 20);
        Bean<IInventoryManager>().SetInventorySize(30);
        Dress();
        Land.MapTour.Explore();
        foreach (var effect in (string[])[EffectType.StaminaRegenDebuff, EffectType.Rested3])
            Bean<IEffectsManager>().ApplyEffect(effect);
    }
}
