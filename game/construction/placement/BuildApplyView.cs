using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Nothing can be placed yet.</summary>
[Singleton]
public sealed class BuildApplyView : AbsentView, IBuildApplyView;
