namespace Drelan.Kesh.Menu.OptionsUI;

public enum TabType : byte
{
    Settings = 1,
    Volume = 2,
    Camera = 3,
    Keys = 4,
}

/// <param name="Mark">Shown on the chosen tab.</param>
public sealed record TabContainer(TabType TabType, SceneObject Mark, Label Text, SceneObject Panel);

/// <summary>The elements of the options screen.</summary>
public sealed class OptionsParts
{
    public IReadOnlyList<TabContainer> Tabs { get; set; } = [];

    /// <summary>The name of the preset in use.</summary>
    public Label Header { get; set; } = null!;

    /// <summary>The buttons of the presets. The last one is for the player's own preset.</summary>
    public IReadOnlyList<Button> GraphicButtons { get; set; } = [];

    /// <summary>The marks on the buttons. Only that of the preset in use is shown.</summary>
    public IReadOnlyList<SceneObject> ChosenMarks { get; set; } = [];

    public KeepSettingsPrompt KeepPrompt { get; set; } = null!;

    public Toggle Fullscreen { get; set; } = null!;

    public Slider RenderDistance { get; set; } = null!;

    public Slider LodBias { get; set; } = null!;

    public Slider GrassRate { get; set; } = null!;

    public Slider FrameRate { get; set; } = null!;

    public Slider ScaleResolution { get; set; } = null!;

    public Slider MusicVolume { get; set; } = null!;

    public Slider SoundVolume { get; set; } = null!;

    public Slider EffectVolume { get; set; } = null!;

    public Slider VoicesVolume { get; set; } = null!;

    public Slider CameraSensitivity { get; set; } = null!;

    public Slider BowCameraAiming { get; set; } = null!;

    public DropDown Language { get; set; } = null!;
}
