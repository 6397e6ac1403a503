using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Shows a tip that explains an item.</summary>
public interface IItemTipUIController : IUIController
{
    /// <param name="position">Position on the screen, in pixels.</param>
    /// <param name="showCurrentAmount">Whether to show how many of the items the player has.</param>
    void ShowItemTip(string itemName, Vector2 position, bool showCurrentAmount, int neededAmount);
}
