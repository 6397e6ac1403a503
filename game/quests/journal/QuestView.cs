using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The journal is not written yet.</summary>
[Singleton]
public sealed class QuestView : AbsentView, IQuestView;
