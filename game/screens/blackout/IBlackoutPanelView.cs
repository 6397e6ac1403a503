using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.CommonGameUI.UIBlackout;

/// <summary>A panel that fades the game to black with a message.</summary>
public interface IBlackoutPanelView : IView
{
    /// <param name="duration">Seconds of game time.</param>
    /// <param name="message">A translation key, or the text itself.</param>
    /// <param name="speed">Share of the remaining way to black that each frame takes, 0 to 1, at 60 frames a second.</param>
    void MakeScreenDark(float duration, string message, float speed);

    void ChangeMessage(string message);
}
