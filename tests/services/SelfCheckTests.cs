using System.Globalization;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.UICamera;
using Drelan.Kesh.Global.CryptographyManager;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.MainThread;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.VFX.Test;
using NSubstitute;
using Text = Drelan.Kesh.Global.Localization.LocalizationManager.String;

namespace Drelan.Kesh.Tests.Services;

public sealed class SelfCheckTests
{
    public sealed class SerializerTestPrimitive
    {
        public int Index;
        public string Name = "";
    }

    [Fact]
    public void The_cipher_hides_texts_and_gives_them_back()
    {
        using var game = TestGame.SelfCheck("CryptographyManagerTestScene");
        var cipher = game.Bean<ICryptographyManager>();
        foreach (var text in new[] { 256.512f.ToString(CultureInfo.CurrentCulture), "12345", "Test string for user message" })
        {
            Assert.NotEqual(text, cipher.Encrypt(text));
            Assert.Equal(text, cipher.Decrypt(cipher.Encrypt(text)));
        }
    }

    [Fact]
    public void Serialization_works_properly()
    {
        using var game = TestGame.SelfCheck("JSONSerializerTestScene");
        var json = game.Bean<IJSONSerializer>();
        Assert.Equal(256, json.Deserialize(json.Serialize(256)));
        Assert.Equal(256, json.Deserialize<int>(json.Serialize(256)));
        Assert.Equal(3.14159f, json.Deserialize<float>(json.Serialize(3.14159f)));
        Assert.Equal([10, 25, 95, 132472], json.Deserialize<int[]>(json.Serialize(new[] { 10, 25, 95, 132472 }))!);
        Assert.Equal(["one", "Two", "ABRA", "kadabra"], json.Deserialize<List<string>>(json.Serialize(new List<string> { "one", "Two", "ABRA", "kadabra" }))!);
        var record = json.Deserialize<SerializerTestPrimitive>(json.Serialize(new SerializerTestPrimitive { Index = 10, Name = "Pepper" }))!;
        Assert.Equal((10, "Pepper"), (record.Index, record.Name));
    }

    [Fact]
    public void A_change_of_language_reaches_listeners_and_labels()
    {
        using var game = TestGame.SelfCheck("LocalizationManagerTest");
        var texts = game.Bean<ILocalizationManager>();
        var label = game.Engine.Scenes.Active.Find("Beans/Label")!.Get<Label>()!;
        string? heard = null;
        texts.AddListener<LanguageChangedEvent>(_ => heard = texts.Translate("~testKey1~ ~testKey2~"), EventContextType.Scene);
        Assert.Equal(("test1", "test1 test2 test1 test2"), (texts.Translate("testKey1"), label.Text));
        game.In(() => texts.ChangeLanguage(LanguageType.Ru));
        Assert.Equal(("тест1 тест2", "тест1 тест2 тест1 тест2"), (heard, label.Text));
        game.In(() => texts.ChangeLanguage(LanguageType.En));
        Assert.Equal("test1 test2", heard);
    }

    [Theory]
    [InlineData("key1", 0, "text1")]
    [InlineData("key3", 1, "text3 arg1")]
    [InlineData("key4", 2, "text4 arg1 text4 arg2 text4")]
    [InlineData("key5", 0, "text5 text1 text5 text2 text5")]
    [InlineData("key6", 3, "text6 arg1 text1 text6 arg2 text2 arg3 text6")]
    [InlineData("key7", 4, "arg1 text1 text7 arg2 text2 arg3 text7 text2 arg4")]
    public void Texts_hold_arguments_and_other_texts(string key, int args, string text)
    {
        using var game = TestGame.SelfCheck("LocalizationManagerTest");
        Assert.Equal(text, game.Bean<ILocalizationManager>().Translate(new Text(key, [.. Enumerable.Range(1, args).Select(number => $"arg{number}")])));
    }

