using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Menu.GameStartUI;

/// <summary>Fills the drop-down list on its object with all languages, each under its own name.</summary>
[PostResolveDependency(typeof(ILocalizationManager))]
public sealed class LanguageChoice : Component, IPostResolved
{
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    public void PostResolved()
    {
        localizationManager.AddListener<LanguageChangedEvent>(_ => Show(), EventContextType.Scene);
        Show();
    }

    private void Show()
    {
        var languages = localizationManager.GetAvailableLanguages();
        var choice = SceneObject.Get<DropDown>()!;
        choice.Changed = null;
        choice.Options = [.. languages.Select(localizationManager.GetLanguageName)];
        choice.Value = Array.IndexOf(languages, localizationManager.GetCurrentLanguageType());
        choice.Changed = index => localizationManager.ChangeLanguage(languages[index]);
    }
}
