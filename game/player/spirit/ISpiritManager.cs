using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.SpiritManager;

public enum WorldType
{
    Real = 0,
    Spirit = 1,
}

/// <summary>Switches the local player's view between the real world and the spirit world, each of which has its own light.</summary>
public interface ISpiritManager : IBean
{
    WorldType GetActive();

    void SetActive(WorldType worldType);
}
