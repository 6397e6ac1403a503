using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>The story has not begun yet.</summary>
[Singleton]
public sealed class MainQuestManager : Component, IMainQuestManager, IAbsent
{
    public MainQuestPanelData GetCurrentPanelData() => default;

    public void AddListener<TA>(Action<MainQuestEventParameters> action, EventContextType eventContextType) where TA : MainQuestEvent { }

    public void RemoveListener<TR>(Action<MainQuestEventParameters> action, EventContextType eventContextType) where TR : MainQuestEvent { }
}
