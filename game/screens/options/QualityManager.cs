using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Menu.OptionsUI;
using Drelan.Kesh.Mission.IndirectDraw.GrassRender;

namespace Drelan.Kesh.Global.Performance;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager), typeof(IPreferenceManager))]
public sealed class QualityManager : Component, IQualityManager
{
    private const int FpsBaseRate = 30;
    private const float MinScreenScale = 0.1f;
    private const float DefaultScreenScale = 1;
    private const string CustomTitleKey = "CUSTOM";
    private const string UserGraphicsSettingsAnalyticKey = "UserGraphics";
    public const string IndexPreferenceKey = "QualitySettingsIndexKey";
    public const string CustomPreferenceKey = "QualityPreference";
    private const string ChangedPreferenceKey = "QualityWasChanged";

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    /// <summary>All presets, followed by the player's own one.</summary>
    private readonly List<GraphicsQualityConfig> baseConfigs = [];
    private GraphicsQualityConfig userConfig = new();
    private GraphicsQualityConfig? currentConfig;
    private int userConfigIndex = -1;
    private int currentConfigIndex = -1;

    /// <summary>
    /// Whether there was another preset before, chosen by the player or by the game. If so, the game no longer changes it by itself.
    /// </summary>
    private bool wasChanged;

    private IOptionsView? optionsView;
    private EventController<QualityChangeEvent, QualityChangeEventParameters> eventController = null!;

    /// <summary>Raised when the preset, the grass or the drawing distance has changed.</summary>
    public abstract class QualityChangeEvent : BaseEvent;

    /// <param name="ConfigId">Index of the preset.</param>
    public readonly record struct QualityChangeEventParameters(int ConfigId);

    /// <summary>The presets, from the plainest to the finest.</summary>
    public IReadOnlyList<QualityConfig> Configs { get; set; } = [];

    /// <summary>The grass settings of each level.</summary>
    public IReadOnlyList<GpuDrawerSettings> UserGpuDrawerSettings { get; set; } = [];

    public int DefaultConfigIndex { get; set; } = 1;

    /// <summary>Index of the default preset for software rendering, on machines without a graphics card.</summary>
    public int SoftwareConfigIndex { get; set; }

    private Screen Screen => Engine.Module<Screen>();

