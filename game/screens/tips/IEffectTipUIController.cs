using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Shows a tip that explains an effect.</summary>
public interface IEffectTipUIController : IUIController
{
    /// <param name="position">Position on the screen, in pixels.</param>
    void ShowEffectTip(string effectName, Vector2 position);
}
