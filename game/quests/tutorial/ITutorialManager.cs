using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Leads a new player through the first game.</summary>
public interface ITutorialManager : IBean, IEventController<TutorialScenarioEndEvent, TutorialScenarioEndEventParameters>
{
    bool IsTutorialActive();

    /// <summary>The one character who can be spoken to while it runs; empty for none.</summary>
    string GetTargetNpcName();
}
