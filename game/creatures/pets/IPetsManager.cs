using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>The pet that walks with the player, one at a time.</summary>
public interface IPetsManager : IPostResolved
{
    /// <summary>Calls a pet; the one that was there goes. Without a free spot nearby everything stays as it is.</summary>
    /// <param name="saveState">It comes along in later games too.</param>
    void SpawnPet(string petType, bool saveState);

    void SummonRandomPet();

    /// <param name="saveState">It stays away in later games too.</param>
    void DismissPet(bool saveState);

    /// <summary>The tag of the pet that is out; none for nobody.</summary>
    string? GetCurrentPet();
}
