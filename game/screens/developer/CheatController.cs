/*
 * Carries out the actions of the developer's panel and keeps its settings. A toggle flips a flag
 * in the shared config, shows it in the view, hands it to a manager or to the player's avatar, and
 * then calls Write. PostResolved brings saved settings back by replaying these toggles through
 * Restore. OnUpdate applies the avatar's settings again when the local player or his spirit state
 * changes, and polls the search for specialists while the panel is visible. Several actions that
 * change the world run only where Engine.Rooms.IsMaster is true.
 */
using System.Globalization;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.MenuUI;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Cheats;

/// <summary>
/// PostResolved needs these four: it reads the preferences, and the toggles that it replays call
/// the view, the crafting manager and the building manager.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(ICheatView), typeof(IPreferenceManager), typeof(ICraftManager), typeof(IBuildingManager))]
public sealed class CheatController : BaseUIController, ICheatController, IPostResolved, IUIHider
{
    /// <summary>
    /// The settings are stored under this key as a plain array whose meaning lies in the order of
    /// the values, so ToValues and Read in CheatConfig must change together.
    /// </summary>
    public const string PrefsKey = "debug-config";

    /// <summary>
    /// Radius in metres for KillNearestMobs.
    /// </summary>
    private const float NearMobs = 10;

    [Inject] private readonly ICheatView view = null!;
    [Inject] private readonly IGameIdManager gameIdManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly IPetsManager petsManager = null!;
    [Inject] private readonly IEffectsManager effectsManager = null!;
    [Inject] private readonly ISleepManager sleepManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly IMobManager mobManager = null!;
    [Inject] private readonly IGameplayMenuUiController menu = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;
    [Inject] private readonly IQuestManager questManager = null!;
    [Inject] private readonly IQuestTrackManager questTrackManager = null!;

    /// <summary>
    /// The live settings. Restore replaces the object, so don't keep a reference to it elsewhere.
    /// </summary>
    private CheatConfig config = new();
    /// <summary>
    /// Null while the display is off. ToggleFPS alone creates and destroys it.
    /// </summary>
    private SceneObject? fpsMeterInstance;
    /// <summary>
    /// The player and spirit state that OnUpdate saw last. It starts as (null, false), so the first
    /// player who appears always counts as a change.
    /// </summary>
    private (NetworkPlayer? Player, bool IsSpirit) avatar;
    /// <summary>
    /// Runs Refresh at intervals. It is created in PostResolved, so Open and OnUpdate rely on that
    /// having run.
    /// </summary>
    private SlowUpdateProc npcsSearchStateProc = null!;

    /// <summary>Template of the display for the frames per second.</summary>
    public Template FpsMeterTemplate { get; set; } = null!;

    /// <summary>
    /// Without saved settings the default is an empty array, for which Read gives null because it
    /// wants eleven values. Nothing is restored then, and config keeps its defaults.
    /// </summary>
    public void PostResolved()
    {
        npcsSearchStateProc = new(Refresh, 1);
        if (Engine.Options.DevelopmentBuild
            && CheatConfig.Read(preferenceManager.LoadValue<object[]>(PrefsKey, [])) is { Save: true } saved)
            Restore(saved);
    }

    public void Open()
    {
        // In other builds the panel stays closed, and PostResolved restores no settings either.
        if (!Engine.Options.DevelopmentBuild)
            return;
        view.Open();
        view.SetGameID(gameIdManager.GetCurrentGameId());
        // A tick by hand right after opening, since OnUpdate doesn't drive the timer while the
        // panel is closed. It comes after view.Open, which shows a running search first; Refresh
        // then marks the characters who have been found.
        npcsSearchStateProc.CallTick();
    }

    public void CopyGameID() => Engine.Module<InputDevices>().Clipboard = gameIdManager.GetCurrentGameId();

    /// <summary>
    /// The flag is flipped before Write looks at it, so switching it on stores all the current
    /// settings at once.
    /// </summary>
    public void ToggleSaveToPrefs()
    {
        view.SetSaveToPrefsCheckmark(config.Save = !config.Save);
        Write();
    }

