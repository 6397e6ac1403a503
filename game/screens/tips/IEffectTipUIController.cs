using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Explains an effect.</summary>
public interface IEffectTipUIController : IUIController
{
    /// <param name="position">In screen pixels.</param>
    void ShowEffectTip(string effectName, Vector2 position);
}
