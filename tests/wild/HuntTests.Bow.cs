using System.Numerics;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Wild;

public sealed partial class HuntTests
{
    [Fact]
    public void An_arrow_hits_a_distant_deer_which_flees_and_is_used_up()
    {
        player.Take(WeaponType.StickBow);
        // He wears the arrows that he wants to shoot, and spares the better ones.
        player.Take(WeaponType.WoodenArrows);
        Game.In(() => player.Bag.AddToInventory(WeaponType.FlintArrows, 2, default));
        Game.In(() => player.Bag.AddToInventory(WeaponType.WoodenArrows, 2, default));
        var place = player.Position + new Vector3(12, 0, 0);
        Game.In(() => Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out place));
        var id = Game.In(() => player.Mobs.SpawnMobManually(MobType.Deer, place, Quaternion.Identity));
        var deer = player.Mobs.GetNearMobs(40).Find(mob => mob.MobInstanceId == id)!;
        player.LookAt(deer.Transform.Position + Vector3.UnitY);
        Strike(deer, blows: 1);
        Game.Until(() => deer.Health < deer.MaxHealth, 3, "The arrow hits the deer");
        Assert.Equal((1, 2), (player.Count(WeaponType.WoodenArrows), player.Count(WeaponType.FlintArrows)));
        Assert.True(Vector3.Distance(player.Position, deer.Transform.Position) > 8, "The player has moved towards the deer.");
        Game.Until(() => Vector3.Distance(player.Position, deer.Transform.Position) > Archery.Range, 10, "The deer has run out of reach");
    }

    /// <param name="between">What stands between the player and the boar. Null for nothing.</param>
    [Theory]
    [InlineData(null)]
    [InlineData(BuildingType.StrawFence)]
    public void Arrows_hit_a_near_boar_in_the_middle_of_the_screen(string? between)
    {
        player.Take(WeaponType.StickBow);
        Game.In(() => player.Bag.AddToInventory(WeaponType.WoodenArrows, 2, default));
        if (between is not null)
            Build(between, player.Position + Vector3.UnitZ, 90);
        var boar = player.Spawn(MobType.Boar, player.Position + 3 * Vector3.UnitZ, 90);
        boar.SceneObject.Get<Animator>()!.Speed = 0;
        // The first shot moves the camera further to the side.
        for (var shot = 0; shot < 2; shot++)
        {
            var health = boar.Health;
            player.LookAt(boar.Transform.Position + Vector3.UnitY / 2);
            Strike(boar, blows: 1);
            Game.Until(() => boar.Health < health, 2, $"Arrow {shot + 1} hits the boar");
        }
    }

    [Fact]
    public void An_arrow_reaches_the_deer_that_it_hits_even_if_that_flees()
    {
        player.Take(WeaponType.StickBow);
        Game.In(() => player.Bag.AddToInventory(WeaponType.WoodenArrows, 1, default));
        var deer = player.Spawn(MobType.Deer, player.Position + 6 * Vector3.UnitZ, 90);
        Game.Until(() => Vector3.Distance(player.Position, deer.Transform.Position) > 8, 5, "The deer flees");
        var arrow = Shoot(deer.Transform.Position + Vector3.UnitY, () => deer.Health < deer.MaxHealth);
        Assert.InRange(Vector3.Distance(arrow, deer.Transform.Position), 0, 1.4f);
    }

    /// <summary>Arrows fly farther than these creatures follow players whom they see, or run from them.</summary>
    [Theory]
    [InlineData(MobType.Boar)]
    [InlineData(MobType.Moose)]
    [InlineData(MobType.Hare)]
    public void A_creature_that_is_hit_from_afar_attacks_the_player_or_flees(string kind)
    {
        var creature = player.Spawn(kind, player.Position + 18 * Vector3.UnitZ, 0);
        var place = creature.Transform.Position;
        Game.In(() => creature.Hittable.Hit(new() { DamageAmount = 1, DamageDealer = player.Avatar!.PlayerId.ToString() }));
        Game.Until(() => Vector3.Distance(place, creature.Transform.Position) > 3, 5, "The creature moves");
    }

    [Fact]
    public void A_player_can_get_away_from_a_fox_that_he_has_shot_from_afar()
    {
        var fox = player.Spawn(MobType.Fox, player.Position + 18 * Vector3.UnitZ, 0);
        Game.In(() => fox.Hittable.Hit(new() { DamageAmount = 1, DamageDealer = player.Avatar!.PlayerId.ToString() }));
        Game.Until(() => Vector3.Distance(player.Position, fox.Transform.Position) < 3, 8, "The fox attacks");
        StandAt(fox.Transform.Position + 18 * Vector3.UnitX, 150);
        Assert.InRange(Vector3.Distance(player.Position, fox.Transform.Position), 15, 21);
    }

    [Fact]
    public void An_arrow_without_a_target_flies_to_the_middle_of_the_screen()
    {
        player.Take(WeaponType.StickBow);
        Game.In(() => player.Bag.AddToInventory(WeaponType.WoodenArrows, 1, default));
        var arrow = Shoot(player.Position + 9 * Vector3.UnitZ, () => false);
        var end = Game.In(() => Game.Bean<ICameraManager>().WorldToViewportPoint(arrow));
        Assert.InRange(end.X, 0.48f, 0.52f);
    }

    [Fact]
    public void A_player_without_arrows_reads_what_his_bow_needs()
    {
        player.Take(WeaponType.StickBow);
        player.Hand.Tap(Key.LeftControl);
        Game.Until(() => player.Words().Contains("Stick bow (needs: Wooden arrows)"), 3);
    }

    [Fact]
    public void Flint_arrows_add_to_the_damage_of_the_bow()
    {
        player.Take(WeaponType.StickBow);
        player.Take(WeaponType.FlintArrows);
        player.Tap(Key.I);
        Assert.Contains("6-10", player.Words());
        player.Tap(Key.I);
        Game.In(() => player.Bag.AddToInventory(WeaponType.FlintArrows, 8, default));
        var moose = player.Spawn(MobType.Moose, player.Position + 3 * Vector3.UnitZ, 90);
        moose.SceneObject.Get<Animator>()!.Speed = 0;
        for (var shot = 0; shot < 8; shot++)
        {
            var health = moose.Health;
            player.LookAt(moose.Transform.Position + Vector3.UnitY);
            Strike(moose, blows: 1);
            Game.Until(() => moose.Health < health, 2, $"Arrow {shot + 1} hits the moose");
            // The bow alone does 4 to 7.
            Assert.InRange(health - moose.Health, 6, 15);
        }
    }

    [Fact]
    public void An_arrow_does_the_damage_of_its_bow_even_if_the_player_draws_his_sword_meanwhile()
    {
        player.Take(WeaponType.StickBow);
        Game.In(() => player.Bag.AddToInventory(WeaponType.WoodenArrows, 1, default));
        var moose = player.Spawn(MobType.Moose, player.Position + 18 * Vector3.UnitZ, 90);
        player.LookAt(moose.Transform.Position + Vector3.UnitY);
        player.Hand.Tap(Key.LeftControl);
        Game.Until(() => FlyingArrow() is not null, 2, "The arrow flies");
        player.Take(WeaponType.Sword);
        Game.Until(() => moose.Health < moose.MaxHealth, 2, "The arrow hits the moose");
        // The sword does 21 to 27.
        Assert.InRange(moose.MaxHealth - moose.Health, 4, 15);
    }

    /// <summary>Shoots at a place, and returns where the arrow was last seen in its flight.</summary>
    /// <param name="hasHit">Ends the flight.</param>
    private Vector3 Shoot(Vector3 place, Func<bool> hasHit)
    {
        player.LookAt(place);
        player.Hand.Tap(Key.LeftControl);
        SceneObject? arrow = null;
        var end = Vector3.Zero;
        Game.Until(() => (arrow = FlyingArrow()) is not null, 2, "The arrow flies");
        while (arrow is not null && !hasHit())
        {
            end = arrow.Transform.Position;
            Game.Step();
            arrow = FlyingArrow();
        }
        return end;
    }

    private SceneObject? FlyingArrow() => Game.Engine.Scenes.Active.Roots.FirstOrDefault(root => root.Name.StartsWith("FlyingArrow"));
}
