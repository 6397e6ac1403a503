using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.Projectiles;
using Drelan.SelectiveStrings;
using NSubstitute;

namespace Drelan.Kesh.Tests.Player;

public sealed partial class CombatTests
{
    [Fact]
    public void Three_presses_hit_a_target_three_times_and_then_free_the_player()
    {
        using var game = new PlayerGame(scene => scene.Object("Targets", o => o.With<StrawMen>())).Land();
        game.Hold(WeaponType.WoodenClub);
        var man = game.Game.In(() => StrawMan.PutBefore(game.Player, 2));
        for (var blow = 0; blow < 3; blow++)
        {
            game.Press(InputType.Attack);
            game.Game.Until(() => man.Hits.Count > blow, 3, $"Blow {blow + 1} hits");
            game.Press(InputType.Attack, 0);
            game.Game.Until(() => !game.Manager.IsInAttack(), 3, "The attack ends");
        }
        game.Game.Step(100);
        Assert.Equal([false, true, true], man.Hits.Select(hit => hit.IsHardHit));
        Assert.All(man.Hits, hit => Assert.InRange(hit.DamageAmount, 6, hit.IsCritical ? 14 : 9));
        var rested = game.Position;
        game.Press(InputType.VerticalMove, -1);
        game.Game.Step(50);
        Assert.True(Vector3.Distance(rested, game.Position) > 1);
    }

    [Theory]
    [InlineData(WeaponType.WoodenClub)]
    [InlineData(WeaponType.StoneAxe)]
    [InlineData(WeaponType.WoodenSpear)]
    public void A_blow_hits_soon_but_not_while_the_player_draws_back(string weapon)
    {
        using var game = new PlayerGame(scene => scene.Object("Targets", o => o.With<StrawMen>())).Land();
        game.Hold(weapon);
        // The weapon touches a target that is so near all the time.
        var man = game.Game.In(() => StrawMan.PutBefore(game.Player, 0.6f));
        game.Press(InputType.Attack);
        game.Game.Step(5);
        Assert.Empty(man.Hits);
        game.Game.Step(8);
        Assert.Single(man.Hits);
    }

    [Fact]
    public void A_blow_of_a_player_who_waves_hits_as_soon_as_any_other()
    {
        Assert.Equal(FramesToHit(null), FramesToHit(EmoteClips.Hi));

        long FramesToHit(ClipSet? gesture)
        {
            using var game = new PlayerGame(scene => scene.Object("Targets", o => o.With<StrawMen>())).Land();
            game.Hold(WeaponType.WoodenSpear);
            game.Game.In(() => game.Player.Emote(gesture));
            game.Game.Step(30);
            var man = game.Game.In(() => StrawMan.PutBefore(game.Player, 1.8f));
            var start = game.Game.Engine.Clock.Frame;
            game.Press(InputType.Attack);
            game.Game.Until(() => man.Hits.Count > 0, 1, "The blow hits");
            return game.Game.Engine.Clock.Frame - start;
        }
    }

    [Fact]
    public void A_second_press_starts_a_blow_whenever_it_comes()
    {
        using var game = new PlayerGame(scene => scene.Object("Targets", o => o.With<StrawMen>())).Land();
        game.Hold(WeaponType.StoneAxe);
        var man = game.Game.In(() => StrawMan.PutBefore(game.Player, 1));
        for (var between = 8; between < 20; between++)
        {
            man.Hits.Clear();
            foreach (var frames in new[] { between, 25 })
            {
                game.Press(InputType.Attack);
                game.Game.Step(1, 0.1);
                game.Press(InputType.Attack, 0);
                game.Game.Step(frames - 1, 0.1);
            }
            Assert.True(man.Hits.Count == 2, $"{man.Hits.Count} of 2 presses hit that come {between * 0.1f} seconds apart.");
        }
    }

    [Theory]
    [InlineData(WeaponType.WoodenClub)]
    [InlineData(WeaponType.WoodenSpear)]
    public void A_weapon_that_returns_after_a_blow_does_not_hit(string weapon)
    {
        using var game = new PlayerGame(scene => scene.Object("Targets", o => o.With<StrawMen>())).Land();
        game.Hold(weapon);
        game.Press(InputType.Attack);
        game.Game.Step(20);
        Assert.True(game.Manager.IsInAttack());
        var man = game.Game.In(() => StrawMan.PutBefore(game.Player, 0.7f));
        game.Game.Step(50);
        Assert.Empty(man.Hits);
    }

    [Fact]
    public void A_spear_is_held_as_before_after_an_emote()
    {
        using var game = new PlayerGame().Land();
        game.Hold(WeaponType.WoodenSpear);
        game.Game.Step(2);
        Assert.Same(WeaponClips.Spear, game.Player.Animator.Clips);
        game.Game.In(() => game.Player.Emote(EmoteClips.Hi));
        game.Game.Step(10);
        Assert.Same(EmoteClips.Hi, game.Player.Animator.Clips);
        game.Game.Until(() => game.Player.Animator.Clips == WeaponClips.Spear, 8, "The player holds the spear again");
    }

