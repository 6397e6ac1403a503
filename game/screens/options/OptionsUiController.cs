using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Performance;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Menu.OptionsUI;

[Singleton]
[PostResolveDependency(typeof(IGameStartManager), typeof(ICameraManager))]
public sealed class OptionsUiController : BaseUIController, IOptionsUiController
{
    [Inject] private readonly IQualityManager qualityManager = null!;
    [Inject] private readonly IOptionsView view = null!;
    [Inject] private readonly ISoundManager soundManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    public void PostResolved()
    {
        view.SetSoundVolume(soundManager.GetSoundVolume());
        view.SetMainVolume(soundManager.GetMusicVolume());
        view.SetEffectVolume(soundManager.GetEffectVolume());
        view.SetVoicesVolume(soundManager.GetVoicesVolume());
        view.SetCameraSensitivity(cameraManager.GetCameraSensitivity());
        view.SetBowAimingCamera(cameraManager.GetBowAimingCameraSensitivity());
        qualityManager.SetOptionsView(view);
        SetQualityUI();
    }

    public override void OnOpen()
    {
        base.OnOpen();
        qualityManager.UpdateUi();
    }

    public override void OnClose()
    {
        base.OnClose();
        KeepOwnPreset();
        preferenceManager.SaveSoon();
    }

    public void SetGraphicsQuality(int presetIndex)
    {
        qualityManager.SetConfig(presetIndex);
        SetQualityUI();
    }

    public int GetGraphicsQualityIndex() => qualityManager.GetCurrentConfigIndex();

    public int GetUserGraphicsIndex() => qualityManager.GetUserConfigIndex();

    public void SetMainVolume(float volume) => soundManager.SetSoundVolume(volume);

    public void SetMusicVolume(float volume) => soundManager.SetMusicVolume(volume);

    public void SetEffectVolume(float volume) => soundManager.SetEffectVolume(volume);

    public void SetVoicesVolume(float volume) => soundManager.SetVoicesVolume(volume);

    public void SetCameraMoveSpeed(float sensitivity) => cameraManager.SetCameraSensitivity(sensitivity);

    public void SetBowShootingCameraSpeed(float speed) => cameraManager.SetBowShootingCameraSensitivity(speed);

    public void SetCameraRenderDistance(float distance) => qualityManager.SetFarClipPlane(distance);

    public void SetResolutionScale(float resolutionScale) => qualityManager.SetScreenSizeScale(resolutionScale);

    public void SetScreenFps(float screenFps) => qualityManager.SetScreenFps(screenFps);

    public void SetGrassLevel(float level) => qualityManager.SetGrassLevel(level);

    public void SetLodBias(float bias) => qualityManager.SetLodBias(bias);

    public int GetMaximumQualityIndex() => qualityManager.GetMaximumAvailableQualityIndex();

    public int GetQualityConfigsCount() => qualityManager.GetConfigsCount();

    public IReadOnlyList<string> GetLanguages() =>
        [.. localizationManager.GetAvailableLanguages().Select(localizationManager.GetLanguageName)];

    public int GetLanguage() => Array.IndexOf(localizationManager.GetAvailableLanguages(), localizationManager.GetCurrentLanguageType());

    public void SetLanguage(int index)
    {
        localizationManager.ChangeLanguage(localizationManager.GetAvailableLanguages()[index]);
        qualityManager.UpdateUi();
        SetQualityUI();
    }

    /// <summary>The player may also close the window while the options are open.</summary>
    protected override void OnEnabled() => Engine.Quitting += KeepOwnPreset;

    protected override void OnDisabled() => Engine.Quitting -= KeepOwnPreset;

    /// <summary>
    /// Selects the player's own preset again if he uses it. This saves the choice, so that it is used again at the next start.
    /// </summary>
    private void KeepOwnPreset()
    {
        if (GetGraphicsQualityIndex() == GetUserGraphicsIndex())
            qualityManager.SetConfig(GetUserGraphicsIndex());
    }

    private void SetQualityUI()
    {
        if (qualityManager.GetGraphicsConfig() is not { } config)
            return;
        view.SetGraphicsQuality(
            localizationManager.Translate(config.TitleKey), config.FarClipPlane, config.LodBias, config.Grass, config.Fps,
            config.ScreenSizeScale);
    }
}