    [Fact]
    public void A_save_from_another_thread_reaches_the_store_on_the_main_thread()
    {
        using var game = TestGame.SelfCheck("MainThreadExecutorTestScene");
        var store = Substitute.For<IPreferenceManager>();
        var savedOn = 0;
        store.When(manager => manager.SaveValue("stringValue2", "test2")).Do(_ => savedOn = Environment.CurrentManagedThreadId);
        var executor = game.Bean<IMainThreadExecutor>();
        var worker = new Thread(() => executor.Run(() => store.SaveValue("stringValue2", "test2")));
        worker.Start();
        worker.Join();
        Assert.Empty(store.ReceivedCalls());
        game.Step();
        Assert.Equal(Environment.CurrentManagedThreadId, savedOn);
        Assert.Single(store.ReceivedCalls());
    }

    [Fact]
    public void Work_for_a_scene_goes_with_it_and_other_work_stays()
    {
        var loader = Substitute.For<ILoadSceneManager>();
        Action<SceneEventParametrs>? unload = null;
        loader.AddListener<UnloadSceneEvent>(Arg.Do<Action<SceneEventParametrs>>(action => unload = action), Arg.Any<EventContextType>());
        using var game = TestGame.SelfCheck("MainThreadExecutorTestScene", () => Mocks.Add<ILoadSceneManager>(loader));
        var executor = game.Bean<IMainThreadExecutor>();
        var (forScene, forAll) = (0, 0);
        executor.Run(() => forScene = 1);
        executor.RunGlobal(() => forAll = 1);
        game.Step();
        Assert.Equal((1, 1), (forScene, forAll));
        executor.Run(() => forScene = 2);
        executor.RunGlobal(() => forAll = 2);
        game.In(() => unload!(default));
        game.Step();
        Assert.Equal((1, 2), (forScene, forAll));
    }

    [Fact]
    public void Effects_come_once_for_each_caller_and_go_in_time()
    {
        using var game = StartEffects(out var sample);
        Assert.Equal((0, 0), (Shown<GunFirePseudoTag>(game).Count, Shown<TracerPseudoTag>(game).Count));
        game.In(sample.MakeAShot);
        Assert.All(Shown<GunFirePseudoTag>(game), fire => Assert.NotNull(fire.SceneObject.Parent));
        Assert.Null(Assert.Single(Shown<TracerPseudoTag>(game)).SceneObject.Parent);
        game.In(sample.PlayFire);
        game.Step(frames: 30, seconds: 0.1);
        Assert.Equal((2, 0), (Shown<GunFirePseudoTag>(game).Count, Shown<TracerPseudoTag>(game).Count));
        Assert.All(Shown<GunFirePseudoTag>(game), fire => Assert.True(fire.SceneObject.Get<ParticleEmitter>()!.IsPlaying));
        game.In(sample.StopFire);
        Assert.All(Shown<GunFirePseudoTag>(game), fire => Assert.False(fire.SceneObject.Get<ParticleEmitter>()!.IsPlaying));
    }

    [Fact]
    public void An_effect_on_the_interface_moves_when_it_is_played_again()
    {
        using var game = StartEffects(out var sample);
        game.In(sample.PlayUIEffect);
        var effect = Assert.Single(Shown<UIEffectPseudoTag>(game));
        var place = effect.Transform.Position;
        game.In(sample.PlayUIEffect);
        Assert.Same(effect, Assert.Single(Shown<UIEffectPseudoTag>(game)));
        Assert.NotEqual(place, effect.Transform.Position);
        game.In(sample.StopUIEffect);
        Assert.Empty(Shown<UIEffectPseudoTag>(game));
    }

    private static TestGame StartEffects(out EffectsHandyTest sample)
    {
        var camera = Substitute.For<IUICameraManager>();
        camera.GetFarClipPlane().Returns(100);
        camera.ViewportToWorldPoint(default).ReturnsForAnyArgs(call =>
            GameEngine.Current.Scenes.Active.Find("Main camera")!.Get<Camera>()!.ViewportToWorld(call.Arg<Vector3>()));
        var game = TestGame.SelfCheck("VFXManagerTestScene", () => Mocks.Add<IUICameraManager>(camera));
        sample = game.Engine.Scenes.Active.Find("Sample")!.Get<EffectsHandyTest>()!;
        return game;
    }

    /// <summary>All that are active, wherever they stand.</summary>
    private static List<T> Shown<T>(TestGame game) where T : Component =>
        [.. game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<T>()).Where(marker => marker.SceneObject.Active)];
}