    [Fact]
    public void Armour_and_shield_reduce_damage_and_a_loading_screen_prevents_it()
    {
        using var game = new PlayerGame().Land();
        var (stats, loading) = (game.Game.Bean<IPlayerStatsManager>(), game.Game.Bean<ILoadingUIController>());
        loading.IsOpen().Returns(true);
        Assert.Equal(0, Loss(10, 1));
        loading.IsOpen().Returns(false);
        Assert.Equal(10, Loss(10, 1));
        Assert.Equal(0, Loss(-10, 1));
        Assert.Equal(0, Loss(float.NaN, 1));
        Assert.Equal(0, Loss(float.PositiveInfinity, 1));

        foreach (var modifier in new[] { "Amount", "Chance", "Sector", "StaminaThreshold" })
            game.Game.In(() => stats.AddStatModifier($"Block/ShieldWoodBlock{modifier}".Replace("BlockStamina", "Stamina")));
        // Whether a shield blocks is a matter of chance.
        Assert.Contains(1, Enumerable.Range(0, 60).Select(_ => Loss(10, 1)));
        Assert.Equal(10, Loss(10, -1));
        Assert.Equal(10, Loss(10, 0));
        game.Game.In(() => game.Player.ConsumeStamina(95));
        Assert.Equal(10, Loss(10, 1));
        game.Game.In(() => stats.AddStatModifier(PlayerStatModifierName.Defense02));
        Assert.Equal(10 * stats.GetStatValue(PlayerStatType.Defense), Loss(10, -1), 3);

        // Returns the health that a blow costs: from the front (1), from behind (-1), or without a place (0).
        float Loss(float amount, int side) => game.Game.In(() =>
        {
            var player = game.Player;
            player.PlayerHealth.SetHealth(80);
            player.ApplyDamage(new()
            {
                DamageAmount = amount,
                DamageDealerPosition = side == 0 ? default : player.Transform.Position + player.Transform.Forward * side,
            });
            return 80 - player.PlayerHealth.GetHealth();
        });
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void Damage_numbers_are_shown_only_for_lost_health(bool isFrozen, int told)
    {
        using var game = new PlayerGame().Land();
        game.Game.In(() =>
        {
            game.Player.SetFreezeHP(isFrozen);
            game.Player.ApplyDamage(new() { DamageAmount = 5 });
        });
        game.Game.Bean<IAnnouncementsManager>().ReceivedWithAnyArgs(told).ShowDamageAnnouncement("", default, default, default);
    }

    [Fact]
    public void The_trail_of_a_long_spear_does_not_cover_the_target()
    {
        using var game = new PlayerGame().Land();
        game.Hold(WeaponType.WoodenSpear);
        game.Game.Step(2);
        game.Press(InputType.Attack);
        var broadest = 0f;
        for (var frame = 0; frame < 60; frame++)
        {
            game.Game.Step(1);
            broadest = game.Game.In(() =>
                game.Player.SceneObject.AllBelow<LineRenderer>().Select(trail => trail.StartWidth).Append(broadest).Max());
        }
        Assert.InRange(broadest, 0.06f, 0.3f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_emote_or_resurrection_during_an_attack_ends_the_attack(bool asSpirit)
    {
        using var game = new PlayerGame().Land();
        if (asSpirit)
        {
            game.Game.In(() => game.Player.ApplyDamage(new() { DamageAmount = 1000 }));
            game.Game.Until(game.Player.IsSpirit, 5, "The dead player becomes a spirit");
        }
        game.Press(InputType.Attack);
        game.Game.Step(10);
        Assert.True(game.Manager.IsInAttack());
        game.Game.In(asSpirit ? game.Manager.ResurrectLocalPlayer : () => game.Player.Emote(SocialAnimType.Hi));
        game.Game.Step(2);
        Assert.False(game.Manager.IsInAttack());
    }

    [Fact]
    public void An_attack_stops_a_run_and_is_not_interrupted_by_new_items()
    {
        using var game = new PlayerGame().Land();
        Equip();
        game.Press(InputType.VerticalMove);
        game.Game.Step(100);
        game.Press(InputType.VerticalMove, 0);
        game.Press(InputType.Attack);
        game.Game.Step(10);
        game.Press(InputType.Attack, 0);
        var start = game.Position;
        Equip();
        game.Game.Step(10);
        Assert.True(game.Manager.IsInAttack());
        game.Game.Step(100);
        Assert.InRange(Vector3.Distance(start, game.Position), 0, 2);

        void Equip() => game.Hold(WeaponType.StoneAxe);
    }

    [Fact]
    public void Mud_that_Vizuv_throws_bursts_on_the_first_player_in_its_way()
    {
        using var game = new PlayerGame().Land();
        var health = game.Player.PlayerHealth;
        var mud = game.Game.In(() =>
        {
            var hand = game.Position + new Vector3(3, 1, 0);
            var thrown = game.Game.Engine.Templates[VizuvTemplates.Mud].Instantiate(null, hand).Get<Projectile>()!;
            thrown.Launch(hand, ProjectileTrajectoryType.Linear, hand + new Vector3(-20, 3, 0));
            return thrown;
        });
        game.Game.Until(() => !mud.IsAlive(), 5, "The mud bursts");
        Assert.True(health.GetHealth() < health.GetMaxHealth());
    }

    [Singleton]
    internal sealed class StrawMen : Component, IHittableHolder
    {
        public bool TryGetClosestHittable(out Hittable hittable, float searchDist) =>
            (hittable = Engine.Scenes.Active.Roots
                .Select(root => root.Get<Hittable>())
                .FirstOrDefault(found => found is not null)!) is not null;
    }
}
