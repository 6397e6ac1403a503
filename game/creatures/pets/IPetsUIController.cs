using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Pets;

public interface IPetsUIController : IUIController, Bindwell.Core.IPostResolved
{
    /// <summary>Every pet there is, in the order of the content.</summary>
    List<IPetInfo> GetPets();

    /// <summary>Lets it walk along, from now on and in later games.</summary>
    void ApplyPet(string petName);

    /// <summary>The pet that walks along; none for nobody.</summary>
    string? GetCurrentPet();
}
