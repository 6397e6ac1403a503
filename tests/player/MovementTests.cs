using System.Numerics;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.SelectiveStrings;
using NSubstitute;

namespace Drelan.Kesh.Tests.Player;

public sealed class MovementTests
{
    [Fact]
    public void A_new_player_lands_on_the_ground_and_can_run()
    {
        using var game = new PlayerGame().Land();
        var start = game.Position;
        game.Game.Step(100);
        Assert.True(Vector3.Distance(start, game.Position) < 0.01f, $"The player slid from {start} to {game.Position}.");
        game.Press(InputType.VerticalMove);
        game.Game.Step(150);
        var run = Maths.Flat(game.Position - start).Length();
        Assert.InRange(run, 9, 14);
    }

    [Fact]
    public void Cold_slows_running_and_attacks_until_it_passes()
    {
        using var game = new PlayerGame().Land();
        game.Press(InputType.VerticalMove);
        game.Game.Step(100);
        var (run, strike) = Speeds();
        game.Game.In(() => game.Game.Bean<IEffectsManager>().ApplyEffect(EffectType.VizuvFreeze));
        game.Game.Step(100);
        var (frozenRun, frozenStrike) = Speeds();
        Assert.Equal(0.75f, frozenRun / run, 0.05f);
        Assert.Equal(0.8f, frozenStrike / strike, 0.01f);
        game.Game.Step(200);
        Assert.Equal(strike, Speeds().Strike);

        (float Run, float Strike) Speeds() =>
            game.Game.In(() => (Maths.Flat(game.Player.GetRigidbody().Velocity).Length(), game.Player.Animator.GetFloat("AttackSpeed")));
    }

    [Fact]
    public void A_player_can_greet_while_stopping()
    {
        using var game = new PlayerGame().Land();
        game.Press(InputType.VerticalMove);
        game.Game.Step(60);
        game.Press(InputType.VerticalMove, 0);
        game.Game.Step(5);
        game.Game.In(() => game.Player.Emote(SocialAnimType.Hi));
        game.Game.Step(30);
        Assert.Equal("Emote", game.Player.Animator.CurrentState().Name);
    }

    [Fact]
    public void A_player_can_start_to_work_while_stopping_and_stops_to_dash_greet_jump_fall_or_put_the_tool_away()
    {
        using var game = new PlayerGame().Land();
        var bag = game.Game.Bean<IInventoryManager>();
        game.Press(InputType.VerticalMove);
        game.Game.Step(60);
        Assert.False(Works());
        game.Press(InputType.VerticalMove, 0);
        game.Game.Step(5);
        bag.IsItemEquipped(WeaponType.StoneAxe).Returns(true);
        foreach (var interrupt in new Action[]
        {
            () => bag.IsItemEquipped(WeaponType.StoneAxe).Returns(false),
            () => game.Press(InputType.Sprint),
            () => game.Player.Emote(SocialAnimType.Hi),
            () =>
            {
                game.Player.Transform.Position += 4 * Vector3.UnitY;
                game.Game.Step(10);
            },
            () => game.Press(InputType.Jump),
        })
        {
            Assert.True(Works());
            game.Game.In(interrupt);
            game.Game.Step(2);
            Assert.False(game.Player.IsCollecting);
            game.Game.Step(60);
        }
        game.Press(InputType.Jump, 0);
        game.Game.Step(60);
        game.Press(InputType.Jump);
        game.Game.Step(2);
        game.Press(InputType.Jump, 0);
        game.Game.Step(20);
        Assert.True(Works(), "A player who chooses a tree just before he lands begins to chop.");

        bool Works()
        {
            var axe = game.Game.Bean<IDatabaseManager>().GetInfo<IItemInfo>(WeaponType.StoneAxe) as ToolItemInfo;
            game.Game.In(() => game.Player.BeginCollectState(default, axe, 100, () => { }, null, null));
            game.Game.Step(40);
            return game.Player.IsCollecting;
        }
    }

    [Fact]
    public void The_player_runs_equally_far_at_any_frame_rate()
    {
        var ends = new[] { 30, 60, 144 }.Select(RunCourse).ToArray();
        Assert.All(ends, end => Assert.True(Vector3.Distance(end, ends[0]) < 0.1f, string.Join(" ", ends)));
    }

    [Fact]
    public void A_player_who_lands_while_running_runs_on_and_steps_allocate_nothing()
    {
        using var game = new PlayerGame().Land();
        AssertSteps();
        game.Press(InputType.VerticalMove);
        game.Game.Step(50);
        AssertSteps();
        var ground = game.Position.Y;
        game.Press(InputType.Jump);
        game.Game.Until(() => game.Position.Y > ground + 1, 1, "The player jumps");
        game.Press(InputType.Jump, 0);
        for (var step = 0; step < 60; step++)
        {
            var before = game.Position;
            game.Game.Step();
            Assert.InRange(Maths.Flat(game.Position - before).Length(), 0.07f, 0.12f);
        }
        Assert.Equal("Move", game.Player.Animator.CurrentState().Name);

        // On a busy machine, work in the background takes longer, and steps that wait for it allocate a little.
        void AssertSteps() => Assert.Contains(0, Enumerable.Range(0, 5).Select(_ => AllocatedByMostSteps()));

        long AllocatedByMostSteps()
        {
            using var inside = game.Game.Engine.Enter();
            var used = new long[100];
            for (var i = 0; i < used.Length; i++)
            {
                var before = GC.GetAllocatedBytesForCurrentThread();
                game.Game.Engine.Step(GameClock.PhysicsStep);
                used[i] = GC.GetAllocatedBytesForCurrentThread() - before;
            }
            return used.Order().ElementAt(used.Length * 9 / 10);
        }
    }

