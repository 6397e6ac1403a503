using System.Numerics;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed class SharedStoneTests
{
    [Fact]
    public void Each_block_of_a_stone_goes_to_one_player_only()
    {
        using var room = Companion.NewRoom();
        var host = new Companion(room);
        var code = host.Host();
        var guest = new Companion(room);
        guest.Visit(code);
        room.Conditions.Delay = 0.1;
        room.Until(() => host.Game.Bean<ITerrainManager>().IsFullLoaded() && guest.Game.Bean<ITerrainManager>().IsFullLoaded(), 60,
            "All land is loaded");
        room.Settle();
        var place = host.Game.In(() =>
            Stones(host).Select(stone => stone.Transform.Position).MinBy(stone => Vector3.Distance(stone, host.Position)));
        var broken = new List<Companion>();
        foreach (var (one, side) in new[] { (host, -1.4f), (guest, 1.4f) })
            one.Game.In(() =>
            {
                one.Bag.AddToInventory(WeaponType.Pick, 1, default);
                one.Bag.EquipFromSlot(Enumerable.Range(0, 20).First(slot => one.Bag.GetSlotItem(slot)?.itemId == WeaponType.Pick));
                one.Game.Bean<INotRefreshableSourcesManager>()
                    .AddListener<OnNotRefreshableSourcesEvent>(_ => broken.Add(one), EventContextType.Scene);
                one.Game.Bean<IPlayerManager>().TeleportPlayer(place + new Vector3(0, 0, side));
            });

        var nothingLeft = new NotRefreshableSourcesState
        {
            notRefreshableSources = { [PositionId.Of(place)] = default }, lastChangeActor = guest.Game.Engine.Rooms.LocalPlayer.ActorNumber,
        };
        const string Stone = NotRefreshableSourcesManager.NotRefreshableSourcesStatePreferenceKey;
        guest.Game.Engine.Rooms.SetRoom([new($"{Stone}/{nothingLeft.lastChangeActor}", nothingLeft)]);
        guest.Game.Engine.Rooms.SetRoom([new(Stone, nothingLeft)]);

        Strike(guest);
        Strike(host, guest);
        // One block of the stone is left, and both players strike at it at the same moment.
        Strike(host, guest);
        room.Step(100);
        Assert.Equal(4, broken.Count);
        foreach (var one in new[] { host, guest })
        {
            Assert.Equal(4, one.Game.In(() =>
                one.Game.Bean<IWorldInventoryManager>().GetLootsWithin(20).Count(stack => stack.itemName == ResourceType.Stone)));
            Assert.Contains(Stones(one), look => look.SceneObject.Template?.Name == "StoneRubble" && look.SceneObject.Active);
        }

        void Strike(params Companion[] players)
        {
            var options = new Dictionary<Companion, InteractOptionData>();
            foreach (var one in players)
                room.Until(() => Offer(one) is { } offered && options.TryAdd(one, offered), what: "The stone can be mined");
            foreach (var (one, option) in options)
                one.Game.In(() => option.Callback!(null));
            room.Step(200);
        }
    }

    private static IEnumerable<NotRefreshableSource> Stones(Companion one) =>
        one.Game.Bean<ITerrainManager>().GetGeneratorRoot().Tiles.SelectMany(tile =>
            tile.Objects!.AllBelow<NotRefreshableSource>(inactiveToo: true));

    private static InteractOptionData? Offer(Companion one) =>
        one.Game.In(() => one.Game.Bean<ICommonGameView>().GetInteractMenuController()
            .GetElementListByInteractionType(InteractionType.Pick).Select(pair => pair.Key)
            .FirstOrDefault(offered => offered.OptionName == InteractOptionName.Pick && offered.IsAvailable));
}