    /// <summary>
    /// The assignment yields the new value, so the checkmark and config get the same one. Without
    /// an avatar only the flag changes, and OnUpdate applies it later.
    /// </summary>
    public void SpeedToggle()
    {
        view.SetSpeedCheckmark(config.Speed = !config.Speed);
        ShowOnAvatar();
        Write();
    }

    /// <summary>
    /// The checkmark shows the setting, not its effect: a spirit's health stays unfrozen until
    /// OnUpdate sees that he is no longer a spirit.
    /// </summary>
    public void HPToggle()
    {
        view.SetHPCheckmark(config.HpFreeze = !config.HpFreeze);
        ShowOnAvatar();
        Write();
    }

    public void StaminaToggle()
    {
        view.SetStaminaCheckmark(config.StaminaFreeze = !config.StaminaFreeze);
        ShowOnAvatar();
        Write();
    }

    public void FreeBuildToggle()
    {
        view.SetBuildFreeCheckmark(config.BuildFree = !config.BuildFree);
        // The building manager holds this setting, not the avatar, so it needn't be applied again
        // when the player changes.
        buildingManager.SetFreeBuild(config.BuildFree);
        Write();
    }

    public void FreeCraftToggle()
    {
        view.SetCraftFreeCheckmark(config.CraftFree = !config.CraftFree);
        craftManager.SetFreeCraft(config.CraftFree);
        Write();
    }

    public void ToggleFPS()
    {
        view.SetFpsCheckmark(config.Fps = !config.Fps);
        // The display becomes a sibling of the panel, not its child, so it isn't bound to the
        // panel's own object. The ??= keeps a second one from being created.
        if (config.Fps)
            fpsMeterInstance ??= FpsMeterTemplate.Instantiate(view.GetSceneObject()?.Parent);
        else
        {
            fpsMeterInstance?.Destroy();
            // Must be cleared, or the ??= above would keep the destroyed object the next time.
            fpsMeterInstance = null;
        }
        Write();
    }

    /// <summary>
    /// Works in one direction only: the flag is never set back here. It is kept so that Restore can
    /// unlock the recipes again in the next session.
    /// </summary>
    public void UnlockCraftScheme()
    {
        craftManager.UnlockAllSchemes();
        config.CraftScheme = true;
        Write();
    }

    public void UnlockBuildScheme()
    {
        buildingManager.UnlockAllScheme();
        config.BuildSchema = true;
        Write();
    }

    public void Teleport()
    {
        playerManager.PlaceLocalPlayerOnRespawnPosition();
        Write();
    }

