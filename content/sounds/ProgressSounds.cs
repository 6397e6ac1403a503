using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.CommonGameUI.RewardScreen;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.Quest;

namespace Drelan.Kesh.Content.Sounds;

/// <summary>Plays a sound when the player gets on: with the story, with quests and rewards, with crafts, recipes and gems.</summary>
[Singleton]
[PostResolveDependency(typeof(IMainQuestManager), typeof(ICraftManager), typeof(ICurrenciesManager))]
public sealed class ProgressSounds : Component, IPostResolved
{
    [Inject] private readonly ScreenSounds screenSounds = null!;
    [Inject] private readonly IQuestManager questManager = null!;
    [Inject] private readonly IMainQuestManager mainQuestManager = null!;
    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly RewardScreenView rewardScreen = null!;

    public void PostResolved()
    {
        currenciesManager.AddListener<OnCurrencyEvent>(_ => screenSounds.Play(RewardSounds.Coins), EventContextType.Scene);
        craftManager.AddListener<OnCraftEvent>(_ => screenSounds.Play(InterfaceSounds.Success), EventContextType.Scene);
        craftManager.AddListener<OnCraftSchemeLearnEvent>(_ => screenSounds.Play(InterfaceSounds.Success), EventContextType.Scene);
        mainQuestManager.AddListener<MainQuestEvent>(_ => screenSounds.Play(RewardSounds.QuestTaken), EventContextType.Scene);
        questManager.Completed += () => screenSounds.Play(RewardSounds.QuestDone);
        rewardScreen.Appeared = () => screenSounds.Play(RewardSounds.Reward);
    }
}
