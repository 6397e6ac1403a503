/*
 * Stands between the game's other code and the screen over the running game. Most calls go
 * straight on to the view or to the manager in charge; the class itself keeps just the first-game
 * flag, the last mark distance with its text, and the target marks. OnOpen reads the flag,
 * AddTargetMark and RemoveTargetMark change the marks, and OnLateUpdate shows them. OnPlayerDeath
 * clears the other screens away before the view offers resurrection.
 */
using Drelan.Kesh.Global.GameStart;
using System.Globalization;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Cheats;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Mission.CommonGameUI;

[Singleton]
[PostResolveDependency(typeof(IPlayerManager))]
public sealed class CommonGameUIController : BaseUIController, ICommonGameUIController
{

    [Inject] private readonly ICommonGameView view = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly ICheatController cheatController = null!;
    [Inject] private readonly IQuestUIController questUIController = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly ITargetMarkManager targetMarkManager = null!;
    [Inject] private readonly IList<IView> screens = null!;

    private ShownMarks? marks;
    private bool firstGame;
    /// <summary>
    /// Starts at -1, so a first distance of 0 differs from it and gets its text.
    /// </summary>
    private int markDistance = -1;
    private string markDistanceText = "";

    /// <summary>
    /// Created at first use, since the injected fields are not filled yet while the object is
    /// constructed.
    /// </summary>
    private ShownMarks Marks => marks ??= new(poolManager, targetMarkManager, view);

    public void Open() => view.Open();

    public void Close() => view.Close();

    public override void OnOpen()
    {
        base.OnOpen();
        // The flag is read before it is overwritten: with nothing saved it is true, and the next
        // load gets false. The field keeps the answer for IsFirstGame.
        firstGame = preferenceManager.LoadValue(GameStartManager.FirstGameKey, true);
        preferenceManager.SaveValue(GameStartManager.FirstGameKey, false);
    }

    public void BoxInteractClick() => boxManager.BoxInteractClick();

    public void ToggleDebug() => cheatController.Open();

    public void ToggleQuest() => questUIController.Open();

    public void CloseAllScreens() => view.CloseAllScreens();

    /// <summary>
    /// No weapon, or one with an empty icon name, clears the icon without a lookup.
    /// </summary>
    public void OnWeaponChanged(WeaponInfo? weaponInfo) =>
        view.SetCurrentWeaponIcon(weaponInfo is { Icon.Length: > 0 } ? Icons.Get(weaponInfo.Icon) : null);

    public IMiniMapView? GetMinimapView() => view.GetMiniMapView();

    public bool IsFirstGame() => firstGame;

    public void SetMiniMapActive(bool v) => view.SetMiniMapActive(v);

    public void SetQuestRewardButton(bool v) => view.SetQuestRewardButton(v);

    public bool TutorialPassed() => preferenceManager.LoadValue(TutorialManager.PassedKey, false);

    /// <summary>
    /// The view is left out of the loop because its own back key would open the menu when nothing
    /// is open. CloseAllScreens follows for screens that do not listen to the key, and the view is
    /// opened if it was closed, so that the resurrect button can be seen.
    /// </summary>
    public void OnPlayerDeath()
    {
        // Leave as with the back key, which agrees to nothing.
        foreach (var screen in screens)
            if (screen != view && screen.IsActive() && screen is IBackButtonListener open)
                open.BackButtonClicked(isSceneContext: true);
        CloseAllScreens();
        if (!view.IsActive())
            view.Open();
        view.OnPlayerDeath();
    }

    public SelectingScroll? GetQuestTrackView() => view.GetQuestTrackView();

    public void ShowQuestTrack(bool value) => view.GetQuestTrackView()?.SceneObject.SetActive(value);

    public void SetQuestTrackBuildingUpgrade(Sprite? sprite, int lvl) => view.SetQuestTrackBuildingUpgrade(sprite, lvl);

    public void ClearMark() => view.ClearDefaultMark();

    public void AddTargetMark(TargetMarkContainer markContainer) => Marks.Add(markContainer);

    public void RemoveTargetMark(TargetMarkContainer markContainer) => Marks.Remove(markContainer);

    /// <summary>
    /// The text is built only when the distance changes: 12 twice in a row makes "12 M" once and
    /// reuses it.
    /// </summary>
    public void SetMarkPosition(Vector3 screenPoint, int distance)
    {
        view.SetDefaultMarkPosition(screenPoint);
        if (distance != markDistance)
            (markDistance, markDistanceText) = (distance, string.Create(CultureInfo.InvariantCulture, $"{distance} M"));
        view.SetDefaultMarkDistanceText(markDistanceText);
    }

    public bool IsQuestViewOpened() => questUIController.IsOpened();

    public Vector2 GetInventoryButtonPosition()
    {
        var place = view.GetInventoryButton().Transform.Position;
        return new(place.X, place.Y);
    }

    public void SetReturnToBattlefieldTimer(int seconds) => view.SetReturnToBattlefieldTimer(seconds);

    public void HideReturnToBattlefieldTimer() => view.HideReturnToBattlefieldTimer();

    public void RespawnClick() => playerManager.ResurrectLocalPlayer();

    public void SummonTombClick() => boxManager.SummonTomb();

    /// <summary>
    /// Uses the field and not the property, so nothing is created before a mark has been added or
    /// removed.
    /// </summary>
    protected override void OnLateUpdate() => marks?.Show();
}
