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
        if (uiText is not null)
            localizationManager.RemoveListener<LanguageChangedEvent>(OnLanguageChanged, EventContextType.Global);
    }

    private void Follow()
    {
        localizationManager.AddListener<LanguageChangedEvent>(OnLanguageChanged, EventContextType.Global);
        OnLanguageChanged(default);
    }

    private void OnLanguageChanged(LanguageChangedEventParametrs eventParametrs)
    {
        if (!UsePresetFont)
            uiText!.Font = localizationManager.GetFontByType(FontType);
        uiText!.Text = localizationManager.Translate(keyString);
    }
}
