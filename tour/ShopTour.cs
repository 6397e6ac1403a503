using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Cheats;

namespace Drelan.Kesh.Tour;

/// <summary>Where gems are spent, and the panel for those who need none.</summary>
internal static class ShopTour
{
    public static IEnumerable<Stop> Stops =>
    [
        GameScreensTour.Play("screen-developer", _ => Bean<ICheatController>().Open()),
    ];

    private static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();
}
