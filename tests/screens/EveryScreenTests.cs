using Drelan.Bindwell.Core;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Tour;

namespace Drelan.Kesh.Tests.Screens;

/// <summary>All screens of the real game, as the tour opens them for its pictures.</summary>
public sealed class EveryScreenTests
{
    /// <summary>Nearly square, wide, and the smallest one.</summary>
    private static readonly (int Width, int Height)[] shapes = [(1024, 768), (2560, 1080), (640, 360)];

    [Fact]
    public void Every_text_is_whole_and_in_its_place_in_every_language_and_window()
    {
        using var game = new TestGame(new() { Width = 1280, Height = 720 }, GameContent.AddTo);
        game.Engine.Scenes.AddFrom(typeof(Stop).Assembly);
        var guide = new Guide(game.Engine);
        var found = new List<string>();
        foreach (var stop in Stops.All.Where(stop => stop.Name.StartsWith("screen-", StringComparison.Ordinal)))
        {
            // Whatever needs a game of its own is seen in two, with short words and with long ones.
            foreach (var language in stop.From is null ? [LanguageType.En, LanguageType.De] : Texts.All.Keys)
            {
                guide.Visit(stop, language);
                Read($"{stop.Name} {language}");
            }
            foreach (var (width, height) in shapes)
            {
                guide.Resize(width, height);
                Read($"{stop.Name} {width}x{height}");
            }
            guide.Resize(1280, 720);
        }
        Assert.Empty(found);

        void Read(string where) => found.AddRange(MisprintsIn(game, where));
    }

    [Fact]
    public void What_lessons_say_is_whole_in_every_language()
    {
        using var game = new TestGame(new() { Width = 1280, Height = 720 }, GameContent.AddTo);
        game.Engine.Scenes.AddFrom(typeof(Stop).Assembly);
        new Guide(game.Engine).Visit(Stops.All.First(stop => stop.Name == "lesson-fight"));
        var bubble = game.In(() => game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<LessonBubble>()).Single());
        var lessons = Texts.Written[LanguageType.En].Split('\n').Where(line => line.StartsWith("Tutorial/", StringComparison.Ordinal))
            .Select(line => line.Split(';')[0]).ToArray();
        var found = new List<string>();
        foreach (var language in Texts.All.Keys)
        {
            game.In(() => GlobalContext.Instance.GetBean<ILocalizationManager>().ChangeLanguage(language));
            foreach (var lesson in lessons)
            {
                game.In(() => bubble.Say(lesson));
                found.AddRange(MisprintsIn(game, $"{lesson} {language}"));
            }
        }
        Assert.NotEmpty(lessons);
        Assert.Empty(found);
    }

    private static string[] MisprintsIn(TestGame game, string where) => game.In(() =>
        new Misprints(game.Engine, GlobalContext.Instance.GetBean<ILocalizationManager>()).Find().Select(fault => $"{where}: {fault}").ToArray());
}
