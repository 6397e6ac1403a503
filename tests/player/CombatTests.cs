using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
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

public sealed class CombatTests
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

    [Theory]
    [InlineData(WeaponType.StoneAxe, 4.8f, 60)]
    [InlineData(WeaponType.StoneAxe, 1, 7)]
    [InlineData(WeaponType.Sword, 1, 10)]
    public void Each_blow_hits_once_even_after_a_long_leap_and_at_few_frames_per_second(string weapon, float distance, int frames)
    {
        using var game = new PlayerGame(scene => scene.Object("Targets", o => o.With<StrawMen>())).Land();
        game.Hold(weapon);
        var man = game.Game.In(() => StrawMan.PutBefore(game.Player, distance));
        for (var blow = 1; blow <= 3; blow++)
        {
            game.Press(InputType.Attack);
            game.Game.Step(frames, 1.0 / frames);
            game.Press(InputType.Attack, 0);
            Assert.Equal(blow, man.Hits.Count);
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
    [InlineData(20, false)]
    [InlineData(-20, false)]
    [InlineData(25, true)]
    [InlineData(-15, true)]
    public void The_first_blow_reaches_a_distant_target_further_up_or_down_a_slope(float degrees, bool jumps)
    {
        using var game = new PlayerGame(scene => scene
            .Object("Targets", o => o.With<StrawMen>())
            .Object("Slope", o => o.At(0, 8, 0).Turned(0, -degrees).OnLayer(GameLayers.Building)
                .With<BoxCollider>(box => box.Size = new(8, 0.4f, 30)))).Land();
        game.Hold(WeaponType.StoneAxe);
        game.Game.In(() => game.Player.Transform.Position = new(0, 8.5f, 0));
        game.Game.Step(50);
        var man = game.Game.In(() => StrawMan.PutBefore(game.Player, 4.5f));
        man.Transform.Position += 4.5f * MathF.Tan(degrees * Maths.ToRadians) * Vector3.UnitY;
        game.Press(InputType.Jump, jumps ? 1 : 0);
        game.Game.Step();
        game.Press(InputType.Attack);
        game.Game.Step(25);
        Assert.Single(man.Hits);
        Assert.InRange(Vector3.Distance(game.Position, man.Transform.Position), 0.8f, 1.2f);
    }

    [Theory]
    [InlineData(0.45f)]
    [InlineData(3)]
    public void A_player_who_jumps_and_strikes_from_a_floor_is_not_jerked(float height)
    {
        using var game = new PlayerGame(scene => scene.Object("Targets", o => o.With<StrawMen>())).Land();
        var ground = game.Position;
        game.Hold(WeaponType.StoneAxe);
        game.Game.In(() => game.Game.Engine.Scenes.Active.Add(new ObjectBuilder(new SceneObject("Floor"))
            .At(ground + new Vector3(0, height - 0.1f, -1.5f)).OnLayer(GameLayers.Building)
            .With<BoxCollider>(box => box.Size = new(4, 0.2f, 4))));
        game.Game.In(() => game.Player.Transform.Position += (height + 0.1f) * Vector3.UnitY);
        game.Game.Step(40);
        game.Game.In(() => StrawMan.PutBefore(game.Player, 3.5f).Transform.Position -= height * Vector3.UnitY);
        game.Press(InputType.Jump);
        game.Game.Step(4);
        game.Press(InputType.Attack);
        for (var step = 0; step < 20; step++)
        {
            var last = game.Position;
            game.Game.Step();
            Assert.InRange(last.Y - game.Position.Y, -0.2f, 0.2f);
            Assert.InRange(game.Position.Z - last.Z, -0.1f, 0.6f);
        }
    }

    /// <param name="steps">Physics steps after a click in which the target arrives: during the first blow, or before the second.</param>
    [Theory]
    [InlineData(10)]
    [InlineData(45)]
    public void The_leap_at_a_target_that_arrives_late_is_no_faster(int steps)
    {
        using var game = new PlayerGame(scene => scene.Object("Targets", o => o.With<StrawMen>())).Land();
        game.Hold(WeaponType.StoneAxe);
        game.Press(InputType.Attack);
        game.Game.Step(steps);
        game.Press(InputType.Attack, 0);
        var man = game.Game.In(() => StrawMan.PutBefore(game.Player, 4.5f));
        for (var step = 0; step < 40; step++)
        {
            game.Press(InputType.Attack, step == 10 ? 1 : 0);
            var last = game.Position;
            game.Game.Step();
            Assert.InRange(Vector3.Distance(last, game.Position), 0, 0.6f);
        }
        Assert.InRange(Vector3.Distance(game.Position, man.Transform.Position), 0.8f, 1.2f);
    }

    [Theory]
    [InlineData(WeaponType.StoneAxe)]
    [InlineData(WeaponType.WoodenSpear)]
    public void A_blow_on_the_way_up_in_a_jump_reaches_a_distant_target(string weapon)
    {
        using var game = new PlayerGame(scene => scene.Object("Targets", o => o.With<StrawMen>())).Land();
        game.Hold(weapon);
        var man = game.Game.In(() => StrawMan.PutBefore(game.Player, 2.5f));
        game.Press(InputType.Jump);
        game.Game.Step(4);
        game.Press(InputType.Attack);
        game.Game.Step(50);
        Assert.Single(man.Hits);
    }

    [Fact]
    public void The_leap_of_a_blow_at_a_landing_does_not_push_the_player_into_the_ground()
    {
        using var game = new PlayerGame(scene => scene.Object("Targets", o => o.With<StrawMen>())).Land();
        game.Hold(WeaponType.StoneAxe);
        game.Game.In(() => StrawMan.PutBefore(game.Player, 4));
        var ground = game.Position.Y;
        game.Game.In(() => game.Player.Transform.Position += 0.5f * Vector3.UnitY);
        game.Game.Step(8);
        game.Press(InputType.Attack);
        for (var step = 0; step < 15; step++)
        {
            game.Game.Step();
            Assert.InRange(game.Position.Y, ground - 0.05f, ground + 0.5f);
        }
    }

    [Fact]
    public void A_player_who_strikes_as_he_lands_leaps_over_a_low_obstacle_and_not_through_it()
    {
        using var game = new PlayerGame(scene => scene.Object("Targets", o => o.With<StrawMen>())).Land();
        game.Hold(WeaponType.StoneAxe);
        game.Game.In(() => StrawMan.PutBefore(game.Player, 4));
        var start = game.Position;
        game.Game.In(() => game.Game.Engine.Scenes.Active.Add(new ObjectBuilder(new SceneObject("Obstacle"))
            .At(start + new Vector3(0, 0.1f, 0.85f)).OnLayer(GameLayers.Building).With<BoxCollider>(box => box.Size = new(8, 1, 0.5f))));
        game.Press(InputType.Jump);
        game.Game.Step(37);
        game.Press(InputType.Attack);
        for (var step = 0; step < 10; step++)
        {
            game.Game.Step();
            var (along, above) = (game.Position.Z - start.Z, game.Position.Y - start.Y);
            Assert.True(along is < 0.6f or > 1.1f || above > 0.4f, $"The player's feet are {above} m high inside the obstacle.");
        }
        Assert.True(game.Position.Z > start.Z + 2, "The player does not reach his target.");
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

    [Theory]
    [InlineData(2, 4, 0.2f)]
    [InlineData(0.82f, 0.1f, 2)]
    [InlineData(1.2f, 0.24f, 2)]
    [InlineData(1.7f, 0.24f, 2)]
    public void An_attack_does_not_leap_through_a_wall_or_under_a_low_floor(float height, float thickness, float depth)
    {
        using var game = new PlayerGame(scene => scene.Object("Targets", o => o.With<StrawMen>())).Land();
        var middle = game.Position + new Vector3(0, height, 1.9f + depth / 2);
        game.Game.In(() => game.Game.Engine.Scenes.Active.Add(new ObjectBuilder(new SceneObject("Obstacle")).At(middle)
            .OnLayer(GameLayers.Building).With<BoxCollider>(box => box.Size = new(6, thickness, depth))));
        game.Game.In(() => StrawMan.PutBefore(game.Player, 4));
        game.Press(InputType.Attack);
        game.Game.Step(50);
        Assert.InRange(game.Position.Z, 0.3f, 1.7f);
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