    [Fact]
    public void Repeated_jumps_keep_the_players_speed()
    {
        using var game = new PlayerGame().Land();
        game.Press(InputType.VerticalMove);
        game.Game.Step(100);
        game.Press(InputType.Jump);
        game.Game.Step(100);
        var start = game.Position;
        game.Game.Step(200);
        Assert.InRange(Maths.Flat(game.Position - start).Length(), 16, 26);
    }

    [Fact]
    public void A_dash_requested_during_an_attack_starts_after_it()
    {
        using var game = new PlayerGame().Land();
        game.Press(InputType.Attack);
        game.Game.Step(5);
        game.Press(InputType.Sprint);
        game.Game.Step(2);
        game.Press(InputType.Sprint, 0);
        game.Game.Until(() => game.Player.Animator.CurrentState().Tag == "IsDash", 1, "The dash begins");
    }

    [Fact]
    public void Dashes_and_jumps_cost_stamina_and_a_third_dash_has_to_wait()
    {
        using var game = new PlayerGame().Land();
        foreach (var left in new[] { 80, 60, 60 })
            Assert.Equal(left, StaminaAfter(InputType.Sprint));
        game.Game.Until(() => game.Player.PlayerStamina.GetStamina() == 100, 8, "The player's stamina is back");
        Assert.Equal(90, StaminaAfter(InputType.Jump));

        float StaminaAfter(InputType input)
        {
            game.Press(input);
            game.Game.Step(2);
            var left = game.Player.PlayerStamina.GetStamina();
            game.Press(input, 0);
            game.Game.Step(40);
            return left;
        }
    }

    [Fact]
    public void A_held_key_sprints_until_stamina_runs_out_and_again_when_it_is_back()
    {
        using var game = new PlayerGame().Land();
        game.Press(InputType.VerticalMove);
        game.Press(InputType.Sprint);
        game.Game.Until(Sprints, 3, "The player sprints after the dash");
        game.Game.Until(() => !Sprints(), 12, "The player's stamina runs out");
        game.Game.Step(100);
        Assert.False(Sprints());
        game.Game.Until(Sprints, 10, "The player sprints again");

        bool Sprints() => game.Manager.GetMovementSpeed() > 1.4f;
    }

    [Theory]
    [InlineData(25)]
    [InlineData(45)]
    public void A_player_who_stops_on_a_slope_does_not_slide(float degrees)
    {
        using var game =
            new PlayerGame(scene => scene.Object("Slope", o => Block(o.At(0, 0, 12).Turned(0, -degrees), new(8, 0.4f, 30)))).Land();
        game.Game.Until(() =>
        {
            game.Steer(Vector3.UnitZ);
            return game.Position.Y > 4;
        }, 12, "The player runs up the slope");
        game.Steer(Vector3.Zero);
        game.Game.Step(50);
        var place = game.Position;
        game.Game.Step(100);
        Assert.True(Vector3.Distance(place, game.Position) < 0.02f, $"The player has slid from {place} to {game.Position}.");
    }

    /// <summary>Runs up a ramp, over a platform, through a doorway and off the edge, then round with a jump, a dash and a sprint.</summary>
    private static Vector3 RunCourse(int frameRate)
    {
        using var game = new PlayerGame(scene => scene
            .Object("Ramp", o => Block(o.At(0, 1.7f, 6).Turned(0, -20), new(4, 0.4f, 6)))
            .Object("Platform", o => Block(o.At(0, 2.53f, 10.7f), new(4, 0.4f, 4)))
            .Object("Left of the door", o => Block(o.At(-1.2f, 3.5f, 10), new(1.4f, 2, 0.3f)))
            .Object("Right of the door", o => Block(o.At(1.2f, 3.5f, 10), new(1.4f, 2, 0.3f)))).Land();
        Go(Vector3.UnitZ, 2.5f);
        Assert.InRange(game.Position.Y, 2.6f, 2.9f);
        Go(Vector3.UnitZ, 2);
        Go(Vector3.UnitX, 0.5f, InputType.Jump);
        Go(Vector3.UnitX, 1.5f);
        Go(-Vector3.UnitZ, 2, InputType.Sprint);
        Go(new(-0.7f, 0, -0.7f), 1.5f);
        Go(Vector3.Zero, 1);
        return game.Position;

        void Go(Vector3 way, float seconds, InputType? button = null)
        {
            if (button is { } pressed)
                game.Press(pressed);
            for (var frames = (int)MathF.Round(seconds * frameRate); frames > 0; frames--)
            {
                game.Steer(way);
                game.Game.Step(1, 1.0 / frameRate);
            }
            if (button is { } released)
                game.Press(released, 0);
        }
    }

    private static void Block(ObjectBuilder o, Vector3 size) => o.OnLayer(GameLayers.Building).With<BoxCollider>(box => box.Size = size);
}
