using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Customization;

/// <summary>The panel on which the player changes his look.</summary>
public interface ICustomizationUIController : IBean
{
    /// <summary>Opens it, or closes it when it is open.</summary>
    void OpenClose();
}
