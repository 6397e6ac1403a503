using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>The screen over the running game.</summary>
public interface ICommonGameView : IView
{
    void ShowControls();

    void HideControls();

    void OpenCloseInventory();

    void OpenCloseCraft();

    void OpenCloseBuilding();

    void CloseAllScreens();

    void SetCurrentWeaponIcon(Sprite? icon);

    void SetActiveCrossHair(bool value);

    void SetQuestTrackBuildingUpgrade(Sprite? sprite, int lvl);

    void SetQuestRewardButton(bool v);

    /// <summary>The menu that offers what the player can do with the objects around him.</summary>
    InteractMenuController GetInteractMenuController();

    IMiniMapView? GetMiniMapView();

    void SetMiniMapActive(bool v);

    void OnPlayerDeath();

    SelectingScroll? GetQuestTrackView();

    void ClearDefaultMark();

    void SetDefaultMarkDistanceText(string text);

    void SetDefaultMarkPosition(Vector3 screenPoint);

    void SetTargetMark(TargetMarkObject markObject);

    SceneObject GetInventoryButton();

    void SetReturnToBattlefieldTimer(int seconds);

    void HideReturnToBattlefieldTimer();
}
