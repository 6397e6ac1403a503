using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Nothing can be built yet.</summary>
[Singleton]
public sealed class BuildingUIController : Component, IBuildingUIController, IAbsent
{
    public bool IsOpen => false;

    public void OpenCloseCraft() { }

    public void Close() { }
}
