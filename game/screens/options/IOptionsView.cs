using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Performance;
using Drelan.Kesh.Menu.GameStartUI;

namespace Drelan.Kesh.Menu.OptionsUI;

/// <summary>The name and type of a preset, for its button.</summary>
public readonly record struct GraphicsUiContainer(string ConfigName, GraphicsType ConfigType);

/// <summary>The screen with everything that the player can set.</summary>
public interface IOptionsView : IView
{
    /// <summary>
    /// Shows the volume of the music, unlike <see cref="IOptionsUiController.SetMainVolume"/>, which sets that of the sounds.
    /// </summary>
    void SetMainVolume(float volume);

    /// <summary>Shows the volume of the sounds.</summary>
    void SetSoundVolume(float volume);

    void SetEffectVolume(float volume);

    void SetVoicesVolume(float value);

    /// <summary>Shows the settings in use. The sliders don't report this as a change.</summary>
    void SetGraphicsQuality(string header, float distance, float lodBias, float grassRate, float frameRate, float scale);

    void SetHeaderQualityText(string header);

    void SetGrassLevelSlider(float value);

    void SetRenderDistanceSlider(float value);

    void SetLodBiasSlider(float value);

    void SetFrameRateSlider(float value);

    void SetScaleResolutionSlider(float value);

    void SetCameraSensitivity(float value);

    void SetBowAimingCamera(float value);

    /// <summary>Sets the view that opens again when this one closes.</summary>
    void SetMainMenuView(IGameStartView gameStartView);

    void SetGraphicsContainers(GraphicsUiContainer[] uiContainers);
}