    public void TeleportTo(string x, string z)
    {
        // Both texts must be numbers before anything changes, so a bad z leaves config and the
        // player as they were even if x was good.
        if (!TryRead(x, out var east) || !TryRead(z, out var north))
            return;
        (config.TeleportX, config.TeleportZ) = (east, north);
        playerManager.TeleportPlayer(new(east, 0, north));
        Write();

        // The invariant culture takes "12.5" on every system and refuses "12,5". "NaN" and "1e50"
        // do parse, the latter as infinity, so IsFinite has to turn them away.
        static bool TryRead(string text, out float number) =>
            float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);
    }

    public void GetAllItems()
    {
        var items = databaseManager.GetAllInfoByType<IItemInfo>();
        // One more slot for each kind of item, so the full stacks fit beside what the bag already
        // holds.
        inventoryManager.SetInventorySize(inventoryManager.GetInventorySize() + items.Count);
        // Saving and the event are held back while the loop runs. Of three items only the one with
        // i == 2 sends the event, and the state is saved once after the loop.
        for (var i = 0; i < items.Count; i++)
            inventoryManager.AddToInventory(
                items[i], inventoryManager.GetMaxStackSize(items[i]), Vector3.Zero, saveState: false, sendEvent: i == items.Count - 1);
        inventoryManager.SaveInventoryState();
    }

    public void SpawnItemAsLoot(string itemKey)
    {
        // An unknown key or a missing local player makes this do nothing.
        if (databaseManager.GetInfo<IItemInfo>(itemKey) is { } item && playerManager.GetLocalPlayerTransform() is { } player)
            worldInventoryManager.AddToTerrain(item, 1, player.Position + player.Forward, Quaternion.Identity);
    }

    public List<string> GetAllItemsNames() => [.. databaseManager.GetAllInfoByType<IItemInfo>().Select(item => item.GetName())];

    public void GetResources()
    {
        // Distinct is needed because ToDictionary throws on a repeated key. OfType drops the tags
        // for which the database has no item.
        var resources = SelectiveStringTagsContainer.ResourceItemsTypes.Where(tag => tag != ResourceType.None).Distinct()
            .Select(databaseManager.GetInfo<IItemInfo>).OfType<IItemInfo>().ToDictionary(item => item, inventoryManager.GetMaxStackSize);
        // Leaves in resources only what didn't fit: of a stack of 50 with 30 taken, 20 remain;
        // with all 50 taken the entry goes.
        foreach (var (item, taken) in inventoryManager.TryAddToInventory(new(resources), Vector3.Zero))
            if ((resources[item] -= taken) <= 0)
                resources.Remove(item);
        // Without a local player there is no place for the rest, and it isn't dropped.
        if (resources.Count > 0 && playerManager.GetLocalPlayerTransform() is { } player)
            worldInventoryManager.AddAll(resources, player.Position, player.Rotation);
    }

    public void GetGems() => currenciesManager.AddCurrencyAmount(CurrencyType.Gems, 100);

    public void ExpandInventory() => inventoryManager.SetInventorySize(inventoryManager.GetInventorySize() + 10);

    public void SpawnMob(string id)
    {
        // The height is removed before the vector is normalised, so the distance is ten metres
        // even if the camera looks down: (0.6, -0.8, 0) becomes (0.6, 0, 0), then (1, 0, 0). A
        // camera that looks straight down leaves zero, which can't be normalised, so nothing is
        // spawned.
        var ahead = cameraManager.GetGameCameraForward() with { Y = 0 };
        if (Engine.Rooms.IsMaster && ahead != Vector3.Zero)
            mobManager.SpawnMobManually(id, playerManager.GetLocalPlayerPosition() + 10 * Vector3.Normalize(ahead), Quaternion.Identity);
    }

    public void KillNearestMobs()
    {
        if (Engine.Rooms.IsMaster)
            mobManager.GetNearMobs(NearMobs).ForEach(static mob => mob.Kill());
    }

    public void RespawnClick() => playerManager.ResurrectLocalPlayer();

    public void SelfDie() => playerManager.KillLocalPlayer();

    public void ApplyPoison() => effectsManager.ApplyEffect(EffectType.Poison);

    public void ApplyRestedBuff() => sleepManager.ApplyRestedBuff();

    public void SummonTombClick() => boxManager.SummonTomb();

    public void HideMyTombsClick()
    {
        view.Close();
        // In milliseconds.
        boxManager.SetMyTombsTimer(5000);
    }

    public void SummonPetClick() => petsManager.SummonRandomPet();

    public void RemoveLoots()
    {
        if (Engine.Rooms.IsMaster)
            worldInventoryManager.RemoveAll();
    }

    public void RemoveBuildings()
    {
        if (Engine.Rooms.IsMaster)
            buildingManager.RemoveAllBuilding();
    }

    public void FindForester() => Find(SpecialistNPCType.Woodman);

    public void FindCook() => Find(SpecialistNPCType.Cook);

    public void FindHunter() => Find(SpecialistNPCType.Hunter);

    public string? GetNeededNPCType() => npcManager.GetNeededNPCType();

    /// <summary>
    /// Asks the manager for the type instead of taking it from the caller, so it also fits a search
    /// that another player began. The view ignores null.
    /// </summary>
    public void NPCSearchStarted() => view.NPCSearchStarted(GetNeededNPCType());

    public void StartOnline() => Leave(menu.CreateOnlineFromOffline);

    public void StartOffline() => Leave(menu.CreateOffline);

    public void RestartWithCodeChange() => Leave(menu.CreateOnlineWithRoomChange);

    public void NextScenarioStep() => tutorialManager.NextScenarioStep();

    public void SkipGameTutorial()
    {
        if (tutorialManager.IsTutorialActive())
            tutorialManager.SkipGameTutorial();
    }

    public void FinishQuest()
    {
        // Nothing happens if no quest is followed or if it is completed already.
        if (questTrackManager.GetTracked() is { completed: false } quest)
            questManager.CompleteQuest(quest.questInfoId);
    }

    protected override void OnUpdate()
    {
        // The pair is compared as a whole, so a new avatar counts as a change, and so does the
        // same avatar turning into a spirit or back. While there is no player, the last pair is
        // kept.
        if (playerManager.GetLocalPlayer() is { } present && (present, present.IsSpirit()) is var now && now != avatar)
        {
            avatar = now;
            // With all three off there is nothing to apply. Switching one off needs no help from
            // here, as its toggle calls ShowOnAvatar itself.
            if (config is { Speed: true } or { HpFreeze: true } or { StaminaFreeze: true })
                ShowOnAvatar();
        }
        if (view.IsActive())
            npcsSearchStateProc.ProceedOnFixedUpdate(Engine.Clock.Delta);
    }

    private void Restore(CheatConfig saved)
    {
        // The toggles flip their flags, so each must start as false for one call to switch it on.
        // On a config with Speed already true, SpeedToggle would switch it off.
        config = new();
        foreach (var (isOn, toggle) in new (bool, Action)[]
        {
            (saved.Save, ToggleSaveToPrefs), (saved.Speed, SpeedToggle), (saved.HpFreeze, HPToggle), (saved.StaminaFreeze, StaminaToggle),
            (saved.BuildFree, FreeBuildToggle), (saved.CraftFree, FreeCraftToggle), (saved.Fps, ToggleFPS),
            (saved.CraftScheme, UnlockCraftScheme), (saved.BuildSchema, UnlockBuildScheme),
        })
            if (isOn)
                toggle();
        (config.TeleportX, config.TeleportZ) = (saved.TeleportX, saved.TeleportZ);
        view.SetTeleportXZ(saved.TeleportX, saved.TeleportZ);
        // The toggles have written already, but with both teleport numbers still 0. This write
        // stores the real ones.
        Write();
    }

    /// <summary>Applies the settings to the local player's avatar. If there is none yet, they are applied when it appears.</summary>
    private void ShowOnAvatar()
    {
        if (playerManager.GetLocalPlayer() is not { } player)
            return;
        // All three values are set on each call, so this also takes back a setting that was
        // switched off.
        player.SetSpeed(config.Speed ? 10 : 1);
        // A spirit has to get its health back.
        player.SetFreezeHP(config.HpFreeze && !player.IsSpirit());
        player.SetFreezeStamina(config.StaminaFreeze);
    }

    /// <summary>
    /// Stores the whole array each time, so callers must change config before they call this.
    /// </summary>
    private void Write()
    {
        if (config.Save)
            preferenceManager.SaveValue(PrefsKey, config.ToValues());
    }

    /// <summary>
    /// A character who has been found is a destination, so no new search begins. Otherwise the
    /// search is announced to the other players, and this player's view is updated directly.
    /// </summary>
    private void Find(string npcType)
    {
        if (npcManager.IsNPCFound(npcType))
        {
            npcManager.TeleportToFoundNPC();
            return;
        }
        npcManager.SetNeededNPCType(npcType, sendToRemote: true);
        view.NPCSearchStarted(npcType);
    }

    private void Refresh()
    {
        var (forester, cook, hunter) =
            (npcManager.IsNPCFound(SpecialistNPCType.Woodman), npcManager.IsNPCFound(SpecialistNPCType.Cook),
                npcManager.IsNPCFound(SpecialistNPCType.Hunter));
        // Another player may have begun a search meanwhile.
        if (!forester && !cook && !hunter)
            NPCSearchStarted();
        // The same value serves as both arguments: the caption changes only once the character is
        // found. Until then a "searching" caption stays.
        view.SetForesterFound(forester, forester);
        view.SetCookFound(cook, cook);
        view.SetHunterFound(hunter, hunter);
        view.SetModeButtons(menu.HasOnlineStatus(), menu.HasOfflineStatus());
    }

    /// <summary>
    /// Closes the panel first, so that it isn't left open when the menu starts another game.
    /// </summary>
    private void Leave(Action go)
    {
        view.Close();
        go();
    }
}
