using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;

namespace Drelan.Kesh.Content;

/// <summary>Somebody who has been here before, for whatever plays by itself. The services of the application have to be there.</summary>
public static class KnownPlayer
{
    /// <summary>The menu comes without the intro and the choice of a look.</summary>
    public static void SkipFirstRun()
    {
        foreach (var key in (string[])["FirstGameStart", "CutSceneCompleted", "FirstStartCustomization", "FirstCustomizationComplete"])
            GlobalContext.Instance.GetBean<IPreferenceManager>().SaveValue(key, true);
    }

    /// <summary>From the menu into the own world, without lessons.</summary>
    public static void PlayAlone()
    {
        GlobalContext.Instance.GetBean<IPreferenceManager>().SaveValue(TutorialManager.PassedKey, true);
        GlobalContext.Instance.GetBean<IGameStartManager>().StartGame(GameStartType.Offline, "");
    }
}
