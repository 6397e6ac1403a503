using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using NSubstitute;

namespace Drelan.Kesh.Tests.Items;

public sealed class LootObjectTests
{
    [Fact]
    public void An_option_is_in_the_menu_only_while_the_local_player_is_at_its_object()
    {
        using var game = TestGame.WithBeans(o => o.With<LootMenuController>());
        IEnumerable<string?> shown = [];
        game.Bean<ILootMenuView>().SetLootOptions(
            Arg.Do<IList<LootOptionData>>(options => shown = [.. options.Select(option => option.LootId)]));
        var (me, friend) = game.In(() => (Avatar(), Avatar()));
        game.Bean<IPlayerManager>().GetLocalPlayerTransform().Returns(me.Transform);
        var canTake = false;
        var basket = game.In(() => SceneContext.Instance.InjectDependenciesTo(new LootObject(new() { LootId = "apple" }, () => canTake)));

        game.In(() => basket.OnTriggerEnter(me));
        canTake = true;
        game.In(() => basket.OnTriggerStay(friend));
        Assert.Empty(shown);
        game.In(() => basket.OnTriggerStay(me));
        game.In(() => basket.OnTriggerExit(friend));
        Assert.Equal(["apple"], shown);
        game.In(() => basket.SetOptions(new() { LootId = "pear" }));
        game.In(() => basket.OnTriggerStay(me));
        Assert.Equal(["pear"], shown);
        game.In(() => basket.OnTriggerExit(me));
        Assert.Empty(shown);
    }

    private static Collider Avatar() => new SceneObject("Avatar") { Tag = ObjectTags.Player }.Add<BoxCollider>();
}
