using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Map;

/// <summary>Controls the small map in the corner of the screen. It follows the player.</summary>
public interface IMiniMapController : IUIController, IMapMarkController;
