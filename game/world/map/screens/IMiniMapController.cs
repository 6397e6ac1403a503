using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Map;

/// <summary>The small map in the corner of the game's screen. It follows the player.</summary>
public interface IMiniMapController : IUIController, IMapMarkController;
