using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.CommonGameUI;

public interface IEffectTipView : IView
{
    /// <param name="currentTime">Seconds until the effect ends. 0 for an endless effect.</param>
    void SetData(string title, float currentTime, string desc, Vector2 position);
}
