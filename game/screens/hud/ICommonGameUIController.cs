using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Controls the screen over the running game.</summary>
public interface ICommonGameUIController : IUIController
{
    void Open();

    void Close();

    /// <summary>Opens the nearest box.</summary>
    void BoxInteractClick();

    void ToggleDebug();

    void ToggleQuest();

    /// <summary>Closes whatever is open over the game and shows the controls again.</summary>
    void CloseAllScreens();

    void OnWeaponChanged(WeaponInfo? weaponInfo);

    IMiniMapView? GetMinimapView();

    /// <summary>Whether the screen has been opened only once in this installation.</summary>
    bool IsFirstGame();

    void SetMiniMapActive(bool v);

    void SetQuestRewardButton(bool v);

    bool TutorialPassed();

    /// <summary>Closes all screens and offers the resurrection.</summary>
    void OnPlayerDeath();

    SelectingScroll? GetQuestTrackView();

    void ShowQuestTrack(bool value);

    /// <summary>Shows which building has to be upgraded, and to which level. Null hides it.</summary>
    void SetQuestTrackBuildingUpgrade(Sprite? sprite, int lvl);

    /// <summary>Hides the default mark.</summary>
    void ClearMark();

    void AddTargetMark(TargetMarkContainer markContainer);

    void RemoveTargetMark(TargetMarkContainer markContainer);

    /// <summary>Shows the default mark at this point of the screen, with its distance in metres.</summary>
    void SetMarkPosition(Vector3 screenPoint, int distance);

    bool IsQuestViewOpened();

    /// <summary>The point to which items fly that are picked up, in screen pixels.</summary>
    Vector2 GetInventoryButtonPosition();

    void SetReturnToBattlefieldTimer(int seconds);

    void HideReturnToBattlefieldTimer();
}