    private int SuitableIndex => Screen.IsDrawnBySoftware ? SoftwareConfigIndex : DefaultConfigIndex;

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        loadSceneManager.AddListener<LoadSceneEvent>(loaded => Screen.StaysOn = loaded.Info.IsGameScene, EventContextType.Global);
        currentConfigIndex = preferenceManager.LoadValue(IndexPreferenceKey, SuitableIndex);
        wasChanged = preferenceManager.LoadValue(ChangedPreferenceKey, false);
        baseConfigs.AddRange(Configs.Select((config, index) => new GraphicsQualityConfig(config) { Index = index }));
        userConfigIndex = Configs.Count;
        userConfig = LoadUserConfig();
        baseConfigs.Add(userConfig);
        if (currentConfigIndex < 0 || currentConfigIndex > userConfigIndex || !IsConfigAvailable(currentConfigIndex))
            currentConfigIndex = SuitableIndex;
        SetConfig(currentConfigIndex);
    }

    public void AddListener<TA>(Action<QualityChangeEventParameters> action, EventContextType eventContextType)
        where TA : QualityChangeEvent =>
        eventController.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<QualityChangeEventParameters> action, EventContextType eventContextType)
        where TR : QualityChangeEvent =>
        eventController.RemoveListener<TR>(action, eventContextType);

    public void SetOptionsView(IOptionsView view) => optionsView = view;

    public int GetConfigsCount() => Configs.Count;

    public int GetCurrentConfigIndex() => currentConfigIndex;

    public int GetUserConfigIndex() => userConfigIndex;

    public List<string> GetAvailableConfigsLocalizationKeys() => [.. baseConfigs.Where(IsAvailable).Select(config => config.TitleKey)];

    public int GetMaximumAvailableQualityIndex() => Math.Max(0, baseConfigs.TakeWhile(IsAvailable).Count() - 1);

    public bool IsConfigAvailable(int index) => index >= 0 && index < baseConfigs.Count
        ? IsAvailable(baseConfigs[index])
        : throw new ArgumentException("Argument out of Range", nameof(index));

    public float GetMaxFarClipPlane() => currentConfig is { } config && currentConfigIndex >= 0 && currentConfigIndex <= Configs.Count
        ? config.FarClipPlane
        : throw new IndexOutOfRangeException("No graphics preset is active.");

    public string GetCurrentQualityAnalyticId()
    {
        if (currentConfigIndex == userConfigIndex)
            return UserGraphicsSettingsAnalyticKey;
        return currentConfigIndex >= 0 && currentConfigIndex < Configs.Count ? Configs[currentConfigIndex].AnalyticKey : "";
    }

    public bool InstancingGPUSupport() => true;

    public bool IsHQVisualEnable() => baseConfigs[currentConfigIndex].HQVisual;

    public bool IsFarCustomLodEnabled() => baseConfigs[currentConfigIndex].FarCustomLod;

    public GraphicsQualityConfig GetGraphicsConfig() => MakeCurrent();

    public bool SetConfig(int index)
    {
        if (index < 0 || index > Configs.Count)
            return false;
        if (index != currentConfigIndex)
            preferenceManager.SaveValue(ChangedPreferenceKey, wasChanged = true);
        currentConfigIndex = index;
        var config = MakeCurrent();
        preferenceManager.SaveValue(IndexPreferenceKey, index);
        Apply(config);
        eventController.RaiseEvent<QualityChangeEvent>(new(config.Index));
        UpdateUi();
        optionsView?.SetHeaderQualityText(localizationManager.Translate(config.TitleKey));
        return true;
    }

    public void SetLodBias(float value) => Change(config => config.LodBias = value);

    public void SetGrassLevel(float value)
    {
        Change(config => config.Grass = value);
        RaiseChanged();
    }

    public void SetScreenFps(float value) => Change(config => config.Fps = Math.Clamp((int)value, 1, 2));

    public void SetFarClipPlane(float value)
    {
        Change(config => config.FarClipPlane = value);
        RaiseChanged();
    }

    public void SetScreenSizeScale(float value) =>
        Change(config => config.ScreenSizeScale = Math.Clamp(value, MinScreenScale, DefaultScreenScale));

    public void UpdateUi() => optionsView?.SetGraphicsContainers(
        [.. Configs.Select(config => new GraphicsUiContainer(localizationManager.Translate(config.TitleKey), config.GraphicsType))]);

    /// <summary>
    /// Switches to the next plainer preset, only once, if the machine is too slow for the one it has started with. A preset that the player
    /// has chosen stays.
    /// </summary>
    protected override void OnUpdate()
    {
        if (wasChanged || currentConfigIndex <= 0 || !Renderer.Of(Engine).IsTooSlow)
            return;
        SetConfig(currentConfigIndex - 1);
        ShowInOptions(MakeCurrent());
    }

    /// <summary>
    /// Whether this machine can show a preset. Presets with high visuals are never offered, as there are no scenes for them yet.
    /// </summary>
    private static bool IsAvailable(GraphicsQualityConfig config) =>
        !config.HQVisual && config.MinimumDeviceMemory <= GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1024f * 1024f);

    private GraphicsQualityConfig LoadUserConfig()
    {
        if (preferenceManager.LoadValue<GraphicsQualityConfig?>(CustomPreferenceKey, null) is not { } stored)
            return new GraphicsQualityConfig(Configs[0])
            {
                Index = userConfigIndex, TitleKey = CustomTitleKey, ScreenSizeScale = DefaultScreenScale,
            };
        // What a player can't set by himself isn't stored. It comes from the preset on which his own one is based.
        var origin = Configs.FirstOrDefault(config => config.GraphicsType == stored.GraphicsType) ?? Configs[SuitableIndex];
        stored.PipelineAsset = origin.RenderPipelineAsset;
        (stored.Index, stored.TitleKey) = (userConfigIndex, CustomTitleKey);
        stored.FarClipPlane = Sound(stored.FarClipPlane, 50, 2000, origin.FarClipPlane);
        stored.LodBias = Sound(stored.LodBias, 0, 4, origin.LodBias);
        stored.ScreenSizeScale = Sound(stored.ScreenSizeScale, MinScreenScale, DefaultScreenScale, origin.ScreenSizeScale);
        stored.Grass = Sound(stored.Grass, 0, UserGpuDrawerSettings.Count - 1, origin.GrassRate);
        return stored;
    }

    private static float Sound(float value, float min, float max, float otherwise) => value >= min && value <= max ? value : otherwise;

    private GraphicsQualityConfig MakeCurrent() =>
        currentConfig?.Index == currentConfigIndex ? currentConfig : currentConfig = baseConfigs[currentConfigIndex].Copy();

    /// <summary>Turns the values in use into the player's own preset, and changes one of them.</summary>
    private void Change(Action<GraphicsQualityConfig> change)
    {
        var config = MakeCurrent();
        (config.TitleKey, config.Index, currentConfigIndex) = (CustomTitleKey, userConfigIndex, userConfigIndex);
        baseConfigs[userConfigIndex] = userConfig = config;
        change(config);
        Apply(config);
        preferenceManager.SaveValue(CustomPreferenceKey, config.Copy());
        ShowInOptions(config);
    }

    private void ShowInOptions(GraphicsQualityConfig config) => optionsView?.SetGraphicsQuality(
        localizationManager.Translate(config.TitleKey), config.FarClipPlane, config.LodBias, config.Grass, config.Fps,
        config.ScreenSizeScale);

    private void RaiseChanged() => eventController.RaiseEvent<QualityChangeEvent>(new(currentConfigIndex));

    private void Apply(GraphicsQualityConfig config)
    {
        var level = Math.Clamp((int)config.Grass, 0, UserGpuDrawerSettings.Count - 1);
        var grass = config.GpuDrawerSettings = UserGpuDrawerSettings[level];
        Screen.FrameRate = Math.Clamp(config.Fps, 1, 2) * FpsBaseRate;
        Renderer.Of(Engine).Quality = (config.PipelineAsset ?? Quality.Low) with
        {
            RenderScale = config.ScreenSizeScale,
            // A resolution that the player has chosen by himself stays.
            ScaleFollowsPace = config.Index != userConfigIndex
                && (config.GraphicsType == GraphicsType.Low || config.Index == SuitableIndex),
            DetailDistance = config.LodBias,
            GrassShare = grass.Share,
            GrassDistance = grass.Distance,
            Bloom = config.AllowBloom,
        };
    }
}
