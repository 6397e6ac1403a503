using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Performance;
using Drelan.Kesh.Menu.GameStartUI;

namespace Drelan.Kesh.Menu.OptionsUI;

[Singleton]
public sealed class OptionsView : BaseView, IOptionsView, IBackButtonListener
{
    [Inject] private readonly IOptionsUiController controller = null!;
    [Inject] private readonly IFullscreenManager fullscreenManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private IGameStartView? gameStartView;

    public OptionsParts Parts { get; set; } = null!;

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.PopUp;

    public override void PostResolved()
    {
        base.PostResolved();
        context.InjectDependenciesTo(Parts.KeepPrompt);
        Parts.MusicVolume.Changed = controller.SetMusicVolume;
        Parts.SoundVolume.Changed = controller.SetMainVolume;
        Parts.EffectVolume.Changed = controller.SetEffectVolume;
        Parts.VoicesVolume.Changed = controller.SetVoicesVolume;
        Parts.CameraSensitivity.Changed = controller.SetCameraMoveSpeed;
        Parts.BowCameraAiming.Changed = controller.SetBowShootingCameraSpeed;
        // Each of these settings builds the whole picture anew, so they are applied only when the slider is let go.
        Parts.RenderDistance.Settled = Keeping(controller.SetCameraRenderDistance);
        Parts.ScaleResolution.Settled = Keeping(controller.SetResolutionScale);
        Parts.FrameRate.Settled = Keeping(controller.SetScreenFps);
        Parts.GrassRate.Settled = Keeping(controller.SetGrassLevel);
        Parts.LodBias.Settled = Keeping(controller.SetLodBias);
        foreach (var (index, button) in Parts.GraphicButtons.Index())
            button.Clicked = () => TryGraphicsPreset(index);
    }

    public override void Open()
    {
        base.Open();
        SetGraphicsPreset(controller.GetGraphicsQualityIndex());
        foreach (var (index, button) in Parts.GraphicButtons.Index())
            button.Interactable = index >= controller.GetQualityConfigsCount() || index <= controller.GetMaximumQualityIndex();
        OpenTab(TabType.Settings);
        Parts.Fullscreen.Changed = null;
        Parts.Fullscreen.IsOn = fullscreenManager.IsFullscreen;
        Parts.Fullscreen.Changed = value => fullscreenManager.IsFullscreen = value;
        Parts.Language.Changed = null;
        Parts.Language.Options = controller.GetLanguages();
        Parts.Language.Value = controller.GetLanguage();
        Parts.Language.Changed = controller.SetLanguage;
    }

    /// <summary>Closes the options. If the player has not confirmed a preset that is on trial, the old one returns.</summary>
    public override void Close()
    {
        Parts.KeepPrompt.TakeBack();
        base.Close();
    }

    public void SetGraphicsPreset(int qualityIndex) => controller.SetGraphicsQuality(qualityIndex);

    public void OpenTab(TabType type)
    {
        foreach (var tab in Parts.Tabs)
        {
            tab.Mark.SetActive(tab.TabType == type);
            tab.Panel.SetActive(tab.TabType == type);
            tab.Text.Color = tab.TabType == type ? Theme.Red : Theme.QuietInk;
        }
    }

    public void CloseButtonClick()
    {
        Close();
        if (gameStartView.IsAlive())
            gameStartView.Open();
    }

    public void BackButtonClicked(bool isSceneContext) => CloseButtonClick();

    public void SetMainVolume(float volume) => Parts.MusicVolume.Value = volume;

    public void SetSoundVolume(float volume) => Parts.SoundVolume.Value = volume;

    public void SetEffectVolume(float volume) => Parts.EffectVolume.Value = volume;

    public void SetVoicesVolume(float value) => Parts.VoicesVolume.Value = value;

    public void SetGraphicsQuality(string header, float distance, float lodBias, float grassRate, float frameRate, float scale)
    {
        foreach (var (index, mark) in Parts.ChosenMarks.Index())
            mark.SetActive(index == controller.GetGraphicsQualityIndex());
        SetHeaderQualityText(header);
        SetRenderDistanceSlider(distance);
        SetLodBiasSlider(lodBias);
        SetGrassLevelSlider(grassRate);
        SetFrameRateSlider(frameRate);
        SetScaleResolutionSlider(scale);
    }

    public void SetHeaderQualityText(string header) => Parts.Header.Text = header;

    public void SetGrassLevelSlider(float value) => Parts.GrassRate.Value = value;

    public void SetRenderDistanceSlider(float value) => Parts.RenderDistance.Value = value;

    public void SetLodBiasSlider(float value) => Parts.LodBias.Value = value;

    public void SetFrameRateSlider(float value) => Parts.FrameRate.Value = value;

    public void SetScaleResolutionSlider(float value) => Parts.ScaleResolution.Value = value;

    public void SetCameraSensitivity(float value) => Parts.CameraSensitivity.Value = value;

    public void SetBowAimingCamera(float value) => Parts.BowCameraAiming.Value = value;

    public void SetMainMenuView(IGameStartView gameStartView) => this.gameStartView = gameStartView;

    public void SetGraphicsContainers(GraphicsUiContainer[] uiContainers)
    {
        for (var i = 0; i < uiContainers.Length && i < Parts.GraphicButtons.Count; i++)
            if (Parts.GraphicButtons[i].Caption() is { } caption)
                caption.Text = uiContainers[i].ConfigName;
    }

    /// <summary>The key for fullscreen works while the options are open as well, so the toggle has to follow.</summary>
    protected override void OnUpdate()
    {
        if (Parts.Fullscreen.IsOn != fullscreenManager.IsFullscreen)
            Parts.Fullscreen.IsOn = fullscreenManager.IsFullscreen;
    }

    /// <summary>Returns a setter that also accepts the preset on trial: a player who changes its details wants to keep it.</summary>
    private Action<float> Keeping(Action<float> set) => value =>
    {
        Parts.KeepPrompt.Keep();
        set(value);
    };

    private void TryGraphicsPreset(int qualityIndex)
    {
        var before = controller.GetGraphicsQualityIndex();
        if (qualityIndex == before)
            return;
        SetGraphicsPreset(qualityIndex);
        Parts.KeepPrompt.Begin(() => SetGraphicsPreset(before));
    }
}
