using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tour.Story;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour.Wildlife;

/// <summary>
/// Each kind of creature in the real game, met by a player who waits for it and fights back. The player can't die, as he would be
/// a spirit at all following stops.
/// </summary>
internal static class Hunts
{
    public static IEnumerable<Stop> Stops =>
    [
        .. from mob in SelectiveStringTagsContainer.MobTypes
           select In($"hunt-{mob[(mob.LastIndexOf('/') + 1)..].ToLowerInvariant()}", 0.3f, 0.45f, (_, film) => Meet(film, mob)),
        In("hunt-vizuv", 4, 1.7f, CallVizuv),
        In("home-owl", 6, 2, (engine, film) => Visit(engine, film, MobType.Owl), pictures: 2),
        In("home-duck", 6, 2, (engine, film) => Visit(engine, film, MobType.Duck), pictures: 2),
    ];

    /// <param name="first">Seconds until the first picture.</param>
    /// <param name="pause">Seconds between two pictures.</param>
    private static Stop In(string name, float first, float pause, Action<GameEngine, Film> direct, int pictures = 20) => new(name,
        "MenuScene", engine =>
            GameScreensTour.PlayAlone(shown: 10, then: () =>
            {
                engine.Module<Screen>().Resize(960, 720);
                var axe = Bean<IDatabaseManager>().GetInfo<IItemInfo>(WeaponType.FlintAxe)!;
                Bean<IInventoryManager>().AddToInventory(axe, 1, default);
                Bean<IInventoryManager>().EquipItem(axe);

                var film = new SceneObject("Film").Add<Film>();
                engine.Scenes.Active.Add(film.SceneObject);
                film.Columns = 5;
                film.Moments = [.. Enumerable.Range(0, pictures).Select(i => (first + i * pause, ""))];
                film.Between(0, 60, _ => Bean<IPlayerManager>().GetLocalPlayer()!.ApplyHealing(1));
                direct(engine, film);
            }), GameScreensTour.Game);

    private static void Meet(Film film, string mob)
    {
        var player = Bean<IPlayerManager>().GetLocalPlayer()!;
        MobBase? creature = null;
        film.At(0, () =>
        {
            var place = player.Transform.Position + player.Transform.Forward * 6.6f + player.Transform.Right * 1.5f;
            Bean<ITerrainManager>().TryGetPointOnTerrain(place, out place);
            var id = Bean<IMobManager>().SpawnMobManually(mob, place, Maths.Look(Maths.Flat(player.Transform.Position - place)));
            creature = Bean<IMobManager>().GetNearMobs(20).Find(near => near.MobInstanceId == id);
        });
        // Waits for the first bite, then strikes until the creature is dead.
        film.Between(3.4f, 60, _ => Strike(film, creature.IsAlive() && !creature.IsDead()));
    }

    /// <summary>The player stands in the pond, and strikes whenever Vizuv is near.</summary>
    private static void CallVizuv(GameEngine engine, Film film)
    {
        var player = Bean<IPlayerManager>().GetLocalPlayer()!;
        var arena = engine.Scenes.Active.Roots.Select(root => root.GetBelow<BossArena>()).First(found => found is not null)!;
        var middle = arena.Transform.Position;
        film.At(0, () => Bean<IPlayerManager>().TeleportPlayer(Vector3.Lerp(arena.CallPoint.Transform.Position, middle, 0.8f)));
        film.At(3, () => Bean<IPlayerManager>().SetLocalPlayerLookDirection(Maths.Flat(arena.BossSpawnPoint.Transform.Position - middle)));
        film.At(4.5f, () => Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
        film.At(18, () => arena.Boss?.Health.SetHealth(760));
        film.At(32, () => arena.Boss?.Health.SetHealth(20));
        film.Between(5, 60, _ =>
            Strike(film, arena.Boss is { } he && Vector3.Distance(he.Transform.Position, player.Transform.Position) < 4));
    }

    /// <summary>Moves the player to the home of a kind of creature that is nearest to the start.</summary>
    private static void Visit(GameEngine engine, Film film, string mob) => film.At(0, () =>
    {
        var home = engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<MobSpawner>())
            .Where(spawner => spawner.MobType == mob).MinBy(spawner => spawner.Transform.Position.Length())!.Transform.Position;
        var place = home + new Vector3(0, 0, -9.5f);
        Bean<ITerrainManager>().TryGetPointOnTerrain(place, out place);
        Bean<IPlayerManager>().TeleportPlayer(place);
        film.At(3, () => Bean<IPlayerManager>().SetLocalPlayerLookDirection(Vector3.UnitZ));
    });

    private static void Strike(Film film, bool isUseful) =>
        Bean<IInputManager>().RaiseInputEvent(InputType.Attack, isUseful && film.Time % 0.5f < 0.25f ? 1 : 0);

    private static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();
}
