using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The screen on which a building gets its place.</summary>
public interface IBuildApplyView : IView;
