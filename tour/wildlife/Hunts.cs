using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tour.Story;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour.Wildlife;

/// <summary>Each kind of creature in the real game, met by a player who waits for it and fights back.</summary>
internal static class Hunts
{
    /// <summary>Frames until the player stands in the world.</summary>
    private const int Arrival = 330;

    public static IEnumerable<Stop> Stops =>
        from mob in SelectiveStringTagsContainer.MobTypes
        select new Stop($"hunt-{mob[(mob.LastIndexOf('/') + 1)..].ToLowerInvariant()}", "MenuScene", engine =>
        {
            GlobalContext.Instance.GetBean<IGameStartManager>().StartGame(GameStartType.Offline, "");
            GlobalContext.Instance.After((Arrival - 10) / 30f, () => Begin(engine, mob));
        }, Arrival);

    private static void Begin(GameEngine engine, string mob)
    {
        engine.Module<Screen>().Resize(960, 720);
        var player = Bean<IPlayerManager>().GetLocalPlayer()!;
        var axe = Bean<IDatabaseManager>().GetInfo<IItemInfo>(WeaponType.FlintAxe)!;
        Bean<IInventoryManager>().AddToInventory(axe, 1, default);
        Bean<IInventoryManager>().EquipItem(axe);

        var film = new SceneObject("Film").Add<Film>();
        engine.Scenes.Active.Add(film.SceneObject);
        film.Columns = 5;
        film.Moments = [.. Enumerable.Range(0, 20).Select(i => (0.3f + i * 0.45f, ""))];
        MobBase? creature = null;
        film.At(0, () =>
        {
            var place = player.Transform.Position + player.Transform.Forward * 6.6f + player.Transform.Right * 1.5f;
            Bean<ITerrainManager>().TryGetPointOnTerrain(place, out place);
            var id = Bean<IMobManager>().SpawnMobManually(mob, place, Maths.Look(Maths.Flat(player.Transform.Position - place)));
            creature = Bean<IMobManager>().GetNearMobs(20).Find(near => near.MobInstanceId == id);
        });
        // Waits for the first bite, then strikes until it lies.
        film.Between(3.4f, 60, _ => Bean<IInputManager>().RaiseInputEvent(
            InputType.Attack, creature.IsAlive() && !creature.IsDead() && film.Time % 0.5f < 0.25f ? 1 : 0));
    }

    private static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();
}
