using Drelan.Bindwell.Core;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.Localization;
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

        void Read(string where) => found.AddRange(game.In(() =>
            new Misprints(game.Engine, GlobalContext.Instance.GetBean<ILocalizationManager>()).Find().Select(fault => $"{where}: {fault}").ToArray()));
    }
}
