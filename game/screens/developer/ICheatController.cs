using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Cheats;

/// <summary>The panel for developers.</summary>
public interface ICheatController : IBean
{
    void Open();
}
