using System.Numerics;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Cheats;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Tests.Items;
using NSubstitute;

namespace Drelan.Kesh.Tests.Screens;

public sealed class DeveloperTests
{
    [Fact]
    public void The_developer_panel_restores_its_settings_if_saving_them_is_on()
    {
        var disk = new Dictionary<string, string>();
        Play(panel => panel.FreeBuildToggle());
        Play(panel => panel.ToggleSaveToPrefs(), isBuildFree: false);
        Play(panel => panel.FreeBuildToggle(), isBuildFree: false);
        Play(panel => panel.TeleportTo("12.5", "-3"), isBuildFree: true);
        Play(panel => panel.TeleportTo("far", "NaN"), isBuildFree: true, x: 12.5f);
        Play(panel => panel.ToggleSaveToPrefs(), isBuildFree: true, x: 12.5f);

        void Play(Action<ICheatController> press, bool isBuildFree = false, float x = 0)
        {
            using var game = Open(new(), disk);
            Assert.Equal(isBuildFree, BuildsForNothing(game));
            game.Bean<ICheatView>().Received(x != 0 ? 1 : 0).SetTeleportXZ(x, -3);
            game.In(() => press(game.Bean<ICheatController>()));
            game.In(() => game.Bean<IPreferenceManager>().EmergencySave());
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(true, "yes", 3, null, true, true, true, true, true, 1f, 2f)]
    [InlineData(false, true, true, true, true, true, true, true, true, 1f, 2f)]
    public void Invalid_saved_settings_of_the_panel_are_ignored(params object?[] record)
    {
        var disk = new Dictionary<string, string>();
        using (var before = Open(new(), disk))
            before.In(() =>
            {
                before.Bean<IPreferenceManager>().SaveValue(CheatController.PrefsKey, record);
                before.Bean<IPreferenceManager>().EmergencySave();
            });
        using var game = Open(new(), disk);
        Assert.False(BuildsForNothing(game));
    }

    [Fact]
    public void Only_the_host_can_remove_all_buildings_by_the_panel()
    {
        using var room = TestRoom.Start(players: 2);
        var (host, guest) = (Open(room[0]), Open(room[1]));
        room.Settle();
        host.In(() =>
        {
            host.Bean<IBuildingManager>().SetFreeBuild(true);
            host.Bean<IBuildingManager>().BuildOnWorldPoint(ItemsWorld.Wall, default, Quaternion.Identity, true, false, null);
            host.Bean<IWorkbenchCraftManager>().NewWorkbench(ItemsWorld.Fire, default, Quaternion.Identity);
        });
        foreach (var (game, left) in new[] { (guest, (1, 1)), (host, (0, 0)) })
        {
            game.In(() => game.Bean<ICheatController>().RemoveBuildings());
            room.Settle();
            Assert.Equal(left, Standing());
        }

        (int Pieces, int Workbenches) Standing() => host.In(() =>
            (host.Bean<IBuildingManager>().GetBuildingStates().Count, host.Bean<IWorkbenchCraftManager>().GetWorkbenchInstances().Count));
    }

    [Fact]
    public void The_panel_gives_all_items_and_never_opens_in_release_builds()
    {
        using var game = Open(new());
        game.In(() => game.Bean<ICheatController>().GetAllItems());
        Assert.All(ItemsWorld.Items, item =>
            Assert.Equal(item.GetMaxStackSize(), game.In(() => game.Bean<IInventoryManager>().GetItemInventoryCount(item))));

        using var players = Open(new(new() { DevelopmentBuild = false }));
        players.In(() => players.Bean<ICheatController>().Open());
        players.Bean<ICheatView>().DidNotReceive().Open();
    }

    private static bool BuildsForNothing(TestGame game) =>
        game.In(() => game.Bean<IBuildingManager>().IsBuildingAvailable(ItemsWorld.Wall));

    private static TestGame Open(TestGame game, Dictionary<string, string>? disk = null) =>
        game.OpenItems(beans => beans.With<CheatController>(), disk: disk);
}
