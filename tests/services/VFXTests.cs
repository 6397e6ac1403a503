using System.Numerics;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.VFX;

namespace Drelan.Kesh.Tests.Services;

public sealed class VFXTests
{
    private static readonly Template probe = new("Test/EffectProbe", t => t.With<Probe>());

    private sealed class Probe : BaseVFXRendererController
    {
        public List<string> Told { get; } = [];

        public override void Emit(VFXParameters parameters) => Told.Add("emit");

        public override void Play(VFXParameters parameters) => Told.Add("play");

        public override void Stop() => Told.Add("stop");
    }

    [Fact]
    public void Each_caller_has_its_own_instance_of_an_effect_until_it_ends()
    {
        using var game =
            Start(new SimplePointEffect { EffectType = "A", Oneshot = true, LifeTime = 2, RendererControllerTemplate = probe });
        var effects = game.Bean<IVFXManager>();
        var point = new SimplePointVFXParameters("A") { Position = Vector3.UnitX };
        game.In(() => effects.PlayEffect(point));
        Assert.Equal(Vector3.UnitX, game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<Probe>()).Single().Transform.Position);
        point.Set("A", 2);
        game.In(() => effects.PlayEffect(point));
        game.In(() => effects.PlayEffect(point));
        Assert.Equal(["play", "play play"], Told(game));
        game.Step(frames: 10, seconds: 0.1);
        game.In(() => effects.EmitEffect(point));
        game.Step(frames: 11, seconds: 0.1);
        Assert.Equal(["play play emit"], Told(game));
        Assert.Throws<WrongVFXParametersException>(() => game.In(() => effects.PlayEffect(new SimpleDirectedVFXParameters("A"))));
    }

    [Fact]
    public void Hidden_blood_effects_can_be_stopped_and_unknown_effects_are_ignored()
    {
        using var game = Start(
            new SimplePointEffect { EffectType = "Hit/Blood", Singleton = true, RendererControllerTemplate = probe },
            new SimpleDirectedEffect { EffectType = "Hit/Blood", RendererControllerTemplate = probe });
        var effects = game.Bean<IVFXManager>();
        var blood = new SimplePointVFXParameters("Hit/Blood");
        game.In(() =>
        {
            effects.PlayEffect(blood);
            effects.HideBlood(true);
            effects.PlayEffect(blood);
            blood.Set("Hit/Blood", 7);
            effects.StopEffect(blood);
            effects.PlayEffect(new SimplePointVFXParameters("Nobody"));
            effects.PlayEffect(new SimplePointVFXParameters());
        });
        Assert.Equal(["play stop"], Told(game));
    }

    [Theory]
    [InlineData(5, 33)]
    [InlineData(9, 0)]
    public void Each_generation_of_lightning_splits_its_segments(int generations, int corners)
    {
        var bolt = new LightningRendererController { Generations = generations }.Bolt(Vector3.Zero, new(0, 10, 0));
        Assert.Equal(corners, bolt.Count);
        Assert.All(bolt, point => Assert.InRange(point.Y, -3, 13));
        if (corners > 0)
            Assert.Equal((Vector3.Zero, new(0, 10, 0)), (bolt[0], bolt[^1]));
    }

    private static IEnumerable<string> Told(TestGame game) => game.Engine.Scenes.Active.Roots
        .SelectMany(root => root.AllBelow<Probe>()).Where(shown => shown.SceneObject.Active).Select(shown => string.Join(" ", shown.Told));

    private static TestGame Start(params BaseVFX[] effects) =>
        TestGame.WithBeans(beans => beans.With<PoolManager>().With<VFXManager>(manager => manager.Effects = effects));
}
