using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The menu of all that can be built.</summary>
public interface IBuildingUIController : IBean
{
    bool IsOpen { get; }

    /// <summary>Opens it, or closes it when it is open.</summary>
    void OpenCloseCraft();

    void Close();
}
