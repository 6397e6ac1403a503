using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Explains a thing.</summary>
public interface IItemTipUIController : IUIController
{
    /// <param name="position">In screen pixels.</param>
    /// <param name="showCurrentAmount">Also tells how many the player has.</param>
    void ShowItemTip(string itemName, Vector2 position, bool showCurrentAmount, int neededAmount);
}
