using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Quests;

namespace Drelan.Kesh.Mission.Quest.Task.reward;

/// <summary>Base of all kinds of rewards, with the icons and names that the rest of the game uses for them.</summary>
public abstract class RewardUnitAction : UnitAction, IPostInject
{
    private readonly QuestedThings things = new();

    public void PostInject() => SceneContext.Instance.InjectDependenciesTo(things);

    public override Sprite GetIcon(string name) => things.IconOf(name) ?? throw Names(name);

    public override Sprite? GetCategoryIcon(string name) => things.KindOf(name, isSmall: false).Sign;

    public override Sprite? GetCategoryBg(string name) => things.KindOf(name, isSmall: false).Background;

    public override string GetTitle(RewardUnit reward) =>
        things.TitleOf(reward.Name) is { Length: > 0 } title ? title : throw Names(reward.Name);

    public override bool IsScheme() => false;

    private ArgumentException Names(string name) => new($"{GetType().Name} can't give the reward '{name}'. Check IsNeedAction first.");
}
