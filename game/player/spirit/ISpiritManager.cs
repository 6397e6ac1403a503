using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.SpiritManager;

public enum WorldType
{
    Real = 0,
    Spirit = 1,
}

/// <summary>Which of the two worlds the local player walks, and its light.</summary>
public interface ISpiritManager : IBean
{
    WorldType GetActive();

    void SetActive(WorldType worldType);
}
