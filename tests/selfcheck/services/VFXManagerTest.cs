using System.Collections;
using System.Numerics;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;
using Drelan.Kesh.Common.TestHelpers;
using Drelan.Kesh.Common.UICamera;
using NSubstitute;

namespace Drelan.Kesh.Global.VFX.Test;

public sealed class VFXManagerTest : BaseLoadSceneForTest
{
    protected override string SceneName => "VFXManagerTestScene";

    private EffectsHandyTest HandyTest => game.Engine.Scenes.Active.Find("Sample")!.Get<EffectsHandyTest>()!;

    [SelfCheckScenario]
    public IEnumerator Effects_creation_and_destraction()
    {
        yield return LoadScene();
        Assert.Equal((0, 0), (Shown<GunFirePseudoTag>().Count, Shown<TracerPseudoTag>().Count));
        HandyTest.MakeAShot();
        Assert.Equal(2, Shown<GunFirePseudoTag>().Count);
        Assert.All(Shown<GunFirePseudoTag>(), fire => Assert.NotNull(fire.SceneObject.Parent));
        Assert.Null(Assert.Single(Shown<TracerPseudoTag>()).SceneObject.Parent);

        HandyTest.PlayFire();
        yield return Wait.Seconds(3);
        Assert.Equal((2, 0), (Shown<GunFirePseudoTag>().Count, Shown<TracerPseudoTag>().Count));
        var fires = Shown<GunFirePseudoTag>().Select(fire => fire.SceneObject.Get<ParticleEmitter>()!).ToArray();
        Assert.All(fires, fire => Assert.True(fire.IsPlaying));
        HandyTest.StopFire();
        Assert.All(fires, fire => Assert.False(fire.IsPlaying));
    }

    [SelfCheckScenario]
    public IEnumerator UI_Effects_creation_and_destraction()
    {
        var camera = TestUtils.Mock<IUICameraManager>();
        camera.GetFarClipPlane().Returns(100);
        camera.ViewportToWorldPoint(default).ReturnsForAnyArgs(call =>
            game.Engine.Scenes.Active.Find("Main camera")!.Get<Camera>()!.ViewportToWorld(call.Arg<Vector3>()));
        yield return LoadScene();
        Assert.Empty(Shown<UIEffectPseudoTag>());
        HandyTest.PlayUIEffect();
        var effect = Assert.Single(Shown<UIEffectPseudoTag>());
        Assert.True(effect.SceneObject.Get<ParticleEmitter>()!.IsPlaying);
        var place = effect.Transform.Position;
        HandyTest.PlayUIEffect();
        Assert.Same(effect, Assert.Single(Shown<UIEffectPseudoTag>()));
        Assert.NotEqual(place, effect.Transform.Position);
        HandyTest.StopUIEffect();
        Assert.Empty(Shown<UIEffectPseudoTag>());
    }

    /// <summary>Returns all active components of a type, wherever they are.</summary>
    private List<T> Shown<T>() where T : Component =>
        [.. game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<T>()).Where(marker => marker.SceneObject.Active)];
}
