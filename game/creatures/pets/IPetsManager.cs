using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>Manages the pet that follows the player. There is only one at a time.</summary>
public interface IPetsManager : IPostResolved
{
    /// <summary>Calls a pet, which replaces the current one. If there is no free place nearby, nothing changes.</summary>
    /// <param name="saveState">Whether the pet also comes along in later sessions.</param>
    void SpawnPet(string petType, bool saveState);

    void SummonRandomPet();

    /// <param name="saveState">Whether the pet also stays away in later sessions.</param>
    void DismissPet(bool saveState);

    /// <summary>Tag of the pet that follows the player, or null.</summary>
    string? GetCurrentPet();
}
