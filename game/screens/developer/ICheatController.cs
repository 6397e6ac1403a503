using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Cheats;

/// <summary>
/// Controls the developer's panel, with which any situation in the game can be reached within seconds. It works in development builds only.
/// Only the host can change the world of all players with it.
/// </summary>
public interface ICheatController : IUIController
{
    void Open();

    void CopyGameID();

    /// <summary>Lets the player's avatar move ten times as fast, or normally again.</summary>
    void SpeedToggle();

    void HPToggle();

    void StaminaToggle();

    void UnlockCraftScheme();

    void UnlockBuildScheme();

    void FreeBuildToggle();

    void FreeCraftToggle();

    void ExpandInventory();

    void RespawnClick();

    /// <summary>Starts the search for the woodman. If the woodman has been found already, the player is taken to him.</summary>
    void FindForester();

    /// <inheritdoc cref="FindForester"/>
    void FindCook();

    /// <inheritdoc cref="FindForester"/>
    void FindHunter();

    void SelfDie();

    void SummonTombClick();

    /// <summary>Lets the player's tombs disappear in five seconds.</summary>
    void HideMyTombsClick();

    void SummonPetClick();

    /// <summary>Teleports the player. Does nothing if one of the texts isn't a number.</summary>
    void TeleportTo(string x, string z);

    /// <summary>Removes everything that lies in the world. Works on the host only.</summary>
    void RemoveLoots();

    /// <summary>Removes all buildings. Works on the host only.</summary>
    void RemoveBuildings();

    void GetGems();

    /// <summary>Gives the player a full stack of every resource. What doesn't fit into his bag lies on the ground.</summary>
    void GetResources();

    /// <summary>Teleports the player to his last bed, or else to a spawn point.</summary>
    void Teleport();

    void ToggleFPS();

    /// <summary>Switches whether the settings of the panel are kept for the next session.</summary>
    void ToggleSaveToPrefs();

    void ApplyPoison();

    void ApplyRestedBuff();

    /// <summary>Tag of the character who is searched for, or null.</summary>
    string? GetNeededNPCType();

    /// <summary>Called when the search for a character has begun, by this player or by another one.</summary>
    void NPCSearchStarted();

    /// <summary>Kills the creatures within ten metres. Works on the host only.</summary>
    void KillNearestMobs();

    void StartOnline();

    void StartOffline();

    void RestartWithCodeChange();

    /// <summary>Gives the player a full stack of every item. His bag grows for them.</summary>
    void GetAllItems();

    /// <summary>Puts the item with this tag in front of the player's feet.</summary>
    void SpawnItemAsLoot(string itemKey);

    List<string> GetAllItemsNames();

    /// <summary>Spawns a creature ten metres ahead of the player. Works on the host only.</summary>
    void SpawnMob(string id);

    void NextScenarioStep();

    void SkipGameTutorial();

    /// <summary>Completes the quest that the player follows. Only the host can complete a shared quest.</summary>
    void FinishQuest();
}
