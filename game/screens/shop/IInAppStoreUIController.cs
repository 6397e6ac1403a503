using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.InAppStore;

/// <summary>The shop.</summary>
public interface IInAppStoreUIController : IBean
{
    /// <summary>Opens it on its first tab.</summary>
    void OpenStore();
}
