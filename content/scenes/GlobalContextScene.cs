using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Common.UICamera;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.CanvasManager;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.CryptographyManager;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.MainThread;
using Drelan.Kesh.Global.OutsideServices;
using Drelan.Kesh.Global.Performance;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.RemoteConfig;
using Drelan.Kesh.Global.RequestManager;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Content;

/// <summary>
/// The services that live as long as the application, each on an object of its own. They start in this order, unless one depends
/// on another.
/// </summary>
public static class GlobalContextScene
{
    [Scene("GlobalContext")]
    public static void Build(SceneBuilder s) => s
        .Service<LoadSceneManager>(scenes => scenes.SceneInfos = GameScenes.All)
        .Service<MainThreadExecutor>()
        .Service<ExternalThreadExecuter>()

        // Storage for everything that is kept between runs.
        .Service<JSONSerializer>()
        .Service<CryptographyManager>()
        .Service<SerializationKeyBuilder>()
        .Service<PreferenceManager>()
        .Service<CloudPreferenceManager>()

        // Content, languages and sound.
        .Service<DatabaseManager>(index => index.Databases = ContentDatabases.All)
        .Service<PoolManager>()
        .Service<LocalizationManager>(texts => (texts.Files, texts.StandardFont) = (Texts.All, Fonts.Text))
        .Service<ChannelManager>()
        .Service<SoundManager>()

        // Time, and services on the internet.
        .Service<ProxyRemoteConfigManager>()
        .Service<RequestManager>()
        .Service<TimeManager>()
        .Service<SharedPreferencesManager>()
        .Service<AnalyticsServiceManager>()
        .Service<AttributionManager>()
        .Service<SocialSdkManager>()
        .Object(nameof(AnalyticsManager), o => o
            .With<AnalyticsManager>(analytics => analytics.AnalyticsEvents = AnalyticsEventTable.All)
            .With<ServiceAnalyticsAdapter>()
            .With<DummyAnalyticsAdapter>())

        // The rooms in which worlds are shared, and the ways into them.
        .Service<RoomPropertiesManager>()
        .Service<GameStartManager>()
        .Service<GameIdManager>()
        .Service<WorldIdManager>()
        .Service<ChangeModeManager>()
        .With(LoadingScreen.Add)

        // What the screens of all scenes share. The camera is inactive until a scene shows its scenery with it.
        .Object(nameof(UICameraManager), o => o
            .With<UICameraManager>(out var menuCamera)
            .Child("Camera", c => c.With<Camera>(camera => menuCamera.UICamera = camera).Inactive()))
        .Service<CanvasManager>()
        .Service<BackButtonManager>()
        .Service<QualityManager>(quality => (quality.Configs, quality.UserGpuDrawerSettings) = (GraphicsPresets.All, GraphicsPresets.Grass))
        .Service<FullscreenManager>()

        .Object("Context", o => o.With<GlobalContext>(context => context.SceneToLoad = "MenuScene"));
}
