using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.InAppStore;

/// <summary>Nothing is sold yet.</summary>
[Singleton]
public sealed class InAppStoreUIController : Component, IInAppStoreUIController, IAbsent
{
    public void OpenStore() { }
}
