using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.MenuUI;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Tests.Screens;
using Drelan.SelectiveStrings;
using NSubstitute;

namespace Drelan.Kesh.Tests.Content;

public sealed class ScreenSoundTests
{
    [Fact]
    public void Screens_and_clicks_are_heard_once_each()
    {
        using var game = ScreensGame.Mission();
        game.Step(3);
        var sounds = Find<ScreenSounds>();
        Assert.Null(sounds.Last);

        Assert.Equal(RewardSounds.Page, After(Find<QuestView>().Open));
        Assert.Equal(InterfaceSounds.Close, After(Find<QuestView>().Close));
        Assert.Equal(InterfaceSounds.Open, After(Find<GameplayMenuView>().Open));
        Assert.Equal(InterfaceSounds.Close, After(Find<GameplayMenuView>().Close));
        Assert.Equal(InterfaceSounds.Open, After(Find<CraftView>().Open));
        Assert.Equal(InterfaceSounds.Select, After(Find<BuildView>().Open));

        var button = Find<BuildView>().SceneObject.AllBelow<Button>().First(found => found.RectTransform.ScreenRect.Size.X > 0);
        foreach (var (isUsable, sound) in new[] { (true, InterfaceSounds.Click), (false, InterfaceSounds.Refuse) })
        {
            (button.Clicked, button.Interactable) = (null, isUsable);
            Assert.Equal(sound, After(() => game.Engine.Module<InputDevices>().Script.Click(button.RectTransform.ScreenRect.Centre)));
        }
        button.Interactable = true;
        // Keys click buttons in this way.
        Assert.Equal(InterfaceSounds.Click, After(button.Click));

        // The last thing that a quest needs was crafted.
        Assert.Equal(RewardSounds.QuestDone, After(() =>
        {
            sounds.Play(RewardSounds.QuestDone);
            sounds.Play(InterfaceSounds.Success);
        }));

        foreach (var (item, action, sound) in new[]
        {
            (ConsumableType.Apple, InventoryAction.ItemUsed, InterfaceSounds.Eat),
            (ConsumableType.Bandage, InventoryAction.ItemUsed, InterfaceSounds.Cloth),
            (ConsumableType.HealingInfusion, InventoryAction.ItemUsed, InterfaceSounds.Drink),
            (ConsumableType.BerryCompote, InventoryAction.ItemUsed, InterfaceSounds.Drink),
            (ConsumableType.Apple, InventoryAction.ItemUsed, InterfaceSounds.Eat),
            (WeaponType.StoneAxe, InventoryAction.ItemEquipped, InterfaceSounds.Cloth),
        })
            Assert.Equal(sound, After(() => Tell(new(game.Bean<IDatabaseManager>().GetInfo<IItemInfo>(item), 1, 0, action))));

        void Tell(OnInventoryItemEventParameters change) => game.Bean<IInventoryManager>().ReceivedCalls()
            .SelectMany(call => call.GetArguments()).OfType<Action<OnInventoryItemEventParameters>>().ToList()
            .ForEach(listener => listener(change));

        T Find<T>() where T : Component => game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<T>(inactiveToo: true)).First();

        Sound? After(Action act)
        {
            game.In(act);
            game.Step(3);
            return sounds.Last;
        }
    }
}
