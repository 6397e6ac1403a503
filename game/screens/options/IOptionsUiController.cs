using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Menu.OptionsUI;

/// <summary>Applies what the player sets in the options. Volumes go from 0 to 1.</summary>
public interface IOptionsUiController : IUIController, IPostResolved
{
    void SetGraphicsQuality(int presetIndex);

    int GetGraphicsQualityIndex();

    int GetUserGraphicsIndex();

    /// <summary>Sets the volume of the sounds, unlike <see cref="IOptionsView.SetMainVolume"/>, which shows that of the music.</summary>
    void SetMainVolume(float volume);

    void SetMusicVolume(float volume);

    void SetEffectVolume(float volume);

    void SetVoicesVolume(float volume);

    void SetCameraMoveSpeed(float sensitivity);

    void SetBowShootingCameraSpeed(float speed);

    void SetCameraRenderDistance(float distance);

    void SetResolutionScale(float resolutionScale);

    void SetScreenFps(float screenFps);

    void SetGrassLevel(float level);

    void SetLodBias(float bias);

    int GetMaximumQualityIndex();

    int GetQualityConfigsCount();

    /// <summary>The names of the languages, each in the language itself.</summary>
    IReadOnlyList<string> GetLanguages();

    /// <summary>Index of the current language in <see cref="GetLanguages"/>.</summary>
    int GetLanguage();

    void SetLanguage(int index);
}
