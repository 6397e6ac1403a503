using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Menu.OptionsUI;

namespace Drelan.Kesh.Global.Performance;

/// <summary>
/// How much is drawn, and how finely: one of the presets, or the player's own one, whose index is the number of presets.
/// </summary>
public interface IQualityManager : IPostResolved, IBean, IEventController<QualityManager.QualityChangeEvent, QualityManager.QualityChangeEventParameters>
{
    /// <summary>The view that is told of every change from now on.</summary>
    void SetOptionsView(IOptionsView view);

    int GetConfigsCount();

    int GetCurrentConfigIndex();

    /// <summary>Text keys of the names of all presets that this machine can show.</summary>
    List<string> GetAvailableConfigsLocalizationKeys();

    /// <summary>Switches to a preset and keeps the choice. False when there is none of that index.</summary>
    bool SetConfig(int index);

    /// <summary>Metres to the far end of what is drawn.</summary>
    float GetMaxFarClipPlane();

    string GetCurrentQualityAnalyticId();

    bool IsConfigAvailable(int index);

    bool InstancingGPUSupport();

    bool IsHQVisualEnable();

    bool IsFarCustomLodEnabled();

    // Changing one setting makes the values in force the player's own preset.

    void SetLodBias(float value);

    void SetGrassLevel(float value);

    /// <param name="value">1 for 30 pictures a second, 2 for 60.</param>
    void SetScreenFps(float value);

    void SetFarClipPlane(float value);

    void SetScreenSizeScale(float value);

    GraphicsQualityConfig GetGraphicsConfig();

    int GetUserConfigIndex();

    /// <summary>The last preset before the first one that this machine can't show.</summary>
    int GetMaximumAvailableQualityIndex();

    /// <summary>Hands the names of the presets to the options view.</summary>
    void UpdateUi();
}
