using System.Numerics;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.Input;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Player;

public sealed partial class CombatTests
{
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
}
