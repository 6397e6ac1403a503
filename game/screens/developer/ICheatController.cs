using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Cheats;

/// <summary>
/// Brings whoever works on the game anywhere in it within seconds. Development builds only; what changes the world of all players
/// is the host's alone.
/// </summary>
public interface ICheatController : IUIController
{
    void Open();

    void CopyGameID();

    /// <summary>The avatar moves ten times as fast.</summary>
    void SpeedToggle();

    void HPToggle();

    void StaminaToggle();

    void UnlockCraftScheme();

    void UnlockBuildScheme();

    void FreeBuildToggle();

    void FreeCraftToggle();

    void ExpandInventory();

    void RespawnClick();

    /// <summary>Searches for the woodman; goes to him once he is found.</summary>
    void FindForester();

    /// <inheritdoc cref="FindForester"/>
    void FindCook();

    /// <inheritdoc cref="FindForester"/>
    void FindHunter();

    void SelfDie();

    void SummonTombClick();

    /// <summary>The player's tombs have five seconds left.</summary>
    void HideMyTombsClick();

    void SummonPetClick();

    /// <summary>Texts that are no numbers change nothing.</summary>
    void TeleportTo(string x, string z);

    /// <summary>Everything that lies in the world is gone. The host only.</summary>
    void RemoveLoots();

    /// <summary>Everything that was built is gone. The host only.</summary>
    void RemoveBuildings();

    void GetGems();

    /// <summary>A full stack of every resource; what finds no room lies on the ground.</summary>
    void GetResources();

    /// <summary>To the last bed, or to where one begins.</summary>
    void Teleport();

    void ToggleFPS();

    /// <summary>Whether switches and place come back in the next game.</summary>
    void ToggleSaveToPrefs();

    void ApplyPoison();

    void ApplyRestedBuff();

    /// <summary>The tag of whom one searches for.</summary>
    string? GetNeededNPCType();

    /// <summary>A search for a villager has begun, here or with another player.</summary>
    void NPCSearchStarted();

    /// <summary>Those within ten metres. The host only.</summary>
    void KillNearestMobs();

    void StartOnline();

    void StartOffline();

    void RestartWithCodeChange();

    /// <summary>A full stack of every item, in a bag that has grown for them.</summary>
    void GetAllItems();

    /// <summary>Lays one of it before the player's feet.</summary>
    void SpawnItemAsLoot(string itemKey);

    List<string> GetAllItemsNames();

    /// <summary>Ten metres ahead. The host only.</summary>
    void SpawnMob(string id);

    void NextScenarioStep();

    void SkipGameTutorial();

    /// <summary>What the followed quest asks for counts as done. The host only.</summary>
    void FinishQuest();
}
