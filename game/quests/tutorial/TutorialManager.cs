using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Counts the tutorial as passed, so that nothing waits for it.</summary>
[Singleton]
public sealed class TutorialManager : Component, ITutorialManager, IAbsent
{
    public bool IsTutorialActive() => false;

    public string GetTargetNpcName() => "";

    public void AddListener<TA>(Action<TutorialScenarioEndEventParameters> action, EventContextType eventContextType)
        where TA : TutorialScenarioEndEvent { }

    public void RemoveListener<TR>(Action<TutorialScenarioEndEventParameters> action, EventContextType eventContextType)
        where TR : TutorialScenarioEndEvent { }
}
