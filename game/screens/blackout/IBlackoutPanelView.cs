using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.CommonGameUI.UIBlackout;

/// <summary>A panel that fades the game to black with a message.</summary>
public interface IBlackoutPanelView : IView
{
    /// <param name="duration">Seconds of game time.</param>
    /// <param name="message">A text key, or the text itself.</param>
    /// <param name="speed">How far the colours move towards the dark in each frame, 0 to 1.</param>
    void MakeScreenDark(float duration, string message, float speed);

    void ChangeMessage(string message);
}
