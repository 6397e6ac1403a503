using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>The story that all players of a room share.</summary>
public interface IMainQuestManager : IBean, IEventController<MainQuestEvent, MainQuestEventParameters>
{
    MainQuestPanelData GetCurrentPanelData();
}
