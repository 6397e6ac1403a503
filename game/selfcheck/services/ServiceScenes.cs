using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.MainThread;
using Drelan.Kesh.Global.VFX;
using Drelan.Kesh.Global.VFX.Test;

namespace Drelan.Kesh.Common.TestHelpers;

/// <summary>The scenes that check the services of the application. Only the tests load them.</summary>
public static class ServiceScenes
{
    private const string English = """
        testKey1;test1
        testKey2;test2
        key1;text1
        key2;text2
        key3;text3 {0}
        key4;text4 {0} text4 {1} text4
        key5;text5 {key1} text5 {key2} text5
        key6;text6 {0} {key1} text6 {1} {key2} {2} text6
        key7;{0} {key1} text7 {1} {key2} {2} text7 {key2} {3}
        """;

    private const string Russian = """
        testKey1;тест1
        testKey2;тест2
        """;

    [Scene("CryptographyManagerTestScene")]
    public static void Cipher(SceneBuilder s) => s.Check(o => o.With<Global.CryptographyManager.CryptographyManager>());

    [Scene("JSONSerializerTestScene")]
    public static void Json(SceneBuilder s) => s.Check(o => o.With<JSONSerializer>());

    [Scene("MainThreadExecutorTestScene")]
    public static void MainThread(SceneBuilder s) => s.Check(o => o.With<MainThreadExecutor>());

    [Scene("LocalizationManagerTest")]
    public static void Localization(SceneBuilder s) => s.Check(o => o
        .With<LocalizationManager>(texts => texts.Files = new Dictionary<LanguageType, string>
        {
            [LanguageType.En] = English,
            [LanguageType.Ru] = Russian,
        })
        .Child(InterfaceBuilding.Element("Label"), label => label
            .With<Label>(text => text.Text = "~testKey1~ ~testKey2~ ~testKey1~ ~testKey2~")
            .With<LocalizedText>()));

    [Scene("VFXManagerTestScene")]
    public static void Effects(SceneBuilder s)
    {
        var (tracer, fire, ui) = ("Test/Tracer", "Test/Fire", "Test/UI");
        s.Object("Main camera", o => o.With<Camera>().With<UICameraPseudoTag>());
        s.Check(o => o.With<PoolManager>().With<VFXManager>(manager => manager.Effects =
        [
            new ShotTracerVFX { EffectType = tracer, Oneshot = true, LifeTime = 1, RendererControllerTemplate = Template("TestTracer") },
            new SimpleParentedEffect { EffectType = fire, RendererControllerTemplate = Template("TestFire") },
            new BaseUIVFX { EffectType = ui, Oneshot = true, RendererControllerTemplate = Template("TestUIEffect") },
        ]));
        s.Object(InterfaceBuilding.Element("Target"));
        s.Object("Sample", sample => sample
            .Child("Muzzle1", muzzle => muzzle.At(-1, 0, 0))
            .Child("Muzzle2", muzzle => muzzle.At(1, 0, 0))
            .With<EffectsHandyTest>(test =>
            {
                (test.TracerType, test.FireType, test.UIEffectType) = (tracer, fire, ui);
                (test.Muzzle1, test.Muzzle2) = (sample.Built.Child("Muzzle1")!.Transform, sample.Built.Child("Muzzle2")!.Transform);
                test.TargetRect = s.Scene.Find("Target")!.Rect();
            }));
    }

    [Template("Test/TestTracer")]
    public static SceneObject Tracer(TemplateBuilder t) =>
        t.With<LineRenderer>().With<ShotTracerLineRendererController>().With<TracerPseudoTag>();

    [Template("Test/TestFire")]
    public static SceneObject Fire(TemplateBuilder t) =>
        t.With<ParticleEmitter>(particles => particles.PlaysAtOnce = false).With<SimplePSController>().With<GunFirePseudoTag>();

    [Template("Test/TestUIEffect")]
    public static SceneObject UIEffect(TemplateBuilder t) =>
        t.With<ParticleEmitter>(particles => particles.PlaysAtOnce = false).With<SimplePSController>().With<UIEffectPseudoTag>();

    private static Template Template(string name) => GameEngine.Current.Templates[name];
}
