/*
 * Keeps the arenas and the living bosses by boss name, spawns bosses and passes their events on to
 * listeners. A boss enters through OnBossInstantiated, which records it, ties its events to Tell,
 * shows its health bar and hands it to its arena. Its death or despawn removes it again.
 * PostResolved creates the event controller, so it has to run before listeners are added or the
 * host raises an event.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Boss;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager))]
public sealed class BossManager : Component, IBossManager, IPostResolved
{
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IMobsHealthBarsManager mobsHealthBarsManager = null!;

    private readonly Dictionary<string, BossArena> bossArenas = [];

    /// <summary>The living bosses by their names, as this client knows them.</summary>
    private readonly Dictionary<string, BossBehaviour> activeBosses = [];
    private EventController<OnBossEvent, OnBossEventParameters>? eventController;

    public void PostResolved() => eventController = new(loadSceneManager, autoUnloadSceneEvents: true);

    /// <summary>
    /// Returns null if a boss of this name is still alive here, or if the spawn yields no object
    /// with a BossBehaviour.
    /// </summary>
    public BossBehaviour? SpawnWorldBoss(string bossName, Vector3 position, int caller = 0)
    {
        if (activeBosses.GetValueOrDefault(bossName).IsAlive()
            || Engine.Rooms.SpawnForRoom(bossName, position, Quaternion.Identity, caller)?.Get<BossBehaviour>() is not { } boss)
            return null;
        // Recorded at once, so that a second call finds this boss even if OnBossInstantiated
        // hasn't run for it yet.
        activeBosses[bossName] = boss;
        return boss;
    }

    /// <summary>
    /// The first arena for a name stays. Registering it again changes nothing, but a different
    /// arena with the same name has its scene object destroyed.
    /// </summary>
    public void RegisterBossArena(BossArena arena)
    {
        if (!bossArenas.TryAdd(arena.BossName, arena) && bossArenas[arena.BossName] != arena)
            arena.SceneObject.Destroy();
    }

    public void OnBossInstantiated(BossBehaviour bossBehaviour)
    {
        activeBosses[bossBehaviour.GetName()] = bossBehaviour;
        bossBehaviour.OnEngage += name => Tell(new(name, 0, null, null, BossAction.Engaged));
        bossBehaviour.OnPhaseChange += (name, phase) => Tell(new(name, phase, null, null, BossAction.PhaseSwitched));
        bossBehaviour.OnSkillUsed += (name, phase, skill, target) => Tell(new(name, phase, skill, target, BossAction.SkillUsed));
        bossBehaviour.OnDeath += (name, phase, killer) => Tell(new(name, phase, null, killer, BossAction.Death));
        bossBehaviour.OnDespawn += (name, phase) => Tell(new(name, phase, null, null, BossAction.Despawned));
        // Subscribed after the handlers that call Tell, so the event is raised while the boss is
        // still listed.
        bossBehaviour.OnDeath += (name, _, _) => activeBosses.Remove(name);
        bossBehaviour.OnDespawn += (name, _) => activeBosses.Remove(name);
        mobsHealthBarsManager.ShowMobHealthBar(bossBehaviour);
        bossArenas.GetValueOrDefault(bossBehaviour.GetName())?.OnBossInstantiated(bossBehaviour);
    }

    /// <summary>
    /// One living boss that finds the place out of reach is enough. Without living bosses the
    /// result is false.
    /// </summary>
    public bool IsOutOfReach(Vector3 place) => activeBosses.Values.Any(boss => boss.IsAlive() && boss.IsOutOfReach(place));

    public void AddListener<TA>(Action<OnBossEventParameters> action, EventContextType eventContextType) where TA : OnBossEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    /// <summary>
    /// Does nothing before PostResolved, whereas AddListener needs the controller.
    /// </summary>
    public void RemoveListener<TR>(Action<OnBossEventParameters> action, EventContextType eventContextType) where TR : OnBossEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    /// <summary>
    /// Measures from the local player, and a boss at exactly searchDist doesn't count: with bosses
    /// at 3, 8 and 10 and a searchDist of 10, the one at 3 is chosen from the first two.
    /// </summary>
    public bool TryGetClosestHittable([NotNullWhen(true)] out Hittable? hittable, float searchDist)
    {
        var player = playerManager.GetLocalPlayerPosition();
        hittable = activeBosses.Values
            .Where(boss => boss.IsAlive() && Vector3.Distance(boss.Transform.Position, player) < searchDist)
            .MinBy(boss => Vector3.DistanceSquared(boss.Transform.Position, player))?.Hittable;
        return hittable is not null;
    }

    /// <summary>Raises the event, but only on the host.</summary>
    private void Tell(OnBossEventParameters parameters)
    {
        // Checked at each event, not on subscription, so a machine that becomes host during a
        // fight raises the events from then on.
        if (Engine.Rooms.IsMaster)
            eventController!.RaiseEvent<OnBossEvent>(parameters);
    }
}
