using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.Localization;

/// <summary>
/// Translates the label on the same object and updates it when the language changes. The original text of the label is the key.
/// </summary>
[PostResolveDependency(typeof(ILocalizationManager))]
public sealed class LocalizedText : Component, IPostResolved
{
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private Label? uiText;
    private string keyString = "";

    public FontType FontType { get; set; } = FontType.Default;

    /// <summary>Whether the label keeps its own font, instead of using the language's font for <see cref="FontType"/>.</summary>
    public bool UsePresetFont { get; set; } = true;

    /// <summary>Text key for players who use fingers, or null if they read the same as others.</summary>
    public string? FingerKey { get; set; }

    public void PostResolved()
    {
        uiText = SceneObject.Get<Label>();
        keyString = uiText?.Text ?? "";
        // If the object was active before the services started, <see cref="OnEnabled"/> has already been called.
        if (IsActive)
            Follow();
    }

    protected override void OnEnabled()
    {
        if (uiText is not null)
            Follow();
    }

    protected override void OnDisabled()
    {
        if (uiText is null)
            return;
        localizationManager.RemoveListener<LanguageChangedEvent>(OnLanguageChanged, EventContextType.Global);
        Engine.Module<InputDevices>().FingersChanged -= Translate;
    }

    private void Follow()
    {
        localizationManager.AddListener<LanguageChangedEvent>(OnLanguageChanged, EventContextType.Global);
        if (FingerKey is not null)
            Engine.Module<InputDevices>().FingersChanged += Translate;
        OnLanguageChanged(default);
    }

    private void OnLanguageChanged(LanguageChangedEventParametrs eventParametrs)
    {
        if (!UsePresetFont)
            uiText!.Font = localizationManager.GetFontByType(FontType);
        Translate();
    }

    private void Translate() => uiText!.Text =
        localizationManager.Translate(FingerKey is not null && Engine.Module<InputDevices>().UsesFingers ? FingerKey : keyString);
}
