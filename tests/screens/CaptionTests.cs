using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Menu.GameStartUI;

namespace Drelan.Kesh.Tests.Screens;

/// <summary>Long words of all languages in the real screens.</summary>
public sealed class CaptionTests
{
    [Fact]
    public void Captions_of_the_game_fit_their_buttons_in_every_language() => AssertFit(GameScreens.AddTo);

    [Fact]
    public void Captions_of_the_menu_fit_their_buttons_in_every_language() => AssertFit(MenuScreens.AddTo);

    private static void AssertFit(Func<SceneBuilder, SceneBuilder> screens)
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        game.Open(scene => screens(scene
            .Object("Context", o => o.With<SceneContext>(context => context.IsTestContext = true))
            .Beans(new ObjectBuilder(new SceneObject("Services"))
                .With<MemoryPreferences>(made => made.SaveValue(GameStartUIController.IntroStartedKey, true))
                .With<LocalizationManager>(texts => texts.Files = Texts.All)
                .With<DatabaseManager>(index => index.Databases = ContentDatabases.All)
                .With<InputManager>()
                .With<PoolManager>())));
        var captions = game.In(() => game.Engine.Scenes.Active.Roots
            .SelectMany(root => root.AllBelow<Button>(inactiveToo: true)).Select(button => button.Caption()).OfType<Label>().ToArray());
        Assert.NotEmpty(captions);
        // Elements only get their place when they are visible.
        game.In(() => Array.ForEach(captions, caption => Show(caption.SceneObject)));

        var texts = game.Bean<ILocalizationManager>();
        foreach (var language in texts.GetAvailableLanguages())
        {
            game.In(() => texts.ChangeLanguage(language));
            game.Step();
            Faults.None(captions.Where(IsTooLong).Select(caption => $"{language}: {caption.Text}"));
        }
    }

    private static void Show(SceneObject? shown)
    {
        for (; shown is not null; shown = shown.Parent)
            shown.SetActive(true);
    }

    private static bool IsTooLong(Label caption)
    {
        var (face, button) = (caption.SceneObject.Parent!, (RectTransform)caption.SceneObject.Parent!.Parent!.Transform);
        return face.Children.Sum(part => ((RectTransform)part.Transform).Width) > button.Width;
    }
}
