using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Menu.FirstCustomization;
using Drelan.Kesh.Menu.GameStartUI;

namespace Drelan.Kesh.Content;

/// <summary>
/// Acts as a player who has played before, for programs that play the game by themselves. The global services must have started.
/// </summary>
public static class KnownPlayer
{
    /// <summary>Marks the intro and the choice of a look as done, so that the menu comes at once.</summary>
    public static void SkipFirstRun()
    {
        foreach (var key in (string[])[GameStartUIController.IntroStartedKey, GameStartUIController.IntroSeenKey,
            FirstCustomizationUiController.ChosenKey, GameStartUIController.FirstLookDoneKey])
            GlobalContext.Instance.GetBean<IPreferenceManager>().SaveValue(key, true);
    }

    /// <summary>Starts the player's own world from the menu, offline and without lessons.</summary>
    public static void PlayAlone()
    {
        GlobalContext.Instance.GetBean<IPreferenceManager>().SaveValue(TutorialManager.PassedKey, true);
        GlobalContext.Instance.GetBean<IGameStartManager>().StartGame(GameStartType.Offline, "");
    }
}
