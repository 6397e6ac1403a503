using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The pages of the journal.</summary>
public interface IQuestView : IView;
