using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.Cheats;

/// <summary>There is none yet.</summary>
[Singleton]
public sealed class CheatController : Component, ICheatController, IAbsent
{
    public void Open() { }
}
