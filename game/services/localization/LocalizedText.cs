using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.Localization;

/// <summary>Translates the label on its object, whose authored text is the key, into whatever language is current.</summary>
[PostResolveDependency(typeof(ILocalizationManager))]
public sealed class LocalizedText : Component, IPostResolved
{
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private Label? uiText;
    private string keyString = "";

    public FontType FontType { get; set; } = FontType.Default;

    /// <summary>Keeps the label's own font.</summary>
    public bool UsePresetFont { get; set; } = true;

    public void PostResolved()
    {
        uiText = SceneObject.Get<Label>();
        keyString = uiText?.Text ?? "";
        // An object that was active before its services had started is enabled already.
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
