using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Pets;

public interface IPetsUIController : IUIController, Bindwell.Core.IPostResolved
{
    /// <summary>All pets of the game, in the order of the content.</summary>
    List<IPetInfo> GetPets();

    /// <summary>Lets a pet follow the player, now and in later sessions.</summary>
    void ApplyPet(string petName);

    /// <summary>Tag of the pet that follows the player, or null.</summary>
    string? GetCurrentPet();
}
