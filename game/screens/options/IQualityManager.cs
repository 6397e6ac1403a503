using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Menu.OptionsUI;

namespace Drelan.Kesh.Global.Performance;

/// <summary>
/// Manages the quality of the graphics: one of the presets, or the player's own one, whose index is the number of presets.
/// </summary>
public interface IQualityManager
    : IPostResolved, IBean, IEventController<QualityManager.QualityChangeEvent, QualityManager.QualityChangeEventParameters>
{
    /// <summary>Sets the view that is told of every change from now on.</summary>
    void SetOptionsView(IOptionsView view);

    int GetConfigsCount();

    int GetCurrentConfigIndex();

    /// <summary>Translation keys of the names of all presets that this machine can show.</summary>
    List<string> GetAvailableConfigsLocalizationKeys();

    /// <summary>Switches to a preset and saves the choice. False if there is none with this index.</summary>
    bool SetConfig(int index);

    /// <summary>Distance up to which the world is drawn, in metres.</summary>
    float GetMaxFarClipPlane();

    string GetCurrentQualityAnalyticId();

    bool IsConfigAvailable(int index);

    bool InstancingGPUSupport();

    bool IsHQVisualEnable();

    bool IsFarCustomLodEnabled();

    // Each of these setters turns the values in use into the player's own preset.

    void SetLodBias(float value);

    void SetGrassLevel(float value);

    /// <param name="value">1 for 30 frames a second, 2 for 60.</param>
    void SetScreenFps(float value);

    void SetFarClipPlane(float value);

    void SetScreenSizeScale(float value);

    GraphicsQualityConfig GetGraphicsConfig();

    int GetUserConfigIndex();

    /// <summary>Index of the last preset before the first one that this machine can't show.</summary>
    int GetMaximumAvailableQualityIndex();

    /// <summary>Passes the names of the presets to the options view.</summary>
    void UpdateUi();
}
