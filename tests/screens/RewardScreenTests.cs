using Drelan.Kesh.Mission.CommonGameUI.RewardScreen;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Quest;
using Drelan.SelectiveStrings;
using NSubstitute;

namespace Drelan.Kesh.Tests.Screens;

public sealed class RewardScreenTests
{
    [Theory]
    [InlineData(0.5f, new[] { 2, 2.5f, 3 })]
    [InlineData(3, new[] { 3f, 6, 9 })]
    public void Rewards_appear_one_after_the_other_and_stay_in_their_places(float speed, float[] times)
    {
        using var game = ScreensGame.Mission();
        game.Step(3);
        game.Bean<IInventoryManager>().PlanSlots().Returns(_ => new ItemSlots([], 20, _ => 20));
        var view = (RewardScreenView)game.Bean<IRewardScreenView>();
        view.ShowSpeed = speed;
        RewardUnit[] rewards = [new(SelectiveStringTagsContainer.Gems, 5), new(ConsumableType.Apple, 3), new(ResourceType.Rope, 2)];
        // A second set of rewards starts anew.
        for (var set = 0; set < 2; set++)
        {
            game.In(() => game.Bean<IRewardScreenUIController>().ShowQuestRewards(rewards));
            var (start, places) = (game.Engine.Clock.Time, new HashSet<string>());
            for (var count = 0; count < times.Length; count++)
            {
                Assert.Equal(count, Shown());
                game.Until(() => Shown() != count, what: $"Reward {count + 1} appears");
                Assert.Equal(times[count], game.Engine.Clock.Time - start, 0.05f);
                places.Add(string.Join(' ', game.In(() => Slots().Select(slot => slot.Rect().ScreenRect.Centre).ToArray())));
            }
            Assert.Single(places);
        }

        int Shown() => Slots().Count(slot => slot.Content.Active);

        IReadOnlyList<RewardSlot> Slots() => view.RewardsHolder.SceneObject.AllBelow<RewardSlot>();
    }
}
