using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.UI;

/// <summary>A panel that fades the game to black with a message.</summary>
public interface IBlackoutPanelView : IBean
{
    /// <param name="duration">Seconds of game time.</param>
    /// <param name="speed">How fast the colours move towards the dark.</param>
    void MakeScreenDark(float duration, string message, float speed);
}
