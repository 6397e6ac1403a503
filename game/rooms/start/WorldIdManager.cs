using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.GameStart;

[Singleton]
public sealed class WorldIdManager : Component, IWorldIdManager
{
    private const string DebugGuid = "936DA01F-9ABD-4d9d-80C7-02AF85C822A8";

    public string GetWorldId() => DebugGuid;
}
