using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Menu.GameStartUI;

namespace Drelan.Kesh.Content.Screens;

internal static class MenuScreens
{
    public static SceneBuilder AddTo(SceneBuilder s) => s.Canvas(root => StartScreen
        .Control(root.Element("Evening", cover => cover.Picture(new EveningForest()).With<SceneryCover>()))
        .Element("Start", StartScreen.Build)
        .Element("First look", FirstLookScreen.Build)
        .Element("Options", OptionsScreen.Build)
        .Element("Message", MessageScreen.Build)
        .Built.Find("Start")!.Get<GameStartView>()!);
}
