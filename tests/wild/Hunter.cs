using System.Numerics;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tests.Play;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Wild;

/// <summary>A player with an axe, alone in the woods.</summary>
internal sealed class Hunter : SoloPlayer
{
    public Hunter()
    {
        PlayAlone();
        Game.Until(() => Game.Bean<ITerrainManager>().IsFullLoaded(), 60, "All land is loaded");
        Game.Step(10);
        Take(WeaponType.FlintAxe);
    }

    public IMobManager Mobs => Game.Bean<IMobManager>();

    /// <summary>Puts a weapon into the bag and into the player's hand.</summary>
    public void Take(string weapon) => Game.In(() =>
    {
        Bag.AddToInventory(weapon, 1, default);
        Bag.EquipFromSlot(Enumerable.Range(0, 20).First(slot => Bag.GetSlotItem(slot)?.itemId == weapon));
    });

    /// <summary>Puts a creature on the ground above or below a place.</summary>
    public MobBase Spawn(string kind, Vector3 place, float yaw)
    {
        var id = Game.In(() => Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground)
            ? Mobs.SpawnMobManually(kind, ground, Maths.Yaw(yaw)) : default);
        return Mobs.GetNearMobs(60).Find(mob => mob.MobInstanceId == id)!;
    }
}
