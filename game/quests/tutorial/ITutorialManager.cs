using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Leads a new player through the first game.</summary>
public interface ITutorialManager : IBean
{
    bool IsTutorialActive();
}
